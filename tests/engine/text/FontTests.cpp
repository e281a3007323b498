#include "engine/text/Font.h"

#include <gtest/gtest.h>

#include <filesystem>

#include "engine/storage/Files.h"
#include "engine/storage/Resources.h"
#include "support/TestRig.h"

namespace engine {
namespace {

TEST(Font, AnInstalledGameUsesThoseThatItBringsWhereTheSystemHasNone) {
    TestRig rig;
    const std::string fonts = Files::SavesPath("/assets/fonts");
    std::filesystem::create_directories(fonts);
    std::filesystem::copy("/usr/share/fonts/truetype/dejavu/DejaVuSans.ttf", fonts + "/Brought.ttf");

    EXPECT_FALSE(Font::Installed("Missing.ttf"));
    Resources::SetRoot(fonts + "/..");
    const Font* font = Font::Installed("Brought.ttf");
    Resources::SetRoot("");
    ASSERT_TRUE(font);
    EXPECT_TRUE(font->Has(U'ß'));
}

}  // namespace
}  // namespace engine
