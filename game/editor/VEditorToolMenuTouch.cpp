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

void VEditorToolMenu::OnTouch(VCoordinate co) {
    if (!IsCovered(co)) OnTouchLayer(layerMenu.GetId(), co);
}

// The menus above the board and the panels beside it may lie over some of its cells.
bool VEditorToolMenu::IsCovered(VCoordinate co) const {
    const Vector2 at = Screen::FromWorld(Map().eraseMapBoard()->Coordinate2WordPos(co));
    return Screen::height - at.y < _guiMenuRectHeight || _editor.SidePanels().Covered().Contains(at);
}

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
    if (name == EMPTY) return Map().RemoveElement(boardLayer(layer), co);
    Map().SetElement(co, name, hasParameter(name) ? menu.GetValue(menu.currentIndex) : "");
    if (name == GLASS1 || name == GLASS2 || name == GLASS3) Map().FixGlassAlpha();
}

// ---- elements ----
void VEditorToolMenu::OnTouchObjGroup(VCoordinate co) {
    using enum Editor_Element_Group;
    const Editor_Element_Group group = groupMenu.GetId();
    switch (group) {
        case RainBowCake: {
            std::string colors;
            for (const Elements& menu : _rainbowCakeMenus) colors += std::to_string(menu.currentIndex);
            return Map().SetElement(co, RAINBOW_CAKE, colors);
        }
        case ColorBox: return OnTouchColorBox(co);
        case Dish: return Map().SetElement(co, _groupElements[group].GetId(), std::to_string(_dishCount));
        case CardBag:  // level files have its parameter, which no rule reads
            return Map().SetElement(co, _groupElements[group].GetId(), "3");
        case LimitRandomNormal: return Map().SetElement(co, LIMIT_RANDOM_NORMAL, std::to_string(_limitRandomNormal));
        case Phone: return OnTouchPhone(co);
        case PackingBox: return OnTouchPackingBox(co);
        default: return Map().SetElement(co, _groupElements.At(group).GetId());
    }
}

void VEditorToolMenu::OnTouchColorBox(VCoordinate co) {
    const VElementName name = _groupElements[Editor_Element_Group::ColorBox].GetId();
    if (name == EMPTY) return Map().RemoveElement(VElementLayer::WOOD, co);
    std::string color;
    for (const auto& item : _colorMenu.items)
        if (item.selected) color = std::to_string(item.id);
    Map().SetElement(co, name, color);
}

void VEditorToolMenu::OnTouchPhone(VCoordinate co) {
    if (_phoneMenu.GetId() == PhoneMenu::Remove) {
        Map().SetElement(co, EMPTY);
    } else {
        Map().SetElement(co, PHONE);
        VEraseElement* element = _editor.Map().GetElement(co, VElementLayer::OBJECT);
        if (auto* phone = dynamic_cast<VErasePhoneElement*>(element))
            phone->InitForEditor(_phoneLine, static_cast<float>(Clock::realTime));
    }
    Map().UpdatePhone();
}

void VEditorToolMenu::OnTouchPackingBox(VCoordinate co) {
    const std::string& id = _packingBoxMenu.GetId();
    if (id.size() == 1) return Map().SetPackingBoxColor(co, id);  // the menu offers no colours so far
    const auto name = ParseEnum<VElementName>(id);
    if (!name) throw Error("there is no element " + id);
    Map().SetPackingBox(co, *name, "0");
}

// ---- what is no element ----
// A worm hole has one entrance and one exit: setting either again moves it.
void VEditorToolMenu::OnTouchWormHole(VCoordinate co) {
    auto& wormHoles = _editor.settings.wormHoles;
    if (_wormHole > 0) {
        const int index = _wormHole - 1;
        VCoordinate& end = wormHoles[static_cast<size_t>(index)][static_cast<size_t>(_wormHoleEnd)];
        if (end.x >= 0 && end.y >= 0) Map().RemoveWormHole(end);
        end = co;
        return Map().AddWormHole(co, _wormHoleEnd == 0, index);
    }
    for (auto& ends : wormHoles)
        for (VCoordinate& end : ends) {
            if (end != co) continue;
            end = VCoordinate::invalid;
            Map().RemoveWormHole(co);
        }
}

