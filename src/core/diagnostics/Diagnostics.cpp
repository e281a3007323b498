#include "core/diagnostics/Diagnostics.h"

#include "core/diagnostics/BackendLog.h"
#include "core/diagnostics/BugReporter.h"
#include "core/diagnostics/Log.h"
#include "core/runtime/MainThreadDispatcher.h"
#include "core/session/Grid.h"
#include "core/util/SystemUtility.h"
#include "data/catalogue/BuildSettings.h"
#include "engine/scene/Scene.h"

void StartDiagnostics() {
    if (engine::Scenes::Find<BackendLog>()) return;

    Log::Init();
    MainThreadDispatcher::Initialize();
    if (BuildSettings::Current().PlatformProfile == "Phone")
        engine::Device::Current().Profile = engine::DeviceProfile::Phone;
    Utilities::SystemUtility::Initialize();
    if (!Grid::BugReporter) Grid::BugReporter = std::make_shared<BugReporter>();

    engine::SceneObject& listener = engine::Scenes::Active().Create("BackendLog");
    engine::Scenes::KeepAcrossLoads(listener);
    listener.Add<BackendLog>();
}
