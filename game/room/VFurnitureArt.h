// What stands in the place of a furniture group: the art of a look, with add-ons under roots of their own. An art is a
// template with a child "image", and perhaps "shadow", "fx" and "click".
#pragma once
#include "game/room/VFurnitureEffectType.h"
#include "game/room/VFurnitureGroupPart.h"

class VFurnitureArt : public VFurnitureGroupPart {
public:
    using Furniture = VFurnitureGroupView::Furniture;

    void Show(const std::string& path, const List<std::string>& addOns, VFurnitureEntrance entrance);  // "": nothing
    const std::string& Path() const { return _curFurnitureName; }
    bool HasAddOns() const { return !_curAddOns.empty(); }
    Ref<Image> Picture() const { return _furnitureImage; }  // none while nothing is shown
    List<Ref<Image>> Pictures() const;                      // with those of the add-ons
    Ref<SceneObject> Main() const;
    List<Ref<SceneObject>> MainAndAddOns() const;
    Ref<SceneObject> PutBehind(Furniture furniture);

    // Where the look will stand; none when its art names a place of its own.
    std::optional<Box> AreaOfLook(Furniture furniture, const Ref<SceneObject>& parent) const;
    void PaintLooksAhead() const;

private:
    void Wake() override;
    void ClearAddOns();
    void ClearArt();
    void PlaceMainArt(const Ref<SceneObject>& art, VFurnitureEntrance entrance);
    void PlaceAddOn(const Ref<SceneObject>& art, int index, VFurnitureEntrance entrance);
    Ref<Image> ChangeTemplate(const Ref<SceneObject>& art, const Ref<SceneObject>& root);
    bool WaitsForItsShow(const Ref<SceneObject>& art) const;
    void MoveGroupTo(Vector3 position);
    void MakeTappable(const Ref<SceneObject>& art, const Ref<SceneObject>& picture);
    void RefreshMaskNextFrame();
    void RefreshFurnitureMask(const Ref<SceneObject>& root);

    Ref<SceneObject> _furnitureTrans;
    std::string _curFurnitureName;
    List<std::string> _curAddOns;
    Ref<Image> _furnitureImage;
    List<Ref<Image>> _addOnsImages;
    int _changes = 0;  // what is loaded for an earlier one is dropped
};
