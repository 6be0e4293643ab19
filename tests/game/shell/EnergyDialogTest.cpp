#include "game/playerdata/EnergyData.h"
#include "game/playerdata/VM3UserData.h"
#include "game/tables/VGameTableTools.h"
#include "tests/game/shell/OnHomeScreen.h"

namespace {
struct EnergyDialog : OnHomeScreen {
    EnergyDialog() {
        Enter();
        user->ModifyGems(25 - user->GetGems(), true);
        Energy().DecreaseEnergy(5);
        HearLevels();
    }
    EnergyData& Energy() { return *user->energyData; }
    void OpenForALevel() {
        Send(GameEvents::ShowEnergyDialog::Create(loose([this] { heard += "go on"; })));
        Settle();
    }
};
}  // namespace

TEST_F(EnergyDialog, EnergyCountsDownAndIsRefilledForGems) {
    World::Run(2);
    EXPECT_TRUE(IsShown("29 : 58") || IsShown("29 : 59"));
    World::Frame(1800);
    Settle();
    EXPECT_EQ(Energy().curValue(), 1);
    Tap("OnClicked");
    LookAt("energy_some");
    Tap("OnConfirm");
    EXPECT_EQ(Energy().curValue(), 5);
    EXPECT_EQ(user->GetGems(), 15);
    Tap("OnSetting");
    EXPECT_EQ(Top(), "Main_Dialog") << "no touch while the hearts fly";
    EXPECT_EQ(Heard(), "level 12");
    Settle();
    EXPECT_TRUE(IsShown("已满"));
}

TEST_F(EnergyDialog, ABoosterIsOfferedFirst) {
    user->m3UserData->AddBoosterCount("fill_energy", 1);
    OpenForALevel();
    LookAt("energy_booster");
    EXPECT_TRUE(IsShown("立即补充"));
    Tap("OnCheckFullEnergy");
    EXPECT_FALSE(IsShown("立即补充")) << "it costs gems then";
    Tap("OnCheckFullEnergy");
    Tap("OnConfirm");
    Settle();
    EXPECT_EQ(Heard(), "go on");
    EXPECT_EQ(Energy().curValue(), 5);
    EXPECT_EQ(user->GetGems(), 25);
    EXPECT_EQ(user->m3UserData->GetBoosterCount("fill_energy"), 0);
}

TEST_F(EnergyDialog, WithoutGemsNothingIsRefilled) {
    user->ModifyGems(-20, true);
    OpenForALevel();
    Tap("OnConfirm");
    Settle();
    EXPECT_EQ(Energy().curValue(), 0);
    EXPECT_EQ(user->GetGems(), 5);
    EXPECT_EQ(Heard(), "");
}

TEST_F(EnergyDialog, EnergyThatFillsUpMeanwhileCostsNothing) {
    OpenForALevel();
    Energy().IncreaseEnergy(5, true);
    LookAt("energy_full");
    Tap("OnConfirm");
    EXPECT_EQ(Heard(), "level 12");
    EXPECT_EQ(user->GetGems(), 25);
}

TEST_F(EnergyDialog, TheLastHeartThatComesWhileItClosesSavesThePrice) {
    for (int boosters : {0, 1}) {
        Energy().IncreaseEnergy(4 - Energy().curValue(), false);
        user->m3UserData->AddBoosterCount("fill_energy", boosters);
        OpenForALevel();
        TapOn(ButtonOf("OnConfirm"));
        Energy().IncreaseEnergy(1, true);
        Settle();
        EXPECT_EQ(user->GetGems(), 25);
        EXPECT_EQ(user->m3UserData->GetBoosterCount("fill_energy"), boosters);
        EXPECT_EQ(Heard(), "go on");
        Energy().DecreaseEnergy(1);
    }
}

TEST_F(EnergyDialog, AVideoAndAPackAreOfferedWhenThereAreSome) {
    using namespace GameEvents;
    VEventManager::Instance()->Listen<VGA_CheckRvAvailability>([](auto& e) { e.handleAvailability(true); });
    VEventManager::Instance()->Listen<VGA_GetRvInfo>([](auto& e) { e.RvInfo({1, 3, "观看"}); });
    Fill(VTableManager::GetIapStore(), {{{"ID_ID", "7"},
                                         {"ID_TYPE", "energy"},
                                         {"ID_TITLE", "TID_ITEM_UNLIMITED_ENERGY"},
                                         {"ID_BUY_MAX_NUM", "2"},
                                         {"ID_UNLIMITED_ENERGY", "5400"},
                                         {"ID_EXTRA_PERCENT", "50"},
                                         {"ID_EXTRA_PERCENT_TYPE", "1"},
                                         {"ID_PURCHASE_DOLLAR", "6"}}});
    VGameTableTools::Reset();
    Hear<VGA_TryShowRv>("video");
    Hear<IAP_BuyProduct>([](auto& e) { return Format("buy {0} {1}", e.product->Id, e.slot); });
    OpenForALevel();
    LookAt("energy_offers");
    EXPECT_TRUE(IsShown("1小时无限体力"));
    for (auto button : {"OnBuyUnLimitEnergy", "WatchRv", "WatchRv"}) Tap(button);
    Send(WatchRvEnergyCallBack::Create(false));
    Tap("WatchRv");
    EXPECT_EQ(Heard(), "buy 7 energy_detail; video; video");
    Send(WatchRvEnergyCallBack::Create(true, 1));
    World::Run(2);
    EXPECT_EQ(Heard(), "go on");
}

TEST_F(EnergyDialog, APackAtItsFullPriceBoastsOfNoDiscount) {
    for (const char* percent : {"50", "0"}) {
        Fill(VTableManager::GetIapStore(), {{{"ID_ID", "7"},
                                             {"ID_TYPE", "energy"},
                                             {"ID_UNLIMITED_ENERGY", "3600"},
                                             {"ID_EXTRA_PERCENT", percent},
                                             {"ID_PURCHASE_DOLLAR", "6"}}});
        VGameTableTools::Reset();
        OpenForALevel();
        LookAt(Format("energy_pack_{0}", percent));
        EXPECT_TRUE(IsShown("1小时无限体力"));
        EXPECT_EQ(Node("txtIapEnergyExtra")->Active(), std::string(percent) == "50");
        EXPECT_FALSE(IsShown("今日限购0次")) << "nothing limits it";
        Back();
    }
}

TEST_F(EnergyDialog, FriendsMayHelp) {
    Hear<FriendEvent::ShowFriendDialog>("friends");
    OpenForALevel();
    Tap("OnClickAskFriend");
    Settle();
    EXPECT_EQ(Heard(), "friends");
}

TEST_F(EnergyDialog, FreePlayTellsHowLongItLasts) {
    Energy().IncreaseUnlimitedTimeStamp(48 * 3600);
    Tap("OnClicked");
    LookAt("energy_unlimited");
    EXPECT_TRUE(IsShown("47小时"));
    Tap("OnGo");
    EXPECT_EQ(Heard(), "level 12");
}
