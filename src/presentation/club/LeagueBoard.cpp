#include "presentation/club/LeagueBoard.h"

void LeagueBoard::OnEnable() {
    EnvironmentObject::OnEnable();
    _instance = this;
}

void LeagueBoard::OnDisable() {
    if (_instance == this) _instance = nullptr;
}
