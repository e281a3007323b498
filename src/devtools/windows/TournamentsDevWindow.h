#pragma once

#include "data/catalogue/TournamentsData.h"
#include "engine/ui/controls/Toggle.h"
#include "engine/ui/files/Template.h"
#include "engine/ui/graphics/Text.h"
#include "ui/framework/fields/TimestampEditBox.h"
#include "ui/framework/windows/UIWindow.h"

namespace UI::DevTools {

/// One run of a tournament. Its times can be changed while the developer's own schedule is used.
class TournamentScheduleRecordView : public engine::Component {
public:
    void Init(Data::TournamentScheduleRecord& record);

    template <class V> static void Fields(V& v) {
        v("_nameText", &TournamentScheduleRecordView::_nameText);
        v("_idText", &TournamentScheduleRecordView::_idText);
        v("_announceTime", &TournamentScheduleRecordView::_announceTime);
        v("_startTime", &TournamentScheduleRecordView::_startTime);
        v("_endTime", &TournamentScheduleRecordView::_endTime);
        v("_neverAnnouncedPanel", &TournamentScheduleRecordView::_neverAnnouncedPanel);
        v("_alwaysAvailablePanel", &TournamentScheduleRecordView::_alwaysAvailablePanel);
        v("_neverEndsPanel", &TournamentScheduleRecordView::_neverEndsPanel);
        v("_announcedToggle", &TournamentScheduleRecordView::_announcedToggle);
        v("_viewedToggle", &TournamentScheduleRecordView::_viewedToggle);
    }

protected:
    void OnCreate() override;

private:
    void UpdateView();
    static void ShowTime(TimestampEditBox& editor, engine::SceneObject& otherwise, std::int64_t time);

    engine::Ref<engine::Text> _nameText, _idText;
    engine::Ref<TimestampEditBox> _announceTime, _startTime, _endTime;
    engine::Ref<engine::SceneObject> _neverAnnouncedPanel, _alwaysAvailablePanel, _neverEndsPanel;
    engine::Ref<engine::Toggle> _announcedToggle, _viewedToggle;
    Data::TournamentScheduleRecord* _data = nullptr;  // belongs to the schedule that was shown last
};

/// The schedule of tournaments. A developer can replace it by one of their own, which is forgotten when the game ends.
class TournamentsDevWindow : public UIWindow {
public:
    static void Show();

    template <class V> static void Fields(V& v) {
        UIWindow::Fields(v);
        v("_overrideToggle", &TournamentsDevWindow::_overrideToggle);
        v("_showAllScheduleToggle", &TournamentsDevWindow::_showAllScheduleToggle);
        v("_showAllCups", &TournamentsDevWindow::_showAllCups);
        v("_scheduleRecordTemplate", &TournamentsDevWindow::_scheduleRecordTemplate);
        v("_scheduleHost", &TournamentsDevWindow::_scheduleHost);
        v("OnShowAllTrophiesToggled", &TournamentsDevWindow::OnShowAllTrophiesToggled);
        v("OnOverrideScheduleToggled", &TournamentsDevWindow::OnOverrideScheduleToggled);
        v("OnShowAllScheduleToggled", &TournamentsDevWindow::OnShowAllScheduleToggled);
    }

private:
    void Init();
    void UpdateSchedule();
    void OnShowAllTrophiesToggled(bool isOn);
    void OnOverrideScheduleToggled(bool isOn);
    void OnShowAllScheduleToggled(bool isOn);

    engine::Ref<engine::Toggle> _overrideToggle, _showAllScheduleToggle, _showAllCups;
    engine::Template _scheduleRecordTemplate;
    engine::Ref<engine::SceneObject> _scheduleHost;
    std::vector<engine::Ref<TournamentScheduleRecordView>> _scheduleRecords;
};

}  // namespace UI::DevTools
