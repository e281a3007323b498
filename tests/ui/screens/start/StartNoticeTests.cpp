/*
 * Drives the start notice through each pairing of an offered or null continuation with Return or
 * Escape, checking whether the callback ran and whether the engine is quitting.
 */
#include "ui/screens/start/StartNotice.h"

#include <gtest/gtest.h>

#include "engine/scene/Engine.h"
#include "support/UiRig.h"

namespace {

using engine::Key;

TEST(StartNotice, ReturnGoesOnWhereThatIsOfferedAndEscapeQuits) {
    const struct {
        bool IsOffered;
        Key Pressed;
        bool GoesOn, Quits;
    } cases[] = {{true, Key::Return, true, false},
                 {true, Key::Escape, false, true},
                 {false, Key::Return, false, true},
                 {false, Key::Escape, false, true}};
    for (const auto& c : cases) {
        SCOPED_TRACE(testing::Message() << "offered " << c.IsOffered << ", key " << static_cast<int>(c.Pressed));
        UiRig ui;
        bool hasGoneOn = false;
        const auto goOn = [&] { hasGoneOn = true; };
        // A null callback means going on is not offered, so Return must then quit just as Escape
        // does, as the third case expects.
        StartNotice::Show("Why", c.IsOffered ? std::function<void()>(goOn) : nullptr);
        ui.Frames(2);
        ui.Hit(c.Pressed);
        EXPECT_EQ(hasGoneOn, c.GoesOn);
        EXPECT_EQ(engine::Engine::IsQuitting(), c.Quits);
    }
}

}  // namespace
