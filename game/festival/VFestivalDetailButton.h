// The home screen's buttons of the festival that runs, and of the one that is announced: how long until it ends or
// begins, or how far its download is.
#pragma once
#include "game/resources/download/BundleShares.h"
#include "game/runtime/VComponentBase.h"

class VFestivalButton : public VComponentBase {
public:
    CLICK(OnClick, virtual) = 0;

protected:
    void Start() override;
    virtual bool show() = 0;           // sets the icon; false: there is no festival to show
    virtual double secondsLeft() = 0;  // 0: only its pass is for sale; below 0: the button goes

    NODE(Image, imageIcon);

private:
    ON(GameEvents::LoginFinished) { Init(); }
    ON(GameEvents::FestivalStateUpdated) { Init(); }
    ON(GameEvents::FestivalResLoadSuccess) { Init(); }
    ON(UserDataProps::Level) { Init(); }
    void Enabled() override {
        Repeat(0.5, [this] { UpdateCountdown(); });
    }
    void Init();
    void CheckState();
    void UpdateCountdown();

    NODE(Text, timeLable);
    NODE(SceneObject, timeNode, downloadNode);
    NODE(Image, downloadBar);
    BundleShares _download;
};

class VFestivalDetailButton : public VFestivalButton {
public:
    void OnClick() override;

private:
    bool show() override;
    double secondsLeft() override;
};

class VFestivalNoticeButton : public VFestivalButton {
public:
    void OnClick() override;

private:
    bool show() override;
    double secondsLeft() override;
};
