#include "game/activities/streak/VMainConstantWinDialog.h"

#include "game/activities/VActivityHelper.h"
#include "game/activities/beginner/VBeginnerEventHelper.h"
#include "game/activities/streak/VUserConstantWinData.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainConstantWinDialog, "Main_Constant_Win_Dialog");
TYPE_NAME(VMainConstantWinDialog, "Main_Reduce_Constant_Dialog");
TYPE_NAME(VMainConstantWinDialog, "Main_Constant_Win_Reskin_Dialog");
TYPE_NAME(VMainConstantWinDialog, "Main_Pre_Clear_Constant_Dialog");
TYPE_NAME(VMainConstantWinDialog, "Main_Special_Common_6_Constant_Dialog");

using Helper = VConstantWinHelper;

std::string VMainConstantWinDialog::ActivityTag() const { return Helper::activityTag; }

void VMainConstantWinDialog::SetTitleAndDesc() {
    auto beginners = Helper::Data().isBeginner() ? VBeginnerEventHelper::CurrentRunningEvent() : nullptr;
    VLocalizeLabel::SetText(title,
                            beginners ? beginners->Title : VActivityHelper::GetActivityTitle(Helper::activityTag));
    VLocalizeLabel::SetText(desc,
                            beginners ? beginners->Desc : VActivityHelper::GetActivityDescription(Helper::activityTag));
}

void VMainConstantWinDialog::Start() {
    SetTitleAndDesc();
    txtTime->Init(&Helper::GetEndCountdown);
    Listen<ConstantWinProp::ConstantWinCount>([this](auto&) { ShowLevels(); });
}

void VMainConstantWinDialog::ShowLevels() {
    const int reached = Helper::GetConstantWinLevel();
    ConstantWinStep::ShowAll(steps, Helper::GetConstantWinEntries(), reached);
    if (ready) ready->SetActive(reached < 0);
    const bool isReducing = Helper::IsReducing(Helper::Data().winType());
    for (int level = 0; level < steps.Count(); ++level)
        steps[level]->ShowBoostersWithoutColours(isReducing && level > reached);
}
