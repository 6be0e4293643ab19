// What the collection's dialog lists: the pieces of a chapter, three to a row, and a tab for each chapter.
#pragma once
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/runtime/VComponentBase.h"

class VMainPalaceCollectionItem : public VComponentBase {
public:
    void Init(int collectionId);
    void Selected(bool isSelected);
    int CollectionId() const { return _collectionId; }
    CLICK(OnClick);

private:
    ON(PalaceEvents::ClickPalaceCollectionItem, e) { Selected(e.collectionId == _collectionId); }
    ON(PalaceEvents::OpenCollectionChest, e) {
        if (e.collectionId == _collectionId) goRedPoint->SetActive(false);
    }
    NODE(SceneObject, goLock, goChoose, goRedPoint, goLevel);
    NODE(Image, imgLock, imgOwned);
    int _collectionId = -1;
};

class VMainPalaceCollectionLineItem : public VComponentBase {
public:
    void Init(const List<int>& collectionIds, int selectedId);

private:
    NODES(VMainPalaceCollectionItem, items);
};

class VMainPalaceChapterCollectionItem : public VComponentBase {
public:
    void Init(int chapterId);
    void Selected(bool isSelected);
    int ChapterId() const { return _chapterId; }
    CLICK(OnClick);

private:
    ON(PalaceEvents::OpenCollectionChest) { ShowRedPoint(); }
    ON(PalaceEvents::OpenChapterCollectionChest) { ShowRedPoint(); }
    void ShowRedPoint();
    NODE(SceneObject, goChoose1, goUnChoose, goRedPoint);
    NODE(Text, txtChoose1, txtUnChoose);
    int _chapterId = -1;
};
