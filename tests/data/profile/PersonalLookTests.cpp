#include "data/profile/PersonalLook.h"

#include <gtest/gtest.h>

// Players know their rivals by these looks.
TEST(PersonalLook, StaysTheSameForGoodAndAllAreInUse) {
    int counts[PersonalLook::Count] = {};
    for (int number = 0; number < 600; ++number) ++counts[PersonalLook::Of("player" + std::to_string(number))];
    for (const int count : counts) EXPECT_GT(count, 60);
    EXPECT_EQ(PersonalLook::Of("Xa7Kq02LmP"), 2);
}
