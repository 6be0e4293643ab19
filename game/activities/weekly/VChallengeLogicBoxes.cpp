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

// The map opens the box at which he stands, so this only leads there.
void VChallengeLogic::OpenBox(int id) {
    if (id != claimingChestId && id != claimingId) Send(GameEvents::EnterChallenge::Create(Reason::INIT, true, {}));
}

// Boxes whose levels he has won without coming back to the map. Each is noted as claimed, since the week may open
// again: a phone with a wrong date only thinks that it is over.
void VChallengeLogic::PayReachedBoxes() {
    VUserChallengeData& week = Helper::Data();
    if (!week.IsOpen()) return;
    for (const VChallengeNode& node : Helper::BoxesToOpen()) {
        auto box = boxOf(node.id);
        week.ClaimReward(box->Id);
        if (node.position == week.position()) {  // else only its chest is left
            if (box->Moves > 0) week.AddRewardedStep(box->Moves);
            if (box->Tickets > 0) Send(GameEvents::UserAddItem::Create(VItemType::TICKET, box->Tickets, "chest"));
            if (box->Id == Helper::BOX_OF_EVENT_ROOM)
                VUserData::Current()->ownedHouses->forceUnlockRoom(Helper::EVENT_ROOM_ID, true, true);
            week.SetPosition(node.position + 1);
        }
        if (!box->HasChest()) continue;
        const auto items = VChestUtils::GenerateChestItems(box->ChestId);
        ChestRewards::FlyOneByOne(ChestRewards::Grant(items, "challenge_chest"), 0);
    }
}

// ---- on the map ----

void VChallengeLogic::On(GameEvents::ClaimNoChestReward& e) {
    if (!Helper::Data().IsOpen() || std::exchange(claimingId, e.nodeId) == e.nodeId) return;
    StartRoutine(OpenWhereItStands(e.nodeId));
}

Routine VChallengeLogic::OpenWhereItStands(int id) {
    constexpr int BOX_TO_SHARE = 6;  // while the map ends with it, it holds the chest and is not opened here
    co_await Seconds(0.1);
    TakeBox(id);
    co_await Seconds(1.9);  // it has opened
    if (id == BOX_TO_SHARE) Send(GameEvents::ShowChallengeShare::Create(true));
    ShowOpenBox();
    if (id != Helper::BOX_OF_EVENT_ROOM || !_eventRoomOpened) co_return;
    co_await Seconds(2.3);  // he has walked on to the next level
    ShowEventRoom();
}

void VChallengeLogic::On(GameEvents::ClaimBigChest& e) {
    if (!Helper::Data().IsOpen() || std::exchange(claimingChestId, e.weeklyChestId) == e.weeklyChestId) return;
    StartRoutine(CelebrateAndOpen(e.weeklyChestId));
}

Routine VChallengeLogic::CelebrateAndOpen(int id) {
    co_await Seconds(1);
    if (auto map = MapOnScreen()) map->OpenCelebratePanel();
    co_await Seconds(2);
    if (auto map = MapOnScreen()) map->CloseCelebratePanel();
    co_await Seconds(0.8);
    TakeBox(id);
    ShowOpenBox();
    co_await Seconds(1.2);
    if (!MapOnScreen()) co_return;  // who has left the map gets its chest when he comes back
    const bool isShown = std::exchange(claimingChestId, 0) != id;  // he has come back already, or its week has paid it
    if (isShown) co_return;
    constexpr const char* chest = "Main_Weekly_Challenge_Big_Chest_Dialog";
    if (auto dialog = VUIManager::PushDialogIfNotExist<VMainWeeklyChallengeBigChestDialog>(chest)) dialog->Init(id);
}

void VChallengeLogic::On(GameEvents::ClaimChest& e) {
    if (e.chestType == VChestType::CHALLENGE) Helper::Data().ClaimReward(e.chestId);
}

// Gives him the moves and tickets of the box, and moves him on. A chest is given and claimed by its own dialog.
void VChallengeLogic::TakeBox(int id) {
    const VChallengeNode current = Helper::GetCurrentNode();
    auto box = boxOf(id);
    if (!box || current.type != VChallengeNode::NodeType::GIFT_BOX || current.id != id) return;
    if (!box->HasChest()) Helper::Data().ClaimReward(box->Id);
    if (box->Moves > 0) Helper::Data().AddRewardedStep(box->Moves);
    if (box->Tickets > 0) _boxTickets = FlyingReward::Grant(VItemType::TICKET, box->Tickets, "chest");
    NextPosition();
    const VChallengeNode next = Helper::GetCurrentNode();
    if (next.type == VChallengeNode::NodeType::LEVEL) Send(GameEvents::ChallengeShowM3Button::Create(next.id));
    if (id == Helper::BOX_OF_EVENT_ROOM && !Helper::isRoomUnlock()) UnlockEventRoom();
}

void VChallengeLogic::ShowOpenBox() {
    Send(GameEvents::ChallengePositionChanged::Create(Reason::GIFT_OPEN));
    _boxTickets.reset();  // who has left the map sees them at once
}

void VChallengeLogic::UnlockEventRoom() {
    if (!HouseQueries::FindHouseForRoom(Helper::EVENT_ROOM_ID)) return;
    _eventRoomOpened = true;
    NotifyProperty<ChallengeProps::NewEventRoomSequence>();
    VUserData::Current()->ownedHouses->forceUnlockRoom(Helper::EVENT_ROOM_ID, true, true);
}

// With the final chest the map is done, and he sees how far he has come.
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
