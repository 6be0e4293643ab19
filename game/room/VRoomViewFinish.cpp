// The show of a finished room: its last chest, the palace keys, the fanfare, the room as it was, the chosen looks one
// by one, the photo.
#include "engine/motion/Ease.h"
#include "game/home/logic/VGameHomeLogic.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/palace/VPalaceData.h"
#include "game/palace/VisiblePalace.h"
#include "game/playerdata/VUserData.h"
#include "game/room/RoomPictures.h"
#include "game/room/VFurnitureGroupView.h"
#include "game/room/VRoomView.h"
#include "game/room/dialogs/VBlueprintTransitionDialog.h"
#include "game/room/dialogs/VMainAllCompleteDialog.h"
#include "game/room/dialogs/VMainAllUnlockingDialog.h"
#include "game/room/dialogs/VMainFurnitrueRateRewardDialog.h"
#include "game/runtime/VGameRuntime.h"
#include "game/tables/VGameTableTools.h"
#include "game/ui/ProtectScreen.h"
#include "game/ui/VUIManager.h"

static void pauseMusic(bool pause) { Send(GameEvents::PauseMusic::Create(pause, VWhereSwitchMusic::room_finish)); }

static void tellHomeLogic(bool playing) {
    if (auto home = VGameRuntime::GetLogic<VGameHomeLogic>()) home->SetPlayingRoomFinish(playing);
}

static void countFinishedHouse(Row<VTableRoom::Entry> room) {
    if (!VGameTableTools::IsLastRoomOfHouse(room)) return;
    auto kind = room->Type == "festival" ? EAchievementType::CompleteFestivalHouse : EAchievementType::CompleteHouse;
    Send(VAchievementEvent::AchievementAction::Create(kind, 1, VGameTableTools::FindHouseForRoom(room->Id)->Id, true));
}

void VRoomView::Later(double seconds, Action step) {
    auto goOn = [this, step] {
        if (!gone()) step();
    };
    RoutineExtensions::DoDelay(own(goOn), seconds);
}

void VRoomView::SetPlayingRoomFinish(bool playing) {
    _isPlayingFinish = playing;
    CheckPetVisible();
    tellHomeLogic(playing);
}

void VRoomView::CheckPlayRoomAllFinish(int furGroupId) {
    Ref<VRoomData> room = std::exchange(decoratedMarkRoomData, nullptr);
    if (!room || room->entry()->Type == "pet") return;
    countFinishedHouse(room->entry());

    Ref<VFurnitureGroupData> lastGroup = room->getFurnitureGroup(furGroupId);
    if (!_isDecorationMode) return PlayRoomAllFinish(lastGroup);
    Send<GameEvents::ForceExitDecorationMode>();
    SetPlayingRoomFinish(true);
    Later(0.6, [this, lastGroup] { PlayRoomAllFinish(lastGroup); });
}

void VRoomView::PlayRoomAllFinish(Ref<VFurnitureGroupData> lastGroup) {
    SetPlayingRoomFinish(true);
    Send(GameEvents::UserPauseNewRoomNotify::Create(true));
    Send(GameEvents::PlayRoomAllFinishAnim::Create(true));
    Later(0.3, [this, lastGroup] {
        VMainFurnitrueRateRewardDialog::Push()->Init(own([this](bool isReward) { AfterProgressDialog(isReward); }),
                                                     lastGroup);
    });
}

void VRoomView::AfterProgressDialog(bool isReward) {
    if (gone() || !m_data) return;
    _showsScreen = ProtectScreen();
    bool keysRemain = VisiblePalace::IsPalaceRunning() && VUserData::Current()->PalaceData->RoomRemainKeyNum() > 0 &&
                      RoomType() == "main";
    Later(isReward ? 2 : 0.5, [this, keysRemain] { keysRemain ? CollectKeysAndStartShow() : StartShow(); });
}

bool VRoomView::AreKeysFlying() const {
    return std::ranges::any_of(_groups, [](auto& group) { return group && group->IsKeyFlying(); });
}

// A key that is hidden, or has nowhere to fly, never lands: only those on their way are waited for.
void VRoomView::CollectKeysAndStartShow() {
    Send(PalaceEvents::CollectAllPalaceKeys::Create({}));
    if (!AreKeysFlying()) return StartShow();
    auto start = [this] {
        if (!gone()) StartShow();
    };
    RoutineExtensions::DoUntil(own(start), own([this] { return !AreKeysFlying(); }));
}

void VRoomView::StartShow() {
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
    VBlueprintTransitionDialog::Play(LoadBlueprintPicture(m_data->entry(), 0), covered, uncovered);
}

void VRoomView::ShowRoomAsItWas() {
    for (auto& group : _groups) {
        group->ResetLastFurId();
        group->SetToDefaultFurniture();
        group->HideAllUIs();
    }
}

void VRoomView::RoomAllFinishEffect(Callback<> callback) {
    Send(GameEvents::HideAllRoomUis::Create(true));
    RoutineManager::Instance()->StartRoutine(Sweep(std::move(callback)));
}

Routine VRoomView::Sweep(Callback<> callback) {
    constexpr double seconds = 6;
    List<Row<VTableFurnitureGroup::Entry>> rows;
    for (auto& group : m_data->furnitureGroups()) rows.push_back(group->entry());
    std::ranges::stable_sort(rows, {}, [](auto row) { return row->AniCompOrder; });

    const double start = Clock::time;
    int shown = 0;
    for (float part = 0; part < 1;) {
        co_await NextFrame();
        if (gone()) co_return;
        part = Clamp01(static_cast<float>((Clock::time - start) / seconds));
        for (int due = RoundToInt(Eased(Ease::InSine, part) * static_cast<float>(rows.Count())); shown < due; ++shown) {
            auto view = GetGroupView(rows[shown]->PositionParam);
            if (!view) continue;
            view->UpdateDecoratedFurniture(nullptr, VFurnitureGroupView::EffectType::NO_SOUND);
            Send(GameEvents::PlaySound::Create("ui_room_finished_furniture"));
        }
    }
    Later(0.5, callback);
}

void VRoomView::RoomAllFinishDone() {
    Send(GameEvents::PlaySound::Create("ui_room_show"));
    VMainAllUnlockingDialog::Push()->PlayAnimDone(own([this] {
        if (!gone() && m_data) EndShow();
    }));
}

void VRoomView::EndShow() {
    Row<VTableRoom::Entry> room = m_data->entry();
    _pausedMusic = false;
    RoutineExtensions::DoDelay([] { pauseMusic(false); }, 0.5);
    SetPlayingRoomFinish(false);
    _showsScreen.End();
    Send(GameEvents::PlayRoomAllFinishAnim::Create(false));
    Send<GameEvents::HomeExitViewMode>();
    Send(GameEvents::UserPauseNewRoomNotify::Create(false));

    if (room->Type == "festival") return Send<GameEvents::FestivalCheckStory>();
    Send(GameEvents::AllDecorationAnimFinished::Create(room->Id));
    if (room == VGameTableTools::GetLatestRoom()) Later(1, &VMainAllCompleteDialog::ShowForRoomAllFinish);
}

// Music, quests and the decoration button would wait for ever for the end of a show that went with its room.
void VRoomView::Removed() {
    if (!std::exchange(_isPlayingFinish, false)) return;
    tellHomeLogic(false);
    Send(GameEvents::PlayRoomAllFinishAnim::Create(false));
    Send(GameEvents::UserPauseNewRoomNotify::Create(false));
    if (_pausedMusic) pauseMusic(false);
}
