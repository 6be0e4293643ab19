/*
 * Sets up the elements that have a state of their own and makes elements by name. The constructors
 * read the param text as a number, a flag or a size. Ropes, button chains and packing boxes also
 * depend on what lies around them, so they are linked in a later step, once coordinates are set
 * and their neighbours are on the board. The factory picks the class for a name, keeps the element
 * and adds the settings in force at that moment.
 */
#include "game/match3/model/VEraseElementKinds.h"

#include "game/match3/model/VEraseMapBase.h"
#include "game/tables/VTableManager.h"

namespace VMatch3 {

// Level data is checked when it is read; what a generator makes later has no number there.
static int number(std::string_view text) {
    int n = 0;
    TryParse(text, n);
    return n;
}

// The capacity comes from row 1 of the game config, so the tables must be loaded before such a
// piece is made.
VEraseEnergyBombElement::VEraseEnergyBombElement(VElementName name, std::string_view param, VCellShape shape)
    : VEraseElement(name, param, shape), energy(VTableManager::GetGameConfigByID(1)->M3EnergyBombCapacity) {}

VEraseDishElement::VEraseDishElement(VElementName name, std::string_view text, VCellShape shape)
    : VEraseElement(name, text, shape) {
    // If the text is no number, it is rewritten from dishCount, so that the two agree for whoever
    // reads either.
    if (!TryParse(param, dishCount)) param = std::to_string(dishCount);
}

VEraseRainbowCakeElement::VEraseRainbowCakeElement(VElementName name, std::string_view param, VCellShape shape)
    : VEraseElement(name, param, shape) {
    // The digits are the colours of the pieces: 123 stands for pieces of colours 1, 2 and 3. The
    // number is kept among the marks, so a forecast can change it and put it back.
    SetCommonValue(COLOR, number(param));
}

int VEraseRainbowCakeElement::level() const {
    int pieces = 0;
    // Counts the digits other than 0, from the right: 1203 gives 3 pieces, and 0 gives none.
    for (int c = GetCommonValue(COLOR); c > 0; c /= 10) pieces += c % 10 != 0;
    return pieces;
}

bool VEraseRainbowCakeElement::CanHandleMsgExt(VMsgName msg, int color) const {
    // A hit without a colour counts unless it is a mere neighbour notice. A coloured one needs its
    // digit in the number: with 123 left, colour 2 is taken and colour 4 is ignored. This works
    // because colours run from 1 to 6 and have one digit.
    if (color < 1) return msg != MSG_NEIGHBOR_NOTIFY;
    return std::to_string(GetCommonValue(COLOR)).find(std::to_string(color)) != std::string::npos;
}

VEraseColorBoxElement::VEraseColorBoxElement(VElementName name, std::string_view param, VCellShape shape)
    : VEraseElement(name, param, shape), woodColor(number(param)) {}
bool VEraseColorBoxElement::CanHandleMsgExt(VMsgName msg, int color) const {
    // A hit without a colour is taken unless it is a neighbour notice; a coloured one has to
    // match, so a box with woodColor 3 ignores colour 5.
    return color == 0 ? msg != MSG_NEIGHBOR_NOTIFY : color == woodColor;
}

VEraseFlapElement::VEraseFlapElement(VElementName name, std::string_view param, VCellShape shape)
    : VEraseElement(name, param, shape) {
    // The case of the letters does not matter, but any other text, an empty one included, makes
    // the flap inactive.
    isActive = Lower(param) == "true";
}

VEraseMouseHoleElement::VEraseMouseHoleElement(VElementName name, std::string_view param, VCellShape shape)
    : VEraseElement(name, param, shape), holeState(param == "1" ? HoleState::MOUSE : HoleState::EMPTY) {}

VEraseBearElement::VEraseBearElement(VElementName name, std::string_view text, VCellShape shape)
    : VEraseElement(name, text, shape) {
    // As with the dish, text that is no number is replaced by the number in use.
    if (!TryParse(param, bearParam)) param = std::to_string(bearParam);
    // Unknown ones have the last size.
    constexpr std::array<std::array<int, 2>, 8> sizes{{{1, 2}, {2, 1}, {2, 4}, {4, 2}, {3, 6}, {6, 3}, {4, 8}, {8, 4}}};
    // The parameter counts from 1: 3 gives 2 wide and 4 high, while 0, 8 and 12 all give the last
    // entry, 8 by 4. The size replaces the one from the table, and GetCoordinates then covers all
    // the cells.
    auto [w, h] = sizes[bearParam >= 1 && bearParam < 8 ? static_cast<size_t>(bearParam - 1) : 7];
    width = w;
    height = h;
}

// ---- ropes ----
void VEraseRopeElement::Init(int color, Ropes& ropes, VEraseMapBase& board) {
    // The list and the board are kept by address and must outlive the piece. The neighbours are
    // looked up from coordinate at this moment, so all rope pieces have to be in place before the
    // first of them is set up; a missing one leaves a null pointer.
    ropeColor = color;
    ropeList = &ropes;
    map = &board;
    auto neighbour = [&](VDirection d) {
        return dynamic_cast<VEraseRopeElement*>(board.GetElement(coordinate + d, VElementLayer::ROPE));
    };
    left = neighbour(VDirection::LEFT);
    right = neighbour(VDirection::RIGHT);
    top = neighbour(VDirection::TOP);
    bottom = neighbour(VDirection::BOTTOM);
    // A cell may belong to several ropes, so the entries are kept by ropeIndex. The two flags mark
    // the last and the first cell: in a rope of four, position 3 sets the former and position 0
    // the latter.
    ropeCellInfos.Clear();
    for (auto& rope : ropes)
        if (int i = rope.ropeCells.IndexOf(coordinate); i >= 0)
            ropeCellInfos[rope.ropeIndex] = {rope.ropeIndex, i, i + 1 == rope.ropeCells.Count(), i == 0};
}

// Takes over the links of another piece without searching the board. The coordinate is not copied,
// yet InRope and GetRopeWithHead search by it, so it has to be set as well.
void VEraseRopeElement::Init(const VEraseRopeElement& old) {
    ropeColor = old.ropeColor;
    ropeList = old.ropeList;
    map = old.map;
    ropeCellInfos = old.ropeCellInfos;
    left = old.left;
    right = old.right;
    top = old.top;
    bottom = old.bottom;
}

bool VEraseRopeElement::InRope() const {
    // Reads the shared list anew at each call and so follows its changes, unlike ropeCellInfos,
    // which Init fills once. Before Init the answer is false.
    return ropeList && std::ranges::any_of(*ropeList, [&](auto& rope) { return rope.ropeCells.Contains(coordinate); });
}

VEraseRopeElement::Ropes VEraseRopeElement::GetRopeWithHead() const {
    Ropes mine;
    // Keeps the ropes that have no head on any other cell; this piece's own cell is skipped, so
    // its own head does not count. A rope with a head at both ends is left out while the other
    // head stands. Init must have set the list and the board.
    for (auto& rope : *ropeList)
        if (std::ranges::none_of(rope.ropeCells, [&](VCoordinate co) {
            VEraseElement* e = co == coordinate ? nullptr : map->GetElement(co, VElementLayer::ROPE);
            return e && e->group == VElementGroup::ROPE_HEAD;
        }))
            mine.push_back(rope);
    return mine;
}

// ---- button chains ----
void VEraseButtonChainElement::Init(const VEraseMapData::ButtonChainListData& chain, VEraseMapBase& board) {
    // The chain's data is kept by address, so it must live as long as the piece does.
    buttonChainList = &chain;
    map = &board;
    readyToErase = false;
}

void VEraseButtonChainElement::Init(const VEraseButtonChainElement& old) {
    // Level and links carry over, but readyToErase does not: a chain's pending erasure has to be
    // marked again.
    buttonChainLevel = old.buttonChainLevel;
    buttonChainList = old.buttonChainList;
    map = old.map;
    connectedDirs = old.connectedDirs;
}

VEraseButtonChainElement* VEraseButtonChainElement::neighbour(VDirection d) const {
    // Null when the next cell holds no object or one of another kind, so callers test the result.
    return dynamic_cast<VEraseButtonChainElement*>(map->GetElement(coordinate + d, VElementLayer::OBJECT));
}

void VEraseButtonChainElement::updateConnectedButtonChainConnects() {
    for (VDirection d : VEraseDefine::ALL_DIRS) {
        VCoordinate n = coordinate + d;
        // Being side by side is not enough: the next cell must be in the same chain and the pair
        // must be listed as connected. Links that no longer hold are removed, so this can be
        // called again after the chain has changed.
        bool linked =
            buttonChainList->buttonChainCells.Contains(n) && buttonChainList->connections.Contains({coordinate, n});
        if (!linked) {
            DeletConnect(d);
            continue;
        }
        SetConnect(d);
        // The link is entered on the other side too, provided that piece belongs to the same
        // chain. An adjoining button of another chain is left alone.
        auto* other = neighbour(d);
        if (other && other->buttonChainList &&
            other->buttonChainList->buttonChainListIndex == buttonChainList->buttonChainListIndex)
            other->SetConnect(VEraseDefine::GetOppositeDirection(d));
    }
}

void VEraseButtonChainElement::SetConnect(VDirection d) {
    // Both sides enter the same link, so without this test a direction would be listed twice.
    if (!connectedDirs.Contains(d)) connectedDirs.push_back(d);
}

void VEraseButtonChainElement::SetReadyToErase() {
    // The mark is set before the neighbours are called, which ends the recursion: in a chain A, B,
    // C, a call on A reaches B, whose call back to A returns at once, and then C.
    if (std::exchange(readyToErase, true)) return;
    for (VDirection d : connectedDirs)
        if (auto* other = neighbour(d)) other->SetReadyToErase();
}

// ---- packing boxes ----
VErasePackingBoxBorder::VErasePackingBoxBorder(VElementName name, std::string_view param, VCellShape shape)
    : VEraseElement(name, param, shape), cellColor(number(param)) {}
VErasePackingBoxCenter::VErasePackingBoxCenter(VElementName name, std::string_view param, VCellShape shape)
    : VEraseElement(name, param, shape), cellColor(number(param)) {}
void VErasePackingBoxCenter::InitPackingBox(VEraseMapBase& board) {
    // The direction is the one seen from the centre: the border above it gets TOP. Borders that
    // are placed later are not linked until this runs again.
    for (VDirection d : VEraseDefine::ALL_DIRS)
        if (auto* border =
                dynamic_cast<VErasePackingBoxBorder*>(board.GetElement(coordinate + d, VElementLayer::OBJECT))) {
            border->direction = d;
            border->center = this;
        }
}

void VErasePackingBoxCenter::UpdateBorderCount(VEraseMapBase& board) {
    // The count is a snapshot and has to be taken again when a border comes or goes.
    borderCount = static_cast<int>(std::ranges::count_if(VEraseDefine::ALL_DIRS, [&](VDirection d) {
        VEraseElement* e = board.GetElement(coordinate + d, VElementLayer::OBJECT, VCellShape::CENTER, false);
        return e && e->group == VElementGroup::PACKING_BOX_BORDER;
    }));
    hasBorder = borderCount > 0;
}

// ---- phones ----
void VErasePhoneElement::Init(const VEraseMapData::PhoneData& line) {
    // coordinate must be set by now, as the place in the line is found from it.
    phoneIndex = line.phoneIndex;
    prePhoneIndex = line.preIndex;
    cellIndex = line.phoneCells.IndexOf(coordinate);
    if (line.preIndex >= 0) return;  // silent until that line is gone
    // The comparison comes before the step, so the index that was current decides about this
    // phone. The index then moves on by one and wraps: in a line of three, 2 is followed by 0. The
    // line must have at least one cell for the remainder to exist.
    if (cellIndex == currenEnableIndex) state = PhoneState::Enable;
    currenEnableIndex = (currenEnableIndex + 1) % line.phoneCells.Count();
}

VEraseLimitedRandomNormalElement::VEraseLimitedRandomNormalElement(VElementName name, std::string_view param,
                                                                   VCellShape shape)
    : VEraseElement(name, param, shape), colorIndex(number(param)) {}

// ---- the factory ----
static VEraseElement* make(VElementName name, std::string_view param, VCellShape shape) {
    // A kind with a class of its own needs its names here, or it becomes a plain element and the
    // dynamic casts above no longer find it. The static casts in Create rely on the entries for
    // FLAP and PHONE.
    switch (name) {
        case VElementName::ENERGYBOMB_A:
        case VElementName::ENERGYBOMB_B:
        case VElementName::ENERGYBOMB_C:
        case VElementName::ENERGYBOMB_D:
        case VElementName::ENERGYBOMB_E:
        case VElementName::ENERGYBOMB_F: return new VEraseEnergyBombElement(name, param, shape);
        case VElementName::DISH: return new VEraseDishElement(name, param, shape);
        case VElementName::RAINBOW_CAKE: return new VEraseRainbowCakeElement(name, param, shape);
        case VElementName::STATUE_1:
        case VElementName::STATUE_2:
        case VElementName::STATUE_3: return new VEraseSatueElement(name, param, shape);
        case VElementName::SHELL1:
        case VElementName::SHELL2:
        case VElementName::SHELL3: return new VEraseShellElement(name, param, shape);
        case VElementName::COLOR_BOX1:
        case VElementName::COLOR_BOX2:
        case VElementName::COLOR_BOX3: return new VEraseColorBoxElement(name, param, shape);
        case VElementName::FLAP: return new VEraseFlapElement(name, param, shape);
        case VElementName::ROPE_HEAD1:
        case VElementName::ROPE_HEAD2:
        case VElementName::ROPE_BODY: return new VEraseRopeElement(name, param, shape);
        case VElementName::MOUSE_HOLE: return new VEraseMouseHoleElement(name, param, shape);
        case VElementName::BEAR: return new VEraseBearElement(name, param, shape);
        case VElementName::BUTTON_CHAIN_1:
        case VElementName::BUTTON_CHAIN_2:
        case VElementName::BUTTON_CHAIN_3:
        case VElementName::BUTTON_CHAIN_4:
        case VElementName::BUTTON_CHAIN_5:
            return new VEraseButtonChainElement(name, param, VCellShape::CENTER);  // never at a side
        case VElementName::PACKING_BOX_BORDER: return new VErasePackingBoxBorder(name, param, shape);
        case VElementName::PACKING_BOX_CENTER1:
        case VElementName::PACKING_BOX_CENTER2: return new VErasePackingBoxCenter(name, param, shape);
        case VElementName::PHONE: return new VErasePhoneElement(name, param, shape);
        case VElementName::LIMIT_RANDOM_NORMAL: return new VEraseLimitedRandomNormalElement(name, param, shape);
        default: return new VEraseElement(name, param, shape);
    }
}

VEraseElement* VEraseElementFactory::Create(VElementName name, std::string_view param, VCellShape shape) {
    // The factory owns the element through all_; the returned pointer is borrowed and ends with
    // that entry. The new element is not on the board yet and has no cell.
    VEraseElement* made = all_.emplace_back(make(name, param, shape)).get();
    made->isMovedByShuffleBooster = isNewShuffleBooster && VEraseDefine::IsSpecialElement(name);
    // Changes this one element and not the shared kind, since an element carries its own copy of
    // the kind's values.
    if (name == VElementName::STATUE_1 || name == VElementName::STATUE_2 || name == VElementName::STATUE_3)
        made->canSwap = StatueExchangeable;
    // These two kinds take the factory's round at the moment they are made, so operationRound must
    // be up to date before Create is called.
    if (name == VElementName::FLAP) static_cast<VEraseFlapElement*>(made)->currentRound = operationRound;
    if (name == VElementName::PHONE) static_cast<VErasePhoneElement*>(made)->currentRound = operationRound;
    return made;
}
}  // namespace VMatch3
