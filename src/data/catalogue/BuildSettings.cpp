/*
 * Loads the build's settings once and shares them for the rest of the run.
 */
#include "data/catalogue/BuildSettings.h"

#include "engine/formats/Json.h"
#include "engine/storage/Resources.h"

const BuildSettings& BuildSettings::Current() {
    // If loading throws, the variable stays uninitialized and the next call tries again.
    static const BuildSettings settings = [] {
        const auto json = engine::Resources::Load<engine::Json>("build_settings");
        if (!json) throw engine::Exception("The build's settings are missing");
        return json->As<BuildSettings>();
    }();
    return settings;
}
