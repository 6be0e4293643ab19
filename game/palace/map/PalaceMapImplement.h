// What happens on the map by itself: it shows what has changed since it was last seen, tells stories, opens side lines
// and chests. It holds the input while something is shown, and gives it back in whatever way that ends.
#pragma once
#include "game/palace/map/IPalaceMap.h"

class VGameDialogBase;

namespace Palace {
class PalaceMapImplement {
public:
    using Map = Ref<IPalaceMap>;

    // ---- MapEntry.cpp: the map is in view ----
    static NodeIndexKey LocateMapOriginalPosition(const Map& map);  // where it looks at first
    static void OnPalaceEventScreenFadeOut(const Map& map, PalaceEvents::PalaceEnterReason reason,
                                           const std::optional<NodeKey>& nodeKey);

    // ---- MapLines.cpp: levels and side lines ----
    struct Statistics {  // of one entry
        PalaceEvents::PalaceEnterReason reason{};
        List<NodeKey> UnlockLevelNode;
    };
    static Routine ShowMainLevel(Map map, Shared<Statistics> statistics);
    static Routine ShowSubLevel(Map map, Shared<Statistics> statistics);
    static Routine PlayAnimThatOpenLockOfSubLine(Map map);
    static Routine PlayStory(Map map, PalaceEvents::PalaceEnterReason reason, std::optional<NodeKey> node,
                             bool isLevelPassed);
    static void OnPalaceEventOpenSubLine(const Map& map, const PalaceEvents::PalaceEventSubLineUnlockAnim& e);

    // ---- MapChests.cpp: chests, the section behind one, and the end ----
    static void OnPalaceEventOnOpenChest(const Map& map, const NodeKey& key);
    static Ref<VGameDialogBase> OnTryPopChapterEndDialog(const Map& map);  // none when it is not due
};

Shared<WorkflowNode> JobOf(Routine work, const std::string& tag);
void PlayMapSound(const char* name);
}  // namespace Palace
