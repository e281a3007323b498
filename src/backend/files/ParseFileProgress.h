#pragma once

#include <memory>

#include "backend/files/FileManager.h"
#include "backend/files/MyParseFile.h"

namespace Networking {

/// Tells the FileManager about one upload, from Start until it is first completed. Later calls change nothing.
class ParseFileProgress {
public:
    explicit ParseFileProgress(std::shared_ptr<const MyParseFile> file) : _file(std::move(file)) {}

    float Progress() const { return _progress; }
    bool IsComplete() const { return _isComplete; }

    void Start() { FileManager::ADD(*_file); }

    void Report(float progress) {
        if (_isComplete) return;

        _progress = progress;
        FileManager::UPDATE(_file->hashCode, progress);
    }

    void CompleteWithSuccess() { Complete(FileManager::END); }
    void CompleteWithError() { Complete(FileManager::ERROR); }

private:
    void Complete(void (*tell)(const std::string& hash)) {
        if (std::exchange(_isComplete, true)) return;

        _progress = 1;
        tell(_file->hashCode);
    }

    const std::shared_ptr<const MyParseFile> _file;
    float _progress = 0;
    bool _isComplete = false;
};

}  // namespace Networking
