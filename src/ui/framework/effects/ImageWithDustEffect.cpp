/*
 * Passes on a request to show or hide only when it differs from the last one, and without
 * animation while the object is inactive.
 */
#include "ui/framework/effects/ImageWithDustEffect.h"

#include "engine/ui/files/LayoutClass.h"

const engine::LayoutClass<ImageWithDustEffect> imageWithDustEffectClass{"ImageWithDustEffect"};

void ImageWithDustEffect::Show(bool value, bool immediately) {
    // An empty _isShown equals neither value, so the first call goes through.
    if (_isShown == value) return;

    _isShown = value;
    immediately |= !Object().IsActiveInHierarchy();
    value ? Appear(immediately) : Vanish(immediately);
}
