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
    struct State {
        RvStatus status = RvStatus::Ok;
        int countdown = 0;  // seconds, while it cools down
    };
    virtual Texts StatusTexts() const = 0;
    virtual State CurrentState() = 0;
    // Without this a button that once had no video to offer stays hidden. That is meant for gems.
    virtual bool ShowsRootAgain() const { return false; }

    void Start() override;
    bool HasViewsLeft() const;
    RvStatus StatusOfVideo();  // when nothing else is in the way
    RvStatus ShownStatus() const { return _state.status; }

private:
    void Update();
    void UpdateUi();

    NODE(SceneObject, goRoot, goAvailable, goUnavailable);
    OPTIONAL_NODE(SceneObject, goOffline);
    NODE(Text, txtStatus);
    State _state;
};
