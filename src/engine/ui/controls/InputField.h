#pragma once

#include <functional>
#include <optional>
#include <string>

#include "engine/input/Key.h"
#include "engine/ui/controls/Selectable.h"
#include "engine/ui/graphics/Text.h"

namespace engine {

/// Text that the player types. While it edits, the keyboard is its alone. Positions count characters.
class InputField : public Selectable, public DragHandler, public SubmitHandler {
public:
    /// Gets the text so far, the place and a typed or pasted character; answers with the one to insert, or none.
    std::function<std::optional<char32_t>(const std::string& text, int position, char32_t character)> Filter;
    /// The most characters that fit; 0 for no limit.
    int MaxLength = 0;
    /// Return begins a new line instead of ending the editing. The label must wrap.
    bool IsMultiLine = false;
    /// For a password: every character is shown as a dot.
    bool IsConcealed = false;

    /// Once for every real change, also one by code.
    Event<const std::string&> ValueChanged_E;
    Event<> EditingBegan_E;
    Event<const std::string&> EditingEnded_E;

    /// The text as it was typed.
    std::string Get() const;
    void Set(std::string_view text, bool notify = true);

    bool IsEditing() const { return _isEditing; }
    /// Takes the focus too.
    void StartEditing();
    void StopEditing();
    int Caret() const { return _caret; }

    void OnPointerDown(const PointerEvent& pointer) override;
    void OnDrag(const PointerEvent& pointer) override;
    void OnSubmit() override;
    void OnDeselect() override;
    void Arrange(Axis axis) override;

    void OnBound() { Show(); }

    template <class V> static void Fields(V& v) {
        Selectable::Fields(v);
        v("label", &InputField::_label);
        v("placeholder", &InputField::_placeholder, MayBeAbsent);
        v("caret", &InputField::_caretLine);
        v("marking", &InputField::_marking);
        v("max-length", &InputField::MaxLength);
        v("concealed", &InputField::IsConcealed);
        v("multi-line", &InputField::IsMultiLine);
        v("value", &InputField::SetSilently);
        v("change", &InputField::ValueChanged_E);
        v("end-edit", &InputField::EditingEnded_E);
    }

protected:
    void OnDisable() override;
    bool LooksOn() const override { return _isEditing; }

private:
    void OnFrame() override;

    void SetSilently(std::string text) { Set(text, false); }
    int Length() const { return static_cast<int>(_text.size()); }
    int MarkStart() const { return Min(_caret, _anchor); }
    int MarkLength() const { return std::abs(_caret - _anchor); }

    void TakeKey(Key key);
    void LeadOn(MoveDirection direction);
    void TakeShortcut(Key key);
    void MoveCaret(int position, bool marks);
    int PositionAt(glm::vec2 screen) const;

    /// With the blanks at which they were broken, without the line feeds. A field of one line has one.
    std::vector<ShapedText::Line> Lines() const;
    /// The way from the label's upper left corner to the top of the caret, y downwards.
    glm::vec2 PlaceOf(int position) const;
    int PositionNear(glm::vec2 place) const;
    void MoveCaretByLine(float lines, bool marks);

    /// Inserts a text in the place of what is marked.
    void Type(std::string_view text);
    void Show();
    void ShowCaret();

    std::u32string _text, _composition;
    int _caret = 0, _anchor = 0;  // what lies between them is marked
    bool _isEditing = false;
    std::int64_t _startFrame = 0;
    double _lastTouched = 0;

    Ref<Text> _label, _placeholder;
    Ref<RectTransform> _caretLine, _marking;
};

}  // namespace engine
