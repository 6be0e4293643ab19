#include "game/level/modes/LevelStart.h"

#include "game/activities/lostlevel/VLostLevelHelp.h"
#include "game/activities/streak/VConstantWinHelper.h"
#include "game/activities/streak/VUserConstantWinData.h"
#include "game/ads/VAdLogic.h"
#include "game/festival/VFestivalHelper.h"
#include "game/home/housereturn/VHouseReturnHelper.h"
#include "game/level/VEraseManager.h"
#include "game/level/dialogs/VM3PregameDialog.h"
#include "game/level/modes/LevelFade.h"
#include "game/match3/game/VEraseStepHelper.h"
#include "game/match3/model/VEraseDefine.h"
#include "game/playerdata/EnergyData.h"
#include "game/playerdata/VM3UserData.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/VGameRuntime.h"
#include "game/tables/VGameTableTools.h"
#include "game/ui/VUIManager.h"

namespace VMatch3::LevelStart {
// ---- energy ----
bool HasEnergy() {
    const EnergyData& energy = *VUserData::Current()->energyData;
    return energy.hasUnlimitedEnergy() || energy.curValue() >= VGameRuntime::GameConfig()->EnterLife;
}

void WhenThereIsEnergy(const Callback<>& then) {
    if (HasEnergy())
        then();
    else
        Send(GameEvents::ShowEnergyDialog::Create(then));
}

void TakeEnergy(VEraseMapExtraData& settings) {
    EnergyData& energy = *VUserData::Current()->energyData;
    settings.isEnergyUnlimited = energy.hasUnlimitedEnergy();
    if (!settings.isEnergyUnlimited) energy.TempDecreaseEnergy(VGameRuntime::GameConfig()->EnterM3Energy);
}

// ---- what the player sees first ----
void SetMainLevelBackground(int levelId, VGameMode mode) {
    const auto& levels = VTableManager::GetM3Level().entries;
    if (levels.Count() == 0) return;
    std::string fileName;
    const auto pages = VGameTableTools::LoadLevelMapDatas(std::min(levelId, levels[levels.Count() - 1]->Id), fileName);
    if (pages.empty()) return;
    auto player = VUserData::Current();
    const int level = VUserData::IsM3Finished() ? player->m3UserData->masterLevelPassed + player->GetLevel() + 1 : -1;
    VEraseManager::SetMatchBackground(*pages.front(), level, mode, false);
}

void ShowPregameDialog(VGameMode mode, int id, int index, const std::string& hintBoosterId) {
    VUIManager::PushDialog<VM3PregameDialog>("Game_Start_Dialog")->Init(mode, id, index, hintBoosterId);
}

// ---- settings ----
Shared<VEraseMapExtraData> NewSettings(Shared<VEraseMapData> lastPage) {
    auto settings = Shared<VEraseMapExtraData>::Make(std::move(lastPage));
    VEraseManager::SetEraseMapExtraDataAbTest(*settings);
    return settings;
}

void AddFestivalSkins(VEraseMapExtraData& settings) {
    const std::string art = VFestivalHelper::FestivalArtResId();
    auto festival = art.empty() ? nullptr : VGameTableTools::GetFestivalByFestivalId(art);
    if (!festival) return;
    int color = 0;
    for (VElementName name : VEraseDefine::normalElementNames)
        settings.SetM3ElementResource(name, festival->GetM3ElementByIndex(color++));
}

static void AddHouseReturnCurrency(VEraseMapExtraData& settings, bool isWeeklyChallenge) {
    if (!VHouseReturnHelper::IsEventPlay()) return;
    const std::string festivalId = VHouseReturnHelper::GetCurFestivalId();
    if (festivalId.empty() || VHouseReturnHelper::IsCurrencyEnough(festivalId)) return;
    settings.festivalId = festivalId;
    settings.currencyId = VHouseReturnHelper::CurrentFestivalCurrencyId();
    settings.currencyPercent = VFestivalHelper::CurrentFestivalCurrencyCreatePercent(isWeeklyChallenge, festivalId);
    settings.currencyIcon = VHouseReturnHelper::CurrentFestivalCurrencyIcon();
    settings.festivalType = "house_return";
}

void AddFestivalCurrency(VEraseMapExtraData& settings, bool isWeeklyChallenge) {
    const std::string festivalId = VFestivalHelper::FestivalM3RelatedId();
    if (festivalId.empty()) return AddHouseReturnCurrency(settings, isWeeklyChallenge);
    auto festival = VGameTableTools::GetFestivalByFestivalId(festivalId);
    if (!festival || VUserData::Current()->GetLevel() < festival->Level) return;  // no other currency either
    if (VFestivalHelper::IsCurrencyEnough(festival->PlatformId))
        return AddHouseReturnCurrency(settings, isWeeklyChallenge);
    settings.festivalId = festivalId;
    settings.currencyId = festival->CurrencyId;
    settings.currencyPercent = VFestivalHelper::CurrentFestivalCurrencyCreatePercent(isWeeklyChallenge, "");
    settings.currencyIcon = VFestivalHelper::CurrentFestivalCurrencyIcon();
    settings.festivalType = "festival";
}

void AddTimedEvents(VEraseMapExtraData& settings) {
    AddFestivalSkins(settings);
    if (!settings.mapData->IsCoinLevel()) AddFestivalCurrency(settings, false);
    settings.UnSafeLvBonusDayInt = VLostLevelHelp::GetOpenUnSafeLvBonusDayInt();
}

void AddUnlimitedSteps(VEraseMapExtraData& settings, int levelId) {
    auto level = VTableManager::GetM3LevelByID(levelId);
    settings.isUnlimitedStep = level && level->IsUnlimitedStep == 1 && !settings.mapData->IsCoinLevel();
}

CoinsForFurniture AskCoinsForFurniture() {
    auto coins = Shared<CoinsForFurniture>::Make();
    Send(GameEvents::CheckCoinEnoughUnlockAllMainFur::Create(
        loose([coins](bool suffice, int64_t leftOver) { *coins = {suffice, leftOver}; })));
    return *coins;
}

// ---- off it goes ----
void Launch(int levelId, const VEraseRuntimeData::Pages& pages, const Shared<VEraseMapExtraData>& settings,
            const List<ReplaceBooster>& usedItems, int constantWinId, VGameMode mode) {
    settings->isEnergyPlaneCarpet = VGameRuntime::Feature()->EnergyPlaneCarpet == 0;  // 0 is on
    VEraseRuntimeData::Pages played = pages;
    played.back() = settings->mapData;  // the level insurance may have brought another
    Send(GameEvents::EraseStartGame::Create(levelId, played, settings, usedItems, constantWinId, mode));
    LevelFade::PauseMusic(false);
    Send(GameEvents::VGA_PrepareInterForInterType::Create(VAdLogic::INTERSTITIAL_SLOT_LEVEL_FAILED));
}

void LaunchMainLine(int levelId, const VEraseRuntimeData::Pages& pages, const Shared<VEraseMapExtraData>& settings,
                    const List<ReplaceBooster>& usedItems, VGameMode mode,
                    const VEraseMapExtraData::Protection& protection) {
    VEraseStepHelper::OnProcessPlayGame(mode, levelId, *settings);
    auto player = VUserData::Current();
    const VUserConstantWinData& streak = *player->constantWinData;
    const bool hasStreak = streak.state() == VPeriodState::OPEN;
    Launch(levelId, pages, settings, usedItems, streak.id(), mode);

    if (mode == VGameMode::NORMAL) VGameRuntime::SetCurrentBILevel(player->GetLevel());
    const auto [lostInARow, failDays, activeDays, consumed] = protection.conditions;
    Send(BiEvents::VGB_SendEnterLevelBi::Create(
        settings->mainLevelFileName, RunningPlayId(), settings->playType,
        hasStreak ? VConstantWinHelper::GetConstantWinTypeString(streak.winType()) : "none",
        hasStreak ? streak.constantWinCount() : 0, protection.level, lostInARow, failDays, activeDays, consumed));
}

std::string RunningPlayId() {
    auto play = VEraseManager::CurrentPlay();
    return play ? play->UUID : "";
}
}  // namespace VMatch3::LevelStart
