// The chests of a chapter's pack, each for gems. One that was bought stays, with its mark.
#pragma once
#include "game/activities/chests/ChestRewards.h"
#include "game/palace/packs/VPalacePackageHelper.h"
#include "game/ui/rewards/VSimpleRewardItem.h"
#include "game/ui/widgets/VCountdownLabel.h"

namespace Palace {
class VPalaceChapterPackageItem : public VComponentBase {
public:
    void Init(const ChestSaleInfo& info);
    CLICK(OnBuy);

private:
    void UpdateButtonBuyEnabled();
    void ShowAvatar(Row<VTableItem::Entry> head);  // an empty row hides it
    NODE(Text, title, price, avatarTitle);
    NODE(SceneObject, btnBuy, btnBought, itemsRoot, avatar);
    NODE(Image, avatarPicture);
    NODE(VSimpleRewardItem, itemTemplate);
    ChestSaleInfo _info;
    ChestRewards::Items _contents;  // drawn once: what it shows is what it sells
};

class MainPalacePckDialog : public VGameDialogBase {
public:
    void Init(int chapterId);

private:
    NODE(VCountdownLabel, countDown);
    NODES(VPalaceChapterPackageItem, normal);
};
}  // namespace Palace
