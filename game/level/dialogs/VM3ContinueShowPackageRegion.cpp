#include "game/level/dialogs/VM3ContinueShowPackageRegion.h"

#include "game/level/dialogs/DialogParts.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/shop/ProductFace.h"
#include "game/shop/VPackageExtendShowHelp.h"

TYPE_NAME(VM3ContinueShowPackageRegion, "VM3ContinueShowPackageRegion");
using namespace LevelDialogs;

void VM3ContinueShowPackageRegion::UpdateUi() {
    const VTableIapStore::Entry& product = *_packageEntry->IapEntry;
    const bool ends = _packageEntry->ShowType != PackageShowType::Base;
    for (auto& text : {txtGem, txtDiscount, txtDouble, endText}) ShowIf(text, false);
    ShowIf(countDownText, ends);
    ShowIf(descText, !ends);
    if (!product.ContinuePackageRes.empty())
        img->overrideSprite = VResourceManager::CreateSync<Sprite>(product.ContinuePackageRes);

    if (ends) {
        ShowDiscount(product);
        if (!UpdateCountDown()) Repeat(1, [this] { return UpdateCountDown(); });
    } else if (product.Type == "package") {
        Translate(descText, product.Title);
    } else if (product.Type == "gem") {
        ShowIf(txtGem, true);
        Write(txtGem, Times(product.GemNum));
        Translate(descText, ProductFace::IsDoubledNow(_packageEntry->IapEntry) ? "TID_UI_FIRST_DOUBLE" : product.Title);
    }
}

void VM3ContinueShowPackageRegion::ShowDiscount(const VTableIapStore::Entry& product) {
    if (product.ExtraPercent <= 0) return;
    const bool isMultiple = product.ExtraPercentType != 0;
    Ref<Text> label = isMultiple ? txtDouble : txtDiscount;
    ShowIf(label, true);
    Translate(label, isMultiple ? "TID_CODE_SALE_TIMES" : "TID_CODE_SALE",
              GameUtils::ConvertExtraToOffByLanguage(product.ExtraPercent, product.ExtraPercentType));
}

bool VM3ContinueShowPackageRegion::UpdateCountDown() {
    if (const int seconds = VPackageExtendShowHelp::GetPackageCountDown(*_packageEntry); seconds > 0) {
        Write(countDownText, GameUtils::DurationToHMSOrDayUnified(seconds));
        return false;
    }
    countDownText->object->Parent()->SetActive(false);
    ShowIf(endText, true);
    Translate(endText, "TID_UI_EXPIRED");
    return true;
}
