#include <gtest/gtest.h>

#include "engine/formats/Xml.h"

namespace engine {
namespace {

enum class Grip { Eastern, Western };
ENUM_NAMES(Grip, Eastern, Western)

struct Swing {
    std::string Name = "plain";
    glm::vec3 Distance;
    float Duration = 1;
    bool IsLob = false;
    Grip Hold = Grip::Eastern;
    std::optional<int> Limit;
    std::vector<int> Frames;
    std::map<std::string, float> Speeds;

    template <class V> static void Fields(V& v) {
        v("Name", &Swing::Name);
        v("Distance", &Swing::Distance);
        v("Duration", &Swing::Duration);
        v("IsLob", &Swing::IsLob);
        v("Hold", &Swing::Hold);
        v("Limit", &Swing::Limit);
        v("Frames", &Swing::Frames);
        v("Speeds", &Swing::Speeds);
    }
    bool operator==(const Swing&) const = default;
};

TEST(Xml, ChildrenKeepTheirOrderAndTextsAreResolved) {
    const Xml root = Xml::Parse(
        "<?xml version='1.0' encoding='utf-16'?>\n<a z='1' b='&lt;'>\n <!--note-->\n <b>é &amp;<![CDATA[<i>]]></b>\n "
        "<c> </c></a>");

    ASSERT_EQ(root.Children.size(), 3u);
    EXPECT_EQ(root.Attributes.begin()->first, "z");
    EXPECT_EQ(root.Attribute("b"), "<");
    EXPECT_TRUE(root.Children[0].IsComment());
    EXPECT_EQ(root.Children[1].InnerText(), "é &<i>");
    EXPECT_EQ(root.Children[1].Line, 4);
    EXPECT_EQ(root.Child("c")->InnerText(), " ");
}

TEST(Xml, AnErrorTellsItsPlace) {
    try {
        Xml::Parse("<a>\n  <b></c>\n</a>");
        ADD_FAILURE();
    } catch (const XmlError& error) {
        EXPECT_EQ(error.Line, 2);
        EXPECT_EQ(error.Position, 8);
    }
    EXPECT_THROW(Xml::Parse(""), XmlError);
}

TEST(Xml, AListOfRecordsSurvivesARoundTrip) {
    const std::vector<Swing> swings = {
        {"<&> ", {0.1f, -2, 1e-9f}, 0.35f, true, Grip::Western, 0, {1, 2}, {{"up", 2.5f}}}, {""}};
    const std::string text = ToXml(swings).ToString();

    for (const char* piece : {"<ArrayOfSwing ", "<Swing>", "<x>0.1</x>", "<Hold>Western</Hold>", "<int>2</int>"})
        EXPECT_NE(text.find(piece), text.npos) << piece;
    EXPECT_EQ(FromXml<std::vector<Swing>>(Xml::Parse(text)), swings);
}

TEST(Xml, UnknownElementsAreSkippedAndMisfitsRefused) {
    EXPECT_EQ(FromXml<Swing>(Xml::Parse("<Swing><Spin>3</Spin><Duration>2</Duration></Swing>")), Swing{.Duration = 2});
    EXPECT_THROW(FromXml<Swing>(Xml::Parse("<Swing><Duration>long</Duration></Swing>")), XmlError);
    EXPECT_THROW(FromXml<Swing>(Xml::Parse("<Serve/>")), XmlError);
}

}  // namespace
}  // namespace engine
