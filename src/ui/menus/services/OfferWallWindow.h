#pragma once

#include <optional>
#include <string>

#include "engine/scene/Routine.h"
#include "engine/tasks/Task.h"
#include "engine/ui/graphics/Text.h"
#include "ui/framework/windows/UIWindow.h"

namespace UI {

/// The offer wall of Advertisements::LocalAdNetwork: a quiz and a survey, each with one question. The server is told
/// that one has been done, never the answer, and sends the reward through the inbox.
class OfferWallWindow : public UIWindow {
public:
    /// The task completes when the wall closes.
    static engine::Task<> Show();

    void OnRightAnswer();
    void OnWrongAnswer();
    void OnSurveyAnswer();

    template <class V> static void Fields(V& v) {
        UIWindow::Fields(v);
        v("_status", &OfferWallWindow::_status);
        v("OnRightAnswer", &OfferWallWindow::OnRightAnswer);
        v("OnWrongAnswer", &OfferWallWindow::OnWrongAnswer);
        v("OnSurveyAnswer", &OfferWallWindow::OnSurveyAnswer);
    }

private:
    engine::Routine Complete(std::string offerId);
    void OnClosed() override;

    engine::Ref<engine::Text> _status;
    std::optional<engine::TaskSource<>> _closing;
};

}  // namespace UI
