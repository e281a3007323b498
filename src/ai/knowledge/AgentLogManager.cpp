#include "ai/knowledge/AgentLogManager.h"

#include "ai/knowledge/ACManager.h"
#include "backend/files/FileZip.h"
#include "backend/files/ParseSdkUtility.h"
#include "backend/tasks/AbstractNetworkTask.h"
#include "core/session/Grid.h"
#include "engine/base/ArgumentException.h"

class AgentLogManager::LoadTask : public Networking::AbstractNetworkTask<AI::KnowledgeData> {
public:
    LoadTask(AgentLogManager& owner, std::string primaryUrl, std::string secondaryUrl)
        : _owner(&owner),
          _texts(owner._texts),
          _primaryUrl(std::move(primaryUrl)),
          _secondaryUrl(std::move(secondaryUrl)) {}

    bool CanRestart() const override { return true; }

    void Restart() override {
        if (!IsCompleted()) throw engine::Exception("Operation is still running");

        ResetStatus();
        Start();
    }

private:
    void Start() override {
        if (_owner->_log) {
            Log::Write(_texts.Category, _texts.AlreadyLoaded);
            SetCompleted(*_owner->_log);
        } else if (!_owner->IsInUse()) {
            Log::Write(_texts.NotInUse);
            SetCompleted(_owner->_log.emplace());
        } else {
            Run(Download());
        }
    }

    engine::Routine Download() {
        const int invalidations = _owner->_invalidations;
        AI::KnowledgeData log;
        co_await DownloadPart(_primaryUrl, &_texts.Primary, &log.Primary);
        if (!IsCompleted()) co_await DownloadPart(_secondaryUrl, &_texts.Secondary, &log.Secondary);
        if (IsCompleted()) co_return;

        if (_owner && _owner->_invalidations == invalidations) _owner->_log = log;
        Log::Write(_texts.Category, _texts.Loaded, log.Primary.size() / 1024, log.Secondary.size() / 1024);
        SetCompleted(std::move(log));
    }

    /// A failure completes the task. A part that is damaged, or no longer on the server, is no failure: it begins anew.
    engine::Routine DownloadPart(std::string url, const PartTexts* texts, engine::Bytes* part) {
        url = Grid::ACM().ThroughProxy(std::move(url));
        if (url.empty()) {
            Log::Write(_texts.Category, texts->Empty);
            co_return;
        }

        Log::Write(_texts.Category, texts->Start, url);
        const auto download = ParseSdkUtility::DownloadDataAsync(url);
        co_await download;
        if (download->HasSucceeded()) {
            engine::Guarded([&] { *part = FileZip::Decompress(download->Result()); });
            co_return;
        }

        if (texts->IsFailureWarning) {
            Log::WriteWarning(_texts.Category, texts->Failure, download->ErrorMessage());
        } else {
            Log::Write(_texts.Category, texts->Failure, download->ErrorMessage());
        }
        ACManager::ReportFailedDownload(texts->ReportSubject, url, *download);
        if (!ParseSdkUtility::IsGone(*download)) SetStatus(_texts.FailureCode, download->ErrorMessage());
    }

    engine::Ref<AgentLogManager> _owner;
    const Texts& _texts;
    std::string _primaryUrl, _secondaryUrl;
};

Networking::NetworkTaskPtr<AI::KnowledgeData> AgentLogManager::Load(std::string primaryUrl, std::string secondaryUrl) {
    if (!_loadTask || _loadTask->IsCompleted()) {
        _loadTask = Networking::StartTask<LoadTask>(*this, std::move(primaryUrl), std::move(secondaryUrl));
    }
    return _loadTask;
}

void AgentLogManager::Invalidate() {
    _log.reset();
    _loadTask = nullptr;
    ++_invalidations;
    Log::Write(_texts.Category, _texts.Invalidated);
}

void AgentLogManager::Append(engine::ByteView primary, engine::ByteView secondary) {
    if (!_log) _log.emplace();
    _log->Primary.insert(_log->Primary.end(), primary.begin(), primary.end());
    _log->Secondary.insert(_log->Secondary.end(), secondary.begin(), secondary.end());
}

void AgentLogManager::CleanupLogs(AI::CleanupResult cleaupResult) {
    if (!_log) return;

    switch (cleaupResult) {
        case AI::CleanupResult::None: break;
        case AI::CleanupResult::Primary: _log->Primary.clear(); break;
        case AI::CleanupResult::Secondary: _log->Secondary.clear(); break;
        default: throw engine::ArgumentException("cleaupResult", "An agent's knowledge has no such part");
    }
}
