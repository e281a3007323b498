#pragma once

#include "backend/tasks/INetworkTask.h"
#include "engine/scene/Component.h"
#include "engine/ui/files/LayoutClass.h"
#include "engine/ui/graphics/Text.h"
#include "ui/framework/widgets/PortraitView.h"

struct PlayerData;
namespace Data {
struct CoachInfo;
}

/// Somebody who plays: their head, their name if the layout has a label for it, and the cup of their last league.
///
///     <Column class="Portrait"><Portrait name="_head" size="84"/><Text name="_nameText"/></Column>
class Portrait : public engine::Component {
public:
    void SetPlayerData(const PlayerData& playerData);
    void SetCoachData(const Data::CoachInfo& coach);
    /// False takes it from sight, and true brings it back: for a portrait with a canvas of its own.
    void Hide(bool state) const;

    template <class V> static void Fields(V& v) {
        v("_head", &Portrait::_head);
        v("_nameText", &Portrait::_nameText, engine::MayBeAbsent);
        v("OnDoucleClick", &Portrait::OnDoucleClick);
    }

private:
    void ForgetPicture();
    /// It goes on while the portrait is hidden.
    static engine::Routine AwaitPicture(engine::Ref<Portrait> portrait);
    /// Lets a developer report a fault from wherever a face is to be seen.
    void OnDoucleClick();

    engine::Ref<UI::Controls::PortraitView> _head;
    engine::Ref<engine::Text> _nameText;
    Networking::NetworkTaskPtr<engine::UiSprite> _fbPictureRequest;  // the last one; none for a person without
};
