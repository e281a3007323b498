#pragma once

#include "backend/requests/AbstractRequestResponseTask.h"
#include "profile/tasks/ProfileTask.h"

class SetPlayerNameTask : public ProfileTask<> {
public:
    SetPlayerNameTask(PlayerController& controller, std::string_view name);

private:
    engine::Routine Perform() override;

    const std::string _name;
};

class SetRegionTask : public ProfileTask<> {
public:
    /// The preference with the last region that the server has accepted.
    static constexpr std::string_view LastRegionPrefsKey = "lastregion";

    SetRegionTask(PlayerController& controller, std::string region, std::string language)
        : ProfileTask(controller), _region(std::move(region)), _language(std::move(language)) {}

private:
    engine::Routine Perform() override;

    const std::string _region, _language;
};

class SetEloRatingTask : public AbstractRequestResponseTask {
public:
    SetEloRatingTask(PlayerController& controller, std::int32_t rating) : _controller(controller), _rating(rating) {}

private:
    void Start() override;
    void OnResponse(Networking::IRequestTask<>& request) override;

    PlayerController& _controller;
    const std::int32_t _rating;
};

/// A failure is not shown. The hints then count as changed again, and are sent with the next save.
class SaveHintsTask : public ProfileTask<> {
public:
    using ProfileTask::ProfileTask;

private:
    engine::Routine Perform() override;
};

class SavePlayerDataTask : public Networking::AbstractNetworkTask<> {
    void Start() override;
};

/// Files the player's text as a bug report, and leaves it on the server. A message without any word is not sent.
class SendSupportTask : public Networking::AbstractNetworkTask<> {
public:
    SendSupportTask(std::string message, std::string entryType, std::shared_ptr<MyParseFile> recordingFile)
        : _message(std::move(message)), _entryType(std::move(entryType)), _recordingFile(std::move(recordingFile)) {}

private:
    void Start() override { Run(Perform()); }
    engine::Routine Perform();
    /// None if the message has no word.
    std::optional<std::string> Subject() const;

    const std::string _message, _entryType;
    const std::shared_ptr<MyParseFile> _recordingFile;  // may be none
};
