// What a touch on the board does: the chooser of layers and elements above it, and the touches themselves.
#pragma once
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
    void Clear();  // for another level; the layer and the elements that are chosen stay
    void Draw();
    void OnTouch(VCoordinate co);

    int selectedDropIndex = 0;  // the generator that a touch places
    void UpdateDrop();          // shows what the selected generator drops now, wherever it stands

    GuiList<Editor_Layer> layerMenu;
    GuiList<Editor_Element_Group> groupMenu;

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
    void SetDrop(VCoordinate co);

    VEditorEraseMapController& Controller() const;
    VEditorEraseDialog& _editor;
    Gui& _gui;
    float _guiMenuRectHeight = 0;  // the band that the menus take from the board

    // ---- what is chosen ----
    Dict<Editor_Layer, Elements> _layerElements;  // of the layers that have just a list
    Dict<Editor_Element_Group, Elements> _groupElements;
    GuiList<WeightMenu> _weightMenu;
    GuiList<Editor_Other_Layer> _otherMenu;
    std::array<Elements, 6> _rainbowCakeMenus;  // a colour for each of its places
    GuiList<int> _colorMenu;                    // of a colour box
    GuiList<std::string> _packingBoxMenu;
    GuiList<PhoneMenu> _phoneMenu;
    int _phoneLine = 0;
    std::string _prePhoneLine;  // the line that must be gone first, as typed
    int _dishCount = 4;
    int _limitRandomNormal = 6;  // how many colours
    int _wormHole = 1;           // 0 deletes
    int _wormHoleEnd = 0;        // 0 is the entrance, 1 the exit
    bool _addIntroCell = false;
    bool _addPlanePresetTargetCell = true;
};
}  // namespace VMatch3Editor
