#include "app/Exhibition.h"

#include "ai/knowledge/ACManager.h"
#include "ai/learning/PluginAI.h"
#include "core/session/Grid.h"
#include "core/session/SessionController.h"
#include "core/session/StartScene.h"
#include "data/catalogue/GameConfig.h"
#include "data/rules/PostProcessing.h"
#include "data/skills/UserParametrInfo.h"
#include "devtools/agents/TeacherManner.h"
#include "match/character/model/Character.h"
#include "match/character/model/CharacterEquipment.h"
#include "match/referee/CharactersManager.h"
#include "match/referee/Judge.h"
#include "presentation/club/EnviromentController.h"

namespace {

constexpr ClubTypes ClayClub = ClubTypes::Italy;
constexpr int ExhibitionGrade = 4;

/// The skills of two club players. Their drives are slow enough for comfortable returns, and they get tired and can be
/// outrun, so that points end in rallies, and soon enough.
std::int32_t LevelOf(SkillPointType skill) {
    switch (skill) {
        case SkillPointType::Power: return 20;
        case SkillPointType::Precision: return 15;
        case SkillPointType::Speed: return 5;
        case SkillPointType::Stamina: return 15;
        case SkillPointType::ServePower: return 28;
        case SkillPointType::ServePrecision: return 0;
        default: return 60;
    }
}

std::shared_ptr<PlayerData> BuiltInPlayer(std::string name, BodyTypes body) {
    auto player = std::make_shared<PlayerData>();
    player->ID = player->Name = std::move(name);
    player->PlayerCharacterParams.SetSkin(body);
    player->PlayerClubParams.ClubType = ClayClub;
    for (const auto& skill : Data::UserParametrInfo::UserVisualParams()) {
        player->Skills.SetSkillValue(skill.Type, LevelOf(skill.Type));
    }
    PlayerDataUtility::PostProcessPlayerData(*player);
    player->RecalculateSkills(/*clampOriginalSkills*/ false, /*useEquipment*/ false);
    return player;
}

void SendOnCourt(Character& character, std::shared_ptr<PlayerData> player) {
    character.SetPlayerData(player);
    SessionController::SetupCharacter(character, *player);
}

}  // namespace

void Exhibition::Prepare() {
    LoadStartScene();
    Grid::ENV->BuildClubNow(ClayClub);
    Grid::CHM->InitClubState(Describe(/*seed*/ 0)->PlayerData);
}

std::shared_ptr<MatchInfo> Exhibition::Describe(std::int32_t seed) {
    return std::make_shared<MatchInfo>(MatchInfo{.Type = MatchTypes::Server,
                                                 .PlayerData = BuiltInPlayer("Marco", BodyTypes::Player),
                                                 .OpponentData = BuiltInPlayer("Nadia", BodyTypes::WomenBrunette),
                                                 .RngSeed = seed,
                                                 .ChosenLocation = GameConfig::GetClub(ClayClub)});
}

void Exhibition::Walls(Character& character, const MatchInfo&) {
    character.SetCommander(CommanderTypes::WallAI);
}

void Exhibition::Agents(Character& character, const MatchInfo& match) {
    // In any twenty-five seeds in a row, every pair of styles occurs once.
    const std::size_t styles = Teachers::Styles.size(), pairing = static_cast<std::uint32_t>(match.RngSeed);
    const std::size_t choice = character.CourtSide() == PlayerCourtSides::BottomPlayer ? pairing : pairing / styles;
    const std::string style(Teachers::Styles[choice % styles].Name);
    if (!character.PluginAI->LoadKnowledge(ACManager::StyleKnowledge(style, ExhibitionGrade), style, "")) {
        throw engine::Exception("The agent refuses the built-in knowledge of the style " + style);
    }
    character.SetCommander(CommanderTypes::PluginAI);
}

void Exhibition::Start(std::shared_ptr<MatchInfo> match, const Briefing& briefing) {
    Character& bottom = *Grid::CHM->PlayerCharacter();
    Character& top = *Grid::CHM->OpponentCharacter();
    Grid::SEC->CurrentMatch = match;
    SendOnCourt(bottom, match->PlayerData);
    SendOnCourt(top, match->OpponentData);
    briefing(bottom, *match);
    briefing(top, *match);

    Grid::CHM->SetCourtState();
    Grid::JDG->StartMatch(std::move(match), &bottom, &top);
    for (Character* character : {&bottom, &top}) character->Equipment()->TakeRacquet(/*show*/ true);
}

void Exhibition::Start(std::shared_ptr<MatchInfo> match, CommanderTypes bottomCommander) {
    Start(std::move(match), [bottomCommander](Character& character, const MatchInfo&) {
        const bool isBottom = character.CourtSide() == PlayerCourtSides::BottomPlayer;
        character.SetCommander(isBottom ? bottomCommander : CommanderTypes::WallAI);
    });
}
