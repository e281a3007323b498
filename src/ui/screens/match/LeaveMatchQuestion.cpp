#include "ui/screens/match/LeaveMatchQuestion.h"

#include "core/text/LocalizationManager.h"
#include "ui/framework/windows/MessageBox.h"

void UI::Match::AskToLeaveMatch(bool isLeagueMatch, std::function<void()> leave, std::function<void()> stay) {
    MessageBox::ShowWarning(LocalizationManager::Text("leavematch.title"),
                            LocalizationManager::Text(isLeagueMatch ? "leavematch.text.league" : "leavematch.text"),
                            std::move(leave), std::move(stay));
}
