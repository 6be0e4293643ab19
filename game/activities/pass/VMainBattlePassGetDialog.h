// Deals out the cards of what the bought pass gives, one for each tap.
#pragma once
#include "game/shop/VMainPurchaseSuccessDialog.h"

class VMainBattlePassGetDialog : public VMainPurchaseSuccessDialog {
public:
    void OnClose() override;
    CLICK(OnClick);

private:
    using Offsets = List<float>;  // where each card comes to rest
    static constexpr float AnimationLength = 0.5f;

    void Start() override;
    void RunAnimation();
    Routine DelayMove(int animationIndex);
    void ShowCard(int index);
    static void LeaveBuyDialog();

    NODES(SceneObject, m_AnimationObjs);
    NODE(SceneObject, energyPlaneAnimation);
    OPTIONAL_NODE(SceneObject, gemGetPlaneAnimation);

    List<Ref<SceneObject>> _cards;
    Offsets _offset;
    int _shownCard = 0;
};
