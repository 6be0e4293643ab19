#include "game/level/hud/VM3BoosterBtn.h"

#include "engine/ui/Canvas.h"
#include "game/level/BoosterRules.h"
#include "game/level/VEraseManager.h"
#include "game/level/VEraseMapController.h"
#include "game/level/dialogs/VGameBuyBoosterPackageDialog.h"
#include "game/level/dialogs/VM3BuyBooster2TypeDialog.h"
#include "game/level/hud/BoosterBar.h"
#include "game/playerdata/VM3UserData.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VGameRuntime.h"
#include "game/shop/IapTableEntryExtension.h"
#include "game/ui/VUIManager.h"

using namespace VMatch3;

TYPE_NAME(VM3BoosterBtn, "VM3BoosterBtn");

void VM3BoosterBtn::Init(Ref<BoosterBar> bar, Row<VTableBooster::Entry> entry, bool isEditor) {
    if (!entry) return;
    _bar = bar;
    _entry = entry;
    _isEditor = isEditor;
    boosterId = entry->Id;
    SetUsing(false);
    UpdateBooster(false);
    Repeat(0.5, [this] { UpdateBoosterUI(); });  // unlimited time runs out, tutorials come and go
}

int VM3BoosterBtn::Count() const { return VUserData::Current()->m3UserData->GetBoosterCount(boosterId); }

bool VM3BoosterBtn::IsUnlocked() const {
    return _isEditor || VUserData::Current()->m3UserData->IsBoosterUnlocked(boosterId);
}

void VM3BoosterBtn::Play(const std::string& clip) { VEraseManager::PlayAnimationIgnoreTimeScale(ani, clip); }

void VM3BoosterBtn::DoAnimation(float duration) {
    if (_motion == Motion::None) _motion = Motion::Own;
    button->interactable = false;
    SafeDelay(VEraseManager::InGameTime(duration), [this] {
        if (_motion == Motion::Own) _motion = Motion::None;
        button->interactable = true;
    });
}

// ---- what it shows ----
void VM3BoosterBtn::On(GameEvents::BoosterChange& e) {
    if (e.boosterId != boosterId) return;
    if (e.changeCount > 0) ani->Play("UI_game_booster_add");
    UpdateBooster(false);
}

void VM3BoosterBtn::UpdateBooster(bool targetDisplayDialogClosed) {
    _targetDisplayDialogClosed |= targetDisplayDialogClosed;
    if (_entry) UpdateBoosterUI();
}

void VM3BoosterBtn::UpdateBoosterUI() {
    icon->sprite = _entry->Resource;
    if (freeTag) freeTag->SetActive(false);
    for (auto* marks : {&levelUnlimitedGOs, &timeUnlimitedGOs})
        for (auto& mark : *marks) mark->SetActive(false);
    buy->SetActive(false);
    if (_isEditor) {
        _unlimited = Unlimited::InLevel;
        locked->SetActive(false);
        return ShowCount(9999);
    }
    const VM3UserData& player = *VUserData::Current()->m3UserData;
    const bool wasUnlimited = _unlimited != Unlimited::No;
    _unlimited = player.IfBoosterUnlimitedInCurrentLevel(boosterId) ? Unlimited::InLevel
                 : player.ifBoosterUnlimted(boosterId)              ? Unlimited::ForTime
                                                                    : Unlimited::No;
    if (!IsUnlocked()) return ShowLocked();

    ShowUnlocked();
    if (_unlimited != Unlimited::No)
        ShowUnlimited();
    else if (wasUnlimited && _boosterButtonPressed)
        FinishBooster();
}

void VM3BoosterBtn::ShowCount(int count) {
    num->text = count > 0 ? std::to_string(count) : "";
    numParent->SetActive(count > 0);
}

void VM3BoosterBtn::ShowLocked() {
    SetUsing(false);
    Play("UI_game_booster_lock");
    ShowCount(VGameRuntime::Feature()->IsFreeBoosterOpen == 1 ? 0 : Count());
}

// A new booster loses its lock before the player's eyes, once.
void VM3BoosterBtn::ShowUnlocked() {
    const std::string seenKey = BoosterRules::SeenUnlockedKey(VUserData::Current()->GetUserId(), boosterId);
    if (BoosterRules::IsTaughtNow(boosterId)) Preferences.SetInt(seenKey, 1);  // the hand would point at a lock
    if (Preferences.GetInt(seenKey) != 0) return ShowStock();
    if (Count() > 0 && !_targetDisplayDialogClosed) {
        ShowCount(0);
        return Play("UI_game_booster_lock");
    }
    Preferences.SetInt(seenKey, 1);
    if (Count() > 0)
        Reveal();
    else
        ShowStock();
}

void VM3BoosterBtn::Reveal() {
    const bool isFree = BoosterRules::IsFreeInTutorial(boosterId);
    ShowCount(isFree ? 0 : Count());
    Play(isFree ? "UI_game_booster_unlock1" : "UI_game_booster_unlock");
    DoAnimation(isFree ? 0.9f : 1.9f);
}

