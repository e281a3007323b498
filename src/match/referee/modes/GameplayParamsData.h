#pragma once

#include "core/types/SurfaceType.h"

/// The tuning that developers change while the game runs, as a shot file of the free practice keeps it.
struct GameplayParamsData {
    float SmashStartHeight = 0;
    float SmashEndHeight = 0;
    float LobStartHeight = 0;
    float LobEndHeight = 0;
    float NetHeightCorrection = 0;
    float DefaultTopspinShotHeight = 0;
    bool EnableDeadVolleyArea = false;  // only carried
    float StaticFrictionModifier = 0;
    float ImpactRestitutionModifier = 0;
    ::SurfaceType SurfaceType = ::SurfaceType::Clay;  // only carried

    /// Fills the record with the values in force.
    void InitGameplayParamsData();
    /// Puts the values of the record in force.
    void ApplyGmeplayParams() const;

    template <class V> static void Fields(V& v) {
        v("SmashStartHeight", &GameplayParamsData::SmashStartHeight);
        v("SmashEndHeight", &GameplayParamsData::SmashEndHeight);
        v("LobStartHeight", &GameplayParamsData::LobStartHeight);
        v("LobEndHeight", &GameplayParamsData::LobEndHeight);
        v("NetHeightCorrection", &GameplayParamsData::NetHeightCorrection);
        v("DefaultTopspinShotHeight", &GameplayParamsData::DefaultTopspinShotHeight);
        v("EnableDeadVolleyArea", &GameplayParamsData::EnableDeadVolleyArea);
        v("StaticFrictionModifier", &GameplayParamsData::StaticFrictionModifier);
        v("ImpactRestitutionModifier", &GameplayParamsData::ImpactRestitutionModifier);
        v("SurfaceType", &GameplayParamsData::SurfaceType);
    }
};