void VEditorToolMenu::OnTouchWeight(VCoordinate co) {
    const VEditorLevelSettings& settings = _editor.settings;
    switch (_weightMenu.GetId()) {
        case WeightMenu::Booster: return Map().SetItemBoosterType(co, settings.itemBoosterMenu.selectedIndex);
        case WeightMenu::Cell: return Map().SetCellWeightType(co, settings.cellWeightMenu.selectedIndex);
        case WeightMenu::Collection:
            return Map().SetCollectionWeightType(co, settings.collectionWeightMenu.selectedIndex);
        case WeightMenu::GiftBox: return Map().SetGiftBoxWeightType(co, settings.giftBoxWeightMenu.selectedIndex);
        case WeightMenu::Intro: return Map().SetIntroCell(co, _addIntroCell);
        case WeightMenu::Plane_Target: return Map().SetPlaneTargetCell(co, _addPlanePresetTargetCell);
    }
}

// Walls stand between cells: on the line that the finger is near to, unless that is a corner.
void VEditorToolMenu::OnTouchBamboo() {
    const Vector2 at = Map().eraseMapBoard()->input()->GetTouchCoordinateFloat(Input::pointer);
    const Vector2 cell{std::trunc(at.x), std::trunc(at.y)};
    auto isNearLine = [](float inCell) { return inCell < 0.25f || inCell > 0.75f; };
    const bool isVertical = isNearLine(at.x - cell.x);
    const bool isHorizontal = isNearLine(at.y - cell.y);
    if (isVertical == isHorizontal) return;
    const VCoordinate wall{isVertical ? RoundToInt(at.x) : ToInt(cell.x),
                           isHorizontal ? RoundToInt(at.y) : ToInt(cell.y)};
    if (_layerElements[Editor_Layer::Bamboo].GetId() == NULL_)
        Map().RemoveBamboo(wall, isHorizontal);
    else
        Map().SetBamboo(wall, isHorizontal);
}

void VEditorToolMenu::OnTouchButtonChain(VCoordinate co) {
    constexpr int chain = 0;
    // As BuildButtonChainMenue numbers them, after the five levels of a button.
    enum Operation { LinkRight = 6, LinkUp, UnlinkLeft, UnlinkDown, RemoveAll };
    const Elements& menu = _layerElements[Editor_Layer::Button];
    if (menu.GetId() == EMPTY) return Map().RemoveButtonChain(co, chain);
    const int value = ParseInt(menu.GetValue(menu.currentIndex));
    switch (value) {
        case LinkRight: return Map().SetButtonChainConnection(co, false, chain);
        case LinkUp: return Map().SetButtonChainConnection(co, true, chain);
        case UnlinkLeft: return Map().RemoveButtonChainConnection(co, VDirection::LEFT);
        case UnlinkDown: return Map().RemoveButtonChainConnection(co, VDirection::BOTTOM);
        case RemoveAll: return Map().RemoveAllConnectedButton(co, chain);
        default: Map().SetElement(co, menu.GetId()); Map().SetButtonChain(co, chain, value);
    }
}

void VEditorToolMenu::OnTouchOther(VCoordinate co) {
    using enum Editor_Other_Layer;
    switch (_otherMenu.GetId()) {
        case Gen: return SetDrop(co);
        case RemoveGen: return Map().RemoveDrop(co);
        case CollectionGen: return Map().SetCollectionDrop(co);
        case RemoveCollectionGen: return Map().RemoveCollectionDrop(co);
        case CollectPoint: return Map().SetCollectPoint(co);
        case RemoveCollectPoint: return Map().RemoveCollectPoint(co);
        case Top: return Map().SetDropDirection(co, VDirection::TOP);
        case Bottom: return Map().SetDropDirection(co, VDirection::BOTTOM);
        case Left: return Map().SetDropDirection(co, VDirection::LEFT);
        case Right: return Map().SetDropDirection(co, VDirection::RIGHT);
        case Remove: return Map().SetDropDirection(co, VDirection::NONE);
    }
}

// ---- generators ----
void VEditorToolMenu::SetDrop(VCoordinate co) {
    const CreatorPoint& point = _editor.settings.dropConfigs[selectedDropIndex];
    List<VElementName> elements;
    for (const DropCfgItem& item : point.cfg)
        if (item.weight != "0") elements.push_back(item.type);
    for (const std::string& name : point.cycleDrop)
        if (name != CreatorPoint::UNCHOSEN)
            elements.push_back(VEditorLevelSettings::GetDropElementName(name, point.cfg));
    Map().SetDrop(co, selectedDropIndex, point.type, elements);
}

void VEditorToolMenu::UpdateDrop() {
    const VEditorEraseMap& map = _editor.Map();
    for (VCoordinate co : VMapArea(0, 0, map.width, map.height).Columns())
        if (auto info = map.GetExtraInfo(co); info && info->dropIndex == selectedDropIndex) SetDrop(co);
}
}  // namespace VMatch3Editor
