#include "game/room/VFurnitureGroupView.h"

#include "game/events/Ask.h"
#include "game/festival/VFestivalGiftData.h"
#include "game/home/chapters/VRoomChapterHelper.h"
#include "game/home/records/FurniturePrices.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/playerdata/VUserData.h"
#include "game/resources/VResourceManager.h"
#include "game/room/FurnitureTags.h"
#include "game/room/RoomPictures.h"
#include "game/room/VRoomView.h"
#include "game/runtime/GameUtils/Rects.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/ui/scroll/VSelectableUnit.h"

TYPE_NAME(VFurnitureGroupView, "VFurnitureGroupView");

void VFurnitureGroupView::Wake() {
    _furnitureTrans = object->Find("furniture");
    if (!_furnitureTrans) _furnitureTrans = SceneObject::Make("furniture", object);
    _iconButtonTrans = object->Find("icon_button");
    _outlineButtonTrans = object->Find("outline_button");
    _tipBuyFxGo = MakeMark("Main/FX/Fx_room_icon_saoguang");
    ShowIcons({});
    AddButton(_iconButtonTrans, false);
    AddButton(_outlineButtonTrans, false);
    ListenToGame();
    if (!_roomView) return;
    Log::Info("Fur UpdateIconParent Start");
    UpdateIconParent(_roomView->IconParentTransform()->Find(groupName()));
}

void VFurnitureGroupView::ListenToGame() {
    auto refresh = [this] {
        if (!groupEntry()) throw Error("家具组配置为空:" + groupName());
        UpdateUI(true, false);
        UpdateRedPoint();
    };
    Listen<GameEvents::ResourceBundleDownloadDone>([this, refresh](auto&) {
        if (IsDisplayDownloading()) refresh();
    });
    Listen<GameEvents::FrunitureGroupViewUpdate>([this, refresh](auto& e) {
        if (IsGroup(e.furnitureGroupId)) refresh();
    });
    Listen<GameEvents::ObtainFurnitureGroup>([this](auto& e) {
        if (IsGroup(e.furnitureGroupId)) UpdateRedPoint();
    });
    Listen<FestivalGiftPorp::FestivalGiftInfo>([this](auto& e) { OnFestivalGift(e); });
    Listen<GameEvents::UserResNotify>([this](auto&) { UpdateCanBuyUi(); });
    Listen<GameEvents::FurnitureCountDownFinish>([this](auto& e) {
        if (IsGroup(e.furnitureGroupId) && _iconButtonTrans->ActiveItself()) UpdateInDecorationUi();
    });
    Listen<PalaceEvents::CollectAllPalaceKeys>([this](auto& e) {
        if (HoldsPalaceKey()) CollectPalaceKey(e.callback);
    });
}

void VFurnitureGroupView::OnFestivalGift(const FestivalGiftPorp::FestivalGiftInfo& e) {
    if (!groupEntry() || !VRoomChapterHelper::IsInMySweetHome()) return;
    int roomId = groupEntry()->RoomId;
    if (e.roomId >= 1 && (e.roomId != roomId || !IsGroup(e.furnitureGroupId))) return;
    UpdateGift();
    UpdateUI(true, false);
}

void VFurnitureGroupView::UpdateGift() {
    const Ptr<VFestivalGiftData> gifts = VUserData::Current()->festivalGiftData.get();
    _showGift = groupEntry() && VRoomChapterHelper::ShowsGifts(gifts) &&
                gifts->IsGiftFurnitureGroup(groupEntry()->RoomId, _data->id());
    if (_showGift && !_giftMark) _giftMark = MakeMark("Icon/Festival_Gift_Icon");
}

// ---- the record ----

void VFurnitureGroupView::SetData(Ref<VFurnitureGroupData> data) {
    if (!data) throw Error("家具组数据为空:" + groupName());
    _data = data;
    UpdateGift();  // nothing tells of it again when the room is loaded anew
    UpdateUI(true, false);
    SetIcon();
}

Row<VTableFurnitureGroup::Entry> VFurnitureGroupView::groupEntry() const { return _data ? _data->entry() : nullptr; }
bool VFurnitureGroupView::IsGroup(int groupId) const { return _data && _data->id() == groupId; }
bool VFurnitureGroupView::HasLook() const { return _data->decorated(); }
bool VFurnitureGroupView::IsInDecorationMode() const { return _roomView && _roomView->IsDecorationMode(); }

void VFurnitureGroupView::UpdateUI(bool needRefreshFurniture, bool hideIcon) {
    if (pauseUpdateUI) return;
    if (!groupEntry()) return Log::Info("The furniture group view {0} has no group data.", groupName());
    object->SetActive(_data->visible() || IsInDecorationMode());
    if (!object->ActiveItself()) return;
    if (needRefreshFurniture) SetFurniture(nullptr, EffectType::NONE);

    if (VRoomChapterHelper::IsInMySweetHome()) {
        bool storyRunning = Ask<GameEvents::HasStoryRunning>();
        bool shows = !storyRunning && !hideIcon;
        bool isEmptySpot = !GetFurnitureEntry() && !_data->locked() && _data->PreFurDecorated();
        bool artIsMissing = _downloadingButtonTrans && !_furnitureImage;
        SetIconVisible(shows && (_showGift || _data->iconVisible()), (shows && isEmptySpot) || artIsMissing, true);
        UpdateInDecorationUi();
        SetPalaceKeyVisible(!storyRunning && !IsInDecorationMode());
    } else {
        SetIconVisible(false, false, true);
        SetPalaceKeyVisible(false);
    }
    if (_giftMark) _giftMark->SetActive(_showGift);
    UpdateCanBuyUi();
}

