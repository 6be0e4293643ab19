#include "engine/scene/Application.h"
#include "game/playerdata/VM3UserData.h"
#include "game/runtime/VGameRuntime.h"
#include "game/shop/ProductFace.h"
#include "game/shop/ShopCells.h"
#include "game/shop/VMainShopDialog.h"
#include "game/shop/VMainSpecialNoShopDialog.h"
#include "game/shop/purchase/VUserIAPData.h"
#include "game/shop/ui/VMainRemoveAdDialog.h"
#include "game/ui/VMainWaitingDialog.h"
#include "tests/Finger.h"
#include "tests/game/level/LiveLevel.h"
#include "tests/game/shop/Customer.h"

struct Shop : Customer {
    static void Open() {
        VUIManager::PushDialog<VMainShopDialog>("Main_Shop_Dialog")->SetSlot("iap_shop");
        World::Run(1);
    }
    static List<int> Cards() {
        List<int> ids;
        for (const auto& card : VUIManager::GetTop()->object->GetBelow<VShopItemBase>()) ids.push_back(card->entry->Id);
        return ids;
    }
    static void TapCard(int id) {
        TapOn(ButtonOf(VUIManager::GetTop()->object->GetBelow<VShopItemBase>()[Cards().IndexOf(id)]->object, "OnBuy"));
        World::Run(1);
    }
};

TEST_F(Shop, GemsAreBoughtFromTheHome) {
    ArriveAt(4);
    const int64_t before = Player().GetGems();
    Open();
    LookAt("shop");
    EXPECT_EQ(Cards(), (List<int>{11, 12, 1, 2, 3, 4}));
    TapCard(2);
    LookAt("shop_pay_type");
    ComeToTheSheet();
    Shot("shop_sheet");
    TapOn("假装付款");
    World::Run(2.5);
    EXPECT_EQ(Player().GetGems(), before + 640);
    EXPECT_TRUE(IsShown("x640"));
    EXPECT_FALSE(IsOpen("Main_Shop_Dialog"));
    LookAt("shop_gems_bought");
    Tap("OnClose");
    World::Run(3);
    EXPECT_TRUE(IsShown(std::to_string(before + 640)));

    Open();
    EXPECT_EQ(Cards(), (List<int>{12, 13, 2, 3, 4, 5})) << "what is shown first follows what he paid";
    Tap("OnExpand");
    World::Run(1);
    EXPECT_EQ(Cards(), (List<int>{11, 12, 13, 1, 2, 3, 4, 5, 6}));
    Shot("shop_expanded");
    Finger::Pull({700, 0}, {-700, 0});
    World::Run(2);
    TapCard(6);
    Pay();
    EXPECT_EQ(Player().GetGems(), before + 640 + 8200);
}

TEST_F(Shop, GemsAreBoughtInALevel) {
    ArriveAt(11);
    Send(GameEvents::UserCheckAndCostItem::Create(VItemType::GEM, static_cast<int>(Player().GetGems()) - 3, {}));
    Send(GameEvents::EraseDirectlyStart::Create(11));
    ASSERT_TRUE(RunUntil(LiveLevel::IsPlayable));
    LiveLevel::Play().moveLeft = 1;
    LiveLevel::BeginMove();
    ASSERT_TRUE(LiveLevel::WaitFor("Game_Continue_Dialog"));
    Tap("OnPurchase");  // with too few
    Shot("shop_in_level");
    TapCard(1);
    Pay();
    Tap("OnClose");
    World::Run(2);
    ASSERT_EQ(Top(), "Game_Continue_Dialog");
    LookAt("shop_back_at_moves");
    EXPECT_TRUE(IsShown("63"));
    Tap("OnPurchase");
    ASSERT_TRUE(RunUntil(LiveLevel::IsPlayable));
    EXPECT_EQ(Player().GetGems(), 53);
    EXPECT_EQ(LiveLevel::Play().moveLeft, 5);
}

TEST_F(Shop, NothingChangesWithoutAPaymentOrANetwork) {
    Arrive();
    Open();
    TapCard(1);
    ComeToTheSheet();
    TapOn("不买了");
    World::Run(1);
    EXPECT_EQ(VMainWaitingDialog::waitingDepth, 0);
    Application::hasNetwork = false;
    TapCard(1);
    Tap("OnWeixin");
    EXPECT_TRUE(IsShown("网络连接失败，请检查网络"));
    EXPECT_EQ(Top(), "Main_Shop_Dialog");
    EXPECT_FALSE(Player().iapData->IsPaidUser());
}

TEST_F(Shop, EveryProductShowsAndGrantsWhatItPromises) {
    ArriveAt(4);
    Set<std::string> identifiers;
    for (auto product : VTableManager::GetIapStore().entries) {
        SCOPED_TRACE(product->Name);
        EXPECT_TRUE(identifiers.Add(product->ProductIdentifierAndroid));
        EXPECT_EQ(product->ProductIdentifierIos, product->ProductIdentifierAndroid);
        EXPECT_NE(product->ProductType, 1) << "it would be paid and never granted";
        if (product->GemNum == 0) continue;

        const int64_t gemsBefore = Player().GetGems();
        const auto boosters = ProductFace::Boosters(product);
        auto owned = [](const VRewardData& booster) {
            return Player().m3UserData->GetBoosterCount(booster.Item->TypeParam);
        };
        List<int> before;
        for (const VRewardData& booster : boosters) before.push_back(owned(booster));
        Buy(product->Id);
        const int gems = product->GemNum * (1 + product->FirstDouble);
        EXPECT_EQ(Player().GetGems(), gemsBefore + gems);
        EXPECT_TRUE(IsShown(Format("x{0}", gems)));
        for (int i = 0; i < boosters.Count(); ++i) {
            EXPECT_TRUE(IsShown(ShopCells::AmountOf(boosters[i])));
            if (boosters[i].Item->Type == "booster") EXPECT_EQ(owned(boosters[i]), before[i] + boosters[i].Count);
        }
        if (product->Id == 13) LookAt("shop_pack_bought");
        VUIManager::GetTop()->OnClose();
        World::Run(0.3);
    }
}

TEST_F(Shop, AClosedShopSaysSoOnceADay) {
    Arrive();
    VMainSpecialNoShopDialog::ShowDialogFromMain();
    World::Run(1);
    LookAt("shop_closed");
    Tap("OnClose");
    VMainSpecialNoShopDialog::ShowDialogFromMain();
    EXPECT_FALSE(IsOpen("Main_Special_Noshop_Dialog"));
    VMainSpecialNoShopDialog::ShowDialogFromGame();
    EXPECT_TRUE(IsOpen("Main_Special_Noshop_Dialog"));
}

TEST_F(Shop, TheOfferAgainstAdvertsLeadsToTheShop) {
    Arrive();
    VUIManager::PushDialog<VMainRemoveAdDialog>("Main_Remove_Ad_Dialog")->Init();
    World::Run(1);
    LookAt("shop_remove_ads");
    EXPECT_EQ(Cards(), (List<int>{11, 1, 2}));
    Tap("OnShop");
    EXPECT_EQ(VUIManager::GetTop().as<VMainShopDialog>()->slot, "pop_up");
}
