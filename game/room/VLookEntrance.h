// How a new look enters the place of a furniture group: its art says of what kind it is, and so whether it bounces,
// unrolls over the look before it, or moves by an animation of its own.
#pragma once
#include "game/room/VFurnitureEffectType.h"
#include "game/room/VFurnitureGroupPart.h"

class VLookEntrance : public VFurnitureGroupPart {
public:
    void Play(VFurnitureEntrance entrance);                                  // of the art that was just placed
    void RecordLastFurniture(int furnitureId) { _lastFurId = furnitureId; }  // the look before it
    void ResetLastFurId() { _lastFurId = 0; }

private:
    using ArtEffect = VFurEffectType;

    void PlayAppearFx(VFurnitureEntrance entrance);
    void PlayFirstTimeFx();
    void PlaySwitchAnim();
    void PlayFirstTimeAnim();
    void PlayUnfoldAnim(ArtEffect type);
    void PlayUnfoldAnimForSpecificTransform(const Ref<SceneObject>& art, ArtEffect type);
    void UnrollOverPrevious(const Ref<SceneObject>& art, ArtEffect type);
    static Routine WhenPainted(Action then);
    void Unroll(const Ref<SceneObject>& art, ArtEffect type);
    void PlayOwnAnimation(const Ref<SceneObject>& art);
    Ref<SceneObject> ShowAppearEffect(const Ref<SceneObject>& art, ArtEffect type);

    int _lastFurId = 0;
};
