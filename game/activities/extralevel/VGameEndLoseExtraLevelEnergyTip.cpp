#include "game/activities/extralevel/VGameEndLoseExtraLevelEnergyTip.h"

#include "game/activities/extralevel/VExtraLevelHelper.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VGameEndLoseExtraLevelEnergyTip, "VGameEndLoseExtraLevelEnergyTip");

using Helper = VExtraLevelHelper;

void VGameEndLoseExtraLevelEnergyTip::Enabled() {
    const int left = std::min(Helper::EventData()->energy(), pencils.Count() - 1);
    VLocalizeLabel::SetText(desc, "TID_CODE_EXTRA_LEVEL_QUIT_" + Helper::ThemeSuffix() + (left >= 1 ? "1" : "2"));
    for (int i = left; i < pencils.Count(); ++i)
        PlayObjectAnimation(pencils[i], i == left ? "Game_Extra_tishi_pencil_cha_ani" : "Game_Extra_tishi_pencil_cha");
    PlayAnimation("Game_Extra_tishi_appear");
    Send(GameEvents::PlaySound::Create(ButtonSound::Open));
}
