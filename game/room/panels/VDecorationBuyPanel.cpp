#include "game/room/panels/VDecorationBuyPanel.h"

#include "engine/host/Input.h"
#include "engine/view/Screen.h"
#include "game/festival/VFestivalGiftData.h"
#include "game/festival/VFestivalHelper.h"
#include "game/home/chapters/VRoomChapterHelper.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/playerdata/VUserData.h"
#include "game/room/VFurnitureGroupIcon.h"
#include "game/room/VRoomView.h"
#include "game/room/panels/PanelPlacement.h"
#include "game/runtime/GameUtils/Data.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VDecorationBuyPanel, "VDecorationBuyPanel");

void VDecorationBuyPanel::Wake() {
    _topTriangleAtRest = topTriangle->position;
    _bottomTriangleAtRest = bottomTriangle->position;
    _leftTriangleAtRest = leftTriangle->position;
    _rightTriangleAtRest = rightTriangle->position;
}

void VDecorationBuyPanel::Start() {
    Listen<FestivalGiftPorp::FestivalGiftInfo>([this](auto& e) {
        if (!m_view || !giftTip) return;
        giftTip->SetActive(VRoomChapterHelper::ShowsGifts(e.festivalGiftData) &&
                           e.festivalGiftData->IsGiftFurnitureGroup(_entry->RoomId, _entry->Id));
    });
}

// ---- what it shows ----

void VDecorationBuyPanel::initialize(Ref<VFurnitureGroupView> view) {
    CancelHide();
    Send(GameEvents::PlaySound::Create("ui_furniture_to_buy"));
    m_view = view;
    _entry = view->groupEntry();
    VLocalizeLabel::SetText(furnitureGroupNameText, _entry->Title);
    ShowPrice();
    ShowMarks();
    Place();
}

auto VDecorationBuyPanel::PriceNow() const -> Price { return VFestivalHelper::ConvertFestivalCurrency(_entry); }

void VDecorationBuyPanel::ShowPrice() {
    PriceKind kind = PriceKindOf(_entry);
    int amount = _entry->PriceNum;
    int festivalAmount = -1, gemAmount = -1;
    _shownPrice = PriceNow();
    if (kind == PriceKind::Festival && currency->HasFestivalMark()) std::tie(festivalAmount, gemAmount) = _shownPrice;
    if (festivalAmount >= 1) {
        amount = festivalAmount;
    } else if (gemAmount > 0) {
        kind = PriceKind::Gem;
        amount = gemAmount;
    }
    currency->Show(kind, _entry->PriceCur);
    if (festivalGemObj) festivalGemObj->SetActive(festivalAmount >= 1 && gemAmount > 0);
    if (festivalGemText) festivalGemText->text = std::to_string(gemAmount);
    if (costText && costCommonText) {
        costText->object->SetActive(kind == PriceKind::Gem);
        costCommonText->object->SetActive(kind != PriceKind::Gem);
        costText->text = costCommonText->text = std::to_string(amount);
    }
    if (specialDesc && !GameUtils::IsConfigStringNull(_entry->PriceTypeDesc))
        VLocalizeLabel::SetText(specialDesc, _entry->PriceTypeDesc);
}

void VDecorationBuyPanel::ShowMarks() {
    if (freeTag) freeTag->SetActive(false);
    if (giftTip) giftTip->SetActive(m_view->showGift());
    if (commonBgObj) commonBgObj->SetActive(true);
    if (previewBgObj) previewBgObj->SetActive(false);
    newTag->SetActive(m_view->GetData()->HasNewFurniture());
    previewButton->SetActive(false);
    previewButton->Parent()->SetActive(false);  // for good: nothing shows the button's holder again
    aniMark->SetActive(std::ranges::any_of(_entry->SelectShow, [](int id) {
        auto furniture = VTableManager::GetFurnitureByID(id);
        return furniture && furniture->AniMark == 1;
    }));
}

