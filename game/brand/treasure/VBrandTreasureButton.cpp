#include "game/brand/treasure/VBrandTreasureButton.h"

#include "game/brand/treasure/VBrandTreasureHelper.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/shell/maindialog/HomeButton.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VBrandTreasureButton, "VBrandTreasureButton");
static const HomeButton brandTreasureButton("Button-Brand-Chest", HomeColumn::Right, 170, "brand_treasure_chest");

using Helper = VBrandTreasureHelper;

std::string VBrandTreasureButton::ActivityTag() const { return Helper::ActivityTag; }
std::string VBrandTreasureButton::BundleName() const { return Helper::BundleName(); }
bool VBrandTreasureButton::IsBundleReady() const { return Helper::IsOtaBundleReady(); }
int VBrandTreasureButton::GetCountDown() const { return Helper::GetCountDown(); }

bool VBrandTreasureButton::ShouldShowButton() const {
    if (Helper::EventData()->UniqueId() < 1 || Helper::IsEventCompleted()) return false;
    return Helper::EventData()->State() != EventState::Close || Helper::IsCheckSettlementState();
}

void VBrandTreasureButton::UpdateCountDownUI() {
    disconnectRoot->SetActive(!Helper::IsNetworkConnected());
    if (Helper::IsCheckSettlementState())
        VLocalizeLabel::SetText(TxtTime, "TID_UI_FINISHED");
    else if (GetCountDown() > 0)
        VLocalizeLabel::SetPlainText(TxtTime, GameUtils::DurationToHMSOrDayUnified(GetCountDown()));
}

void VBrandTreasureButton::UpdateOtherUI() { ShowIconOf(Helper::EventEntry(), Icon); }

bool VBrandTreasureButton::ShouldAddScore() const {
    return !Helper::IsEventCompleted() && !Helper::IsCheckSettlementState() && Helper::IsEventRunning() &&
           Helper::LastAddScore() > 0;
}

void VBrandTreasureButton::RefreshAddScoreUI() {
    addScore->text = "+" + std::to_string(Helper::GetAndClearLastAddScore());
}
