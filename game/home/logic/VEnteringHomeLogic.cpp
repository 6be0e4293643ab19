#include "game/home/logic/VEnteringHomeLogic.h"

#include "engine/motion/Tween.h"
#include "engine/scene/Spares.h"
#include "engine/view/Arrivals.h"
#include "engine/view/CalmFrame.h"
#include "game/account/VAccountManager.h"
#include "game/account/login/VMainLoginDialog.h"
#include "game/account/social/VSocialLogicBase.h"
#include "game/events/Ask.h"
#include "game/festival/VFestivalHelper.h"
#include "game/home/logic/VFestivalRoomsLogic.h"
#include "game/home/logic/VHomeRewardsLogic.h"
#include "game/home/logic/VRoomNewsLogic.h"
#include "game/palace/VPalaceRoomHelper.h"
#include "game/playerdata/VUserData.h"
#include "game/room/VRoomView.h"
#include "game/runtime/RoutineExtensions.h"
#include "game/runtime/VGameRuntime.h"
#include "game/shell/maindialog/IMainDialog.h"
#include "game/tables/VGameTableTools.h"
#include "game/ui/ProtectScreen.h"
#include "game/ui/VMainWaitingDialog.h"
#include "game/ui/VUIManager.h"
#include "game/ui/prompt/VCommonPromptLayer.h"

LOGIC(VEnteringHomeLogic, 95);

using namespace GameEvents;
using PopDialogEvents::PopCondition;

namespace {
constexpr int FIRST_ROOM_ID = VOwnedHousesData::FIRST_ROOM_ID;
constexpr const char* KEY_NEW_INSTALL = "New_Install_Load_Package_Room";

// Below the login screen of a log-out lies what the player has left: his home, the story of a guest, even a level.
bool isLoggedOut() { return bool(VMainLoginDialog::OfLogOut()); }

// The login screen stays above the home of a new player until his story begins, and above that of a guest, whose save
// may come late, until he has signed in. Who has to update the game first never comes to play on.
List<std::string> withLoginDialogs(List<std::string> names) {
    names.insert(names.end(), {"Main_Login_Select_Dialog", "Main_Edition_Error_Dialog"});
    const bool isSigningIn = isLoggedOut() && !VSocialLogicBase::IsLoggedIn();
    if (VGameRuntime::IsNewPlayer() || VMainLoginDialog::isLogoutIng() || isSigningIn)
        names.insert(names.end(), {"Main_Login_Dialog", "Main_Festival_Login_Dialog"});
    if (isSigningIn) names.push_back("Main_Mobile_Code_Get_Dialog");
    return names;
}

List<std::string> dialogsKeptAtFirstEntry() {
    List<std::string> names{"Main_Dialog", "Main_Dialog_Lite", "Main_Data_Change_Dialog"};
    constexpr int LAST_TYPE = 7;  // of the pages that a story may show before the home stands
    for (int type = 0; type <= LAST_TYPE; ++type) names.push_back(Format("Main_Story_Type_{0}_Dialog", type));
    return withLoginDialogs(names);
}

VGameHomeLogic& home() { return *VGameRuntime::GetLogic<VGameHomeLogic>(); }
VOwnedHousesData& ownHouses() { return VGameHomeLogic::OwnHouses(); }

int showableRoomId(int roomId) { return Ask<CheckRoomBundleIsReadyForId>(roomId) ? roomId : FIRST_ROOM_ID; }
}  // namespace

// ---- when a save was loaded ----

