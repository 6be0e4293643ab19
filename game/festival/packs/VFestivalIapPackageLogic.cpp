#include "game/festival/packs/VFestivalIapPackageLogic.h"

#include "game/activities/chests/VChestUtils.h"
#include "game/festival/FestivalNow.h"
#include "game/festival/packs/FestivalOffers.h"
#include "game/festival/packs/FurniturePacks.h"
#include "game/festival/packs/VFestivalIapPackageHelper.h"
#include "game/festival/packs/VMainFestivalIapPackageDialog.h"
#include "game/festival/packs/VPackageGroupData.h"
#include "game/home/chapters/VRoomChapterHelper.h"
#include "game/network/VGameNetwork.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VTimeUtils.h"
#include "game/shell/popup/OfferNotice.h"
#include "game/shop/ProductFace.h"
#include "game/social/SocialMessages.h"
#include "game/tables/queries/HouseQueries.h"
#include "game/tables/queries/ShopQueries.h"
#include "game/ui/VUIManager.h"

LOGIC(VFestivalIapPackageLogic, 450);

using Dialog = Ref<VGameDialogBase>;

void VFestivalIapPackageLogic::registerEvents() {
    OfferFestivalDialog(this, VPopEvent::festival_iap_group, [](VPopCondition) { return offerPackages(); });
    OfferFestivalDialog(this, VPopEvent::festival_furniture_package,
                        [](VPopCondition occasion) { return TryPopFurniturePackageDialog(NameOf(occasion)); });
    OfferNotice(this, Notice::FurniturePack, [] { return bool(TryPopFurniturePackageDialog("furniture")); });
}

// ---- the larger packs ----
// Also for who holds currency enough: he may want furniture that only comes with a pack.
bool VFestivalIapPackageLogic::OnTryToShowDialog() {
    return PrepareFestivalPack(!VFestivalIapPackageHelper::IsIapGroupPackageSoldOut(), true) && ShowDialog();
}

Dialog VFestivalIapPackageLogic::ShowDialog() {
    const char* name = VFestivalIapPackageHelper::IsSingleGroupPackage() ? "Main_Festival_Iap_Group_Pck_2_Dailog"
                                                                         : "Main_Festival_Iap_Group_Pck_Dailog";
    auto dialog = VUIManager::PushDialogIfNotExist<VMainFestivalIapPackageBase>(
        name, {.bundleName = FestivalNow::CurrentRunningFestival()});
    if (dialog) dialog->Init();
    return dialog;
}

// Opens once in a festival: of the day that is stored only counts that there is one.
Dialog VFestivalIapPackageLogic::offerPackages() {
    const std::string key = Format("festival_iap_group_pop_date_for {0}", FestivalNow::CurrentRunningFestival());
    const bool isOffered = VFestivalIapPackageHelper::IsIapGroupPackageOffered();
    if (Preferences.GetInt(key) != 0 || !PrepareFestivalPack(isOffered, false)) return nullptr;
    Preferences.SetInt(key, VTimeUtils::TimeToDateInt(LocalDate::Now()));
    return ShowDialog();
}

// Whether furniture that comes with a pack can be bought now. With only one of the larger packs any such furniture can.
static bool sells(Row<VTableFestival::Entry> festival, int packId) {
    return std::ranges::any_of(festival->IapGroupId,
                               [packId](int id) { return id == packId || !VTableManager::GetIapStoreByID(id); });
}

void VFestivalIapPackageLogic::On(GameEvents::OpenDialogIfPackageIsOnSale& e) {
    const auto answer = e.callback;
    const bool shows = e.showDialog;
    auto festival = HouseQueries::GetFestivalByFestivalId(FestivalNow::CurrentRunningFestival());
    auto refuse = [&] {
        if (shows) GameUtils::Prompt("TID_CODE_PACK_TIME_OVER");
        answer(false);
    };
    if (e.type == VFurnitureGroupGetWay::festival_iap_group) {
        if (!festival || !VFestivalIapPackageHelper::HaveIapGroupPackage() || !sells(festival, e.packId))
            return refuse();
        answer(!shows || OnTryToShowDialog());
    } else if (e.type == VFurnitureGroupGetWay::furniture_iap_pck) {
        auto room = VRoomChapterHelper::OwnShownRoom();
        const auto packs =
            VFestivalIapPackageHelper::GetCurrentFestivalFurniturePackage(room ? room->entry() : nullptr);
        if (!festival || VFestivalIapPackageHelper::IsFurniturePackageSoldOut(packs)) return refuse();
        answer(!shows || OnTryToShowFurniturePackageDialog({}, FurniturePacks::NONE, FurniturePacks::NONE));
    }
}

// Not the dialog's business: an order may arrive long after that was closed, or after the festival has ended.
void VFestivalIapPackageLogic::TakeBoughtPackage(int productId) {
    for (auto group : VTableManager::GetJigsawPackageGroup().entries) {
        const int index = ShopQueries::GetIndexByIapId(group, productId);
        if (index == -1) continue;
        VUserData::Current()->PackageGroupData->TakeBoughtPackage(group->Id, index);
        SettlePastGroups();
    }
}

