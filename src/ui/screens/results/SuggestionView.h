#pragma once

#include <functional>

#include "core/types/MatchTypes.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"

struct MatchStatisticsData;
namespace Data {
struct TournamentScheduleRecord;
}

/// Offers the player one thing to do at home, beside the result of a match.
class SuggestionView : public engine::Component {
public:
    /// To spend the skill points that lie there, with what they would bring in a skill that this match has asked for.
    /// They come before anything that costs coins.
    void OfferSkills(std::int32_t points, const MatchStatisticsData& match);
    void OfferLesson(TutorialType lesson);
    /// To choose who one is on the court.
    void OfferLook();
    /// To enter this tournament, with what is known of the one that the player has just lost.
    void OfferCup(const Data::TournamentScheduleRecord& next, std::string note);
    /// It can be accepted once the match is saved.
    void SetReady(bool isReady) const { _acceptButton->SetInteractable(isReady); }
    /// Does what is offered as soon as the player is at home.
    void Accept() const;

    template <class V> static void Fields(V& v) {
        v("_icon", &SuggestionView::_icon);
        v("_titleLabel", &SuggestionView::_titleLabel);
        v("_noteLabel", &SuggestionView::_noteLabel);
        v("_gainLabel", &SuggestionView::_gainLabel);
        v("_acceptButton", &SuggestionView::_acceptButton);
        v("_acceptLabel", &SuggestionView::_acceptLabel);
    }

private:
    void Offer(std::string_view icon, std::string title, std::string_view acceptKey, std::function<void()> errand);

    engine::Ref<engine::Image> _icon;
    engine::Ref<engine::Text> _titleLabel, _noteLabel, _gainLabel, _acceptLabel;
    engine::Ref<engine::Button> _acceptButton;
    std::function<void()> _errand;
};
