// Which chapter the map shows and how far the player is in it. Tapped, it lists the others: those that run, and the one
// that is announced.
#pragma once
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/runtime/VComponentBase.h"
#include "game/ui/widgets/ComponentEasyCache.h"

namespace Palace {
class IPalaceMap;
}

class MainPalaceDialogChapterListItem : public VComponentBase {
public:
    enum ItemType { MainItem, OtherRunningItem, PreviewsItem };
    void Refresh(int palaceChapterId, ItemType type);
    void RefreshOpenList(bool moreChapter, bool isOpen);  // the arrow that says whether there are others
    void UpdateLevelProgress();
    static float GetLevelProgress(int palaceChapterId);
    int PalaceChapterId() const { return _palaceChapterId; }

private:
    NODE(Text, title);
    OPTIONAL_NODE(Text, percent);
    OPTIONAL_NODE(Image, percentValue);
    OPTIONAL_NODE(SceneObject, newTag, preTag, openList);
    int _palaceChapterId = -1;
};

class MainPalaceDialogChapterList : public VComponentBase {
public:
    void Init(int palaceChapterId, Ref<Palace::IPalaceMap> map);
    void UpdateProgress();
    CLICK(MainItemOnClick) { SetChapterListVisible(!chapterListRoot->ActiveItself()); }
    CLICK(OnHelp);       // tells for some seconds what the progress counts
    CLICK(OnHelpTouch);  // hides the help, wherever the screen is touched

private:
    ON(PalaceEvents::OpenPalaceSectionChest) { UpdateProgress(); }
    ON(PalaceEvents::OpenCollectionChest) { UpdateProgress(); }
    ON(PalaceEvents::OpenChapterCollectionChest) { UpdateProgress(); }
    void Wake() override;
    void SetChapterListVisible(bool isVisible);
    void GoTo(int palaceChapterId);
    void ShowPreview();

    NODE(MainPalaceDialogChapterListItem, mainItem, itemTemplate, previewsItem);
    NODE(SceneObject, chapterListRoot, chapterListContent, tipsBubble, tipsCatcher);
    NODE(SceneObject, backgroundClose);  // a touch beside the list closes it
    Ref<Palace::IPalaceMap> _map;
    ComponentEasyCache<MainPalaceDialogChapterListItem, int> _items;
    RoutineHandle _tipsEnd;
};
