#pragma once

#include "engine/scene/Component.h"
#include "engine/ui/events/Handlers.h"

/// The notice board beside the court, which can be clicked while the club is shown.
class LeagueBoard : public engine::Component, public engine::ClickHandler {
public:
    /// The name of its node in a location's file.
    static constexpr std::string_view NodeName = "LeagueBoard";

    static inline engine::Event<> LeagueBoardClicked;

    /// `size` is that of the box round the object's origin that takes the pointer, in metres.
    static void AddTo(engine::SceneObject& object, glm::vec3 size);

    void OnPointerClick(const engine::PointerEvent&) override { LeagueBoardClicked.Raise(); }

protected:
    void OnEnable() override;
};
