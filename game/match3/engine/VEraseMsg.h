// Everything that happens to elements travels as erase messages and comes back as responses: handlers write into a
// response what they want, and the flow does it.
#pragma once
#include "engine/core/ShortList.h"
#include "game/match3/engine/EraseAnimSink.h"

namespace VMatch3 {
class VEraseMap;

struct VEraseMsg {
    using Cells = ShortList<VCoordinate, 4>;  // mostly one; a match has some more
    VMsgName msg = MSG_NONE;
    PatternName name = PatternName::NONE;  // of the match it comes from
    Cells elements{};                      // the cells it goes to
    VCoordinate center{};
    VCellShape shape = VCellShape::CENTER;
    VElementLayer startLayer = VElementLayer::NULL_;  // where a cell begins to look for its target
    int color = 0;                                    // 0 for any
    bool hasJam = false;
    uint32_t segDelay = 0, segCount = 0;        // ticks before it acts, ticks that it holds its cells
    uint32_t group_id = 0;                      // an element takes one message of a group; 0 is none
    uint32_t origin_group_id = 0;               // the group that started the chain
    uint32_t ignore_begin = 0, ignore_end = 0;  // groups that do not hit the elements it makes, both included
};

// Shared, and changed after they were handed on: delays, origins and ignored groups come later.
using MsgPtr = Shared<VEraseMsg>;
using Msgs = List<MsgPtr>;
MsgPtr NewMsg(VEraseMsg m);

class VEraseMsgResponse {
public:
    // The swap goes back; it stands; it stands, and does something else when the other piece is dragged.
    MEMBER_ENUM(SwapType, INVAILD, REVERSIBLE, IRREVERSIBLE)
    using Element = VEraseElement;
    using CanGenerate = bool (*)(const VEraseMap&, VCoordinate);
    using GenElement = EraseAnims (EraseAnimSink::*)(Element& made, float delay);
    using ModifyElement = EraseAnims (EraseAnimSink::*)(Element& old, Element& made, float delay);
    using Made = std::function<void(Element&)>;

    struct ModifyData {
        Element* element;
        VElementName toName;
        float animDelay;
        ModifyElement onModify;  // none: ModifyWithCfg
        Made callback;
    };
    struct GenData {
        VCoordinate co;
        VElementName name;
        float animDelay;
        CanGenerate canGenerate;  // asked just before
        GenElement generateAnim;  // none: SimpleGen
        Made callback;
    };
    struct SwapData {
        VElementName from, to;
    };
    struct CellData {
        VCoordinate co;
        uint32_t segCount;
    };

    EraseAnims anims;
    Msgs patterns;  // follow-up messages
    Set<Element*> erases;
    List<ModifyData> modifes;
    List<GenData> gens;
    List<CellData> blockCells, preEraseDatas, rocketTarget;
    List<VElementName> targets, genSpecials;
    List<SwapData> swaps;
    Dict<VElementName, int> colorEraseGens;
    Dict<std::string, int> trackingActivate;
    int score = 0, levelScore = 0;  // for the energy item; for the level
    int genSpecial() const { return genSpecials.Count(); }
    SwapType swapType = SwapType::INVAILD;
    bool isSpecialSwap = false;
    VElementGroup from{}, to{};  // of a special swap

    // Whatever writes into it can be chained.
    VEraseMsgResponse& Animate(const EraseAnims& more);
    VEraseMsgResponse& Erase(Element& e) {
        erases.Add(&e);
        return *this;
    }
    VEraseMsgResponse& Gen(VCoordinate co, VElementName name, float delay = 0, CanGenerate guard = {},
                           GenElement anim = {}, Made callback = {});
    VEraseMsgResponse& Modify(Element& e, VElementName name, float delay = 0, ModifyElement anim = {},
                              Made callback = {});
    bool ContainModifyData(const Element& e, VElementName name) const;
    VEraseMsgResponse& Pattern(MsgPtr message);  // nothing for none
    VEraseMsgResponse& Pattern(const Msgs& messages);
    // What the messages make does not react to groups that begin between these two calls.
    VEraseMsgResponse& IgnoreNextGroupIdBegin(const VEraseMap& map, Msgs& messages);
    VEraseMsgResponse& IgnoreNextGroupIdEnd(const VEraseMap& map, Msgs& messages);
    VEraseMsgResponse& SwapElement(const Element* a, const Element* b);
    VEraseMsgResponse& SwapBack() {
        swapType = SwapType::INVAILD;
        return *this;
    }
    VEraseMsgResponse& SwapReversible() {
        swapType = SwapType::REVERSIBLE;
        return *this;
    }
    VEraseMsgResponse& SwapIrreversible() {
        swapType = SwapType::IRREVERSIBLE;
        return *this;
    }
    VEraseMsgResponse& SpecialSwap(VElementGroup a, VElementGroup b) {
        isSpecialSwap = true;
        from = a;
        to = b;
        return *this;
    }
    VEraseMsgResponse& AddScore(const std::string& key);
    VEraseMsgResponse& GenSpecial(VElementName name) {
        genSpecials.push_back(name);
        return *this;
    }
    VEraseMsgResponse& ColorEraseGenSpecial(VElementName name, int count) {
        colorEraseGens[name] += count;
        return *this;
    }
    VEraseMsgResponse& BlockCell(VCoordinate co, uint32_t segs) {
        blockCells.push_back({co, segs});
        return *this;
    }
    VEraseMsgResponse& PreErase(VCoordinate co, uint32_t segs) {
        preEraseDatas.push_back({co, segs});
        return *this;
    }
    VEraseMsgResponse& RocketTarget(VCoordinate co, uint32_t segs) {
        rocketTarget.push_back({co, segs});
        return *this;
    }
    VEraseMsgResponse& HoldElement(VCoordinate co, uint32_t segs);
    VEraseMsgResponse& Target(VElementName name) {
        targets.push_back(name);
        return *this;
    }
    VEraseMsgResponse& TrackingActivate(const std::string& key) {
        ++trackingActivate[key];
        return *this;
    }
    List<VCoordinate> GetUnstableCoodinats() const;  // each once: where something comes or turns
};
using RspPtr = Shared<VEraseMsgResponse>;  // a move's is kept by the segments that follow it
}  // namespace VMatch3
