/*
 * Each Init draws at random among the pictures whose index is not recorded yet, and records its
 * choice for the next fade.
 */
#include "game/ui/widgets/VSceneChangeRandom.h"

#include "engine/data/Codec.h"
#include "game/runtime/GameUtils/Rects.h"
#include "game/runtime/VRandom.h"

TYPE_NAME(VSceneChangeRandom, "VSceneChangeRandom");

void VSceneChangeRandom::Init(VScreenFadeType) {
    GameUtils::AntimatchIPX(object->GetOrAdd<Rect>());
    // With 3 pictures the fourth Init finds 3 records, clears them and begins a new round.
    if (recordIndexList.size() >= spriteList.size()) recordIndexList.clear();
    List<int> unseen;
    for (int i = 0; i < spriteList.Count(); ++i)
        if (!recordIndexList.Contains(i)) unseen.push_back(i);
    // Happens only when spriteList is empty: fewer records than pictures leave at least one
    // unseen.
    if (unseen.empty()) return randomImg->object->SetActive(false);

    int chosen = unseen[VRandom::NextRandom(unseen.Count())];
    recordIndexList.push_back(chosen);
    randomImg->sprite = spriteList[chosen];
    if (isNativeSize) randomImg->SetNativeSize();
}
