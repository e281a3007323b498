#include "backend/files/FileManager.h"

#include <cxxabi.h>

#include <algorithm>
#include <cstdlib>
#include <vector>

#include "backend/files/MyParseFile.h"
#include "core/diagnostics/Log.h"
#include "core/session/Grid.h"

namespace {

struct ParseFileInfo {
    std::string hashCode;
    std::string OriginalName;
    std::int64_t Size = 0;
    float Progress = 0;
    bool IsProgressing = false;
};

std::vector<ParseFileInfo> allFiles;
std::vector<const Networking::INetworkTask<>*> activeOperations;

const engine::StaticReset forgetTransfers{[] {
    allFiles.clear();
    activeOperations.clear();
}};

/// Returns the end for an unknown file, and reports it.
auto FindUpload(const std::string& hash) {
    const auto found = std::ranges::find(allFiles, hash, &ParseFileInfo::hashCode);
    if (found != allFiles.end()) return found;

    Grid::BugReporter->SendAutoReport("File with hashcode not found",
                                      engine::Format("File with hashcode {0} not found", hash));
    return allFiles.end();
}

std::string ClassOf(const Networking::INetworkTask<>& task) {
    const std::unique_ptr<char, decltype(&std::free)> name(
        abi::__cxa_demangle(typeid(task).name(), nullptr, nullptr, nullptr), &std::free);
    return name ? name.get() : typeid(task).name();
}

}  // namespace

void FileManager::ADD(const MyParseFile& file) {
    allFiles.push_back({file.hashCode, file.OriginalFileName, file.CompressedSize});
    UploadStarted.Raise();
}

void FileManager::UPDATE(const std::string& hash, float progress) {
    const auto upload = FindUpload(hash);
    if (upload == allFiles.end()) return;

    upload->Progress = progress;
    upload->IsProgressing = true;
}

void FileManager::Remove(const std::string& hash) {
    const auto upload = FindUpload(hash);
    if (upload == allFiles.end()) return;

    allFiles.erase(upload);
    UploadCompleted.Raise();
}

bool FileManager::IsDone() {
    return allFiles.empty();
}

float FileManager::Progress() {
    std::int64_t total = 0, done = 0;
    for (const ParseFileInfo& file : allFiles) {
        total += file.Size;
        done += static_cast<std::int64_t>(file.Progress * static_cast<float>(file.Size));
    }
    return total == 0 ? 1 : static_cast<float>(done) / static_cast<float>(total);
}

void FileManager::RegisterAsyncTask(const Networking::INetworkTask<>& task) {
    Log::Write(LogCategory::General, "Register operation {0}", ClassOf(task));
    activeOperations.push_back(&task);
}

void FileManager::UnregisterAsyncTask(const Networking::INetworkTask<>& task) {
    if (std::erase(activeOperations, &task) > 0)
        Log::Write(LogCategory::General, "Unregister operation {0}", ClassOf(task));
}

bool FileManager::IsAnyActiveOperation() {
    return !activeOperations.empty();
}

void FileManager::ResetState() {
    activeOperations.clear();
}

void FileManager::DumpUploadingFiles(std::string& text) {
    for (const ParseFileInfo& file : allFiles) {
        text +=
            engine::Format("File:{0} Size:{1} State:{2}\n", file.OriginalName, file.Size, file.IsProgressing ? 1 : 0);
    }
}

void FileManager::DumpActiveOperations(std::string& text) {
    for (const Networking::INetworkTask<>* task : activeOperations) {
        text +=
            engine::Format("Operation:{0} IsCompleted:{1} IsCanceled:{2} IsFaulted:{3} ErrorCode:{4}\n", ClassOf(*task),
                           task->IsCompleted(), task->IsCanceled(), task->IsFaulted(), task->ErrorCode());
    }
}
