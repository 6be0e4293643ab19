// A photo of the album, large; it can be saved and shared.
#pragma once
#include "game/ui/VGameDialogBase.h"

class VMainAlbumPictureDetailDialog : public VGameDialogBase {
public:
    void Init(const std::string& picture, const std::string& descId, const std::string& photoId);
    void ShowNewPhotoTip();
    CLICK(OnTakePhoto);

private:
    void Removed() override;

    NODE(Image, imgPhoto);
    NODE(Text, txtDescription);
    NODE(SceneObject, goDescription, newPhotoRoot);
    std::string _photoId;
};
