#include "game/home/logic/VRoomNewsLogic.h"

#include "engine/scene/Application.h"
#include "game/activities/weekly/VChallengeHelper.h"
#include "game/ads/VAdInterClosedEvent.h"
#include "game/ads/VAdLogic.h"
#include "game/events/Ask.h"
#include "game/festival/VFestivalHelper.h"
#include "game/home/chapters/VRoomChapterHelper.h"
#include "game/home/logic/VGameHomeLogic.h"
#include "game/match3/game/VEraseRuntimeData.h"
#include "game/playerdata/VUserData.h"
#include "game/playerdata/VValueKeyData.h"
#include "game/room/RoomPictures.h"
#include "game/room/dialogs/VMainAllCompleteDialog.h"
#include "game/room/dialogs/VMainBlueprintDialog.h"
#include "game/room/dialogs/VMainNewRoomDialog.h"
#include "game/room/dialogs/VMainRoomShowNameDialog.h"
#include "game/room/list/VMainRoomListDialog.h"
#include "game/runtime/VGameRuntime.h"
#include "game/shell/maindialog/VMainDialog.h"
#include "game/shell/popup/OfferNotice.h"
#include "game/shell/popup/OfferPopDialog.h"
#include "game/shell/popup/VPopDialogLogic.h"
#include "game/story/VIntroManager.h"
#include "game/tables/VGameTableTools.h"
#include "game/ui/VUIManager.h"

LOGIC(VRoomNewsLogic, 110);

namespace {
using Tools = VGameTableTools;
using Dialog = Ref<VGameDialogBase>;

std::string CurrentVerRoomInfo() {
    return Format(VRoomNewsLogic::VAL_LATEST_VER_ROOM_INFO, VGameConfig::NativeVersion, Tools::GetLatestRoom()->Id);
}

void RecordLatestRoom(int preLatestRoom) {
    Log::Info("RecordLatestRoom: {0}, pre: {1}", CurrentVerRoomInfo(), preLatestRoom);
    Preferences.SetString(VRoomNewsLogic::KEY_LATEST_VER_ROOM_INFO, CurrentVerRoomInfo());
    Preferences.SetInt(VRoomNewsLogic::KEY_LATEST_ROOM, Tools::GetLatestRoom()->Id);
    Preferences.SetInt(VRoomNewsLogic::KEY_PRE_LATEST_ROOM, preLatestRoom);
    Preferences.Save();
}

bool isIntroDownloaded(int previousRoomId, int nextRoomId) {
    return Ask<GameEvents::CheckRoomBundleIsReadyForId>(nextRoomId) &&
           VMainAllCompleteDialog::CanLeadToRoom(previousRoomId);
}

bool isIn(int roomId) {
    auto room = VRoomChapterHelper::OwnShownRoom();
    return room && room->id() == roomId;
}

Dialog showNewRoom(int roomId) {
    auto dialog = VUIManager::PushDialog<VMainNewRoomDialog>("Main_New_Room_Dialog");
    dialog->Initialize(roomId);
    return dialog;
}
}  // namespace

void VRoomNewsLogic::registerEvents() {
    _newRoomHint.load();
    Listen<GameEvents::AnotherPlayer>([this](auto&) {
        _newRoomHint.load();
        const int room = _newRoomHint.getNewRoomIdInRoomListDialog();
        if (!VGameHomeLogic::OwnHouses().getUnlockedRoom(room))
            _newRoomHint.enterRoom(room);  // his other phone's save is not so far
    });
    offerPopUps();
}

