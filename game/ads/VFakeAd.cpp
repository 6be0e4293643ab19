#include "game/ads/VFakeAd.h"

#include "game/ui/VUIManager.h"

TYPE_NAME(VFakeAd, "FAKE_AD");

Ref<VFakeAd> VFakeAd::Create(bool ad, Callback<bool> callback) {
    auto dialog = VUIManager::PushDialog<VFakeAd>("FAKE_AD");
    dialog->rAdNode->SetActive(ad);
    dialog->rRvNode->SetActive(!ad);
    dialog->callback = std::move(callback);
    return dialog;
}

void VFakeAd::Answer(bool isRewarded) {
    std::exchange(callback, nullptr)(isRewarded);
    CloseDialog();
}
