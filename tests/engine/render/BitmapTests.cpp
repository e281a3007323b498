#include <gtest/gtest.h>

#include "engine/render/Bitmap.h"

using namespace engine;

TEST(Bitmap, APngKeepsRowOrderAndTheColourUnderAClearPixel) {
    Bitmap picture = Bitmap::Filled(2, 3, {10, 20, 30});
    picture.SetPixel(1, 0, {200, 100, 50, 0});
    EXPECT_EQ(Bitmap::Decode(picture.EncodePng()).value().Bytes, picture.Bytes);
}

TEST(Bitmap, BrokenAndOversizedPicturesAreRefused) {
    const std::vector<std::uint8_t> sound = Bitmap::Blank(64, 64).EncodePng();
    EXPECT_FALSE(Bitmap::Decode(std::span(sound).first(sound.size() / 2)));
    EXPECT_FALSE(Bitmap::Decode({}));
    EXPECT_FALSE(Bitmap::Decode(Bitmap::Blank(4097, 1).EncodePng()));
    EXPECT_TRUE(Bitmap::Decode(Bitmap::Blank(4096, 1).EncodePng()));
}
