#include "game/story/AroundAMap.h"

#include "engine/ui/CanvasGroup.h"

void ShowAroundMap(const List<Ref<SceneObject>>& map, bool isShown) {
    for (auto& around : map[0]->Parent()->Children()) {
        if (map.Contains(around)) continue;
        auto group = around->GetOrAdd<CanvasGroup>();
        group->alpha = isShown ? 1 : 0;
        group->blocksRaycasts = isShown;
    }
}
