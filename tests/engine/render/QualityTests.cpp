#include <gtest/gtest.h>

#include "engine/render/Quality.h"
#include "support/TestRig.h"

using namespace engine;

TEST(Quality, MultisamplingIsCutToTheDeviceAndNoLevelChangesIt) {
    TestRig rig;
    Quality& quality = Quality::Current();
    quality.SetMultisampling(8);
    EXPECT_EQ(quality.Multisampling(), 4);

    quality.SetLevel(QualityLevel::Low);
    EXPECT_EQ(quality.Multisampling(), 4);
    EXPECT_EQ(quality.Shadows.Mode, ShadowMode::Off);
}

TEST(Quality, AChosenLevelIsThereAtTheNextStartAndAForcedOneIsNot) {
    TestRig rig;
    Quality::Current().SetLevel(QualityLevel::Medium);
    Quality::Current().Force(QualityLevel::Low);
    EXPECT_EQ(Quality().Level(), QualityLevel::Medium);
}
