// A page of the year in review. Which labels and pictures it has is up to its template.
#pragma once
#include "game/runtime/VComponentBase.h"
#include "game/ui/text/VLocalizeLabel.h"

class VMainReviewPage : public VComponentBase {
public:
    // A label without an id hides; one that the page lacks is left out.
    void SetText(int index, const std::string& content, const List<FormatArg>& args = {});
    void SetButtonCallback(int index, Callback<> callback);
    void SetImg(int index, const std::string& sprite);
    Ref<SceneObject> GetGo(int index) const;

private:
    NODES(Text, TxtDesc);
    NODES(Button, BtnList);
    NODES(Image, ImgList);
    NODES(SceneObject, GoList);
};
