#pragma once

#include <string>
#include <vector>

#include "backend/messages/FileMessages.h"
#include "backend/tasks/AbstractNetworkTask.h"
#include "data/competition/HighlightRecordInfo.h"

// Requests with which the developers' tools find recordings on the server.

namespace Networking::Tasks {

/// A player's recordings, in the server's order.
class GetGameFiles : public AbstractNetworkTask<std::vector<Messages::FileInfo>> {
protected:
    explicit GetGameFiles(RequestMessage message) : _message(std::move(message)) {}

    void Start() override { Run(List()); }

private:
    engine::Routine List();

    const RequestMessage _message;
};

class GetGameFilesByName : public GetGameFiles {
public:
    GetGameFilesByName(std::string playerName, std::int32_t limit);
};

class GetGameFilesByUserId : public GetGameFiles {
public:
    /// Throws if the login is empty.
    GetGameFilesByUserId(std::string login, std::int32_t limit);
};

/// The best matches of all players. It does not use the request queue.
class GetHighlights : public AbstractNetworkTask<std::vector<Data::HighlightRecordInfo>> {
public:
    bool Cancel() override;

private:
    void Start() override { Run(List()); }
    engine::Routine List();
};

}  // namespace Networking::Tasks
