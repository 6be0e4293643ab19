#include "game/activities/streak/ConstantWinStep.h"

#include "game/ui/text/VLocalizeLabel.h"
#include "game/ui/widgets/WithoutColours.h"

TYPE_NAME(ConstantWinStep, "ConstantWinStep");
TYPE_NAME(VBoosterUIItem, "VBoosterUIItem");

void ConstantWinStep::Show(VConstantWinHelper::Entry row, int reachedLevel, int level) {
    ShowWins(row->ConstantWinLevel);
    finish->SetActive(level <= reachedLevel);
    lock->SetActive(level > reachedLevel);
    current->SetActive(level == reachedLevel);
    int given = 0;
    for (int i = 0; i < boosters.Count(); ++i) {
        const bool isGiven = VConstantWinHelper::GivesBooster(row, i);
        boosters[i]->object->SetActive(isGiven);
        if (isGiven) boosters[i]->Init(row->ExtraBooster[i], row->ExtraBoosterNum[i]);
        given += isGiven;
    }
    const float size = given == 1 ? 1.7f : 1;  // one alone fills its card
    for (const Ref<VBoosterUIItem>& booster : boosters) booster->object->scale = {size, size, 1};
}

void ConstantWinStep::ShowWins(int count) { VLocalizeLabel::SetText(wins, "TID_CODE_SHARE_CONSTANT", count); }

void ConstantWinStep::ShowCurrent(bool isCurrent) {
    current->SetActive(isCurrent);
    if (isCurrent) finish->SetActive(false);
}

void ConstantWinStep::ShowBoostersWithoutColours(bool isGrey) {
    for (const Ref<VBoosterUIItem>& booster : boosters)
        for (const Ref<Image>& picture : booster->object->GetBelow<Image>(true)) ShowWithoutColours(picture, isGrey);
}

void ConstantWinStep::ShowAll(const List<Ref<ConstantWinStep>>& steps, const List<VConstantWinHelper::Entry>& rows,
                              int reachedLevel) {
    for (int level = 0; level < steps.Count(); ++level) {
        steps[level]->object->SetActive(rows.Has(level));
        if (rows.Has(level)) steps[level]->Show(rows[level], reachedLevel, level);
    }
}
