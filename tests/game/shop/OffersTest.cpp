// Packs of the line, limited ones, the piggy bank and the rewards for paying, in the demo's content.
#include "game/playerdata/FeatureRecords.h"
#include "game/shop/VPiggyBankHelper.h"
#include "game/shop/VTotalRechargeHelper.h"
#include "game/shop/packageline/BeginnerPackageLineHelper.h"
#include "game/shop/packageline/LimitPackageProcessor.h"
#include "tests/game/level/LiveLevel.h"
#include "tests/game/shop/Customer.h"

struct Offers : Customer {
    static int OnOffer() {
        auto pack = BeginnerPackageLineHelper::CurrentPackage();
        return pack ? pack->Id : 0;
    }
    static void TapAtHome(const char* button) {
        TapOn(VUIManager::GetTop()->object->FindBelow(button));
        World::Run(1);
    }
    static void TakeGoods() {
        Tap("OnClose");
        World::Run(2);
    }
    static void Wait(int seconds) {
        Clock::SetUtc(Clock::Utc().AddSeconds(seconds));
        World::Run(1.1);
    }
    static void AskTheQueue() {
        Send(PopDialogEvents::TryPopDialog::Create(VPopCondition::m3_pass, VPopEvent::beginner_pack_line, 0,
                                                   [](Ref<VGameDialogBase> dialog) {
                                                       if (dialog) dialog->OnClose();
                                                   }));
    }
};

TEST_F(Offers, ABoughtPackIsFollowedByTheNextAndTheLineByLimitedOnes) {
    ArriveAt(8);
    Shot("offers_home");
    EXPECT_EQ(OnOffer(), 31);
    const int64_t before = Player().GetGems();
    TapAtHome("Button-beginner-pack-line");
    LookAt("offers_pack");
    Tap("OnBuy");
    Pay();
    EXPECT_EQ(Player().GetGems(), before + 120);
    TakeGoods();
    Wait(5);
    EXPECT_EQ(OnOffer(), 32);

    Wait(86400 + 5);
    EXPECT_EQ(OnOffer(), 0) << "unbought, it ends the line";
    Wait(86400 + 5);
    AskTheQueue();
    EXPECT_EQ(OnOffer(), 41) << "the rung of what he has paid";
    Wait(10);
    Buy(41);
    TakeGoods();
    Wait(86400 + 5);
    AskTheQueue();
    EXPECT_EQ(OnOffer(), 42) << "bought: one rung up";
    for (auto [price, id] : {std::pair(0.5f, 41), {30.f, 42}, {50.f, 42}, {648.f, 43}})
        EXPECT_EQ(LimitPackageProcessor::GetLimitRepaypackEntryByPrice(price)->Id, id) << price;
}

TEST_F(Offers, WhoLacksGemsToGoOnIsOfferedThePack) {
    ArriveAt(11);
    Player().ModifyGems(-Player().GetGems(), true);
    Send(GameEvents::EraseDirectlyStart::Create(11));
    ASSERT_TRUE(RunUntil(LiveLevel::IsPlayable));
    LiveLevel::Play().moveLeft = 1;
    LiveLevel::BeginMove();
    ASSERT_TRUE(LiveLevel::WaitFor("Game_Continue_Dialog"));
    World::Run(1);
    Shot("offers_continue");
    Tap("OnClick");
    EXPECT_EQ(Top(), "Main_Pack_Line_Dialog_0");
}
