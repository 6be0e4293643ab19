// A paid product, from its grant until its rewards have flown: they wait for the dialog that shows them to close.
#pragma once
#include "game/activities/chests/VChestRewardItem.h"
#include "game/playerdata/FlyingReward.h"
#include "game/shop/purchase/VOrderNotes.h"

class Purchase {
public:
    using Product = Row<VTableIapStore::Entry>;
    using Item = Row<VTableItem::Entry>;

    explicit Purchase(const OrderNote& note);
    void Grant();
    void SettleFestival() const;  // counts its gift, opens its overtime; after the dialog has shown what was due

    // What was drawn for him from the box of a festival's package.
    const List<VChestRewardItem>& BoxContents() const { return boxContents; }

    Row<VTableFestival::Entry> GivingFestival() const { return isFestivalGiftDue ? festival : nullptr; }

    bool OpensPass() const { return opensPass; }  // of the battle pass's present season
    bool OpensOvertime() const { return note.OpensOvertime(); }
    bool HasBox() const { return bool(note.Box()); }

    void OnDialogClosed();

    // Products that belong to what runs now.
    static bool IsReturningFurniture(Product product);
    static bool IsReturningCoins(Product product);

    const OrderNote note;
    const Product buyEntry;
    const Product entry;  // whose contents are granted: a returning house sells those of its old festival

private:
    struct Flight {
        FlyingReward reward;
        bool isLoud = false;
    };
    void multiplyForFestival();
    void grantGems();
    void grantPiggyBank();
    void grantBattlePass();
    void grantUnlimitedEnergy();
    void grantBoosters();
    void grantBooster(const std::string& name, int count, int shown);
    void grantMainItem();
    void grantBonusItem();
    void grantChest();
    void grantBox();
    List<VChestRewardItem> grantFromChest(OrderNote::Chest chest);
    void grantFestivalGift();
    void DoGiveItemAndAppendAnimation(Item item, int count, const std::string& slot);
    bool hasFestivalGift(const char* productType) const;

    void fliesLoudly(const FlyingReward& reward);
    void playFlies();
    bool showNewAvatars() const;
    void promptNext() const;

    const Row<VTableFestival::Entry> festival;
    bool opensPass = false;
    bool isFestivalGiftDue = false;
    int multi = 1;  // on all but furniture, as a festival's gift
    Item extItem, bonusItem;
    List<VChestRewardItem> boxContents;
    List<Flight> flights;      // after the dialog
    List<FlyingReward> shown;  // what its chest held is only seen there
};
