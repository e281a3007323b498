/*
 * Treats a list of toggles as a single number, the index of the one that is on.
 */
#include "ui/framework/tabs/UIToggleGroup.h"

#include "core/diagnostics/Log.h"
#include "engine/ui/files/LayoutClass.h"

const engine::LayoutClass<UIToggleGroup> uiToggleGroupClass{"UIToggleGroup"};

int UIToggleGroup::GetValue() const {
    // Index 0 needs no test, as it is the answer anyway. With toggles 0 and 2 on, the result is 2.
    for (int index = static_cast<int>(_toggles.size()) - 1; index > 0; --index) {
        if (_toggles[index]->IsOn()) return index;
    }
    return 0;
}

void UIToggleGroup::SetValue(int index) {
    if (Has(index)) {
        _toggles[index]->Set(true);
    } else {
        Log::WriteWarning(LogCategory::UI, "'{0}' has no toggle {1}", Object().Name, index);
    }
}

void UIToggleGroup::OnStart() {
    // An unfitting default, such as -1, turns nothing on and writes no warning.
    if (Has(_defaultSelect)) SetValue(_defaultSelect);
}
