#pragma once

#include "data/catalogue/ClubTypes.h"

class RecordBinaryReader;
class RecordBinaryWriter;

/// Where the player's home club is. Part of the profile and of every recording.
struct ClubParams {
    std::int32_t ClubLevel = 0;
    ClubTypes ClubType = ClubTypes::England;

    void Serialize(RecordBinaryWriter& writer) const;
    void Deserialize(RecordBinaryReader& reader);

    bool operator==(const ClubParams&) const = default;

    template <class V> static void Fields(V& v) {
        v("ClubLevel", &ClubParams::ClubLevel);
        v("ClubType", &ClubParams::ClubType);
    }
};