void VEnteringHomeLogic::On(UserDataLoaded&) {
    // The room on the screen may stay only while it shows the records that the player has now.
    const bool isShown = _hasHomeEverLoaded && _loadedRoom && !_isForceEnterHome &&
                         VAccountManager::Instance()->lastTimeMergeResult() == VRecordMergeResult::UseLocal;
    if (!isShown) home().EndVisit();
    if (!home().IsVisiting()) settleOwnHome();
    leaveRoomThatCannotBeShown();
    if (!isShown) {
        _isForceEnterHome = false;
        _enterHomeCo.Stop();
        if (VUIManager::HasLoginUI() && !isLoggedOut() && !VGameRuntime::IsNewPlayer()) {
            _enterHomeCo = StartRoutine(EnterHomeForFirstTimeCo([] { Send<GameEvents::CheckCountDownFurniture>(); }));
            return;
        }
        if (VUIManager::HasLoginUI()) {
            _enterHomeCo = StartRoutine(EnterHomeInNextFrame());
            return;
        }
        EnterHome({});
    }
    Send<GameEvents::CheckCountDownFurniture>();
}

// A new player's, below the login screen: all that hears of his record has enough to do in one frame.
Routine VEnteringHomeLogic::EnterHomeInNextFrame() {
    co_await FrameOfItsOwn();
    EnterHome({});
    Send<GameEvents::CheckCountDownFurniture>();
}

// Also those that only lacked a level, which he may have reached while he lived elsewhere.
static void unlockRoomsOfTheStory(bool isNews) {
    for (auto room : VTableManager::GetRoom().entries)
        if (room->Type == VGameTableTools::ROOM_TYPE_EVENT || room->Type == VGameTableTools::ROOM_TYPE_MAIN)
            ownHouses().tryUnlockRoom(room->Id, isNews, isNews);
}

// Makes up for what the save has missed: new rooms of an update, and rewards that a crash left unpaid.
void VEnteringHomeLogic::settleOwnHome() {
    VOwnedHousesData& houses = ownHouses();
    if (auto replacement = VPalaceRoomHelper::CheckReplacePlaceRoomData(houses.currentRoom()))
        houses.setCurrentRoom(replacement->entry());
    houses.currentRoom()->tryUnlockNextRoom();
    unlockRoomsOfTheStory(false);
    for (auto room : houses.GetAllUnlockRoomDatas()) room->TryAdjustHouseReturnIapFlag();
    VGameRuntime::GetLogic<VRoomNewsLogic>()->RenewHint();

    if (houses.currentRoom()->id() == FIRST_ROOM_ID && houses.OwnedRoomCount() == 1) {
        _isNewInstallUser = !Preferences.Has(KEY_NEW_INSTALL);
        Preferences.SetInt(KEY_NEW_INSTALL, 1);
    }
    VGameRuntime::GetLogic<VHomeRewardsLogic>()->PayReachedChests();
    VFestivalRoomsLogic::VerifyFestivalData();
}

void VEnteringHomeLogic::leaveRoomThatCannotBeShown() {
    auto room = home().GetRoomData();
    if (VGameHomeLogic::CheckRoomBundleIsReady(room->entry()) &&
        !VFestivalHelper::CheckDeprecatedFestivalRoom(room->id(), nullptr) &&
        (!_isNewInstallUser || room->id() == FIRST_ROOM_ID))
        return;
    _isNewInstallUser = false;
    Send<KickToFirstRoom>();
    if (!ownHouses().getUnlockedRoom(FIRST_ROOM_ID)) ownHouses().forceUnlockRoom(FIRST_ROOM_ID, false, false);
    ownHouses().setFirstRoomAsCurrentOne();
}

// A step a frame, so that the login screen keeps moving. The next load stops it: its room is gone then.
Routine VEnteringHomeLogic::EnterHomeForFirstTimeCo(Callback<> callback) {
    Log::Info("EnterHomeForFirstTimeCo");
    auto room = home().GetRoomData();
    Send(BiEvents::VGB_RoomIn::Create(room->id()));
    co_await NextFrame();
    room->tryUnlockFurnitureGroup(true);
    co_await NextFrame();
    Send<CloseTip>();
    co_await NextFrame();
    Send<CurrentlyEnterHome>();
    co_await NextFrame();
    Send<IAP_UpdateSubscriptionStatus>();
    co_await NextFrame();
    Tween::KillAllBut(VCommonPromptLayer::FlyTweenId);
    co_await NextFrame();
    if (!Ask<ResourceCheckRoomBundlePreloadDone>(room->id())) {
        auto isPreloaded = Shared<bool>::Make(false);
        Send(ResourcePreloadRoomBundle::Create(room->id(), loose([isPreloaded] { *isPreloaded = true; })));
        co_await Until([isPreloaded] { return *isPreloaded; });
    }
    co_await LoadEnterRoomCo(room);
    co_await NextFrame();
    callback();
    _hasHomeEverLoaded = true;
}

