/*
 * Covers the small shared helpers: rounding, list operations, text and colour conversion, hashing,
 * the characters allowed in names, and saving to JSON or XML. Many cases sit on a boundary or a
 * tie, where a tidier implementation could easily give another answer. Tests that need logging,
 * saves or a user interface build a rig first, and it lives until the test ends.
 */
#include <gtest/gtest.h>

#include <numeric>

#include "core/util/CharSet.h"
#include "core/util/ConvertUtility.h"
#include "core/util/CryptographyUtility.h"
#include "core/util/ExtentionMethods.h"
#include "core/util/GameSerializer.h"
#include "core/util/Questions.h"
#include "core/util/Range.h"
#include "engine/math/Bounds.h"
#include "engine/ui/events/EventSystem.h"
#include "support/TestRig.h"
#include "support/UiRig.h"

namespace {

TEST(Utils, RoundingKeepsItsTies) {
    // Halves go to the even neighbour: 12.5 thousandths become 12, but 13.5 become 14.
    EXPECT_EQ(Utils::Round(0.0125f), 0.012f);
    EXPECT_EQ(Utils::Round(0.0135f), 0.014f);
    EXPECT_EQ(Utils::Round(1.0005f), 1);
    EXPECT_EQ(Utils::RoundTo(15, 10), 20);
    EXPECT_EQ(Utils::RoundTo(14.5f, 10), 10);
    EXPECT_EQ(Utils::RoundTo(-17, 10), -10);
    // The result passes the largest int32 by one and wraps round.
    EXPECT_EQ(Utils::IntPow(2, 31), std::numeric_limits<std::int32_t>::min());
}

TEST(CollectionExt, TiesAndEndsAreAsTheGameExpects) {
    using namespace CollectionExt;
    const std::vector list = {3, 5, 5, 4}, none = std::vector<int>();

    // Compares addresses, because the two fives are equal and the first of them must win.
    EXPECT_EQ(&ArgMax(list, std::identity()), &list[1]);
    // Returns the smallest projected value, not the element behind it.
    EXPECT_EQ(MinValue(list, std::negate()), -5);
    EXPECT_EQ(AverageValue(list), 4.25f);
    // The last element has no successor, whereas a value that is not in the list leads to the
    // first element.
    EXPECT_EQ(Next(list, 4), nullptr);
    EXPECT_EQ(Next(list, 9), &list[0]);
    EXPECT_EQ(IndexFromEnd(list, 3), 3);
    EXPECT_THROW(Last(none), engine::Exception);
    EXPECT_THROW(AverageValue(none), engine::Exception);
    EXPECT_THROW(GetRandomElement(none, engine::Random::Cosmetic), engine::Exception);

    std::vector<int> copy;
    // The limit of 9 exceeds the four elements, so all are copied; the selection below then
    // appends its 3 without clearing them.
    CopyTo(list, copy, 9);
    SelectTo(list, copy, [](int n) { return n < 4; });
    EXPECT_EQ(copy, (std::vector{3, 5, 5, 4, 3}));
}

TEST(CollectionExt, ShufflingLosesNothingAndLeavesTheMatchAlone) {
    std::vector<int> sorted(50);
    std::iota(sorted.begin(), sorted.end(), 0);
    std::vector shuffled = sorted;
    // Seeded so that the last check can tell whether the shuffle drew from the shared generator:
    // its first value must still be that of a fresh Random(3).
    engine::Random::Shared.Init(3);

    CollectionExt::Shuffle(shuffled);

    EXPECT_NE(shuffled, sorted);
    EXPECT_TRUE(std::ranges::is_permutation(shuffled, sorted));
    EXPECT_EQ(engine::Random::Shared.Value(), engine::Random(3).Value());
}

TEST(ExtentionMethods, ListsAreFilledAndDrawnFrom) {
    using namespace ExtentionMethods;
    engine::TestRig rig;
    std::vector<int> list;
    FillWithRange(list, 3, 5);
    // A reversed range adds nothing and logs one message.
    FillWithRange(list, 5, 3);
    EXPECT_EQ(Print(list), "3\n4\n5\n");
    EXPECT_EQ(rig.CountLogged("Wrong Range!"), 1);

    RandomGenerator generator(1);
    // A second generator with the same seed predicts the index, which is drawn from 0 up to but
    // not including the size.
    EXPECT_EQ(GetRandom(list, generator), list[RandomGenerator(1).Range(0, 3)]);
    const int taken = GetRandomAndRemove(list, engine::Random::Cosmetic);
    // The list held 3, 4 and 5, so the taken number and the rest must still add up to 12.
    EXPECT_EQ(taken + std::reduce(list.begin(), list.end()), 12);
}

TEST(ExtentionMethods, AnAreaIgnoresItsAxis) {
    const engine::Bounds box{{0, 0, 0}, {1, 1, 1}};
    // The point is far off along y alone, so it is accepted when y is ignored and refused when z
    // is.
    EXPECT_TRUE(ExtentionMethods::ContainsInArea(box, {1, 99, 0}, Axis::Y));
    EXPECT_FALSE(ExtentionMethods::ContainsInArea(box, {1, 99, 0}, Axis::Z));
    // Two axes at once are answered with false, even for this point.
    EXPECT_FALSE(ExtentionMethods::ContainsInArea(box, {0, 0, 0}, Axis::X | Axis::Y));
}

TEST(ExtentionMethods, OnlyASelectedTextFieldTakesTheKeys) {
    UiRig ui;
    ui.Show(R"(<Screen><InputField name="field"/><Button name="button"/></Screen>)");
    engine::EventSystem& events = engine::EventSystem::Current();
    EXPECT_FALSE(ExtentionMethods::IsInputTextActive(events));

    events.Select(&ui.Object("field"));
    EXPECT_TRUE(ExtentionMethods::IsInputTextActive(events));
    events.Select(&ui.Object("button"));
    EXPECT_FALSE(ExtentionMethods::IsInputTextActive(events));
}

TEST(Questions, TellWhenTheHooksOfTheirObjectAreCalled) {
    engine::TestRig rig;
    rig.Create("probe").Add<Questions>();
    // With a second frame, a hook that ran once per frame would be logged twice and fail the
    // count.
    rig.Frames(2);
    for (const char* hook : {"OnCreate", "OnEnable", "OnStart"})
        EXPECT_EQ(rig.CountLogged(std::string("Questions 0: ") + hook), 1) << hook;
}

TEST(ConvertUtility, TextsHaveTheirForms) {
    using namespace ConvertUtility;
    // A unit changes only above 1024 of the smaller one, so 1024 stays in bytes and 1025 becomes
    // 1.0KB.
    const std::pair<std::string, const char*> cases[] = {{BytesToString(1024), "1024B"},
                                                         {BytesToString(1025), "1.0KB"},
                                                         {BytesToString(1280), "1.3KB"},
                                                         {BytesToString(1'048'576), "1024.0KB"},
                                                         {BytesToString(1'048'577), "1.0MB"},
                                                         {ToRomanNumber(1994), "MCMXCIV"},
                                                         {ToRomanNumber(4000), "MMMM"},
                                                         {ToRomanNumber(0), ""},
                                                         {XmlEscape("<a&'\">[+^]"), "&lt;a&amp;&apos;&quot;&gt;    "}};
    for (const auto& [text, expected] : cases) EXPECT_EQ(text, expected);
}

TEST(ConvertUtility, ColourChannelsStayInTheirBytes) {
    // Alpha takes the highest byte and red the lowest: ff007fff, negative as an int32. Half of 255
    // is cut to 127, so the way back gives 127/255 and not 0.5.
    EXPECT_EQ(ConvertUtility::Color2Int({1, 0.5f, 0, 1}), -16'744'449);
    // Channels are clamped first; otherwise the 2 and the -1 would spill into their neighbours.
    EXPECT_EQ(ConvertUtility::Color2Int({2, 0, -1, 0}), 0xFF);
    EXPECT_EQ(ConvertUtility::int2Color(-16'744'449), (engine::Color{1, 127 / 255.0f, 0, 1}));
}

TEST(ConvertUtility, StatusesBecomeErrorCodes) {
    // Known statuses are moved up by 9000, gaps such as 40 and values out of range share 10003,
    // and 9999 has a code of its own.
    const std::pair<int, int> cases[] = {{0, 0},     {1, 9001},   {39, 9039},    {40, 10003},
                                         {41, 9041}, {-1, 10003}, {1000, 10003}, {9999, 1}};
    for (const auto& [status, code] : cases)
        EXPECT_EQ(ConvertUtility::ResponseStatusToErrorCode(Networking::ResponseStatus(status)),
                  Networking::ErrorCode(code));
}

TEST(CryptographyUtility, HashesTheAsciiForm) {
    using namespace Utilities::CryptographyUtility;
    EXPECT_EQ(GetHashCode("abc"), -1'878'962'024);
    // A character outside ASCII is hashed as one question mark, though ë takes two bytes in UTF-8.
    EXPECT_EQ(Md5("Zoë"), Md5("Zo?"));
}

TEST(CharSet, NamesTakeTheListedScriptsOnly) {
    for (const char32_t c : std::u32string_view(U"@z ÿ9жカあ～ب球"))
        EXPECT_TRUE(Utilities::IsAllowedInName(c, 19)) << int(c);
    // The last character has the lower 16 bits of a capital A, so cutting it to 16 bits would
    // wrongly admit it.
    for (const char32_t c : std::u32string_view(U"{<-/龘🎾\U00010041"))
        EXPECT_FALSE(Utilities::IsAllowedInName(c, 1)) << int(c);
    // The second argument is the position in the name: a space may not come first, and position 20
    // is past the end.
    EXPECT_FALSE(Utilities::IsAllowedInName(' ', 0));
    EXPECT_FALSE(Utilities::IsAllowedInName('a', 20));
}

TEST(GameSerializer, FilesComeBackAndMissingOnesAreNone) {
    using namespace GameSerializer;
    engine::TestRig rig;
    const std::string path = engine::Files::SavesPath("/range");
    EXPECT_FALSE(DeserializeFromJSON<Range>(path));
    EXPECT_FALSE(DeserializeFromXML<Range>(path));

    SerializeToXML(path, Range(1, 2.5f));
    EXPECT_EQ(DeserializeFromXML<Range>(path).value().Max, 2.5f);
    // The path now holds XML. A file that exists but cannot be parsed throws, unlike a missing
    // one.
    EXPECT_THROW(DeserializeFromJSON<Range>(path), engine::JsonError);

    SerializeToJSONAndSave(path, Range(1, 3));
    EXPECT_EQ(DeserializeFromJSON<Range>(path).value().Max, 3);
    EXPECT_THROW(DeserializeFromJSON<std::vector<int>>(path), engine::JsonError);

    EXPECT_EQ(DeserializeFromXMLString<Range>(SerializeToXMLString(Range(1, 4))).value().Max, 4);
}

}  // namespace
