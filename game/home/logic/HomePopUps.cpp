// What the home shows unasked: the name of the room, its blueprint, and the news of further rooms.
#include "engine/scene/Application.h"
#include "game/ads/VAdInterClosedEvent.h"
#include "game/ads/VAdLogic.h"
#include "game/events/Ask.h"
#include "game/home/logic/VGameHomeLogic.h"
#include "game/match3/game/VEraseRuntimeData.h"
#include "game/playerdata/VUserData.h"
#include "game/resources/VResourceManagerEx.h"
#include "game/room/RoomPictures.h"
#include "game/room/dialogs/VMainAllCompleteDialog.h"
#include "game/room/dialogs/VMainBlueprintDialog.h"
#include "game/room/dialogs/VMainNewRoomDialog.h"
#include "game/room/dialogs/VMainRoomShowNameDialog.h"
#include "game/room/list/VMainRoomListDialog.h"
#include "game/runtime/VGameRuntime.h"
#include "game/runtime/VTimeUtils.h"
#include "game/shell/maindialog/VMainDialog.h"
#include "game/shell/popup/OfferNotice.h"
#include "game/shell/popup/OfferPopDialog.h"
#include "game/tables/VGameTableTools.h"
#include "game/ui/VUIManager.h"

namespace {
using Tools = VGameTableTools;
using Dialog = Ref<VGameDialogBase>;

// The newest room that the installed version knew of, to see what an update has brought.
constexpr const char* KEY_LATEST_VER_ROOM_INFO = "LATEST_VER_ROOM_INFO";
constexpr const char* VAL_LATEST_VER_ROOM_INFO = "NativeVer:{0},Room:{1}";
constexpr const char* KEY_LATEST_ROOM = "LATEST_ROOM";
constexpr const char* KEY_PRE_LATEST_ROOM = "PRE_LATEST_ROOM";
constexpr const char* KEY_SHOW_ANDROID_DEVICE_ID_TIPS = "show_android_device_id_tips";

std::string CurrentVerRoomInfo() {
    return Format(VAL_LATEST_VER_ROOM_INFO, VGameConfig::NativeVersion, Tools::GetLatestRoom()->Id);
}

void RecordLatestRoom(int preLatestRoom) {
    Log::Info("RecordLatestRoom: {0}, pre: {1}", CurrentVerRoomInfo(), preLatestRoom);
    Preferences.SetString(KEY_LATEST_VER_ROOM_INFO, CurrentVerRoomInfo());
    Preferences.SetInt(KEY_LATEST_ROOM, Tools::GetLatestRoom()->Id);
    Preferences.SetInt(KEY_PRE_LATEST_ROOM, preLatestRoom);
    Preferences.Save();
}

bool isIntroDownloaded(int previousRoomId, int nextRoomId) {
    return Ask<GameEvents::CheckRoomBundleIsReadyForId>(nextRoomId) &&
           Ask<GameEvents::CheckRoomBundleIsReadyForId>(previousRoomId) &&
           VResourceManagerEx::IsLatestReady(
               VAssetBundleName(VResourceManager::GetRoomHouseABName(VTableManager::GetRoomByID(previousRoomId)))) &&
           VResourceManagerEx::IsLatestReady(VAssetBundleName("character_common"));
}

Dialog showNewRoom(int roomId) {
    auto dialog = VUIManager::PushDialog<VMainNewRoomDialog>("Main_New_Room_Dialog");
    dialog->Initialize(roomId);
    return dialog;
}

// An id that the app made up is lost with the app, and the account with it: once a day until he has a picture of it.
Dialog showDeviceId() {
    constexpr int FROM_LEVEL = 100;
    auto player = VUserData::Current();
    if (!player || player->GetUserId().empty() || player->GetLevel() < FROM_LEVEL) return nullptr;
    if (!Preferences.Has("android_generate_uuid")) return nullptr;
    const int lastDay = Preferences.GetInt(KEY_SHOW_ANDROID_DEVICE_ID_TIPS, -1);
    const int today = VTimeUtils::TimeToDateInt(LocalDate::Now());
    Log::Info("device_id_tips recordDayInt: {0} curDayInt:{1}", lastDay, today);
    if (lastDay == today || Preferences.GetInt("VMainAndroidDeviceIDDialog_photo_saved") == 1) return nullptr;
    Dialog dialog = VUIManager::PushDialog<VGameDialogBase>("Main_Android_Device_ID_Dialog");
    Preferences.SetInt(KEY_SHOW_ANDROID_DEVICE_ID_TIPS, today);
    return dialog;
}
}  // namespace

