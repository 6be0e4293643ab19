// Looks that come by themselves: some time after a video, or out of a pack.
#include "game/home/logic/VGameHomeLogic.h"
#include "game/home/records/FurniturePrices.h"
#include "game/playerdata/VUserData.h"
#include "game/room/VRoomView.h"
#include "game/room/dialogs/VMainFurnitureGuideDialog.h"
#include "game/runtime/VTimeUtils.h"
#include "game/shell/maindialog/VMainDialog.h"
#include "game/tables/VGameTableTools.h"
#include "game/ui/VUIManager.h"

struct VGameHomeLogic::CountDown {
    Ref<VFurnitureGroupData> group;
    int look;
    int secondsLeft;
};

List<VGameHomeLogic::CountDown> VGameHomeLogic::runningCountDowns(const char* asker) const {
    List<CountDown> running;
    if (!roomView()) return running;
    const StableTime now = StableTime::Now();
    for (auto house : ownHouses().houses())
        for (auto room : house->RoomDatas()) {
            if (!room->entry()) {
                Log::Info("{0} roomEntry is null roomId:{1}", asker, room->id());
                break;
            }
            for (auto group : room->decoratedFurnitureGroups()) {
                if (roomView()->IsDecorationMode() && group->selectShowIdInvalid()) continue;
                for (auto [look, since] : group->CountDownGetIdsDic())
                    if (group->GetCountDownTimeForId(look) > 0)  // it can be had
                        running.push_back({group, look, since + room->entry()->FurnitureVideoWaiting - now});
            }
        }
    return running;
}

void VGameHomeLogic::RegisterCountDownFurniture() {
    _countDown.Stop();
    if (!_isInOwnHome || !_mainDialog.as<VMainDialog>() || !roomView()) return;
    Delay(0, [this] { ShowNextCountDownFinishFurniture(); });
    int seconds = 0;
    const bool hasCountDown = GetFirstCountDownFinishFuniture(seconds);
    Log::Info(
        "======================GetFirstCountDownFinishFuniture======================: hasCountDown:{0} seconds:{1}",
        hasCountDown, seconds);
    if (hasCountDown) _countDown = StartRoutine(CountDownfurniture(seconds));
}

bool VGameHomeLogic::GetFirstCountDownFinishFuniture(int& seconds) const {
    auto running = runningCountDowns("GetFirstCountDownFinishFuniture");
    seconds = running.empty() ? 0 : std::max(0, std::ranges::min(running, {}, &CountDown::secondsLeft).secondsLeft);
    return !running.empty();
}

Routine VGameHomeLogic::CountDownfurniture(int time) {
    do {
        co_await RealSeconds(time);
        CheckCountDownFurniture();
    } while (GetFirstCountDownFinishFuniture(time) && time > 0);
}

void VGameHomeLogic::CheckCountDownFurniture() {
    if (!_isInOwnHome) return;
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

void VGameHomeLogic::On(GameEvents::ObtainFurniture& e) {
    auto row = VGameTableTools::FindGroupForFurniture(e.furnitureId);
    if (!row) return;
    auto room = ownHouses().getUnlockedRoom(row->RoomId);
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
        if (_mainDialog && !_mainDialog->HasDecorationSelectShowing())
            Send<GameEvents::ShowNextCountDownFinishFurniture>();
    } else if (comesFromElsewhere(PriceKindOf(row, index))) {
        group->addNewFurnitureIndex(index);
        Send(GameEvents::FrunitureGroupViewUpdate::Create(row->Id));
    }
}

// The guide asks for the next one when it closes.
void VGameHomeLogic::ShowNextCountDownFinishFurniture() {
    constexpr const char* guide = "Main_Furniture_Guide_Dialog";
    if (!_mainDialog || VUIManager::GetTop() != _mainDialog.as<VGameDialogBase>()) return;
    if (VUIManager::FindDialogByName(guide) || _mainDialog->HasDecorationSelectShowing()) return;
    if (int furnitureId = VUserData::Current()->PopCountDownFinishFurniture(); furnitureId > 0)
        VUIManager::PushDialog<VMainFurnitureGuideDialog>(guide)->InitCountDownGetFurniture(furnitureId);
}
