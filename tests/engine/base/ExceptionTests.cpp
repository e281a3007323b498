#include "engine/base/Exception.h"

#include <gtest/gtest.h>

[[gnu::noinline]] void FailDeepInside() {
    throw engine::Exception("broken");
}

TEST(Exception, RemembersWhereItWasMade) {
    try {
        FailDeepInside();
        FAIL();
    } catch (const engine::Exception& exception) {
        EXPECT_NE(exception.Stack().Text().find("FailDeepInside"), std::string::npos);
    }
}
