// Runs the event that reopens the house of an old festival. A period is announced, opens with a festival chosen for the
// player, is played once its content is here, and ends; then the rooms that he left unfinished are reset.
#pragma once
#include "game/activities/EventNow.h"
#include "game/activities/VEventHelper.h"
#include "game/home/housereturn/VHouseReturnHelper.h"

class VCommonMessageDialog;
class VUpdateTask;

class VHouseReturnLogic : public VLogicBase, public IEventHandle {
public:
    std::string ActivityTag() const override { return VHouseReturnHelper::ActivityTag; }
    bool IsEventRunning() const override { return VHouseReturnHelper::IsEventPlay(); }
    int CurrentEventId() const override;

    static void UpdateHouseReturnData();  // brings the record in line with the calendar
    static bool OpenNewFestival(const std::string& festivalId, const List<int>& roomIds);

private:
    using Dialog = Ref<VGameDialogBase>;

    // ---- VHouseReturnLogic.cpp: the period ----
    void registerEvents() override;
    ON(GameEvents::ActivityStart, e) { onActivity(e.activityTag, "ActivityStart"); }
    ON(GameEvents::ActivityEnd, e) { onActivity(e.activityTag, "ActivityEnd"); }
    ON(GameEvents::ActivityStateUpdated, e) { onActivity(e.activityTag, "ActivityUpdated"); }
    ON(GameEvents::LoginFinished);
    ON(GameEvents::RoomDecoratedMark, e);
    ON(GameEvents::FestivalStateUpdated) { UpdatePreFestivalStartTime(); }
    ON(PopDialogEvents::PopEnterOrExitCondition, e);
    static void onActivity(const std::string& tag, const char* what);
    static void SetHouseReturnState(const EventNow& now);
    static void TryClearHouseReturnData();
    static void UpdatePreFestivalStartTime();

    // its rooms
    ON(GameEvents::NewRoomUnlocked, e) { UpdateRoomReturnFlag(e.roomData.get()); }
    ON(GameEvents::FurDecoPanelClosed, e);
    ON(GameEvents::IAP_PurchaseSuccessFinal, e);
    static void UpdateRoomReturnFlag(Ref<VRoomData> room);

    // its bundles
    ON(GameEvents::ResourceManagerExInitForceDiffed) { PreloadFestivalResource(); }
    ON(GameEvents::ResourceManagerExPreloadReady) { PreloadFestivalResource(); }
    ON(HouseReturnEvents::PreloadHouseReturnFestivalRes) { PreloadFestivalResource(); }
    ON(GameEvents::ActivityBundleLoaded, e);
    ON(GameEvents::UpdateRoomDownloadState, e);
    void PreloadFestivalResource();
    Routine preload(List<std::string> bundles);
    static void OnResourceUpdateChange(const Shared<VUpdateTask>& task, const std::string& errMsg);

    // ---- HouseReturnPrompts.cpp: what it tells the player ----
    ON(HouseReturnEvents::HouseReturnClickMainBtn);
    ON(HouseReturnEvents::CheckJumpHouseReturnFesRoom);
    ON(HouseReturnEvents::UpdateState) { UpdateShowShortcutUiData(); }
    void offerPopUps();
    static Dialog showStart();
    static Dialog ShowMainReturnHouseDialog();
    static void UpdateShowShortcutUiData();
    static void UpdateShowHouseReturnDialogKey();
    Dialog showEndWarning();
    Routine ActiveNoticeUpDateTimer(Ref<VCommonMessageDialog> dialog, std::string format, std::string title);

    // ---- HouseReturnOffers.cpp: what it sells ----
    ON(HouseReturnEvents::ShowHouseReturnCoinPackage);
    ON(HouseReturnEvents::TryAutoShowReturnCoinPackage);
    ON(GameEvents::OnPurchaseSuccessDialogClose, e);
    ON(HouseReturnEvents::ShowHouseReturnFurniturePackage, e) {
        OnTryToShowFurniturePackageDialog(e.closeCallback, e.furnitureId, e.roomId);
    }
    static Dialog ShowFestivalCurrencyCompleteDialog();
    void OnTryToShowFurniturePackageDialog(Callback<> closeCallback, int furnitureId, int roomId);
    static Dialog ShowFurniturePackageDialog(Callback<> closeCallback, int furnitureId, int roomId,
                                             const std::string& popSlot);
    static Dialog TryPopFurniturePackageDialogCallback(const std::string& popSlot);
};