void VRoomNewsLogic::offerPopUps() {
    OfferPopDialog(this, VPopEvent::blueprint, showBlueprint);
    OfferPopDialog(this, VPopEvent::new_room_intro, []() -> Dialog {
        return NeedNewRoomIntro() ? VMainAllCompleteDialog::ShowForRoomAllFinishAndGo() : nullptr;
    });
    OfferPopDialog(this, VPopEvent::unlock_event_room, [this] {
        _isEventRoomPopCondition = false;
        auto roomId = std::exchange(_unlockRoomId, std::nullopt);
        return roomId ? showNewRoom(*roomId) : nullptr;
    });
    OfferPopDialog(this, VPopEvent::festival_room_tips, []() -> Dialog {
        auto home = VUIManager::GetTop().as<VMainDialog>();
        return home ? home->CheckShowFestivalTips() : nullptr;
    });
    OfferPopDialog(this, VPopEvent::show_room_name, [this]() -> Dialog {
        DelayCheckShowRoomName();
        return nullptr;
    });

    auto showNameAfterAdvert = [this] {
        if (std::exchange(_shouldCheckShowRoomName, false)) DelayCheckShowRoomName();
    };
    Listen<VelSDK::Ad::VAdInterClosedEvent>([showNameAfterAdvert](auto&) { showNameAfterAdvert(); });
    // Some adverts lead out of the game and never say that they have closed. The name waits until he is back.
    Listen(Application::paused, [showNameAfterAdvert](bool isPaused) {
        if (isPaused) showNameAfterAdvert();
    });
}

// ---- the dot that leads to a new room: no dialog may have told of it ----

void VRoomNewsLogic::On(GameEvents::NewRoomUnlocked& e) {
    const VRoomData& room = *e.roomData;
    const bool isFirst = VGameHomeLogic::OwnHouses().OwnedRoomCount() == 1;  // he stands in it
    const bool isInList = !room.IsOfType(Tools::ROOM_TYPE_PALACE) && !room.IsOfType(Tools::ROOM_TYPE_PET);
    if (isInList && !isFirst) _newRoomHint.unlockANewRoom(room.id());
}

void VRoomNewsLogic::RenewHint() {
    CheckClearFestivalNewRoomHint();
    hintAtUntouchedRoom();
}

void VRoomNewsLogic::CheckClearFestivalNewRoomHint() {
    const int roomId = _newRoomHint.getNewRoomIdInRoomListDialog();
    if (_newRoomHint.shouldShowHintInRoomListDialog() && VFestivalHelper::CheckDeprecatedFestivalRoom(roomId, nullptr))
        _newRoomHint.enterRoom(roomId);
}

void VRoomNewsLogic::hintAtUntouchedRoom() {
    auto newest = VGameHomeLogic::OwnHouses().MainNewRoomData();
    const bool isUntouched =
        newest && newest != VGameHomeLogic::OwnHouses().currentRoom() && newest->FurnitureOwnedCount() == 0;
    if (isUntouched && _newRoomHint.getNewRoomIdInRoomListDialog() != newest->id())
        _newRoomHint.unlockANewRoom(newest->id());
}

void VRoomNewsLogic::On(GameEvents::VGH_EnterMainRoomChapterDialog& e) {
    _newRoomHint.enterRoomList();
    auto house = VOwnedHousesData::getHouseContainingRoom(VTableManager::GetRoomByID(e.roomId));
    VUIManager::PushDialog<VMainRoomListDialog>("Main_New_Room_Chapter_Dialog")->Init(house ? house->Id : -1, e.roomId);
}

// ---- the dot at decoration mode: the second room of the first house teaches the model that is there ----

void VRoomNewsLogic::On(GameEvents::RoomFirstDecoration& e) {
    auto firstHouse = First(VOwnedHousesData::sortedEntries());
    const bool isTaught = VIntroManager::IsGroupFinished(VIntroGroup::IntroRoomModelAndBlueprint);
    if (firstHouse && e.data->id() == firstHouse->Room[1] && !isTaught) showModelDot(true);
}

void VRoomNewsLogic::WithdrawModelDot(const VRoomData& enteredRoom) {
    auto houses = VOwnedHousesData::sortedEntries();
    if (houses.Has(1) && enteredRoom.houseData()->id() == houses[1]->Id) showModelDot(false);
}

void VRoomNewsLogic::showModelDot(bool isShown) {
    auto screen = VGameRuntime::GetLogic<VGameHomeLogic>()->GetMainDialog();
    if (!screen) return;
    VUserData::Current()->ValueKeyData->SetValue(VValueKeyData::KeyConst::KeyDecorationModel, isShown);
    screen->UpdateDecorationModelRedPoint();
}

