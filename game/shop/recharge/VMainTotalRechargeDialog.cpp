#include "game/shop/recharge/VMainTotalRechargeDialog.h"

#include "engine/scene/Application.h"
#include "game/activities/album/VAlbumData.h"
#include "game/activities/album/VMainAlbumPictureDetailDialog.h"
#include "game/activities/chests/VChestUtils.h"
#include "game/festival/FestivalResources.h"
#include "game/festival/packs/VFestivalCurrencyHelper.h"
#include "game/festival/packs/VFestivalIapPackageHelper.h"
#include "game/festival/packs/VMainFestivalFurniturePreviewDialog.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/home/records/VRoomData.h"
#include "game/playerdata/VUserData.h"
#include "game/resources/VResourceManagerEx.h"
#include "game/room/VRoomView.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VGameRuntime.h"
#include "game/shop/ProductFace.h"
#include "game/shop/ShopCells.h"
#include "game/shop/VMainShopDialog.h"
#include "game/shop/VTotalRechargeHelper.h"
#include "game/shop/recharge/GearRewards.h"
#include "game/shop/recharge/VTotalRechargeData.h"
#include "game/shop/recharge/VTotalRechargeLogic.h"
#include "game/story/VStoryHelper.h"
#include "game/tables/queries/UntriggeredStoryQueries.h"
#include "game/ui/VUIManager.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainTotalRechargeDialog, "Main_Total_Recharge_Dialog");
TYPE_NAME(VMainTotalRechargeAwardDialog, "Main_Total_Recharge_Award_Dialog");

static bool isPresentRoom(int roomId) { return VUserData::Current()->ownedHouses->currentRoom()->id() == roomId; }

// ---- the event's dialog ----

void VMainTotalRechargeDialog::Start() {
    Listen<TotalRechargeEvent::EventState>([this, period = VTotalRechargeHelper::UserData().Id()](auto& e) {
        if (e.State == VPeriodState::CLOSE || VTotalRechargeHelper::UserData().Id() != period) Leave();
    });
}

void VMainTotalRechargeDialog::Init(Callback<> closeCallback) {
    _closeCallback = std::move(closeCallback);
    auto recharge = VTotalRechargeHelper::CurrentRechargeEntry();
    itemTemplate->object->SetActive(false);
    for (int gear = 0; recharge && gear < recharge->GearCount; ++gear)
        _itemList.emplace_back(ShopCells::Add(itemTemplate->object)->Get<VMainTotalRechargeItem>())->Init(this, gear);
    UpdateCountdown();
    Repeat(0.5, [this] { UpdateCountdown(); });
    UpdateChargeNum();
    UpdateFinalButton();

    auto photo = VTotalRechargeHelper::HasRemainReward() ? nullptr : VTotalRechargeHelper::GetFinalPhotoEntry();
    if (!photo || !VUserData::Current()->albumData->IsNewPhoto(photo->Id)) return;
    VUserData::Current()->albumData->OpenPhoto(photo->Id);
    _blockClick = _owesFinalPhoto = true;
}

void VMainTotalRechargeDialog::UpdateCountdown() {
    VLocalizeLabel::SetText(txtCountdown, "TID_CODE_TOTAL_RECHARGE_TIME",
                            GameUtils::DurationToHMSOrDayUnified(VTotalRechargeHelper::GetEndCountdown()));
}

void VMainTotalRechargeDialog::UpdateChargeNum() {
    VLocalizeLabel::SetText(txtCharge, "TID_CODE_RMB", RoundToInt(VTotalRechargeHelper::UserData().ChargeNum()));
}

void VMainTotalRechargeDialog::UpdateFinalButton() {
    const bool remains = VTotalRechargeHelper::HasRemainReward();
    goPayNotice->SetActive(remains);
    goFinalButton->SetActive(!remains && VTotalRechargeHelper::GetFinalPhotoEntry());
}

void VMainTotalRechargeDialog::On(TotalRechargeEvent::NotifyAddCharge&) {
    UpdateChargeNum();
    for (const auto& item : _itemList) item->UpdateButton();
}

static bool tellsAStory(int gear) {
    auto recharge = VTotalRechargeHelper::CurrentRechargeEntry();
    return recharge && UntriggeredStoryQueries::GetUntriggeredStoryForTotalRecharge(recharge->Id, gear);
}

