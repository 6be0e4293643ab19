// Pictures that travel apart from the templates that show them. A template names the picture as it was drawn; these
// find its file at run time, and free it with their object. No template has one yet.
#pragma once
#include "engine/ui/Image.h"
#include "game/runtime/VComponentBase.h"

class SpriteRenderer;

class VRawImageConverter : public Component {
public:
    static constexpr int SIMPLE = 0;  // all other kinds of images are stretched

    PROP(std::string, originalPath);  // "Assets/Textures/webp/sofa.png"
    PROP(int, originalType) = SIMPLE;
    PROP(List<float>, originalBorder);  // left, bottom, right, top: pixels that keep their size when it is stretched
    PROP(bool, useCache) = false;       // shares the picture with all who name the same path, for good
    Signal<> ImageLoadedEvent;          // after each attempt

    void ForceAssign();  // while nothing is shown
    void ReleaseTex();

private:
    void Wake() override { ForceAssign(); }
    void Start() override { ForceAssign(); }  // for a path that was set after its Wake
    void Removed() override { ReleaseTex(); }
    std::string LoadSprite() const;

    Ref<Image> _image;
    std::string _sprite;
};

// Beside a converter: its picture is the festival's own.
class VRawImageFestivalTag : public Component {
public:
    PROP(std::string, festivalId);
};

// Beside a festival's tag: what the journey has for that festival goes first.
class VRawImageJourneyTag : public Component {
public:
    PROP(std::string, journeyTag);
};

class VRawSpriteConverter : public VComponentBase {
public:
    PROP(std::string, originalPath);
    PROP(bool, useCache) = false;
    Signal<> SpriteLoadedEvent;

    void Assign();  // at its start, unless somebody needs the picture sooner

private:
    void Start() override { Assign(); }
    void Removed() override;

    Ref<SpriteRenderer> _renderer;
    std::string _sprite;
};
