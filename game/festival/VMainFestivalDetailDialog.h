// The main screen of a running festival: how long it lasts, the ways to its room, its packs and a level, and once a
// gift.
#pragma once
#include "game/playerdata/FlyingReward.h"
#include "game/ui/VGameDialogBase.h"

class VMainFestivalDetailDialog : public VGameDialogBase {
public:
    virtual void Init();  // for the festival that runs
    virtual void PlayOpenAnimation() {}
    void OnBackKey() override;

    CLICK(OnClickSalePackage, virtual);
    CLICK(OnClickExtraGift, virtual);
    CLICK(OnClickEnterRoom, virtual);
    CLICK(OnClickFestivalGift, virtual);
    CLICK(OnClickStartGame, virtual);
    CLICK(OnClickClaimFirstTimeGift, virtual);
    CLICK(OnClickWheelGame, virtual);

protected:
    using Festival = Row<VTableFestival::Entry>;
    virtual void UpdateCountdown();
    virtual bool HasPackToSell(Festival festival) const;  // behind OnClickSalePackage

private:
    ON(GameEvents::FestivalEnd, e) {
        if (e.festivalId == _festivalId) OnClose();
    }
    void showTexts(Festival festival);
    void showEntries(Festival festival);
    void showGiftPanel(bool isShown);
    void giveFirstTimeGift(Festival festival);
    void leaveGiftPanel();

    NODE(Text, TextDescription, TextCountdown);
    OPTIONAL_NODE(Text, TextTitle, TextHouseDesc, textCurrencyDesc, StartGameEntryTitle, StartGameEntryDescription);
    OPTIONAL_NODE(SceneObject, StartGameNormalButton, StartGameFinishButton, SalePackNormalButton, SalePackFinishShow);
    OPTIONAL_NODE(SceneObject, ExtraGiftEntry, WheelGameEntry, FirstTimeGiftPanel, ways);
    OPTIONAL_NODE(Text, FirstTimeGiftTitle, FirstTimeGiftDescription);
    NODES(SceneObject, FirstTimeGiftItem);

    std::string _festivalId;
    int _countdownTime = -1;
    List<std::pair<FlyingReward, Ref<SceneObject>>> _gifts;  // his already; they fly when he takes them
    bool _isTakingGift = false;                              // it is on its way
    bool _hasClickStartGame = false;
};
