/*
 * Places a palace key at a furniture group whose id is bound to one, and lets the player collect
 * it. The refresh event makes the key; a click or the collect-all event takes it. Taking changes
 * the palace records at once, then the key plays its clip, is destroyed, and a resource flight
 * carries on to the target. _isClickPalaceKey lets a key be taken only once, and _isFlying blocks
 * changes of visibility until the landing.
 */
#include "game/room/VFurniturePalaceKey.h"

#include "game/events/Ask.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/palace/PalaceKeys.h"
#include "game/palace/VPalaceData.h"
#include "game/palace/VPalaceDialogHelper.h"
#include "game/playerdata/VUserData.h"
#include "game/room/VFurnitureGroupIcon.h"
#include "game/room/VRoomView.h"
#include "game/tables/VGameTableTools.h"

static VPalaceData& palace() { return *VUserData::Current()->PalaceData; }

void VFurniturePalaceKey::On(PalaceEvents::RefreshPalaceKeyInRoom&) {
    // HoldsPalaceKey also makes sure that the group has data, which the id needs.
    if (palace().KeyData.RoomRemainKeyNum() >= 1 && HoldsPalaceKey()) GeneratePalaceKey(Group().GetData()->id());
}

void VFurniturePalaceKey::On(PalaceEvents::CollectAllPalaceKeys& e) {
    if (HoldsPalaceKey()) CollectPalaceKey(e.callback);
}

bool VFurniturePalaceKey::HoldsPalaceKey() const {
    auto group = Group().GetData();
    return group && palace().KeyData.KeyBindFurnitures().Contains(group->id());
}

void VFurniturePalaceKey::GeneratePalaceKey(int groupId) {
    if (!Group().IsGroup(groupId) || _palaceKeyObj) return;
    _isClickPalaceKey = false;
    _palaceKeyObj = VPalaceDialogHelper::LoadMainTemplate("room_key");
    if (!_palaceKeyObj) return;
    _palaceKeyObj->SetActive(false);
    _palaceKeyObj->name = Format("Palace_Key_{0}", groupId);
    _palaceKeyObj->SetParent(object->Parent());
    _palaceKeyObj->SetWorldPosition(Group().GetIconWorldPos());
    _palaceKeyObj->scale = {0.5f, 0.5f, 1};
    Listen(_palaceKeyObj->GetOrAdd<Button>()->onClick, [this] { CollectPalaceKey(); });
    SetPalaceKeyVisible(!Ask<GameEvents::HasStoryRunning>() && !Group().IsInDecorationMode());
}

void VFurniturePalaceKey::SetPalaceKeyVisible(bool visible) {
    if (!_palaceKeyObj || _isFlying) return;
    _palaceKeyObj->SetActive(visible);
    _keyIdle.Stop();
    if (!visible) return;
    PlayObjectAnimation(_palaceKeyObj, "room_key_appear");
    _keyIdle = Delay(3, [this] { PlayObjectAnimation(_palaceKeyObj, "room_key_idle"); });
}

bool VFurniturePalaceKey::CanBeTaken() const {
    // Asks much the same as CollectPalaceKey but leaves the flag alone, so asking does not use the
    // key up.
    return _palaceKeyObj && _palaceKeyObj->ActiveItself() && !_isClickPalaceKey && HoldsPalaceKey();
}

void VFurniturePalaceKey::CollectPalaceKey(Callback<> callback) {
    if (!_palaceKeyObj || !_palaceKeyObj->ActiveItself() || std::exchange(_isClickPalaceKey, true)) return;
    palace().KeyData.RefreshRoomRemainKeyNum(1);
    palace().KeyData.RemoveFurnitureByID(Group().GetData()->id());
    palace().KeyData.IncreaseKeyNumber(1);
    Send(BiEvents::VGB_Palace_Key_Gain::Create("room", 1, palace().KeyData.KeyNum()));

    Ref<SceneObject> target = PalaceKeys::GetPalaceKeyFlyTarget();
    if (!target) return;
    // Set before the clip starts, so that SetPalaceKeyVisible can neither hide the key nor restart
    // its animations on the way.
    _isFlying = true;
    _keyIdle.Stop();
    PlayObjectAnimation(_palaceKeyObj, "room_key_fly");
    constexpr double flyClip = 2.0 / 3;
    // The key's position is captured here, because FlyPalaceKey destroys the key before it starts
    // the flight.
    After(flyClip, [=, this, from = _palaceKeyObj->WorldPosition()] { FlyPalaceKey(target, from, callback); });
}

void VFurniturePalaceKey::FlyPalaceKey(const Ref<SceneObject>& target, Vector3 from, const Callback<>& callback) {
    Destroy(_palaceKeyObj);
    Send(GameEvents::PlaySound::Create("palace_extra_line_get_key_room"));
    Callback<> landed = own([=, this] {
        _isFlying = false;
        Send<PalaceEvents::CollectPalaceKeyInRoom>();
        // The event above goes out even when this part is gone; the steps below are only for a
        // living one.
        if (gone()) return;
        if (palace().KeyData.RoomRemainKeyNum() <= 0 && !Group().GetRoomView()->AreKeysFlying()) callback();
        PlayObjectAnimation(target, "button_press");
    });
    int key = VGameTableTools::GetItemIdOfType(VItemType::PALACE_KEY);
    Send(GameEvents::FlyUserResourceAnim::Create(key, from, 1, landed));
}
