// A message with a picture and one button.
//
//   VCommonMessageImageDialog::Show()->SetTitle("TID_UI_TIPS")->SetImage("lock")->SetDesc(text);
#pragma once
#include "game/ui/VGameDialogBase.h"

class VCommonMessageImageDialog : public VGameDialogBase {
    using Self = Ref<VCommonMessageImageDialog>;

public:
    static Self Show();
    Self Reset();
    Self DisableCloseButton();
    // Texts, or ids that begin with "TID_"; an empty one changes nothing.
    Self SetTitle(const std::string& value) { return write(title, value); }
    Self SetDesc(const std::string& value) { return write(desc, value); }
    Self SetButtonText(const std::string& value) { return write(buttonText, value); }
    Self SetImage(const std::string& spritePath, bool isNativeSize = false, float scaleFactor = 1);
    Self SetCloseAction(Callback<> action);  // for the close button and the back key; runs when the dialog has gone
    Self SetDoneAction(Callback<> action);   // for its button; runs at once, and then the dialog closes

    CLICK(OnDone);
    void OnClose() override;

    NODE(Text, title, desc, buttonText);
    NODE(Image, image);
    NODE(SceneObject, closeBtn);

private:
    Self write(const Ref<Text>& label, const std::string& value);
    Callback<> _closeAction, _doneAction;
};