void VM3BoosterBtn::ShowStock() {
    if (freeTag && BoosterRules::IsFreeInTutorial(boosterId)) {
        showFree = !IsBusy();
        freeTag->SetActive(showFree);
        return ShowCount(0);
    }
    if (std::exchange(showFree, false)) {
        Play("UI_game_booster_add");
        DoAnimation(0.5f);
    }
    ShowCount(Count());
    buy->SetActive(Count() < 1);
}

void VM3BoosterBtn::ShowUnlimited() {
    buy->SetActive(false);
    ShowCount(0);
    for (auto& mark : _unlimited == Unlimited::InLevel ? levelUnlimitedGOs : timeUnlimitedGOs) mark->SetActive(true);
    if (unlimitedTimeText) unlimitedTimeText->text = VUserData::Current()->m3UserData->BoosterUnilimtedTime(boosterId);
}

bool VM3BoosterBtn::UseSubItem(int index) {
    const std::string picture = _entry->GetResourceSubByIndex(index);
    if (!picture.empty()) icon->sprite = picture;
    return !picture.empty();
}

// ---- a tap ----
void VM3BoosterBtn::OnClick() {
    if (!_entry || !_bar->controller()) return;
    if (_boosterButtonPressed) {  // whatever moves on the board: the player must be able to put it down
        Send(GameEvents::PlaySound::Create("m_pre_booster_choose"));
        FinishBooster();
        return _bar->controller()->CheckBoosterHint();
    }
    if (IsBusy() || !_bar->controller()->CanUserBooster()) return;
    Send(GameEvents::PlaySound::Create("m_pre_booster_choose"));
    if (!IsUnlocked())
        return Send(
            GameEvents::PromptShowTip::Create(GameUtils::Localization("TID_CODE_UNLOCK_ITEM", _entry->UnlockLevel)));
    const bool hasOne =
        _isEditor || Count() > 0 || BoosterRules::IsUnlimited(boosterId) || BoosterRules::IsFreeInTutorial(boosterId);
    if (!hasOne) return BuyBooster();
    StartBooster();
}

void VM3BoosterBtn::BuyBooster() {
    Callback<bool, int> bought = own([this, play = _bar->controller()->eraseRuntime()](bool success, int costGem) {
        if (!success) return;
        play->CostGemInGame(costGem);
        if (!gone()) OnClick();
    });
    auto product = VTableManager::GetIapStoreByID(_entry->IapStoreId);
    auto report = [&](const char* slot) {
        const std::string productId = product ? IapTableEntryExtension::GetPlatformIdentifier(product) : "";
        Send(BiEvents::VGB_SendIapItemBi::Create(productId, boosterId, slot, "show"));
    };
    const bool lacksGems = VUserData::Current()->GetGems() < _entry->BuyPrice;
    if (lacksGems && VGameRuntime::Feature()->IsBoosterPackageOpen == 1) {
        auto offer = VUIManager::PushDialog<VGameBuyBoosterPackageDialog>("Game_Buy_Booster_Package_Dialog");
        report("panel2");
        return offer->Init(boosterId, bought, true, false);
    }
    auto offer = VUIManager::PushDialog<VM3BuyBooster2TypeDialog>("Game_Buy_Booster_2type_Dialog");
    report("panel");
    offer->Init(boosterId, bought, false);
}

// ---- aiming ----
void VM3BoosterBtn::StartBooster() {
    Play("UI_game_booster_select");
    _boosterButtonPressed = true;
    SetUsing(true);
    _bar->BeginAiming(_entry);
    _bar->controller()->OnBooster(boosterId);
    Pause(false);
}

void VM3BoosterBtn::FinishBooster() {
    Play("UI_game_booster_idle");
    _boosterButtonPressed = false;
    SetUsing(false);
    UpdateBooster(false);
    _bar->EndAiming(_entry);
    if (_bar->controller()) _bar->controller()->OnEndBooster();
    Resume();
}

void VM3BoosterBtn::Pause(bool disableInput) {
    if (_bar->controller()) _bar->controller()->Pause(disableInput);
}

void VM3BoosterBtn::Resume() {
    if (_bar->controller()) _bar->controller()->Resume();
}

void VM3BoosterBtn::HighLight(bool enable) {
    if (enable)
        object->GetOrAdd<Canvas>()->sortingLayer = SortingLayer::UponGameUI;
    else
        Destroy(object->Get<Canvas>());
}

// ---- the board suggests it ----
void VM3BoosterBtn::On(GameEvents::ShowRuntimeBoosterHint& e) {
    if (e.boosterID != boosterId) return ClearBoosterHint();
    _isHinted = IsUnlocked() && !IsBusy();
    PlayHintAnimation();
}

void VM3BoosterBtn::PlayHintAnimation() {
    if (!_isHinted) return;
    Play("UI_game_booster_select_1");
    if (fxItem) fxItem->SetActive(true);
    _motion = Motion::Hint;
}

void VM3BoosterBtn::StopHintAnimation() {
    if (fxItem) fxItem->SetActive(false);
    if (_motion != Motion::Hint) return;
    _motion = Motion::None;
    Play("UI_game_booster_idle");
}

void VM3BoosterBtn::ClearBoosterHint() {
    StopHintAnimation();
    _isHinted = false;
}
