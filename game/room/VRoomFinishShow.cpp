#include "game/room/VRoomFinishShow.h"

#include "engine/motion/Ease.h"
#include "game/activities/achievements/EAchievementType.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/palace/VPalaceData.h"
#include "game/palace/VisiblePalace.h"
#include "game/playerdata/VUserData.h"
#include "game/room/RoomPictures.h"
#include "game/room/VLookEntrance.h"
#include "game/room/dialogs/VBlueprintTransitionDialog.h"
#include "game/room/dialogs/VMainAllCompleteDialog.h"
#include "game/room/dialogs/VMainAllUnlockingDialog.h"
#include "game/room/dialogs/VMainFurnitrueRateRewardDialog.h"
#include "game/runtime/VGameRuntime.h"
#include "game/story/VStoryLogic.h"
#include "game/tables/VGameTableTools.h"
#include "game/ui/ProtectScreen.h"
#include "game/ui/VUIManager.h"

static void pauseMusic(bool pause) { Send(GameEvents::PauseMusic::Create(pause, VWhereSwitchMusic::room_finish)); }

static void countFinishedHouse(Row<VTableRoom::Entry> room) {
    if (!VGameTableTools::IsLastRoomOfHouse(room)) return;
    auto kind = room->Type == "festival" ? EAchievementType::CompleteFestivalHouse : EAchievementType::CompleteHouse;
    Send(VAchievementEvent::AchievementAction::Create(kind, 1, VGameTableTools::FindHouseForRoom(room->Id)->Id));
}

VRoomView& VRoomFinishShow::Room() const { return *object->Get<VRoomView>(); }

void VRoomFinishShow::Later(double seconds, Action step) {
    auto goOn = [this, step] {
        if (!gone()) step();
    };
    RoutineExtensions::DoDelay(own(goOn), seconds);
}

void VRoomFinishShow::SetPlayingRoomFinish(bool playing) {
    _isPlaying = playing;
    Room().CheckPetVisible();
}

void VRoomFinishShow::On(GameEvents::RoomDecoratedMark& e) {
    auto room = Room().RoomData();
    if (!VRoomView::IsDebugging() && room && e.data->id() == room->id()) decoratedMarkRoomData = e.data.get();
}

void VRoomFinishShow::On(GameEvents::CheckPlayRoomAllFinish& e) {
    Ref<VRoomData> room = std::exchange(decoratedMarkRoomData, nullptr);
    if (!room || room->entry()->Type == "pet") return;
    countFinishedHouse(room->entry());

    Ref<VFurnitureGroupData> lastGroup = room->getFurnitureGroup(e.furGroupId);
    if (!Room().IsDecorationMode()) return PlayRoomAllFinish(lastGroup);
    Send<GameEvents::ForceExitDecorationMode>();
    SetPlayingRoomFinish(true);
    Later(0.6, [this, lastGroup] { PlayRoomAllFinish(lastGroup); });
}

void VRoomFinishShow::PlayRoomAllFinish(Ref<VFurnitureGroupData> lastGroup) {
    SetPlayingRoomFinish(true);
    Send(GameEvents::UserPauseNewRoomNotify::Create(true));
    Send(GameEvents::PlayRoomAllFinishAnim::Create(true));
    Later(0.3, [this, lastGroup] {
        VMainFurnitrueRateRewardDialog::Push()->Init(own([this](bool isReward) { AfterProgressDialog(isReward); }),
                                                     lastGroup);
    });
}

void VRoomFinishShow::AfterProgressDialog(bool isReward) {
    if (gone() || !Room().RoomData()) return;
    _protectedScreen = ProtectScreen();
    bool keysRemain = VisiblePalace::IsPalaceRunning() &&
                      VUserData::Current()->PalaceData->KeyData.RoomRemainKeyNum() > 0 && Room().RoomType() == "main";
    Later(isReward ? 2 : 0.5, [this, keysRemain] {
        if (keysRemain)
            CollectKeysAndStartShow();
        else
            StartShow();
    });
}

// A key that is hidden, or has nowhere to fly, never lands: only those on their way are waited for.
void VRoomFinishShow::CollectKeysAndStartShow() {
    Send(PalaceEvents::CollectAllPalaceKeys::Create({}));
    if (!Room().AreKeysFlying()) return StartShow();
    auto start = [this] {
        if (!gone()) StartShow();
    };
    RoutineExtensions::DoUntil(own(start), own([this] { return gone() || !Room().AreKeysFlying(); }));
}

