#include "game/ui/rewards/VShortTimeTextRewardItem.h"

#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VShortTimeTextRewardItem, "VShortTimeTextRewardItem");

// Seconds never stand without minutes before them: 0m30s.
static std::string shortDuration(int duration) {
    const int hours = duration / 3600, minutes = duration / 60 % 60, seconds = duration % 60;
    std::string text;
    if (hours > 0) text += Format("{0}h", hours);
    if (minutes > 0 || seconds > 0) text += Format("{0}m", minutes);
    if (seconds > 0) text += Format("{0}s", seconds);
    return text;
}

void VShortTimeTextRewardItem::SetText(bool showX) {
    VSimpleRewardItem::SetText(showX);
    if (ItemEntry->Type == "unlimited_energy" || ItemEntry->Type == "unlimited_booster")
        VLocalizeLabel::SetPlainText(TextNumber, shortDuration(ItemNum));
}
