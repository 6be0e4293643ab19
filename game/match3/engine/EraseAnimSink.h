// What the rules ask of the presentation. This class is the null version, for bots, tests and skipping: it shows
// nothing. No rule depends on an answer: where a flight's length matters, the rule computes it and passes it on.
#pragma once
#include "engine/core/Pointers.h"
#include "game/match3/model/VEraseElementKinds.h"

namespace VMatch3 {
class VEraseMap;

class IEraseAnim {  // one timed animation, started by the animation player
public:
    virtual ~IEraseAnim() = default;
    virtual float delayTime() const = 0;  // seconds
    virtual float animTime() const = 0;
    virtual void Play() = 0;
};
using EraseAnims = List<Shared<IEraseAnim>>;

class EraseAnimSink {
public:
    using Cells = List<VCoordinate>;
    virtual ~EraseAnimSink() = default;
    bool isEmptyAnim = true;  // nothing is shown; a forecast sets it for a while

    virtual void AddAnim(EraseAnims) {}            // starts them at once
    virtual void RemoveByLogic(VEraseElement&) {}  // the rules took it off the board
    virtual void CheckDecorateTarget(VEraseElement&, float /*delay*/ = 0) {}
    virtual void RefreshEnergyBomb(VEraseElement&, bool /*underCirrus*/) {}

    // What goes, or loses a part. Delays are seconds.
    virtual EraseAnims NormalErase(VEraseElement&, float /*delay*/, bool /*isPatternMatch*/, int /*combo*/) {
        return {};
    }
    virtual EraseAnims BombNomralErase(VEraseElement&, float /*delay*/, bool /*isPatternMatch*/, int /*combo*/) {
        return {};
    }
    virtual EraseAnims SimpleErase(VEraseElement&, float /*delay*/) { return {}; }
    virtual EraseAnims NoEffectErase(VEraseElement&, bool /*immediate*/) { return {}; }
    virtual EraseAnims EraseWithCfg(VEraseElement&, float /*delay*/) { return {}; }
    virtual EraseAnims EraseWithFx(VEraseElement&, const std::string& /*fx*/, const std::string& /*sound*/,
                                   float /*delay*/) {
        return {};
    }
    virtual EraseAnims FlyTargetAndEraseWithFx(VEraseElement&, float /*eraseDelay*/) { return {}; }
    virtual EraseAnims CoinErase(VEraseElement&, bool /*bonusMode*/) { return {}; }
    virtual EraseAnims SandErase(VEraseElement&) { return {}; }
    virtual EraseAnims SpreadSandErase(VEraseElement&) { return {}; }
    virtual EraseAnims SpreadSandJarErase(VEraseElement&, const Cells&) { return {}; }
    virtual EraseAnims DishErase(VEraseElement&, float /*delay*/) { return {}; }
    virtual EraseAnims RainBowErase(VEraseElement&, int /*color*/, bool /*erased*/) { return {}; }
    virtual EraseAnims PawErase(VEraseElement&, unsigned /*delaySegs*/) { return {}; }
    virtual EraseAnims BearErase(VEraseElement&, float /*delay*/) { return {}; }
    virtual EraseAnims RopeErase(VEraseElement&, int /*ropeIndex*/, bool /*erased*/, float /*delay*/) { return {}; }
    virtual EraseAnims ErasePackingBorder(VEraseElement&, const std::string& /*fx*/, const std::string& /*sound*/) {
        return {};
    }
    virtual EraseAnims ErasePackingCenter(VEraseElement&) { return {}; }
    virtual EraseAnims ButtonTriggerAni(VEraseElement&, float /*delay*/) { return {}; }
    virtual EraseAnims ButtonChainTriggerFlyTarget(VEraseElement&, float /*delay*/) { return {}; }
    virtual EraseAnims PhoneCollect(VEraseElement&) { return {}; }
    virtual EraseAnims CollectionGen(VEraseElement&, VCoordinate, VElementName, unsigned /*flightSegs*/) { return {}; }
    virtual EraseAnims GiftBox(VEraseElement&, VCoordinate, VElementName, unsigned /*flightSegs*/) { return {}; }
    virtual EraseAnims NormalModifyCollect(VEraseElement&) { return {}; }

