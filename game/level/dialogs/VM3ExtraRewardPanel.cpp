#include "game/level/dialogs/VM3ExtraRewardPanel.h"

#include "game/level/dialogs/DialogParts.h"
#include "game/match3/game/M3LevelTableEntryExtension.h"

TYPE_NAME(VM3ExtraRewardItem, "VM3ExtraRewardItem");
using namespace LevelDialogs;
using VMatch3::LevelExtra;

void VM3ExtraRewardItem::Init(const LevelExtra& extra) {
    if (!extra.icon.empty()) image->sprite = extra.icon;
    text->text = extra.text;
}

static List<LevelExtra> ExtrasOf(VMatch3::VGameMode gameMode, int grade, int gemReward) {
    if (!VMatch3::IsMainLine(gameMode)) return {};
    const auto more = VMatch3::M3LevelTableEntryExtension::ExtraOf(grade);
    const bool isHard = grade == HARD_GRADE || grade == SUPER_HARD_GRADE;
    List<LevelExtra> extras;
    // Where a hard level pays gems at all, the panel tells how many of them are extra, even "+0".
    if (isHard && gemReward + more.gems != 0) extras.push_back({"gem", Format("+{0}", more.gems)});
    if (more.coinPercent != 0) extras.push_back({"coin", Times(more.coinPercent / 100 + 1)});
    for (auto& extra : VMatch3::VEraseStepHelper::PayMore(gameMode, grade)) extras.push_back(extra);
    return extras;
}

void VM3ExtraRewardPanel::Init(VMatch3::VGameMode gameMode, int levelDifficulty, int gemReward) {
    constexpr int shownAtFirst = 2;
    const auto extras = ExtrasOf(gameMode, levelDifficulty, gemReward);
    _count = extras.Count();
    object->SetActive(_count > 0);
    for (int i = 0; i < items.Count(); ++i) {
        ShowIf(items[i], i < std::min(_count, shownAtFirst));
        if (i < _count) items[i]->Init(extras[i]);
    }
    showing = false;
    showMoreButton->SetActive(_count > shownAtFirst);
    UpdateButton();
    if (_count == 1) PlayAnimation("Award_1");
}

void VM3ExtraRewardPanel::OnShow() {
    if (auto animationPlayer = object->Get<Animation>(); animationPlayer && animationPlayer->IsPlaying()) return;
    showing = !showing;
    PlayAnimation(Format(showing ? "Award_2_{0}" : "Award_{0}_2", _count));
    UpdateButton();
}

void VM3ExtraRewardPanel::UpdateButton() {
    downIcon->SetActive(!showing);
    Translate(buttonText, showing ? "TID_UI_HARD_LEVEL_EXTRA_CLOSE" : "TID_UI_HARD_LEVEL_EXTRA_MORE_REWARD");
}
