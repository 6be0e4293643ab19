#include "game/festival/VMainFestivalDetailDialog.h"

#include "game/activities/wheels/VGiftWheelHelper.h"
#include "game/events/Ask.h"
#include "game/festival/EnoughCurrency.h"
#include "game/festival/FestivalCurrencyName.h"
#include "game/festival/GoToFestivalRoom.h"
#include "game/festival/VFestivalHelper.h"
#include "game/festival/packs/VFestivalCurrencyHelper.h"
#include "game/home/chapters/VRoomChapterHelper.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/playerdata/ItemKind.h"
#include "game/playerdata/VUserData.h"
#include "game/playerdata/VUserDataUtils.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VGameRuntime.h"
#include "game/shell/maindialog/VGameStartButton.h"
#include "game/shop/VMainShopDialog.h"
#include "game/tables/queries/ShopQueries.h"
#include "game/ui/VUIManager.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainFestivalDetailDialog, "VMainFestivalDetailDialog");

using Helper = VFestivalHelper;
static Row<VTableFestival::Entry> festivalOf(const std::string& id) {
    return HouseQueries::GetFestivalByFestivalId(id);
}

void VMainFestivalDetailDialog::Init() {
    Helper::RecordDetailDialogOpen();
    _festivalId = Helper::CurrentRunningFestival();
    Festival festival = festivalOf(_festivalId);
    if (!festival) return OnClose();
    Send<GameEvents::ForceCheckFestivalRoom>();  // opens the rooms that are due: the dialog leads there
    showTexts(festival);
    showEntries(festival);
    UpdateCountdown();
    Repeat(1, [this] { UpdateCountdown(); });
    giveFirstTimeGift(festival);
    PlayOpenAnimation();
}

void VMainFestivalDetailDialog::showTexts(Festival festival) {
    if (TextTitle) VLocalizeLabel::SetText(TextTitle, festival->Title);
    VLocalizeLabel::SetText(TextDescription, festival->Desc);
    auto house = VTableManager::GetHouseByID(festival->FestivalHouseId);
    if (TextHouseDesc && house)
        VLocalizeLabel::SetText(TextHouseDesc, "TID_CODE_FESTIVAL_DETAILS_ROOM_DESC",
                                GameUtils::Localization(house->Title));
    const std::string currency = FestivalCurrencyName(_festivalId);
    if (currency.empty()) return;
    if (textCurrencyDesc) VLocalizeLabel::SetText(textCurrencyDesc, "TID_CODE_FESTIVAL_DETAILS_LEVEL_DESC", currency);
    if (StartGameEntryTitle) VLocalizeLabel::SetText(StartGameEntryTitle, "TID_UI_MORE_CANDIES", currency);
    if (StartGameEntryDescription)
        VLocalizeLabel::SetText(StartGameEntryDescription, "TID_CODE_MORE_CANDIES_DESC_2", currency);
}

// ---- the ways that lead on ----
bool VMainFestivalDetailDialog::HasPackToSell(Festival festival) const {
    if (festival->JigsawPackageGroupId1 >= 1) return !Ask<GameEvents::JigsawPackageGroupIsAllClaimed>();
    if (!VFestivalCurrencyHelper::HaveFestivalCurrencyPackage())
        Log::Error("VMainFestivalCurrencyPackageDialog: CurrencyPackageId is null for entry '{0}'!", _festivalId);
    return VFestivalCurrencyHelper::IsFestivalCurrencyOnSale();
}

void VMainFestivalDetailDialog::showEntries(Festival festival) {
    if (SalePackNormalButton && SalePackFinishShow) {
        SalePackNormalButton->SetActive(HasPackToSell(festival));
        SalePackFinishShow->SetActive(!SalePackNormalButton->ActiveItself());
    }
    if (StartGameNormalButton && StartGameFinishButton) {
        StartGameFinishButton->SetActive(Helper::IsCurrencyEnough(_festivalId));
        StartGameNormalButton->SetActive(!StartGameFinishButton->ActiveItself());
    }
    if (ExtraGiftEntry) ExtraGiftEntry->SetActive(festival->IapGemGiveawayId > 0 && VGameRuntime::IsIAPEnabled());
    if (WheelGameEntry) WheelGameEntry->SetActive(VGiftWheelHelper::CanBeTurned());
}

void VMainFestivalDetailDialog::OnClickSalePackage() {
    Festival festival = festivalOf(_festivalId);
    if (!festival) return;
    const bool isGroup = festival->JigsawPackageGroupId1 >= 1;
    if (!HasPackToSell(festival))
        return GameUtils::Prompt(isGroup ? "TID_CODE_FESTIVAL_PACK_IS_BUY" : "TID_IAP_SUMMERNIGHT_PACK_IS_BUY");
    CloseAndPreserveMask(loose([isGroup] {
        if (isGroup) return Send<GameEvents::ShowFestivalJigsawPackage>();
        Send(GameEvents::ShowFestivalCurrencyPackage::Create());
    }));
}

void VMainFestivalDetailDialog::OnClickExtraGift() {
    VMainShopDialog::Show("iap_festival_gift");
    OnClose();
}

