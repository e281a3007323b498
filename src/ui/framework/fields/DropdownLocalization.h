#pragma once

#include <string>
#include <vector>

#include "engine/base/Fields.h"
#include "engine/scene/Component.h"

namespace UI {

/// Fills the dropdown beside it with options in the player's language: option-keys="a.low|a.high". When the language
/// changes, the choice stays.
class DropdownLocalization : public engine::Component {
public:
    void OnBound() { Fill(); }

    template <class V> static void Fields(V& v) {
        v("option-keys", &DropdownLocalization::_keys);
        v("option-pictures", &DropdownLocalization::_pictures);
    }

protected:
    void OnEnable() override;

private:
    void Fill() const;

    std::vector<std::string> _keys, _pictures;
};

}  // namespace UI
