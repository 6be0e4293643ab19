#include "game/ui/VCommonMessageImageDialog.h"

#include "game/resources/VResourceManager.h"
#include "game/ui/VUIManager.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VCommonMessageImageDialog, "Common_Message_Image_Dialog");

using ImageDialog = Ref<VCommonMessageImageDialog>;

ImageDialog VCommonMessageImageDialog::Show() {
    return VUIManager::PushDialog<VCommonMessageImageDialog>("Common_Message_Image_Dialog")->Reset();
}

ImageDialog VCommonMessageImageDialog::Reset() {
    for (auto& label : {title, desc, buttonText})
        if (label) VLocalizeLabel::SetPlainText(label, "");
    if (image) image->overrideSprite.clear();
    _closeAction = _doneAction = nullptr;
    return this;
}

ImageDialog VCommonMessageImageDialog::DisableCloseButton() {
    if (closeBtn) closeBtn->SetActive(false);
    return this;
}

ImageDialog VCommonMessageImageDialog::write(const Ref<Text>& label, const std::string& value) {
    if (!label || value.empty()) return this;
    if (value.starts_with("TID_"))
        VLocalizeLabel::SetText(label, value);
    else
        VLocalizeLabel::SetPlainText(label, value);
    return this;
}

ImageDialog VCommonMessageImageDialog::SetImage(const std::string& spritePath, bool isNativeSize, float scaleFactor) {
    std::string sprite = VResourceManager::CreateSync<Sprite>(spritePath);
    if (!image || sprite.empty()) return this;
    image->overrideSprite = sprite;
    if (isNativeSize) image->SetNativeSize();
    image->object->scale = {scaleFactor, scaleFactor, scaleFactor};
    return this;
}

ImageDialog VCommonMessageImageDialog::SetCloseAction(Callback<> action) {
    _closeAction = std::move(action);
    return this;
}

ImageDialog VCommonMessageImageDialog::SetDoneAction(Callback<> action) {
    _doneAction = std::move(action);
    return this;
}

void VCommonMessageImageDialog::OnDone() {
    _doneAction();
    VUIManager::PopDialog(this);
}

void VCommonMessageImageDialog::OnClose() { VUIManager::PopDialog(this, _closeAction); }
