// Gems for a video: a dialog offers them first, and another shows what was paid.
#pragma once
#include "game/ads/RvTypeBase.h"

class RvTypeGem : public RvTypeBase {
public:
    using RvTypeBase::RvTypeBase;
    int GetRewardNumber() const override;
    int GetMaxCount() const override;
    int GetRemainingCount() const override;
    bool CanIncreaseCount() const override;

    void HandlePreShowRv(const VRvExtra& extra) override;
    void HandlePreReward(ActiveRvInfo& video) override;
    void HandleReward(ActiveRvInfo& video, bool watchAgain) override;

private:
    static constexpr const char* KEY_AUTO_SHOW_NEXT = "val.rtg.auto.show.next";
    static bool autoShowNext() { return Preferences.GetString(KEY_AUTO_SHOW_NEXT) == "True"; }  // once set, it stays
    void ShowUnasked(bool fromClickIcon, bool watchAgain) const;
};
