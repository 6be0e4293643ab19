// A picture that each festival has of its own. Its image keeps what its template says when there is none.
#pragma once
#include "game/runtime/VComponentBase.h"

class VFestivalImage : public VComponentBase {
public:
    void SetFestivalImage();       // when the festival's bundles are there
    void ForceSetFestivalImage();  // without asking for the bundles

    PROP(std::string, ImageName);

private:
    void Start() override;
    void Removed() override;
    void show();
    bool showPicture();  // false: the festival has none
    void hideWithoutSprite();

    Ref<Image> _image;
    Vector2 _ownSize;
    std::string _festival;
};
