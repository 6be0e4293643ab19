// What the level is worth to the battle pass, above the board while a page begins.
#include "game/activities/pass/VBattlePassHelper.h"
#include "game/level/VEraseManager.h"
#include "game/match3/game/VEraseStepHelper.h"
#include "game/playerdata/VM3UserData.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/VGameRuntime.h"
#include "game/tables/VGameTableTools.h"
#include "game/ui/text/VLocalizeLabel.h"

using namespace VMatch3;
using Helper = VBattlePassHelper;

class VBattlePassStrip : public IEraseStepComponent {
    NODE(Image, battlePassIcon);
    NODE(Text, battlePassLabel, battlePassTipText);
    NODE(SceneObject, battlePassTipRoot, battlePassDoublePointBg);

    void Init(Ref<VGameDialogBase>, Shared<VEraseRuntimeData> runtime) override {
        _runtime = runtime;
        if (auto credit = VTableManager::GetItemByID(VGameTableTools::GetItemIdOfType(VItemType::BATTLE_PASS_CREDIT)))
            battlePassIcon->sprite = credit->Icon;
        battlePassLabel->text = std::to_string(Helper::GetCurrentLevelCount(runtime->levelId, runtime->gameMode));
    }

    ON(GameEvents::FteEnd) { TryShowBattlePassTips(); }
    ON(GameEvents::GameLevelPageStarted) {
        if (!VGameRuntime::IsIntroRunning()) TryShowBattlePassTips();
    }

    void TryShowBattlePassTips() {
        if (!object->ActiveItself()) return;
        const bool isDouble = PointsRatio().has_value();
        const int credits = Helper::ScoreOfWin(_runtime->levelId, _runtime->gameMode, 1, {});
        const int hard = HardLevel();
        if (_runtime->gameMode == VGameMode::ELITE && !isDouble) {
            battlePassTipRoot->SetActive(false);  // elite levels only tell of double points
        } else if (hard > 0) {
            const bool isFirstTry = VUserData::Current()->m3UserData->GetPlayCount(_runtime->levelId) < 2;
            if (isFirstTry || isDouble)
                ShowTip(hard == 1 ? "TID_CODE_DIFFICULT_BATTLE_PASS_TIPS" : "TID_CODE_VERY_DIFFICULT_BATTLE_PASS_TIPS",
                        credits);
        } else if (!Helper::EventData()->isNormalLevelShowTip || isDouble) {
            Helper::EventData()->isNormalLevelShowTip = true;
            ShowTip("TID_CODE_NORMAL_BATTLE_PASS_TIPS", credits);
        }
        CloseIn(battlePassTipRoot->ActiveItself() ? 3 : 1.5f);
    }

    int HardLevel() const {
        auto level = VTableManager::GetM3LevelByID(_runtime->levelId);
        return level && _runtime->gameMode == VGameMode::NORMAL ? level->HardLevel : 0;
    }

    std::optional<float> PointsRatio() const { return _runtime->Noted<Helper::Begun>()->pointsRatio; }

    void ShowTip(const char* textId, int credits) {
        battlePassTipRoot->SetActive(true);
        battlePassDoublePointBg->SetActive(PointsRatio().has_value());
        if (auto ratio = PointsRatio())
            VLocalizeLabel::SetText(battlePassTipText, "TID_CODE_BATTLE_PASS_DOUBLE_POINTS_TIPS", *ratio);
        else
            VLocalizeLabel::SetText(battlePassTipText, textId, credits);
    }

    void CloseIn(float seconds) {
        _closing.Stop();
        _closing = Delay(VEraseManager::InGameTime(seconds), [strip = object] {
            auto hide = [strip] {
                if (strip) strip->SetActive(false);
            };
            VEraseManager::PlayAnimationIgnoreTimeScale(strip->GetOrAdd<Animation>(), "battle_pass_disappear",
                                                        loose(hide));
        });
    }

    Shared<VEraseRuntimeData> _runtime;
    RoutineHandle _closing;
};
TYPE_NAME(VBattlePassStrip, "VBattlePassStrip");
