#include "game/home/housereturn/VMainReturnHouseDialog.h"

#include "game/festival/FestivalTimes.h"
#include "game/home/housereturn/VHouseReturnData.h"
#include "game/home/housereturn/VHouseReturnHelper.h"
#include "game/resources/VResourceManagerEx.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/tables/queries/HouseQueries.h"
#include "game/ui/VUIManager.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainReturnHouseDialog, "VMainReturnHouseDialog");

using Helper = VHouseReturnHelper;

static bool isClosed() { return Helper::GetCurState() == HouseReturn::HouseReturnState::OutOfTime; }

void VMainReturnHouseDialog::Init() {
    _isJumpFestivalRoom = !Helper::HouseReturnData()->IsShowShortcutUi;
    UpdateUi(Helper::GetCurFestivalId(), Helper::GetCurRoomIds());
}

void VMainReturnHouseDialog::UpdateUi(const std::string& fesId, const List<int>& roomIds) {
    _fesId = fesId;
    if (fesId.empty() || roomIds.empty()) return;
    const LocalDate start = LocalDate::Of(FestivalTimes::GetFestivalStartTime(fesId));
    VLocalizeLabel::SetText(festivalStartTimeText, "TID_CODE_RETURN_ROOM_TIME", start.Year(), start.Month(),
                            start.Day());
    if (auto festival = HouseQueries::GetFestivalByFestivalId(fesId)) {
        VLocalizeLabel::SetText(roomNameText, "TID_CODE_RETURN_ROOM_NAME", GameUtils::Localization(festival->Title));
        festivalImg->sprite = VResourceManagerEx::LoadImageOrRaw(festival->FestivalReturnIcon);
    }
    UpdateButtonUi();
    UpdateCountdown();
}

void VMainReturnHouseDialog::On(HouseReturnEvents::UpdateState&) {
    if (isClosed()) return CloseDialog();
    UpdateButtonUi();
}

void VMainReturnHouseDialog::UpdateButtonUi() {
    if (isClosed()) return;
    startObj->SetActive(Helper::IsEventOpenOrPlay());
    greyObj->SetActive(!Helper::IsEventOpenOrPlay());
}

void VMainReturnHouseDialog::UpdateCountdown() {
    const int seconds = std::max(0, Helper::GetEventCountdown());
    if (isClosed() || seconds == INT32_MAX) return;
    VLocalizeLabel::SetText(
        countDownText,
        Helper::IsEventOpenOrPlay() ? "TID_CODE_RETURN_HOUSE_END_TIME" : "TID_CODE_RETURN_HOUSE_BEGIN_TIME",
        GameUtils::DurationToHMSOrDayUnified(seconds));
}

void VMainReturnHouseDialog::OnClickReturn() {
    VUIManager::PopDialog(Ref<VGameDialogBase>(this), [] { Send<HouseReturnEvents::CheckJumpHouseReturnFesRoom>(); });
}

void VMainReturnHouseDialog::OnClose() {
    if (_isJumpFestivalRoom && Helper::IsEventPlay())
        OnClickReturn();
    else
        CloseDialog();
}
