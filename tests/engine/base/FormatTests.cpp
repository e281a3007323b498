#include <gtest/gtest.h>

#include <glm/glm.hpp>
#include <limits>

#include "engine/base/Format.h"
#include "engine/base/Utf8.h"

namespace engine {
namespace {

enum class Shot { Flat, Lob = 5 };
ENUM_NAMES(Shot, Flat, Lob)

TEST(Format, NumbersFollowTheirForm) {
    const struct {
        FormatArgument Value;
        const char *Form, *Expected;
    } cases[] = {
        {0.1f, "", "0.1"},
        {100000.0f, "", "100000"},
        {-0.0f, "", "0"},
        {0.00025, "", "0.00025"},
        {1e-20f, "", "1e-20"},
        {std::numeric_limits<float>::infinity(), "F1", "Infinity"},
        {0.35f, "0.0", "0.4"},
        {0.25, "0.0", "0.3"},
        {-0.04, "0.0", "0.0"},
        {-0.05, "0.0", "-0.1"},
        {99.96f, "F1", "100.0"},
        {2.5f, "F0", "3"},
        {1234.5, "N2", "1,234.50"},
        {-1234567, "N0", "-1,234,567"},
        {5, "D2", "05"},
        {-5, "D2", "-05"},
        {123, "D2", "123"},
        {7, "+#;-#;0", "+7"},
        {-7, "+#;-#;0", "-7"},
        {0, "+#;-#;0", "0"},
        {0, "+#;-#", "+"},
        {0, "+0;-#", "+0"},
        {-0.2f, "+0;-#", "+0"},
        {1.5f, "0.##", "1.5"},
        {255, "X4", "00FF"},
        {std::numeric_limits<std::int64_t>::min(), "D", "-9223372036854775808"},
    };
    for (const auto& c : cases) EXPECT_EQ(c.Value.Text(c.Form), c.Expected) << c.Form;
}

TEST(Format, OtherValuesHaveOneText) {
    EXPECT_EQ(
        Format("{0} {1} {2} {3} [{4}] {5}", true, Shot::Lob, Shot(9), glm::vec2(1, 0.5f), std::optional<int>(), 'x'),
        "True Lob 9 (1, 0.5) [] x");
}

TEST(Format, PaddingCountsCharacters) {
    EXPECT_EQ(Format("{0,-4}|{0,4}|{1,5:0.0}|{{{0}}}", "éé", 1), "éé  |  éé|  1.0|{éé}");
}

TEST(Format, DatesFollowTheirPattern) {
    const DateTime date(DateTime(2024, 2, 29, 0, 7, 9).Ticks() + 1234);
    EXPECT_EQ(Format("{0:yyyy.MM.dd HH:mm}|{0:hh:mm dd MMM yy}|{0:o}", date),
              "2024.02.29 00:07|12:07 29 Feb 24|2024-02-29T00:07:09.0001234Z");
}

TEST(Format, ATranslatorsMistakesStayAsTheyAre) {
    for (const char* text : {"{1}", "{", "}", "{0", "{}", "{name}", "{-1}", "{99999999999999999999}", "a{b{c"})
        EXPECT_EQ(Format(text, 1), text);
    EXPECT_EQ(Format("{0,2000000000}", 1), "1");
}

TEST(Format, NamesAndTextsWithoutValuesAreNoFormats) {
    EXPECT_EQ(Format("{0} beats {1}", "{1}<b>", "{0}"), "{1}<b> beats {0}");
    EXPECT_EQ(Format("{{0}} {0}"), "{{0}} {0}");
}

TEST(Utf8, CaseFollowsUnicode) {
    EXPECT_EQ(Utf8::ToUpper("zoë straße ёж"), "ZOË STRASSE ЁЖ");
    EXPECT_EQ(Utf8::ToLower("ÉЖ"), "éж");
}

TEST(Utf8, BrokenBytesBecomeReplacementCharacters) {
    EXPECT_EQ(Utf8::Encode(Utf8::Decode("aé€🎾")), "aé€🎾");
    EXPECT_EQ(Utf8::Decode("\xC0\xAF|\xE2\x82"), U"\uFFFD\uFFFD|\uFFFD\uFFFD");
}

}  // namespace
}  // namespace engine
