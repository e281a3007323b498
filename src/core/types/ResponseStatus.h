#pragma once

#include "engine/base/Enum.h"

namespace Networking {

/// How a request ended on the server. The server sends the number.
enum class ResponseStatus {
    None = -1,
    Ok = 0,
    UserDataNotFound = 1,
    UserDataLookupFailed = 2,
    ErrorUpdateRequired = 3,
    ErrorFixtureAlreadyPlayed = 4,
    FixtureNotFound = 5,
    FixtureSaveFailed = 6,
    FixtureLookupFailed = 7,
    LeagueSaveFailed = 8,
    LeagueCorruptPlayerList = 9,
    FailedGetLeagueSnapshot = 10,
    UserNotInLeague = 11,
    ParamsNotDefined = 12,
    SavingUserDataFailed = 13,
    SavingUserDataFilesFailed = 14,
    UserDeleteFailed = 15,
    SavingGameFilesFailed = 16,
    WrongSign = 17,
    PlayerNameTaken = 18,
    NotEnoughMoney = 19,
    UnknownPurchaseItem = 20,
    AlreadyPurchased = 21,
    DeviceNotSupported = 22,
    ClanNameTaken = 23,
    AlreadyInClan = 24,
    NoPermission = 25,
    ClanNotFound = 26,
    NotInClan = 27,
    CannotLeaveOwnClan = 28,
    FixtureNotStarted = 29,
    BadTimeStamp = 30,
    BadClanName = 31,
    BadClanDescription = 32,
    NotClanLeader = 33,
    UnknownTrainingType = 34,
    UnknownProduct = 35,
    DailyRewardNotAvailable = 36,
    NotPurchased = 37,
    NoOpponentAvailable = 38,
    UnknownDiscount = 39,
    BadPlayerName = 41,
    Duplicated = 1000,
    SpecificError = 9999,
};
ENUM_NAMES(ResponseStatus, None, Ok, UserDataNotFound, UserDataLookupFailed, ErrorUpdateRequired,
           ErrorFixtureAlreadyPlayed, FixtureNotFound, FixtureSaveFailed, FixtureLookupFailed, LeagueSaveFailed,
           LeagueCorruptPlayerList, FailedGetLeagueSnapshot, UserNotInLeague, ParamsNotDefined, SavingUserDataFailed,
           SavingUserDataFilesFailed, UserDeleteFailed, SavingGameFilesFailed, WrongSign, PlayerNameTaken,
           NotEnoughMoney, UnknownPurchaseItem, AlreadyPurchased, DeviceNotSupported, ClanNameTaken, AlreadyInClan,
           NoPermission, ClanNotFound, NotInClan, CannotLeaveOwnClan, FixtureNotStarted, BadTimeStamp, BadClanName,
           BadClanDescription, NotClanLeader, UnknownTrainingType, UnknownProduct, DailyRewardNotAvailable,
           NotPurchased, NoOpponentAvailable, UnknownDiscount, BadPlayerName, Duplicated, SpecificError)

}  // namespace Networking
