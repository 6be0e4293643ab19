#include "tests/journeys/Situations.h"

#include "engine/data/Json.h"
#include "engine/io/Files.h"
#include "game/account/VChannelInfo.h"
#include "game/activities/extralevel/VExtraLevelHelper.h"
#include "game/activities/lottery/VGiftMoneyIcon.h"
#include "game/activities/lottery/VLotteryHelper.h"
#include "game/activities/luckydraw/VMainPalaceLuckyDrawDialog.h"
#include "game/activities/pet/VPetTrigger.h"
#include "game/activities/snackbar/VSnackBarHelper.h"
#include "game/activities/weekly/VChallengeHelper.h"
#include "game/activities/weekly/VUserChallengeData.h"
#include "game/activities/wheels/VWheelData.h"
#include "game/brand/BrandMessages.h"
#include "game/debug/SamplePlayer.h"
#include "game/home/chapters/VRoomChapterHelper.h"
#include "game/home/logic/VGameHomeLogic.h"
#include "game/home/records/VFurnitureGroupData.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/palace/PalaceSchedule.h"
#include "game/palace/VPalaceData.h"
#include "game/playerdata/VM3UserData.h"
#include "game/playerdata/VUserData.h"
#include "game/room/VFurnitureGroupView.h"
#include "game/room/panels/VDecorationSelectPanel.h"
#include "game/runtime/VGameRuntime.h"
#include "game/social/SocialMessages.h"
#include "game/social/friends/VSocialFriendInfo.h"
#include "game/tables/defs/VTableSnackMaterial.h"
#include "standin/server/FestivalDates.h"
#include "tests/Finger.h"
#include "tests/Pass.h"
#include "tests/game/activities/pet/GivePet.h"
#include "tests/game/home/Homes.h"
#include "tests/journeys/Monkey.h"

// Rooms of festivals in room.txt, and the piece of the castle that is won on a wheel.
static constexpr int winterCabin = 2801, seaCabin = 2803, beach = 2804, castleHall = 2805;
static constexpr int throne = 280505, thronesWheelLook = 4;

static VUserData& hisSave() { return *VUserData::Current(); }