Routine VEnteringHomeLogic::LoadEnterRoomCo(Ref<VRoomData> roomData) {
    roomData->ClearOperatedFurnitureGroupData();
    co_await NextFrame();
    Log::Info("!!!loading: begin load main dialog");
    if (auto old = home().GetMainDialog().as<VGameDialogBase>()) old->OnClose();
    RoutineRetWrapper<Ref<VGameDialogBase>> pushed;
    co_await VUIManager::PushDialogAsync(kMainDialog, pushed);
    const Ref<IMainDialog> mainDialog = pushed.ret.as<IMainDialog>();
    home().SetMainDialog(mainDialog);
    const Hold picture = MoreIsComing(pushed.ret->object);  // the login screen stays
    _loadedRoom = roomData;
    co_await NextFrame();
    Log::Info("!!!loading: end load main dialog");
    Log::Info("!!!loading: begin load room");
    Log::Info("LoadEnterRoomCo");
    co_await mainDialog->SetRoomCo(roomData, {});
    KeepSpares();
    co_await NextFrame();
    co_await NextFrame();
    picture.End();
    co_await AllHasCome();
    VUIManager::ClearDialogsExcept(dialogsKeptAtFirstEntry());
    Log::Info("!!!loading: end load room");
    Send(PopCondition::Create(VPopCondition::enter_home));
    Send(ClearRoomCache::Create(roomData->id()));
    co_await NextFrame();
    CheckFirstEnterMain(FirstEntry::RoomStands);
    co_await NextFrame();
    if (mainDialog) mainDialog->EnterMainDialog();
}

// ---- every other time ----

void VEnteringHomeLogic::EnterHome(const Entering& how) {
    _hasHomeEverLoaded = true;
    auto room = home().GetRoomData();
    Send(DebugSetValue::Create("当前房间总家具数量", std::to_string(VGameTableTools::GetFurGroupCount(room->id()))));
    Send(BiEvents::VGB_RoomIn::Create(room->id()));
    room->tryUnlockFurnitureGroup(true);
    Send<CloseTip>();
    Send<CurrentlyEnterHome>();
    Send<IAP_UpdateSubscriptionStatus>();
    Tween::KillAllBut(VCommonPromptLayer::FlyTweenId);

    if (how.showFade) {
        auto whenCovered = own([this, how](Callback<> uncover) {
            how.onCovered();
            loadWhenPreloaded(how, uncover);
        });
        Send(ScreenFade::Create(VScreenFadeType::CURTAIN_FADE, whenCovered, how.onFinished));
    } else {
        loadWhenPreloaded(how, how.onFinished);
    }
    Delay(1, [] { Send<BackToRoom>(); });
}

// Another entry may come before this one's bundles have. The last one then loads the room for all who wait.
void VEnteringHomeLogic::loadWhenPreloaded(const Entering& how, const Callback<>& done) {
    const int roomId = home().GetRoomData()->id();
    const bool isPreloaded = Ask<ResourceCheckRoomBundlePreloadDone>(roomId);
    const int entry = ++_lastEntry;
    _awaited.emplace_back(entry, done, how.showWaiting && !isPreloaded ? VMainWaitingDialog::Wait() : Hold(),
                          how.callBack);
    const Hold screen = ProtectScreen();  // what opens now would be closed with the home that he leaves
    Callback<> load = own([this, entry, reason = how.reason, screen] {
        screen.End();  // the load has one of its own
        if (entry == _lastEntry) std::exchange(_loading, StartRoutine(LoadEnterRoom(entry, reason))).Stop();
    });
    if (isPreloaded) return load();
    auto preloaded = [load] { RoutineExtensions::Execute(FrameOfItsOwn(), load); };  // a bundle took this frame
    Send(ResourcePreloadRoomBundle::Create(roomId, loose(preloaded)));
}

