#include "core/session/StreamingTextAssetsStorage.h"

#include "core/session/Grid.h"
#include "engine/base/Log.h"
#include "engine/storage/Resources.h"

void StreamingTextAssetsStorage::OnCreate() {
    WhileAlive += Grid::WhenInitialized([this] { Init(); });
}

void StreamingTextAssetsStorage::Init() {
    Start(GetFileFromStreamingAssets("/root_motion_distance_and_direction",
                                     [this](const std::string& text) { _rootMotion_DistanceTable = text; }));
    Start(GetFileFromStreamingAssets("/root_motion_speed",
                                     [this](const std::string& text) { _rootMotion_SpeedTable = text; }));
}

engine::Routine StreamingTextAssetsStorage::GetFileFromStreamingAssets(
    std::string path, std::function<void(const std::string&)> callback) {
    engine::Log::Info("GetFileFromStreamingAssets " + path);
    const auto text = engine::Resources::Load<std::string>("AnimXml" + path);
    if (!text) throw engine::Exception("There is no resource AnimXml" + path);

    callback(*text);
    co_await engine::NextFrame{};
}
