// Offers a video, and shows what it pays. So far only those for gems are offered in this way.
#pragma once
#include "game/ui/VGameDialogBase.h"

class VMainVideoDialog : public VGameDialogBase {
public:
    // The "price" is what the video pays.
    void init(VRvType rvType, const std::string& priceIconSprite, int priceNumber, bool showCheckBox, VRvExtra extra,
              const std::string& btnStr);
    void SetManuallyCloseCallback(Callback<> callback) { _closeCallback = std::move(callback); }

    CLICK(onWatch);
    CLICK(onCheck);
    CLICK(OnNoIAPTipClick);
    void OnClose() override;
    void OnBackKey() override { OnClose(); }

private:
    VRvExtra GetExtra() const;

    NODE(Text, uiTitle, uiDesc, uiPriceNumber, btnText);
    NODE(Image, uiPriceIcon);
    NODE(SceneObject, uiCheckBoxRoot, uiCheck, uiSmallIcon, goNoIapTip);
    VRvType m_rvType{};
    bool m_checked = true;  // from now on without this dialog
    VRvExtra m_extra;
    int m_rewardNumber = 0;
    Callback<> _closeCallback;
};