// Where he may go next: home from a level, to his newest room, to that of the festival. A new player soon gets the
// other main dialog.
void VEnteringHomeLogic::KeepSpares() {
    Set<std::string> templates{"Dialogs/Main_Dialog"};
    if (VGameRuntime::IsNewPlayer()) templates.Add("Dialogs/Main_Dialog_Lite");
    List<Ref<VRoomData>> rooms{home().GetRoomData()};
    if (!home().IsVisiting()) {
        const int festivalRoom =
            VFestivalHelper::GetFestivalLastUnlockRoomId(VFestivalHelper::CurrentRunningFestival());
        rooms.push_back(ownHouses().MainNewRoomData());
        rooms.push_back(ownHouses().getUnlockedRoom(festivalRoom));
    }
    for (auto& room : rooms)
        for (const std::string& name : room ? VRoomView::TemplatesOf(*room) : List<std::string>()) templates.Add(name);
    Spares::Keep("home", {templates.begin(), templates.end()});
}

// Another save may call the player home out of a level, which would go on unseen.
static void endLevel() {
    Send<EraseEndGame>();
    Send(PauseMusic::Create(false, VWhereSwitchMusic::game));
}

// With a window the home comes in several frames. Until it stands the player sees what he saw, and nothing else opens:
// an answer of the server may bring a save, and with it the login's dialogs.
Routine VEnteringHomeLogic::LoadEnterRoom(int entry, std::string reason) {
    _entryOnScreen = entry;
    std::list<Awaited> answered;
    const Hold hasFailed(own([this, entry] { takeWhoWaitFor(entry); }));  // the curtain opens all the same
    const Hold screen = ProtectScreen();
    const Ref<VRoomData> roomData = home().GetRoomData();
    if (Ask<IsInGame>()) endLevel();
    VUIManager::ClearDialogsExcept(withLoginDialogs({}));
    roomData->ClearOperatedFurnitureGroupData();
    Log::Info("!!!loading: begin load main dialog");
    auto dialog = VUIManager::PushDialog<VGameDialogBase>(kMainDialog);
    const Hold room = MoreIsComing(dialog->object);
    const Ref<IMainDialog> mainDialog = dialog.as<IMainDialog>();
    home().SetMainDialog(mainDialog);
    _loadedRoom = roomData;
    Log::Info("!!!loading: end load main dialog");
    for (int frames = 3; frames > 0; --frames) {  // the main dialog starts, and gets its buttons
        co_await FrameOfItsOwn();
        if (!mainDialog || !roomData) co_return;
    }
    Log::Info("!!!loading: begin load room");
    auto view = mainDialog->SetRoom(roomData);
    room.End();
    KeepSpares();
    Log::Info("!!!loading: end load room");
    co_await FrameOfItsOwn();
    if (!mainDialog || !roomData) co_return;

    screen.End();
    Send(PopCondition::CreateEnterHome(reason));
    Send(ClearRoomCache::Create(roomData->id()));
    Send<GameEvents::CheckCountDownFurniture>();
    CheckFirstEnterMain(FirstEntry::RoomStands);
    mainDialog->EnterMainDialog();

    if (!home().IsVisiting()) {
        VRoomNewsLogic::WithdrawModelDot(*roomData);
        unlockRoomsOfTheStory(true);
    }
    answered = takeWhoWaitFor(entry);
    for (Awaited& awaited : answered) {
        awaited.isBuilt(view);
        awaited.waiting.End();
    }
}

