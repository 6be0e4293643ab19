#include "game/palace/logic/VPalaceRoomsLogic.h"

#include "engine/view/Arrivals.h"
#include "engine/view/CalmFrame.h"
#include "game/events/Ask.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/palace/VPalaceData.h"
#include "game/palace/VPalaceDialogHelper.h"
#include "game/palace/VPalaceHelper.h"
#include "game/palace/VPalaceRoomHelper.h"
#include "game/palace/dialogs/VMainPalaceRoomDialog.h"
#include "game/playerdata/VUserData.h"
#include "game/resources/VResourceManagerEx.h"
#include "game/room/VFurnitureGroupView.h"
#include "game/shell/maindialog/VMainDialog.h"
#include "game/ui/ProtectScreen.h"
#include "game/ui/VMainWaitingDialog.h"

using Palaces = VPalaceHelper;

LOGIC(VPalaceRoomsLogic, 1000);

static VOwnedHousesData& ownHouses() { return *VUserData::Current()->ownedHouses; }
static bool isInPalaceRoom() { return ownHouses().currentRoom()->IsOfType(VPalaceRoomHelper::PALACE_ROOM_TYPE); }
static bool isInNewestRoom() { return ownHouses().currentRoom() == ownHouses().MainNewRoomData(); }

// ---- entering one ----
void VPalaceRoomsLogic::On(PalaceEvents::ShowPalaceRoom& e) { OnShowRoom(e.RoomId, e.showWaiting, e.onFinish); }

void VPalaceRoomsLogic::On(GameEvents::GameToHome& e) {
    if (!isInPalaceRoom()) return;  // the home takes care of its own
    OnShowRoom(ownHouses().currentRoom()->id(), false, loose([covered = e.onCovered, finished = e.onFinished] {
        covered();
        finished();
    }));
}

void VPalaceRoomsLogic::OnShowRoom(int roomId, bool showWaiting, Callback<> onFinish) {
    if (!ownHouses().getUnlockedRoom(roomId))
        ownHouses().tryUnlockRoom(roomId, true, true);  // the chapter had none yet when it opened for him
    auto room = ownHouses().getUnlockedRoom(roomId);
    if (!room) return onFinish();
    if (!isInPalaceRoom()) Palaces::PalaceData().LastEnterNotPalaceRoomId = ownHouses().currentRoom()->id();
    ownHouses().setCurrentRoom(room->entry());
    Send(BiEvents::VGB_RoomIn::Create(roomId));
    room->tryUnlockFurnitureGroup(true);
    Send<GameEvents::CloseTip>();
    Send<GameEvents::CurrentlyEnterHome>();
    Send<GameEvents::IAP_UpdateSubscriptionStatus>();
    StartRoutine(LoadEnterRoom(roomId, showWaiting, onFinish));
}

static bool arePalaceBundlesReady(int roomId) {
    return VPalaceRoomHelper::IsEventExpired(roomId) || (Palaces::IsCurPalaceResourceDownloadedOrReady(true) &&
                                                         Palaces::IsCollectionResourceDownloadedOrReady(true));
}

static Ref<IMainDialog> pushScreenOf(int roomId) {
    if (VPalaceRoomHelper::IsEventExpired(roomId))
        return VUIManager::PushDialog<VMainDialog>(VMainDialog::TemplateName);
    return VPalaceDialogHelper::PushPalaceDialog<VMainPalaceRoomDialog>(VMainPalaceRoomDialog::TemplateName);
}

Routine VPalaceRoomsLogic::LoadEnterRoom(int roomId, bool showWaiting, Callback<> onFinish) {
    Owed<> isOver(onFinish);
    if (!Ask<GameEvents::ResourceCheckRoomBundlePreloadDone>(roomId) || !arePalaceBundlesReady(roomId)) {
        const Hold waiting = showWaiting ? VMainWaitingDialog::Wait() : Hold();
        auto isLoaded = Shared<bool>::Make(false);
        Send(GameEvents::ResourcePreloadRoomBundle::Create(roomId, loose([isLoaded] { *isLoaded = true; })));
        co_await Until([isLoaded] { return *isLoaded; });
        if (!arePalaceBundlesReady(roomId))
            co_await VResourceManagerEx::PreloadResources(Palaces::GetPreloadResourceBundleNames(), {});
    }
    co_await FrameOfItsOwn();                         // the touch that led here has done enough
    auto room = ownHouses().getUnlockedRoom(roomId);  // a load may have replaced it
    if (!room || ownHouses().currentRoom() != room) co_return;
    const Hold calm = ProtectScreen();  // until it stands, as for the home
    VUIManager::ClearDialogs();
    room->ClearOperatedFurnitureGroupData();
    Log::Info("!!!loading: begin load main dialog");
    const Ref<IMainDialog> screen = _mainDialog = pushScreenOf(roomId);
    const Hold furniture = MoreIsComing(screen.as<VGameDialogBase>()->object);
    co_await FrameOfItsOwn();
    if (!screen || !room) co_return;
    screen->SetRoom(room);
    furniture.End();
    co_await FrameOfItsOwn();
    if (!screen || !room) co_return;
    calm.End();
    Send(GameEvents::ClearRoomCache::Create(roomId));
    screen->EnterMainDialog();
}

void VPalaceRoomsLogic::On(GameEvents::ClearCurrentRoomData&) {
    if (!_mainDialog) return;
    const int roomId = ownHouses().currentRoom()->id();
    ownHouses().currentHouse()->resetCurrentRoom();
    VUserData::Current()->NotifyDataChange();
    OnShowRoom(roomId, false,
               loose([] { Send(PopDialogEvents::PopCondition::Create(VPopCondition::switch_palace_room)); }));
}

// ---- keys in the newest room of the home ----
void VPalaceRoomsLogic::On(PopDialogEvents::PopCondition& e) {
    if (e.condition != VPopCondition::enter_home || !isInNewestRoom()) return;
    GiveKeysOfRoomBefore();
    TryRefershMainRoomKey();
}

// Nothing leads back to that room. The newest one may hold furniture already, out of a pack.
void VPalaceRoomsLogic::GiveKeysOfRoomBefore() {
    VPalaceData& palace = Palaces::PalaceData();
    const int left = palace.KeyData.RoomRemainKeyNum();
    auto isHere = [](int groupId) { return bool(ownHouses().currentRoom()->getFurnitureGroup(groupId)); };
    if (left < 1 || std::ranges::any_of(palace.KeyData.KeyBindFurnitures(), isHere)) return;
    palace.KeyData.RefreshRoomRemainKeyNum(left);
    palace.KeyData.IncreaseKeyNumber(left);
    palace.KeyData.ClearBindFurnitures();
    Send(BiEvents::VGB_Palace_Key_Gain::Create("room", left, palace.KeyData.KeyNum()));
}

void VPalaceRoomsLogic::TryRefershMainRoomKey() {
    if (!Palaces::IsPalaceRunning()) return;
    if (Palaces::HasRefreshRoomKey()) Palaces::SetTotalKeyInRoom();
    constexpr double untilTheRoomStands = 2.5;
    Delay(untilTheRoomStands, [] { Send<PalaceEvents::RefreshPalaceKeyInRoom>(); });
}

// It hears of a group's first look before that is chosen.
void VPalaceRoomsLogic::On(GameEvents::FinishDecorationSelect& e) {
    auto group = e.furnitureGroupView->GetData();
    if (e.confirmed && group && group->selectShowIdInvalid() && isInNewestRoom()) TryRefershMainRoomKey();
}
