// The home screen's ways to the clubs: into them, or to a preview before they open.
#pragma once
#include "game/runtime/VComponentBase.h"

class VUpdateTask;

// Shows how far the clubs' bundle is, and opens something once it is here.
class VBrandButtonBase : public VComponentBase {
public:
    CLICK(OnClick);

protected:
    NODE(SceneObject, ProgressNode);
    NODE(Image, ProgressBar);
    void Start() override;
    virtual void CheckState();
    virtual void Open() = 0;

private:
    void ResourceCallback(const Shared<VUpdateTask>& task);
};

class VBrandButton : public VBrandButtonBase {
protected:
    NODE(SceneObject, GoRedPoint, GoFirstJoinGift, GoUnRead);
    NODE(Text, TxtUnreadCount, JoinRewardLabel);

private:
    ON(BrandEvents::BrandStateUpdate) { CheckState(); }
    ON(BrandEvents::BrandRefreshUnreadMsg) { CheckState(); }
    void CheckState() override;
    void Open() override { Send(BrandEvents::TryOpenBrandDialog::Open()); }
};

class VBrandNoticeButton : public VBrandButtonBase {
protected:
    NODE(SceneObject, RewardNode);
    NODE(Text, JoinRewardLabel);

private:
    ON(UserDataProps::Level) { CheckState(); }
    void CheckState() override;
    void Open() override { Send<BrandEvents::TryOpenBrandPreviewDialog>(); }
};
