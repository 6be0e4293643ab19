#include "game/festival/EnoughCurrency.h"

#include "game/festival/FestivalCurrencyName.h"
#include "game/festival/VFestivalData.h"
#include "game/festival/VFestivalHelper.h"
#include "game/playerdata/VUserData.h"
#include "game/ui/text/VLocalizeLabel.h"

void EnoughCurrency::Tell(const Ref<Text>& label, const std::string& festivalId, VCurrencyEnoughState scope) {
    const bool isFirstRoom = scope == VCurrencyEnoughState::Room1EnoughRoom2Lock;
    VLocalizeLabel::SetText(
        label, isFirstRoom ? "TID_CODE_FESTIVAL_CURRENCY_COMPLETE_DESC_2" : "TID_CODE_FESTIVAL_CURRENCY_COMPLETE_DESC",
        FestivalCurrencyName(festivalId));
    VFestivalData& record = *VUserData::Current()->festivalData;
    if (isFirstRoom)
        record.RecordRoomCurrencyEnoughId(VFestivalHelper::GetFestivalFirstRoomId(festivalId), true);
    else
        record.RecordCurrencyEnoughId(festivalId);
}

const char* EnoughCurrency::WhyNoMore(const std::string& festivalId) {
    const auto [scope, isEnough] = VFestivalHelper::GetCurrencyEnough(festivalId);
    if (!isEnough) return nullptr;
    return scope == VCurrencyEnoughState::Room1EnoughRoom2Lock ? "TID_CODE_FESTIVAL_COMPLETE_DESC_2"
                                                               : "TID_UI_FESTIVAL_COMPLETE_DESC";
}