void VMainFestivalDetailDialog::OnClickEnterRoom() {
    const int roomId = Helper::GetFestivalLastUnlockRoomId(_festivalId);
    auto current = VRoomChapterHelper::IsInMySweetHome() ? VUserData::Current()->ownedHouses->currentRoom() : nullptr;
    if (_festivalId.empty() || roomId == -1 || !current) return;
    if (current->id() == roomId) return OnClose();
    if (!Ask<GameEvents::CheckRoomBundleIsReadyForId>(roomId)) return GameUtils::Prompt("TID_CODE_ROOM_DOWNLOADING");
    ClosedEvent += loose([roomId] { GoToFestivalRoom(roomId, true); });
    OnClose();
}

void VMainFestivalDetailDialog::OnClickFestivalGift() {
    OnClose();
    VUIManager::PushDialogIfNotExist<VGameDialogBase>("Main_Festival_Gift_Guide_Dialog");
}

void VMainFestivalDetailDialog::OnClickStartGame() {
    if (const char* why = EnoughCurrency::WhyNoMore(_festivalId))
        return GameUtils::Prompt(why, FestivalCurrencyName(_festivalId));
    if (std::exchange(_hasClickStartGame, true)) return;
    VGameStartButton::CloseAndPrepareNextLevel(this);
}

void VMainFestivalDetailDialog::OnClickWheelGame() {
    OnClose();
    Send(GameEvents::ShowGiftWheelDialog::Create(VGiftWheelOpenScene::FromFestivalDetail));
}

void VMainFestivalDetailDialog::UpdateCountdown() {
    const int seconds = std::max(0, ToInt(Helper::CurrentRunningFestivalLeftSecs()));
    if (std::exchange(_countdownTime, seconds) != seconds)
        TextCountdown->text = GameUtils::DurationToHMSOrDayUnified(seconds);
}

// ---- the gift of the first visit ----
void VMainFestivalDetailDialog::showGiftPanel(bool isShown) {
    if (FirstTimeGiftPanel) FirstTimeGiftPanel->SetActive(isShown);
    if (ways) ways->SetActive(!isShown);
}

void VMainFestivalDetailDialog::giveFirstTimeGift(Festival festival) {
    const bool hasGift = std::ranges::any_of(festival->GiftId, [](int id) { return id != 0; });
    const bool isDue = hasGift && !VUserData::Current()->IsGiftClaimedForFestivalId(_festivalId);
    showGiftPanel(isDue);
    if (!isDue) return;
    VUserData::Current()->AddGiftClaimedFestival(_festivalId);
    if (FirstTimeGiftTitle) VLocalizeLabel::SetText(FirstTimeGiftTitle, festival->Title);
    if (FirstTimeGiftDescription)
        VLocalizeLabel::SetText(FirstTimeGiftDescription, "TID_FESTIVAL_MAIN_GIFT_DESC",
                                GameUtils::Localization(festival->RoomButtonName));
    for (size_t slot = 0; slot < festival->GiftId.size() && slot < FirstTimeGiftItem.size(); ++slot) {
        auto item = VTableManager::GetItemByID(festival->GiftId[slot]);
        const int count = festival->GiftNum[slot];
        const Ref<SceneObject> cell = FirstTimeGiftItem[slot];
        cell->SetActive(item && count != 0);
        if (!item || count == 0) continue;
        cell->FindBelow("icon")->Get<Image>()->sprite = item->Icon;
        const bool isTime = VUserDataUtils::GetSubType(item) == VItemType::UNLIMITED_ENERGY;
        cell->FindBelow("num")->Get<Text>()->text =
            isTime ? GameUtils::UnlimitedEnergyDurationToHMS(count) : std::to_string(count);
        _gifts.push_back({FlyingReward::Grant(item->Id, count, "FestivalFirstTimeGift"), cell});
    }
}

void VMainFestivalDetailDialog::OnClickClaimFirstTimeGift() {
    const auto gifts = std::exchange(_gifts, {});
    if (gifts.empty()) return;
    _isTakingGift = true;
    auto counters = FaceElementTypes::None;
    for (auto& [gift, cell] : gifts) counters = counters | ItemKind::Of(gift.type).counter;
    Send(VUIEvents::ManuallyShowFaceElement::Create(counters));
    const Hold untilTheLastHasLanded(loose([counters, dialog = Ref(this)] {
        Send(VUIEvents::ManuallyHideFaceElement::Create(counters));
        if (dialog) dialog->leaveGiftPanel();
    }));
    for (auto& [gift, cell] : gifts) gift.Fly(cell->WorldPosition(), loose([untilTheLastHasLanded] {}));
}

void VMainFestivalDetailDialog::leaveGiftPanel() {
    if (!FirstTimeGiftPanel) {
        _isTakingGift = false;
        return;
    }
    PlayObjectAnimation(FirstTimeGiftPanel, "Main_Festival_get_PowerGift_disappear", [this] {
        showGiftPanel(false);
        PlayObjectAnimation(ways, "Main_Festival_get_PowerGift_link", [this] { _isTakingGift = false; });
    });
}

void VMainFestivalDetailDialog::OnBackKey() {
    if (_isTakingGift) return;
    if (_gifts.empty())
        VGameDialogBase::OnBackKey();
    else
        OnClickClaimFirstTimeGift();
}
