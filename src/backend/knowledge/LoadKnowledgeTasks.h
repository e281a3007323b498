#pragma once

#include <memory>
#include <string>

#include "ai/knowledge/KnowledgeData.h"
#include "backend/tasks/AbstractNetworkTask.h"
#include "data/profile/PlayerAgent.h"
#include "engine/base/Ref.h"

class Character;
struct MatchInfo;

namespace Networking::Tasks {

/// The base of tasks that load knowledge into a character's agent. They can run again after they have completed.
class LoadKnowledgeTask : public AbstractNetworkTask<> {
public:
    bool CanRestart() const override { return true; }
    void Restart() override;

protected:
    /// The names under which the two parts of a download are loaded.
    struct FileLabels {
        std::string Primary, Secondary;
    };

    LoadKnowledgeTask(Character* character, std::string parentLabel);

    void Start() override { Run(Load()); }
    virtual engine::Routine Load() = 0;

    bool LoadIntoAgent(const AI::KnowledgeData& knowledge, std::string fileLabel) const;

    /// Called when the knowledge cannot be loaded as a whole: tries its larger part alone, then the other, then the
    /// default knowledge. Each step is added to `report`, which is always sent.
    bool FallBack(const AI::KnowledgeData& knowledge, const FileLabels& labels, std::string_view owner,
                  std::string report) const;

    const engine::Ref<Character> _character;
    const std::string _parentLabel;
};

/// Loads the player's own knowledge. If it is damaged it is downloaded once more. A download that fails, fails the
/// task.
class LoadPlayerKnowledgeTask : public LoadKnowledgeTask {
public:
    /// `parentLabel` is the name of the player to whom the knowledge belongs.
    LoadPlayerKnowledgeTask(Data::PlayerAgent agent, Character* character, std::string parentLabel)
        : LoadKnowledgeTask(character, std::move(parentLabel)), _agent(std::move(agent)) {}

private:
    engine::Routine Load() override;
    void CleanUpAndComplete();

    const Data::PlayerAgent _agent;
};

/// Loads the opponent's knowledge, and lets the agent command the opponent; in free practice WallAI does. If the
/// download fails, the agent plays with the default knowledge.
class LoadOpponentKnowledgeTask : public LoadKnowledgeTask {
public:
    LoadOpponentKnowledgeTask(Character* character, std::shared_ptr<const MatchInfo> match);

private:
    engine::Routine Load() override;
    engine::Routine Download(Data::PlayerAgent agent);
    void Conclude(bool hasLoaded, std::string_view failure);

    const std::shared_ptr<const MatchInfo> _match;
};

}  // namespace Networking::Tasks
