/*
 * Swaps the look of a group's icon for marks while rooms are decorated. Entering makes the marks
 * as children of the icon button, an update chooses which of them show from the state of the
 * group, and leaving hides them once the hide clip is over. The button itself stays active but
 * transparent, since the marks hang on it. Entering also raises a flag that the next update of a
 * marked group takes down to play the entrance once.
 */
#include "game/room/VDecorationMarks.h"

#include "game/activities/pet/VPetHelper.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/room/VFurnitureGroupIcon.h"
#include "game/room/VRoomView.h"

void VDecorationMarks::On(GameEvents::FurnitureCountDownFinish& e) {
    if (Group().IsGroup(e.furnitureGroupId) && Group().Icon()->IsShown()) UpdateInDecorationUi();
}

void VDecorationMarks::EnterDecorationMode(int index) {
    if (!Group().groupEntry()) return;
    MakeMarks();
    if (_changeFurnitureTrans) ShowMark(_changeFurnitureTrans->Find("music"), Group().GetData()->HasBgmFurniture());
    AppearAnew();
    // The index staggers the icons: number 5 starts 0.05 after number 0.
    Group().Icon()->SetAnimDelay(static_cast<float>(index) * 0.01f);
    Group().UpdateUI();
}

void VDecorationMarks::MakeMarks() {
    const std::string kind = VPetHelper::IsPetToyFurnitureGroup(Group().GetData()->id()) ? "_pet" : "";
    auto make = [this](Ref<SceneObject>& mark, const std::string& path, const char* name) {
        // A mark is made once and kept for the next time. It stays null when it can't be made, so
        // users check it first.
        if (!mark) mark = Group().Icon()->MakeMark(path, name);
    };
    // Taps on them reach the button of the icon, which they stand on.
    make(_lockFurnitureTrans, "Icon/FurGroup_Lock_Icon" + kind, "DecorationLock");
    make(_changeFurnitureTrans, "Icon/Fur_Change_Icon" + kind, "ChangeFurniture");
    make(_countDownFurnitureTrans, "Icon/FurGroup_Time_Icon", "DecorationLockTime");
    make(_tipDownFurnitureTrans, "Rooms/newTag", "DecorationLockTip");
}

void VDecorationMarks::UpdateInDecorationUi() {
    const Ref<VFurnitureGroupIcon> icon = Group().Icon();
    // Undoes the alpha of 0 that CarryDecorationMarks sets below. It comes before the returns, so
    // the plain icon is visible again outside decoration mode.
    icon->Button()->Get<Image>()->color.a = 1;
    if (!_lockFurnitureTrans || !_changeFurnitureTrans || !_countDownFurnitureTrans || !_tipDownFurnitureTrans) return;

    auto group = Group().GetData();
    // Each flag includes the one before, so a true one also means that group is not null.
    // Undecorated: the lock shows. Decorated with no look chosen: change mark and tip. Chosen and
    // still counting: change mark and time.
    const bool marked = group && Group().IsInDecorationMode();
    const bool hasLook = marked && group->decorated();
    const bool chosen = hasLook && !group->selectShowIdInvalid();
    const bool countsDown = chosen && group->HasCountDownGetFurniture();
    _lockFurnitureTrans->SetActive(marked && !hasLook);
    ShowMark(_lockFurnitureTrans->Find("forSale"), marked && group->unlocked());
    _changeFurnitureTrans->SetActive(hasLook);
    _tipDownFurnitureTrans->SetActive(hasLook && !chosen);
    _countDownFurnitureTrans->SetActive(countsDown);
    if (!marked) return;

    icon->CarryDecorationMarks(chosen && !countsDown && group->HasCountDownFinishFurniture());
    ShowOwnedLooks();
    // Taking the flag down keeps later updates from replaying the entrance. The scale of 0 hides
    // the marks until the clip, which may be delayed, starts to grow them.
    if (std::exchange(_isDecorationShowIconAnim, false)) {
        icon->Button()->scale = {};
        icon->PlayIconAnim();
    }
}

void VDecorationMarks::ShowOwnedLooks() {
    const int owned = Group().GetData()->GetOwnedFurCount();
    const int total = Group().GetData()->availableSelectShowIds().Count();
    // Owning 2 of 5 looks shows "uncomplete" with "2/5"; 5 of 5 shows "complete".
    ShowMark(_changeFurnitureTrans->Find("complete"), owned == total);
    ShowMark(_changeFurnitureTrans->Find("uncomplete"), owned != total);
    if (auto count = _changeFurnitureTrans->Find("uncomplete/Text"))
        count->Get<Text>()->text = Format("{0}/{1}", owned, total);
}

void VDecorationMarks::ExitDecorationMode() {
    const Ref<SceneObject> button = Group().Icon()->Button();
    const std::string& clip = Group().GetRoomView()->iconHideAnim;
    Group().Icon()->SetAnimDelay(0);
    _isDecorationShowIconAnim = false;
    auto animation = Animation::For(button->Parent(), clip);
    if (animation) animation->Play(clip);
    // The marks stay until the clip has played out; without an animation the wait is 0.
    After(animation ? animation->Length(clip) : 0, [this, button] {
        // The player may have entered again while the clip ran, and then the marks must stay.
        if (!Group().IsInDecorationMode())
            for (auto& node :
                 {button, _lockFurnitureTrans, _countDownFurnitureTrans, _changeFurnitureTrans, _tipDownFurnitureTrans})
                ShowMark(node, false);
        Group().UpdateUI();
    });
}