// ---- the name of the room: now or never, not before the login's windows, and not to who has only one ----

void VRoomNewsLogic::DelayCheckShowRoomName() {
    Delay(0.25, [this] { CheckShowRoomName(); });
}

void VRoomNewsLogic::CheckShowRoomName() {
    _shouldCheckShowRoomName = VAdLogic::ShowingAd();
    const bool mayOpen = IsHomeCalm() && !VPopDialogLogic::IsLoginRunDue();
    if (!mayOpen || VGameHomeLogic::OwnHouses().OwnedRoomCount() < 2) return;
    if (auto banner = VUIManager::PushDialogIfNotExist<VMainRoomShowNameDialog>("Main_Room_Show_Name_Dialog"))
        banner->Init();
}

Dialog VRoomNewsLogic::showBlueprint() {
    auto room =
        VGameRuntime::GetLogic<VGameHomeLogic>()->GetMainDialog() ? VRoomChapterHelper::OwnShownRoom() : nullptr;
    if (!room || room->id() == VOwnedHousesData::FIRST_ROOM_ID || !room->NeedDisplayBlueprint()) return nullptr;
    const std::string drawing = LoadBlueprintPicture(room->entry(), 0);
    const std::string dream = LoadBlueprintPicture(room->entry(), 1);
    if (drawing.empty() || dream.empty()) return nullptr;
    room->MarkBlueprintDisplayed();
    auto dialog = VUIManager::PushDialog<VMainBlueprintDialog>("Main_Blueprint_Dialog");
    dialog->Init(drawing, dream);
    return dialog;
}

// ---- further rooms ----

// Once after an update that has brought rooms, for who had finished all and has not begun the next. It also notes the
// newest room, unless the intro has to wait.
bool VRoomNewsLogic::NeedNewRoomIntro() {
    const std::string recorded = Preferences.GetString(KEY_LATEST_VER_ROOM_INFO);
    if (recorded == CurrentVerRoomInfo()) return false;
    if (recorded.empty()) {
        RecordLatestRoom(Tools::GetLatestRoom()->Id);
        return false;
    }
    auto previousRow = VTableManager::GetRoomByID(Preferences.GetInt(KEY_LATEST_ROOM));
    if (!previousRow) return false;
    auto previous = VGameHomeLogic::OwnHouses().getUnlockedRoom(previousRow);
    auto next = VGameHomeLogic::OwnHouses().getUnlockedRoom(previousRow->NextRoom);
    const bool isDue = previous && previous->allDecorated() && next && next->NeedDisplayBlueprint();
    if (isDue && (isIn(previous->id()) || isIn(next->id()) || !isIntroDownloaded(previous->id(), next->id())))
        return false;  // another time
    RecordLatestRoom(previousRow->Id);
    return isDue;
}

void VRoomNewsLogic::On(GameEvents::AllDecorationAnimFinished& e) {
    auto opened = VGameHomeLogic::OwnHouses().getUnlockedRoom(Tools::GetRoomUnlockNextRoomEntry(e.roomId));
    if (!opened || !opened->IsOfType(Tools::ROOM_TYPE_EVENT) || opened->id() == VChallengeHelper::EVENT_ROOM_ID)
        return;  // a story tells of that one
    if (_isEventRoomPopCondition)
        _unlockRoomId = opened->id();
    else
        Delay(2, [roomId = opened->id()] { showNewRoom(roomId); });
}

void VRoomNewsLogic::On(GameEvents::EraseExitGame& e) {
    using VMatch3::VGameMode;
    if (e.runtime && (e.runtime->gameMode == VGameMode::NORMAL || e.runtime->gameMode == VGameMode::MASTER))
        _isEventRoomPopCondition = true;
}

// Then a new event room shows at once again: after a won level when its dialogs begin, after a lost one when they end.
void VRoomNewsLogic::On(PopDialogEvents::PopEnterOrExitCondition& e) {
    if (e.condition == VPopCondition::m3_pass || (e.condition == VPopCondition::m3_fail && !e.isEnter))
        _isEventRoomPopCondition = false;
}