// It stays open while he has more to take.
void VMainTotalRechargeDialog::On(TotalRechargeEvent::NotifyRechargeRewardBought& e) {
    _itemList[e.GearIndex]->FlipReward(own([this, gear = e.GearIndex] {
        UpdateFinalButton();
        if (tellsAStory(gear)) {
            CloseDialog();  // what its opener shows next would stand in the story's way
        } else if (VTotalRechargeHelper::GetClaimableReward().empty()) {
            Leave();
        } else {
            _blockClick = false;
            return;
        }
        Send(TotalRechargeEvent::NotifyNeedPlayStory::Create(gear));
    }));
}

void VMainTotalRechargeDialog::OnAppearFinished() {
    VGameDialogBase::OnAppearFinished();
    if (!_owesFinalPhoto) return;
    PlayObjectAnimation(goMiddle, "form_alpha_full");
    PlaySound("ui_total_recharge_photo_finish");
    for (int gear = 1; gear < _itemList.Count(); ++gear)
        PlayObjectAnimation(_itemList[gear]->object, "form_alpha_full_2");
    PlayObjectAnimation(_itemList[0]->object, "form_alpha_full_2", [this] { OnClickShowPhoto(true); });
}

void VMainTotalRechargeDialog::OnClickShowPhoto(bool isFirstTime) {
    _blockClick = false;
    auto photo = VTotalRechargeHelper::GetFinalPhotoEntry();
    if (!photo) return;
    auto show = loose([photo, isFirstTime](std::string picture) {
        auto dialog =
            VUIManager::PushDialogIfNotExist<VMainAlbumPictureDetailDialog>("Main_Album_Picture_Detail_Dialog");
        if (!dialog) return;
        dialog->Init(picture, photo->Desc, photo->Id);
        if (isFirstTime) dialog->ShowNewPhotoTip();
        VUserData::Current()->albumData->OpenPhoto(photo->Id);
        Send<GameEvents::ShowPhotoDetail>();
    });
    VStoryHelper::LoadStoryImageAsync(photo->Resource, show, false);
}

void VMainTotalRechargeDialog::OnClickClose() {
    if (!_blockClick) Leave();
}

void VMainTotalRechargeDialog::Leave() {
    std::exchange(_closeCallback, nullptr)();
    CloseDialog();
}

// ---- a gear ----

static constexpr double secondsBeforePreview = 1, secondsBetweenPreviews = 2;

void VMainTotalRechargeItem::Init(Ref<VMainTotalRechargeDialog> dialog, int gearIndex) {
    auto recharge = VTotalRechargeHelper::CurrentRechargeEntry();
    _dialog = dialog;
    _gearIndex = gearIndex;
    _threshold = recharge->Gear[gearIndex];
    _nextPreviewTime = Clock::realTime + secondsBeforePreview;
    VLocalizeLabel::SetText(txtGear, _threshold < 1 ? "TID_CODE_FREE_GET" : "TID_CODE_RMB", _threshold);
    UpdateButton();

    List<VRewardData> contents;
    for (auto& reward : VChestUtils::AllThatMayCome(VTableManager::GetChestByID(recharge->ChestId[gearIndex])))
        contents.push_back({reward.ItemEntry, reward.Count});
    const GearRewards rewards(contents);
    rewards.Show(rewardCell, txtMinutes);
    _furnitureId = rewards.furnitureId;
    _furnitureRoom = rewards.RoomOfFurniture();
    goFurnitureAddOn->SetActive(_furnitureId != 0);
    imgReward->object->GetAbove<Button>()->interactable = _furnitureId != 0;  // it opens the preview
    goUnlimitedAddOn->SetActive(rewards.unlimitedSeconds > 0);
    ShopCells::SetSprite(imgReward, recharge->Pic[gearIndex]);
    ShopCells::SetSprite(imgAfter, recharge->PhotoPic[gearIndex]);
}

void VMainTotalRechargeItem::UpdateButton() {
    const VTotalRechargeData& record = VTotalRechargeHelper::UserData();
    const bool isClaimed = record.PassGear().Contains(_gearIndex);
    const float missing = static_cast<float>(_threshold) - record.ChargeNum();
    const bool isAhead = !isClaimed && missing > 0;
    goBefore->SetActive(isClaimed);
    goCurrent->SetActive(!isClaimed && !isAhead);
    goAfter->SetActive(isAhead);
    txtRemain->object->SetActive(isAhead);
    if (isAhead) VLocalizeLabel::SetText(txtRemain, "TID_CODE_PAY_NEED_NUM", missing);
}

void VMainTotalRechargeItem::FlipReward(Callback<> flipped) {
    UpdateButton();
    Send(GameEvents::PlaySound::Create("ui_total_recharge_photo_filp"));
    PlayAnimation("form_alpha_change", flipped);
}

