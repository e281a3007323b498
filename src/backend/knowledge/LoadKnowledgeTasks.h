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

/// Gives a character's agent its knowledge. It can run again after it has completed.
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

    /// For knowledge that does not load as a whole: its larger part alone, then the other, then the default knowledge.
    /// Each step is added to `report`, which is sent in any case.
    bool FallBack(const AI::KnowledgeData& knowledge, const FileLabels& labels, std::string_view owner,
                  std::string report) const;

    const engine::Ref<Character> _character;
    const std::string _parentLabel;
};

/// The player's own. What does not load is downloaded once more; a download that fails is a failure.
class LoadPlayerKnowledgeTask : public LoadKnowledgeTask {
public:
    /// `parentLabel` is the name of the player whose knowledge it is.
    LoadPlayerKnowledgeTask(Data::PlayerAgent agent, Character* character, std::string parentLabel)
        : LoadKnowledgeTask(character, std::move(parentLabel)), _agent(std::move(agent)) {}

private:
    engine::Routine Load() override;
    void CleanUpAndComplete();

    const Data::PlayerAgent _agent;
};

/// Also makes the agent the opponent's commander, or in free practice the wall. A download that fails is no failure:
/// the default knowledge plays then.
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
