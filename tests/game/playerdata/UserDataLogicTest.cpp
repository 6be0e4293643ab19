#include "engine/io/Files.h"
#include "game/account/UserInfo.h"
#include "game/activities/extralevel/VExtraLevelData.h"
#include "game/activities/pet/VPetData.h"
#include "game/palace/VPalaceData.h"
#include "game/playerdata/EnergyData.h"
#include "game/playerdata/VM3UserData.h"
#include "game/playerdata/VUserVersionMap.h"
#include "game/runtime/VGameRuntime.h"
#include "game/tables/defs/VTableTag.h"
#include "tests/game/home/Homes.h"
#include "tests/game/playerdata/LivePlayer.h"

namespace Props = UserDataProps;

namespace {
struct UserDataLogic : LivePlayer {
    int Version() { return user->versionMap->GetVersion(VUserData::GetClientId()); }
    static Json File() {
        return VUserDataLogic::ParseSave(
            Files::Read(VUserDataLogic::localFilePath() + VUserData::GetClientId()).value());
    }
    static int LastLevel() { return VTableManager::GetM3Level().entries.Count(); }
};
struct LateComer : VComponentBase {
    void Frame() override { VUserData::Current()->ModifyTickets(1, true); }
};
}  // namespace

TEST_F(UserDataLogic, AFrameThatChangesTenThingsWritesOnce) {
    World::Run(1);
    EXPECT_EQ(Log::Count("save user data!"), 0);

    Send(GameEvents::UserAddItem::Create(VItemType::COIN, 5, "test"));
    Send(GameEvents::UserAddItem::Create(14, 2, "test"));
    Send(GameEvents::UserCheckAndCostItem::Create(VItemType::GEM, 1, nullptr));
    Send(GameEvents::FinishM3Level::Create(1));
    user->SetUserName("Ann");
    user->energyData->DecreaseEnergy(1);
    user->SetStoryPassed("s", 2, false);
    user->AddPopedFeature("f");
    user->LoginDayCount = 3;
    auto tenth = Add<LateComer>();  // its turn comes after the logic's
    World::Frame();
    Destroy(tenth->object);
    World::Run(1);

    EXPECT_EQ(Log::Count("save user data!"), 1);
    EXPECT_EQ(Version(), 1);
    EXPECT_EQ(File(), ToJson(*user));
    EXPECT_EQ(File()["_tickets"], "1");
}

TEST_F(UserDataLogic, ReadingASaveIsNoChange) {
    Fill(VTableManager::GetTag(), {{{"ID_ID", "payer"}, {"ID_GROUP", "g"}}});  // its record is made while reading
    Json save = ToJson(*user);
    user->Load(save);
    Own<VUserData>::Make()->FromJson(save);  // somebody else's
    World::Run(1);
    EXPECT_TRUE(ToJson(*user)["_userTypeData"]["_tags"].contains("g"));
    EXPECT_EQ(Version(), 0);

    user->ModifyCoins(1, true);  // and it hides none
    Own<VUserData>::Make()->FromJson(save);
    World::Frame();
    EXPECT_EQ(Version(), 1);
}

TEST_F(UserDataLogic, AHalfReadSaveReachesNeitherRecordNorFile) {
    Hear<GameEvents::UserDataLoaded>("loaded");
    EXPECT_THROW(user->Load({{"_abTestGroup", "7"}, {"_coins", "9999"}, {"_level", "many"}}), Error);
    user->ModifyGems(1, true);
    World::Frame();
    EXPECT_EQ(Heard(), "");
    EXPECT_EQ(File()["_coins"], "200");
    EXPECT_EQ(File()["_gems"], "51");  // and saving goes on
    EXPECT_FALSE(Preferences.Has("ABTestPrefKey"));
}

