#pragma once

#include <vector>

#include "engine/scene/SceneObject.h"

/// Shows one of several bodies: class="CharacterPromoUI" round a node "_charactersBodys" with them.
class CharacterPromoUI : public engine::Component {
public:
    /// None for a number that no body has.
    void ChangePromoSkin(int id) const;

    template <class V> static void Fields(V& v) { v("_charactersBodys", &CharacterPromoUI::_charactersBodys); }

private:
    std::vector<engine::Ref<engine::SceneObject>> _charactersBodys;
};
