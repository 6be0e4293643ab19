// What floats above a furniture group: its icon with the marks on it, and a palace key.
#include "game/activities/pet/VPetHelper.h"
#include "game/events/Ask.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/palace/PalaceKeys.h"
#include "game/palace/VPalaceData.h"
#include "game/palace/VPalaceDialogHelper.h"
#include "game/playerdata/VUserData.h"
#include "game/resources/VResourceManagerEx.h"
#include "game/room/RoomPictures.h"
#include "game/room/VFurnitureGroupView.h"
#include "game/room/VRoomView.h"
#include "game/tables/VGameTableTools.h"

static bool isShown(const Ref<SceneObject>& node) { return node && node->ActiveItself(); }

// A mark whose template is missing is left out.
static void show(const Ref<SceneObject>& node, bool shown) {
    if (node) node->SetActive(shown);
}

// ---- the icon ----

void VFurnitureGroupView::SetIcon() {
    auto type = groupEntry() ? VTableManager::GetFurnitureTypeByID(groupEntry()->Type) : nullptr;
    std::string picture = type ? LoadRoomPicture(type->UnshowedIcon) : "";
    if (!picture.empty()) _iconButtonTrans->Get<Image>()->sprite = picture;
}

void VFurnitureGroupView::UpdateIconParent(const Ref<SceneObject>& parent) {
    Log::Info("Fur UpdateIconParent Name:{0} isChangeIconParent:{1} repParentIsNull:{2} iconIsNull:{3}", groupName(),
              _isChangeIconParent, !parent, !_iconButtonTrans);
    if (!parent || !_iconButtonTrans) return Log::Error("Fur UpdateIconParent fail Name:{0}", groupName());
    // Only the first call that gets this far moves the icon; later ones return here, whatever
    // parent they name.
    if (std::exchange(_isChangeIconParent, true)) return;
    _iconButtonTrans->MoveBelow(parent);
    Log::Info("Fur UpdateIconParent success Name:{0}", groupName());
}

void VFurnitureGroupView::HideAllUIs() {
    SetIconVisible(false, false, false);
    if (IsInDecorationMode()) _isDecorationShowIconAnim = true;
}

void VFurnitureGroupView::HideGift() { show(_giftMark, false); }

void VFurnitureGroupView::SetIconVisible(bool iconVisible, bool outlineVisible, bool downloadVisible) {
    constexpr int firstLevelWithDelay = 3;
    // Requests made during the pause are dropped, not kept, so whoever lifts it must ask again, as
    // PlayFirstTimeFx does.
    if (pauseUpdateIcon) return;
    if (_delayedIcons) {
        // The icons are already waiting; EndIconDelay shows them.
        if (iconVisible) return;
        StopObjectAnimation(_iconButtonTrans->Parent());
        ResetIconFromAnim();
    }
    const IconVisibility wanted{iconVisible, outlineVisible, downloadVisible};
    // ShowIcons stands first because it must run even while a delay is pending. It is true only
    // when something goes from hidden to shown, so a mere refresh plays no animation.
    if (!ShowIcons(wanted) || _delayedIcons) return;

    // In a room that is just entered they wait a moment, so that the room is seen first.
    bool waits = _roomView && _roomView->initializing() && VUserData::Current()->GetLevel() >= firstLevelWithDelay;
    if (!waits || !Running()) return PlayIconAnim();
    // The set is stored before the icons, just switched on by the check above, are hidden again;
    // EndIconDelay needs it to bring them back.
    _delayedIcons = wanted;
    ShowIcons({});
    Delay(1, [this] { EndIconDelay(); });
}

bool VFurnitureGroupView::ShowIcons(IconVisibility wanted) {
    auto appears = [](const Ref<SceneObject>& node, bool shown) {
        bool wasShown = isShown(node);
        show(node, shown);
        return isShown(node) && !wasShown;
    };
    // Goes before UpdateRedPoint, which yields to the new tag.
    UpdateNewTag();
    // Three separate results, since one joined condition would stop at the first true and leave
    // the other nodes untouched.
    bool icon = appears(_iconButtonTrans, wanted.icon);
    bool outline = appears(_outlineButtonTrans, wanted.outline);
    bool download = appears(_downloadingButtonTrans, wanted.download);
    if (icon) {
        UpdateRedPoint();
        SetIconDownloadState(GetFurnitureGroupStatus());
    }
    return icon || outline || download;
}

