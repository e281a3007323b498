#pragma once

#include <string>

#include "engine/base/Enum.h"

namespace Data {

enum class ClanRole { None = -1, Member, Elder, Coleader, Leader };
ENUM_NAMES(ClanRole, None, Member, Elder, Coleader, Leader)

/// The player's membership in a club, as the server sends it.
struct ClanData {
    std::string ClanId;  // empty outside a club
    std::string Name;    // typed by a player: shown literally, never read as markup
    ClanRole Role = ClanRole::None;
    std::int32_t MaxMembersCount = 0;

    template <class V> static void Fields(V& v) {
        v("ID", &ClanData::ClanId);
        v("Name", &ClanData::Name);
        v("Role", &ClanData::Role);
        v("MaxMembers", &ClanData::MaxMembersCount);
    }
};

}  // namespace Data
