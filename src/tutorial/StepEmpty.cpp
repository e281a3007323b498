#include "engine/ui/files/LayoutClass.h"
#include "tutorial/TutorialBasicStep.h"

namespace {

/// A step that only talks. It ends when the player has read the last page.
class StepEmpty : public TutorialBasicStep {
public:
    template <class V> static void Fields(V& v) {
        TutorialBasicStep::Fields(v);
        v("says", &StepEmpty::_textKeys);
        v("place", &StepEmpty::_stepMessageLayout);
    }

protected:
    void DoOpenStep() override {
        OpenConversationWindow(_stepMessageLayout, _textKeys);
        TutorialBasicStep::DoOpenStep();
    }

private:
    std::vector<std::string> _textKeys;  // one for each page
    ConversationLayout _stepMessageLayout = ConversationLayout::LeftRightTop;
};
const engine::LayoutClass<StepEmpty> stepEmptyClass{"StepEmpty"};

}  // namespace
