// A reward's bubble goes when its reward is tapped again, and does not come back with the same tap.
#pragma once
#include "game/ui/VUIManager.h"
#include "tests/Finger.h"

inline void ExpectASecondTapHides(const char* bubbleName, const Ref<SceneObject>& reward) {
    const auto bubble = VUIManager::GetTop()->object->FindBelow(bubbleName);
    constexpr float belowItsTip = 30;
    const Vector3 place = reward->WorldPosition();
    for (const bool isShown : {true, false, true}) {
        Finger::Tap({place.x, place.y - belowItsTip});
        World::Run(1);
        EXPECT_EQ(bubble->Active(), isShown);
    }
}
