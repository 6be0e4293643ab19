// The ways to more energy: gems, a booster, a video, a pack, friends, the battle pass.
#pragma once
#include "game/ui/VGameDialogBase.h"

class EnergyData;

// How much energy there is, and the main button.
class VMainEnergyDetailsItem : public VComponentBase {
public:
    NODE(Image, fullEnergyIcon, nonFullNonEmptyEnergyIcon, emptyEnergyIcon);
    NODE(Text, desc, boosterEnergyCount, buttonText, buttonBuyText);
    NODE(Image, boosterEnergyIcon, boosterEnergyCheckIcon);
    NODE(SceneObject, buttonBuyGroup);
};

// Hours of free play, for money.
class VMainEnergyPackItem : public VComponentBase {
public:
    void InitEnergyUI(Row<VTableIapStore::Entry> entry);
    CLICK(OnBuyUnLimitEnergy) { Send(GameEvents::IAP_BuyProduct::Create(_energyPack, "energy_detail")); }

private:
    NODE(Text, txtIapEnergyTitle, txtIapEnergyReward, txtIapEnergyLimit, txtIapEnergyExtra);
    NODE(Text, txtIapEnergyPrice, txtIapEnergyOrgPrice);
    ProductOffer _energyPack;
};

class VMainEnergyDetailsDialog : public VGameDialogBase {
public:
    MEMBER_ENUM(Status, energyFull, energyNonFullNonEmpty, energyEmpty)
    static constexpr const char* BOOSTER_ENERGY_ID = "fill_energy";

    // The callback comes when he has refilled his energy, unless he has opened something else meanwhile. Without a
    // callback the next level is prepared then.
    void Init(Callback<> callback);
    void UpdateUi();
    void OnEnergyChanged() { UpdateUi(); }
    static EnergyData& energyData();
    static bool IsInGame();

    CLICK(OnConfirm);
    CLICK(OnCheckFullEnergy);
    CLICK(WatchRv);
    CLICK(OnClickAskFriend);
    CLICK(OnMoreEnergy);
    void OnClose() override;
    void OnBecomeTop(bool fromPush = false) override;

    // ---- nobody calls these yet ----
    bool CheckFullEnergyState();  // for a timer: never ends it
    static bool networkReachable();
    Ref<VMainEnergyDetailsItem> GetDetailsItem() const { return normalDetailsItem; }

private:
    void Start() override;
    void UpdateStatus();
    void UpdateMainButton();
    void UpdateVideoOffer();
    void SetUpBooster();
    void SelectBooster(bool selected);
    bool PaysWithBooster() const;
    void CheckBattlePassTip();
    void OnWatchRvEnergyCallBack(const GameEvents::WatchRvEnergyCallBack& e);

    NODE(Text, title, rvButtonText);
    NODE(VMainEnergyDetailsItem, normalDetailsItem);
    NODE(VMainEnergyPackItem, energyPackItem);
    NODE(SceneObject, rvRoot, askFriend);
    NODES(Button, battlePassAddEnergyButton);
    NODES(Text, maxEnergy);  // on the buttons of the battle pass

    Status _status = Status::energyFull;  // as the dialog shows it
    bool _boosterEnergySelected = false;
    bool _rvAvailable = false;  // a video that was offered stays on offer
    bool _watching = false;
    Callback<> _callback;
};
