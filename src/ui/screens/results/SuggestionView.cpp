#include "ui/screens/results/SuggestionView.h"

#include "core/text/LocalizationManager.h"
#include "data/catalogue/GameConfig.h"
#include "data/catalogue/TournamentsData.h"
#include "engine/ui/files/LayoutClass.h"
#include "profile/offers/HintPauses.h"
#include "profile/offers/SkillAdvice.h"
#include "tutorial/TutorialManager.h"
#include "ui/competition/league/LeagueWindow.h"
#include "ui/framework/texts/Figures.h"
#include "ui/player/skills/SkillEffect.h"
#include "ui/player/window/PlayerWindow.h"
#include "ui/screens/main/MainScreen.h"

const engine::LayoutClass<SuggestionView> suggestionViewClass{"SuggestionView"};

void SuggestionView::OfferSkills(std::int32_t points, const MatchStatisticsData& match) {
    Offer("skill-point", UI::Figures::Count(points), "match.result.spend", [] {
        constexpr auto Reminder = TutorialStepId::AdaptiveSkillPoints;
        Hints::HintPauses::OnFollowed(Reminder);
        if (TutorialManager::HintStepToOpen == Reminder) TutorialManager::HintStepToOpen.reset();
        UI::Player::PlayerWindow::Show();
    });
    _noteLabel->Object().SetActive(true);
    const auto skill = Hints::SkillAdvice::After(match, points);
    const std::string gain = skill ? UI::Player::SkillEffect::DescribeAfterSpending(*skill, points) : "";
    _gainLabel->Object().SetActive(!gain.empty());
    _gainLabel->Set(gain);
}

void SuggestionView::OfferLesson(TutorialType lesson) {
    const Data::TrainingChallengeInfo* challenge = GameConfig::GetTrainingChallenge(lesson);
    Offer("coach", challenge ? challenge->LocalizedName() : LocalizationManager::Text("help.lesson.match"),
          "match.result.practise",
          [lesson] { TutorialManager::ReplayBasicControlsTutorial(/*playFullMatch*/ false, lesson); });
}

void SuggestionView::OfferLook() {
    Offer("player", LocalizationManager::Text("help.lesson.looks"), "match.result.look",
          [] { UI::Player::PlayerWindow::Show().CharacterTabHeader().Set(true); });
}

void SuggestionView::OfferCup(const Data::TournamentScheduleRecord& next, std::string note) {
    Offer("trophy", next.Tournament->LocalizedName(), "tournaments.announcement.join",
          [] { UI::League::LeagueWindow::ShowTournaments(); });
    _gainLabel->Object().SetActive(!note.empty());
    _gainLabel->Set(std::move(note));
}

void SuggestionView::Accept() const {
    Screens::MainScreen::Errand = _errand;
}

void SuggestionView::Offer(std::string_view icon, std::string title, std::string_view acceptKey,
                           std::function<void()> errand) {
    _icon->SetSprite(engine::UiSprite::Named(icon));
    _titleLabel->Set(std::move(title));
    _noteLabel->Object().SetActive(false);
    _acceptLabel->Set(LocalizationManager::Text(acceptKey));
    _gainLabel->Object().SetActive(false);
    _errand = std::move(errand);
    Object().SetActive(true);
}
