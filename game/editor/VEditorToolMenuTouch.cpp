// What a touch of the board changes, with the tool that is chosen.
#include "engine/host/Input.h"
#include "engine/view/Screen.h"
#include "game/board/VEraseInputBoard.h"
#include "game/editor/VEditorEraseDialog.h"
#include "game/editor/VEditorEraseMapBoard.h"
#include "game/editor/VEditorSidePanels.h"
#include "game/editor/VEditorToolMenu.h"
#include "game/match3/model/VEraseElementKinds.h"

namespace VMatch3Editor {
using enum VElementName;

// Hands the touch to the layer picked in layerMenu. A cell that lies under a menu or panel is left
// alone, so a click meant for the interface does not also edit the board behind it.
void VEditorToolMenu::OnTouch(VCoordinate co) {
    if (!IsCovered(co)) OnTouchLayer(layerMenu.GetId(), co);
}

// The menus above the board and the panels beside it may lie over some of its cells.
bool VEditorToolMenu::IsCovered(VCoordinate co) const {
    // The test uses the screen position of the cell, not that of the finger.
    const Vector2 at = Screen::FromWorld(Controller().eraseMapBoard()->Coordinate2WordPos(co));
    // Subtracting from the height gives the distance from the top edge. With a height of 1000 and
    // a menu of 200, a cell at y 850 is 150 from the top and covered, while one at exactly 800 is
    // not.
    return Screen::height - at.y < _guiMenuRectHeight || _editor.SidePanels().Covered().Contains(at);
}

// Needed for removal alone, as EMPTY does not tell which layer to clear. A layer without a case
// here falls back to OBJECT, so a new editor layer with a delete entry needs its own line.
static VElementLayer boardLayer(Editor_Layer layer) {
    switch (layer) {
        case Editor_Layer::Sand: return VElementLayer::SAND;
        case Editor_Layer::Bear: return VElementLayer::BEAR;
        case Editor_Layer::Cirrus: return VElementLayer::CIRRUS;
        case Editor_Layer::Jelly: return VElementLayer::JELLY;
        case Editor_Layer::Ice: return VElementLayer::ICE;
        case Editor_Layer::Wood: return VElementLayer::WOOD;
        case Editor_Layer::Bubble: return VElementLayer::BUBBLE;
        case Editor_Layer::SpiderNet: return VElementLayer::SPIDER_NET;
        default: return VElementLayer::OBJECT;
    }
}

// Of these elements the menu's value is the parameter; others have none, whatever stands in their menu.
static bool hasParameter(VElementName name) { return name == BEAR || name == PUDDING; }

// Six layers have handlers of their own because they need more than an element name. The others
// leave the switch and share the code below it, which removes or sets what their menu has chosen.
void VEditorToolMenu::OnTouchLayer(Editor_Layer layer, VCoordinate co) {
    switch (layer) {
        case Editor_Layer::Object: return OnTouchObjGroup(co);
        case Editor_Layer::WormHole: return OnTouchWormHole(co);
        case Editor_Layer::Weight: return OnTouchWeight(co);
        case Editor_Layer::Bamboo: return OnTouchBamboo();
        case Editor_Layer::Button: return OnTouchButtonChain(co);
        case Editor_Layer::Other: return OnTouchOther(co);
        default: break;
    }
    const Elements& menu = _layerElements.At(layer);
    const VElementName name = menu.GetId();
    if (name == EMPTY) return Controller().RemoveElement(boardLayer(layer), co);
    // The value is filtered by hasParameter. With the entries of BuildIceMenu, the third pudding
    // passes "3", while FRUIT passes an empty string although its entry holds "6".
    Controller().SetElement(co, name, hasParameter(name) ? menu.GetValue(menu.currentIndex) : "");
    if (name == GLASS1 || name == GLASS2 || name == GLASS3) Controller().FixGlassAlpha();
}

// ---- elements ----
void VEditorToolMenu::OnTouchObjGroup(VCoordinate co) {
    using enum Editor_Element_Group;
    // Groups with settings besides the chosen element have a case here; the rest end in the
    // default.
    const Editor_Element_Group group = groupMenu.GetId();
    switch (group) {
        // Each cake menu adds the index of its choice, in the order of the menus, so indexes 1, 0
        // and 4 give "104". This can be read back only while each index has one digit.
        case RainBowCake: {
            std::string colors;
            for (const Elements& menu : _rainbowCakeMenus) colors += std::to_string(menu.currentIndex);
            return Controller().SetElement(co, RAINBOW_CAKE, colors);
        }
        case ColorBox: return OnTouchColorBox(co);
        case Dish: return Controller().SetElement(co, _groupElements[group].GetId(), std::to_string(_dishCount));
        case CardBag:  // level files have its parameter, which no rule reads
            return Controller().SetElement(co, _groupElements[group].GetId(), "3");
        case LimitRandomNormal:
            return Controller().SetElement(co, LIMIT_RANDOM_NORMAL, std::to_string(_limitRandomNormal));
        case Phone: return OnTouchPhone(co);
        case PackingBox: return OnTouchPackingBox(co);
        // EMPTY gets no special treatment here: the delete entries of groups such as the jewelry
        // box reach SetElement as an element name, not RemoveElement.
        default: return Controller().SetElement(co, _groupElements.At(group).GetId());
    }
}

void VEditorToolMenu::OnTouchColorBox(VCoordinate co) {
    const VElementName name = _groupElements[Editor_Element_Group::ColorBox].GetId();
    if (name == EMPTY) return Controller().RemoveElement(VElementLayer::WOOD, co);  // where colour boxes lie
    // The loop does not stop at the first hit, so the last selected item wins: with ids 1 and 4
    // selected the colour is "4". With none selected it stays empty.
    std::string color;
    for (const auto& item : _colorMenu.items)
        if (item.selected) color = std::to_string(item.id);
    Controller().SetElement(co, name, color);
}

void VEditorToolMenu::OnTouchPhone(VCoordinate co) {
    if (_phoneMenu.GetId() == PhoneMenu::Remove) {
        Controller().SetElement(co, EMPTY);
    } else {
        Controller().SetElement(co, PHONE);
        // The element is fetched after SetElement, since only then can the phone be on the board.
        // The cast gives null for an empty cell or another kind of element, and the set-up is then
        // skipped.
        VEraseElement* element = _editor.Map().GetElement(co, VElementLayer::OBJECT);
        if (auto* phone = dynamic_cast<VErasePhoneElement*>(element))
            phone->InitForEditor(_phoneLine, static_cast<float>(Clock::realTime));
    }
    // Runs after both branches, so it comes after the removal as well as after the set-up of a new
    // phone.
    Controller().UpdatePhone();
}

// The menu's ids are text of two kinds, told apart by length: one character is a colour, anything
// longer must be the name of an element. The delete entry is such a name too, so EMPTY goes
// through SetPackingBox.
void VEditorToolMenu::OnTouchPackingBox(VCoordinate co) {
    const std::string& id = _packingBoxMenu.GetId();
    if (id.size() == 1) return Controller().SetPackingBoxColor(co, id);  // the menu offers no colours so far
    const auto name = ParseEnum<VElementName>(id);
    if (!name) throw Error("there is no element " + id);
    Controller().SetPackingBox(co, *name, "0");
}

// ---- what is no element ----
// A worm hole has one entrance and one exit: setting either again moves it.
void VEditorToolMenu::OnTouchWormHole(VCoordinate co) {
    // A reference, so the changes below go straight into the editor's settings, in step with the
    // calls that change the board.
    auto& wormHoles = _editor.settings.wormHoles;
    // Holes are numbered from 1 in the menu and from 0 in the settings: 3 means index 2. Zero or
    // less means erasing.
    if (_wormHole > 0) {
        const int index = _wormHole - 1;
        VCoordinate& end = wormHoles[static_cast<size_t>(index)][static_cast<size_t>(_wormHoleEnd)];
        // The old cell must be cleared before the end is overwritten, as its position is stored
        // nowhere else here. A negative coordinate marks an end that has not been placed yet.
        if (end.x >= 0 && end.y >= 0) Controller().RemoveWormHole(end);
        end = co;
        return Controller().AddWormHole(co, _wormHoleEnd == 0, index);
    }
    // Erasing looks through all ends without stopping, so several ends on one cell all go. The
    // other end of a hole keeps its place.
    for (auto& ends : wormHoles)
        for (VCoordinate& end : ends) {
            if (end != co) continue;
            end = VCoordinate::invalid;
            // Takes co and not end, which no longer holds the cell.
            Controller().RemoveWormHole(co);
        }
}

void VEditorToolMenu::OnTouchWeight(VCoordinate co) {
    const VEditorLevelSettings& settings = _editor.settings;
    // The first four kinds take their type from what is selected in the level settings; the last
    // two take a flag of this menu.
    switch (_weightMenu.GetId()) {
        case WeightMenu::Booster: return Controller().SetItemBoosterType(co, settings.itemBoosterMenu.selectedIndex);
        case WeightMenu::Cell: return Controller().SetCellWeightType(co, settings.cellWeightMenu.selectedIndex);
        case WeightMenu::Collection:
            return Controller().SetCollectionWeightType(co, settings.collectionWeightMenu.selectedIndex);
        case WeightMenu::GiftBox:
            return Controller().SetGiftBoxWeightType(co, settings.giftBoxWeightMenu.selectedIndex);
        case WeightMenu::Intro: return Controller().SetIntroCell(co, _addIntroCell);
        case WeightMenu::Plane_Target: return Controller().SetPlaneTargetCell(co, _addPlanePresetTargetCell);
    }
}

// Walls stand between cells: on the line that the finger is near to, unless that is a corner.
void VEditorToolMenu::OnTouchBamboo() {
    // The cell alone does not tell which of its sides is meant, so the position is read again with
    // fractions.
    const Vector2 at = Controller().eraseMapBoard()->input()->GetTouchCoordinateFloat(Input::pointer);
    const Vector2 cell{std::trunc(at.x), std::trunc(at.y)};
    // A quarter of the cell on either side counts as near the line; the half between them does
    // not.
    auto isNearLine = [](float inCell) { return inCell < 0.25f || inCell > 0.75f; };
    const bool isVertical = isNearLine(at.x - cell.x);
    const bool isHorizontal = isNearLine(at.y - cell.y);
    // Equal flags mean a corner, where both are true, or the middle of the cell, where both are
    // false. Neither names a single wall.
    if (isVertical == isHorizontal) return;
    // The coordinate across the wall is rounded and the one along it is cut. A touch at (3.9, 5.5)
    // gives the vertical wall (4, 5), and so does (4.1, 5.5) from the other side of the line. A
    // touch at (3.5, 5.1) gives the horizontal wall (3, 5).
    const VCoordinate wall{isVertical ? RoundToInt(at.x) : ToInt(cell.x),
                           isHorizontal ? RoundToInt(at.y) : ToInt(cell.y)};
    if (_layerElements[Editor_Layer::Bamboo].GetId() == NULL_)
        Controller().RemoveBamboo(wall, isHorizontal);
    else
        Controller().SetBamboo(wall, isHorizontal);
}

void VEditorToolMenu::OnTouchButtonChain(VCoordinate co) {
    constexpr int chain = 0;
    // As BuildButtonChainMenue numbers them, after the five levels of a button.
    enum Operation { LinkRight = 6, LinkUp, UnlinkLeft, UnlinkDown, RemoveAll };
    const Elements& menu = _layerElements[Editor_Layer::Button];
    // Must come before the parsing, as the delete entry of this menu has no number as its value.
    if (menu.GetId() == EMPTY) return Controller().RemoveButtonChain(co, chain);
    const int value = ParseInt(menu.GetValue(menu.currentIndex));
    // The value decides and not the id, because entries share ids: BUTTON_CHAIN_CONNECTION_H
    // stands for both "6" and "8", and BUTTON_CHAIN_1 for both "1" and "10".
    switch (value) {
        case LinkRight: return Controller().SetButtonChainConnection(co, false, chain);
        case LinkUp: return Controller().SetButtonChainConnection(co, true, chain);
        case UnlinkLeft: return Controller().RemoveButtonChainConnection(co, VDirection::LEFT);
        case UnlinkDown: return Controller().RemoveButtonChainConnection(co, VDirection::BOTTOM);
        case RemoveAll: return Controller().RemoveAllConnectedButton(co, chain);
        default: break;
    }
    // Levels 1 to 5 arrive here. The button is placed first and then entered in the chain with its
    // level.
    Controller().SetElement(co, menu.GetId());
    Controller().SetButtonChain(co, chain, value);
}

void VEditorToolMenu::OnTouchOther(VCoordinate co) {
    using enum Editor_Other_Layer;
    // The five direction entries share one call, in which NONE takes the direction away.
    switch (_otherMenu.GetId()) {
        case Gen: return SetDrop(co);
        case RemoveGen: return Controller().RemoveDrop(co);
        case CollectionGen: return Controller().SetCollectionDrop(co);
        case RemoveCollectionGen: return Controller().RemoveCollectionDrop(co);
        case CollectPoint: return Controller().SetCollectPoint(co);
        case RemoveCollectPoint: return Controller().RemoveCollectPoint(co);
        case Top: return Controller().SetDropDirection(co, VDirection::TOP);
        case Bottom: return Controller().SetDropDirection(co, VDirection::BOTTOM);
        case Left: return Controller().SetDropDirection(co, VDirection::LEFT);
        case Right: return Controller().SetDropDirection(co, VDirection::RIGHT);
        case Remove: return Controller().SetDropDirection(co, VDirection::NONE);
    }
}

// ---- generators ----
void VEditorToolMenu::SetDrop(VCoordinate co) {
    const CreatorPoint& point = _editor.settings.dropConfigs[selectedDropIndex];
    // Weighted elements come first, then those of the cycle. Nothing removes duplicates, so an
    // element found in both is listed twice.
    List<VElementName> elements;
    // Weights are compared as text: only exactly "0" leaves an element out, while "00" or an empty
    // weight would keep it.
    for (const DropCfgItem& item : point.cfg)
        if (item.weight != "0") elements.push_back(item.type);
    for (const std::string& name : point.cycleDrop)  // also while the cycle is switched off
        if (name != CreatorPoint::UNCHOSEN)
            elements.push_back(VEditorLevelSettings::GetDropElementName(name, point.cfg));
    Controller().SetDrop(co, selectedDropIndex, point.type, elements);
}

// Repeats SetDrop for each cell that uses the selected configuration, so that generators already
// on the board follow a change to it. Cells with another index, or with no extra info, are
// skipped.
void VEditorToolMenu::UpdateDrop() {
    const VEditorEraseMap& map = _editor.Map();
    for (VCoordinate co : map.Area().Columns())
        if (auto info = map.GetExtraInfo(co); info && info->dropIndex == selectedDropIndex) SetDrop(co);
}
}  // namespace VMatch3Editor