void VFestivalIapPackageLogic::On(GameEvents::IAP_PurchaseSuccessFinal& e) {
    TakeBoughtPackage(e.id);
    auto festival = ProductFace::RunningFestival();
    if (festival && (Holds(festival->IapGroupId, e.id) || Holds(festival->FurniturePackageRoom1Id, e.id) ||
                     Holds(festival->FurniturePackageRoom2Id, e.id)))
        Send<GameEvents::FestivalIapPackageStateChanged>();
}

// ---- of furniture ----
bool VFestivalIapPackageLogic::OnTryToShowFurniturePackageDialog(const Callback<>& closeCallback, int furnitureId,
                                                                 int roomId) {
    auto room = VRoomChapterHelper::OwnShownRoom();
    if (roomId == FurniturePacks::NONE && room) roomId = room->id();
    if (PrepareFestivalPack(true, true) &&
        FurniturePacks::Show(ProductFace::RunningFestival(), roomId, furnitureId, closeCallback, "click"))
        return true;
    closeCallback();  // somebody's buttons wait for it
    return false;
}

Dialog VFestivalIapPackageLogic::TryPopFurniturePackageDialog(const std::string& popSlot) {
    if (!FestivalNow::FestivalActive() || !VFestivalIapPackageHelper::IsInCurrentFestivalRoom()) return nullptr;
    auto room = VRoomChapterHelper::OwnShownRoom();
    List<FurniturePacks::Offer> offers;
    for (auto pack : VFestivalIapPackageHelper::GetCurrentFestivalFurniturePackage(room->entry()))
        offers.push_back({pack->Id, pack->Id, Format("festival_furniture_package_popup_for {0}", pack->Id)});
    if (offers.empty() || !PrepareFestivalPack(true, false)) return nullptr;
    return FurniturePacks::ShowDue(ProductFace::RunningFestival(), *room, offers, popSlot);
}

// ---- the groups ----
void VFestivalIapPackageLogic::On(GameEvents::JigsawPackageGroupIsAllClaimed& e) {
    auto festival = HouseQueries::GetFestivalByFestivalId(FestivalNow::CurrentRunningFestival());
    auto group = festival ? VTableManager::GetJigsawPackageGroupByID(festival->JigsawPackageGroupId1) : nullptr;
    e.callback(!group || VUserData::Current()->PackageGroupData->GetGroupData(group->Id)->IsAllClaimed());
}

void VFestivalIapPackageLogic::On(GameEvents::FestivalEnd& e) {
    auto festival = HouseQueries::GetFestivalByFestivalId(e.festivalId);
    if (festival && festival->JigsawPackageGroupId1 != 0)
        VUserData::Current()->PackageGroupData->SetGroupExpired(e.festivalId);
}

// What was free and unlocked when its festival ended comes by mail, however long he was away, and what a late order
// unlocks follows. His record is settled when the server has the mail, so that nothing is lost on the way.
void VFestivalIapPackageLogic::SettlePastGroups() {
    game::model::VPackageGroupData& record = *VUserData::Current()->PackageGroupData;
    for (int id : record.GroupsOfPastFestivals()) {
        const List<int> free = record.GetGroupData(id)->FreePackages();
        for (int index : free) SendMailForPackage(id, index);
        if (free.empty()) record.SettleGroup(id);
    }
}

// Each package has a mail of its own. The server takes a mail with the same key only once, and when its answer was
// lost, more packages may be free at the next try.
void VFestivalIapPackageLogic::SendMailForPackage(int groupId, int index) {
    auto package = VUserData::Current()->PackageGroupData->GetGroupData(groupId)->GetPackage(index);
    VJson::MailContent mail;
    mail.type = "system";
    mail.key = Format("festival_package_{0}_{1}_{2}", groupId, game::model::VPackageGroupData::EndOfFestival(groupId),
                      package->ID());
    if (_mailed.Has(mail.key)) return;
    mail.title = GameUtils::Localization("TID_CODE_INBOX_JIGSAW_TITLE");
    mail.message = GameUtils::Localization("TID_CODE_INBOX_JIGSAW_DESC");
    List<VJson::MailDataReward>& rewards = mail.data.emplace().rewards;
    for (const VChestRewardItem& reward : VChestUtils::GenerateChestItems(package->PackEntry()->PckReward))
        rewards.push_back({reward.ItemEntry->Id, reward.Count});
    _mailed.Add(mail.key);
    auto answered = own([this, groupId, index, key = mail.key](bool isSent) {
        _mailed.Remove(key);
        if (!isSent) return;
        VUserData::Current()->PackageGroupData->TakePackageReward(groupId, index);
        SettlePastGroups();
        Delay(1, [] { Send<GameEvents::MailFetchFromServer>(); });
    });
    VGameNetwork::SendMail(mail, VUserData::Current()->GetUserId(), 0, answered);
}