void VFurnitureGroupView::EndIconDelay() {
    // Emptying the set first means that the timer and Disabled can both come here and only the
    // first one acts. During a story the set is dropped and the icons stay hidden.
    auto wanted = std::exchange(_delayedIcons, std::nullopt);
    if (!wanted || Ask<GameEvents::HasStoryRunning>()) return;
    ShowIcons(*wanted);
    if (Running()) PlayIconAnim();
}

// Its delays end here, and nobody else would bring the icons back.
void VFurnitureGroupView::Disabled() {
    if (gone() || !_iconButtonTrans) return;
    EndIconDelay();
    // Clears what an animation cut off half-way can leave behind in the scale and the outline
    // colour.
    ResetIconFromAnim();
}

void VFurnitureGroupView::ResetIconFromAnim() {
    _iconButtonTrans->scale = {1, 1, 1};
    if (_outlineButtonTrans) _outlineButtonTrans->Get<Image>()->color = {};
}

void VFurnitureGroupView::PlayIconAnim() {
    auto play = [this] {
        // If no animation plays, nothing else here would restore the scale cleared in
        // UpdateInDecorationUi, so it is set directly.
        if (!_roomView || !PlayObjectAnimation(_iconButtonTrans->Parent(), _roomView->iconShowAnim))
            ResetIconFromAnim();
    };
    if (_decorationIconAnimDelayTime > 0 && Running())
        Delay(_decorationIconAnimDelayTime, play);
    else
        play();
}

// ---- its marks ----

Ref<SceneObject> VFurnitureGroupView::MakeMark(const std::string& path, const std::string& name) {
    // A mark stands on the icon and starts hidden; the caller decides when it shows. Null comes
    // back when there is no icon or the template cannot be made, so callers check or go through
    // show().
    auto mark = _iconButtonTrans ? VResourceManager::CreateSync<SceneObject>(path, _iconButtonTrans) : nullptr;
    if (!mark) return nullptr;
    if (!name.empty()) mark->name = name;
    mark->SetActive(false);
    return mark;
}

void VFurnitureGroupView::UpdateNewTag() {
    // New furniture earns the tag while the group has no look yet, when its chosen look is valid,
    // or for an early show. Otherwise, with a look but no valid choice, the tag is left out and
    // UpdateRedPoint marks the group instead.
    bool isNew = groupEntry() && _data->HasNewFurniture() &&
                 (!HasLook() || !_data->selectShowIdInvalid() || VGameTableTools::IsEarlyShow(groupEntry()));
    if (isNew && !_hasNewTag) _hasNewTag = MakeMark("Rooms/newTag");
    show(_hasNewTag, isNew);
}

void VFurnitureGroupView::UpdateRedPoint() {
    if (!_data || !_roomView || !_roomView->iconRedPoint) return;
    // The point is for a group with a look that has no valid choice or has a finished countdown.
    // It is cloned at first need and afterwards only switched, and the new tag takes precedence
    // over it.
    bool waits = HasLook() && (_data->selectShowIdInvalid() || _data->HasCountDownFinishFurniture());
    if (waits && !redPoint) redPoint = Clone(_roomView->iconRedPoint, _iconButtonTrans);
    show(redPoint, waits && !isShown(_hasNewTag));
}

void VFurnitureGroupView::UpdateCanBuyUi() { show(_tipBuyFxGo, CheckMoneyEnoughFurnitureGroup()); }

VResourceStatus VFurnitureGroupView::GetFurnitureGroupStatus() const {
    if (!groupEntry()) return VResourceStatus::None;
    // One download under way settles the answer at once, and a waiting one outranks ready ones:
    // ready and waiting give DownloadWait, and a third that is Downloading gives Downloading.
    // Unknown ids are skipped, so an empty list counts as BundleReady.
    auto all = VResourceStatus::BundleReady;
    for (int id : groupEntry()->SelectShow) {
        auto furniture = VTableManager::GetFurnitureByID(id);
        if (!furniture) continue;
        VResourceStatus one = VResourceManagerEx::CheckAssetState(furniture->ArtRes);
        if (one == VResourceStatus::Downloading) return one;
        if (one == VResourceStatus::DownloadWait) all = one;
    }
    return all;
}

