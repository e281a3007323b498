#pragma once

/// The rules that read and change a profile. They take it first, change it in place and are told the server's time
/// (Unix milliseconds) by their caller: they need no scene and no clock, and so give the game and its server the same
/// numbers. Each subject has its own header; this one brings them all.

#include "data/rules/Clans.h"
#include "data/rules/Competitions.h"
#include "data/rules/Discounts.h"
#include "data/rules/Entitlements.h"
#include "data/rules/EquipmentChoice.h"
#include "data/rules/Levels.h"
#include "data/rules/MatchRewards.h"
#include "data/rules/NewMarks.h"
#include "data/rules/Ownership.h"
#include "data/rules/Payment.h"
#include "data/rules/PostProcessing.h"
#include "data/rules/ProfileQueries.h"
#include "data/rules/Rewards.h"
#include "data/rules/SkillPoints.h"
