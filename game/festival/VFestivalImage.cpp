#include "game/festival/VFestivalImage.h"

#include "game/festival/VFestivalHelper.h"
#include "game/resources/VResourceManagerEx.h"

TYPE_NAME(VFestivalImage, "VFestivalImage");

void VFestivalImage::Start() {
    _image = object->Get<Image>();
    _festival = VFestivalHelper::FestivalArtForPlayer();
    if (!_image) return;
    _ownSize = _image->Rectangle().size;
    show();
    Listen<GameEvents::FestivalStateUpdated>([this](auto&) {  // the home outlives a festival
        if (const std::string now = VFestivalHelper::FestivalArtForPlayer(); std::exchange(_festival, now) == now)
            return;
        _image->overrideSprite = "";
        _image->Rectangle().size = _ownSize;
        object->SetActive(true);
        show();
    });
}

void VFestivalImage::show() {
    if (_festival.empty())
        hideWithoutSprite();
    else
        SetFestivalImage();
}

void VFestivalImage::Removed() {
    if (_image) VResourceManagerEx::DestroyRawImageTexture(_image);
}

void VFestivalImage::hideWithoutSprite() {
    if (_image->sprite.empty()) object->SetActive(false);
}

void VFestivalImage::SetFestivalImage() {
    if (!VFestivalHelper::IsResourceLoaded() || !showPicture()) hideWithoutSprite();
}

void VFestivalImage::ForceSetFestivalImage() {
    if (showPicture()) return;
    if (_image->sprite.empty()) Log::Info("<FestivalImage> ImageNotFound, HIDE!");
    hideWithoutSprite();
}

bool VFestivalImage::showPicture() {
    const std::string path = "Festival/" + _festival + "/UI/" + ImageName + "_" + _festival;
    std::string sprite = VResourceManager::CreateSync<Sprite>(path);
    if (sprite.empty()) sprite = VResourceManagerEx::LoadImageOrRaw(path);
    if (sprite.empty()) {
        Log::Info(Format("Festvial Image could not be found: {0}, {1}, {2}", _festival, object->name, ImageName));
        return false;
    }
    object->SetActive(true);
    _image->overrideSprite = sprite;
    _image->SetNativeSize();
    return true;
}
