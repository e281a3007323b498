#pragma once

#include <functional>

#include "ai/knowledge/KnowledgeData.h"
#include "ai/learning/PluginAgent.h"
#include "data/skills/PlayerSkills.h"
#include "devtools/agents/TeacherManner.h"
#include "engine/base/Event.h"
#include "engine/base/Ref.h"

class Character;
class PluginAI;

/// One side of a trial match: a script or an agent with its knowledge, and perhaps a second agent that watches.
struct Contestant {
    using Script = decltype(PluginAgent::StandIn);
    static constexpr int UsualLevel = 30;
    static Data::PlayerSkills AllSkillsAt(int level);

    /// Makes the script for one match from a seed. If this is empty, an agent plays with Knowledge.
    std::function<Script(std::int32_t seed)> MakeScript;
    AI::KnowledgeData Knowledge;

    Data::PlayerSkills Skills = AllSkillsAt(UsualLevel);

    struct {
        bool IsRL = false, UpdatesWeights = false;
    } Switches;

    /// The knowledge of a second agent that watches this side as it would watch a person, or none. It grows during the
    /// match.
    AI::KnowledgeData* Pupil = nullptr;

    static Contestant Scripted(const TeacherManner& manner);
    static Contestant Knowing(AI::KnowledgeData knowledge) { return {.Knowledge = std::move(knowledge)}; }

    Contestant AtLevel(int level) const;
    Contestant WatchedBy(AI::KnowledgeData& pupil) const;
};

/// Gives a character to a contestant while it lives. To be created before a match and destroyed after it.
class ContestantOnCourt {
public:
    ContestantOnCourt(const Contestant& contestant, Character& character, std::int32_t seed);
    ContestantOnCourt(const ContestantOnCourt&) = delete;
    ~ContestantOnCourt();

private:
    engine::Ref<PluginAI> _player, _pupil;
    AI::KnowledgeData* _learned;
    engine::Connection _matchStart;
};
