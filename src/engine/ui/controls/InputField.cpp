#include "engine/ui/controls/InputField.h"

#include <cmath>

#include "engine/base/Utf8.h"
#include "engine/input/Input.h"
#include "engine/scene/Clock.h"
#include "engine/text/Characters.h"
#include "engine/ui/events/EventSystem.h"

namespace engine {
namespace {

constexpr double BlinkSeconds = 1;
constexpr float CaretGap = 1;  // canvas units between the text and the caret

bool IsEitherHeld(Key left, Key right) {
    return Input::Captured(left).IsHeld() || Input::Captured(right).IsHeld();
}

}  // namespace

std::string InputField::Get() const {
    return Utf8::Encode(_text);
}

void InputField::Set(std::string_view text, bool notify) {
    std::u32string characters = Utf8::Decode(text);
    if (characters == _text) return;
    _text = std::move(characters);
    MoveCaret(Length(), /*marks*/ false);
    if (notify) ValueChanged_E.Raise(Get());
}

void InputField::StartEditing() {
    if (_isEditing || !CanAct()) return;
    Select();
    _isEditing = true;
    _startFrame = Time().Frames();
    Input::CaptureKeyboard(true);
    MoveCaret(Length(), /*marks*/ false);
    RefreshState();
}

void InputField::StopEditing() {
    if (!std::exchange(_isEditing, false)) return;
    Input::CaptureKeyboard(false);
    _composition.clear();
    MoveCaret(0, /*marks*/ false);
    RefreshState();
    EditingEnded_E.Raise(Get());
}

void InputField::OnDisable() {
    StopEditing();
    Selectable::OnDisable();
}

void InputField::OnDeselect() {
    Selectable::OnDeselect();
    StopEditing();
}

void InputField::OnSubmit() {
    _isEditing ? StopEditing() : StartEditing();
}

void InputField::OnPointerDown(const PointerEvent& pointer) {
    Selectable::OnPointerDown(pointer);
    if (!pointer.IsPrimary()) return;
    const int position = PositionAt(pointer.Screen);
    StartEditing();
    if (_isEditing) MoveCaret(position, /*marks*/ false);
}

void InputField::OnDrag(const PointerEvent& pointer) {
    if (_isEditing && pointer.IsPrimary()) MoveCaret(PositionAt(pointer.Screen), /*marks*/ true);
}

int InputField::PositionAt(glm::vec2 screen) const {
    const RectTransform& label = _label->Rectangle();
    const float x = label.ScreenToLocal(screen).x - label.LocalRect().X;
    const auto missedBy = [&](int position) { return std::abs(_label->Shaped().CaretAt(position) - x); };
    int nearest = 0;
    for (int position = 1; position <= Length(); ++position) {
        if (missedBy(position) < missedBy(nearest)) nearest = position;
    }
    return nearest;
}

void InputField::OnFrame() {
    if (!_isEditing) return;
    if (!IsInteractable()) return StopEditing();

    // The keys of the frame in which editing began have started it.
    if (Time().Frames() != _startFrame) {
        const bool wasComposing = !_composition.empty();
        if (const std::u32string composition = Utf8::Decode(Input::Composition()); composition != _composition) {
            _composition = composition;
            Show();
        }
        if (!Input::TypedText().empty()) Type(Input::TypedText());
        // While an input method composes, the keys are its own.
        for (const Key key : Input::TypedKeys()) {
            if (_isEditing && !wasComposing) TakeKey(key);
        }
    }
    const bool isLit = std::fmod(Time().Real() - _lastTouched, BlinkSeconds) < BlinkSeconds * 0.6;
    _caretLine->StateTint.a = isLit ? 1 : 0;
}

void InputField::TakeKey(Key key) {
    const bool marks = IsEitherHeld(Key::LeftShift, Key::RightShift);
    const bool leavesMarking = !marks && MarkLength() > 0;
    switch (key) {
        case Key::Left: return MoveCaret(leavesMarking ? MarkStart() : _caret - 1, marks);
        case Key::Right: return MoveCaret(leavesMarking ? MarkStart() + MarkLength() : _caret + 1, marks);
        case Key::Home: return MoveCaret(0, marks);
        case Key::End: return MoveCaret(Length(), marks);
        case Key::Backspace:
        case Key::Delete:
            if (MarkLength() == 0) MoveCaret(_caret + (key == Key::Delete ? 1 : -1), /*marks*/ true);
            return Type("");
        case Key::Escape:
        case Key::Return:
        case Key::KeypadEnter:
            if (!Input::Captured(key).WasPressed()) return;  // the Return that started the editing is still held
            EventSystem::Current().TakeInput();
            return StopEditing();
        default:
            if (IsEitherHeld(Key::LeftControl, Key::RightControl)) TakeShortcut(key);
    }
}

void InputField::TakeShortcut(Key key) {
    if (key == Key::A) {
        _anchor = 0;
        MoveCaret(Length(), /*marks*/ true);
    } else if (key == Key::V) {
        Type(Input::Clipboard());
    } else if ((key == Key::C || key == Key::X) && MarkLength() > 0) {
        Input::SetClipboard(Utf8::Encode(_text.substr(MarkStart(), MarkLength())));
        if (key == Key::X) Type("");
    }
}

void InputField::Type(std::string_view text) {
    std::u32string edited = _text;
    int position = MarkStart();
    edited.erase(position, MarkLength());
    for (const char32_t typed : Utf8::Decode(text)) {
        if (MaxLength > 0 && std::ssize(edited) >= MaxLength) break;
        if (IsControlCharacter(typed)) continue;
        const std::optional<char32_t> accepted = Filter ? Filter(Utf8::Encode(edited), position, typed) : typed;
        if (accepted) edited.insert(position++, 1, *accepted);
    }

    const bool hasChanged = std::exchange(_text, edited) != edited;
    MoveCaret(position, /*marks*/ false);
    if (hasChanged) ValueChanged_E.Raise(Get());
}

void InputField::MoveCaret(int position, bool marks) {
    _caret = Clamp(position, 0, Length());
    if (!marks) _anchor = _caret;
    _lastTouched = Time().Real();
    Show();
}

void InputField::Show() {
    std::u32string shown = std::u32string(_text).insert(_caret, _composition);
    if (IsConcealed) shown.assign(shown.size(), U'•');
    _label->Set(Utf8::Encode(shown));
    if (_placeholder) _placeholder->Object().SetActive(_text.empty() && _composition.empty());
    _caretLine->Object().SetActive(_isEditing);
    _marking->Object().SetActive(_isEditing && MarkLength() > 0);
    ShowCaret();
}

void InputField::Arrange(Axis axis) {
    if (axis == Axis::Y) ShowCaret();
}

void InputField::ShowCaret() {
    RectTransform& label = _label->Rectangle();
    if (!_isEditing) {
        label.Shift.x = 0;
        return;
    }

    // A long text is pushed aside just so far that the caret stays in sight.
    const ShapedText& shaped = _label->Shaped();
    const float caret = shaped.CaretAt(_caret + static_cast<int>(_composition.size())),
                anchor = shaped.CaretAt(_anchor);
    const float room = label.Parent()->Size().x - CaretGap;
    const float shift = Clamp(Max(label.Shift.x, Min(room - shaped.Width(), 0)), -caret, Min(room - caret, 0));
    label.Shift.x = shift;
    _caretLine->Shift.x = shift + caret + (_caret == Length() && caret > 0 ? CaretGap : -CaretGap);
    _marking->Shift.x = shift + Min(caret, anchor);
    _marking->SetSize(Axis::X, std::abs(caret - anchor));
}

}  // namespace engine
