/*
 * Describes the sides of a trial match and puts them on the court. The functions of Contestant
 * build and vary a description by value, without touching a character. ContestantOnCourt applies
 * one: it sets the skills, hands control to the agent, loads its knowledge or plugs in a script,
 * and may add a second agent that learns by watching. Its destructor unplugs the script and writes
 * back what the watcher has learned.
 */
#include "devtools/agents/Contestant.h"

#include "ai/learning/PluginAI.h"
#include "core/types/GameplayExtentions.h"
#include "data/profile/PlayerData.h"
#include "data/skills/UserParametrInfo.h"
#include "devtools/agents/Teacher.h"
#include "engine/scene/SceneObject.h"
#include "match/character/model/Character.h"
#include "match/referee/Judge.h"

namespace {

// Empty knowledge is not an error: the agent is then left as it is. A refusal throws, so a trial
// does not run with an agent that lacks its knowledge.
void LoadForTrial(PluginAI& agent, const AI::KnowledgeData& knowledge) {
    if (knowledge.IsEmpty() || agent.LoadKnowledge(knowledge, "trial", "")) return;

    throw engine::Exception("The agent refuses the contestant's knowledge");
}

}  // namespace

Data::PlayerSkills Contestant::AllSkillsAt(int level) {
    Data::PlayerSkills skills;
    for (const auto& skill : Data::UserParametrInfo::UserVisualParams()) skills.SetSkillValue(skill.Type, level);
    return skills;
}

// The manner is captured by value, so the contestant may outlive the caller's object. Skills and
// switches keep their defaults.
Contestant Contestant::Scripted(const TeacherManner& manner) {
    return {.MakeScript = [manner](std::int32_t seed) { return Teacher(manner, seed); }};
}

Contestant Contestant::AtLevel(int level) const {
    Contestant changed = *this;
    changed.Skills = AllSkillsAt(level);
    return changed;
}

// Only the address is kept, so the pupil's knowledge must outlive the match.
Contestant Contestant::WatchedBy(AI::KnowledgeData& pupil) const {
    Contestant changed = *this;
    changed.Pupil = &pupil;
    return changed;
}

ContestantOnCourt::ContestantOnCourt(const Contestant& contestant, Character& character, std::int32_t seed)
    : _player(character.PluginAI), _learned(contestant.Pupil) {
    PlayerData& player = *character.PlayerData();
    player.Skills = contestant.Skills;
    player.RecalculateSkills(/*clampOriginalSkills*/ false, /*useEquipment*/ false);

    character.SetCommander(CommanderTypes::PluginAI);
    LoadForTrial(*_player, contestant.Knowledge);
    // Both sides may share one seed and still get different scripts: seed 7 becomes 14 for one
    // side and 15 for the top one, and seed 8 starts at 16.
    if (contestant.MakeScript)
        _player->Bridge().StandIn = contestant.MakeScript(2 * seed + IsTop(character.CourtSide()));

    // Connected after the agent's own listener, which turns both switches off.
    _matchStart = Judge::MatchStart_E.Connect([this, switches = contestant.Switches] {
        _player->SetRL(switches.IsRL);
        _player->SetRLWeightsUpdate(switches.UpdatesWeights);
    });
    if (!_learned) return;

    _pupil = &character.Object().Add<PluginAI>();
    _pupil->Init(character);
    _pupil->IsLearningFromHuman = true;
    LoadForTrial(*_pupil, *_learned);
    _pupil->CleanupKnowledge();
}

// The character may be gone before this object, so both references are tested first. The knowledge
// has to be read before the watching agent is destroyed.
ContestantOnCourt::~ContestantOnCourt() {
    if (_player) _player->Bridge().StandIn = nullptr;
    if (!_pupil) return;

    *_learned = _pupil->GetKnowledgeData();
    engine::DestroyNow(*_pupil);
}
