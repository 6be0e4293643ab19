// Shows how full the piggy bank is, and sells it. It takes no input until its bar has risen.
#pragma once
#include "game/tables/defs/VTableBank.h"
#include "game/ui/VGameDialogBase.h"

// A mark on the bar: the amount from which the bank is sold, or at which it is full.
class VBankLimitMark : public VComponentBase {
public:
    void Place(int amount, float x);
    void SetDone(bool isDone);

private:
    NODE(Text, pointNum);
    NODE(SceneObject, doneObj, contentObj);
};

class VMainBankPackageDialog : public VGameDialogBase {
public:
    static constexpr const char* Name = "Main_Bank_Package_Dialog";
    static Ref<VGameDialogBase> Show();
    void OnClose() override;
    void ComeBack();  // after the help

private:
    CLICK(OnClickBuy);
    CLICK(OnClickGo);
    CLICK(OnClickHelp);
    ON(GameEvents::IAP_PurchaseVerified) { OnClose(); }

    void Start() override;
    void OnAppearFinished() override;
    void ShowBar(int lastShown);
    void ShowButtons();
    void ShowFull();
    void Describe();
    void UpdateCountDownUi();
    void UpdateButtonBlockRaycast(bool takesInput);

    Routine Rise(int lastShown);
    Routine FillBar(float seconds, float (*wayAt)(float share));
    Routine PassMinimum();
    Routine ReachMark(Ref<VBankLimitMark> mark);
    Routine Play(Ref<SceneObject> node, std::string clip);

    NODE(Text, countDownText, descText, discountText, buyText, currencyText);
    NODE(SceneObject, countdownRoot, discountObj, buttonGo, buttonBuy, currencyDecorateObj, decor, allComponentBase);
    NODE(Rect, progressTransform);
    NODE(Image, progressImage, itemIcon);
    NODES(VBankLimitMark, pointObjs);  // of the minimum, of the maximum

    Row<VTableBank::Entry> _bank;
    ProductOffer _product;
    int _saved = 0;
    bool _hasAppeared = false, _takesInput = true;
};

class VMainBankHelpDialog : public VGameDialogBase {
public:
    static constexpr const char* Name = "Main_Bank_Help_Dialog";
    void OnClose() override;

private:
    void Wake() override { SetIgnoreMask(true); }
    void Start() override;
    NODE(Text, titleText, descText);
};
