#include "tests/game/room/InARoom.h"

#include "game/home/photo/VTakePhotoLogic.h"
#include "game/ui/VDialogTransitionLogic.h"
#include "game/ui/VUIManager.h"

InARoom::InARoom() {
    AddLogic<VTakePhotoLogic>();
    AddLogic<VDialogTransitionLogic>();
    VUIManager::LoadTemplateToFront("Dialogs/Common_Prompt_Layer");
    Send(GameEvents::UserAddItem::Create(VItemType::COIN, 5000, "test"));
}

void InARoom::EnterWith(int furnishedGroups) {
    Furnish(Room(), furnishedGroups);
    Enter();
    World::Run(1);
}

Ref<SceneObject> InARoom::IconOf(int groupId) {
    return View()->IconParentTransform()->Find(VTableManager::GetFurnitureGroupByID(groupId)->PositionParam +
                                               "/icon_button");
}

void InARoom::Touch(const Ref<SceneObject>& node, double thenWait) {
    TapOn(node);
    World::Run(thenWait);
}

void InARoom::TouchButton(const std::string& handler, double thenWait) {
    Ref<SceneObject> front;
    for (auto& button : World::FindAll<Button>())
        if (button->handler == handler) front = button->object;
    ASSERT_TRUE(front) << "no button calls " << handler;
    Touch(front, thenWait);
}

bool InARoom::WaitFor(const std::string& dialogName, double seconds) {
    for (double end = Clock::realTime + seconds; Top() != dialogName && Clock::realTime < end;) World::Frame();
    return Top() == dialogName;
}

void InARoom::LookAtTop(const std::string& shotName) {
    Shot(shotName);
    ExpectUsable(VUIManager::GetTop());
}

void InARoom::Buy(int groupId) {
    ASSERT_TRUE(IconOf(groupId)->Active());
    Touch(IconOf(groupId));
    TouchButton("onBuy", 3);
    ASSERT_TRUE(Looks());
}
