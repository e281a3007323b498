#pragma once

#include <cstdint>
#include <string>

#include "core/util/Vector3Serializeble.h"
#include "data/skills/PlayerSkills.h"
#include "match/input/ShotPoint.h"
#include "match/referee/modes/GameplayParamsData.h"

/// All that it takes to play one shot of the free practice again, as a JSON file holds it.
struct FreeHitsShotData {
    // These three are relative to the centre of the court; the markers are not.
    Vector3Serializeble BottomCharacterPosBeforeShot;
    Vector3Serializeble TopCharacterPosBeforeShot;
    ShotPointSerialazble BottomCharacterShotPoint;

    Vector3Serializeble TopCharacterShotMarkerPos;
    bool UseRecoveryForBottomCharacter = false;
    Vector3Serializeble BottomCharacterRecoveryPos;
    bool IsAlwaysUSeFastRecovery = false;
    Data::PlayerSkills BottomCharacterSkills, TopCharacterSkills;  // with racket and shoes
    GameplayParamsData GameplayParams;
    std::int32_t RandomGeneratorSeed = 0;
    std::int32_t RandomGeneratorItteration = 0;
    ::SurfaceType SurfaceType = ::SurfaceType::Clay;

    /// Throws an engine::Exception for a file that is missing or incomplete, or holds what no shot can have.
    static FreeHitsShotData Load(const std::string& path);

    template <class V> static void Fields(V& v) {
        v("BottomCharacterPosBeforeShot", &FreeHitsShotData::BottomCharacterPosBeforeShot);
        v("TopCharacterPosBeforeShot", &FreeHitsShotData::TopCharacterPosBeforeShot);
        v("BottomCharacterShotPoint", &FreeHitsShotData::BottomCharacterShotPoint);
        v("TopCharacterShotMarkerPos", &FreeHitsShotData::TopCharacterShotMarkerPos);
        v("UseRecoveryForBottomCharacter", &FreeHitsShotData::UseRecoveryForBottomCharacter);
        v("BottomCharacterRecoveryPos", &FreeHitsShotData::BottomCharacterRecoveryPos);
        v("IsAlwaysUSeFastRecovery", &FreeHitsShotData::IsAlwaysUSeFastRecovery);
        v("BottomCharacterSkills", &FreeHitsShotData::BottomCharacterSkills);
        v("TopCharacterSkills", &FreeHitsShotData::TopCharacterSkills);
        v("GameplayParams", &FreeHitsShotData::GameplayParams);
        v("RandomGeneratorSeed", &FreeHitsShotData::RandomGeneratorSeed);
        v("RandomGeneratorItteration", &FreeHitsShotData::RandomGeneratorItteration);
        v("SurfaceType", &FreeHitsShotData::SurfaceType);
    }
};
