// A story shows the second room of a festival, which is still locked.
#include "game/festival/FestivalRoomFace.h"
#include "game/festival/SecondRoomOpens.h"
#include "game/festival/VFestivalHelper.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/ui/VGameDialogBase.h"
#include "game/ui/text/VLocalizeLabel.h"

class VMainFestivalRoomLockDialog : public VGameDialogBase {
public:
    void InitForFTE(const std::string& storyId) override;

private:
    NODE(Text, desc);
    NODE(Image, roomIcon);
};
TYPE_NAME(VMainFestivalRoomLockDialog, "Main_Festival_Room_Lock_Dialog");

void VMainFestivalRoomLockDialog::InitForFTE(const std::string&) {
    auto first = VTableManager::GetRoomByID(VFestivalHelper::CurrentFestivalFirstRoom1());
    auto second = VTableManager::GetRoomByID(VFestivalHelper::CurrentFestivalFirstRoom2());
    auto festival = HouseQueries::GetFestivalByFestivalId(VFestivalHelper::CurrentRunningFestival());
    if (!first || !second || !festival) return;
    roomIcon->sprite = FestivalRoomFace::PictureOf(second);
    const std::string title = GameUtils::Localization(second->Title);
    if (festival->Room2UnlockType == SecondRoomOpens::HoursAfterStart)
        VLocalizeLabel::SetText(
            desc, "TID_CODE_FESTIVAL_LOCK_DESC_2", title,
            GameUtils::DurationToHMSOrDayUnified(ToInt(VFestivalHelper::CurrentFestivalSecondRoomUnlockCountdown())));
    else
        VLocalizeLabel::SetText(desc, "TID_CODE_FESTIVAL_LOCK_DESC", title);
}
