#pragma once

#include <vector>

#include "backend/tasks/AbstractNetworkTask.h"

namespace Networking::Tasks {

/// Completes when all of its tasks have, or with the first failure that it meets in their order.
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
