#pragma once

#include <vector>

#include "engine/scene/SceneObject.h"

/// Shows one of several bodies: class="CharacterPromoUI" on an object that has them below a node "_charactersBodys".
class CharacterPromoUI : public engine::Component {
public:
    /// Shows the body with this number, and none if there is no such body.
    void ChangePromoSkin(int id) const;

    template <class V> static void Fields(V& v) { v("_charactersBodys", &CharacterPromoUI::_charactersBodys); }

private:
    std::vector<engine::Ref<engine::SceneObject>> _charactersBodys;
};
