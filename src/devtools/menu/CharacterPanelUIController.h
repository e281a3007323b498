#pragma once

#include "core/util/IUIControlable.h"
#include "engine/overlay/OverlayControls.h"

/// The developers' switch for all that is written over the characters and the ball of a match.
class CharacterPanelUIController : public IUIControlable {
public:
    struct CharacterPanelUIControllerState : IModelState {
        explicit CharacterPanelUIControllerState(bool isVisible) : IsVisibele(isVisible) {}
        bool IsVisibele;
    };

    explicit CharacterPanelUIController(engine::overlay::Toggle& toggle) : Toogle(toggle) {}

    engine::overlay::Toggle& Toogle;

    void OnToggle(bool state) { UpdateModel(CharacterPanelUIControllerState(state)); }

    void UpdateModel(const IModelState& state) override;
    void UpdateView(const IModelState& state) override;
    std::unique_ptr<IModelState> GetModelState() const override;
};
