/*
 * As the component wakes, each picture named in RawTextures replaces the texture of the part with
 * the same index below the skeleton's body. ReplaceTextures collects the parts and loads the
 * pictures, then ShowTextures puts them on. Both lists stay in the base class, so ShowTextures can
 * run again later without loading anything.
 */
#include "game/resources/images/VRawSkeletonConverter.h"

#include "engine/data/Codec.h"
#include "engine/motion/Skeleton.h"
#include "engine/ui/Image.h"
#include "game/resources/VResourceManagerEx.h"

TYPE_NAME(VRawSkeletonConverter, "VRawSkeletonConverter");
TYPE_NAME(VRawGraphicSkeletonConverter, "VRawGraphicSkeletonConverter");

bool VRawSkeletonConverterBase::ReplaceTextures(const char* failureKey) {
    _skeleton = object->Get<Skeleton>();
    if (!_skeleton) return false;
    _parts = _skeleton->Body()->object->GetBelow<Image>(true);
    // Names beyond the number of parts are ignored, but three names for four parts end here,
    // before anything is loaded.
    if (RawTextures.Count() < _parts.Count()) {
        Log::Error("{0}: the texture count {1} does not match the material count {2}", object->name,
                   RawTextures.Count(), _parts.Count());
        return false;
    }
    for (int i = 0; i < _parts.Count(); ++i) {
        // A failed load still takes its place in the list, which keeps the indices of textures and
        // parts in step.
        _tempTextures.push_back(VResourceManagerEx::LoadTexOrRaw(RawTextures[i]));
        if (!_tempTextures[i]) Send(GameEvents::DebugSetValue::Create(failureKey, "load failed!"));
    }
    ShowTextures();
    _skeleton->Initialize();
    return true;
}

void VRawSkeletonConverterBase::ShowTextures() {
    for (int i = 0; i < _tempTextures.Count(); ++i)
        if (_parts[i]) _parts[i]->texture = _tempTextures[i];
}

void VRawSkeletonConverter::Wake() {
    const bool isComplete = ReplaceTextures("VRawSkeletonConverter");
    if (_skeleton) _skeleton->Body()->object->SetActive(isComplete);
}

void VRawGraphicSkeletonConverter::Wake() { ReplaceTextures("VRawGraphicSkeletonConverter"); }
