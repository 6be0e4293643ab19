#include "game/shop/festivalsale/VSalePackButton.h"

#include "game/runtime/VGameRuntime.h"
#include "game/shell/maindialog/HomeButton.h"
#include "game/shop/festivalsale/VSalePackageHelper.h"

namespace GameEvents::view::widget {
TYPE_NAME(VSalePackButton, "VSalePackButton");
static const HomeButton salePackButton("Button-festival-sale", HomeColumn::Left, 40, HomeButton::WithFestival);

bool VSalePackButton::hasPack(Festival) const {
    return VSalePackageHelper::HaveSalePackage() && !VSalePackageHelper::IsSalePackageSoldOut();
}

std::string VSalePackButton::iconOf(Festival) const { return VSalePackageHelper::GetCurrentSalePackage()->Icon; }
int VSalePackButton::reminderFrom() const { return VGameRuntime::GameConfig()->PackageNoticeTime; }
}  // namespace GameEvents::view::widget
