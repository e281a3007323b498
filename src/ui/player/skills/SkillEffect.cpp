#include "ui/player/skills/SkillEffect.h"

#include "core/session/Grid.h"
#include "core/text/LocalizationManager.h"
#include "data/catalogue/GameConfig.h"
#include "data/profile/PlayerData.h"
#include "data/skills/PlayerSkills.h"
#include "data/skills/UserParametrInfo.h"
#include "engine/base/Format.h"
#include "match/input/commander/SwipeTuning.h"
#include "match/input/shot/ShotCircle.h"
#include "match/input/shot/StaminaController.h"
#include "match/physics/V2_PhysicsBallMotionModel.h"
#include "match/referee/strike/ServeGame.h"
#include "profile/controller/PlayerController.h"
#include "ui/framework/texts/Figures.h"

namespace UI::Player::SkillEffect {
namespace {

constexpr float KilometresAnHour = 3.6f, Centimetres = 100;
constexpr float RunSeconds = 2;  // from an opponent's stroke to one's own
constexpr const char *SpeedUnit = "player.skills.speed", *CentimetresUnit = "player.skills.centimetres",
                     *MetresUnit = "player.skills.metres";

/// Of a ball that has come without pace, from one baseline to the other, or with a smash from near the net.
float BallSpeed(ShotTypes type, ShotHandTypes hand, const Data::PlayerSkills& skills) {
    constexpr glm::vec3 atBaseline{0, 1, -flight::PhysicConsts::courtLength}, atNet{0, 2.5f, -4}, target{0, 0, 8};

    const float power = type == ShotTypes::Serve ? ServeGame::CalcServePowerForTiming(TimingState::PerfectServeSwipe)
                                                 : SwipeTuning::PerfectSwipeShotPowerCoeff;
    const flight::Stroke stroke{.ShotType = type, .HandType = hand, .Power = power};
    const flight::LaunchLimits limits = flight::CalcMaximumVelocityAndSpin(
        stroke, V2_PhysicsBallMotionModel::StrikerSkillsOf(skills), V2_PhysicsBallMotionModel::BallPhysicsParameters,
        target, type == ShotTypes::Smash ? atNet : atBaseline);
    return limits.vMax * KilometresAnHour;
}

float CircleWidth(ShotTypes type, const Data::PlayerSkills& skills) {
    ShotPoint point({}, type);
    point.ShotPointTiming = TimingState::Perfect;
    return 2 * ShotCircle(skills).CalcShotCircleRadius(point, /*stamina*/ 1) * Centimetres;
}

/// How far the character can run to returns before nothing is left.
float Endurance(const Data::PlayerSkills& skills) {
    return skills.GetPhysicalValue(SkillPointType::Stamina) / StaminaController().RESPONCE_STAMINA_REDUCE_MODIFIER;
}

const char* UnitOf(SkillPointType skill) {
    using enum SkillPointType;
    switch (skill) {
        case Precision:
        case ServePrecision:
        case LobShotSkill:
        case VolleySkill: return CentimetresUnit;
        case Speed:
        case Stamina: return MetresUnit;
        default: return SpeedUnit;
    }
}

/// In tenths where the unit has them. What is compared is rounded first, so that the player can add it up.
std::int32_t Rounded(SkillPointType skill, const Data::PlayerSkills& skills) {
    return engine::RoundToInt(AmountOf(skill, skills) * (UnitOf(skill) == SpeedUnit ? 10 : 1));
}

/// Gives "61 cm" or "8.6 m", as people say it.
std::string Distance(std::int32_t centimetres) {
    if (centimetres < Centimetres) return LocalizationManager::Format(CentimetresUnit, centimetres);
    return LocalizationManager::Format(MetresUnit, Figures::Tenths(engine::RoundToInt(centimetres / 10.0f)));
}

/// Without its unit, but for the run to a ball, whose unit differs with the length.
std::string FigureOf(SkillPointType skill, std::int32_t rounded) {
    if (skill == SkillPointType::Speed) return Distance(rounded);
    return UnitOf(skill) == SpeedUnit ? Figures::Tenths(rounded) : std::to_string(rounded);
}

std::string WithUnit(SkillPointType skill, std::int32_t rounded) {
    const std::string figure = FigureOf(skill, rounded);
    return skill == SkillPointType::Speed ? figure : LocalizationManager::Format(UnitOf(skill), figure);
}

std::int32_t RoundedChange(SkillPointType skill, const Data::PlayerSkills& now, const Data::PlayerSkills& then) {
    return Rounded(skill, then) - Rounded(skill, now);
}

/// Another skill may have made it worse: power widens the circles.
bool IsBetter(SkillPointType skill, const Data::PlayerSkills& now, const Data::PlayerSkills& then) {
    const std::int32_t change = RoundedChange(skill, now, then);
    return UnitOf(skill) == CentimetresUnit ? change < 0 : change > 0;
}

/// Gives "+2.4"; empty if it cannot be seen.
std::string ChangeBetween(SkillPointType skill, const Data::PlayerSkills& now, const Data::PlayerSkills& then) {
    const std::int32_t change = RoundedChange(skill, now, then);
    return change == 0 ? "" : (change > 0 ? "+" : "−") + FigureOf(skill, std::abs(change));
}

const char* BenefitTextOf(SkillPointType skill) {
    if (skill == SkillPointType::Speed) return "player.skills.more.run";
    if (skill == SkillPointType::Stamina) return "player.skills.more.metres";
    return UnitOf(skill) == SpeedUnit ? "player.skills.more.speed" : "player.skills.more.circle";
}

/// The player's own with their equipment, if this one had that level.
Data::PlayerSkills SkillsWith(SkillPointType skill, std::int32_t level) {
    PlayerData player = *Grid::PLC->PlayerData;
    player.Skills.SetSkillValue(skill, level);
    player.RecalculateSkills(/*clampOriginalSkills*/ true, /*useEquipment*/ true);
    return player.FinalSkills;
}

}  // namespace

float AmountOf(SkillPointType skill, const Data::PlayerSkills& skills) {
    using enum SkillPointType;
    switch (skill) {
        case Precision: return CircleWidth(ShotTypes::TopSpin, skills);
        case ServePrecision: return CircleWidth(ShotTypes::Serve, skills);
        case LobShotSkill: return CircleWidth(ShotTypes::Lob, skills);
        case VolleySkill: return CircleWidth(ShotTypes::Volley, skills);
        case Stamina: return Endurance(skills);
        case Speed: return skills.GetPhysicalValue(Speed) * RunSeconds * Centimetres;
        case ServePower: return BallSpeed(ShotTypes::Serve, ShotHandTypes::Forehand, skills);
        case SmashShotSkill: return BallSpeed(ShotTypes::Smash, ShotHandTypes::Forehand, skills);
        case BackhandPower: return BallSpeed(ShotTypes::TopSpin, ShotHandTypes::Backhand, skills);
        default: return BallSpeed(ShotTypes::TopSpin, ShotHandTypes::Forehand, skills);
    }
}

std::string Describe(SkillPointType skill, const Data::PlayerSkills& now, const Data::PlayerSkills& then) {
    const std::string amount = WithUnit(skill, Rounded(skill, then));
    const std::string change = ChangeBetween(skill, now, then);
    if (change.empty()) return amount;
    return engine::Format("{0} <color={1}>{2}</color>", amount, IsBetter(skill, now, then) ? "gain" : "loss", change);
}

std::string DescribeGain(SkillPointType skill) {
    const Data::PlayerSkills &first = GameConfig::DefaultSkills, &now = Grid::PLC->PlayerData->FinalSkills;
    const std::string gain = IsBetter(skill, first, now) ? ChangeBetween(skill, first, now) : "";
    return gain.empty() ? gain : LocalizationManager::Format("player.skills.gain.format", gain);
}

std::string DescribeAfterSpending(SkillPointType skill, std::int32_t points) {
    const Data::UserParametrInfo& info = Data::UserParametrInfo::Of(skill);
    const std::int32_t level = Grid::PLC->GetSkillValue(skill);
    std::int32_t reached = level;
    while (reached < info.MaxUpgradeValue && info.GetUpgradePrice(level, reached + 1) <= points) ++reached;
    const std::int32_t change = RoundedChange(skill, Grid::PLC->PlayerData->FinalSkills, SkillsWith(skill, reached));
    if (change == 0) return "";
    return LocalizationManager::Format(BenefitTextOf(skill), info.LocalizedName(), WithUnit(skill, std::abs(change)));
}

}  // namespace UI::Player::SkillEffect
