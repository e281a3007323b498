#pragma once

#include <cstdint>
#include <string>

#include "backend/tasks/INetworkTask.h"
#include "engine/base/Event.h"

class MyParseFile;

/// Knows which files are being uploaded, and which operations on the profile wait for their reply. Main thread only.
class FileManager {
public:
    static inline engine::Event<> UploadStarted, UploadCompleted;

    // Called by ParseFileProgress for its file.
    static void ADD(const MyParseFile& file);
    static void UPDATE(const std::string& hash, float progress);
    static void END(const std::string& hash) { Remove(hash); }
    static void ERROR(const std::string& hash) { Remove(hash); }

    static bool IsDone();
    /// The progress of all uploads together, weighted by their sizes; 1 if there is none.
    static float Progress();

    /// Registers a task until End is called or this is destroyed.
    class [[nodiscard]] ActiveOperation {
    public:
        explicit ActiveOperation(const Networking::INetworkTask<>& task) : _task(&task) { RegisterAsyncTask(task); }
        ActiveOperation(const ActiveOperation&) = delete;
        ~ActiveOperation() { End(); }

        void End() {
            if (_task) UnregisterAsyncTask(*std::exchange(_task, nullptr));
        }

    private:
        const Networking::INetworkTask<>* _task;
    };

    /// The task must be unregistered before it is destroyed. ActiveOperation does that.
    static void RegisterAsyncTask(const Networking::INetworkTask<>& task);
    static void UnregisterAsyncTask(const Networking::INetworkTask<>& task);
    static bool IsAnyActiveOperation();

    /// Forgets the operations when the game is unloaded. Uploads go on.
    static void ResetState();

    // One line for each file or operation, for bug reports.
    static void DumpUploadingFiles(std::string& text);
    static void DumpActiveOperations(std::string& text);

private:
    static void Remove(const std::string& hash);
};
