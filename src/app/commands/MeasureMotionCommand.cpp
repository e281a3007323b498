/*
 * Measures the root-motion tables, saves them, and then prints how many rows went into which file.
 */
#include <iostream>

#include "app/Commands.h"
#include "devtools/motion/RootMotionMesuarment.h"
#include "devtools/motion/RootMotionTables.h"
#include "engine/scene/Engine.h"

namespace {

int MeasureMotion(const CommandLine&) {
    // Not used by name, but it lives until the function returns, so that an engine exists while
    // the tables are measured and saved.
    const engine::Engine engine;
    const RootMotionTables tables = RootMotionTables::Measure();
    tables.Save();

    std::cout << tables.Speed.size() << " rows in " << RootMotionMesuarment::PathToRootMotionXML_Speed() << '\n'
              << tables.Distance.size() << " rows in "
              << RootMotionMesuarment::PathToRootMotionXML_DistanceAndDuration() << '\n';
    return 0;
}

const Command measureMotionCommand{
    "--measure-motion", "measures the root-motion tables anew, after a change of the motion data", MeasureMotion};

}  // namespace