TEST_F(UserDataLogic, TellsWhatChangesInTheRecord) {
    Hear<Props::Name>([](auto& e) { return "name " + e.name; });
    Hear<Props::Coin>([](auto& e) { return Format("coins {0}", e.count); });
    Hear<Props::Gem>([](auto& e) { return Format("gems {0}", e.count); });
    Hear<Props::Ticket>([](auto& e) { return Format("tickets {0}", e.count); });
    Hear<Props::PteCoin>([](auto& e) { return Format("pet coins {0}", e.count); });
    Hear<Props::Level>([](auto& e) { return Format("level {0}", e.level); });
    Hear<Props::PetName>("pet");
    Hear<Props::Energy>("energy");
    Hear<Props::Beauty>("beauty");
    Hear<Props::FestivalCurrency>("currency");
    Hear<Props::ExtraLevelEnergy>("extra");
    Hear<Props::PalaceEnergy>("palace energy");
    Hear<Props::PalaceTicket>("palace ticket");
    Hear<Props::PalaceStar>("palace star");
    Hear<Props::PlayerIcon>("icon");
    Hear<Props::PlayerFrame>("frame");
    Hear<GameEvents::BoosterChange>([](auto& e) { return Format("{0} {1}", e.boosterId, e.changeCount); });
    Hear<GameEvents::ObtainFurniture>([](auto& e) { return Format("{0} {1}", e.furnitureId, e.isWatchingVideo); });
    Hear<GameEvents::CollectHeadIcon>([](auto& e) { return Format("{0} {1}", NameOf(e.IconType), e.IconId); });
    auto again = [](VItemType type) { Send(GameEvents::UserResNotify::Create(type)); };

    const std::pair<Action, const char*> cases[] = {
        {[&] { user->SetUserName("Ann"); }, "name Ann"},
        {[&] { user->ModifyCoins(5, true); }, "coins 205"},
        {[&] { user->ModifyGems(5, true); }, "gems 55"},
        {[&] { user->ModifyGems(-20, true); }, "gems 35"},
        {[&] { user->ModifyTickets(2, true); }, "tickets 2"},
        {[&] { user->ModifyPetCoins(3, true); }, "pet coins 3"},
        {[&] { user->ModifyFestivalCurrencys("moon", 1); }, "currency"},
        {[&] { user->SetLevel(4); }, "level 4"},
        {[&] { user->energyData->DecreaseEnergy(1); }, "energy"},
        {[&] { user->NotifyCurRoomBeautyChanged(); }, "beauty"},
        {[&] { user->PetData->PetNameChangeEvent(); }, "pet"},
        {[&] { user->ExtraLevelData->IncreaseEnergy(1); }, "extra"},
        {[&] { user->PalaceData->EnergyData.IncreaseEnergy(1); }, "palace energy"},
        {[&] { user->PalaceData->TicketData.IncreaseTicket(1); }, "palace ticket"},
        {[&] { user->PalaceData->StarData.IncreaseStar(1); }, "palace star"},
        {[&] {
             user->SetPlayerHeadIconId(2);
             user->SetPlayerHeadFrameId(2);
         },
         "icon; frame"},
        {[&] { user->m3UserData->AddBoosterCount("in_shuffle", 2); }, "in_shuffle 2"},
        {[&] { user->NotifyObtainFurniture(7, false, true); }, "7 True"},
        {[&] { user->NotifyAddHeadDecorator(VDecoratorType::HeadFrame, 3); }, "HeadFrame 3"},
        {[&] { std::ranges::for_each(AllOf<VItemType>(), again); },
         "coins 205; gems 35; energy; beauty; tickets 2; currency; pet coins 3; extra; palace energy; palace star; "
         "palace ticket"},
        {[&] { logic->NotifyAll(); }, "name Ann; coins 205; gems 35; energy; beauty; currency; level 4; icon; frame"},
    };
    for (auto& [change, told] : cases) {
        change();
        EXPECT_EQ(Heard(), told);
    }
}

TEST_F(UserDataLogic, ALoadBringsItsTablesAndPaysWhatWasParked) {
    VGameRuntime::SetCurrentABTestGroup(0);
    Hear<GameEvents::GroupTableReloaded>("tables");
    Hear<Props::Gem>([](auto& e) { return Format("gems {0}", e.count); });
    Hear<GameEvents::UserDataLoaded>("loaded");
    Hear<Props::Level>([](auto& e) { return Format("level {0}", e.level); });
    user->Load({{"_serverAbTestGroup", 74},
                {"_serverAbTestGroupUsed", true},
                {"_gemsDelay", 7},
                {"_coinsDelay", 8},
                {"_ticketsDelay", 9},
                {"_petCoinsDelay", 10}});
    EXPECT_EQ(Heard(), "gems 50; level 1; tables; gems 57; loaded; level 1");
    EXPECT_EQ(VGameRuntime::CurrentABTestGroup(), 74);
    EXPECT_EQ(Preferences.GetInt("ABTestPrefKey"), 74);

    World::Frame();  // these are changes
    const std::pair<const char*, const char*> saved[] = {{"_abTestGroup", "74"}, {"_serverAbTestGroupUsed", "False"},
                                                         {"_gemsDelay", "0"},    {"_coins", "208"},
                                                         {"_tickets", "9"},      {"_petCoins", "10"}};
    for (auto& [key, value] : saved) EXPECT_EQ(File()[key], value) << key;
}

TEST_F(UserDataLogic, CountersThatOutliveALoadHearTheNewBalances) {
    Hear<Props::Ticket>([](auto& e) { return Format("tickets {0}", e.count); });
    Hear<Props::PteCoin>([](auto& e) { return Format("pet coins {0}", e.count); });
    user->Load({{"_tickets", 4}, {"_petCoins", 6}});
    EXPECT_EQ(Heard(), "tickets 4; pet coins 6");
}

