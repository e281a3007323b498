/*
 * Copies tuning values between a record and the variables that the game reads, walking one table
 * of pairs in both directions, so that a field without a row there is neither filled nor applied.
 */
#include "match/referee/modes/GameplayParamsData.h"

#include "core/types/Global.h"
#include "engine/base/Statics.h"
#include "match/physics/flight/BounceSurface.h"
#include "match/physics/flight/PhysicConsts.h"
#include "match/referee/strike/CharacterGameBehaviour.h"

namespace {

const struct {
    float GameplayParamsData::*Field;
    // Being a reference, it lets the constant table write through to the game's own variable.
    float& InForce;
} Params[] = {
    {&GameplayParamsData::SmashStartHeight, Global::MinBallHeightToSmash},
    {&GameplayParamsData::SmashEndHeight, Global::MaxBallHeightToSmash},
    {&GameplayParamsData::LobStartHeight, Global::MinLobHeight},
    {&GameplayParamsData::LobEndHeight, Global::MaxLobHeight},
    {&GameplayParamsData::NetHeightCorrection, flight::PhysicConsts::netHeightCorrection},
    {&GameplayParamsData::DefaultTopspinShotHeight, CharacterGameBehaviour::DefaultTopspinShotHeight},
    {&GameplayParamsData::StaticFrictionModifier, flight::BounceSurface::StaticFrictionModifier},
    {&GameplayParamsData::ImpactRestitutionModifier, flight::BounceSurface::ImpactRestitutionModifier},
};

GameplayParamsData ParamsInForce() {
    GameplayParamsData params;
    params.InitGameplayParamsData();
    return params;
}

// The capture is made while statics are initialised, so it keeps the values of that moment,
// whatever a loaded shot applies later. It has to stand below Params, because statics of one file
// are initialised in the order of their definition.
const engine::StaticReset restoreParams{[atStart = ParamsInForce()] { atStart.ApplyGmeplayParams(); }};

}  // namespace

void GameplayParamsData::InitGameplayParamsData() {
    for (const auto& param : Params) this->*param.Field = param.InForce;
}

void GameplayParamsData::ApplyGmeplayParams() const {
    for (const auto& param : Params) param.InForce = this->*param.Field;
}
