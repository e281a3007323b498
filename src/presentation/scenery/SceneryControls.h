#pragma once

#include "engine/scene/Component.h"

/// The developers' buttons for the horizon and the sky of the loaded location.
class SceneryControls : public engine::Component {
public:
    template <class V> static void Fields(V& v) {
        v("OnPreviousSkyline", &SceneryControls::OnPreviousSkyline);
        v("OnNextSkyline", &SceneryControls::OnNextSkyline);
        v("OnNextSky", &SceneryControls::OnNextSky);
    }

private:
    void OnPreviousSkyline();
    void OnNextSkyline();
    void OnNextSky();
};
