#include "engine/ui/files/LayoutClass.h"
#include "tutorial/TutorialBasicStep.h"

namespace {

/// A step that only talks. It ends when the player has read the last page; without words, the chain goes on at once.
class StepEmpty : public TutorialBasicStep {
public:
    template <class V> static void Fields(V& v) {
        TutorialBasicStep::Fields(v);
        v("says", &StepEmpty::_textKeys);
        v("place", &StepEmpty::_stepMessageLayout);
    }

protected:
    void DoOpenStep() override {
        if (_textKeys.empty()) return CloseStepRequest();

        OpenConversationWindow(_stepMessageLayout, _textKeys);
        TutorialBasicStep::DoOpenStep();
    }

private:
    std::vector<std::string> _textKeys;  // one for each page
    ConversationLayout _stepMessageLayout = ConversationLayout::LeftRightTop;
};
const engine::LayoutClass<StepEmpty> stepEmptyClass{"StepEmpty"};

}  // namespace
