#pragma once

#include <memory>
#include <string>

#include "backend/tasks/AbstractNetworkTask.h"
#include "engine/base/Bytes.h"

struct Record;

namespace Networking {

/// Downloads and decodes a recording. If that is slow, it asks the player once whether to go on; "No" cancels the task.
class LoadRecordingTask : public AbstractNetworkTask<std::shared_ptr<Record>> {
public:
    // After how many seconds it asks, and how long it goes on after the answer.
    static constexpr float FirstTimeout = 15;
    static constexpr float SecondTimeout = 30;

    explicit LoadRecordingTask(std::string url) : _url(std::move(url)) {}

    /// From 0 to 1.
    float Progress() const { return _progress; }

private:
    void Start() override { Run(Download()); }
    engine::Routine Download();
    engine::Routine AskToKeepWaiting();
    void Decode(engine::ByteView bytes);

    const std::string _url;
    float _progress = 0;
};

}  // namespace Networking