void VFurnitureGroupView::UpdateRoomView() { _roomView->UpdateFurnitureGroups(this); }

bool VFurnitureGroupView::CheckMoneyEnoughFurnitureGroup() const {
    auto row = groupEntry();
    if (!row || HasLook() || IsInDecorationMode() || PriceKindOf(row) == PriceKind::Special) return false;
    int itemId = CurrencyItemOf(row);
    int64_t balance = Ask<GameEvents::GetCurrencyCount, int64_t>(itemId);
    Log::Info("CheckMoneyEnoughFurnitureGroup itemId:{0} currencyCount:{1} priceNum:{2} id:{3}", itemId, balance,
              row->PriceNum, row->Id);
    return balance >= row->PriceNum;
}

// ---- where it is ----

Vector3 VFurnitureGroupView::GetIconWorldPos() const {
    return _iconButtonTrans ? _iconButtonTrans->WorldPosition() : Vector3{};
}

bool VFurnitureGroupView::HasIconAt(Vector2 point) const {
    return _iconButtonTrans && _iconButtonTrans->Active() && _iconButtonTrans->Get<Rect>()->WorldArea().Contains(point);
}

Box VFurnitureGroupView::GetBoundRect(const Ref<SceneObject>& parent) const {
    bool isGetFur = false;
    return GetBoundRect(parent, isGetFur);
}

Box VFurnitureGroupView::GetBoundRect(const Ref<SceneObject>& parent, bool& isGetFur) const {
    bool showsIcon = _iconButtonTrans && _iconButtonTrans->ActiveItself();
    isGetFur = !showsIcon && _furnitureImage;
    Ref<SceneObject> shown = showsIcon ? _iconButtonTrans : isGetFur ? _furnitureImage->object : _outlineButtonTrans;
    return GameUtils::GetRelativeBoundRect(parent, shown->Get<Rect>());
}

// ---- taps ----

void VFurnitureGroupView::AddButton(const Ref<SceneObject>& root, bool pixelClick) {
    Ref<Graphic> graphic = root ? root->Get<Graphic>() : nullptr;
    if (!graphic) return;
    try {
        ListenForTaps(graphic, pixelClick);
    } catch (const std::exception& error) {
        throw Error(Format("家具组{0}的配置或者资源有错! Message:{1}", _data ? _data->id() : -1, error.what()));
    }
}

void VFurnitureGroupView::ListenForTaps(const Ref<Graphic>& graphic, bool pixelClick) {
    const Ref<SceneObject> root = graphic->object;
    graphic->raycastTarget = true;
    auto tag = root->Get<VFurnitureTag>();
    if (!pixelClick && !(tag && tag->pixelClick)) {
        Listen(root->GetOrAdd<Button>()->onClick, [this] { OnClickButton(); });
        return;
    }
    if (auto image = graphic.as<Image>()) image->hitAlpha = 0.1f;
    if (auto button = root->Get<Button>()) Destroy(button);
    root->GetOrAdd<VSelectableUnit>()->clickCallback = loose([view = Ref(this)] {
        if (view && !view->IsInDecorationMode()) view->OnClickButton();
    });
}

void VFurnitureGroupView::OnClickButton() {
    if (!_data) return;
    if (HoldsPalaceKey() && !_isClickPalaceKey && _palaceKeyObj && _palaceKeyObj->ActiveItself())
        return CollectPalaceKey();
    if (MayBeSelected() && !WaitsForDownload()) _roomView->SelectFurniture(this);
}

// When not, it does what a tap means in this mode.
bool VFurnitureGroupView::MayBeSelected() {
    if (IsInDecorationMode()) {
        if (!HasLook()) ShowTipWithTitle(_data->unlocked() ? "TID_CODE_NOT_BOUGHT_TIPS" : "TID_CODE_LOCK_TIPS");
        return HasLook();
    }
    if (!_roomView->IsToyMode()) return !_data->locked();
    if (!HasLook())
        ShowTipWithTitle(_roomView->RoomType() == "pet" ? "TID_CODE_PET_ROOM_TIPS" : "TID_CODE_LOCK_TIPS");
    else if (auto toy = _data->decoratedFurnitureEntry())
        Send(GameEvents::PlayPetToyAnimation::Create(toy->Id, _data->id()));
    return false;
}

// When it does, its bundles go first and the player is told.
bool VFurnitureGroupView::WaitsForDownload() {
    if (!_downloadingButtonTrans) {
        if (!_data->unlocked()) return false;
        bool waits = IsStillToCome(GetFurnitureGroupStatus());
        SetIconDownloadState(waits ? VResourceStatus::Downloading : VResourceStatus::BundleReady);
        if (!waits) return false;
    }
    Send(GameEvents::ResourceSetFurnitureGroupBundlesToTop::Create(_data->id()));
    GameUtils::Prompt("TID_CODE_FURNITURE_RESOURCE_DOWNLOADING");
    return true;
}

void VFurnitureGroupView::ShowTipWithTitle(const std::string& tip) const {
    GameUtils::Prompt(GameUtils::Localization(tip, GameUtils::Localization(groupEntry()->Title)));
}

void VFurnitureGroupView::SetSelected(bool selected) {
    if (selected && !_isSelected) PaintLooksAhead();
    _isSelected = selected;
    if (selected)
        PlayImageBreathingAnim();
    else
        StopImageBreathingAnim();
}
