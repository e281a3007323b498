#pragma once

#include "ui/competition/league/HistoryRecord.h"
#include "ui/framework/lists/ListView.h"
#include "ui/framework/tabs/TabPage.h"

namespace UI::League {

/// The list of the leagues and tournaments that the player has finished. It opens on the latest.
class HistoryPage : public TabPage {
public:
    /// A record was selected. Raised with none when the list is empty.
    engine::Event<const Data::HistoryRecord*> RecordChosen;

    /// Reads the player's records again, if the page is shown.
    void Refresh() const;

    template <class V> static void Fields(V& v) {
        TabPage::Fields(v);
        v("_list", &HistoryPage::_list);
        v("_emptyNote", &HistoryPage::_emptyNote);
        v("record-chosen", &HistoryPage::RecordChosen);
        v("OnItemSelected", &HistoryPage::OnItemSelected);
    }

protected:
    virtual std::vector<Data::HistoryRecord> Records(const PlayerData& player) const {
        return Data::HistoryRecord::AllOf(player);
    }

private:
    void OnShow() override { Refresh(); }
    void OnItemSelected(const ListItemEventArgs&) { RecordChosen.Raise(_list->SelectedValue<Data::HistoryRecord>()); }

    engine::Ref<ListView> _list;
    engine::Ref<engine::SceneObject> _emptyNote;
};

/// The same for the leagues alone.
class LastLeaguesPage : public HistoryPage {
    std::vector<Data::HistoryRecord> Records(const PlayerData& player) const override {
        return Data::HistoryRecord::LeaguesOf(player);
    }
};

}  // namespace UI::League