void VDecorationBuyPanel::Place() {
    using PanelPlacement::Side;
    const float tag = newTag->ActiveItself() ? 40 : 0;
    auto place = PanelPlacement::AroundIcon(ScreenRect(), m_view->GetBoundRect(object), BodySize(), tag);
    movable->scale = {1, 1, 1};
    movable->position = place.center;

    auto point = [&](const Node& triangle, Side when, Vector3 rest) {
        triangle->SetActive(place.side == when);
        triangle->position = rest + Vector3{place.triangleX, 0};
    };
    point(topTriangle, Side::Below, _topTriangleAtRest);
    point(bottomTriangle, Side::Above, _bottomTriangleAtRest);
    point(leftTriangle, Side::Right, _leftTriangleAtRest);
    point(rightTriangle, Side::Left, _rightTriangleAtRest);
    float height = std::abs(newTag->position.y);
    newTag->position.y = place.side == Side::Above ? height : -height;
}

// ---- its buttons ----

void VDecorationBuyPanel::onBuy() {
    if (_isClosing) return;
    if (_isPreviewing) OnCancelPreivew();
    if (PriceKindOf(_entry) == PriceKind::Special) {
        Callback<bool> hide = own([this](bool shallHide) {
            if (shallHide && !gone()) PlayHideAnimation();
        });
        return Send(GameEvents::ProcessFurnitureGroupSpecialWay::Create(_entry->SpecialGetType,
                                                                        _entry->SpecialGetTypeParam, hide));
    }
    if (HasNewPrice()) return OfferAnew();
    Send(GameEvents::PlaySound::Create("ui_furniture_to_buy"));
    if (MayBeBought())
        Send(GameEvents::TryBuyFurnitureGroup::Create(true, m_view));
    else
        VFestivalHelper::ShowFestivalOvertimePack(true, "click");
    PlayHideAnimation();
}

// The group's festival or season may have ended since its price was shown, or new tables may have come.
bool VDecorationBuyPanel::HasNewPrice() const { return _entry != m_view->groupEntry() || PriceNow() != _shownPrice; }

// Opens again for the same group, so that the player sees the new price before he pays.
void VDecorationBuyPanel::OfferAnew() {
    onCancel();
    m_view->OnClickButton();
}

// After a festival its groups are sold only with the overtime pack, or in a room that the player has kept and for
// festival currency that he has saved.
bool VDecorationBuyPanel::MayBeBought() const {
    if (!VFestivalHelper::IsFestivalOvertimeButNotPurchased(VFestivalHelper::GetFestivalIdForRoomId(_entry->RoomId)))
        return true;
    return m_view->GetData()->roomData()->IsFestivalRoomReserve() &&
           VUserData::Current()->GetFestivalCurrencys(_entry->PriceCur) >= _entry->PriceNum;
}

void VDecorationBuyPanel::onCancel() {
    if (_isClosing) return;
    if (_isPreviewing) OnCancelPreivew();
    Send(GameEvents::PlaySound::Create("ui_furniture_to_buy"));
    Send(GameEvents::TryBuyFurnitureGroup::Create(false, m_view));
    PlayHideAnimation();
}

// Who taps the icon of another group wants that one.
void VDecorationBuyPanel::OnBeside() {
    if (_isClosing) return;
    const Vector2 point = Screen::ToWorld(Input::pointer);
    onCancel();
    for (auto& group : m_view->GetRoomView()->GetFurnitureList())
        if (group != m_view && group->Icon()->HasIconAt(point)) return group->OnClickButton();
}

void VDecorationBuyPanel::OnPreview() {
    ShowPreviewing(true);
    Send(GameEvents::PlaySound::Create("ui_furniture_chose"));
}

void VDecorationBuyPanel::OnCancelPreivew() {
    if (_isClosing) return;
    ShowPreviewing(false);
    Send(GameEvents::PlaySound::Create("ui_furniture"));
}

void VDecorationBuyPanel::ShowPreviewing(bool previewing) {
    _isPreviewing = previewing;
    previewButton->SetActive(!previewing);
    previewingButton->SetActive(previewing);
    m_view->ShowPreviewDecoratedFuniture(previewing ? _entry->ShowPreviewPic : "", VFurnitureEntrance::NONE);
}

void VDecorationBuyPanel::UpdatePriviewButton(bool isLeft) {
    Ref<SceneObject> holder = previewButton->Parent();
    if (!holder->Get<Rect>()) return Log::Error("previewButton cant find the recttransform compoennt!");
    previewBg->scale.x = isLeft ? 1 : -1;
    holder->position.x = isLeft ? -orginPreviewPosX : orginPreviewPosX;
}
