#include <gtest/gtest.h>

#include "engine/formats/Json.h"
#include "engine/formats/Xml.h"
#include "engine/storage/Resources.h"

namespace {

std::string Repeated(std::string_view format, int count) {
    std::string text;
    for (int i = 0; i < count; ++i) text += engine::Format(format, i);
    return text;
}

TEST(HostileInput, AHeapOfKeysOrAttributesIsRefused) {
    EXPECT_THROW(engine::Json::Parse("{" + Repeated("\"{0}\":0,", 90'000) + "\"\":0}"), engine::JsonError);
    EXPECT_THROW(engine::Xml::Parse("<a" + Repeated(" a{0}=''", 90'000) + "/>"), engine::XmlError);
}

TEST(HostileInput, AFragmentOfAnyDepthIsLeftOutOfASalvage) {
    EXPECT_EQ(engine::Xml::Salvage("<a><whole/>" + Repeated("<a{0}>", 300'000)).Children.size(), 1u);
}

TEST(HostileInput, NoResourceHasANulInItsName) {
    EXPECT_FALSE(engine::Resources::Find(std::string_view("GameData.json\0", 14), ".png"));
}

}  // namespace
