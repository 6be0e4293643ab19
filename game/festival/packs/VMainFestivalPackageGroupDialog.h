// A festival's group of packages: two side by side, and a chest for who has had both.
#pragma once
#include "game/festival/packs/VFestivalPackCard.h"
#include "game/festival/packs/VPackageGroupData.h"
#include "game/ui/VGameDialogBase.h"

class VMainFestivalPackageGroupItem : public VFestivalPackCard {
public:
    using Group = Row<VTableJigsawPackageGroup::Entry>;
    void Init(Group group, int index);
    void RefreshState();
    CLICK(OnClickBuy);

private:
    NODE(SceneObject, goBuy);
    NODE(Image, imgPic);
    NODE(Text, txtLock, txtSoldOut);
    Group _group;
    int _index = 0;
    ProductOffer _product;  // none: it is free
};

class VMainFestivalPackageGroupExtraItem : public VComponentBase {
public:
    using Group = Row<VTableJigsawPackageGroup::Entry>;
    void Init(Group group, int index);
    void RefreshState();
    CLICK(OnClickBuy) { Send(GameEvents::ClaimFestivalPackageGroupChest::Create(_index)); }

private:
    NODE(SceneObject, goBtn, goClaimed, goLockBg);
    NODES(SceneObject, goLock, goUnLock);  // one for each package that unlocks it
    Group _group;
    int _index = 0;
};

class VMainFestivalPackageGroupDialog : public VGameDialogBase {
public:
    void Init(const std::string& popSlot);
    void Refresh();

private:
    ON(GameEvents::ClaimFestivalPackageGroupChest, e);
    ON(GameEvents::JigsawPackageUnlockNext, e);
    ON(GameEvents::FestivalEnd) { OnClose(); }
    void showUnlocking(int soldIndex);
    void UpdateCountdown();
    void CheckAllClaimed();

    NODE(Text, txtCountdown);
    NODE(SceneObject, animRoot);
    NODE(VMainFestivalPackageGroupItem, item1, item2);
    NODE(VMainFestivalPackageGroupExtraItem, extraItem);
    Row<VTableJigsawPackageGroup::Entry> _pgEntry;
};