void VGameHomeLogic::offerPopUps() {
    OfferPopDialog(this, VPopEvent::blueprint, [this] { return showBlueprint(); });
    OfferPopDialog(this, VPopEvent::device_id_tips, showDeviceId);
    OfferPopDialog(this, VPopEvent::new_room_intro, [this]() -> Dialog {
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
    OfferNotice(this, Notice::RoomProgress, [this] { return ShowRoomProgress(); });

    auto checkNameAgain = [this] {
        if (std::exchange(_shouldCheckShowRoomName, false)) DelayCheckShowRoomName();
    };
    Listen<VelSDK::Ad::VAdInterClosedEvent>([checkNameAgain](auto&) { checkNameAgain(); });
    Listen(Application::paused, [checkNameAgain](bool isPaused) {
        if (isPaused) checkNameAgain();
    });
}

// ---- the dot that leads to a new room: no dialog may have told of it ----

void VGameHomeLogic::On(GameEvents::NewRoomUnlocked& e) {
    KeepSpares();
    const VRoomData& room = *e.roomData;
    const bool isFirst = ownHouses().OwnedRoomCount() == 1;  // he stands in it
    const bool isInList = !room.IsOfType(Tools::ROOM_TYPE_PALACE) && !room.IsOfType(Tools::ROOM_TYPE_PET);
    if (isInList && !isFirst) _newRoomHint.unlockANewRoom(room.id());
}

void VGameHomeLogic::hintAtUntouchedRoom() {
    auto newest = ownHouses().MainNewRoomData();
    const bool isUntouched = newest && newest != ownHouses().currentRoom() && newest->FurnitureOwnedCount() == 0;
    if (isUntouched && _newRoomHint.getNewRoomIdInRoomListDialog() != newest->id())
        _newRoomHint.unlockANewRoom(newest->id());
}

void VGameHomeLogic::On(GameEvents::VGH_EnterMainRoomChapterDialog& e) {
    _newRoomHint.enterRoomList();
    auto house = VOwnedHousesData::getHouseContainingRoom(VTableManager::GetRoomByID(e.roomId));
    VUIManager::PushDialog<VMainRoomListDialog>("Main_New_Room_Chapter_Dialog")->Init(house ? house->Id : -1, e.roomId);
}

// ---- the name of the room: now or never, and not to who has only one ----

void VGameHomeLogic::DelayCheckShowRoomName() {
    Delay(0.25, [this] { CheckShowRoomName(); });
}

void VGameHomeLogic::CheckShowRoomName() {
    _shouldCheckShowRoomName = VAdLogic::ShowingAd;
    if (!IsHomeCalm() || ownHouses().OwnedRoomCount() < 2) return;
    if (auto banner = VUIManager::PushDialogIfNotExist<VMainRoomShowNameDialog>("Main_Room_Show_Name_Dialog"))
        banner->Init();
}

Dialog VGameHomeLogic::showBlueprint() const {
    auto room = _mainDialog && _isInOwnHome ? GetRoomData() : nullptr;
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

// Once after an update that has brought rooms, for who had finished all and has not begun the next.
bool VGameHomeLogic::NeedNewRoomIntro() const {
    const std::string recorded = Preferences.GetString(KEY_LATEST_VER_ROOM_INFO);
    if (recorded == CurrentVerRoomInfo()) return false;
    if (recorded.empty()) {
        RecordLatestRoom(Tools::GetLatestRoom()->Id);
        return false;
    }
    auto previousRow = VTableManager::GetRoomByID(Preferences.GetInt(KEY_LATEST_ROOM));
    if (!previousRow) return false;
    auto previous = ownHouses().getUnlockedRoom(previousRow);
    auto next = ownHouses().getUnlockedRoom(previousRow->NextRoom);
    const bool isDue = previous && previous->allDecorated() && next && next->NeedDisplayBlueprint();
    if (isDue && (IsInRoom(previous->id()) || IsInRoom(next->id()) || !isIntroDownloaded(previous->id(), next->id())))
        return false;  // another time
    RecordLatestRoom(previousRow->Id);
    return isDue;
}

void VGameHomeLogic::On(GameEvents::AllDecorationAnimFinished& e) {
    constexpr int FIRST_EVENT_ROOM_ID = 1001;  // a story tells of it
    auto opened = ownHouses().getUnlockedRoom(Tools::GetRoomUnlockNextRoomEntry(e.roomId));
    if (!opened || !opened->IsOfType(Tools::ROOM_TYPE_EVENT) || opened->id() == FIRST_EVENT_ROOM_ID) return;
    if (_isEventRoomPopCondition)
        _unlockRoomId = opened->id();
    else
        Delay(2, [roomId = opened->id()] { showNewRoom(roomId); });
}

void VGameHomeLogic::On(GameEvents::EraseExitGame& e) {
    using VMatch3::VGameMode;
    if (e.runtime && (e.runtime->gameMode == VGameMode::NORMAL || e.runtime->gameMode == VGameMode::MASTER))
        _isEventRoomPopCondition = true;
}

void VGameHomeLogic::On(PopDialogEvents::PopEnterOrExitCondition& e) {
    if (e.condition == VPopCondition::m3_pass || (e.condition == VPopCondition::m3_fail && !e.isEnter))
        _isEventRoomPopCondition = false;
}
