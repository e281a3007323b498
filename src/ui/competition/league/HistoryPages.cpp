#include "ui/competition/league/HistoryPages.h"

#include "core/session/Grid.h"
#include "engine/ui/files/LayoutClass.h"
#include "profile/controller/PlayerController.h"

namespace UI::League {

const engine::LayoutClass<HistoryPage> historyPageClass{"HistoryPage"};
const engine::LayoutClass<LastLeaguesPage> lastLeaguesPageClass{"LastLeaguesPage"};

void HistoryPage::Refresh() const {
    if (!IsActiveAndEnabled()) return;

    _list->SetData(Records(*Grid::PLC->PlayerData));
    const bool isEmpty = _list->Data().Count() == 0;
    _list->Object().SetActive(!isEmpty);
    _emptyNote->SetActive(isEmpty);
    if (!isEmpty) _list->SetSelectedIndex(0);
}

}  // namespace UI::League