void VFurnitureGroupView::SetIconDownloadState(VResourceStatus status) {
    if (IsStillToCome(status) && !_iconDownloadTrans) _iconDownloadTrans = MakeMark("Icon/FurGroup_Icon");
    if (!_iconDownloadTrans) return;
    _iconDownloadTrans->SetActive(IsStillToCome(status));
    show(_iconDownloadTrans->Find("FurGroup_Downloading_Icon"), false);
    show(_iconDownloadTrans->Find("FurGroup_Waiting_Icon"), true);
}

// ---- decoration mode ----

void VFurnitureGroupView::EnterDecorationMode(const Ref<SceneObject>&, int index) {
    if (!groupEntry()) return;
    MakeDecorationMarks();
    if (_changeFurnitureTrans) show(_changeFurnitureTrans->Find("music"), _data->HasBgmFurniture());
    _isDecorationShowIconAnim = true;
    // Starts the icons one after another: the group with index 25 waits 0.25 seconds. PlayIconAnim
    // reads this, so it is set before UpdateUI.
    _decorationIconAnimDelayTime = static_cast<float>(index) * 0.01f;
    UpdateUI(true, false);
}

void VFurnitureGroupView::MakeDecorationMarks() {
    const std::string kind = VPetHelper::IsPetToyFurnitureGroup(_data->id()) ? "_pet" : "";
    auto make = [this](Ref<SceneObject>& mark, const std::string& path, const char* name) {
        if (!mark) mark = MakeMark(path, name);
    };
    // Taps on them reach the button of the icon, which they stand on.
    make(_lockFurnitureTrans, "Icon/FurGroup_Lock_Icon" + kind, "DecorationLock");
    make(_changeFurnitureTrans, "Icon/Fur_Change_Icon" + kind, "ChangeFurniture");
    make(_countDownFurnitureTrans, "Icon/FurGroup_Time_Icon", "DecorationLockTime");
    make(_tipDownFurnitureTrans, "Rooms/newTag", "DecorationLockTip");
}

void VFurnitureGroupView::UpdateInDecorationUi() {
    Color& iconColor = _iconButtonTrans->Get<Image>()->color;
    // Comes before the early return, so an icon made transparent for decoration is visible again
    // outside it, and also when a mark is missing.
    iconColor.a = 1;
    if (!_lockFurnitureTrans || !_changeFurnitureTrans || !_countDownFurnitureTrans || !_tipDownFurnitureTrans) return;

    // Each state includes the one before it. A group without a look shows the lock; one with a
    // look shows the change icon, plus the tip when its choice is not valid or the time icon when
    // a countdown runs.
    bool marked = _data && IsInDecorationMode();
    bool hasLook = marked && HasLook();
    bool chosen = hasLook && !_data->selectShowIdInvalid();
    bool countsDown = chosen && _data->HasCountDownGetFurniture();
    _lockFurnitureTrans->SetActive(marked && !hasLook);
    show(_lockFurnitureTrans->Find("forSale"), marked && _data->unlocked());
    _changeFurnitureTrans->SetActive(hasLook);
    _tipDownFurnitureTrans->SetActive(hasLook && !chosen);
    _countDownFurnitureTrans->SetActive(countsDown);
    if (!marked) return;

    // The icon turns transparent but stays active, because the marks are its children and would
    // vanish with it.
    iconColor.a = 0;
    _iconButtonTrans->SetActive(true);
    show(_outlineButtonTrans, false);
    show(_hasNewTag, false);
    show(redPoint, chosen && !countsDown && _data->HasCountDownFinishFurniture());
    UpdateCanBuyUi();
    ShowOwnedLooks();
    // Taking the flag plays the animation once for each time it was set, not at every refresh.
    if (std::exchange(_isDecorationShowIconAnim, false)) {
        _iconButtonTrans->scale = {};
        PlayIconAnim();
    }
}

void VFurnitureGroupView::ShowOwnedLooks() {
    int owned = _data->GetOwnedFurCount();
    int total = _data->availableSelectShowIds().Count();
    show(_changeFurnitureTrans->Find("complete"), owned == total);
    show(_changeFurnitureTrans->Find("uncomplete"), owned != total);
    if (auto count = _changeFurnitureTrans->Find("uncomplete/Text"))
        count->Get<Text>()->text = Format("{0}/{1}", owned, total);
}

