#pragma once

#include <vector>

#include "backend/tasks/AbstractNetworkTask.h"

namespace Networking::Tasks {

/// Completes when all its tasks have completed. It fails with the first failure, in the order of the list.
class CompositeTask : public AbstractNetworkTask<> {
public:
    explicit CompositeTask(std::vector<NetworkTaskPtr<>> tasks) : _tasks(std::move(tasks)) {}

    bool Cancel() override;

private:
    void Start() override { Run(WaitForAll()); }
    engine::Routine WaitForAll();

    const std::vector<NetworkTaskPtr<>> _tasks;
};

}  // namespace Networking::Tasks
