#pragma once

#include <atomic>
#include <functional>
#include <memory>

#include "engine/net/HttpMessage.h"

namespace engine {

/// One question under way: what its request and the network thread both see.
struct HttpTransfer {
    HttpQuestion Question;
    std::atomic<float> UploadProgress = 0;
    std::atomic<float> DownloadProgress = 0;
    std::atomic<bool> IsAborted = false;
};

/// The network thread behind Http: it speaks http, https and file.
class HttpTransport {
public:
    /// `onAnswer` is called once, on any thread, unless the transfer is aborted first.
    static void Start(std::shared_ptr<HttpTransfer> transfer, std::function<void(HttpAnswer)> onAnswer);
};

}  // namespace engine