void VMainTotalRechargeItem::OnClickClaim() {
    if (_dialog->BlockClick()) return;
    Send(TotalRechargeEvent::ClaimReward::Create(_gearIndex));
    auto paid = VGameRuntime::GetLogic<VTotalRechargeLogic>()->TakePaidRewards();
    if (!paid) return;
    VUIManager::PushDialog<VMainTotalRechargeAwardDialog>("Main_Total_Recharge_Award_Dialog")->Init(_gearIndex, *paid);
    _dialog->SetBlockClick(true);
}

static bool openFestivalPack(VMainTotalRechargeDialog& recharge) {
    if (!Application::hasNetwork || !ProductFace::RunningFestival()) return false;
    const bool hasCurrency = VFestivalCurrencyHelper::IsFestivalCurrencyOnSale();
    if (!hasCurrency && !VFestivalIapPackageHelper::HasFurnitureToSellInCurrentRoom()) return false;
    if (!FestivalResources::LoadUnlessThere()) return false;
    if (hasCurrency)
        Send(GameEvents::ShowFestivalCurrencyPackage::Create());
    else
        Send(GameEvents::ShowFestivalFurniturePackage::Create(recharge.TakeCloseCallback()));
    return true;
}

void VMainTotalRechargeItem::OnClickCharge() {
    if (_dialog->BlockClick()) return;
    if (!openFestivalPack(*_dialog)) VMainShopDialog::Show();
    _dialog->OnClickClose();
}

void VMainTotalRechargeItem::OnClickPreview() {
    if (_dialog->BlockClick() || Clock::realTime < _nextPreviewTime) return;
    _nextPreviewTime = Clock::realTime + secondsBetweenPreviews;
    if (_furnitureId == 0) return;
    if (isPresentRoom(_furnitureRoom)) return PreviewFurniture();
    if (auto room = VTableManager::GetRoomByID(_furnitureRoom))
        GameUtils::Prompt("TID_CODE_GO_ROOM_PREVIEW", GameUtils::Localization(room->Title));
}

void VMainTotalRechargeItem::PreviewFurniture() {
    auto room = VMainFestivalFurniturePreviewDialog::ShownRoom();
    if (!room) return;
    auto loaded = loose([dialog = _dialog, furniture = List<int>{_furnitureId}] {
        if (!dialog) return;
        Callback<> closeCallback = dialog->TakeCloseCallback();
        dialog->CloseDialog();
        using Preview = VMainFestivalFurniturePreviewDialog;
        if (auto preview = VUIManager::PushDialogIfNotExist<Preview>("Main_Festival_Furniture_Preview_Dialog"))
            preview->Init(furniture, Preview::OpenScene::TotalRecharge, closeCallback);
    });
    room->PreloadFurniturePreview({_furnitureId}, loaded,
                                  [] { GameUtils::Prompt("TID_UI_NO_FURNITURE_PREVIEW_DESC"); });
}

// ---- the award ----

void VMainTotalRechargeAwardDialog::Init(int gearIndex, List<FlyingReward> paid) {
    _gearIndex = gearIndex;
    _paid = std::move(paid);
    const std::string picture = VTotalRechargeHelper::CurrentRechargeEntry()->GetPicByIndex(gearIndex);
    goAward->SetActive(!picture.empty());
    ShopCells::SetSprite(imgAward, picture);
    ShopCells::SetSprite(imgAward, picture + "_get");  // one made for the award, where there is one

    List<VRewardData> items;
    for (const FlyingReward& reward : _paid) items.push_back({VTableManager::GetItemByID(reward.itemId), reward.count});
    const GearRewards rewards(items);
    rewards.Show(rewardCell, txtCount);
    goFurnitureDesc->SetActive(rewards.furnitureId != 0);
    const bool isElsewhere = rewards.furnitureId != 0 && !isPresentRoom(rewards.RoomOfFurniture());
    VLocalizeLabel::SetText(txtButton, isElsewhere ? "TID_CODE_GO" : "TID_CODE_CONFIRM");
}

void VMainTotalRechargeAwardDialog::OnClickConfirm() {
    if (isClosing) return;
    auto isTold = Shared<bool>::Make();
    auto tellOnce = [isTold, gear = _gearIndex] {
        if (!std::exchange(*isTold, true)) Send(TotalRechargeEvent::NotifyRechargeRewardBought::Create(gear));
    };
    bool anyFlies = false;
    for (const FlyingReward& reward : std::exchange(_paid, {})) {
        if (reward.type == VItemType::FURNITURE) continue;
        anyFlies = true;
        reward.Fly({}, loose(tellOnce));
    }
    CloseDialog();
    if (!anyFlies) tellOnce();
}
