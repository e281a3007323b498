#include "presentation/portraits/PortraitStudio.h"

#include <gtest/gtest.h>

#include "core/util/ConvertUtility.h"
#include "data/profile/PlayerData.h"
#include "engine/render/Texture.h"
#include "support/PictureRig.h"

TEST(PortraitStudio, ShowsTheWornColoursAndTakesEachLookOnce) {
    PictureRig rig;
    const auto photograph = [](engine::Color sweater) {
        PlayerData person;
        person.PlayerCharacterParams.TopColors = {ConvertUtility::Color2Int(sweater), CharacterParams::White[1]};
        const engine::UiSprite picture = PortraitStudio::PictureOf(person);
        EXPECT_EQ(PortraitStudio::PictureOf(person).Texture, picture.Texture);
        return picture.Texture->Pixels();
    };
    const engine::Bitmap red = photograph({1, 0, 0}), blue = photograph({0, 0, 1});
    EXPECT_EQ(red.Pixel(2, red.Height - 3).a, 0);
    EXPECT_GT(CountPixels(red, [](engine::Color32 pixel) { return pixel.r > pixel.b + 100; }), 1000);
    EXPECT_GT(CountPixels(blue, [](engine::Color32 pixel) { return pixel.b > pixel.r + 100; }), 1000);
}

TEST(PortraitStudio, AFaceShowsHowThePointHasGone) {
    PictureRig rig;
    std::vector<engine::Bitmap> faces;
    for (const auto mood : {PortraitStudio::Mood::Calm, PortraitStudio::Mood::Glad, PortraitStudio::Mood::Annoyed}) {
        faces.push_back(PortraitStudio::PictureOf(PlayerData(), mood).Texture->Pixels());
    }
    EXPECT_NE(faces[0].Bytes, faces[1].Bytes);
    EXPECT_NE(faces[0].Bytes, faces[2].Bytes);
    EXPECT_NE(faces[1].Bytes, faces[2].Bytes);
}
