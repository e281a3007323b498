#pragma once

#include "ui/screens/board/BoardPages.h"

struct MatchEndEventArgs;
struct MatchStartEventArgs;

/// Chooses what the club's score board shows: the next opponent, the running match or its result. While there is
/// nothing to show, one sees the emblem that is painted on the board.
class ClubTableController : public engine::Component {
public:
    /// Adds a controller to the node "ClubTable" below `club`, if the location has one.
    static void AddTo(const engine::SceneObject& club);

    template <class V> static void Fields(V& v) {
        v("_face", &ClubTableController::_face);
        v("_content", &ClubTableController::_content);
        v("_sprintLeagueUI", &ClubTableController::_sprintLeagueUI);
        v("_matchPage", &ClubTableController::_matchPage);
        v("_afterMatchPage", &ClubTableController::_afterMatchPage);
    }

protected:
    void OnEnable() override;

private:
    void OnFrame() override;
    void OnMatchStarted(const MatchStartEventArgs& start);
    void ShowMatch(const MatchStartEventArgs& start);
    void OnMatchEnded(const MatchEndEventArgs& end);

    engine::Ref<engine::SceneObject> _face;
    engine::Ref<UI::PageView> _content;
    engine::Ref<LeagueBoardPage> _sprintLeagueUI;
    engine::Ref<MatchBoardPage> _matchPage;
    engine::Ref<AfterMatchBoardPage> _afterMatchPage;
};
