#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/render/files/Bitmap.h"

/// The program as the scripted player has it in front of it. The command line and the tests each bring their own.
class ScriptedProgram {
public:
    virtual ~ScriptedProgram() = default;

    /// Ends the run that is going on, if there is one, and makes a new engine. The data folder stays.
    virtual void Boot() = 0;

    /// Opens in that engine what ./play opens with these arguments.
    virtual void Open(std::vector<std::string> arguments) = 0;

    virtual void RunFrame(double realSeconds) = 0;

    /// Runs a frame too, and gives its picture; none where nothing is drawn.
    virtual std::optional<engine::Bitmap> RunFrameForPicture(double realSeconds) {
        RunFrame(realSeconds);
        return std::nullopt;
    }
};
