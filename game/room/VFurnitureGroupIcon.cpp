/*
 * Runs the button that stands for a furniture group, with its outline and download variants and
 * the marks on it. SetIconVisible calls Show, which switches the nodes and reports whether one of
 * them has newly appeared; if so, PlayIconAnim follows, at once or after a delay whose wish is
 * kept in _delayed. Marks are made when first needed, as children of the icon, and so vanish with
 * it. While pauseUpdateIcon is set, SetIconVisible does nothing.
 */
#include "game/room/VFurnitureGroupIcon.h"

#include "game/events/Ask.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/playerdata/VUserData.h"
#include "game/resources/VResourceManager.h"
#include "game/room/RoomPictures.h"
#include "game/room/VRoomView.h"
#include "game/tables/VGameTableTools.h"
#include "game/tables/defs/VTableFurnitureType.h"

static bool isShown(const Ref<SceneObject>& node) { return node && node->ActiveItself(); }

void VFurnitureGroupIcon::Wake() {
    _iconButtonTrans = object->Find("icon_button");
    _outlineButtonTrans = object->Find("outline_button");
    // Needs the icon button found above, because marks hang on it.
    _tipBuyFxGo = MakeMark("Main/FX/Fx_room_icon_saoguang");
    Show({});
    Group().AddButton(_iconButtonTrans, false);
    Group().AddButton(_outlineButtonTrans, false);
}

void VFurnitureGroupIcon::SetIcon() {
    auto group = Group().groupEntry();
    auto type = group ? VTableManager::GetFurnitureTypeByID(group->Type) : nullptr;
    std::string picture = type ? LoadRoomPicture(type->UnshowedIcon) : "";
    // Without a type or a picture the icon keeps the one it has.
    if (!picture.empty()) _iconButtonTrans->Get<Image>()->sprite = picture;
}

void VFurnitureGroupIcon::UpdateIconParent(const Ref<SceneObject>& parent) {
    const std::string& name = Group().groupName();
    Log::Info("Fur UpdateIconParent Name:{0} isChangeIconParent:{1} repParentIsNull:{2} iconIsNull:{3}", name,
              _isChangeIconParent, !parent, !_iconButtonTrans);
    if (!parent || !_iconButtonTrans) return Log::Error("Fur UpdateIconParent fail Name:{0}", name);
    // The icon moves to another parent only once. The flag is raised after the check for nulls, so
    // a call that failed can be repeated.
    if (std::exchange(_isChangeIconParent, true)) return;
    _iconButtonTrans->MoveBelow(parent);
    Log::Info("Fur UpdateIconParent success Name:{0}", name);
}

bool VFurnitureGroupIcon::HasIconAt(Vector2 point) const {
    return _iconButtonTrans && _iconButtonTrans->Active() && _iconButtonTrans->Get<Rect>()->WorldArea().Contains(point);
}

// ---- coming and going ----

void VFurnitureGroupIcon::SetIconVisible(Visibility wanted) {
    constexpr int firstLevelWithDelay = 3;
    if (pauseUpdateIcon) return;
    if (_delayed) {  // the delay goes on all the same, and ends with what was wanted when it began
        if (wanted.icon) return;
        // A clip that is cut short would leave the icon at some scale in between, so it is reset.
        StopObjectAnimation(_iconButtonTrans->Parent());
        ResetIconFromAnim();
    }
    // Repeating a wish makes nothing appear and so doesn't replay the animation. During a delay
    // the nodes are switched without one.
    if (!Show(wanted) || _delayed) return;

    // In a room that is just entered they wait a moment, so that the room is seen first.
    const Ref<VRoomView> room = Group().GetRoomView();
    bool waits = room && room->initializing() && VUserData::Current()->GetLevel() >= firstLevelWithDelay;
    if (!waits || !Running()) return PlayIconAnim();
    _delayed = wanted;
    // Show had to run first to tell whether something appears; now it is hidden again until the
    // delay ends.
    Show({});
    Delay(1, [this] { EndDelay(); });
}

bool VFurnitureGroupIcon::Show(Visibility wanted) {
    auto appears = [](const Ref<SceneObject>& node, bool shown) {
        bool wasShown = isShown(node);
        ShowMark(node, shown);
        // Read again after the change, so a node that doesn't exist never counts as appearing.
        return isShown(node) && !wasShown;
    };
    // Comes first, because UpdateRedPoint hides the dot while the tag is shown.
    UpdateNewTag();
    // Kept in three variables, since joining the calls with || would skip the later nodes once one
    // has appeared.
    bool icon = appears(_iconButtonTrans, wanted.icon);
    bool outline = appears(_outlineButtonTrans, wanted.outline);
    bool download = appears(_downloadingButtonTrans, wanted.download);
    if (icon) {
        UpdateRedPoint();
        SetIconDownloadState(Group().GetFurnitureGroupStatus());
    }
    return icon || outline || download;
}

void VFurnitureGroupIcon::EndDelay() {
    // Emptied on taking, so of Disabled and the timer only the first has an effect. During a story
    // the wish is dropped and the icons stay hidden.
    auto wanted = std::exchange(_delayed, std::nullopt);
    if (!wanted || Ask<GameEvents::HasStoryRunning>()) return;
    Show(*wanted);
    if (Running()) PlayIconAnim();
}

// Its delays end here, and nobody else would bring the icons back.
void VFurnitureGroupIcon::Disabled() {
    if (gone() || !_iconButtonTrans) return;
    EndDelay();
    // Leaves the icon at full size, even if a clip was halfway.
    ResetIconFromAnim();
}

void VFurnitureGroupIcon::ResetIconFromAnim() {
    _iconButtonTrans->scale = {1, 1, 1};
    if (_outlineButtonTrans) _outlineButtonTrans->Get<Image>()->color = {};
}

