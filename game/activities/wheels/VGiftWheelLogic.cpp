#include "game/activities/wheels/VGiftWheelLogic.h"

#include "game/activities/wheels/VGiftWheelData.h"
#include "game/activities/wheels/VMainGiftLuckyWheelDialog.h"
#include "game/level/VEraseManager.h"
#include "game/runtime/GameUtils/Data.h"
#include "game/shell/popup/OfferPopDialog.h"
#include "game/shop/purchase/StoreTypes.h"
#include "game/shop/purchase/VOrderNotes.h"

LOGIC(VGiftWheelLogic, 690);

using Gift = VGiftWheelHelper;

void VGiftWheelLogic::registerEvents() {
    FollowEvent(this, Gift::ActivityTag, [this](const EventNow& now) { Follow(now); });
    OfferPopDialog(this, VPopEvent::gift_wheel, [this] { return ShowNewSpins(); });
}

void VGiftWheelLogic::Follow(const EventNow& now) {
    VGiftWheelData& record = Gift::GiftWheelData();
    const PeriodStep step = now.StepFrom(record.IsOpen(), record.EventUniqueId());
    if (step == PeriodStep::OpenNew)
        record.Open(now.uniqueId, now.row->Id, GameUtils::TryToConvertStringToInt(now.parameter));
    if (step == PeriodStep::Reopen) record.Reopen();
    if (step == PeriodStep::Close) record.Close();
    if (step != PeriodStep::None) Send(GameEvents::GiftWheelUpdateState::Create(Gift::State()));
}

// ---- purchases ----

void VGiftWheelLogic::On(GameEvents::IAP_PurchaseVerified& e) {
    VGiftWheelData& record = Gift::GiftWheelData();
    const VOrderNotes& notes = VOrderNotes::OfPresentPlayer();
    auto product = notes.ProductOf({e.productId, e.tranId, e.paymentName});
    if (!product) return;
    const auto order = notes.Find(e.tranId);
    const bool isOfLastPeriod = order && order->giftWheel == record.EventUniqueId();  // paid after its end
    if (!record.IsOpen() && !isOfLastPeriod) return;
    if (record.RecordPurchaseDollar(static_cast<int>(product->PurchaseDollar))) isWheelLeftAdd = true;
}

void VGiftWheelLogic::On(GameEvents::GiftWheelCheckShowWheelDialog&) {
    if (!VMatch3::VEraseManager::IsInM3()) ShowNewSpins();
}

Ref<VGameDialogBase> VGiftWheelLogic::ShowNewSpins() {
    if (!isWheelLeftAdd || !Gift::GiftWheelData().IsOpen()) return nullptr;
    isWheelLeftAdd = false;
    Send<GameEvents::GiftWheelLeftCountAdd>();
    return Gift::ShowWheelDialog(VGiftWheelOpenScene::FromDefault);
}
