#pragma once

#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/ScrollView.h"

/// An entry of a picker that grows towards the middle. Above a size it lies over its neighbours, if it has a canvas of
/// its own, and its info button works.
class ScrollItem : public engine::UiComponent {
public:
    /// Of the picker, in screen pixels.
    void UpdateScale(float parentCenter, float parentWidth);

    template <class V> static void Fields(V& v) {
        v("infoBtn", &ScrollItem::_infoButton, engine::MayBeAbsent);
        v("new-scale", &ScrollItem::_useNewScale);
    }

private:
    engine::Ref<engine::Button> _infoButton;
    bool _useNewScale = false;  // the others shrink, and it never comes on top
};

/// Moves the heads of a table sideways with its columns.
class ResultsTableScroll : public engine::Component {
public:
    void OnScrollValueChanged() const;

    template <class V> static void Fields(V& v) {
        v("scrollTab", &ResultsTableScroll::_header, engine::MayBeAbsent);
        v("scrollTable", &ResultsTableScroll::_table, engine::MayBeAbsent);
        v("OnScrollValueChanged", &ResultsTableScroll::OnScrollValueChanged);
    }

private:
    engine::Ref<engine::ScrollView> _header, _table;
};
