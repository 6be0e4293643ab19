// Looks for which he needs money. Their panel hides the home's buttons, and opens again for who has been to the shop.
#include "game/home/records/VOwnedHousesData.h"
#include "game/room/panels/VDecorationSelectPanel.h"
#include "game/shell/maindialog/VMainDialogUiElement.h"
#include "game/story/VStoryTriggerType.h"
#include "tests/game/festival/Festivalgoer.h"
#include "tests/game/home/Homes.h"

namespace {
struct LookForMoney : Festivalgoer {
    static constexpr int Sofa = 101, Look = 2;
    struct Price {
        const char *kind, *amount;
    };
    static constexpr Price gems{"1", "9999"}, rewardForPaying{"6", "0"};

    void Confirm(Price price) {
        ArriveAt(35);
        Put(VTableManager::GetFurnitureGroup(),
            {{{"ID_ID", "101"}, {"ID_SHOW_PRICE_TYPE_2", price.kind}, {"ID_SHOW_PRICE_NUM_2", price.amount}}});
        Furnish(Player().ownedHouses->currentRoom(), 1);
        ConfirmLook(Sofa, Look);
    }
    static void ExpectItOnTrialAfterTheShop() {
        EXPECT_EQ(Top(), "Main_Shop_Dialog");
        BackHome();
        Shot("look_after_the_shop");
        auto panel = World::Find<VDecorationSelectPanel>();
        ASSERT_TRUE(panel);
        EXPECT_EQ(panel->CurrentSelectShowId(), Look);
        panel->onCancel();
        World::Run(2);
        Shot("home_after_the_shop");
        EXPECT_FALSE(AtHome("uiGem")->Get<VMainDialogUiElement>()->moved()) << "he sees what he has";
        ExpectHomeHasItsButtons();
    }
    void ClaimWithAStory() {
        const int whenClaimed = static_cast<int>(VStoryTriggerType::TotalRecharge);
        Confirm(rewardForPaying);
        Put(VTableManager::GetStory(), {{{"ID_ID", "paid"},
                                         {"ID_HOUSE_ID", "-1"},
                                         {"ID_SKIP_TYPE", "1"},
                                         {"ID_TRIGGER", std::to_string(whenClaimed)},
                                         {"ID_TRIGGER_PARA", "1"},
                                         {"ID_TRIGGER_2PARA", "1"},
                                         {"ID_DIALOG_1", "101"}}});
        Tap("OnClickClaim");
        Tap("OnClickConfirm");
    }
};
}  // namespace

TEST_F(LookForMoney, IsOnTrialAgainForWhoHadTooFewGems) {
    Confirm(gems);
    Tap("OnConfirm");
    ExpectItOnTrialAfterTheShop();
}

TEST_F(LookForMoney, IsOnTrialAgainForWhoHasPaidTooLittleForIt) {
    Confirm(rewardForPaying);
    Tap("OnClickCharge");
    ExpectItOnTrialAfterTheShop();
}

TEST_F(LookForMoney, LeavesTheHomeUsableAfterTheStoryOfAReward) {
    ClaimWithAStory();
    ASSERT_TRUE(RunUntil([] { return Top().starts_with("Main_Story_Type_"); })) << VUIManager::DumpUIStack();
    BackHome();
    ExpectHomeHasItsButtons();
}
