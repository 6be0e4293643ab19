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
    using E = VEraseElement;
    using Cells = List<VCoordinate>;
    virtual ~EraseAnimSink() = default;
    bool isEmptyAnim = true;  // forecasts set it for a while and put it back

    virtual void AddAnim(EraseAnims) {}  // starts them at once
    virtual void RemoveByLogic(E&) {}    // the rules took it off the board
    virtual void CheckDecorateTarget(E&, float /*delay*/ = 0) {}
    virtual void RefreshEnergyBomb(E&, bool /*underCirrus*/) {}

    // Pieces that go. Delays are seconds.
    virtual EraseAnims NormalErase(E&, float /*delay*/, bool /*isPatternMatch*/, int /*combo*/) { return {}; }
    virtual EraseAnims BombNomralErase(E&, float /*delay*/, bool /*isPatternMatch*/, int /*combo*/) { return {}; }
    virtual EraseAnims SimpleErase(E&, float /*delay*/) { return {}; }
    virtual EraseAnims NoEffectErase(E&, bool /*immediate*/) { return {}; }
    virtual EraseAnims EraseWithCfg(E&, float /*delay*/) { return {}; }
    virtual EraseAnims EraseWithFx(E&, const std::string& /*fx*/, const std::string& /*sound*/, float /*delay*/) {
        return {};
    }
    virtual EraseAnims FlyTargetAndEraseWithFx(E&, float /*eraseDelay*/) { return {}; }
    virtual EraseAnims CoinErase(E&, bool /*bonusMode*/) { return {}; }
    virtual EraseAnims SandErase(E&) { return {}; }
    virtual EraseAnims SpreadSandErase(E&) { return {}; }
    virtual EraseAnims SpreadSandJarErase(E&, const Cells&) { return {}; }
    virtual EraseAnims DishErase(E&, float /*delay*/) { return {}; }
    virtual EraseAnims RainBowErase(E&, int /*color*/, bool /*erased*/) { return {}; }
    virtual EraseAnims PawErase(E&, unsigned /*delaySegs*/) { return {}; }
    virtual EraseAnims BearErase(E&, float /*delay*/) { return {}; }
    virtual EraseAnims RopeErase(E&, int /*ropeIndex*/, bool /*erased*/, float /*delay*/) { return {}; }
    virtual EraseAnims ErasePackingBorder(E&, const std::string& /*fx*/, const std::string& /*sound*/) { return {}; }
    virtual EraseAnims ErasePackingCenter(E&) { return {}; }
    virtual EraseAnims ButtonTriggerAni(E&, float /*delay*/) { return {}; }
    virtual EraseAnims ButtonChainTriggerFlyTarget(E&, float /*delay*/) { return {}; }
    virtual EraseAnims NormalModifyCollect(E&) { return {}; }

    // Obstacles that stay.
    virtual EraseAnims BreadCollect(E&) { return {}; }
    virtual EraseAnims MouseCollect(E&) { return {}; }
    virtual EraseAnims MouseHoleRefresh(E&) { return {}; }
    virtual EraseAnims SyncMouseHoleState(E&, bool /*force*/) { return {}; }
    virtual EraseAnims PhoneCollect(E&) { return {}; }
    virtual EraseAnims SyncPhoneState(E&, bool /*force*/) { return {}; }
    virtual EraseAnims FlapActive(E&, bool /*active*/) { return {}; }
    virtual EraseAnims Iceberg(E&, VCoordinate) { return {}; }
    virtual EraseAnims IncreaseEnergy(E&, float /*delay*/) { return {}; }
    virtual EraseAnims PlayElementAnimation(E&, const std::string& /*clip*/) { return {}; }
    virtual EraseAnims BubbleMachineErase(E&, const List<E*>& /*targets*/, const List<float>& /*seconds*/) {
        return {};
    }
    virtual EraseAnims CollectionGen(E&, VCoordinate, VElementName, unsigned /*flightSegs*/) { return {}; }
    virtual EraseAnims GiftBox(E&, VCoordinate, VElementName, unsigned /*flightSegs*/) { return {}; }

    // Specials.
    virtual EraseAnims LineHErase(E&, VCoordinate /*left*/, VCoordinate /*right*/, bool /*removeView*/,
                                  const std::string& /*fx*/, const std::string& /*rocketFx*/) {
        return {};
    }
    virtual EraseAnims LineVErase(E&, VCoordinate /*up*/, VCoordinate /*down*/, bool /*removeView*/,
                                  const std::string& /*fx*/, const std::string& /*rocketFx*/) {
        return {};
    }
    virtual EraseAnims LineCross(VCoordinate /*center*/, E* /*from*/, E* /*to*/, VCoordinate /*left*/,
                                 VCoordinate /*right*/, VCoordinate /*up*/, VCoordinate /*down*/, float /*delay*/,
                                 bool /*isBooster*/) {
        return {};
    }
    using Edges = std::array<std::array<int, 3>, 4>;  // leftmost, rightmost, lowest, highest of the three lines
    virtual EraseAnims ThreeLineErase(E& /*center*/, E* /*other*/, const Edges&, const std::string& /*boomFx*/,
                                      const std::string& /*rocketFx*/) {
        return {};
    }
    virtual EraseAnims BombErase(E&, const Cells&) { return {}; }
    virtual EraseAnims SuperBombErase(E& /*center*/, E& /*other*/, const Cells&) { return {}; }
    struct Rays {
        Cells targets{};
        List<unsigned> delays{}, flyTimes{};  // segments
        unsigned finishTime = 0;
        int color = 1;
    };
    virtual EraseAnims MagicErase(E& /*center*/, E& /*magic*/, const Rays&, VMsgName /*turnMsg*/) { return {}; }
    virtual EraseAnims FullScreenErase(E& /*from*/, E& /*to*/) { return {}; }
    virtual EraseAnims SmallCrossErase(E&) { return {}; }
    virtual EraseAnims Square3x3Erase(E&) { return {}; }
    virtual EraseAnims FlyPlane(VCoordinate /*from*/, const std::string& /*fx*/, float /*seconds*/, VCoordinate /*to*/,
                                float /*angle*/) {
        return {};
    }
    virtual EraseAnims EnergySpade(VCoordinate /*to*/, float /*angle*/, float /*seconds*/) { return {}; }
    virtual EraseAnims CombieToSpecial(E&, VCoordinate /*to*/, int /*index*/) { return {}; }
    virtual EraseAnims CombieErase(E&, int /*index*/) { return {}; }

    // New elements, and elements that change. A response names one of these as a member pointer.
    virtual EraseAnims SimpleGen(E&, float /*delay*/) { return {}; }
    virtual EraseAnims DropGen(E&, float /*delay*/ = 0) { return {}; }
    virtual EraseAnims CombieTurn(E&, float /*delay*/) { return {}; }
    virtual EraseAnims GenJam(E&, float /*delay*/) { return {}; }
    virtual EraseAnims GenSpreadSand(E&, float /*delay*/) { return {}; }
    virtual EraseAnims ModifyWithCfg(E& /*old*/, E& /*made*/, float /*delay*/) { return {}; }
    virtual EraseAnims ModifyDirectly(E& /*old*/, E& /*made*/, float /*delay*/) { return {}; }
    virtual EraseAnims ModifyBooster(E& /*old*/, E& /*made*/, float /*delay*/) { return {}; }
    virtual EraseAnims ModifyColorBox(E& /*old*/, E& /*made*/, float /*delay*/) { return {}; }
    virtual EraseAnims ModifyRopeHead(E& /*old*/, E& /*made*/, float /*delay*/) { return {}; }
    virtual EraseAnims ModifyPackingBoxCenter(E& /*old*/, E& /*made*/, float /*delay*/) { return {}; }
    virtual EraseAnims SandLevelDown(E& /*old*/, E& /*made*/, float /*delay*/) { return {}; }
    virtual EraseAnims ButtonLevelDown(E& /*old*/, E& /*made*/, float /*delay*/) { return {}; }
    virtual EraseAnims JewelryBoxClose(E& /*old*/, E& /*made*/, float /*delay*/) { return {}; }
    virtual EraseAnims BonusModeTurnSpecial(E& /*old*/, E& /*made*/, float /*delay*/) { return {}; }
    virtual EraseAnims MagicTurnElement(E& /*old*/, E& /*made*/, float /*delay*/) { return {}; }
    virtual EraseAnims ConstantWinBoosterReplace(E& /*old*/, E& /*made*/, float /*delay*/) { return {}; }

    // The player's hand and boosters.
    virtual EraseAnims Swap(E&, bool /*isFrom*/, bool /*checkEnd*/) { return {}; }
    virtual EraseAnims SwapEffect(E&, bool /*horizontal*/) { return {}; }
    virtual EraseAnims SpecialSwapEffect(VCoordinate /*from*/, VCoordinate /*to*/) { return {}; }
    virtual EraseAnims Hammer(VCoordinate, float /*seconds*/) { return {}; }
    virtual EraseAnims PreClearPlane(VCoordinate, float /*angle*/, float /*seconds*/) { return {}; }
    virtual EraseAnims Shuffle(VCoordinate, bool /*isBooster*/) { return {}; }
    virtual EraseAnims ShuffleReplace(E& /*removed*/, E& /*created*/) { return {}; }
    virtual EraseAnims ShuffleFx(bool /*isBooster*/) { return {}; }

    // Counters and sounds.
    virtual EraseAnims FlyToCurrency(E&) { return {}; }
    virtual EraseAnims FlyToBakeCakePot(E&) { return {}; }
    virtual EraseAnims AddTournamentScore(VElementName, VCoordinate, float /*delay*/) { return {}; }
    virtual EraseAnims PlayAudio(const std::string& /*name*/, float /*delay*/ = 0) { return {}; }
};
}  // namespace VMatch3
