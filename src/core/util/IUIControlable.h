#pragma once

#include <memory>

/// The settings of a developer panel at one time.
struct IModelState {
    virtual ~IModelState() = default;
};

/// A developer panel whose settings can be read and restored.
class IUIControlable {
public:
    virtual void UpdateModel(const IModelState& state) = 0;
    virtual void UpdateView(const IModelState& state) = 0;
    virtual std::unique_ptr<IModelState> GetModelState() const = 0;

    virtual ~IUIControlable() = default;
};

namespace ControlableExtentions {

inline void UpdateModelAndView(IUIControlable& panel, const IModelState& state) {
    panel.UpdateModel(state);
    panel.UpdateView(state);
}

inline void UpdateViewFromModel(IUIControlable& panel) {
    panel.UpdateView(*panel.GetModelState());
}

}  // namespace ControlableExtentions
