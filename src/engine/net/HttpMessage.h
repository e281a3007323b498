#pragma once

#include <string>

#include "engine/base/Bytes.h"
#include "engine/base/OrderedMap.h"

namespace engine {

using HttpHeaders = OrderedMap<std::string, std::string>;

/// What a server is asked.
struct HttpQuestion {
    std::string Method;
    std::string Url;
    HttpHeaders Headers;
    Bytes Body;
};

/// What came of a question.
struct HttpAnswer {
    static constexpr int NoConnection = 0;

    int StatusCode = 200;
    Bytes Body;
    HttpHeaders Headers;  // names in capitals; the status line stands under "STATUS"
    std::string Error;    // empty when all went well

    static HttpAnswer Unreachable(std::string why) { return {.StatusCode = NoConnection, .Error = std::move(why)}; }

    /// No server has answered, or not to the end.
    bool IsConnectionError() const { return StatusCode == NoConnection; }
    /// A server has answered, with a refusal.
    bool IsHttpError() const { return StatusCode >= 400; }

    std::string_view Text() const { return AsText(Body); }
};

}  // namespace engine
