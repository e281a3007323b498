#include <gtest/gtest.h>

#include "devtools/motion/RootMotionMesuarment.h"
#include "devtools/motion/RootMotionTables.h"
#include "devtools/motion/StatePlayer.h"
#include "engine/formats/Xml.h"
#include "engine/storage/Files.h"
#include "match/character/model/CharacterBody.h"
#include "support/TestRig.h"

using namespace engine;

TEST(RootMotionTables, TheGamesTablesAreWhatIsMeasuredToday) {
    TestRig rig;
    const RootMotionTables tables = RootMotionTables::Measure();

    const char* advice = "The motion data has changed: run ./play --measure-motion";
    EXPECT_TRUE(ToXml(tables.Speed).ToString() == Files::ReadText(RootMotionMesuarment::PathToRootMotionXML_Speed()))
        << advice;
    EXPECT_TRUE(ToXml(tables.Distance).ToString() ==
                Files::ReadText(RootMotionMesuarment::PathToRootMotionXML_DistanceAndDuration()))
        << advice;
}

TEST(RootMotionMesuarment, AStateIsMeasuredToItsEndAndOneWithoutEndIsAnError) {
    TestRig rig;
    auto& measurement = rig.Create("measurement").Add<RootMotionMesuarment>();
    measurement.Body = &StatePlayer::Create().Body();

    const StateInfo_DistanceAndTime stop = measurement.MeasureStateDurationAndDistance("BlendTreeStopShort", 1, 0.25f);
    EXPECT_NEAR(glm::distance(stop.Distance, glm::vec3(0.25f, 0, 0)), 0, 1e-4f);
    EXPECT_NEAR(stop.Duration, 2.52f, 0.001f);  // with the ready stance that it hands over to

    EXPECT_THROW(measurement.MeasureStateDurationAndDistance("BlendTreeSprint", /*animationSpeed*/ 0, 0), Exception);
    EXPECT_THROW(measurement.MeasureStateDurationAndDistance("None", 1, 0), Exception);
}
