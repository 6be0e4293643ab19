// A step of the map that waits for a story.
#pragma once
#include "game/runtime/YieldWorkflow.h"

namespace PalaceEvents {
class PalaceJobMapStoryHandle : public WorkflowNode {
public:
    std::string StoryId;
    Callback<> finishAction;  // what the story has held back

    static void StopHandle(Shared<PalaceJobMapStoryHandle>& handle) {
        if (auto ended = std::exchange(handle, nullptr)) ended->Done = true;
    }
};
}  // namespace PalaceEvents
