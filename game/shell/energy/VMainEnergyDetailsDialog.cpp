#include "game/shell/energy/VMainEnergyDetailsDialog.h"

#include "engine/ui/CanvasGroup.h"
#include "game/activities/TurnEvents.h"
#include "game/activities/pass/VBattlePassData.h"
#include "game/activities/pass/VBattlePassHelper.h"
#include "game/ads/VRvType.h"
#include "game/events/Ask.h"
#include "game/playerdata/EnergyData.h"
#include "game/playerdata/VM3UserData.h"
#include "game/playerdata/VUserData.h"
#include "game/resources/VResourceManager.h"
#include "game/runtime/GameUtils/Device.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VGameRuntime.h"
#include "game/runtime/VTimerManager.h"
#include "game/shell/maindialog/VGameStartButton.h"
#include "game/shop/ProductFace.h"
#include "game/tables/VGameTableTools.h"
#include "game/ui/ProtectScreen.h"
#include "game/ui/VUIManager.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainEnergyDetailsDialog, "Main_Energy_Details_Dailog");

using namespace GameEvents;
using Dialog = VMainEnergyDetailsDialog;

static int boosterCount() { return VUserData::Current()->m3UserData->GetBoosterCount(Dialog::BOOSTER_ENERGY_ID); }

EnergyData& Dialog::energyData() { return *VUserData::Current()->energyData; }
bool Dialog::IsInGame() { return bool(VUIManager::FindDialogByName("Game_Dialog")); }
bool Dialog::networkReachable() { return Application::hasNetwork; }

// ---- opening and closing ----
void Dialog::Init(Callback<> callback) {
    _callback = std::move(callback);
    Send(VGA_PrepareRvForRvType::Create(VRvType::energy));
    UpdateUi();
    SetUpBooster();
    CheckBattlePassTip();
}

void Dialog::Start() {
    Log::Info("VMainEnergyDetailsDialog >> Start.");
    Listen<UserDataProps::Energy>([this](auto&) { OnEnergyChanged(); });
    Listen<ShowNewDay>([this](auto&) { UpdateUi(); });
    Listen<IAP_PurchaseVerified>([this](auto&) { OnClose(); });
    Listen<WatchRvEnergyCallBack>([this](auto& e) { OnWatchRvEnergyCallBack(e); });
    UpdateUi();
    SetUpBooster();  // not every opener calls Init
    CheckBattlePassTip();
}

void Dialog::OnBecomeTop(bool fromPush) {
    VGameDialogBase::OnBecomeTop(fromPush);
    CheckBattlePassTip();
}

void Dialog::OnClose() {
    Log::Info("VMainEnergyDetailsDialog >> OnClose.");
    VUIManager::PopDialog(this);
}

// ---- what it shows ----
void Dialog::UpdateUi() {
    UpdateVideoOffer();
    askFriend->SetActive(!IsInGame() && !energyData().hasFullEnergy());
    UpdateStatus();
    UpdateMainButton();
    auto pack = VGameTableTools::GetRandomEnergyEntry();
    energyPackItem->object->SetActive(bool(pack));
    if (pack) energyPackItem->InitEnergyUI(pack);
}

bool Dialog::CheckFullEnergyState() {
    UpdateUi();
    return false;
}

void Dialog::UpdateStatus() {
    using enum Status;
    const bool isFull = energyData().hasFullEnergy();
    _status = isFull ? energyFull : energyData().curValue() != 0 ? energyNonFullNonEmpty : energyEmpty;
    VLocalizeLabel::SetText(title, isFull ? "TID_UI_ENERGY_FULL" : "TID_UI_REFILL_ENERGY");
    VLocalizeLabel::SetText(normalDetailsItem->desc,
                            isFull ? "TID_UI_ENERGY_FULL_DESC" : "TID_CODE_REFILL_ENERGY_DESC2");
    normalDetailsItem->fullEnergyIcon->object->SetActive(_status == energyFull);
    normalDetailsItem->nonFullNonEmptyEnergyIcon->object->SetActive(_status == energyNonFullNonEmpty);
    normalDetailsItem->emptyEnergyIcon->object->SetActive(_status == energyEmpty);
}

bool Dialog::PaysWithBooster() const { return _boosterEnergySelected && boosterCount() > 0; }

