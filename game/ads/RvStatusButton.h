// A button for a video that also tells why there is none now.
#pragma once
#include "game/ads/RvButton.h"

class RvStatusButton : public RvButton {
public:
    using RvStatus = VRvStatus;
    CLICK(OnClicked);

protected:
    struct Texts {
        const char *ok, *loading, *cooldownTip, *loadingTip;
    };
    virtual Texts StatusTexts() const = 0;
    virtual RvStatus CurrentStatus() = 0;  // sets _countdown too
    virtual bool ShowsRootAgain() const { return false; }

    void Start() override;
    bool HasViewsLeft() const;
    RvStatus StatusOfVideo();  // when nothing else is in the way

    RvStatus _rvStatus = RvStatus::Ok;
    int _countdown = 0;

private:
    void UpdateCountdown();
    void UpdateUi();

    NODE(SceneObject, goRoot, goAvailable, goUnavailable);
    OPTIONAL_NODE(SceneObject, goOffline);
    NODE(Text, txtStatus);
};
