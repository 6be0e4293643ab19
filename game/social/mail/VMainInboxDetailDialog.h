// A mail that says something: to be read, and to collect what it brings.
#pragma once
#include "game/social/SocialMessages.h"
#include "game/ui/VGameDialogBase.h"
#include "game/ui/rewards/VSimpleRewardItem.h"

class VMainMailPage;

class VMainInboxDetailDialog : public VGameDialogBase {
public:
    void Init(Ref<VMainMailPage> page, const VJson::Mail& mail, bool needUpdate);
    CLICK(OnCollect);
    CLICK(OnDelete);
    CLICK(OnContentClick);
    void OnClose() override;

private:
    std::string GetUrlFromContent() const;

    NODE(Text, titleLabel, messageLabel, buttonText);
    NODE(VSimpleRewardItem, itemTemplate);
    NODE(SceneObject, itemRoot, oneButtonGo, twoButtonGo, linkButton);
    Ref<VMainMailPage> _page;
    VJson::Mail _mail;
    bool _needUpdate = false, markRead = false;
};
