#include "game/activities/streak/VMainReduceSpecialConstantDilaog.h"

TYPE_NAME(VMainReduceSpecialConstantDilaog, "Main_Specific_Reduce_Constant_Dialog");

using Helper = VConstantWinHelper;

void VMainReduceSpecialConstantDilaog::Start() {
    VMainConstantWinDialog::Start();
    Listen(scrollRect->onValueChanged, [this](Vector2 position) { backdrop->SetRatio(position.x); });
}

void VMainReduceSpecialConstantDilaog::ShowLevels() {
    const auto rows = Helper::GetConstantWinEntries();
    const int reached = Helper::GetConstantWinLevel();
    const int last = rows.Count() - 1;
    const int first = std::max(0, reached - 1);
    for (int i = 0; i < steps.Count(); ++i) {
        const int level = first + i;
        auto row = rows[std::min(level, last)];  // the path goes on with the last one
        steps[i]->Show(row, reached, level);
        steps[i]->ShowWins(row->ConstantWinLevel + std::max(0, level - last));
    }
    goReday->SetActive(reached < 0);
    goDog->SetActive(reached >= 0);
    if (reached >= 0) goDog->SetParent(steps[reached - first]->object);
}
