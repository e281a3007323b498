#include <gtest/gtest.h>

#include "engine/ui/controls/InputField.h"
#include "engine/ui/files/Template.h"
#include "engine/ui/graphics/Text.h"
#include "match/character/adjustment/CharacterAutoAjustment.h"
#include "match/physics/BallMotion.h"
#include "support/UiRig.h"

namespace {

template <class T> T& OpenAndFind(std::string_view layout) {
    return *engine::Template::Load(layout).Instantiate().GetInChildren<T>();
}

TEST(BallPanels, ANewReportStandsBeforeTheEarlierOnesOrReplacesThem) {
    const UiRig rig;
    const auto& text = OpenAndFind<engine::Text>("Developer/BallHitParamsUI");
    BallMotion::PhysicsBallHitInfo_E.Raise("a", false);
    BallMotion::PhysicsBallHitInfo_E.Raise("b", false);
    EXPECT_EQ(text.Get(), "ba");
    BallMotion::PhysicsBallHitInfo_E.Raise("c", true);
    EXPECT_EQ(text.Get(), "c");
}

TEST(BallPanels, OnlyANumberChangesTheCountOfWarmUpFlights) {
    const UiRig rig;
    auto& field = OpenAndFind<engine::InputField>("Developer/MockShotSimulationUI");
    field.EditingEnded_E.Raise("3");
    field.EditingEnded_E.Raise("many");
    EXPECT_EQ(std::exchange(CharacterAutoAjustment::MockAdjustmentCount, 1), 3);
    EXPECT_EQ(field.Get(), "3");
}

}  // namespace
