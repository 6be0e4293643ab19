#include "game/story/tutorials/VGuideHand.h"

#include "engine/scene/Template.h"

TYPE_NAME(VGuideHand, "VGuideHand");

void VGuideHand::Enabled() {
    content->SetActive(false);
    if (!show) return;
    SafeDelay(0.5, [this] {
        content->SetActive(true);
        PlayObjectAnimation(content, "hand_appear", [this] { PlayObjectAnimation(content, "hand"); });
    });
}
