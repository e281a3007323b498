#pragma once

#include <vector>

#include "engine/ui/controls/Toggle.h"

/// Reads and sets which toggle of a group is on, as a number. At the start it turns on the default one.
class UIToggleGroup : public engine::Component {
public:
    /// The place of the last toggle that is on; 0 when none is.
    int GetValue() const;
    /// An index beyond the list is ignored, with a warning.
    void SetValue(int index);

    void UpdateFullGroup(std::vector<engine::Ref<engine::Toggle>> toggles) { _toggles = std::move(toggles); }

    template <class V> static void Fields(V& v) {
        v("groupToggle", &UIToggleGroup::_toggles);
        v("default-select", &UIToggleGroup::_defaultSelect);
    }

protected:
    void OnStart() override;

private:
    bool Has(int index) const { return index >= 0 && index < std::ssize(_toggles); }

    std::vector<engine::Ref<engine::Toggle>> _toggles;
    int _defaultSelect = 0;
};
