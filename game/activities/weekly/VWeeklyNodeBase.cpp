#include "game/activities/weekly/VWeeklyNodeBase.h"

#include "engine/ui/Canvas.h"
#include "game/runtime/GameUtils/Rects.h"

void VWeeklyNodeBase::Init(int position, const VChallengeNode& node) {
    _nodeData = node;
    _position = position;
    _isCurrentNode = position == node.position;
}

void VWeeklyNodeBase::UpdatePosition(int position, Reason) { _position = position; }

void VWeeklyNodeBase::PointStoryHere(const List<int>& steps, const Ref<Rect>& highlight) {
    Listen<GameEvents::GetRectListForStory>([=](auto& e) {
        if (steps.Contains(e.stepId))
            e.callback({GameUtils::GetRectInCanvas(highlight->object->GetAbove<Canvas>(), highlight)});
    });
    Send<GameEvents::CheckRectListForStory>();
}

void VWeeklyNodeBase::PlayStep(float delay, const std::string& clip, Action then) {
    Delay(delay, [=, this] {
        PlayAnimation(clip, [=, this] {
            then();
            Delay(0.1, [this] {
                for (auto& effect : {fx, Fx_caidai})
                    if (effect) effect->SetActive(false);
            });
        });
    });
}
