#include "engine/ui/animation/UiMotion.h"

#include <algorithm>

#include "engine/ui/files/LayoutValues.h"
#include "engine/ui/files/StyleSheet.h"

namespace engine {
namespace {

/// An attribute that is absent leaves the value alone.
template <class T> void Read(const LayoutNode& node, std::string_view attribute, T& value) {
    const std::string* text = node.Find(attribute);
    if (text && !ReadValue(*text, value)) throw LayoutError(node.Where() + " cannot read " + std::string(attribute));
}

/// A misspelt word would be passed over, and a state without its behaviour can leave a window waiting for ever.
void Expect(const LayoutNode& node, std::string_view tag, std::string_view attributes) {
    if (node.Tag != tag) throw LayoutError(node.Where() + " does not belong here");
    for (const auto& [name, value] : node.Attributes) {
        if (!std::ranges::count(Words(attributes), name)) throw LayoutError(node.Where() + " has no attribute " + name);
    }
}

bool ReadKeyValue(std::string_view text, UiProperty property, UiMotion::Key& key) {
    if (property == UiProperty::Sprite) return ReadValue(text, key.Sprite);
    if (property == UiProperty::Color) {
        Color color;
        const bool isRead = ReadValue(text, color);
        key.Value = color.Rgba();
        return isRead;
    }
    const std::vector<std::string_view> numbers = Words(text);
    for (int i = 0; i < 4; ++i) {
        if (numbers.empty() || !ReadValue(numbers[i % numbers.size()], key.Value[i])) return false;
    }
    return true;
}

UiMotion::Track ReadTrack(const LayoutNode& node) {
    Expect(node, "Track", "target property ease keys");
    UiMotion::Track track;
    Read(node, "target", track.Target);
    Read(node, "property", track.Property);
    Read(node, "ease", track.Ease);
    for (std::string_view text : Split(node.Value("keys"), ';')) {
        UiMotion::Key& key = track.Keys.emplace_back();
        const std::string_view seconds = TakeUntil(text, ':');
        if (!ReadValue(seconds, key.Seconds) || !ReadKeyValue(Trim(text), track.Property, key)) {
            throw LayoutError(node.Where() + " cannot read its keys");
        }
    }
    if (track.Keys.empty()) throw LayoutError(node.Where() + " has no keys");
    std::ranges::stable_sort(track.Keys, {}, &UiMotion::Key::Seconds);
    return track;
}

UiMotion::State ReadState(const LayoutNode& node) {
    Expect(node, "State", "name length loop behaviour next");
    UiMotion::State state{std::string(node.Value("name"))};
    for (const LayoutNode& child : node.Children) {
        state.Length = Max(state.Length, state.Tracks.emplace_back(ReadTrack(child)).Keys.back().Seconds);
    }
    Read(node, "length", state.Length);
    Read(node, "loop", state.Loops);
    for (const std::string_view name : Words(node.Value("behaviour"))) state.Behaviours.emplace_back(name);
    return state;
}

int StateNamedIn(const LayoutNode& node, std::string_view attribute, const UiMotion& motion) {
    const std::optional<int> state = motion.FindState(node.Value(attribute));
    if (!state) throw LayoutError(node.Where() + ": there is no state " + std::string(node.Value(attribute)));
    return *state;
}

UiMotion::Transition ReadTransition(const LayoutNode& node, const UiMotion& motion) {
    Expect(node, "Transition", "from to at-end trigger parameter equals above below");
    UiMotion::Transition transition{.To = StateNamedIn(node, "to", motion)};
    if (node.Find("from")) transition.From = StateNamedIn(node, "from", motion);
    Read(node, "at-end", transition.AtEnd);
    Read(node, "trigger", transition.Trigger);
    Read(node, "parameter", transition.Parameter);
    Read(node, "equals", transition.Equals);
    Read(node, "above", transition.Above);
    Read(node, "below", transition.Below);
    return transition;
}

}  // namespace

UiMotion::Key UiMotion::Track::At(float seconds) const {
    const auto next = std::ranges::upper_bound(Keys, seconds, {}, &Key::Seconds);
    if (next == Keys.begin()) return Keys.front();
    Key key = *std::prev(next);
    if (next != Keys.end())
        key.Value = glm::mix(key.Value, next->Value, Eased(Ease, InverseLerp(key.Seconds, next->Seconds, seconds)));
    return key;
}

UiMotion UiMotion::From(const LayoutNode& definition) {
    UiMotion motion;
    for (const LayoutNode& node : definition.Children) {
        if (node.Tag == "State") motion.States.push_back(ReadState(node));
    }
    if (motion.States.empty()) throw LayoutError(definition.Where() + " has no state");

    for (const LayoutNode& node : definition.Children) {
        if (node.Tag != "State") motion.Transitions.push_back(ReadTransition(node, motion));
    }
    for (const LayoutNode& node : definition.Children) {
        if (!node.Find("next")) continue;
        motion.Transitions.push_back(
            {StateNamedIn(node, "name", motion), StateNamedIn(node, "next", motion), /*AtEnd*/ true});
    }
    return motion;
}

std::optional<int> UiMotion::FindState(std::string_view name) const {
    const auto found = std::ranges::find(States, name, &State::Name);
    return found == States.end() ? std::nullopt : std::optional<int>(found - States.begin());
}

bool ReadValue(std::string_view text, std::shared_ptr<const UiMotion>& value) {
    const LayoutNode* definition = StyleSheet::Current().FindAnimator(text);
    value = definition ? std::make_shared<UiMotion>(UiMotion::From(*definition)) : nullptr;
    return definition || text.empty();
}

}  // namespace engine
