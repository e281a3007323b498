#include "ui/screens/match/LeaveMatchQuestion.h"

#include "core/text/LocalizationManager.h"
#include "match/referee/MatchInfo.h"
#include "ui/framework/windows/MessageBox.h"

void UI::Match::AskToLeaveMatch(const MatchInfo* match, std::function<void()> leave, std::function<void()> stay) {
    const MatchTypes type = match ? match->Type : MatchTypes::None;
    const std::string_view consequence = type == MatchTypes::League     ? "leavematch.text.league"
                                         : type == MatchTypes::Tutorial ? "leavematch.text.lesson"
                                                                        : "leavematch.text";
    MessageBox::ShowWarning(LocalizationManager::Text("leavematch.title"), LocalizationManager::Text(consequence),
                            std::move(leave), std::move(stay));
}
