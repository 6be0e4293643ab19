#include "game/home/logic/VCountDownFurnitureLogic.h"

#include "game/home/chapters/VRoomChapterHelper.h"
#include "game/home/logic/VGameHomeLogic.h"
#include "game/home/records/FurniturePrices.h"
#include "game/playerdata/VUserData.h"
#include "game/room/VRoomView.h"
#include "game/room/dialogs/VMainFurnitureGuideDialog.h"
#include "game/runtime/Clocks.h"
#include "game/runtime/VGameRuntime.h"
#include "game/shell/maindialog/VMainDialog.h"
#include "game/tables/VGameTableTools.h"
#include "game/ui/VUIManager.h"

LOGIC(VCountDownFurnitureLogic, 160);

struct VCountDownFurnitureLogic::CountDown {
    Ref<VFurnitureGroupData> group;
    int look;
    int secondsLeft;
};

List<VCountDownFurnitureLogic::CountDown> VCountDownFurnitureLogic::runningCountDowns(const char* asker) {
    List<CountDown> running;
    auto view = VGameRuntime::GetLogic<VGameHomeLogic>()->GetRoomView();
    if (!view) return running;
    const StableTime now = StableTime::Now();
    for (auto house : VGameHomeLogic::OwnHouses().houses())
        for (auto room : house->RoomDatas()) {
            if (!room->entry()) {
                Log::Info("{0} roomEntry is null roomId:{1}", asker, room->id());
                break;  // the house's later rooms are still newer, and as unknown to this version
            }
            for (auto group : room->decoratedFurnitureGroups()) {
                if (view->IsDecorationMode() && group->selectShowIdInvalid()) continue;
                for (auto [look, since] : group->CountDownGetIdsDic())
                    if (group->GetCountDownTimeForId(look) > 0)  // it can be had
                        running.push_back({group, look, since + room->entry()->FurnitureVideoWaiting - now});
            }
        }
    return running;
}

void VCountDownFurnitureLogic::RegisterCountDownFurniture() {
    _countDown.Stop();
    auto home = VGameRuntime::GetLogic<VGameHomeLogic>();
    if (!VRoomChapterHelper::IsInMySweetHome() || !home->GetMainDialog().as<VMainDialog>() || !home->GetRoomView())
        return;
    Delay(0, [] { Send<GameEvents::ShowNextCountDownFinishFurniture>(); });
    const std::optional<int> seconds = GetFirstCountDownFinishFuniture();
    Log::Info(
        "======================GetFirstCountDownFinishFuniture======================: hasCountDown:{0} seconds:{1}",
        seconds.has_value(), seconds.value_or(0));
    if (seconds) _countDown = StartRoutine(CountDownfurniture(*seconds));
}

std::optional<int> VCountDownFurnitureLogic::GetFirstCountDownFinishFuniture() {
    auto running = runningCountDowns("GetFirstCountDownFinishFuniture");
    if (running.empty()) return {};
    return std::max(0, std::ranges::min(running, {}, &CountDown::secondsLeft).secondsLeft);
}

Routine VCountDownFurnitureLogic::CountDownfurniture(int time) {
    do {
        const StableTime end = StableTime::Now() + time;
        do {
            co_await RealSeconds(std::min(time, 1));  // one long wait would leave out the phone's sleep
        } while (StableTime::Now() < end);
        CheckCountDownFurniture();
        time = GetFirstCountDownFinishFuniture().value_or(0);
    } while (time > 0);
}

void VCountDownFurnitureLogic::CheckCountDownFurniture() {
    if (!VRoomChapterHelper::IsInMySweetHome()) return;
    for (auto& [group, look, secondsLeft] : runningCountDowns("CheckCountDownFurniture")) {
        Log::Info("CheckCountDownFurniture leftTime:{0}", secondsLeft);
        if (secondsLeft >= 1) continue;
        group->addOwnedSelectShowId(look, true);
        group->UpdateCountDownGetIds(look, StableTime(-1));
    }
}

// ---- telling the player ----

static bool comesFromElsewhere(PriceKind price) {
    return price == PriceKind::Story || price == PriceKind::FurniturePack || price == PriceKind::LuckyDraw ||
           price == PriceKind::ExtraLevel || price == PriceKind::FestivalCurrencyPack;
}

void VCountDownFurnitureLogic::On(GameEvents::ObtainFurniture& e) {
    auto row = VGameTableTools::FindGroupForFurniture(e.furnitureId);
    if (!row) return;
    auto room = VGameHomeLogic::OwnHouses().getUnlockedRoom(row->RoomId);
    if (!room) return Log::Info("房间未解锁，请更新状态");  // the room marks it when it opens
    auto group = room->getFurnitureGroup(row->Id);
    const int index = IndexOf(row->SelectShow, e.furnitureId);
    if (!group || index < 0) return;

    const bool wasAwaited = row->GetShowVideoGetByIndex(index) >= 1 && !group->IsCurrentSelectId(index + 1) &&
                            room->entry()->FurnitureVideoWaiting >= 1;
    if (wasAwaited) {
        group->addCountDownFinishFurniture(index);
        VUserData::Current()->AddCountDownFinishFurniture(e.furnitureId);
        Send(GameEvents::FurnitureCountDownFinish::Create(row->Id));
        auto screen = VGameRuntime::GetLogic<VGameHomeLogic>()->GetMainDialog();
        if (screen && !screen->HasDecorationSelectShowing()) Send<GameEvents::ShowNextCountDownFinishFurniture>();
    } else if (comesFromElsewhere(PriceKindOf(row, index))) {
        group->addNewFurnitureIndex(index);
        Send(GameEvents::FrunitureGroupViewUpdate::Create(row->Id));
    }
}

// The guide asks for the next one when it closes.
void VCountDownFurnitureLogic::On(GameEvents::ShowNextCountDownFinishFurniture&) {
    constexpr const char* guide = "Main_Furniture_Guide_Dialog";
    auto screen = VGameRuntime::GetLogic<VGameHomeLogic>()->GetMainDialog();
    if (!screen || VUIManager::GetTop() != screen.as<VGameDialogBase>()) return;
    if (VUIManager::FindDialogByName(guide) || screen->HasDecorationSelectShowing()) return;
    if (int furnitureId = VUserData::Current()->PopCountDownFinishFurniture(); furnitureId > 0)
        VUIManager::PushDialog<VMainFurnitureGuideDialog>(guide)->InitCountDownGetFurniture(furnitureId);
}
