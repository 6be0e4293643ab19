// The album of what the palace's levels and games have brought: a chapter's pieces, what one of them is or where it is
// won, and the chests for them.
#pragma once
#include "engine/ui/ListView.h"
#include "game/activities/chests/ChestRewards.h"
#include "game/palace/collection/PalaceCollectionChests.h"
#include "game/palace/collection/PalaceCollectionItems.h"
#include "game/ui/VGameDialogBase.h"

class VMainPalaceCollectionDialog : public VGameDialogBase {
public:
    static constexpr const char* TemplateName = "Main_Palace_Collection_Dialog";
    static void Open(int palaceId, int chapterId);  // its bundle has to be there

    void Init(int palaceId, int chapterId);
    void OnClickChapter(int chapterId);
    void OnClickCollection(int collectionId);
    CLICK(OnClickAccess);

    // The chest's rewards are the player's before it has opened, and fly when this dialog is gone.
    ChestRewards::Items OpenChest(const Ref<PalaceCollectionChest>& chest, int chestId, const std::string& slot,
                                  const Callback<>& opened, const std::string& shareId = "");
    bool IsChestOpening() const { return _openingChests > 0; }

private:
    ON(PalaceEvents::OpenChapterCollectionChest) { InitChapterRewardProgress(); }
    ON(PalaceEvents::OpenCollectionChest, e) {
        if (e.collectionId == _collectionId) goCollectionChest->SetActive(false);
    }
    ON(PalaceEvents::CollectionChestIsOpen, e) { e.callBack(IsChestOpening()); }

    void InitChapterList();
    void ShowChapter();
    void SortCollectionList();
    Shared<ListRow> MakeLine(ListView& list, int index);
    void InitCollectionDetail();
    void InitChapterRewardProgress();
    void PopThen(const Action& go);
    void GoToMap();
    void GoToLuckyDraw();
    void GoToJigsaw();

    NODE(ListView, mLoopListView);
    NODES(VMainPalaceChapterCollectionChestItem, progressChestItems);
    NODES(VMainPalaceChapterCollectionItem, chapterItems);
    NODE(VMainPalaceCollectionChestItem, collectionChestItem);
    NODE(SceneObject, goAccess, goAccessButton, goProgress, goCollectionChest, detail, goEmpty);
    NODE(Image, imgIcon, imgProgress);
    NODE(Text, txtDetailTitle, txtDetailDesc, txtGetType, txtProgress);

    static constexpr int ItemCountPerRow = 3;
    int _palaceId = -1, _chapterId = -1, _collectionId = -1;
    List<int> _collectionList;  // pieces, in the order of the list
    int _openingChests = 0;
};