void VFurnitureGroupView::ExitDecorationMode() {
    _decorationIconAnimDelayTime = 0;
    _isDecorationShowIconAnim = false;
    auto animation = Animation::For(_iconButtonTrans->Parent(), _roomView->iconHideAnim);
    if (animation) animation->Play(_roomView->iconHideAnim);
    // The marks stay until the hiding clip has had its length, or get no delay when there is no
    // clip. The mode can be entered again meanwhile, and then they are kept.
    After(animation ? animation->Length(_roomView->iconHideAnim) : 0, [this] {
        if (!IsInDecorationMode())
            for (auto& node : {_iconButtonTrans, _lockFurnitureTrans, _countDownFurnitureTrans, _changeFurnitureTrans})
                show(node, false);
        UpdateUI(true, false);
    });
}

// ---- the palace key ----

bool VFurnitureGroupView::HoldsPalaceKey() const {
    return _data && VUserData::Current()->PalaceData->KeyBindFurnitures().Contains(_data->id());
}

void VFurnitureGroupView::GeneratePalaceKey(int groupId) {
    if (!IsGroup(groupId) || _palaceKeyObj) return;
    _isClickPalaceKey = false;
    _palaceKeyObj = VPalaceDialogHelper::LoadMainTemplate("room_key");
    if (!_palaceKeyObj) return;
    _palaceKeyObj->SetActive(false);
    _palaceKeyObj->name = Format("Palace_Key_{0}", groupId);
    // The key stands beside the group, not under the icon, so switching the icon off does not hide
    // it.
    _palaceKeyObj->SetParent(object->Parent());
    _palaceKeyObj->SetWorldPosition(GetIconWorldPos());
    _palaceKeyObj->scale = {0.5f, 0.5f, 1};
    Listen(_palaceKeyObj->GetOrAdd<Button>()->onClick, [this] { CollectPalaceKey(); });
    SetPalaceKeyVisible(!Ask<GameEvents::HasStoryRunning>() && !IsInDecorationMode());
}

void VFurnitureGroupView::SetPalaceKeyVisible(bool visible) {
    if (!_palaceKeyObj || _isKeyFlying) return;
    _palaceKeyObj->SetActive(visible);
    // A waiting idle animation is stopped first, so showing twice leaves one timer and a hidden
    // key none.
    _keyIdle.Stop();
    if (!visible) return;
    PlayObjectAnimation(_palaceKeyObj, "room_key_appear");
    _keyIdle = Delay(3, [this] { PlayObjectAnimation(_palaceKeyObj, "room_key_idle"); });
}

void VFurnitureGroupView::CollectPalaceKey(Callback<> callback) {
    // The order matters: a hidden key returns before the flag is set and can still be taken later,
    // while a second click on a shown key ends here.
    if (!isShown(_palaceKeyObj) || std::exchange(_isClickPalaceKey, true)) return;
    VPalaceData& palace = *VUserData::Current()->PalaceData;
    // The key is booked before it flies, so the count does not depend on the animation; KeyNum
    // below is read after the increase.
    palace.RefreshRoomRemainKeyNum(1);
    palace.RemoveFurnitureByID(_data->id());
    palace.IncreaseKeyNumber(1);
    Send(BiEvents::VGB_Palace_Key_Gain::Create("room", 1, palace.KeyNum()));

    Ref<SceneObject> target = PalaceKeys::GetPalaceKeyFlyTarget();
    if (!target) return;
    _isKeyFlying = true;
    _keyIdle.Stop();
    PlayObjectAnimation(_palaceKeyObj, "room_key_fly");
    // The position is read now, since FlyPalaceKey destroys the key before the flight starts.
    After(2.0 / 3, [=, this, from = _palaceKeyObj->WorldPosition()] { FlyPalaceKey(target, from, callback); });
}

void VFurnitureGroupView::FlyPalaceKey(const Ref<SceneObject>& target, Vector3 from, const Callback<>& callback) {
    Destroy(_palaceKeyObj);
    Send(GameEvents::PlaySound::Create("palace_extra_line_get_key_room"));
    Callback<> landed = own([=, this] {
        _isKeyFlying = false;
        Send<PalaceEvents::CollectPalaceKeyInRoom>();
        if (gone()) return;
        // The callback waits until no room key remains and none is flying, so when several keys
        // are taken together the earlier landings pass it by.
        if (VUserData::Current()->PalaceData->RoomRemainKeyNum() <= 0 && !_roomView->AreKeysFlying()) callback();
        PlayObjectAnimation(target, "button_press");
    });
    int key = VGameTableTools::GetItemIdOfType(VItemType::PALACE_KEY);
    Send(GameEvents::FlyUserResourceAnim::Create(key, from, 1, landed, false, 0, ""));
}
