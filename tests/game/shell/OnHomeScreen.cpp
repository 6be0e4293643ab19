#include "tests/game/shell/OnHomeScreen.h"

#include "engine/host/Input.h"
#include "engine/view/Screen.h"
#include "game/home/logic/VEnteringHomeLogic.h"
#include "game/runtime/VGameSettings.h"
#include "game/shell/maindialog/VMainDialogButtonLogic.h"
#include "game/shell/popup/VNewFeatureLogic.h"
#include "game/shell/popup/VPopDialogLogic.h"
#include "game/shell/start/VVersionLogic.h"
#include "game/start/VGameLogic.h"
#include "game/ui/VDialogTransitionLogic.h"
#include "game/ui/prompt/VCommonPromptLayer.h"

OnHomeScreen::OnHomeScreen() {
    user->InitUserData();
    user->SetUserId("10086");
    user->SetUserName("小满");
    for (const char* known : {"daily_quest", "achievement"}) user->AddPopedFeature(known);
    VGameSettings::Instance()->Init();
    VUIManager::CommonPromptLayer =
        VUIManager::LoadTemplateToFront("Dialogs/Common_Prompt_Layer")->Get<VCommonPromptLayer>();
    AddLogic<VVersionLogic>();
    AddLogic<VGameLogic>();
    AddLogic<VPopDialogLogic>();
    AddLogic<VNewFeatureLogic>();
    AddLogic<VDialogTransitionLogic>();
    AddLogic<VMainDialogButtonLogic>();
}

void OnHomeScreen::EnterRoom() { VGameRuntime::GetLogic<VEnteringHomeLogic>()->EnterHome({}); }

void OnHomeScreen::Enter(int level) {
    ReachLevel(level);
    EnterRoom();
    World::Run(1.5);
    auto isRoomsNameOpen = [] { return VUIManager::GetDialogDepth() != 1; };
    for (int frames = 0; isRoomsNameOpen() && frames < 600; ++frames) World::Frame();
    Settle();
}

Ref<SceneObject> OnHomeScreen::Node(const std::string& name) { return VUIManager::GetTop()->object->FindBelow(name); }

Ref<SceneObject> OnHomeScreen::ButtonOf(const std::string& handler) {
    for (auto& button : VUIManager::GetTop()->object->GetBelow<Button>())
        if (button->handler == handler && IsInView(button->object)) return button->object;
    throw Error(Top() + " shows no button for " + handler);
}

Ref<SceneObject> OnHomeScreen::CloseButton() {
    for (auto& image : VUIManager::GetTop()->object->GetBelow<Image>())
        if (image->sprite.starts_with("@cross")) return image->object;
    throw Error(Top() + " shows no close button");
}

bool OnHomeScreen::IsInView(const Ref<SceneObject>& node) {
    const Vector3 at = node->WorldPosition();
    return node->Active() && std::abs(at.x) < Screen::width / 2 && std::abs(at.y) < Screen::height / 2;
}

void OnHomeScreen::Tap(const Ref<SceneObject>& node) {
    TapOn(node);
    Settle();
}

void OnHomeScreen::Back() {
    Input::PressBack();
    Settle();
}

void OnHomeScreen::LookAt(const std::string& shotName) {
    SCOPED_TRACE(shotName);
    Settle();
    Shot(shotName);
    ExpectUsable(VUIManager::GetTop());
}

void OnHomeScreen::HearLevels() {
    Hear<GameEvents::ErasePrepare>([](auto& e) { return Format("level {0}", e.levelId); });
}
