#pragma once

#include "engine/scene/Component.h"

namespace engine {
class LineRenderer;
}

/// A straight line on the court, which a lesson draws between two points. There is only one: TutorialLine::Instance.
class TutorialLine : public engine::Component {
public:
    static inline engine::Ref<TutorialLine> Instance;

    void DrawLine(glm::vec3 start, glm::vec3 end);
    void Hide();

protected:
    void OnCreate() override;

private:
    engine::Ref<engine::LineRenderer> _lineRenderer;
};
