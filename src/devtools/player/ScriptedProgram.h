#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/render/files/Bitmap.h"

/// The program that the scripted player uses. The command line and the tests each have their own version.
class ScriptedProgram {
public:
    virtual ~ScriptedProgram() = default;

    /// Ends the present run, if there is one, and creates a new engine. The data folder is kept.
    virtual void Boot() = 0;

    /// Opens in that engine what ./play opens with these arguments.
    virtual void Open(std::vector<std::string> arguments) = 0;

    virtual void RunFrame(double realSeconds) = 0;

    /// Runs a frame and returns its picture; none where nothing is drawn.
    virtual std::optional<engine::Bitmap> RunFrameForPicture(double realSeconds) {
        RunFrame(realSeconds);
        return std::nullopt;
    }
};
