#include "game/palace/jigsaw/VJigsawButton.h"

#include "game/palace/jigsaw/VJigsawData.h"
#include "game/palace/jigsaw/VJigsawHelper.h"
#include "game/palace/jigsaw/VMainPalacePuzzleDialog.h"
#include "game/shell/maindialog/HomeButton.h"

TYPE_NAME(VJigsawButton, "VJigsawButton");
static const HomeButton jigsawButton("Button-jigsaw-puzzle-palace-up", HomeColumn::Right, 260, "jigsaw_puzzle");

using Helper = VJigsawHelper;

std::string VJigsawButton::ActivityTag() const { return Helper::activityTag; }
std::string VJigsawButton::BundleName() const { return Helper::BundleName(); }
bool VJigsawButton::ShouldShowButton() const { return Helper::IsActivityOpen() && !Helper::IsJigsawFinish(); }
void VJigsawButton::ClickAction() { VMainPalacePuzzleDialog::Show(); }

void VJigsawButton::UpdateCountDownUI() {
    VEventButtonOTA::UpdateCountDownUI();
    UpdateDotTips();
}

void VJigsawButton::UpdateDotTips() {
    const VJigsawData& record = Helper::JigsawData();
    const bool hasReward = !record.NeedRefreshQuest(record.JigsawId()) && record.RewardIsAvailable(record.JigsawId());
    DotTips->SetActive(IsBundleReady() && (hasReward || record.CanActivePuzzleDebris()));
}
