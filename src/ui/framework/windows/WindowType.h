#pragma once

#include "engine/base/Enum.h"

/// The kind of a window. Windows can be closed by their type, and lessons wait for it.
// clang-format off
enum class WindowType {
    None, main, mainTop, league, coach, player, playerSkills, playerEquip, playerVisual, club, friends, match,
    leagueSchedule, leagueResults, leagueChat, leaguePopup, clubClub, preMatch, createChar, leagueUserInfo, donate,
    UserInfo, Options, UserInfo_Summary, UserInfo_Stats, UserInfo_Params, RecordUpload, AgentUploadPopup, defaultType,
    Shop, Help, LeagueEndedNotification, AdsReward, QuickMatch
};
// clang-format on
ENUM_NAMES(WindowType, None, main, mainTop, league, coach, player, playerSkills, playerEquip, playerVisual, club,
           friends, match, leagueSchedule, leagueResults, leagueChat, leaguePopup, clubClub, preMatch, createChar,
           leagueUserInfo, donate, UserInfo, Options, UserInfo_Summary, UserInfo_Stats, UserInfo_Params, RecordUpload,
           AgentUploadPopup, defaultType, Shop, Help, LeagueEndedNotification, AdsReward, QuickMatch)
