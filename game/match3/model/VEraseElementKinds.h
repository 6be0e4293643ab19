// Elements with state or rules of their own, and the factory that picks the class for a name.
#pragma once
#include "game/match3/model/VEraseElement.h"
#include "game/match3/model/VEraseMapData.h"

namespace VMatch3 {
class VEraseMapBase;

class VEraseEnergyBombElement : public VEraseElement {
public:
    VEraseEnergyBombElement(VElementName name, std::string_view param, VCellShape shape);
    int energy;  // that it still needs
};

class VEraseDishElement : public VEraseElement {
public:
    VEraseDishElement(VElementName name, std::string_view param, VCellShape shape);
    int dishCount = 4;
    int level() const override { return dishCount; }
};

// Its COLOR value is a decimal number whose digits are the colours of the pieces that are left.
class VEraseRainbowCakeElement : public VEraseElement {
public:
    VEraseRainbowCakeElement(VElementName name, std::string_view param, VCellShape shape);
    int level() const override;
    bool CanHandleMsgExt(VMsgName msg, int color) const override;
    bool RemainLastCake() const { return level() == 2; }  // the last two pieces, not the last one
};

class VEraseSatueElement : public VEraseElement {  // may be swapped when its play says so
public:
    using VEraseElement::VEraseElement;
};

class VEraseShellElement : public VEraseElement {
public:
    using VEraseElement::VEraseElement;
    bool CanHandleMsgExt(VMsgName, int) const override { return name != VElementName::SHELL1; }
};

class VEraseColorBoxElement : public VEraseElement {
public:
    VEraseColorBoxElement(VElementName name, std::string_view param, VCellShape shape);
    int woodColor;
    bool CanHandleMsgExt(VMsgName msg, int color) const override;
};

class VEraseFlapElement : public VEraseElement {  // closed while it is active
public:
    VEraseFlapElement(VElementName name, std::string_view param, VCellShape shape);
    int currentRound = 0;  // the operation round of its last turn
};

class VEraseRopeElement : public VEraseElement {
public:
    struct RopeCellInfo {
        int ropeIndex, ropeCellIndex;
        bool isEnd, isFirst;
    };
    struct EraseRope {  // a piece of rope being erased
        bool isHead = false;
        int ropeIndex = 0, ropeCellIndex = 0, animationType = 0;
        VEraseRopeElement* e = nullptr;
    };
    using Ropes = List<VEraseMapData::RopeData>;

    using VEraseElement::VEraseElement;
    void Init(int color, Ropes& ropes, VEraseMapBase& board);
    void Init(const VEraseRopeElement& old);
    bool CanHandleMsgExt(VMsgName, int color) const override { return color == 0 || color == ropeColor; }
    bool InRope() const;
    List<VEraseMapData::RopeData> GetRopeWithHead() const;  // ropes without another head

    int ropeColor = 0;
    Ropes* ropeList = nullptr;  // the page's
    VEraseMapBase* map = nullptr;
    Dict<int, RopeCellInfo> ropeCellInfos;  // by rope
    VEraseRopeElement *left = nullptr, *right = nullptr, *top = nullptr, *bottom = nullptr;
};

class VEraseMouseHoleElement : public VEraseElement {
public:
    MEMBER_ENUM(HoleState, MOUSE, EMPTY, WAIT)
    VEraseMouseHoleElement(VElementName name, std::string_view param, VCellShape shape);
    HoleState holeState;
    void SetHoleState(HoleState state) { holeState = state; }
    bool CanHandleMsgExt(VMsgName, int) const override { return holeState == HoleState::MOUSE; }
};

NAMED_ENUM(BearSize, Bear1x2 = 1, Bear2x1, Bear2x4, Bear4x2, Bear3x6, Bear6x3, Bear4x8, Bear8x4)
class VEraseBearElement : public VEraseElement {
public:
    VEraseBearElement(VElementName name, std::string_view param, VCellShape shape);
    int bearParam = 1;                                     // a BearSize
    int bearIndex() const { return (bearParam + 1) / 2; }  // the class of its size, 1 to 4
    int GetWidth() const { return width; }
    int GetHeight() const { return height; }
};

class VEraseButtonChainElement : public VEraseElement {
public:
    struct EraseButtonChain {
        int level = 0, buttonChainListIndex = 0, buttonChainCellIndex = 0, animationType = 0;
        VEraseButtonChainElement* e = nullptr;
    };
    using VEraseElement::VEraseElement;
    void Init(const VEraseMapData::ButtonChainListData& chain, VEraseMapBase& board);
    void Init(const VEraseButtonChainElement& old);
    void updateConnectedButtonChainConnects();
    void SetConnect(VDirection d);
    void DeletConnect(VDirection d) { connectedDirs.Remove(d); }
    void SetReadyToErase();  // and all that are connected with it

    int buttonChainLevel = 0;
    const VEraseMapData::ButtonChainListData* buttonChainList = nullptr;
    VEraseMapBase* map = nullptr;
    List<VDirection> connectedDirs;
    bool readyToErase = false;

private:
    VEraseButtonChainElement* neighbour(VDirection d) const;
};

class VErasePackingBoxCenter : public VEraseElement {
public:
    VErasePackingBoxCenter(VElementName name, std::string_view param, VCellShape shape);
    int cellColor;
    bool hasBorder = true;
    int borderCount = 4;
    bool CanHandleMsgExt(VMsgName, int color) const override {
        return !hasBorder && (color == 0 || cellColor == 0 || color == cellColor);
    }
    void InitPackingBox(VEraseMapBase& board);  // ties its borders to it
    void UpdateBorderCount(VEraseMapBase& board);
};

class VErasePackingBoxBorder : public VEraseElement {
public:
    VErasePackingBoxBorder(VElementName name, std::string_view param, VCellShape shape);
    int cellColor;
    VDirection direction = VDirection::NONE;  // from its centre to it
    VErasePackingBoxCenter* center = nullptr;
    bool CanHandleMsgExt(VMsgName, int color) const override {
        return color == 0 || cellColor == 0 || color == cellColor;
    }
};

class VErasePhoneElement : public VEraseElement {
public:
    MEMBER_ENUM(PhoneState, Disable, Enable)  // it rings while it is enabled
    using VEraseElement::VEraseElement;
    void Init(const VEraseMapData::PhoneData& line);
    void InitForEditor(int phone, float created) {
        phoneIndex = phone;
        createTime = created;
    }
    bool CanHandleMsgExt(VMsgName, int) const override { return state != PhoneState::Disable; }

    PhoneState state = PhoneState::Disable;
    int phoneIndex = 0, prePhoneIndex = -1;  // its line, and the line that must be gone before it rings
    int cellIndex = 0;                       // its place in the line
    int currenEnableIndex = 0;               // the place that rings next
    int currentRound = 0;                    // the operation round of the line's last change
    float createTime = 0;
};

class VEraseLimitedRandomNormalElement : public VEraseElement {
public:
    VEraseLimitedRandomNormalElement(VElementName name, std::string_view param, VCellShape shape);
    int colorIndex;
};

// Makes elements and owns them: what has left the board is still named by responses, segments and animations.
class VEraseElementFactory {
public:
    VEraseElement* Create(VElementName name, std::string_view param = {}, VCellShape shape = VCellShape::CENTER);

    // What new elements take from the play of their board.
    bool StatueExchangeable = false, isNewShuffleBooster = false;
    int operationRound = 0;

private:
    std::vector<std::unique_ptr<VEraseElement>> all_;
};
}  // namespace VMatch3
