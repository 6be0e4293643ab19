#include "game/brand/contest/VBrandTourButton.h"

#include "game/brand/contest/VBrandTourHelper.h"
#include "game/events/Ask.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/shell/maindialog/HomeButton.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VBrandTourButton, "VBrandTourButton");
static const HomeButton brandTourButtons[] = {
    {"Button-Brand-PK", HomeColumn::Right, 180, "brand_tournament"},
    {"Button-Brand-Tournament", HomeColumn::Right, 190, "brand_tournament"},
};

using Helper = VBrandTourHelper;

std::string VBrandTourButton::ActivityTag() const { return Helper::ActivityTag; }
std::string VBrandTourButton::BundleName() const { return Helper::GetBundleName(); }
bool VBrandTourButton::IsBundleReady() const { return Helper::IsResourceReady(BundleName()); }

bool VBrandTourButton::IsItsKind() const {
    const auto kind = Helper::PresentType();
    return kind && (kind == BrandTournamentType::brand_pk) == isPk;
}

bool VBrandTourButton::ShouldShowButton() const {
    return IsItsKind() && (Helper::IsEventOpen() || Helper::IsEventSettling());
}

// ---- the time left ----

int VBrandTourButton::GetCountDown() const { return Helper::GetEndCountdown(); }

void VBrandTourButton::UpdateCountDownUI() {
    DisconnectRoot->SetActive(!Helper::IsNetworkConnected());
    RewardGo->SetActive(isPk && Helper::HasClaimableChest() && Helper::IsNetworkConnected());
    if (Helper::IsEventSettling() || GetCountDown() < 1)
        VLocalizeLabel::SetText(TxtTime, "TID_CODE_TOURNAMENT_ICON_FINISH");
    else
        VLocalizeLabel::SetPlainText(TxtTime, GameUtils::DurationToHMSOrDayUnified(GetCountDown()));
}

// ---- the club's place ----

void VBrandTourButton::ShowPlace(int index) {
    place->SetActive(index >= 0);
    rank->text = std::to_string(index + 1);
}

void VBrandTourButton::SetRank() {
    if (!IsItsKind()) return;
    VBrandTourData& record = *Helper::EventData();
    record.LastSelfBrandRank = record.SelfBrandRank();
    ShowPlace(record.SelfBrandRank());
}

// A refresh keeps the place that is shown: after a level a better one is seen to be reached.
void VBrandTourButton::UpdateOtherUI() {
    ShowIconOf(Helper::EventEntry(), Icon);
    const int shown = Helper::EventData()->LastSelfBrandRank;
    if (shown < 0)
        SetRank();
    else
        ShowPlace(shown);
}

Routine VBrandTourButton::ClimbRank() {
    co_await Seconds(1);
    rankFx->SetActive(true);
    co_await Seconds(0.2);
    SetRank();
    upAnimation->SetActive(true);
    PlayObjectAnimation(upAnimation, "level_up");
    co_await Seconds(3);
    rankFx->SetActive(false);
    upAnimation->SetActive(false);
}

// ---- what the last level has brought ----

bool VBrandTourButton::ShouldAddScore() const {
    return IsItsKind() && Helper::IsEventPlayable() && Helper::LastScore() > 0;
}

void VBrandTourButton::RefreshAddScoreUI() {
    const VBrandTourData& record = *Helper::EventData();
    const bool hasClimbed = record.SelfBrandRank() >= 0 && record.SelfBrandRank() < record.LastSelfBrandRank;
    addScore->text = "+" + std::to_string(Helper::GetAndClearLastScore());
    if (hasClimbed && !isPk)
        StartRoutine(ClimbRank());
    else
        SetRank();
}

void VBrandTourButton::ClickAction() {
    if (Ask<GameEvents::CheckNetworkAccessibleState>()) Send<VBrandTourEvent::OnClickBrandTournamentBtn>();
}
