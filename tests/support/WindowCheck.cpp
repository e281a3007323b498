#include "support/WindowCheck.h"

#include <map>
#include <regex>
#include <set>

#include "core/text/LocalizationManager.h"
#include "engine/base/Utf8.h"
#include "engine/formats/Xml.h"
#include "engine/platform/Screen.h"
#include "engine/storage/Resources.h"
#include "engine/ui/controls/InputField.h"
#include "engine/ui/events/Dim.h"
#include "engine/ui/events/EventSystem.h"
#include "engine/ui/files/LayoutNode.h"
#include "engine/ui/graphics/Mask.h"
#include "ui/framework/lists/AbstractListView.h"
#include "ui/framework/navigation/ButtonKeyBinding.h"
#include "ui/framework/navigation/WindowFocus.h"
#include "ui/framework/tabs/TabToggle.h"

namespace WindowCheck {
namespace {

using namespace engine;
using Faults = std::vector<std::string>;

constexpr float Tolerance = 1.5f;  // pixels or units

std::string PathOf(const SceneObject& object) {
    const SceneObject* parent = object.Parent();
    return parent && parent->Parent() ? PathOf(*parent) + "/" + object.Name : object.Name;
}

bool Holds(const Rect& outer, const Rect& inner) {
    const Rect room = outer.Expanded(Tolerance);
    return room.Contains(inner.Min()) && room.Contains(inner.Max());
}

bool IsOnScreen(const RectTransform& rect) {
    return Holds(Rect::FromMinMax({0, 0}, Screen::Size()), rect.ScreenRect());
}

/// The back of a card, a faded page.
bool IsInvisible(const RectTransform& rect) {
    return rect.ScreenRect().IsEmpty();
}

bool IsScrolledOut(const RectTransform& rect) {
    for (const RectTransform* above = rect.Parent(); above; above = above->Parent()) {
        const auto* view = above->Object().Get<ScrollView>();
        if (view && !Holds(view->Viewport().ScreenRect(), rect.ScreenRect())) return true;
    }
    return false;
}

void CheckText(const Text& text, Faults& faults) {
    const RectTransform& rect = text.Rectangle();
    if (text.Get().empty() || !text.IsEnabled() || IsInvisible(rect) || text.Object().GetInParents<InputField>())
        return;

    const Text::Fit fit = text.Fitted();
    const std::string which = PathOf(text.Object()) + " \"" + text.Get().substr(0, 40) + "\"";
    if (fit.Lines.back().IsCut) faults.push_back(which + " is cut");
    if (text.Get().find('{') != std::string::npos) faults.push_back(which + " shows a placeholder");
    if (std::ranges::any_of(fit.Lines, &ShapedText::Line::BreaksWord))
        faults.push_back(which + " is broken within a word");

    const bool leavesParent = !rect.IsPinned() && !Holds(rect.Parent()->LocalRect(), rect.BoundsIn(*rect.Parent()));
    const bool isSqueezed = rect.Size().y < text.Shaped().LineHeight() * fit.Scale * 0.75f;
    if (leavesParent || isSqueezed || !(IsOnScreen(rect) || IsScrolledOut(rect)))
        faults.push_back(which + " leaves its box");
}

void CheckPlace(const Selectable& control, Faults& faults) {
    const RectTransform& rect = control.Rectangle();
    if (IsScrolledOut(rect)) return;
    if (!IsOnScreen(rect)) faults.push_back(PathOf(control.Object()) + " lies outside the screen");

    // A list is hit through its items, and the cards of a carousel overlap.
    if (control.Object().GetInParents<UI::AbstractListView>()) return;
    const std::vector<PointerHit>& hits = EventSystem::Current().RaycastAll(rect.ScreenRect().Center());
    if (hits.empty() || !hits.front().Object->IsWithin(control.Object())) {
        faults.push_back(PathOf(control.Object()) + " lies under " +
                         (hits.empty() ? "a blocker" : PathOf(*hits.front().Object)));
    }
}

/// Finds rows that lie on each other. What lies on another whole is on a backdrop, and lists scroll.
void CheckDistance(const Selectable& control, const Selectable& other, Faults& faults) {
    const SceneObject &a = control.Object(), &b = other.Object();
    if (a.GetInParents<UI::AbstractListView>() || b.GetInParents<UI::AbstractListView>()) return;

    const Rect first = control.Rectangle().ScreenRect(), second = other.Rectangle().ScreenRect();
    const glm::vec2 shared = glm::min(first.Max(), second.Max()) - glm::max(first.Min(), second.Min());
    const bool isApart = shared.x <= Tolerance || shared.y <= Tolerance;
    if (!isApart && !Holds(first, second) && !Holds(second, first))
        faults.push_back(PathOf(a) + " lies on " + PathOf(b));
}

std::set<const Selectable*> ReachableFrom(const Selectable* first) {
    std::set<const Selectable*> reached;
    for (std::vector open{first}; !open.empty();) {
        const Selectable* control = open.back();
        open.pop_back();
        if (!control || !reached.insert(control).second) continue;
        for (const auto direction :
             {MoveDirection::Left, MoveDirection::Right, MoveDirection::Up, MoveDirection::Down}) {
            open.push_back(control->FindNeighbour(direction));
        }
    }
    return reached;
}

/// The buttons of an item are pressed through the item.
bool HasAKey(const Selectable& control) {
    const SceneObject& object = control.Object();
    return control.Navigation == NavigationMode::None || object.Get<UI::ButtonKeyBinding>() ||
           object.Get<UI::TabToggle>() || object.Parent()->GetInParents<UI::IListItem>();
}

/// The texts of one kind: the keys of a table that differ only in the part between these two.
constexpr struct {
    const char *Table, *Begin, *End;
} KindsOfText[] = {{"Main", "racket.", ""},
                   {"Main", "tournament.name.", ""},
                   {"Main", "league.level.", ""},
                   {"Main", "product.special", ".name"},
                   {"Main", "product.special", ".desc"},
                   {"Club", "club.title.", ""},
                   {"Club", "club.description.", ""},
                   {"Parameters", "parameter.", ".title"},
                   {"Parameters", "parameter.", ".description"},
                   {"Errors", "ErrorCode.", ""},
                   {"Errors", "ErrorCode.", ".Description"}};

/// From each text of a kind to the longest of that kind, in the language of the game.
std::map<std::string, std::string> LongestTexts() {
    std::map<std::string, std::string> longest;
    for (const auto& kind : KindsOfText) {
        const auto length = [](const std::string& text) { return Utf8::Decode(text).size(); };
        std::vector<std::string> texts;
        for (const Xml& entry : Resources::Load<Xml>(Format("Localization Assets/{0}.EN", kind.Table))->Children) {
            std::string_view key = entry.Attribute("name").value_or("");
            if (!key.starts_with(kind.Begin) || !key.ends_with(kind.End)) continue;

            const std::string text = LocalizationManager::Text(key);
            key.remove_prefix(std::string_view(kind.Begin).size());
            key.remove_suffix(std::string_view(kind.End).size());
            if (key.find('.') == std::string_view::npos) texts.push_back(text);
        }
        for (const std::string& text : texts) longest[text] = std::ranges::max(texts, {}, length);
    }
    return longest;
}

void FindWords(const LayoutNode& node, Faults& faults) {
    static const std::regex tag("<[^>]*>"), word("[A-Za-z]{2}");
    for (const char* attribute : {"text", "hint", "options"}) {
        const std::string value(node.Value(attribute));
        if (std::regex_search(std::regex_replace(value, tag, ""), word))
            faults.push_back(node.Where() + " says \"" + value + "\"");
    }
    if (node.Tag == "Include") FindWords(LayoutNode::Read("ui/" + std::string(node.Value("file"))), faults);
    for (const LayoutNode& child : node.Children) FindWords(child, faults);
}

}  // namespace

Faults FaultsOf(const SceneObject& window) {
    Faults faults;
    for (const Text* text : window.GetAllInChildren<Text>()) CheckText(*text, faults);
    for (const Image* image : window.GetAllInChildren<Image>()) {
        if (image->IsEnabled() && image->Sprite().Name == "error")
            faults.push_back(PathOf(image->Object()) + " lacks its picture");
    }

    const std::set<const Selectable*> reached = ReachableFrom(UI::WindowFocus::FirstControlOf(window));
    std::vector<const Selectable*> before;
    for (const Selectable* control : window.GetAllInChildren<Selectable>()) {
        if (!control->IsEnabled() || !control->IsInteractable() || IsInvisible(control->Rectangle()) ||
            Dim::Covers(control->Object()))
            continue;

        CheckPlace(*control, faults);
        for (const Selectable* other : before) CheckDistance(*control, *other, faults);
        before.push_back(control);
        if (!reached.contains(control) && !HasAKey(*control) && !IsScrolledOut(control->Rectangle())) {
            faults.push_back(PathOf(control->Object()) + " is out of the gamepad's reach");
        }
    }
    return faults;
}

void ShowLongestTexts(const SceneObject& window) {
    static std::map<std::string_view, std::map<std::string, std::string>> longestOfLanguage;
    auto& longest = longestOfLanguage[LocalizationManager::CurrentLanguageSuffix()];
    if (longest.empty()) longest = LongestTexts();
    for (Text* text : window.GetAllInChildren<Text>()) {
        if (const auto found = longest.find(text->Get()); found != longest.end()) text->Set(found->second);
    }
}

Faults WordsIn(const std::string& layout) {
    Faults faults;
    FindWords(LayoutNode::Read("ui/" + layout), faults);
    return faults;
}

}  // namespace WindowCheck
