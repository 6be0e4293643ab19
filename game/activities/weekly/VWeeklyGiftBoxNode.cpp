#include "game/activities/weekly/VWeeklyGiftBoxNode.h"

#include "engine/motion/Tween.h"
#include "game/activities/chests/VChestUtils.h"
#include "game/activities/weekly/VChallengeLogic.h"
#include "game/runtime/GameUtils/Scene.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VGameRuntime.h"

TYPE_NAME(VWeeklyGiftBoxNode, "VWeeklyGiftBoxNode");

void VWeeklyGiftBoxNode::Init(int position, const VChallengeNode& node) {
    VWeeklyNodeBase::Init(position, node);
    UpdateNode(position);
    if (storyNode && node.id == 1) GuideStory();
    goFinalChestReward->SetActive(false);
}

// The opening story shows the first box in two of its steps.
void VWeeklyGiftBoxNode::GuideStory() {
    const List<int> steps{75002, 75003};
    Listen<GameEvents::StoryStepTriggered>([=, this](auto& e) {
        const bool isShown = steps.Contains(e.step);
        closeNode->SetActive(!isShown);
        normalNode->SetActive(isShown);
        storyNode->SetActive(isShown);
    });
    PointStoryHere(steps, storyHighlight);
}

// ---- how it looks to a player at this position ----

void VWeeklyGiftBoxNode::UpdateNode(int position) {
    const int own = _nodeData.position;
    _isOpened = position >= own;
    closeNode->SetActive(position < own);
    normalNode->SetActive(position == own);
    opened->SetActive(position > own);
    if (flag) flag->SetActive(position <= own);
    if (!box()) return;
    if (position > own)
        UpdateMoveNodes(false, 0, 0);
    else
        UpdateMoveNodes(box()->Moves > 0, box()->Moves, box()->Tickets);
    if (box()->HasChest()) LayoutRewardItems();
}

void VWeeklyGiftBoxNode::UpdateMoveNodes(bool show, int moves, int tickets) {
    for (auto& node : moveNodes) node->SetActive(show);
    for (auto& label : moveLabels) label->text = std::to_string(moves);
    for (auto& label : ticketLabels) label->text = std::to_string(tickets);
}

void VWeeklyGiftBoxNode::LayoutRewardItems() {
    if (!rewardItemTemplate || !rewardItemRoot) return;
    GameUtils::RemoveAllChildren(rewardItemRoot);
    for (auto& item : VChestUtils::AllThatMayCome(VTableManager::GetChestByID(box()->ChestId))) {
        auto cell = Clone(rewardItemTemplate, rewardItemRoot);
        cell->object->SetActive(true);
        cell->Init(item);
    }
    rewardItemTemplate->object->SetActive(false);
}

// ---- he comes and goes ----

void VWeeklyGiftBoxNode::UpdatePosition(int position, Reason reason) {
    VWeeklyNodeBase::UpdatePosition(position, reason);
    const bool hasPassed = position == _nodeData.position + 1, arrives = position == _nodeData.position;
    if (!IsStep(reason) || (!hasPassed && !arrives)) return UpdateNode(position);
    if (hasPassed) {
        UpdateNode(_nodeData.position);
        FlyRewards();
        return PlayStep(ANIM_DELAY, "Main_weekly_challenge_node_clear", [=, this] { UpdateNode(position); });
    }
    UpdateNode(position - 1);
    Delay(ANIM_DELAY + ANIM_ADDON, [] { Send(GameEvents::PlaySound::Create("ui_weekly_go_ahead")); });
    PlayStep(ANIM_DELAY + ANIM_ADDON, "Main_weekly_challenge_node_unlock", [=, this] { UpdateNode(position); });
}

// The rewards are his already: here they only fly to their counters.
void VWeeklyGiftBoxNode::FlyRewards() {
    const Vector3 from = object->WorldPosition();
    if (box() && box()->Moves > 0) Send(GameEvents::ChallengeSyncStepWithAnim::Create(from));
    if (auto tickets = VGameRuntime::GetLogic<VChallengeLogic>()->TakeBoxTickets()) tickets->Fly(from);
    if (flag) Delay(ANIM_DELAY, [this] { Tween::Alpha(flag, 0, 0.3f); });
}

void VWeeklyGiftBoxNode::OnTapGiftBox() {
    if (_isOpened) return GameUtils::Prompt("TID_CODE_WEEKLY_MOVE_GOT_TIP");
    if (!box() || !box()->HasChest()) {
        const int levelsBefore = _nodeData.position - _nodeData.id + 1;
        return GameUtils::Prompt(GameUtils::Localization("TID_CODE_WEEKLY_MOVE_GET_TIP", levelsBefore));
    }
    goFinalChestReward->SetActive(true);
}