void VFurnitureGroupIcon::PlayIconAnim() {
    auto play = [this] {
        const Ref<VRoomView> room = Group().GetRoomView();
        // Without a room or a clip nothing would bring the scale back from the 0 that decoration
        // mode sets, so it is reset directly.
        if (!room || !PlayObjectAnimation(_iconButtonTrans->Parent(), room->iconShowAnim)) ResetIconFromAnim();
    };
    if (_decorationIconAnimDelayTime > 0 && Running())
        Delay(_decorationIconAnimDelayTime, play);
    else
        play();
}

void VFurnitureGroupIcon::PlayIconDisappearAnimForFirstTime() {
    for (auto& node : {object, _iconButtonTrans->Parent()})
        PlayObjectAnimation(node, "Rooms/Common/effect/Ani_jiaju_icon_disappear_1st");
    pauseUpdateIcon = true;
}

void VFurnitureGroupIcon::ResumeAfterFirstLook() {
    // The flag must fall first, or SetIconVisible would return at once. Without a pause before it,
    // this does nothing.
    if (std::exchange(pauseUpdateIcon, false)) SetIconVisible({});
}

// ---- its marks ----

Ref<SceneObject> VFurnitureGroupIcon::MakeMark(const std::string& path, const std::string& name) {
    // Gives null when there is no icon button or the template can't be made. A new mark is
    // inactive until its owner shows it.
    auto mark = _iconButtonTrans ? VResourceManager::CreateSync<SceneObject>(path, _iconButtonTrans) : nullptr;
    if (!mark) return nullptr;
    if (!name.empty()) mark->name = name;
    mark->SetActive(false);
    return mark;
}

void VFurnitureGroupIcon::ShowGift(bool isGift) {
    if (isGift && !_giftMark) _giftMark = MakeMark("Icon/Festival_Gift_Icon");
    ShowMark(_giftMark, isGift);
}

void VFurnitureGroupIcon::UpdateNewTag() {
    auto group = Group().GetData();
    // New furniture counts for an undecorated group, or one with a chosen look. A decorated group
    // without a chosen look gets the tag only on an early show; otherwise the red point speaks for
    // it.
    bool isNew = Group().groupEntry() && group->HasNewFurniture() &&
                 (!group->decorated() || !group->selectShowIdInvalid() || VGameTableTools::IsEarlyShow(group->entry()));
    if (isNew && !_hasNewTag) _hasNewTag = MakeMark("Rooms/newTag");
    ShowMark(_hasNewTag, isNew);
}

void VFurnitureGroupIcon::UpdateRedPoint() {
    auto group = Group().GetData();
    const Ref<VRoomView> room = Group().GetRoomView();
    if (!group || !room || !room->iconRedPoint) return;
    // The dot asks the player to act: a decorated group has no look chosen, or a look has finished
    // its count down. The new tag takes precedence over it.
    bool waits = group->decorated() && (group->selectShowIdInvalid() || group->HasCountDownFinishFurniture());
    if (waits && !redPoint) redPoint = Clone(room->iconRedPoint, _iconButtonTrans);
    ShowMark(redPoint, waits && !isShown(_hasNewTag));
}

void VFurnitureGroupIcon::On(GameEvents::ObtainFurnitureGroup& e) {
    if (Group().IsGroup(e.furnitureGroupId)) UpdateRedPoint();
}

void VFurnitureGroupIcon::UpdateCanBuyUi() { ShowMark(_tipBuyFxGo, Group().CheckMoneyEnoughFurnitureGroup()); }

void VFurnitureGroupIcon::CarryDecorationMarks(bool withRedPoint) {
    // Only the icon's own picture turns transparent. Its node must stay active, since the
    // decoration marks are its children and taps on them go to its button.
    _iconButtonTrans->Get<Image>()->color.a = 0;
    _iconButtonTrans->SetActive(true);
    ShowMark(_outlineButtonTrans, false);
    ShowMark(_hasNewTag, false);
    ShowMark(redPoint, withRedPoint);
    UpdateCanBuyUi();
}

// ---- furniture that is still to be downloaded ----

void VFurnitureGroupIcon::AddDownloadingIconButton() {
    if (_downloadingButtonTrans) return;
    // A sibling of the icon, not a child, so that it can show while the icon is hidden. It takes
    // the position the icon has now and doesn't follow it later.
    _downloadingButtonTrans =
        VResourceManager::CreateSync<SceneObject>("Icon/Fur_Missing_Icon", _iconButtonTrans->Parent());
    if (!_downloadingButtonTrans) return;
    _downloadingButtonTrans->position = _iconButtonTrans->position;
    Group().AddButton(_downloadingButtonTrans, false);
}

void VFurnitureGroupIcon::RemoveDownloadingIconButton() { Destroy(_downloadingButtonTrans); }

void VFurnitureGroupIcon::SetIconDownloadState(VResourceStatus status) {
    // Created when furniture is first found to be missing; after that it is only switched on and
    // off.
    if (IsStillToCome(status) && !_iconDownloadTrans) _iconDownloadTrans = MakeMark("Icon/FurGroup_Icon");
    if (!_iconDownloadTrans) return;
    _iconDownloadTrans->SetActive(IsStillToCome(status));
    // To the player a download that runs looks like one that waits.
    ShowMark(_iconDownloadTrans->Find("FurGroup_Downloading_Icon"), false);
    ShowMark(_iconDownloadTrans->Find("FurGroup_Waiting_Icon"), true);
}

void VFurnitureGroupIcon::RefreshDownloadState() {
    // A hidden mark can wait: Show sets its state again when the icon appears.
    if (_iconDownloadTrans && _iconDownloadTrans->Active()) SetIconDownloadState(Group().GetFurnitureGroupStatus());
}
