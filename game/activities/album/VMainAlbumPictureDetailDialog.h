// A photo of the album, large. NOT THERE YET: its contents.
#pragma once
#include "game/ui/VGameDialogBase.h"

class VMainAlbumPictureDetailDialog : public VGameDialogBase {
public:
    void Init(const std::string& /*picture*/, const std::string& /*descId*/, const std::string& /*photoId*/) {}
    void ShowNewPhotoTip() {}
};
