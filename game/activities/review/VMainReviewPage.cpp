#include "game/activities/review/VMainReviewPage.h"

TYPE_NAME(VMainReviewPage, "VMainReviewPage");

void VMainReviewPage::SetText(int index, const std::string& content, const List<FormatArg>& args) {
    if (index < 0 || index >= TxtDesc.Count()) return;
    TxtDesc[index]->object->SetActive(!content.empty());
    if (!content.empty()) VLocalizeLabel::SetText(TxtDesc[index], content, args);
}

void VMainReviewPage::SetButtonCallback(int index, Callback<> callback) {
    if (index < 0 || index >= BtnList.Count()) return;
    BtnList[index]->onClick.Clear();
    BtnList[index]->onClick += std::move(callback);
}

void VMainReviewPage::SetImg(int index, const std::string& sprite) {
    if (index >= 0 && index < ImgList.Count()) ImgList[index]->sprite = sprite;
}

Ref<SceneObject> VMainReviewPage::GetGo(int index) const {
    return index >= 0 && index < GoList.Count() ? GoList[index] : nullptr;
}
