// The gift boxes of the weekly challenge. One with moves and tickets opens where it stands; one with a chest is
// celebrated first. Until it is marked as claimed the map opens it again, whatever interrupted that.
#include "game/activities/chests/ChestRewards.h"
#include "game/activities/chests/VChestUtils.h"
#include "game/activities/weekly/VChallengeHelper.h"
#include "game/activities/weekly/VChallengeLogic.h"
#include "game/activities/weekly/VMainWeeklyChallengeBigChestDialog.h"
#include "game/activities/weekly/VMainWeeklyChallengeDialog.h"
#include "game/activities/weekly/VMainWeeklyChallengeProgressDialog.h"
#include "game/activities/weekly/VUserChallengeData.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/playerdata/VUserData.h"
#include "game/room/dialogs/VMainNewRoomDialog.h"
#include "game/tables/VGameTableTools.h"
#include "game/ui/VUIManager.h"

using Helper = VChallengeHelper;

static Row<VTableWeeklyChChest::Entry> boxOf(int id) { return VTableManager::GetWeeklyChChestByID(id); }
static bool hasChest(int id) {
    auto box = boxOf(id);
    return box && box->ChestId != -1;
}

// The map does it, wherever he was asked.
void VChallengeLogic::OpenBox(int id) {
    if (id != claimingChestId && id != claimingId) Send(GameEvents::EnterChallenge::Create(Reason::INIT, true, {}));
}

// He has won their levels, and may not have been on the map since. Moves are of no use any more.
void VChallengeLogic::PayReachedBoxes() {
    VUserChallengeData& week = Helper::Data();
    if (!week.IsOpen()) return;
    for (const VChallengeNode& node : Helper::GetNodeList()) {
        auto box = node.type == VChallengeNode::NodeType::GIFT_BOX ? boxOf(node.id) : nullptr;
        if (!box || node.position > week.position() || week.IsRewardClaimed(box->Id)) continue;
        week.ClaimReward(box->Id);
        if (node.position == week.position()) {  // else only its chest is left
            if (box->Tickets > 0) Send(GameEvents::UserAddItem::Create(VItemType::TICKET, box->Tickets, "chest", true));
            if (box->Id == 1) VUserData::Current()->ownedHouses->forceUnlockRoom(Helper::EVENT_ROOM_ID, true, true);
            week.SetPosition(node.position + 1);
        }
        if (box->ChestId == -1) continue;
        const auto items = VChestUtils::GenerateChestItems(box->ChestId);
        ChestRewards::FlyOneByOne(ChestRewards::Grant(items, "challenge_chest"), 0);
    }
}

void VChallengeLogic::On(GameEvents::ClaimNoChestReward& e) {
    if (!Helper::Data().IsOpen() || std::exchange(claimingId, e.nodeId) == e.nodeId) return;
    Delay(0.1, [id = e.nodeId] { Send(GameEvents::ChallengeChestOpened::Create(id)); });
    Delay(1.5, [id = e.nodeId] { Send(GameEvents::WeeklyChChestUnlocked::Create(id)); });
}

void VChallengeLogic::On(GameEvents::ClaimBigChest& e) {
    if (!Helper::Data().IsOpen() || std::exchange(claimingChestId, e.weeklyChestId) == e.weeklyChestId) return;
    auto onMap = [](Function<void(VMainWeeklyChallengeDialog&)> act) {
        return [act] {
            if (auto map = VUIManager::FindDialogByName(MAP_DIALOG).as<VMainWeeklyChallengeDialog>()) act(*map);
        };
    };
    Delay(1, onMap([](auto& map) { map.OpenCelebratePanel(); }));
    Delay(3, onMap([](auto& map) { map.CloseCelebratePanel(); }));
    Delay(3.8, [id = e.weeklyChestId] {
        Send(GameEvents::ChallengeChestOpened::Create(id));
        Send(GameEvents::ChallengePositionChanged::Create(Reason::GIFT_OPEN));
    });
    Delay(5, onMap([id = e.weeklyChestId](auto&) {  // who has left the map gets it when he comes back
        constexpr const char* name = "Main_Weekly_Challenge_Big_Chest_Dialog";
        if (auto dialog = VUIManager::PushDialogIfNotExist<VMainWeeklyChallengeBigChestDialog>(name)) dialog->Init(id);
    }));
}

void VChallengeLogic::On(GameEvents::ClaimChest& e) {
    if (e.chestType == VChestType::CHALLENGE) Helper::Data().ClaimReward(e.chestId);
}

void VChallengeLogic::On(GameEvents::ChallengeChestOpened& e) {
    const VChallengeNode current = Helper::GetCurrentNode();
    auto box = boxOf(e.chestId);
    if (!box || current.type != VChallengeNode::NodeType::GIFT_BOX || current.id != e.chestId) return;
    if (box->ChestId == -1) Helper::Data().ClaimReward(box->Id);
    if (box->Moves > 0) Helper::Data().AddRewardedStep(box->Moves);
    if (box->Tickets > 0) Send(GameEvents::UserAddItem::Create(VItemType::TICKET, box->Tickets, "chest", true));
    NextPosition();
    const VChallengeNode next = Helper::GetCurrentNode();
    if (next.type == VChallengeNode::NodeType::LEVEL) Send(GameEvents::ChallengeShowM3Button::Create(next.id));
    if (e.chestId == 1 && !Helper::isRoomUnlock()) UnlockEventRoom();
}

void VChallengeLogic::UnlockEventRoom() {
    if (!HouseQueries::FindHouseForRoom(Helper::EVENT_ROOM_ID)) return;
    _eventRoomOpened = true;
    NotifyProperty<ChallengeProps::NewEventRoomSequence>();
    VUserData::Current()->ownedHouses->forceUnlockRoom(Helper::EVENT_ROOM_ID, true, true);
}

void VChallengeLogic::On(GameEvents::WeeklyChChestUnlocked& e) {
    constexpr int FINAL_BOX = 6;
    if (!hasChest(e.id)) {
        if (e.id == 1 && _eventRoomOpened) Delay(2.8, [this] { ShowEventRoom(); });
        if (e.id == FINAL_BOX) Delay(0.5, [] { Send(GameEvents::ShowChallengeShare::Create(true)); });
    }
    Delay(0.5, [] { Send(GameEvents::ChallengePositionChanged::Create(Reason::GIFT_OPEN)); });
}

// The week is done.
void VChallengeLogic::On(GameEvents::ChestDialogClosed& e) {
    constexpr double untilLanded = 1.5;
    if (e.chestType == VChestType::CHALLENGE && e.chestId == Helper::FinalChestId())
        Delay(untilLanded, [] { VMainWeeklyChallengeProgressDialog::Show(true); });
}

void VChallengeLogic::ShowEventRoom() {
    _eventRoomOpened = false;
    VUIManager::PushDialog<VMainNewRoomDialog>("Main_New_Room_Dialog")->Initialize(Helper::EVENT_ROOM_ID);
    NotifyProperty<ChallengeProps::RoomUnlocked>();
    NotifyProperty<ChallengeProps::NewEventRoomSequence>();
}
