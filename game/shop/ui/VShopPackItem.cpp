#include "game/shop/ui/VShopPackItem.h"

#include "game/playerdata/VUserData.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/shop/ProductFace.h"
#include "game/shop/ShopCells.h"
#include "game/shop/purchase/VUserIAPData.h"
#include "game/tables/VGameTableTools.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VShopPackItem, "VShopPackItem");

static constexpr int limitedDaily = 2;  // a BuyLimitType

bool VShopPackItem::IsMemberPack() const { return entry->Type == VGameTableTools::IAP_TYPE_MEMBER_PACK; }

void VShopPackItem::InitUI() {
    for (const auto& label : {title, title2, title3}) ShopCells::SetText(label, entry->Title);
    txtGem->text = std::to_string(entry->GemNum);
    if (boosterItem) ShopCells::ShowAll(boosterItem, ProductFace::Boosters(entry));
    ShopCells::SetSprite(icon, entry->IconRes);
    ShowMarks();
    ShowKind();
    ShowLimits();
    UpdatePrice();
}

void VShopPackItem::UpdatePrice() { txtPrice->text = entry.Price(); }

void VShopPackItem::ShowMarks() {
    auto festival = markMulti ? ProductFace::FestivalWithGiftFor(entry) : nullptr;
    ShopCells::Show(markMulti, bool(festival));
    if (festival) ShopCells::SetSprite(markMulti, festival->IapGemGiveawayMark);
    ShopCells::Show(markHot, !festival && entry->MarkType == Hot);
    ShopCells::Show(markBest, !festival && entry->MarkType == Best);
    ShopCells::Show(markMember, !festival && entry->MarkType == Member);
}

void VShopPackItem::ShowKind() {
    const bool isForBeginners =
        entry->Type == VGameTableTools::IAP_TYPE_BEGINNER || entry->Type == VGameTableTools::IAP_TYPE_LIMITED;
    ShopCells::Show(beginnerObj, isForBeginners);
    ShopCells::Show(memberObj, IsMemberPack());
    ShopCells::Show(normalObj, !isForBeginners && !IsMemberPack());
    ShopCells::Show(memberBgObj, IsMemberPack());
    ShopCells::Show(normalBgObj, !IsMemberPack());
}

void VShopPackItem::ShowLimits() {
    VUserIAPData& purchases = *VUserData::Current()->iapData;
    const bool isSoldOut = VGameTableTools::IsSoldOut(entry);
    ShopCells::Show(buyBtnGo, !isSoldOut);
    ShopCells::Show(soldOutBtnGo, isSoldOut);
    ShopCells::SetText(soldOutText, "TID_CODE_MEMBER_PACKAGE_SOLDOUT");
    ShopCells::Show(txtBuyNum, IsMemberPack() && !isSoldOut);
    if (txtBuyNum && IsMemberPack())
        VLocalizeLabel::SetText(txtBuyNum, "TID_CODE_MEMBER_PACKAGE_LIMITED_TIME",
                                purchases.GetProductTodayBuyCount(entry->Id), entry->BuyMaxNum);

    const bool isTimed = entry->LimitedTime > 0;
    const bool showsTime = isTimed || (entry->BuyLimitType == limitedDaily && IsMemberPack() && isSoldOut);
    ShopCells::Show(goTimeBackground, showsTime);
    ShopCells::Show(txtTime, showsTime);
    if (isTimed) packActiveTime = purchases.GetProductActiveTime(entry->Id);
}

void VShopPackItem::Frame() {
    if (!entry || !txtTime || !txtTime->object->ActiveItself()) return;
    const bool isDaily = entry->BuyLimitType == limitedDaily;
    if (isDaily ? lastRemainTime == 0 : packActiveTime <= 0) return;
    const int left = std::max(0, IsMemberPack() ? VGameTableTools::GetNextRefreshTimeCountdownByDay()
                                                : VGameTableTools::GetPackLeftTime(entry));
    if (std::exchange(lastRemainTime, left) == left) return;

    const std::string time = left == 0 ? "00:00" : GameUtils::DurationToHMSOrDayUnified(left);
    if (IsMemberPack() || (isDaily && left == 0))
        VLocalizeLabel::SetText(txtTime, "TID_CODE_MEMBER_PACKAGE_REFESH_TIME", time);
    else
        VLocalizeLabel::SetPlainText(txtTime, time);
    if (IsMemberPack() && left == 0) Delay(1, [] { Send<GameEvents::Package_EveryDayLimitCount_Refresh>(); });
}
