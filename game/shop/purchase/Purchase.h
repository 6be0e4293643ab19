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
    // Notes the festival's gift as given, and opens its overtime. To be called when the dialog has read what is due.
    void SettleFestival() const;

    const List<VChestRewardItem>& BoxContents() const { return boxContents; }  // drawn from a festival's package
    Row<VTableFestival::Entry> GivingFestival() const { return isFestivalGiftDue ? festival : nullptr; }

    bool OpensPass() const { return opensPass; }  // for the present season of the battle pass
    bool OpensOvertime() const { return note.OpensOvertime(); }
    bool HasBox() const { return bool(note.Box()); }

    void OnDialogClosed();

    // Whether the house that returns now sells the product, as furniture or as its coins.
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
    int multi = 1;  // a festival's gift: so many times the gems, energy, boosters and main item, but not furniture
    Item extItem, bonusItem;
    List<VChestRewardItem> boxContents;
    List<Flight> flights;      // after the dialog
    List<FlyingReward> shown;  // from chests: they do not fly, and the counters leave them out until the dialog closes
};
