#pragma once

#include <functional>
#include <string>

#include "engine/scene/Component.h"

/// Holds the two root-motion tables of the motion system, as texts: Grid::StreamingTextAssetsStorage.
class StreamingTextAssetsStorage : public engine::Component {
public:
    /// Runs by itself once Grid is ready. Both tables are there when it returns; one whose resource is missing stays
    /// empty, and the log says so.
    void Init();

    const std::string& RootMotion_SpeedTabe() const { return _rootMotion_SpeedTable; }
    const std::string& RootMotion_DistanceTable() const { return _rootMotion_DistanceTable; }

    /// Hands the text of the resource "AnimXml" + `path` to the callback before its first wait.
    static engine::Routine GetFileFromStreamingAssets(std::string path,
                                                      std::function<void(const std::string&)> callback);

protected:
    void OnCreate() override;

private:
    std::string _rootMotion_SpeedTable;
    std::string _rootMotion_DistanceTable;
};