void VRoomFinishShow::StartShow() {
    _pausedMusic = true;
    pauseMusic(true);
    Send<GameEvents::HomeEnterViewMode>();
    auto fanfare = VMainAllUnlockingDialog::Push();
    Send(GameEvents::PlaySound::Create("ui_room_complete"));
    fanfare->PlayAllUnlockEffect({});

    Callback<> covered = own([this] {
        if (!gone()) ShowRoomAsItWas();
    });
    Callback<> uncovered = own([this] {
        if (!gone()) RoomAllFinishEffect(own([this] { RoomAllFinishDone(); }));
    });
    VBlueprintTransitionDialog::Play(LoadBlueprintPicture(Room().RoomData()->entry(), 0), covered, uncovered);
}

void VRoomFinishShow::ShowRoomAsItWas() {
    for (auto& group : Room().GetFurnitureList()) {
        group->Entrance()->ResetLastFurId();
        group->SetToDefaultFurniture();
        group->HideAllUIs();
    }
}

void VRoomFinishShow::RoomAllFinishEffect(Callback<> callback) {
    Send(GameEvents::HideAllRoomUis::Create(true));
    RoutineManager::Instance()->StartRoutine(Sweep(std::move(callback)));
}

Routine VRoomFinishShow::Sweep(Callback<> callback) {
    constexpr double seconds = 6;
    List<Row<VTableFurnitureGroup::Entry>> rows;
    for (auto& group : Room().RoomData()->furnitureGroups()) rows.push_back(group->entry());
    std::ranges::stable_sort(rows, {}, [](auto row) { return row->AniCompOrder; });

    const double start = Clock::time;
    int shown = 0;
    for (float part = 0; part < 1;) {
        co_await NextFrame();
        if (gone()) co_return;
        part = Clamp01(static_cast<float>((Clock::time - start) / seconds));
        for (int due = RoundToInt(Eased(Ease::InSine, part) * static_cast<float>(rows.Count())); shown < due; ++shown) {
            auto view = Room().GetGroupView(rows[shown]->PositionParam);
            if (!view) continue;
            view->UpdateDecoratedFurniture(nullptr, VFurnitureGroupView::EffectType::NO_SOUND);
            Send(GameEvents::PlaySound::Create("ui_room_finished_furniture"));
        }
    }
    Later(0.5, callback);
}

void VRoomFinishShow::RoomAllFinishDone() {
    Send(GameEvents::PlaySound::Create("ui_room_show"));
    VMainAllUnlockingDialog::Push()->PlayAnimDone(own([this] {
        if (!gone() && Room().RoomData()) EndShow();
    }));
}

void VRoomFinishShow::EndShow() {
    Row<VTableRoom::Entry> room = Room().RoomData()->entry();
    _pausedMusic = false;
    RoutineExtensions::DoDelay([] { pauseMusic(false); }, 0.5);
    SetPlayingRoomFinish(false);
    _protectedScreen.End();
    Send(GameEvents::PlayRoomAllFinishAnim::Create(false));
    Send<GameEvents::HomeExitViewMode>();
    Send(GameEvents::UserPauseNewRoomNotify::Create(false));

    if (room->Type == "festival") return Send<GameEvents::FestivalCheckStory>();
    Send(GameEvents::AllDecorationAnimFinished::Create(room->Id));
    if (room == VGameTableTools::GetLatestRoom()) Later(1, [this] { TellThatAllIsDone(); });
}

// Not over the story that the last room ends with.
void VRoomFinishShow::TellThatAllIsDone() {
    auto tell = [this] {
        if (!gone()) VMainAllCompleteDialog::ShowForRoomAllFinish();
    };
    auto isToldAndTaught = [] { return !VStoryLogic::IsRunningOrDue() && !VGameRuntime::IsIntroRunning(); };
    RoutineExtensions::DoUntil(own(tell), loose(isToldAndTaught));
}

// Music, quests and the decoration button would wait for ever for the end of a show that went with its room.
void VRoomFinishShow::Removed() {
    if (!std::exchange(_isPlaying, false)) return;
    Send(GameEvents::PlayRoomAllFinishAnim::Create(false));
    Send(GameEvents::UserPauseNewRoomNotify::Create(false));
    if (_pausedMusic) pauseMusic(false);
}
