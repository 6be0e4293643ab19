// The way onto the palace's map, from one chapter to another, into its levels, and the stories that are told there.
#pragma once
#include "game/playerdata/AnotherPlayer.h"
#include "game/runtime/VLogicBase.h"

class VPalaceMapLogic : public VLogicBase {
    using Node = std::optional<Palace::NodeKey>;

    // ---- PalaceEntry.cpp ----
    ON(PalaceEvents::EnterPalaceMain, e);
    ON(PalaceEvents::ChangChapterMap, e);
    ON(PalaceEvents::PalaceClickMainLevel, e);
    ON(PalaceEvents::ClearCurPalaceBundle) { ClearPalaceBundleCache(); }
    struct Entry;
    Routine EnterMap(Entry entry, Callback<> uncover);
    Routine ChangeMap(int chapterId, Ref<Palace::IPalaceMap> map, std::optional<Palace::NodeIndexKey> lookAt,
                      bool unloadAllLoadedObjects, Callback<> uncover);
    void EnterChapterBundle(int palaceChapterId, bool unloadAllLoadedObjects);
    void ClearPalaceBundleCache() { EnterChapterBundle(-1, false); }
    int CurrentLoadedChapterId = -1;

    // ---- PalaceStories.cpp ----
    ON(PalaceEvents::PalaceEventEnterMapStory, e);
    ON(PalaceEvents::CheckClickSubTriggerStory, e);
    ON(GameEvents::StoryEnd, e);
    ON(GameEvents::CheckStoryReTriggerHandle, e);
    void PlayStoryOfChapter(int palaceChapterId, bool isNewMap);
    void OnCheckClickLevelTriggerStory(VStoryTriggerType triggerType, const Node& nodeKey, Callback<> callBack);
    Shared<PalaceEvents::PalaceJobMapStoryHandle> _enterStoryHandle;
    PerPlayer<Shared<PalaceEvents::PalaceJobMapStoryHandle>> _clickLevelStoryHandle;
};
