#include <gmock/gmock.h>

#include <filesystem>

#include "engine/base/Format.h"
#include "engine/storage/Resources.h"
#include "engine/ui/animation/UiMotion.h"
#include "engine/ui/controls/Toggle.h"
#include "engine/ui/files/LayoutClass.h"
#include "engine/ui/files/Localizer.h"
#include "engine/ui/files/StyleSheet.h"
#include "engine/ui/graphics/Text.h"
#include "support/UiRig.h"

namespace engine {
namespace {

using testing::AllOf;
using testing::ElementsAre;
using testing::HasSubstr;

struct Form : Component {
    Ref<Text> Title, Hint;
    Ref<Toggle> Tab;
    std::vector<Ref<Text>> Lines;
    Template Row;
    int Priority = 0;
    bool WasBoundWhenCreated = false;
    std::vector<std::string> Heard;

    void OnCreate() override { WasBoundWhenCreated = Title && Priority != 0; }
    void OnOk() { Heard.push_back("ok"); }
    void OnSwitched(bool on) { Heard.push_back(ToText(on)); }

    template <class V> static void Fields(V& v) {
        v("_title", &Form::Title);
        v("_hint", &Form::Hint, MayBeAbsent);
        v("_tab", &Form::Tab);
        v("_lines", &Form::Lines, MayBeAbsent);
        v("_row", &Form::Row, MayBeAbsent);
        v("_priority", &Form::Priority);
        v("OnOk", &Form::OnOk);
        v("OnSwitched", &Form::OnSwitched);
    }
};

struct QuietButton : Button {};

const LayoutClass<Form> formClass{"Form"};
const LayoutClass<QuietButton> buttonClass{"QuietButton"};

std::string FaultsOf(std::string_view xml) {
    try {
        Template::FromText(xml, "ui/Broken").Check();
    } catch (const LayoutError& error) {
        return error.what();
    }
    return "";
}

TEST(LayoutFiles, EveryFileLoads) {
    const std::filesystem::path root = Resources::Root() + "/ui";
    TestRig rig;
    int count = 0;
    for (const auto& file : std::filesystem::recursive_directory_iterator(root)) {
        const std::string name = file.path().lexically_relative(root).replace_extension();
        if (file.path().extension() != ".xml" || name.starts_with("Style/") || name == "Windows") continue;
        // A piece that names handlers of the window round it is checked with that window.
        if (LayoutNode::Read("ui/" + name).Value("piece") == "true") continue;
        EXPECT_NO_THROW(Template::Load(name).Check()) << name;
        ++count;
    }
    EXPECT_GT(count, 0);
}

TEST(LayoutFiles, EveryIconAndEveryAnimatorCanBeRead) {
    for (const std::string& file : Resources::List("ui/icons")) {
        const UiSprite sprite = UiSprite::Named(file.substr(std::string_view("ui/").size()));
        ASSERT_TRUE(sprite.Icon) << file;
        EXPECT_FALSE(sprite.Icon->Rasterise({}).Pixels.empty()) << file;
    }
    for (const std::string& file : Resources::List("ui/Style")) {
        for (const LayoutNode& entry : LayoutNode::Read(file).Children) {
            if (entry.Tag == "Animator") UiMotion::From(entry);
        }
    }
}

TEST(LayoutFiles, FieldsAreBoundBeforeAnyHook) {
    UiRig ui;
    ui.Show(R"(<Screen>
                 <Toggle name="Skills"/>
                 <Box name="form" class="Form" _priority="200" _tab="#Skills">
                   <Box template="true"><Text name="_hint"/></Box>
                   <Text name="Label" field="_title"/>
                   <Column name="_lines"><Text name="one"/><Text name="two"/></Column>
                 </Box>
               </Screen>)");
    const Form& form = ui.Get<Form>("form");
    EXPECT_TRUE(form.WasBoundWhenCreated);
    EXPECT_EQ(form.Title, &ui.Get<Text>("Label"));
    EXPECT_EQ(form.Tab, &ui.Get<Toggle>("Skills"));
    EXPECT_THAT(form.Lines, ElementsAre(&ui.Get<Text>("one"), &ui.Get<Text>("two")));
    EXPECT_FALSE(form.Hint);
}

TEST(LayoutFiles, InstancesOfATemplateReachTheFilesHandlersBeforeThoseOfTheCode) {
    UiRig ui;
    Form& form = *ui.Show(R"(<Screen class="Form">
                               <Text name="_title"/><Toggle name="_tab" on="true" change="OnSwitched"/>
                               <Button name="_row" template="true" class="QuietButton" click="OnOk"/>
                             </Screen>)")
                      .Get<Form>();
    EXPECT_EQ(form.Object().FindBelow("_row"), nullptr);

    Button& row = form.Row.Instantiate<QuietButton>(&form.Object());
    EXPECT_EQ(row.Object().GetAllInChildren<Button>().size(), 1u);
    const auto inCode = row.Clicked_E.Connect([&] { form.Heard.push_back("code"); });
    row.OnSubmit();
    form.Tab->Set(false);
    EXPECT_THAT(form.Heard, ElementsAre("ok", "code", "False"));
}

TEST(LayoutFiles, TwoMisspeltFieldsAreOneReportWithFileAndClass) {
    UiRig ui;
    EXPECT_THAT(FaultsOf(R"(<Screen class="Form"><Text name="_titel"/><Toggle name="_tap"/></Screen>)"),
                AllOf(HasSubstr("ui/Broken:1"), HasSubstr("Form::_title "), HasSubstr("Form::_tab ")));
    EXPECT_EQ(Scenes::Find<Form>(), nullptr);
}

TEST(LayoutFiles, WhatIsUnknownIsAFault) {
    const std::pair<const char*, const char*> cases[] = {
        {R"(<Buton/>)", "no style Buton"},
        {R"(<Button style="mian"/>)", "no style mian"},
        {R"(<Box class="Nobody"/>)", "no class Nobody"},
        {R"(<Button click="OnNothing"/>)", "no handler OnNothing"},
        {R"(<Button click="OnSwitched"/>)", "does not take"},
        {R"(<Panel colour="white"/>)", "attribute colour"},
        {R"(<Panel color="wihte"/>)", "cannot read \"wihte\""},
        {R"(<Icon sprite="nothing"/>)", "cannot read \"nothing\""},
        {R"(<Panel color="white" on.color="ink"/>)", "a control to follow"},
        {R"(<Panel name="_hint"/>)", "another kind"},
        {R"(<Box template="true"><Box widht="3"/></Box>)", "attribute widht"},
        {R"(<Text>Play</Text>)", "loose text"},
        {R"(<Include file="Nowhere"/>)", "no such file"},
    };
    UiRig ui;
    for (const auto& [xml, fault] : cases) {
        EXPECT_THAT(
            FaultsOf(Format(R"(<Screen class="Form"><Text name="_title"/><Toggle name="_tab"/>{0}</Screen>)", xml)),
            HasSubstr(fault));
    }
}

TEST(Localizer, RefreshesWhenShownAndWhenTheLanguageChanges) {
    static std::string language;
    Event<> languageChanged;
    const Localizer::Source tables{[](const std::string& key) { return key + " in " + language; }, languageChanged};
    UiRig ui;
    language = "English";
    ui.Show(R"(<Screen><Text name="shown" key="ok"/><Text name="hidden" key="no" active="false"/></Screen>)");
    EXPECT_EQ(ui.Get<Text>("shown").Get(), "ok in English");

    language = "German";
    languageChanged.Raise();
    ui.Object("hidden").SetActive(true);
    EXPECT_EQ(ui.Get<Text>("shown").Get(), "ok in German");
    EXPECT_EQ(ui.Get<Text>("hidden").Get(), "no in German");
}

TEST(LayoutFiles, TextsTakeTheInkOfTheirControlInEveryState) {
    UiRig ui;
    ui.Show(R"(<Screen><Tab name="tab"><Text name="word"/><Text name="own" color="gain"/></Tab></Screen>)");
    EXPECT_EQ(ui.Get<Text>("word").Colors(), StyleSheet::Colors("muted"));
    ui.Get<Toggle>("tab").Set(true);
    EXPECT_EQ(ui.Get<Text>("word").Colors(), StyleSheet::Colors("white"));
    EXPECT_EQ(ui.Get<Text>("own").Colors(), StyleSheet::Colors("gain"));
}

}  // namespace
}  // namespace engine
