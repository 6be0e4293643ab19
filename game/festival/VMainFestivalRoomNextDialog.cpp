#include "game/festival/VMainFestivalRoomNextDialog.h"

#include "game/festival/VFestivalHelper.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/shell/maindialog/VGameStartButton.h"
#include "game/tournament/VEliteTournamentHelper.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainFestivalRoomNextDialog, "Main_Festival_Room_Next_Dialog");

void VMainFestivalRoomNextDialog::Init(const std::string& description, const std::string& title,
                                       const std::string& button) {
    VLocalizeLabel::SetText(txtDesc, description);
    if (!title.empty()) VLocalizeLabel::SetText(txtTitle, title);
    if (!button.empty()) VLocalizeLabel::SetText(txtButton, button);
}

void VMainFestivalRoomNextDialog::InitForUnlockCountdown(Row<VTableRoom::Entry> room) {
    _entry = room;
    showCountdown();
    Repeat(1, [this] {
        if (VFestivalHelper::CurrentFestivalSecondRoomUnlockCountdown() >= 1) return showCountdown();
        Send<GameEvents::ForceCheckFestivalRoom>();
        OnClose();
    });
}

void VMainFestivalRoomNextDialog::showCountdown() {
    const int seconds = ToInt(VFestivalHelper::CurrentFestivalSecondRoomUnlockCountdown());
    VLocalizeLabel::SetText(txtDesc, "TID_CODE_FESTIVAL_ROOM_LOCK_TIPS", GameUtils::Localization(_entry->Title),
                            GameUtils::DurationToHMSOrDayUnified(seconds));
}

void VMainFestivalRoomNextDialog::OnGoto() {
    auto goOn = [] {
        if (VFestivalHelper::ShouldDisplayOvertimeSalePack(true))
            VFestivalHelper::ShowFestivalOvertimePack(true, "click");
        else
            VGameStartButton::PrepareNextLevel();
    };
    CloseAndPreserveMask(loose(goOn), !VEliteTournamentHelper::IsEventRunning());
}
