#pragma once

#include <cstdint>

#include "engine/ui/graphics/Text.h"

namespace UI::Controls {

/// Shows "3/5" while there is energy, and otherwise the minutes and seconds until there is some: <Energy class="...">.
/// What there is stands out, because a gift or a purchase can take it above the number to which it refills.
class EnergyView : public engine::Component {
public:
    template <class V> static void Fields(V& v) {
        v("_valueLabel", &EnergyView::_valueLabel, engine::MayBeAbsent);
        v("_timerPanel", &EnergyView::_timerPanel, engine::MayBeAbsent);
        v("_minutes", &EnergyView::_minutes, engine::MayBeAbsent);
        v("_seconds", &EnergyView::_seconds, engine::MayBeAbsent);
    }

protected:
    struct State {
        int Energy, Maximum;
        std::int64_t NextRestoration;  // in server time; read only while there is no energy
    };

    void OnEnable() override { Refresh(); }

    /// The energy to show. Called only while a profile is loaded.
    virtual State StateAt(std::int64_t serverTime) const = 0;

private:
    void OnFrame() override { Refresh(); }
    void Refresh() const;

    engine::Ref<engine::Text> _valueLabel;
    engine::Ref<engine::SceneObject> _timerPanel, _minutes, _seconds;  // the last two each hold a number and its unit
};

class PlayerEnergyView : public EnergyView {
protected:
    State StateAt(std::int64_t serverTime) const override;
};

class QuickMatchEnergyView : public EnergyView {
protected:
    State StateAt(std::int64_t serverTime) const override;
};

}  // namespace UI::Controls