void Dialog::UpdateMainButton() {
    auto& item = *normalDetailsItem;
    const bool isFull = _status == Status::energyFull, costsGems = !isFull && !PaysWithBooster();
    item.buttonText->object->SetActive(!costsGems);
    item.buttonBuyGroup->SetActive(costsGems);
    VLocalizeLabel::SetText(item.buttonText, isFull ? "TID_CODE_ENERGY_GO" : "TID_CODE_RIFILL_NOW");
    item.buttonBuyText->text = std::to_string(VGameRuntime::GameConfig()->RefillEnergyPrice);
}

void Dialog::SetUpBooster() {
    auto& item = *normalDetailsItem;
    const int count = boosterCount();
    auto booster = VTableManager::GetBoosterByID(BOOSTER_ENERGY_ID);
    item.boosterEnergyCount->object->SetActive(count > 0);
    item.boosterEnergyCount->text = std::to_string(count);
    item.boosterEnergyIcon->overrideSprite =
        VResourceManager::CreateSync<Sprite>(count > 0 ? booster->Resource : booster->UnlockResource);
    SelectBooster(count > 0);
}

void Dialog::SelectBooster(bool selected) {
    _boosterEnergySelected = selected;
    normalDetailsItem->boosterEnergyCheckIcon->object->SetActive(selected);
    UpdateMainButton();
}

void Dialog::OnCheckFullEnergy() {
    if (boosterCount() < 1) return GameUtils::Prompt("TID_CODE_GET_RIFILL_ENERGY_BOOSTER");
    SelectBooster(!_boosterEnergySelected);
}

void VMainEnergyPackItem::InitEnergyUI(Row<VTableIapStore::Entry> entry) {
    _energyPack = ProductOffer(entry);
    VLocalizeLabel::SetText(txtIapEnergyTitle, entry->Title);
    VLocalizeLabel::SetText(txtIapEnergyReward, "TID_CODE_ENERGY_PACK_NUM",
                            entry->UnlimitedEnergy / GameUtils::ONE_HOUR);
    VLocalizeLabel::SetText(txtIapEnergyLimit, "TID_CODE_BUY_X_TIMES_TODAY", entry->BuyMaxNum);
    txtIapEnergyLimit->object->SetActive(entry->BuyMaxNum > 0);
    ProductFace::ShowDiscount(txtIapEnergyExtra, entry);
    txtIapEnergyPrice->text = _energyPack.Price();
    txtIapEnergyOrgPrice->text = _energyPack.PriceWithoutDiscount();
    const bool isDiscounted = entry->ExtraPercent > 0;
    txtIapEnergyExtra->object->Parent()->SetActive(isDiscounted);  // its badge
    txtIapEnergyOrgPrice->object->SetActive(isDiscounted);
}

// ---- after it has closed: the hearts fly, and then the player goes where he wanted to ----
constexpr double flightTime = 1.5;

static bool isHomeAlone() { return !Dialog::IsInGame() && VUIManager::GetDialogDepth() <= 1; }

static void goOn(const Callback<>& callback) {
    if (callback)
        callback();
    else
        VGameStartButton::PrepareNextLevel();
}

static void letRestartTakeClicks(bool takes) {
    auto restart = VUIManager::FindDialogByName("Game_Lose_Restart_Dialog");
    if (!restart) return;
    restart->object->Get<CanvasGroup>()->blocksRaycasts = takes;
    Log::Info("<MemberEnergyIntro> {0} Click Event in Game_Lose_Restart_Dialog", takes ? "Allow" : "Block");
}

static void giveFullEnergy(const Callback<>& callback) {
    const int missing = Dialog::energyData().MaxEnergy() - Dialog::energyData().curValue();
    Send(UserAddItemWithAnim::Create(VItemType::ENERGY, missing, "fill_energy"));
    letRestartTakeClicks(false);
    auto landed = [callback, screen = ProtectScreen()] {
        Send<ShowMembershipEnergyIntro>();
        screen.End();
        letRestartTakeClicks(true);
        if (isHomeAlone()) goOn(callback);
    };
    RoutineExtensions::DoDelay(loose(landed), flightTime);
}

static void refillWithBooster(const Callback<>& callback) {
    Ref<VUserData> player = VUserData::Current();
    const int before = boosterCount();
    if (!player->m3UserData->CostBooster(Dialog::BOOSTER_ENERGY_ID, 1)) return;
    Send(BiEvents::VGB_SendBoosterUseBi::Create("", player->GetLevel(), "", Dialog::BOOSTER_ENERGY_ID, before,
                                                boosterCount(), false));
    giveFullEnergy(callback);
}

