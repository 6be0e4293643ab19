// More moves for a video, offered until the first one is made.
#pragma once
#include "game/runtime/VComponentBase.h"

namespace VMatch3 {
class StartVideoOffer : public VComponentBase {
public:
    void CheckRvAvailability();  // and offers it, once
    void Hide() { watchRv->SetActive(false); }

private:
    CLICK(OnWatchRv);
    ON(GameEvents::EraseLevelOperated) { DismissRv(); }
    ON(GameEvents::VGA_ShowRvFail) { DismissRv(); }
    ON(GameEvents::VGA_GameStartRvAddStep) { DismissRv(); }
    void DismissRv();

    NODE(SceneObject, watchRv);
    NODE(Text, rvAddSteps, rvRemainingCount);
    enum class RvStatus { NeverShown, Shown, Dismissed } rvStatus = RvStatus::NeverShown;
};
}  // namespace VMatch3
