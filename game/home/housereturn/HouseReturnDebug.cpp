#include "game/debug/DebugCommands.h"
#include "game/festival/FestivalHouse.h"
#include "game/home/TestRooms.h"
#include "game/home/housereturn/VHouseReturnData.h"
#include "game/home/housereturn/VHouseReturnHelper.h"
#include "game/home/housereturn/VHouseReturnLogic.h"
#include "game/home/housereturn/VMainReturnHouseDialog.h"
#include "game/home/records/VRoomData.h"
#include "game/playerdata/VUserData.h"
#include "game/resources/VResourceManagerEx.h"
#include "game/resources/download/VUpdateTask.h"
#include "game/shop/purchase/VUserIAPData.h"
#include "game/tables/queries/HouseQueries.h"
#include "game/ui/VUIManager.h"

using HouseReturnEvent = VHouseReturnHelper;

static Ref<VMainReturnHouseDialog> findReturnDialog() {
    return VUIManager::FindDialogByName("Main_Return_House_Dialog").as<VMainReturnHouseDialog>();
}

// While a tester looks at a house that comes back, its new pictures show at once.
static void reload(const VAssetBundleName& bundle) {
    VResourceManagerEx::UnloadAsset(bundle, true);
    auto onFailure = [](VLoadResourceStatus, const std::string&) { Log::Info("Festival Res load Failed"); };
    VResourceManagerEx::LoadBundle(bundle, {.m_LoadAssetSuccessCallback = {}, .m_LoadAssetFailureCallback = onFailure});
}

static void reloadWhenFetched(VCommonDebugDialog& dialog) {
    auto fetched = [&dialog](const Shared<VUpdateTask>& task, const std::string&) {
        if (task->Status == VTaskStatus::Done && dialog.IsOpen() && findReturnDialog())
            reload(task->UserData->AssetBundleName);
    };
    dialog.Listen(VResourceManagerEx::ResourceUpdateChange, fetched);
}

// "12,13": rooms of festivals.
static void furnishFestivalRooms(const std::string& typed) {
    if (typed.empty()) return;
    for (const std::string& part : Split(typed, ',')) {
        int roomId = 0;
        if (!TryParse(part, roomId) || roomId <= 0) continue;
        if (FestivalHouse::GetFestivalIdForRoomId(roomId).empty()) return Log::Warning("{0} input error", roomId);
        TestRooms::DebugDecorateWith(roomId, 1);
    }
    const auto state = HouseReturnEvent::Data().State.Untracked();
    if (state == VHouseReturnState::NOTICE || state == VHouseReturnState::OPEN)
        VHouseReturnLogic::UpdateHouseReturnData();
}

// The dialog shows that festival from then on, and a period that is played begins anew with it.
static void chooseFestival(const std::string& festivalId) {
    auto dialog = findReturnDialog();
    if (!dialog) return Log::Error("Main_Return_House_Dialog not open");
    if (festivalId.empty()) return;
    auto festival = HouseQueries::GetFestivalByFestivalId(festivalId);
    if (!festival || festivalId == dialog->FesId()) return Log::Error("not found {0}", festivalId);
    const List<int> rooms = HouseReturnEvent::GetFestivalCanHouseReturnRoomIds(festival);
    if (rooms.empty()) return Log::Error("not houseReturn room {0}", festivalId);
    const std::string before = dialog->FesId();
    dialog->UpdateUi(festivalId, rooms);
    if (!HouseReturnEvent::IsEventPlay()) return Log::Error("not houseReturn play");

    HouseReturnEvent::Data().ResetRooms();
    Send(GameEvents::ResourceChangeFestivalPriority::Create(festivalId));
    if (VResourceManagerEx::CheckAssetLatestStatus(VAssetBundleName(festivalId)) == VResourceStatus::BundleUnuse) {
        VResourceManagerEx::UnloadAsset(VAssetBundleName(before), false);
        VResourceManagerEx::LoadBundle(VAssetBundleName(festivalId));
    }
    HouseReturnEvent::Data().State = VHouseReturnState::OPEN;
    VHouseReturnLogic::OpenNewFestival(festivalId, rooms);
    VHouseReturnLogic::UpdateHouseReturnData();
}

// ---- offers that come again ----
static void forgetPurchases() {
    auto period = HouseReturnEvent::GetCurHouseReturnEntry();
    if (HouseReturnEvent::Data().State == VHouseReturnState::CLOSE || !period) return;
    for (int product : {period->CurrencyPckIapId, period->FurniturePckRoom1OneIapId, period->FurniturePckRoom1PartIapId,
                        period->FurniturePckRoom1AllIapId, period->FurniturePckRoom2OneIapId,
                        period->FurniturePckRoom2PartIapId, period->FurniturePckRoom2AllIapId})
        VUserData::Current()->iapData->RemoveProductBuyInfo(product);
}

static void forgetFurnitureOffers() {
    if (!HouseReturnEvent::IsEventPlay()) return;
    for (auto& [room, packs] : HouseReturnEvent::GetFesFurnitureIapIdMapping())
        for (auto& [shown, sold] : packs) Preferences.Delete(HouseReturnEvent::GetFurniturePackagePanelPopupKey(shown));
}

static void forgetStartOfPeriod(VCommonDebugDialog& dialog) {
    if (!HouseReturnEvent::IsEventOpenOrPlay()) return;
    Preferences.Delete(Format(HouseReturnEvent::PreFestivalStartTimeKey, *HouseReturnEvent::Data().Id));
    if (!Preferences.Has(HouseReturnEvent::PreFesShowHouseReturnDialogKey)) return;
    Preferences.Delete(HouseReturnEvent::PreFesShowHouseReturnDialogKey);
    dialog.SetLine("houseReturn PreFesShowTime", "-1");
}

static const DebugCommands houseReturnCommands(360, [](VCommonDebugDialog& dialog) {
    constexpr auto events = ItemGroup::Group6;
    reloadWhenFetched(dialog);
    std::string& typed = dialog.Keep(std::string());  // rooms, or a festival
    dialog.AddButton("清除复刻货币足够", [] {
        if (HouseReturnEvent::IsEventPlay())
            HouseReturnEvent::Data().ForgetCurrencyEnoughId(HouseReturnEvent::GetCurFestivalId());
    }, events);
    dialog.AddInputField("解锁节日房间(复刻)", Typed(typed), events, {.placeholder = "复刻相关输入(节日房间,分割)"});
    dialog.AddButton("解锁节日房间(复刻)", [&] { furnishFestivalRooms(typed); }, events);
    dialog.AddButton("指定复刻节日", [&] { chooseFestival(typed); }, events);
    dialog.AddButton("清除复刻购买项", &forgetPurchases, events);
    dialog.AddButton("清除复刻礼包家具主动弹出", &forgetFurnitureOffers, events);
    dialog.AddButton("清除复刻主界面弹出", [] { Preferences.Delete(HouseReturnEvent::ShowHouseReturnDialogKey); },
                     events);
    dialog.AddButton("清除复刻记录节日开启时间相关", [&dialog] { forgetStartOfPeriod(dialog); }, events);
});
