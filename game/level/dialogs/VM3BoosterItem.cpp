#include "game/level/dialogs/VM3BoosterItem.h"

#include "game/level/BoosterRules.h"
#include "game/level/dialogs/DialogParts.h"
#include "game/playerdata/VM3UserData.h"
#include "game/playerdata/VUserData.h"

TYPE_NAME(VM3BoosterItem, "VM3BoosterItem");
using namespace LevelDialogs;

void VM3BoosterItem::UpdateUI(Row<VTableBooster::Entry> row) {
    booster = row;
    boosterId = row->Id;
    if (!std::exchange(inited, true)) {
        const auto& record = *VUserData::Current()->m3UserData;
        selected = Preferences.GetInt(RecordKey(boosterId)) == 1 && record.IsBoosterUnlocked(boosterId) &&
                   record.GetBoosterCount(boosterId) > 0;
        Repeat(0.5, [this] { Refresh(); });
    }
    Refresh();
}

void VM3BoosterItem::SetRecommentChoose(bool show) { goRecommentChoose->SetActive(show); }

bool VM3BoosterItem::IsTakenAlong() const {
    const bool isUnlimited = VMatch3::BoosterRules::IsUnlimited(boosterId);
    const bool isOwned = VUserData::Current()->m3UserData->GetBoosterCount(boosterId) > 0;
    return selected && (isUnlimited || (isOwned && !isFree));
}

void VM3BoosterItem::On(GameEvents::BoosterChange& e) {
    if (!inited || e.boosterId != boosterId) return;
    if (e.changeCount > 0) PlayAnimation("UI_game_booster_add");
    Refresh();
}

// True once for each booster: when the player first sees it unlocked.
static bool takeFirstSight(const std::string& boosterId) {
    const std::string seenKey = VMatch3::BoosterRules::SeenUnlockedKey(VUserData::Current()->GetUserId(), boosterId);
    const bool isNew = Preferences.GetInt(seenKey) == 0;
    if (isNew) Preferences.SetInt(seenKey, 1);
    return isNew;
}

void VM3BoosterItem::Refresh() {
    // Each refresh tells it: the tutorial that waits for the end of the unlocking may have begun after that.
    constexpr double longestUnlocking = 2;
    Delay(longestUnlocking, [this] { Send(VUIEvents::BoosterUnlockAniPlayed::Create(boosterId)); });
    const auto& record = *VUserData::Current()->m3UserData;
    const bool isUnlocked = record.IsBoosterUnlocked(boosterId);
    icon->sprite = booster->Resource;
    ShowIf(commonbackImg, isUnlocked);
    locked->SetActive(!isUnlocked);
    locktag->SetActive(!isUnlocked);
    if (!isUnlocked) return ShowLocked(record.GetBoosterCount(boosterId));
    const bool inLevel = record.IfBoosterUnlimitedInCurrentLevel(boosterId),
               forTime = record.ifBoosterUnlimted(boosterId);
    const bool wasFree = std::exchange(isFree, inLevel || forTime);
    if (wasFree && !isFree) selected = false;  // he has not chosen to spend one of his own
    ShowOwned(record.GetBoosterCount(boosterId));
    ShowUnlimited(inLevel, forTime);
}

void VM3BoosterItem::ShowLocked(int count) {
    selected = false;
    ShowUnlimited(false, false);
    for (const Node& part : {numBg, chooseBg, choose, buy}) part->SetActive(false);
    PlayAnimation("UI_Game_Start_booster_lock");
    ShowIf(num, count > 0);
    num->text = count > 0 ? Times(count) : "";
}

void VM3BoosterItem::ShowOwned(int count) {
    if (takeFirstSight(boosterId) && count > 0) {
        selected = false;
        PlayAnimation("UI_Game_Start_booster_unlock");
        button->interactable = false;
        Delay(1.6, [this] { button->interactable = true; });
    }
    num->text = std::to_string(count);
    ShowIf(num, count > 0 && !selected);
    numBg->SetActive(count > 0 && !selected);
    buy->SetActive(count < 1);
    choose->SetActive(selected);
    chooseBg->SetActive(selected);
}

void VM3BoosterItem::ShowUnlimited(bool inLevel, bool forTime) {
    const bool isUnlimited = inLevel || forTime;
    for (const Node& part : levelUnlimitedGos) part->SetActive(inLevel);
    for (const Node& part : timeUnlimitedGos) part->SetActive(forTime && !inLevel);
    for (const Node& part : UnlimtedGosBothLvAndTime) part->SetActive(isUnlimited);
    unlimitedChoose->SetActive(isUnlimited);
    unlimitedTimeText->text = isUnlimited ? VUserData::Current()->m3UserData->BoosterUnilimtedTime(boosterId) : "";
    if (!isUnlimited) return;
    selected = true;
    num->text = "";
    for (const Node& part : {num->object, numBg, buy, chooseBg, choose}) part->SetActive(false);
}
