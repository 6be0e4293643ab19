#include "tests/game/festival/Festivalgoer.h"

#include "game/home/logic/VGameHomeLogic.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/room/panels/VDecorationSelectPanel.h"
#include "game/runtime/VGameRuntime.h"
#include "standin/server/Calendar.h"
#include "standin/server/FestivalDates.h"
#include "standin/server/Transport.h"
#include "tests/Pass.h"

void Festivalgoer::arrive(int day, int level) {
    const int64_t now = Clock::Utc().Unix();
    const int64_t today = standin::DayZero(Server(), now);
    if (day != 0) Server().accounts.State("calendar")["dayZero"] = today - day;
    standin::DateFestivals(Server(), now);
    ArriveAt(level);
}

void Festivalgoer::ComeOnDay(int day, int level) {
    arrive(std::min(day, 0), level);
    if (day > 0) PassDays(day);
    World::Run(3);
    BackHome();
}

void Festivalgoer::BeginOnDay(int day, int level) {
    arrive(day, level);
    World::Run(3);
    BackHome();
}

void Festivalgoer::ComeBack() {
    standin::DateFestivals(Server(), Clock::Utc().Unix());
    ComeHome();
}

void Festivalgoer::PassDays(double days) {
    SkipTime(days * 86400);
    World::Run(3);
}

void Festivalgoer::GoToRoom(int roomId) {
    Send(GameEvents::GoToRoomForId::Create(roomId));
    World::Run(4);
    BackHome();
    ASSERT_EQ(Player().ownedHouses->currentRoom()->id(), roomId);
}

void Festivalgoer::ConfirmLook(int groupId, int look) {
    auto view = VGameRuntime::GetLogic<VGameHomeLogic>()->GetFurnitureGroupViewForId(groupId);
    Send(GameEvents::HomeSelectFurnitureGroup::Create(view, "main"));
    World::Run(1);
    auto panel = World::Find<VDecorationSelectPanel>();
    TapOn(panel->NodeOf(look)->object);
    World::Run(1);
    Shot(Format("look_{0}_{1}_on_trial", groupId, look));
    panel->onConfirm();
    World::Run(1);
}

static bool isInClosedList(const Ref<SceneObject>& button) {
    return button->ActiveItself() && !button->Active() && button->Parent()->name == "offersList";
}

Ref<SceneObject> Festivalgoer::AtHome(const std::string& button) {
    auto found = VUIManager::GetTop()->object->FindBelow(button.c_str());
    return found && (found->Active() || isInClosedList(found)) ? found : nullptr;
}

void Festivalgoer::ExpectHomeHasItsButtons() {
    EXPECT_TRUE(RunUntil([] { return Top() == "Main_Dialog"; }, 10)) << "a notice may be in front for a moment";
    World::Run(1);
    Customer::Tap("OnMatch3");
    EXPECT_NE(Top(), "Main_Dialog") << "nothing can be touched";
    BackHome();
}

void Festivalgoer::Tap(const Ref<SceneObject>& node) {
    ASSERT_TRUE(node);
    if (isInClosedList(node)) Tap(AtHome("offersButton"));
    TapOn(node);
    World::Run(1.5);
}
