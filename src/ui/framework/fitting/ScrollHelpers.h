#pragma once

#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/ScrollView.h"

namespace UI {

/// Gives the scroll view beside it elastic edges on a phone, and hard ones elsewhere.
class ScrollRectTypeSelector : public engine::Component {
protected:
    void OnEnable() override;
};

}  // namespace UI

/// An entry of a picker that grows towards the middle. Once it is large enough, its info button works and, if it has a
/// canvas of its own, it lies over its neighbours.
class ScrollItem : public engine::UiComponent {
public:
    /// Takes the centre and the width of the picker, in screen pixels.
    void UpdateScale(float parentCenter, float parentWidth);

    template <class V> static void Fields(V& v) {
        v("infoBtn", &ScrollItem::_infoButton, engine::MayBeAbsent);
        v("new-scale", &ScrollItem::_useNewScale);
    }

private:
    engine::Ref<engine::Button> _infoButton;
    bool _useNewScale = false;  // shrinks the outer entries; otherwise the middle one grows
};

/// Scrolls the head row of a table sideways together with its columns. If the layout names a content, that gets the
/// size of the table.
class ResultsTableScroll : public engine::Component {
public:
    void OnScrollValueChanged() const;

    template <class V> static void Fields(V& v) {
        v("content", &ResultsTableScroll::_content, engine::MayBeAbsent);
        v("scrollTab", &ResultsTableScroll::_header, engine::MayBeAbsent);
        v("scrollTable", &ResultsTableScroll::_table, engine::MayBeAbsent);
        v("OnScrollValueChanged", &ResultsTableScroll::OnScrollValueChanged);
    }

protected:
    void OnStart() override;

private:
    static constexpr float SCROLL_WIDTH = 523.5f, SCROLL_HEIGHT = 522.01f;

    engine::Ref<engine::RectTransform> _content;
    engine::Ref<engine::ScrollView> _header, _table;
};

/// Remembers that the scroll view beside it has been dragged.
class ScrollRectHandler : public engine::UiComponent, public engine::DragHandler {
public:
    bool IsDragging() const { return _isDragging; }
    /// True the first time that it is asked after the object was shown.
    bool GetDragEx() { return std::exchange(_isFresh, false); }

    void OnDragBegin(const engine::PointerEvent&) override { _isDragging = true; }

protected:
    void OnEnable() override {
        UiComponent::OnEnable();
        _isFresh = true;
    }

private:
    bool _isDragging = false, _isFresh = true;
};