    // Obstacles that stay.
    virtual EraseAnims BreadCollect(VEraseElement&) { return {}; }
    virtual EraseAnims MouseCollect(VEraseElement&) { return {}; }
    virtual EraseAnims MouseHoleRefresh(VEraseElement&) { return {}; }
    virtual EraseAnims SyncMouseHoleState(VEraseElement&, bool /*force*/) { return {}; }
    virtual EraseAnims SyncPhoneState(VEraseElement&, bool /*force*/) { return {}; }
    virtual EraseAnims FlapActive(VEraseElement&, bool /*active*/) { return {}; }
    virtual EraseAnims Iceberg(VEraseElement&, VCoordinate) { return {}; }
    virtual EraseAnims IncreaseEnergy(VEraseElement&, float /*delay*/) { return {}; }
    virtual EraseAnims PlayElementAnimation(VEraseElement&, const std::string& /*clip*/) { return {}; }
    virtual EraseAnims BubbleMachineErase(VEraseElement&, const List<VEraseElement*>& /*targets*/,
                                          const List<float>& /*seconds*/) {
        return {};
    }

    // Specials.
    virtual EraseAnims LineHErase(VEraseElement&, VCoordinate /*left*/, VCoordinate /*right*/, bool /*removeView*/,
                                  const std::string& /*fx*/, const std::string& /*rocketFx*/) {
        return {};
    }
    virtual EraseAnims LineVErase(VEraseElement&, VCoordinate /*up*/, VCoordinate /*down*/, bool /*removeView*/,
                                  const std::string& /*fx*/, const std::string& /*rocketFx*/) {
        return {};
    }
    virtual EraseAnims LineCross(VCoordinate /*center*/, VEraseElement* /*from*/, VEraseElement* /*to*/,
                                 VCoordinate /*left*/, VCoordinate /*right*/, VCoordinate /*up*/, VCoordinate /*down*/,
                                 float /*delay*/, bool /*isBooster*/) {
        return {};
    }
    using Edges = std::array<std::array<int, 3>, 4>;  // leftmost, rightmost, lowest, highest of the three lines
    virtual EraseAnims ThreeLineErase(VEraseElement& /*center*/, VEraseElement* /*other*/, const Edges&,
                                      const std::string& /*boomFx*/, const std::string& /*rocketFx*/) {
        return {};
    }
    virtual EraseAnims BombErase(VEraseElement&, const Cells&) { return {}; }
    virtual EraseAnims SuperBombErase(VEraseElement& /*center*/, VEraseElement& /*other*/, const Cells&) { return {}; }
    struct Rays {
        Cells targets{};
        List<unsigned> delays{}, flyTimes{};  // segments
        unsigned finishTime = 0;
        int color = 1;
    };
    virtual EraseAnims MagicErase(VEraseElement& /*center*/, VEraseElement& /*magic*/, const Rays&,
                                  VMsgName /*turnMsg*/) {
        return {};
    }
    virtual EraseAnims FullScreenErase(VEraseElement& /*from*/, VEraseElement& /*to*/) { return {}; }
    virtual EraseAnims SmallCrossErase(VEraseElement&) { return {}; }
    virtual EraseAnims Square3x3Erase(VEraseElement&) { return {}; }
    virtual EraseAnims FlyPlane(VCoordinate /*from*/, const std::string& /*fx*/, float /*seconds*/, VCoordinate /*to*/,
                                float /*angle*/) {
        return {};
    }
    virtual EraseAnims EnergySpade(VCoordinate /*to*/, float /*angle*/, float /*seconds*/) { return {}; }
    virtual EraseAnims CombieToSpecial(VEraseElement&, VCoordinate /*to*/, int /*index*/) { return {}; }
    virtual EraseAnims CombieErase(VEraseElement&, int /*index*/) { return {}; }

