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

/// A player or a coach: the head, the name if the layout has a label for it, and the cup of their last league.
///
/// <Column class="Portrait"><Portrait name="_head" size="84"/><Text name="_nameText"/></Column>
class Portrait : public engine::Component {
public:
    void SetPlayerData(const PlayerData& playerData);
    void SetCoachData(const Data::CoachInfo& coach);
    /// Hides the portrait for false, and shows it for true. Works only for a portrait with a canvas of its own.
    void Hide(bool state) const;

    template <class V> static void Fields(V& v) {
        v("_head", &Portrait::_head);
        v("_nameText", &Portrait::_nameText, engine::MayBeAbsent);
        v("OnDoucleClick", &Portrait::OnDoucleClick);
    }

private:
    void ForgetPicture();
    /// Waits for the picture from the social network, also while the portrait is hidden.
    static engine::Routine AwaitPicture(engine::Ref<Portrait> portrait);
    /// For developers: opens a bug report, which can so be written wherever a face is seen.
    void OnDoucleClick();

    engine::Ref<UI::Controls::PortraitView> _head;
    engine::Ref<engine::Text> _nameText;
    Networking::NetworkTaskPtr<engine::UiSprite> _fbPictureRequest;  // the last request; none for a person without one
};
