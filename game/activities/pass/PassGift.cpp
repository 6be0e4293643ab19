/*
 * Sends the gift for the club as a chat event, right away or later when it is still owed.
 */
#include "game/activities/pass/PassGift.h"

#include "game/activities/pass/VBattlePassHelper.h"
#include "game/brand/members/VBrandHelper.h"
#include "game/runtime/VGameRuntime.h"

void PassGift::SendToClub() {
    const auto pass = VBattlePassHelper::EventData();
    const int takers = VGameRuntime::GameConfig()->BattlePassGemSendNum;
    Send(BrandEvents::SendBattlePassGiftChatMsg::Create(pass->eventId(), takers, VBattlePassHelper::GetUTCEndTime(),
                                                        pass->TranId().value_or("")));
}

void PassGift::SendWhatIsOwed() {
    // The season must be open before its data is read. The flag is not cleared here, so a further
    // call sends again while it stands.
    const bool isOwed = VBattlePassHelper::IsActivityOpen() && *VBattlePassHelper::EventData()->NeedSendBrandGiftMsg;
    if (isOwed && VBrandHelper::IsInBrand()) SendToClub();
}
