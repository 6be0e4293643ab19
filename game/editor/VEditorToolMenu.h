// What a touch on the board does: the chooser of layers and elements above it, and the touches themselves.
#pragma once
#include "engine/core/Number.h"
#include "game/editor/VEditorUIBuilder.h"

class Gui;

namespace VMatch3Editor {
class VEditorEraseDialog;
class VEditorEraseMapController;

class VEditorToolMenu {
public:
    using Elements = GuiList<VElementName>;
    MEMBER_ENUM(WeightMenu, Booster, Cell, Collection, GiftBox, Intro, Plane_Target)
    MEMBER_ENUM(Editor_Other_Layer, Gen, RemoveGen, CollectionGen, RemoveCollectionGen, CollectPoint,
                RemoveCollectPoint, Top, Bottom, Left, Right, Remove)

    explicit VEditorToolMenu(VEditorEraseDialog& editor);
    void Clear();  // for another level
    void Draw();
    void OnTouch(VCoordinate co);

    // Generators are set with the elements that they drop.
    int selectedDropIndex = 0;
    void SetDrop(VCoordinate co);
    void UpdateDrop();  // wherever the selected one stands

    // ---- what is chosen ----
    GuiList<Editor_Layer> layerMenu;
    Dict<Editor_Layer, Elements> layerElements;  // of the layers that have just a list
    GuiList<Editor_Element_Group> groupMenu;
    Dict<Editor_Element_Group, Elements> groupElements;
    GuiList<WeightMenu> weightMenu;
    GuiList<Editor_Other_Layer> otherMenu;
    std::array<Elements, 6> rainbowCakeMenus;  // a colour for each of its places
    GuiList<int> colorMenu;                    // of a colour box
    GuiList<std::string> packingBoxMenu;
    GuiList<PhoneMenu> phoneMenu;
    int phoneLine = 0;
    std::string prePhoneLine;  // the line that must be gone first, as typed
    int dishCount = 4;
    int limitRandomNormal = 6;  // how many colours
    int wormHole = 1;           // 0 deletes
    int wormHoleEnd = 0;        // the entrance, or the exit
    bool addIntroCell = false;
    bool addPlanePresetTargetCell = true;

private:
    void DrawMainMenu();
    void DrawDifficultyButton();
    void DrawLayers();
    void ElementGroup();
    void DrawGroup(Editor_Element_Group group);
    void DrawPhone();
    void DrawLimitedRandomNormal();
    void GUIWormHole();
    void DrawWeights();
    void GUIItemGen(EditorItemBooster& weights);
    void DisplayWeights() const;

    bool IsCovered(VCoordinate co) const;
    void OnTouchLayer(Editor_Layer layer, VCoordinate co);
    void OnTouchObjGroup(VCoordinate co);
    void OnTouchColorBox(VCoordinate co);
    void OnTouchPhone(VCoordinate co);
    void OnTouchPackingBox(VCoordinate co);
    void OnTouchWormHole(VCoordinate co);
    void OnTouchWeight(VCoordinate co);
    void OnTouchBamboo();
    void OnTouchButtonChain(VCoordinate co);
    void OnTouchOther(VCoordinate co);

    VEditorEraseMapController& Map() const;
    VEditorEraseDialog& _editor;
    Gui& _gui;
    float _guiMenuRectHeight = 0;  // the band that the menus take from the board
};
}  // namespace VMatch3Editor
