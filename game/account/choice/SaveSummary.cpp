#include "game/account/choice/SaveSummary.h"

#include "game/home/records/VOwnedHousesData.h"
#include "game/playerdata/VUserData.h"
#include "game/resources/VResourceManagerEx.h"
#include "game/runtime/Clocks.h"
#include "game/ui/text/VLocalizeLabel.h"

void SaveSummary::Show(const VUserData& save, const char* levelText) const {
    VLocalizeLabel::SetText(level, levelText, save.GetLevel());
    const StableTime savedAt = save.GetRecentLocalStableTime();
    const LocalDate date = LocalDate::Of(savedAt);
    if (savedAt > 0)
        VLocalizeLabel::SetText(time, "TID_UI_SAVE_TIME", date.Month(), date.Day(), Format("{0:D2}", date.Hour()),
                                Format("{0:D2}", date.Minute()));
    else
        time->text = "";
    gems->text = std::to_string(save.GetGems());
    coins->text = std::to_string(save.GetCoins());
    auto newest = save.ownedHouses->NewestMainHouse();
    if (!newest) return;
    VLocalizeLabel::SetText(house, newest->Title);
    housePicture->sprite = VResourceManagerEx::LoadImageOrRaw(newest->Avatar);
}
