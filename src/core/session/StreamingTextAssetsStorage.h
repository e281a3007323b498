#pragma once

#include <functional>
#include <string>

#include "engine/scene/Component.h"

/// Holds the two tables that tell how animations move a character, as texts: Grid::StreamingTextAssetsStorage.
class StreamingTextAssetsStorage : public engine::Component {
public:
    /// Called automatically when Grid is ready. It reads both tables before it returns. If a resource is missing, its
    /// table stays empty and the log says so.
    void Init();

    const std::string& RootMotion_SpeedTabe() const { return _rootMotion_SpeedTable; }
    const std::string& RootMotion_DistanceTable() const { return _rootMotion_DistanceTable; }

    /// Before its first wait, passes the text of the resource "AnimXml" + `path` to the callback.
    static engine::Routine GetFileFromStreamingAssets(std::string path,
                                                      std::function<void(const std::string&)> callback);

protected:
    void OnCreate() override;

private:
    std::string _rootMotion_SpeedTable;
    std::string _rootMotion_DistanceTable;
};