// Nobody when another entry has taken this one's place on the screen: they wait for that one.
std::list<VEnteringHomeLogic::Awaited> VEnteringHomeLogic::takeWhoWaitFor(int entry) {
    std::list<Awaited> taken;
    if (entry != _entryOnScreen) return taken;
    const auto later = std::ranges::find_if(_awaited, [&](const Awaited& one) { return one.entry > entry; });
    taken.splice(taken.end(), _awaited, _awaited.begin(), later);
    return taken;
}

void VEnteringHomeLogic::CheckFirstEnterMain(FirstEntry step) {
    if (_firstEntry == FirstEntry::Told || _firstEntry == step) return;
    const bool isLast = _firstEntry != FirstEntry::Awaited;
    _firstEntry = isLast ? FirstEntry::Told : step;
    if (isLast) Send<FirstEnterMain>();
}

// ---- who asks for it ----

void VEnteringHomeLogic::EnterOwnHome(const Entering& how) {
    home().EndVisit();
    EnterHome(how);
}

void VEnteringHomeLogic::EnterOwnRoom(Row<VTableRoom::Entry> room, const Entering& how) {
    home().EndVisit();
    ownHouses().setCurrentRoom(room);
    EnterHome(how);
}

void VEnteringHomeLogic::EnterFriendsHome(VGameHomeLogic::Visit visit, const Entering& how) {
    home().BeginVisit(std::move(visit));
    EnterHome(how);
}

void VEnteringHomeLogic::On(GameToHome& e) {
    if (home().GetRoomData()->IsOfType(VGameTableTools::ROOM_TYPE_PALACE)) return;  // its map takes over
    auto unlockWhatTheLevelOpened = own([](Ref<VRoomView> view) {
        if (!view || !view->RoomData() || home().IsVisiting()) return;
        Send<ForceCheckFestivalRoom>();
        view->RoomData()->tryUnlockNextRoom();
    });
    EnterHome({.callBack = unlockWhatTheLevelOpened,
               .showWaiting = e.showWaiting,
               .showFade = e.showFade,
               .onCovered = e.onCovered,
               .onFinished = e.onFinished});
}

void VEnteringHomeLogic::On(GoToRoomForId& e) {
    auto room = VTableManager::GetRoomByID(e.roomId);
    auto houses = home().GetOwnedHousesData();
    if (!room || !houses) return;
    houses->setCurrentRoom(room);
    auto done = loose([onFinished = e.onFinished, blockPopDialog = e.blockPopDialog] {
        onFinished();
        Send(PopCondition::CreateSwitchHome(blockPopDialog));
    });
    EnterHome({.callBack = e.onLoadFinished,
               .showWaiting = e.showWaiting,
               .showFade = e.showFade,
               .onCovered = e.onCovered,
               .onFinished = done,
               .reason = e.enterHomeReason});
}

void VEnteringHomeLogic::On(BackToCurRoom& e) {
    auto current = home().GetRoomData();
    auto room = current ? VTableManager::GetRoomByID(showableRoomId(current->id())) : nullptr;
    if (!room) return e.finishCallBack(false);
    home().GetOwnedHousesData()->setCurrentRoom(room);
    auto done = loose([finishCallBack = e.finishCallBack, popSwitchRoom = e.popSwitchRoom] {
        finishCallBack(true);
        if (popSwitchRoom) Send(PopCondition::Create(VPopCondition::switch_room));
    });
    EnterHome({.callBack = e.onLoadFinished, .showWaiting = e.showWaiting, .onFinished = done});
}

void VEnteringHomeLogic::On(BackToMainRoom&) {
    if (auto room = ownHouses().MainNewRoomData()) Send(GoToRoomForId::Create(showableRoomId(room->id())));
}

void VEnteringHomeLogic::On(ClearCurrentRoomData&) {
    if (!home().GetMainDialog()) return;
    ownHouses().currentHouse()->resetCurrentRoom();
    EnterHome({});
}
