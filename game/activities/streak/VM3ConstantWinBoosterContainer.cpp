#include "game/activities/streak/VM3ConstantWinBoosterContainer.h"

#include "game/activities/streak/VUserConstantWinData.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VM3ConstantWinBoosterContainer, "VM3ConstantWinBoosterContainer");

using Helper = VConstantWinHelper;

void VM3ConstantWinBoosterContainer::Init() {
    txtCountdown->Init(&Helper::GetEndCountdown);
    ShowLevel(Helper::GetConstantWinLevel());
}

void VM3ConstantWinBoosterContainer::InitUi(bool isRestart) {
    constexpr double toSeeIt = 1.3;
    Init();
    const int lost = Helper::Data().loseWinCount();
    if (!isRestart || lost < 1) return;
    ShowLevel(Helper::GetConstantWinLevel(lost));
    Delay(toSeeIt, [this] {
        Send(GameEvents::PlaySound::Create("ui_reduce_push_bomb"));
        PlayAnimation("shake");
        ShowLevel(Helper::GetConstantWinLevel());
    });
}

void VM3ConstantWinBoosterContainer::ShowLevel(int level) {
    const auto rows = Helper::GetConstantWinEntries();
    auto row = rows.Has(level) ? rows[level] : nullptr;
    readyFlag->SetActive(!row);
    txtConstant->object->SetActive(bool(row));
    if (row) VLocalizeLabel::SetText(txtConstant, "TID_CODE_SHARE_CONSTANT", row->ConstantWinLevel);
    for (int i = 0; i < boosters.Count(); ++i) {
        const bool isGiven = row && Helper::GivesBooster(row, i);
        boosters[i]->object->SetActive(isGiven);
        if (isGiven) boosters[i]->Init(row->ExtraBooster[i], row->ExtraBoosterNum[i]);
    }
}
