/*
 * Describes a feature by its requirements, text keys and icon, and names those members for a
 * visitor so that the catalogue's JSON can fill them.
 */
#pragma once

#include <string>
#include <vector>

#include "data/catalogue/Requirements.h"

namespace Data {

/// A part of the game that the roadmap unlocks.
struct GameFeatureInfo {
    Data::Requirements Requirements;
    std::string NameKey = "roadmap.feature.name";
    std::string DescriptionKey = "roadmap.feature.desc";
    std::string RoadmapIcon;

    std::string LocalizedName() const;
    std::string LocalizedDescription() const;

    template <class V> static void Fields(V& v) {
        v("Requirements", &GameFeatureInfo::Requirements);
        v("NameKey", &GameFeatureInfo::NameKey);
        v("DescriptionKey", &GameFeatureInfo::DescriptionKey);
        v("RoadmapIcon", &GameFeatureInfo::RoadmapIcon);
    }
};

/// The catalogue's features.
struct GameFeatures {
    static const GameFeatureInfo& JoinTournament();
    // Views the feature in place, without a copy, so the span must not outlive a reset of the
    // catalogue.
    static std::span<const GameFeatureInfo> AllFeatures() { return {&JoinTournament(), 1}; }
};

}  // namespace Data
