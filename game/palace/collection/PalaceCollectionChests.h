// The chests of the collection: one for each piece, and those of a chapter for enough of them. What is in one is the
// player's when he taps it; then the dialog shows it.
#pragma once
#include "engine/ui/Text.h"
#include "game/ui/rewards/VSimpleRewardBubble.h"

class VMainPalaceCollectionDialog;

class PalaceCollectionChest : public VComponentBase {
public:
    CLICK(OnClick);

protected:
    void Show(bool openable, bool opened, int chestId);
    virtual void Claim(VMainPalaceCollectionDialog& dialog) = 0;  // books it, and sends an event when it has opened
    int _chestId = 0;

private:
    PROP(std::string, chestIdleName) = "A_chest_idle";
    PROP(std::string, chestFullName) = "A_chest_full";
    NODE(SceneObject, imgChestIconClose, imgChestIconClaimed);
    NODE(VSimpleRewardBubble, rewardBubble);
    bool _openable = false, _opened = false;
};

class VMainPalaceCollectionChestItem : public PalaceCollectionChest {
public:
    void Init(bool openable, bool opened, int chapterId, int collectionId);

private:
    void Claim(VMainPalaceCollectionDialog& dialog) override;
    int _chapterId = 0, _collectionId = 0;
};

class VMainPalaceChapterCollectionChestItem : public PalaceCollectionChest {
public:
    void Init(bool openable, bool opened, int chapterId, int index);

private:
    void Claim(VMainPalaceCollectionDialog& dialog) override;
    NODE(Text, txtChestPoint);
    int _chapterId = 0, _index = 0;
};
