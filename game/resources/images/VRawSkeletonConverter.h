// Converters that give a figure pictures which travel apart from its template. No template has one yet.
#pragma once
#include "engine/core/List.h"
#include "engine/scene/SceneObject.h"

class Image;
class Skeleton;
class Texture;

class VRawSkeletonConverterBase : public Component {
public:
    PROP(List<std::string>, RawTextures);  // one for each part of the body, in the order of the template

protected:
    bool ReplaceTextures(const char* failureKey);  // false, and nothing has changed, when too few are named
    void ShowTextures();
    Ref<Skeleton> _skeleton;

private:
    List<Ref<Image>> _parts;
    List<Shared<Texture>> _tempTextures;
};

// A figure for which too few pictures are named is not seen.
class VRawSkeletonConverter : public VRawSkeletonConverterBase {
private:
    void Wake() override;
};

// A figure of the interface. When too few pictures are named it keeps those of its template.
class VRawGraphicSkeletonConverter : public VRawSkeletonConverterBase {
public:
    void RefreshTexture() { ShowTextures(); }  // nobody calls it yet

private:
    void Wake() override;
};
