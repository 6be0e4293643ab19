#include "game/ads/VRvComp.h"

#include "engine/data/Codec.h"
#include "engine/scene/Application.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/RepeatAlsoHidden.h"

TYPE_NAME(VRvComp, "VRvComp");

void VRvComp::Wake() {
    if (button) Listen(button->onClick, [this] { OnClicked(); });
}

void VRvComp::Start() {
    FollowRoomUis();
    FollowAdverts();
    RepeatAlsoHidden(this, 5, [this] {
        if (!m_available) CheckRvAvailability();
    });
}

void VRvComp::SetAvailability(bool available) {
    m_available = available;
    rvGo->SetActive(available);
}

void VRvComp::OnClicked() {
    if (Application::hasNetwork) return ShowIfAvailable();
    GameUtils::Prompt("TID_UI_NET_ERROR");
    SetAvailability(false);
}
