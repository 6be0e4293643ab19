#include "game/activities/weekly/VWeeklyLevelNode.h"

#include "game/activities/weekly/VChallengeHelper.h"
#include "game/activities/weekly/VChallengeLogic.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/VGameRuntime.h"
#include "game/story/VStoryLogic.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VWeeklyLevelNode, "VWeeklyLevelNode");

void VWeeklyLevelNode::Init(int position, const VChallengeNode& node) {
    VWeeklyNodeBase::Init(position, node);
    for (auto& label : levelLabels) label->text = std::to_string(node.id);
    UpdateNode(position, true);
    if (storyNode && node.position == 0) GuideStory();
}

// The opening story shows the first level.
void VWeeklyLevelNode::GuideStory() {
    constexpr int MARKED = 75001, POINTED_AT = 75002;
    auto story = VGameRuntime::GetLogic<VStoryLogic>();
    // Who comes to the map only in the second step has not seen the mark yet.
    storyNode->SetActive(story && story->CurrentStepId() == POINTED_AT);
    Listen<GameEvents::StoryStepTriggered>([this](auto& e) { storyNode->SetActive(e.step == MARKED); });
    PointStoryHere({POINTED_AT}, storyHighlight);
}

// The one that was won is cleared first, then the next one opens.
void VWeeklyLevelNode::UpdatePosition(int position, Reason reason) {
    VWeeklyNodeBase::UpdatePosition(position, reason);
    const bool wasWon = position == _nodeData.position + 1, opensNow = position == _nodeData.position;
    const bool celebrates = VChallengeHelper::IsFinalChest();  // that replaces the clip of the last level
    if (!IsStep(reason) || (!opensNow && (!wasWon || celebrates))) return UpdateNode(position, true);
    if (wasWon) {
        UpdateNode(_nodeData.position, false);
        return PlayStep(ANIM_DELAY, "Main_weekly_challenge_node_clear", [=, this] { UpdateNode(position, true); });
    }
    UpdateNode(position - 1, false);
    Delay(ANIM_DELAY + ANIM_ADDON, [] { Send(GameEvents::PlaySound::Create("ui_weekly_go_ahead")); });
    PlayStep(ANIM_DELAY + ANIM_ADDON, "Main_weekly_challenge_node_unlock", [=, this] { UpdateNode(position, true); });
}

void VWeeklyLevelNode::UpdateNode(int position, bool needsMoves) {
    const bool isCurrent = position == _nodeData.position;
    const bool isPlayable = isCurrent && (!needsMoves || VChallengeLogic::CanChallengeContinue());
    object->Get<Button>()->interactable = position <= _nodeData.position;  // one that was won has nothing to say
    enableNode->SetActive(position > _nodeData.position);
    disableNode->SetActive(position < _nodeData.position);
    currentNode->SetActive(isPlayable);
    stopNode->SetActive(isCurrent && !isPlayable);
    effectNode->SetActive(isPlayable);
    levelLimitNode->SetActive(false);
    if (isCurrent) CheckOpenLv();
}

void VWeeklyLevelNode::CheckOpenLv() {
    auto stage = VTableManager::GetM3StageWeeklyByID(_nodeData.id);
    const bool isTooHigh = stage && VUserData::Current()->GetLevel() < stage->NeedM3MainLevel;
    levelLimitNode->SetActive(isTooHigh);
    if (isTooHigh) VLocalizeLabel::SetText(levelLimitLabel, "TID_CODE_LEVEL", stage->NeedM3MainLevel);
}
