#include "game/shop/purchase/StoreTypes.h"

void VelSDK::PendingOrder::Report(const char* step) const {
    Send(BiEvents::VGB_SendIapStepBi::Create(step, productId, orderId, storeName));
}
