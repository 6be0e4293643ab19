// The wheel of a festival's piece of furniture: that is its main reward. Some spins are free, then each needs a video.
#pragma once
#include "game/activities/wheels/VBaseWheelDialog.h"

class VMainLuckyWheelDialog : public VBaseWheelDialog {
public:
    MEMBER_ENUM(BtnState, Node, Free, LeftCd, Video)

    void Init(FindWheel findWheel, Callback<> closeCallback);  // called when the dialog is gone, however it closed
    void OnClickSpin() override;

private:
    std::string ActivityTag() const override { return ""; }  // a festival is no timed event
    void RefreshButtons() override;                          // a button of another kind comes when the old one has gone
    void ShowButton();
    void EndOfShow() override;
    void Enabled() override;
    ON(GameEvents::FestivalEnd) { _isOver = true; }
    BtnState PresentState() const;
    void Spin(Price price);
    void WatchVideo();

    NODE(Text, buttonDescText, buttonDescGrayText);
    NODE(SceneObject, btnParentAnim, spinButton, btnGray, videoNormalIcon);
    BtnState _btnState = BtnState::Node;  // the one on screen; Node: none yet
    bool _isOver = false;
};
