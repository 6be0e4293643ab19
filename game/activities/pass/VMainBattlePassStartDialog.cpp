#include "game/activities/pass/VMainBattlePassStartDialog.h"

#include "game/activities/pass/PassDialogs.h"
#include "game/activities/pass/VBattlePassHelper.h"
#include "game/story/VIntroManager.h"
#include "game/ui/VUIManager.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainBattlePassStartDialog, "VMainBattlePassStartDialog");

using Helper = VBattlePassHelper;

// Who does not know it yet is led to its dialog by the tutorial.
static bool knowsThePass() { return VIntroManager::IsGroupFinished(VIntroGroup::IntroBattlepassBasicHelp); }

static VBattlePassType lookOfSeason() {
    auto pass = Helper::GetBattlePassEntry();
    return pass ? Helper::GetBattlePassType(pass->Id) : VBattlePassType::None;
}

void VMainBattlePassStartDialog::Start() {
    if (auto event = Helper::GetBattlePassEvtEntry()) VLocalizeLabel::SetText(title, event->Title);
    PassDialogs::ShowLook(avatar, avatarFrame);
    constexpr const char* justOk = "TID_CODE_TOURNAMENT_SHUT";
    VLocalizeLabel::SetText(buttonDesc, knowsThePass() ? PassTheme::Of(lookOfSeason()).goText : justOk);
}

void VMainBattlePassStartDialog::OnOpen() {
    if (!knowsThePass() || !Helper::GetBattlePassEntry()) return OnClose();
    Callback<> next = [] { PassDialogs::Open("Main_Battle_Pass_Dialog"); };
    const bool isThemed = lookOfSeason() >= VBattlePassType::Valentine2021;
    if (isThemed)
        VUIManager::PopDialog(this, next);
    else
        CloseAndPreserveMask(next, true);
}