// ---- what he has ----
void BecomeRich() {
    hisSave().ModifyCoins(200'000, true);
    hisSave().ModifyGems(20'000, true);
    for (auto item : VTableManager::GetItem().entries)
        if (item->Type == "festival_currency") hisSave().ModifyFestivalCurrencys(item->TypeParam, 50'000);
}

static void furnish(const List<int>& rooms, int piecesLeft, bool withEachLook) {
    constexpr int mostLooks = 4;  // of any piece
    VOwnedHousesData& houses = *hisSave().ownedHouses;
    for (int id : rooms) {
        houses.forceUnlockRoom(id, true, false);
        const Ref<VRoomData> room = houses.getUnlockedRoom(VTableManager::GetRoomByID(id));
        const int count = room->furnitureGroups().Count() - (id == rooms.back() ? piecesLeft : 0);
        Furnish(room, count);
        if (withEachLook)
            for (auto& group : room->furnitureGroups())
                for (int look = 1; look <= mostLooks; ++look) group->addOwnedSelectShowId(look, false);
    }
    houses.setCurrentRoom(VTableManager::GetRoomByID(rooms.back()));
    hisSave().NotifyDataChange();
}

static void receiveFurnitureThatHeHas() {
    constexpr int sofa = 101;
    auto letter = Shared<VJson::MailContent>::Make();
    letter->type = "system";
    letter->title = "一张沙发";
    letter->data.emplace().rewards = {{sofa, 1}};
    Send(GameEvents::MailSend::Create(letter, hisSave().GetUserId()));
}

// ---- where he is ----
static void foundAClub() {
    BecomeRich();
    constexpr int logo = 3, leastLevel = 30;
    Send(BrandEvents::CreateBrand::Create("猫咪之家", "欢迎", logo, VJson::VBrandInfo::Open, leastLevel));
}

static void fillTheSnackBar() {
    for (auto material : VTableManager::GetSnackMaterial().entries)
        VSnackBarHelper::EventData()->GainMaterial(material->Id, 500);
}

static void drawFromTheLotteryAndWait() {
    Send(GameEvents::CommitALottery::Create({}));
    World::Run(3);
    SkipTime(VLotteryHelper::ActivityClearingCountdown() + 60);
}

static void winPalaceLevels(int count) {
    VPalaceData& palace = *hisSave().PalaceData;
    palace.IsEnterPalaceMain = true;
    palace.EnergyData.IncreaseEnergy(200);
    palace.TicketData.IncreaseTicket(500);
    for (; count > 0; --count)
        palace.ProgressData.PassedMainLevel(PalaceSchedule::GetNewestRunningPalaceChapter()->PalaceChapterId());
}

static void nearlyFinishTheLivingRoom() {
    constexpr int level = 9;
    hisSave().SetLevel(level);
    hisSave().SetFinishedLevel(level - 1);
    for (const char* told : {"room1_first_sofa", "room1_mouse", "pet_corgi_show", "pet_corgi_get2"})
        hisSave().SetStoryPassed(told, 0, true);
    hisSave().ModifyCoins(1'000, true);
    const Ref<VRoomData> room = hisSave().ownedHouses->currentRoom();
    Furnish(room, room->FurnitureNextRoom() - 1);
}

// ---- where he goes ----
static void comeToTheLastBoxOfTheWeek() {
    VUserChallengeData& week = *hisSave().challengeData;
    const auto places = VChallengeHelper::GetNodeList();
    const int last = places.Count() - 1;
    if (week.IsOpen() && week.position() < last) {
        week.isNew = false;
        for (auto& place : places)
            if (place.type == VChallengeNode::NodeType::GIFT_BOX && place.position < last) week.ClaimReward(place.id);
        week.SetPosition(last);
    }
}
static void goToTheLastBoxOfTheWeek() {
    comeToTheLastBoxOfTheWeek();
    Send(GameEvents::EnterChallenge::Create(VChallengeChangePositionReason::INIT, true, {}));
}
static void goToTheExtraLevels() {
    VExtraLevelData& run = *VExtraLevelHelper::EventData();
    run.DecreaseEnergy(run.energy());
    Send(ExtraLevelEvents::EnterExtraLevel::Create(VExtraLevelPositionReason::INIT, {}));
}
static void goToTheExtraLevelsBeforeTheyEnd() {
    constexpr int lastSeconds = 240;
    const int left = VExtraLevelHelper::GetCountDown();
    if (VExtraLevelHelper::IsEventRunning() && left > lastSeconds) SkipTime(left - lastSeconds);
    Send(ExtraLevelEvents::EnterExtraLevel::Create(VExtraLevelPositionReason::INIT, {}));
}
static void goToThePalace() {
    const auto chapter = PalaceSchedule::GetNewestRunningPalaceChapter();
    if (!chapter) return;  // he has signed in as somebody whom the palace still awaits
    Send(PalaceEvents::EnterPalaceMain::Create(PalaceEvents::PalaceEnterReason::HOME, chapter->PalaceChapterId()));
}
static void goToRoom(int id) {
    if (hisSave().ownedHouses->currentRoom()->id() != id) Send(GameEvents::GoToRoomForId::Create(id));
}
// To his own pet, or on every third visit to that of a friend, for whom he himself stands in.
static void goToSomePet(int visits) {
    if (!VRoomChapterHelper::IsInMySweetHome()) return;
    if (visits % 3 == 0) {
        auto likeHim = Shared<VSocialFriendInfo>::Make();
        likeHim->Uid = hisSave().GetUserId();
        Send(GameEvents::EnterFriendPetRoom::Create(likeHim));
    } else if (hisSave().ownedHouses->currentRoom()->id() != PetRoomId) {
        VPetHelper::GotoPetRoom();
    } else if (const auto pet = World::Find<VPetTrigger>()) {
        pet->OnClick();
    }
}
static void goToBuyIn(int room) {
    goToRoom(room);
    for (auto& view : VUIManager::GetTop()->object->GetBelow<VFurnitureGroupView>())
        if (view->GetData()->unlocked()) return Send(GameEvents::HomeSelectFurnitureGroup::Create(view, "main"));
}
static void winAllButTheThrone() {
    furnish({castleHall}, 2, false);
    const Ref<VFurnitureGroupData> group = hisSave().ownedHouses->GetFurGroupDataById(throne);
    for (int i = 0; i < VWheelUtils::MAIN; ++i) group->GetWheelData(thronesWheelLook)->ClaimReward(i, false);
    group->GetWheelData(thronesWheelLook)->SetLeftFreeTimes(1);
}
static void goToTheThrone() {
    const Ref<VDecorationSelectPanel> looks = World::Find<VDecorationSelectPanel>();
    if (looks && looks->Running() && looks->NodeOf(thronesWheelLook))
        return Finger::Tap(looks->NodeOf(thronesWheelLook)->object->WorldPosition());
    goToRoom(castleHall);
    if (auto view = VGameRuntime::GetLogic<VGameHomeLogic>()->GetFurnitureGroupViewForId(throne))
        Send(GameEvents::HomeSelectFurnitureGroup::Create(view, "main"));
}

// ---- his phone ----
static void refuseLogins(standin::Device& device, standin::Transport& network) {
    *network.server.settings.loginExtras = {{"auto_audit_flag", true}};
    device.channel = "HuaWei";
    device.functions[VChannelInfo::Function_Start_Login] = [&device, times = std::make_shared<int>()](auto&) {
        constexpr int accepted = 3000, refused = 3001;
        standin::Device::Later(device.channelListener, "onLoginFinished", {++*times % 3 == 0 ? accepted : refused, ""});
        return NativeValue();
    };
}

void RefusePhotos(standin::Device& device) {
    device.On(standin::Device::Utils, "requestGalleryPermission", [](auto& call) {
        standin::Device::Later(call[0].Listener(), "onFailedToGrantPermissionToGallery", {});
        return false;
    });
}

static void offerAnUpdate(standin::Device&, standin::Transport& network) {
    *network.server.settings.loginExtras = {{"check_version_update",
                                             {{"err_code", "OK"},
                                              {"version_update_title", "新版本"},
                                              {"version_update_content", "湖边开了一家冰淇淋店。"},
                                              {"update_type", "SUGGEST_UPDATE"},
                                              {"update_rewards", Json::array()}}}};
}

// He already has so many pieces of the room that is new at this level.
static Situation whoReadsStories(int level, int pieces) {
    return {.name = "who reads all stories",
            .level = level,
            .be =
                [](Monkey& monkey) {
                    monkey.avoids = {"OnSkip"};
                    monkey.seeks = {"onConfirm", "onBuy", "OnOpt1", "OnOpt2", "OnOpt3"};
                    monkey.visits = [] { goToBuyIn(hisSave().ownedHouses->MainNewRoomData()->id()); };
                },
            .before =
                [pieces] {
                    BecomeRich();
                    const Ref<VRoomData> room = hisSave().ownedHouses->MainNewRoomData();
                    Furnish(room, pieces - room->GetOwnedFurGroupCount(true, {}));
                }};
}

// ---- what it is like ----
static Function<void(Monkey&)> seeks(std::set<std::string> buttons, Action visits, std::set<std::string> avoids = {}) {
    return [=](Monkey& monkey) {
        monkey.seeks = buttons;
        monkey.visits = visits;
        monkey.avoids = avoids;
    };
}
static Action goingToBuyIn(int room) {
    return [room] { goToBuyIn(room); };
}

// He has all of these rooms but one piece of the last.
static Action hasFurnished(List<int> rooms, bool withEachLook) {
    return [=] {
        BecomeRich();
        furnish(rooms, 1, withEachLook);
    };
}
static void beginThePalace() {
    BecomeRich();
    winPalaceLevels(4);
}

const List<Situation>& Situations() {
    static const std::set<std::string> plays{"OnPlay", "Play", "OnClickStartLevel", "OnClickStart", "OnClickAllClear"},
        buys{"onConfirm", "onBuy"}, submits{"nameInputField", "cardInputField", "OnClickCheckRealName"};
    static const List<Situation> all{
        whoReadsStories(8, 6),
        whoReadsStories(29, 7),
        whoReadsStories(46, 11),
        {.name = "who comes to his second room",
         .level = 1,
         .be = seeks(buys, goingToBuyIn(1)),
         .arrange = [](standin::Device&,
                       standin::Transport& network) { network.server.settings.runsEverything = true; },
         .before = &nearlyFinishTheLivingRoom},
        {.name = "who gets furniture that he has", .level = 20, .day = 13, .before = &receiveFurnitureThatHeHas},
        {.name = "whose store refuses his login", .level = 20, .day = 13, .arrange = &refuseLogins},
        {.name = "at the end of the week's challenge",
         .day = 6,
         .be = seeks(plays, &goToTheLastBoxOfTheWeek),
         .before = &BecomeRich},
        {.name = "who opens the week's last box from its cabin",
         .day = 6,
         .be = seeks({"OnClickStartLevel"},
                     [] {
                         comeToTheLastBoxOfTheWeek();
                         if (!VChallengeHelper::isRoomUnlock())
                             hisSave().ownedHouses->forceUnlockRoom(VChallengeHelper::EVENT_ROOM_ID, true, false);
                         goToRoom(VChallengeHelper::EVENT_ROOM_ID);
                     })},
        {.name = "in the room of a festival that is over",
         .level = 40,
         .day = 20,
         .be = seeks(buys,
                     [] {
                         constexpr int tooFew = 50;
                         hisSave().ModifyFestivalCurrencys("winter_joy",
                                                           tooFew - hisSave().GetFestivalCurrencys("winter_joy"));
                         goToBuyIn(winterCabin);
                     }),
         .before =
             [] {
                 hisSave().ModifyGems(5'000, true);
                 furnish({winterCabin}, 6, false);
             }},
        {.name = "who has drawn from the lottery",
         .day = 6,
         .be = seeks({"OnClickShowResult"},
                     [] {  // a home that has just come gets its buttons a frame later
                         for (auto& icon : VUIManager::GetTop()->object->GetBelow<VGiftMoneyIcon>(true))
                             icon->OnClick();
                     }),
         .before = &drawFromTheLotteryAndWait},
        {.name = "without energy for the extra levels", .day = 3, .be = seeks(plays, &goToTheExtraLevels)},
        {.name = "in the last minutes of the extra levels",
         .day = 3,
         .be = seeks(plays, &goToTheExtraLevelsBeforeTheyEnd)},
        {.name = "in a hall whose throne is won on a wheel",
         .day = 57,
         .be = seeks({"OnWheel", "OnClickSpin", "onConfirm"}, &goToTheThrone, {"OnClose"}),
         .before = &winAllButTheThrone},
        {.name = "who lacks one piece of a festival's house",
         .day = 31,
         .be = seeks(buys, goingToBuyIn(beach)),
         .before = hasFurnished({seaCabin, beach}, true)},
        {.name = "who lacks it when the festival is over",
         .day = 45,
         .be = seeks(buys, goingToBuyIn(beach)),
         .before = hasFurnished({seaCabin, beach}, true)},
        {.name = "who is done with a festival's room before the next one opens",
         .day = 28,
         .be = seeks(buys, goingToBuyIn(seaCabin)),
         .before = hasFurnished({seaCabin}, false)},
        {.name = "who has the game anew on his phone", .level = 1, .isReinstalled = true},
        {.name = "in his first days in the palace",
         .level = 41,
         .day = 3,
         .be = seeks({"Play", "OnBuy"}, &goToThePalace),
         .before = &beginThePalace},
        {.name = "who hears of the palace's next chapter",
         .day = 12,
         .be = seeks({"Play"}, &goToThePalace),
         .before = [] { winPalaceLevels(9); }},
        {.name = "who comes as the palace's next chapter begins",
         .day = 13,
         .be = seeks({"OnBtnDrawOnce", "OnBuy"}, [] { VMainPalaceLuckyDrawDialog::Show(); }, {"OnClose"}),
         .before =
             [] {
                 beginThePalace();
                 SkipTime(86400);
             }},
        {.name = "who waits for his real name to be checked",
         .level = 20,
         .be = [](Monkey& monkey) { monkey.seeks = submits; },
         .arrange =
             [](standin::Device&, standin::Transport& network) {
                 constexpr int pending = 1;
                 network.server.settings.certification = true;
                 network.server.settings.certificationStatus = pending;
             }},
        {.name = "who is a child",
         .level = 20,
         .be =
             [](Monkey& monkey) {
                 monkey.seeks = submits;
                 monkey.cardNumber = "110000201601010009";
                 monkey.ends = {"Main_Under_Age_Tips_Dialog"};
             },
         .arrange = [](standin::Device&,
                       standin::Transport& network) { network.server.settings.certification = true; }},
        {.name = "whose gallery takes no photos",
         .level = 20,
         .day = 13,
         .be = [](Monkey& monkey) { monkey.seeks = {"OnEnterDecortaionModel", "OnEnterPhotoMode", "onSave"}; },
         .arrange = [](standin::Device& device, standin::Transport&) { RefusePhotos(device); }},
        {.name = "whose snack bar has all that it needs",
         .level = 40,
         .day = 14,
         .events = {"snack_bar"},
         .be = [](Monkey& monkey) { monkey.ends = {"Main_Snack_Bar_Begin_Dialog"}; },  // it reminds him the next time
         .before = &fillTheSnackBar},
        {.name = "who is told of a newer version", .level = 20, .day = 13, .arrange = &offerAnUpdate},
        {.name = "who hears of a partner's campaign", .level = 20, .day = 23, .events = {"lucky_wheel"}},
        {.name = "who plays with pets",
         .level = 40,
         .be = seeks({"OnSendLike", "OnGoMyPetRoom"}, [visits = 0]() mutable { goToSomePet(visits++); }),
         .before =
             [] {
                 BecomeRich();
                 GivePet();
                 VPetHelper::DecoPetHouse();
             }},
        {.name = "who leads a club, and has missed days", .level = 40, .day = 10, .before = &foundAClub},
        {.name = "who has used up all boosters", .level = 40, .before = [] { hisSave().m3UserData->ClearBoosters(); }},
        {.name = "whose first festival's house comes back", .day = 113, .before = &BecomeRich},
    };
    return all;
}

// ---- beginning there ----

// Whatever else runs would be announced first.
static void keepOnly(const List<std::string>& events, standin::Server& server) {
    Json kept = Json::object();
    for (const std::string& event : events) kept[event] = (*server.settings.calendar)[event];
    *server.settings.calendar = kept;
}

void SituatedGame::BeginAt(int level, int day) {
    std::printf("level %d on day %d\n", level, day);
    standin::DateFestivals(Server(), Clock::Utc().Unix());
    Clock::SetUtc(Clock::Utc().AddDays(day));
    if (level == 1) return;
    EarlierRun([level] {
        Start();
        SamplePlayer::BecomeOneAt(level);
        Pass(5);
    });
}

void SituatedGame::BeginIn(const Situation& situation) {
    if (!situation.events.empty()) keepOnly(situation.events, Server());
    BeginAt(situation.level, situation.day);
    situation.arrange(Device(), Network());
    EarlierRun([&] {
        Start();
        World::Run(5);
        situation.before();
        Pass(5);
    });
    if (!situation.isReinstalled) return;
    Files::SetDataFolder(dataFolder + "/anew");
    Preferences.Reload();
    Secrets.Reload();
}
