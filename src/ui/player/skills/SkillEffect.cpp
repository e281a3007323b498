#include "ui/player/skills/SkillEffect.h"

#include "core/session/Grid.h"
#include "core/text/LocalizationManager.h"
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
constexpr const char* SpeedUnit = "player.skills.speed";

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
        case VolleySkill: return "player.skills.centimetres";
        case Stamina: return "player.skills.metres";
        default: return SpeedUnit;
    }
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
        case Speed: return skills.GetPhysicalValue(Speed) * KilometresAnHour;
        case ServePower: return BallSpeed(ShotTypes::Serve, ShotHandTypes::Forehand, skills);
        case SmashShotSkill: return BallSpeed(ShotTypes::Smash, ShotHandTypes::Forehand, skills);
        case BackhandPower: return BallSpeed(ShotTypes::TopSpin, ShotHandTypes::Backhand, skills);
        default: return BallSpeed(ShotTypes::TopSpin, ShotHandTypes::Forehand, skills);
    }
}

std::string Describe(SkillPointType skill, const Data::PlayerSkills& now, const Data::PlayerSkills& then) {
    const char* unit = UnitOf(skill);
    const bool isSpeed = unit == SpeedUnit;
    // Both are rounded first, so that the player can add them up.
    const auto rounded = [&](const Data::PlayerSkills& skills) {
        return engine::RoundToInt(AmountOf(skill, skills) * (isSpeed ? 10 : 1));
    };
    const auto figure = [&](std::int32_t value) { return isSpeed ? Figures::Tenths(value) : std::to_string(value); };

    const std::int32_t amount = rounded(then), change = amount - rounded(now);
    std::string text = LocalizationManager::Format(unit, figure(amount));
    if (change == 0) return text;
    return text + engine::Format(" <color=gain>{0}{1}</color>", change > 0 ? "+" : "−", figure(std::abs(change)));
}

std::string DescribeAfterSpending(SkillPointType skill, std::int32_t points) {
    const Data::UserParametrInfo& info = Data::UserParametrInfo::Of(skill);
    PlayerData player = *Grid::PLC->PlayerData;
    const std::int32_t level = player.Skills.GetSkillValue(skill);
    std::int32_t reached = level;
    while (reached < info.MaxUpgradeValue && info.GetUpgradePrice(level, reached + 1) <= points) ++reached;

    player.Skills.SetSkillValue(skill, reached);
    player.RecalculateSkills(/*clampOriginalSkills*/ true, /*useEquipment*/ true);
    return Describe(skill, Grid::PLC->PlayerData->FinalSkills, player.FinalSkills);
}

}  // namespace UI::Player::SkillEffect
