// A place on the map of the weekly challenge: a level, or a gift box.
#pragma once
#include "game/activities/weekly/VChallengeNode.h"
#include "game/runtime/VComponentBase.h"

class VWeeklyNodeBase : public VComponentBase {
public:
    using Reason = VChallengeChangePositionReason;
    // The position is the player's, among all nodes.
    virtual void Init(int position, const VChallengeNode& node);
    virtual void UpdatePosition(int position, Reason reason);
    const VChallengeNode& nodeData() const { return _nodeData; }

protected:
    static constexpr float ANIM_DELAY = 0.8f, ANIM_ADDON = 0.8f;  // the node that opens moves after the one before it
    static bool IsStep(Reason reason) { return reason == Reason::LEVEL_FINISH || reason == Reason::GIFT_OPEN; }
    // Steps of the opening story, which point at this highlight while it is here.
    void PointStoryHere(const List<int>& steps, const Ref<Rect>& highlight);
    void PlayStep(float delay, const std::string& clip, Action then);

    VChallengeNode _nodeData;
    OPTIONAL_NODE(SceneObject, fx, Fx_caidai);  // they shine only while the node changes

    // ---- no node asks for these yet ----
    static constexpr float ANIM_STEP_DELAY = 0.8f;
    bool _isCurrentNode = false;  // when the map was shown
    int _position = 0;            // the player's
};
