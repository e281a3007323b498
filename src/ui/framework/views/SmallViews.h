#pragma once

#include <string>

#include "engine/scene/Component.h"

namespace UI {

/// Writes the build and the version into the label beside it.
class VersionView : public engine::Component {
protected:
    void OnCreate() override;
};

}  // namespace UI

/// A note on an object, for developers who inspect it.
class DescriptionText : public engine::Component {
public:
    std::string Text;
};
