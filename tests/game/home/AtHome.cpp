#include "tests/game/home/AtHome.h"

#include "game/home/chapters/VRoomChapterLogic.h"
#include "game/home/logic/VCountDownFurnitureLogic.h"
#include "game/home/logic/VDecoratingLogic.h"
#include "game/home/logic/VDecorationPanelsLogic.h"
#include "game/home/logic/VEnteringHomeLogic.h"
#include "game/home/logic/VFestivalRoomsLogic.h"
#include "game/home/logic/VHomeDialogsLogic.h"
#include "game/home/logic/VHomeRewardsLogic.h"
#include "game/home/logic/VRoomNewsLogic.h"
#include "game/home/logic/VVisitingLogic.h"
#include "game/resources/VResourceManagerEx.h"
#include "game/room/VRoomView.h"
#include "game/shell/maindialog/IMainDialog.h"
#include "game/shell/popup/VNoticeLogic.h"
#include "game/ui/VUIManager.h"

AtHome::AtHome() {
    VResourceManagerEx::diffInited = true;  // start-up has compared the lists of the content
    ReachLevel(5);
    home = AddLogic<VGameHomeLogic>();
    AddLogic<VEnteringHomeLogic>();
    AddLogic<VHomeDialogsLogic>();
    AddLogic<VVisitingLogic>();
    AddLogic<VRoomNewsLogic>();
    AddLogic<VFestivalRoomsLogic>();
    AddLogic<VDecorationPanelsLogic>();
    AddLogic<VDecoratingLogic>();
    AddLogic<VHomeRewardsLogic>();
    AddLogic<VCountDownFurnitureLogic>();
    AddLogic<VRoomChapterLogic>();
    AddLogic<VNoticeLogic>();
}

void AtHome::ReachLevel(int level) {
    user->SetFinishedLevel(level - 1);
    user->SetLevel(level);
}

void AtHome::Enter() {
    Send<GameEvents::UserDataLoaded>();
    World::Run(1.5);
}

void AtHome::GoHome() {
    Send<GameEvents::GameToHome>();
    World::Run(0.1);
}

void AtHome::Restart() {
    Destroy(logic->object);
    for (auto& [type, running] : Registry::_logics)
        if (running) Destroy(running->object);
    VUIManager::ClearDialogs();
    flying.clear();
    user = Own<VUserData>::Make();
    user->BecomeCurrent();
    VUserDataLogic::LoadFromLocal(*user);
    logic = Add<VUserDataLogic>();
    for (auto& make : _logicMakers) make();
    home = VGameRuntime::GetLogic<VGameHomeLogic>();
    Send<GameEvents::LoadLocalUserData>();
    World::Run(1.5);
}

void AtHome::HearTips() {
    Hear<GameEvents::PromptShowTip>([](auto& e) { return e.text; });
}

int AtHome::ShownRoomId() const {
    auto view = home->GetMainDialog() ? home->GetMainDialog()->GetRoomView() : nullptr;
    return view && view->RoomData() ? view->RoomData()->id() : 0;
}

std::string AtHome::Top() { return VUIManager::GetTop() ? VUIManager::GetTop()->dialogName : ""; }