TEST_F(UserDataLogic, ALoadedLevelIsTheOneAfterTheLastFinished) {
    const int last = LastLevel();
    const struct {
        int level, finished, becomes, masterLevel;
    } cases[] = {{15, 5, 6, 0}, {last + 5, last + 4, last, 0}, {6, 5, 6, 3}, {last, last, last, 3}, {5, 5, 6, 0}};
    for (auto& c : cases) {
        user->Load({{"_level", c.level},
                    {"_finishedLevel", c.finished},
                    {"_m3UserData", {{"_currentMasterLevelIndex", 3}, {"_masterFailedLevel", 3}}}});
        EXPECT_EQ(user->GetLevel(), c.becomes) << c.level;
        EXPECT_EQ(user->m3UserData->currentMasterLevelIndex, c.masterLevel) << c.level;
        EXPECT_EQ(user->m3UserData->masterFailedLevel(), c.masterLevel) << c.level;
    }
}

TEST_F(UserDataLogic, ALoadSetsTheClocksRight) {
    const int64_t saved = StableTime::Now().Number() + 7200;
    user->Load({{"_rencentLocalStableTime", saved}, {"_energy", {{"curValue", 1}, {"cdStart", saved + 500}}}});
    EXPECT_EQ(StableTime::Now().Number(), saved);
    EXPECT_EQ(user->energyData->cdStart().Number(), saved);
}

TEST_F(UserDataLogic, LevelsMoveOnlyInsideTheTable) {
    const int last = LastLevel();
    Hear<GameEvents::VGF_EndLevel>([](auto& e) { return Format("{0}", e.level); });
    auto where = [&] { return std::pair(user->GetFinishedLevel(), user->GetLevel()); };
    Send(GameEvents::FinishM3Level::Create(12));
    EXPECT_EQ(where(), std::pair(12, 13));
    Send(GameEvents::FinishM3Level::Create(3));
    EXPECT_EQ(where(), std::pair(12, 13));
    EXPECT_EQ(Heard(), "12; 3");
    Send(GameEvents::FinishM3Level::Create(last));
    EXPECT_EQ(where(), std::pair(last, last));

    for (auto [delta, level] : {std::pair(-1000, 1), {4, 5}, {1000, last}}) {
        Send(GameEvents::ChangeUserLevel::Create(delta, "debug"));
        EXPECT_EQ(where(), std::pair(level - 1, level));
    }
}

TEST_F(UserDataLogic, EnergyComesBackByItself) {
    auto wait = [](double seconds) {
        World::Frame(seconds);
        World::Run(0.15);
    };
    user->energyData->DecreaseEnergy(4);
    wait(1790);
    EXPECT_EQ(user->energyData->curValue(), 1);
    wait(1820);
    EXPECT_EQ(user->energyData->curValue(), 3);
    wait(90'000);
    EXPECT_EQ(File()["_energy"]["curValue"], 5);

    VUserDataLogic::AddUnlimitedEnergyTime(60);
    wait(55);
    Hear<Props::Energy>("over");
    wait(1);
    EXPECT_EQ(Heard(), "");
    wait(5);
    EXPECT_EQ(Heard(), "over");
}

TEST_F(UserDataLogic, OnlyTheLastRoomOfAPauseIsAnnounced) {
    auto rooms = GiveRooms({{1}, {2}, {3}})->houseData()->RoomDatas();
    auto unlock = [&](size_t i) { user->NotifyNewRoomUnlocked(rooms[i].get(), rooms[i - 1].get()); };
    auto pause = [](bool on) { Send(GameEvents::UserPauseNewRoomNotify::Create(on)); };
    Hear<GameEvents::NewRoomUnlocked>(
        [](auto& e) { return Format("{0} after {1}", e.roomData->id(), e.previousRoomData->id()); });
    unlock(1);
    EXPECT_EQ(Heard(), "2 after 1");
    pause(true);
    unlock(1);
    unlock(2);
    EXPECT_EQ(Heard(), "");
    pause(false);
    pause(false);
    EXPECT_EQ(Heard(), "3 after 2");
    pause(true);
    unlock(2);
    pause(true);
    pause(false);
    EXPECT_EQ(Heard(), "");
}

TEST_F(UserDataLogic, KeepsWhoSignedIn) {
    Preferences.SetString("social.mobile", "10000000001");
    VGameConfig::defaultPrivilegedAccounts = {"10000000001"};
    VSocial::UserInfo info{"138", "Ann"};
    Send(SocialProps::UserInfo::Create(&info));
    World::Frame();
    EXPECT_EQ(File()["_facebookId"], "138");
    EXPECT_EQ(File()["_facebookName"], "Ann");
    EXPECT_TRUE(user->HasPrivilege);
}
