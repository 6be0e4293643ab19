#include "game/palace/quiz/VMainPalaceQuizRewardDialog.h"

#include "game/account/VChannelInfo.h"
#include "game/palace/VPalaceHelper.h"
#include "game/palace/VPalaceStoryHelper.h"
#include "game/palace/map/MainPalaceDialog.h"
#include "game/palace/quiz/VPalaceQuizData.h"
#include "game/palace/quiz/VPalaceQuizHelper.h"
#include "game/runtime/RoutineExtensions.h"
#include "game/ui/ProtectScreen.h"
#include "game/ui/VUIManager.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainPalaceQuizRewardDialog, "Main_Palace_Quiz_Reward_Dialog");

void VMainPalaceQuizRewardDialog::Init(const List<VChestRewardItem>& list, const std::string& slot,
                                       Callback<> callback) {
    VCommonGetRewardFullDialog::Init(list, slot, std::move(callback));
    const VPalaceQuizData& data = VPalaceQuizHelper::EventData();
    const bool isAllCorrect = data.IsAllCorrect();
    VLocalizeLabel::SetText(
        TitleLabel, isAllCorrect ? "TID_CODE_PALACE_QUIZ_GET_REWARD_TITLE2" : "TID_CODE_PALACE_QUIZ_GET_REWARD_TITLE1");
    VLocalizeLabel::SetText(
        DescLabel, isAllCorrect ? "TID_CODE_PALACE_QUIZ_GET_REWARD_DESC2" : "TID_CODE_PALACE_QUIZ_GET_REWARD_DESC1",
        data.TotalAnswer(), data.TotalCorrect());
    // The first perfect day leads to sharing.
    _leadsToPalace = data.ShareDialogShown || !isAllCorrect;
    VLocalizeLabel::SetText(TapContinueLabel, _leadsToPalace ? "TID_CODE_TAP_TO_PALACE" : "TID_UI_TAP_TO_EXIT");
    closeButton->SetActive(_leadsToPalace);
    ShareButton->SetActive(VChannelInfo::IsOurOwn());
}

void VMainPalaceQuizRewardDialog::OnClickShare() {
    DropCallback();
    ClosedEvent += loose([] { Send<VPalaceQuizEvent::ShareQuiz>(); });
    OnClose();
}

void VMainPalaceQuizRewardDialog::OnTapContinue() {
    if (_leadsToPalace) EnterPalace();
    OnClickReward();
}

// When the rewards have flown. The home takes no touches until then, so it has to be sure that the map can open.
void VMainPalaceQuizRewardDialog::EnterPalace() {
    constexpr double aReward = 0.15, several = 0.5, last = 0.2;
    const int chapter = VPalaceHelper::CheckCurEnterResourceDownloadedOrReady(true, false);
    if (chapter <= 0 || VUIManager::FindDialogByName(MainPalaceDialog::TemplateName) ||
        !VPalaceStoryHelper::IsPassPalaceStartStory(VPalaceHelper::CurPalaceId()))
        return;
    const double flight = itemList.Count() * aReward + last + (itemList.Count() > 1 ? several : 0);
    ClosedEvent += loose([chapter, flight, screen = ProtectScreen()] {
        auto enterMap = [chapter, screen] {
            Send(PalaceEvents::EnterPalaceMain::Create(PalaceEvents::PalaceEnterReason::HOME, chapter,
                                                       loose([screen] { screen.End(); }), true));
        };
        RoutineExtensions::DoDelay(loose(enterMap), flight);
    });
}