static void refillWithGems(const Callback<>& callback) {
    auto answered = loose([callback](bool paid) {
        if (paid) giveFullEnergy(callback);
    });
    Send(UserCheckAndCostItem::Create(VItemType::GEM, VGameRuntime::GameConfig()->RefillEnergyPrice, answered,
                                      "energy"));
}

void Dialog::OnConfirm() {
    if (!VUIManager::IsDialogShow(this)) return;  // it would be paid twice
    auto closed = [isFull = _status == Status::energyFull, withBooster = PaysWithBooster(), callback = _callback] {
        if (isFull) {  // the button promises a level then, whatever he came for
            if (!IsInGame()) VGameStartButton::PrepareNextLevel();
        } else if (energyData().hasFullEnergy()) {  // the last heart has come while the dialog closed
            if (isHomeAlone()) goOn(callback);
        } else if (withBooster) {
            refillWithBooster(callback);
        } else {
            refillWithGems(callback);
        }
    };
    VUIManager::PopDialog(this, loose(closed));
}

// ---- a video; the adverts grant its energy ----
void Dialog::UpdateVideoOffer() {
    if (energyData().hasEmptyEnergy() && GameUtils::CheckRvAvailable(VRvType::energy)) _rvAvailable = true;
    rvRoot->SetActive(_rvAvailable);
    if (_rvAvailable) VLocalizeLabel::SetText(rvButtonText, Ask<VGA_GetRvInfo, VRvInfo>(VRvType::energy).buttonStr);
}

void Dialog::WatchRv() {
    if (!GameUtils::CheckRvAvailable(VRvType::energy)) return GameUtils::Prompt("TID_CODE_VIDEO_LOAD_FAIL");
    if (!std::exchange(_watching, true)) Send(VGA_TryShowRv::Create(VRvType::energy, {}));
}

void Dialog::OnWatchRvEnergyCallBack(const WatchRvEnergyCallBack& e) {
    Log::Info("VMainEnergyDetailsDialog [rvProtection check], WatchRvEnergyCallBack {0}", e.isSuccess);
    Log::Info("VMainEnergyDetailsDialog >> OnWatchRvEnergyCallBack, e.isSuccess: {0}, e.rewardNumber: {1}", e.isSuccess,
              e.rewardNumber);
    _watching = false;
    if (!e.isSuccess) {
        Log::Info("VMainEnergyDetailsDialog >> OnWatchRvEnergyCallBack, e.isSuccess is false.");
        return UpdateUi();
    }
    auto closed = [callback = _callback] {
        Log::Info("VMainEnergyDetailsDialog >> OnWatchRvEnergyCallBack, UserAddItemWithAnim sent.");
        if (!isHomeAlone()) return;
        auto landed = [callback, screen = ProtectScreen()] {
            screen.End();
            goOn(callback);
            return true;
        };
        VelSDK::VTimerManager::Instance()->ScheduleTimedCallback(flightTime, loose(landed));
    };
    VUIManager::PopDialog(this, loose(closed));
}

// ---- the battle pass, friends ----
void Dialog::CheckBattlePassTip() {
    const bool applies = VBattlePassHelper::IsActivityOpen() && !VUserData::Current()->battlePassData->isBoughtCredit &&
                         VBattlePassHelper::GetBattlePassEnergyAddSum() != 0;
    for (auto& button : battlePassAddEnergyButton) button->object->SetActive(applies);
    if (!applies) return;
    for (auto& label : maxEnergy) label->text = std::to_string(energyData().BattlePassMaxEnergy());
}

void Dialog::OnMoreEnergy() {
    if (!VBattlePassHelper::IsActivityOpen()) return GameUtils::Prompt("TID_CODE_FESTIVAL_TICKET_NOT_AVAILABLE");
    CloseAndPreserveMask([] {
        VUIManager::PushDialog<VGameDialogBase>("Main_Battle_Pass_Buy_Dialog",
                                                {.bundleName = VBattlePassHelper::GetCurBattlePassBundleName()});
    });
}

void Dialog::OnClickAskFriend() {
    CloseAndPreserveMask([] { Send(FriendEvent::ShowFriendDialog::Create(VFriendTabType::Friend)); });
}
