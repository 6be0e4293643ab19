#include "game/level/dialogs/VM3ExtraRewardPanel.h"

#include "game/activities/pass/VBattlePassDoublePointHelper.h"
#include "game/festival/VFestivalHelper.h"
#include "game/level/PlayRules.h"
#include "game/level/dialogs/DialogParts.h"
#include "game/runtime/VGameRuntime.h"
#include "game/tables/VGameTableTools.h"
#include "game/tournament/VEliteTournamentHelper.h"

TYPE_NAME(VM3ExtraRewardItem, "VM3ExtraRewardItem");
using namespace LevelDialogs;

static int ExtraCoin(int grade) {
    auto config = VGameRuntime::GameConfig();
    return ByGrade(grade, config->HardLevelExtraCoin, config->SuperHardExtraCoin);
}

static int ExtraGem(int grade) {
    auto config = VGameRuntime::GameConfig();
    return ByGrade(grade, config->HardLevelExtraGem, config->SuperHardLevelExtraGem);
}

static int FestivalPercentOf(int grade) {
    auto config = VGameRuntime::GameConfig();
    return ByGrade(grade, config->HardLevelExtraFestivalCoin, config->SuperHardLevelExtraFestivalCoin);
}

static int GetExtraFestivalCoin(int grade) {
    auto overtime = VFestivalHelper::IsDuringFestivalOvertime()
                        ? VGameTableTools::GetFestivalByFestivalId(VFestivalHelper::LatestFestival())
                        : nullptr;
    return std::max(FestivalPercentOf(grade), overtime ? overtime->OvertimeCurrencyMultiple * 100 - 100 : 0);
}

static bool ShouldShowFestivalObject(int grade) {
    if (VFestivalHelper::IsCurrencyEnough(VFestivalHelper::CurrentRunningFestival())) return false;
    if (VFestivalHelper::IsDuringFestivalOvertime()) return true;
    return FestivalPercentOf(grade) != 0 && !VFestivalHelper::FestivalM3RelatedId().empty();
}

void VM3ExtraRewardItem::Init(int levelDifficulty, ExtraRewardType rewardType) {
    switch (rewardType) {
        case ExtraRewardType::Coin:
            image->sprite = coinSprite;
            return Write(text, Times(ExtraCoin(levelDifficulty) / 100 + 1));
        case ExtraRewardType::Gem: return Write(text, Format("+{0}", ExtraGem(levelDifficulty)));
        case ExtraRewardType::Festival: return ShowFestival(levelDifficulty);
        case ExtraRewardType::Elite:
            if (auto tour = VEliteTournamentHelper::EliteTourEntry()) image->sprite = tour->ScoreIcon;
            return Write(text, Times(VGameRuntime::GameConfig()->GetLevelScoreHardLevelByIndex(levelDifficulty)));
        case ExtraRewardType::BattlePass:
            image->sprite = "Icon/common/Icon_Battle_Pass";
            return Write(text, Format("x{0}", VBattlePassDoublePointHelper::DoublePointCfg()->PointsRatio));
    }
}

void VM3ExtraRewardItem::ShowFestival(int levelDifficulty) {
    auto festival = VGameTableTools::GetFestivalByFestivalId(VFestivalHelper::FestivalM3RelatedId());
    if (auto currency = festival ? VTableManager::GetItemByID(festival->CurrencyId) : nullptr)
        image->sprite = currency->Icon;
    Write(text, Times(GetExtraFestivalCoin(levelDifficulty) / 100 + 1));
}

void VM3ExtraRewardPanel::ChooseTypes(VMatch3::VGameMode gameMode, int levelDifficulty, int gemReward) {
    showTypes = {};
    if (!VMatch3::IsMainLine(gameMode)) return;
    const bool isHard = levelDifficulty == HARD_GRADE || levelDifficulty == SUPER_HARD_GRADE;
    if (isHard && gemReward + ExtraGem(levelDifficulty) != 0) showTypes.push_back(ExtraRewardType::Gem);
    if (ExtraCoin(levelDifficulty) != 0) showTypes.push_back(ExtraRewardType::Coin);
    if (ShouldShowFestivalObject(levelDifficulty)) showTypes.push_back(ExtraRewardType::Festival);
    if (VBattlePassDoublePointHelper::IsActivityOpen()) showTypes.push_back(ExtraRewardType::BattlePass);
    if (gameMode == VMatch3::VGameMode::ELITE && levelDifficulty > 0) showTypes.push_back(ExtraRewardType::Elite);
}

void VM3ExtraRewardPanel::Init(VMatch3::VGameMode gameMode, int levelDifficulty, int gemReward) {
    constexpr int shownAtFirst = 2;
    ChooseTypes(gameMode, levelDifficulty, gemReward);
    object->SetActive(!showTypes.empty());
    for (int i = 0; i < items.Count(); ++i) {
        ShowIf(items[i], showTypes.Has(i) && i < shownAtFirst);
        if (showTypes.Has(i)) items[i]->Init(levelDifficulty, showTypes[i]);
    }
    showing = false;
    showMoreButton->SetActive(showTypes.Count() > shownAtFirst);
    UpdateButton();
    if (showTypes.Count() == 1) PlayAnimation("Award_1");
}

void VM3ExtraRewardPanel::OnShow() {
    if (auto animationPlayer = object->Get<Animation>(); animationPlayer && animationPlayer->IsPlaying()) return;
    showing = !showing;
    PlayAnimation(Format(showing ? "Award_2_{0}" : "Award_{0}_2", showTypes.Count()));
    UpdateButton();
}

void VM3ExtraRewardPanel::UpdateButton() {
    downIcon->SetActive(!showing);
    Translate(buttonText, showing ? "TID_UI_HARD_LEVEL_EXTRA_CLOSE" : "TID_UI_HARD_LEVEL_EXTRA_MORE_REWARD");
}