    // New elements, and elements that change. A response names one of these as a member pointer.
    virtual EraseAnims SimpleGen(VEraseElement&, float /*delay*/) { return {}; }
    virtual EraseAnims DropGen(VEraseElement&, float /*delay*/ = 0) { return {}; }
    virtual EraseAnims CombieTurn(VEraseElement&, float /*delay*/) { return {}; }
    virtual EraseAnims GenJam(VEraseElement&, float /*delay*/) { return {}; }
    virtual EraseAnims GenSpreadSand(VEraseElement&, float /*delay*/) { return {}; }
    virtual EraseAnims ModifyWithCfg(VEraseElement& /*old*/, VEraseElement& /*made*/, float /*delay*/) { return {}; }
    virtual EraseAnims ModifyDirectly(VEraseElement& /*old*/, VEraseElement& /*made*/, float /*delay*/) { return {}; }
    virtual EraseAnims ModifyBooster(VEraseElement& /*old*/, VEraseElement& /*made*/, float /*delay*/) { return {}; }
    virtual EraseAnims ModifyColorBox(VEraseElement& /*old*/, VEraseElement& /*made*/, float /*delay*/) { return {}; }
    virtual EraseAnims ModifyRopeHead(VEraseElement& /*old*/, VEraseElement& /*made*/, float /*delay*/) { return {}; }
    virtual EraseAnims ModifyPackingBoxCenter(VEraseElement& /*old*/, VEraseElement& /*made*/, float /*delay*/) {
        return {};
    }
    virtual EraseAnims SandLevelDown(VEraseElement& /*old*/, VEraseElement& /*made*/, float /*delay*/) { return {}; }
    virtual EraseAnims ButtonLevelDown(VEraseElement& /*old*/, VEraseElement& /*made*/, float /*delay*/) { return {}; }
    virtual EraseAnims JewelryBoxClose(VEraseElement& /*old*/, VEraseElement& /*made*/, float /*delay*/) { return {}; }
    virtual EraseAnims BonusModeTurnSpecial(VEraseElement& /*old*/, VEraseElement& /*made*/, float /*delay*/) {
        return {};
    }
    virtual EraseAnims MagicTurnElement(VEraseElement& /*old*/, VEraseElement& /*made*/, float /*delay*/) { return {}; }
    virtual EraseAnims ConstantWinBoosterReplace(VEraseElement& /*old*/, VEraseElement& /*made*/, float /*delay*/) {
        return {};
    }

    // The player's hand and boosters.
    virtual EraseAnims Swap(VEraseElement&, bool /*isFrom*/, bool /*checkEnd*/) { return {}; }
    virtual EraseAnims SwapEffect(VEraseElement&, bool /*horizontal*/) { return {}; }
    virtual EraseAnims SpecialSwapEffect(VCoordinate /*from*/, VCoordinate /*to*/) { return {}; }
    virtual EraseAnims Hammer(VCoordinate, float /*seconds*/) { return {}; }
    virtual EraseAnims PreClearPlane(VCoordinate, float /*angle*/, float /*seconds*/) { return {}; }
    virtual EraseAnims Shuffle(VCoordinate, bool /*isBooster*/) { return {}; }
    virtual EraseAnims ShuffleReplace(VEraseElement& /*removed*/, VEraseElement& /*created*/) { return {}; }
    virtual EraseAnims ShuffleFx(bool /*isBooster*/) { return {}; }

    // Counters and sounds.
    virtual EraseAnims FlyToCurrency(VEraseElement&) { return {}; }
    virtual EraseAnims FlyToBakeCakePot(VEraseElement&) { return {}; }
    virtual EraseAnims AddTournamentScore(VElementName, VCoordinate, float /*delay*/) { return {}; }
    virtual EraseAnims PlayAudio(const std::string& /*name*/, float /*delay*/ = 0) { return {}; }
};
}  // namespace VMatch3
