// Asks for the player's name and identity number.
#pragma once
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/InputField.h"
#include "game/ui/VGameDialogBase.h"

// One of the dialog's two looks.
class VMainRealNameTipsUi : public VComponentBase {
public:
    void UpdateUi();
    void OnClickCheckRealName(const std::string& slot);
    void ShowTips(const std::string& textId, Callback<> onComplete = {});  // in place of a tip that is still shown
    NODE(InputField, nameInputField, cardInputField);

private:
    void Wake() override;
    void OnChecked(bool isJudged);  // by the service, whatever it found: its result has a dialog of its own

    NODE(Text, titleText, descText, loginBtnText, tipsText);
    NODE(Button, loginBtn, checkBtn);
    NODE(SceneObject, tipGo);
    NODE(CanvasGroup, canvasGroup);
    PROP(std::string, TipAnimOpen) = "form_tips_open";
    PROP(std::string, TipAnimClose) = "form_tips_close";
};

class VMainRealNameTipsDialog : public VGameDialogBase {
public:
    static constexpr const char* TemplateName = "Main_Real_Name_Tips_Dialog";
    enum class RealNameTipType { Force };

    // Whoever pushes the dialog also sees to isTopUi.
    void Init(RealNameTipType tipType, bool isTopUi, const std::string& slot);
    RealNameTipType TipType() const { return _tipType; }
    Ref<VMainRealNameTipsUi> GetCurTipUi() const {
        return appStyleUi->object->ActiveItself() ? appStyleUi : gameStyleUi;
    }
    CLICK(OnClickCheckRealName) { GetCurTipUi()->OnClickCheckRealName(_slot); }
    CLICK(OnClickLogin);
    void OnClose() override;

private:
    NODE(VMainRealNameTipsUi, appStyleUi, gameStyleUi);
    RealNameTipType _tipType{};
    std::string _slot;  // for analytics: what has opened the dialog
};
