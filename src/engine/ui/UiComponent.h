#pragma once

#include "engine/base/Fields.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Axis.h"

namespace engine {

class RectTransform;

/// A component that works with its object's rectangle. Who overrides OnEnable or OnDisable calls these too.
class UiComponent : public Component {
public:
    /// Made if the object has none.
    RectTransform& Rectangle() const;

    /// What this component would like the rectangle to measure. The height is asked when the width is settled.
    virtual float PreferredSize(Axis) { return 0; }

    /// Called in the layout pass when the rectangle's size along this axis is settled, and before its children's.
    virtual void Arrange(Axis) {}

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    mutable RectTransform* _rectangle = nullptr;
};

}  // namespace engine
