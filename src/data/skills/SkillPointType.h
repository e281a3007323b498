/*
 * Numbers the skills by position; PlayerSkills uses that number as an index into its table of
 * members, so both orders must change together.
 */
#pragma once

#include "engine/base/Enum.h"

enum class SkillPointType {
    Speed,
    TurnSpeed,
    Stamina,
    Precision,
    Spin,
    Power,
    ServePower,
    ServePrecision,
    BackhandPower,
    LobShotSkill,
    SmashShotSkill,
    VolleySkill,
    ServeHeight,
    /* Stays last, so that its number lies just past that table. */
    None
};
ENUM_NAMES(SkillPointType, Speed, TurnSpeed, Stamina, Precision, Spin, Power, ServePower, ServePrecision, BackhandPower,
           LobShotSkill, SmashShotSkill, VolleySkill, ServeHeight, None)
