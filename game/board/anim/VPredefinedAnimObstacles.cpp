// Obstacles that are hit, opened, collected or that grow.
#include "game/board/anim/Catalogue.h"
#include "game/board/views/ObstacleViews.h"
#include "game/board/views/VEraseFlyElement.h"
#include "game/match3/engine/VMapPickeUtil.h"

namespace VMatch3 {
using namespace Catalogue;

// Turns a change that the rules have made to an obstacle into sounds, effects and a new or
// released view. Many methods hand back a timeline for the caller to wait on; others start their
// show at once and return an empty result. Elements are held by reference until a step runs, so
// they must outlive it. With isEmptyAnim set nothing is shown, and ThrowBubble leaves that check
// to its caller. LevelDown and ModifyElementTween do the common work of a lost level, while
// SplintersOf builds an effect name from the level and the colour.
static std::string SplintersOf(const VEraseElement& e, int color) {
    return Format("fx_wood_{0}_{1}", e.level(), VEraseDefine::GetColorDesc(color));
}

// ---- a level less ----
EraseAnims VPredefinedAnim::LevelDown(Element& old, Element& made, const std::string& soundName,
                                      const std::string& fxName, float fxDuration) {
    if (isEmptyAnim) return {};
    // The names are captured as copies, because callers pass strings made by Format that are gone
    // before the step runs. Both elements are captured by reference.
    return AtStart([=, this, &old, &made] {
        PlayAudio(soundName);
        ShowFx(fxName, old.coordinate, fxDuration);
        ReplaceView(old, made);
    });
}

EraseAnims VPredefinedAnim::ModifyColorBox(Element& old, Element& made, float delay) {
    if (isEmptyAnim) return {};
    // The entry is copied so that the effect name set below holds for this one change and leaves
    // the table as it is.
    VElementCfgItem config = ConfigOf(old).Copy();
    config.erase_fx = SplintersOf(old, static_cast<VEraseColorBoxElement&>(old).woodColor);
    return Timed(ModifyElementTween(old, made, delay, config));
}

EraseAnims VPredefinedAnim::JewelryBoxClose(Element& old, Element& made, float delay) {
    if (isEmptyAnim) return {};
    VElementCfgItem config = ConfigOf(old).Copy();
    // The normal path for a changed element is used, with a sound of its own and no effect name.
    config.erase_sound = "m_jewelry_box_close";
    config.erase_fx.clear();
    return Timed(ModifyElementTween(old, made, delay, config));
}

// ---- sand ----
EraseAnims VPredefinedAnim::SandLevelDown(Element& old, Element& made, float /*delay*/) {
    if (isEmptyAnim) return {};
    // The old level picks the effect, as the layer that breaks is the one that was there before
    // the hit.
    return LevelDown(old, made, "m_ceramic", Format("fx_sand{0}", old.level()), 4);
}

EraseAnims VPredefinedAnim::SandErase(Element& e) {
    if (isEmptyAnim) return {};
    Sequence sequence = After(0, [this, &e] {
        IncreaseTargetDisplay(VLvTarget::SAND);
        CheckDecorateTarget(e);
        PlayAudio("m_ceramic");
        ShowFx(Format("fx_sand{0}", e.level()), e.coordinate);
    });
    // The view stays for another 0.1 s, so that the effect has begun before the sand vanishes.
    return Timed(sequence.Append(After(0.1f, [this, &e] { ReleaseElementView(e); })));
}

EraseAnims VPredefinedAnim::SpreadSandErase(Element& e) {
    if (isEmptyAnim) return {};
    return AtStart([this, &e] {
        // The same sync is called where this sand grows, so clearing and growing both refresh one
        // display. Plain sand above uses an increase instead.
        SyncTargetNeedDisplay(VLvTarget::SPREAD_SAND);
        CheckDecorateTarget(e);
        PlayAudio("m_cross_sand_clear");
        ReleaseElementView(e);
        ShowFx("FX_guojiang", e.coordinate, 4);
    });
}

EraseAnims VPredefinedAnim::GenSpreadSand(Element& e, float /*delay*/) {
    if (isEmptyAnim) return {};
    const float duration = SecondsOf(Timing().SPREAD_GEN_SEG);
    Sequence sequence = After(0, [this, &e, duration] { ShowFx("fx_spread_sand", e.coordinate, duration); });
    // The sand and its number appear together, after three quarters of the effect: at 0.75 s if it
    // lasts 1 s.
    return Timed(sequence.Append(After(0.75f * duration, [this, &e] {
        CreateElementView(e);
        SyncTargetNeedDisplay(VLvTarget::SPREAD_SAND);
        PlayAudio("m_cross_sand_grow");
    })));
}

EraseAnims VPredefinedAnim::SpreadSandJarErase(Element& e, const Cells& cos) {
    if (isEmptyAnim) return {};
    // Whether sand follows is noted now, since the list belongs to the caller and may be gone when
    // the step runs.
    return AtStart([this, &e, spreads = !cos.empty()] {
        PlayAudio("m_jar_broken");
        ShowFx("FX_guojiang_A", e.coordinate, 1.5f);
        ReleaseElementView(e);
        // If the jar spreads sand, the sync is left to GenSpreadSand, which does it when the new
        // views appear. Only a jar without new sand must do it here.
        if (!spreads) SyncTargetNeedDisplay(VLvTarget::SPREAD_SAND);
    });
}

// ---- button chains ----
EraseAnims VPredefinedAnim::ButtonLevelDown(Element& old, Element& made, float /*delay*/) {
    if (isEmptyAnim) return {};
    return LevelDown(old, made, "m_brooch_broken_1", Format("FX_ChainPic_{0}", old.level()), 1);
}

EraseAnims VPredefinedAnim::ButtonTriggerAni(Element& e, float /*delay*/) {
    if (isEmptyAnim) return {};
    Sequence sequence = After(0, [this, &e] {
        PlayAudio("m_brooch_broken_2");
        ShowFx(Format("FX_ChainPic_{0}", e.level()), e.coordinate, 1);
    });
    // The view goes 0.1 s after the effect has started, so the two overlap for a moment.
    return Timed(sequence.Append(After(0.1f, [this, &e] { ReleaseElementView(e); })));
}

EraseAnims VPredefinedAnim::ButtonChainTriggerFlyTarget(Element& e, float delay) {
    if (isEmptyAnim) return {};
    return FlyIfCounted(e, {.delay = delay});
}

// ---- ropes ----
EraseAnims VPredefinedAnim::ModifyRopeHead(Element& old, Element& made, float /*delay*/) {
    if (isEmptyAnim) return {};
    // The cast is unchecked, so the old element must be a rope. Its level and colour before the
    // hit choose the splinters.
    return ModifyWithFx(old, made, SplintersOf(old, static_cast<VEraseRopeElement&>(old).ropeColor), "m_wood");
}

EraseAnims VPredefinedAnim::RopeErase(Element& e, int ropeIndex, bool erase, float delay) {
    if (isEmptyAnim) return {};
    return Timed(After(delay, [this, &rope = static_cast<VEraseRopeElement&>(e), ropeIndex, erase] {
        // The piece is taken off the rope only after the delay, and before the views below are
        // updated, so that they draw the rope without it.
        rope.ropeCellInfos.Remove(ropeIndex);
        // Whoever lies in these cells by now: a lock that lost a level is another element.
        for (VDirection side : {VDirection::NONE, VDirection::BOTTOM, VDirection::LEFT}) {
            // The rope's own cell and those below and to the left are visited. A cell without a
            // rope, or a rope without such a view, is skipped.
            const Element* linked = _eraseMap->GetElement(rope.coordinate + side, VElementLayer::ROPE);
            if (auto view = linked ? linked->view.as<VEraseRopeView>() : nullptr) view->UpdateRopeView(false);
        }
        // The flag makes sure that a rope is erased once: if two calls ask for it, the first finds
        // false and goes on, the second finds true and stops. A call without erase never touches
        // the flag.
        if (!erase || std::exchange(rope.isViewReleased, true)) return;
        const Ref<VEraseRopeView> view = rope.view.as<VEraseRopeView>();
        // DoErase tells how long its animation takes; without a view the time is zero.
        const float length = view ? view->DoErase() : 0;
        // Only the head has a lock to break and is counted, so a rope of several parts counts
        // once.
        if (rope.group == VElementGroup::ROPE_HEAD) {
            // Colours start at 1 and effects at 0: colour 1 takes effect 0, colour 6 takes effect
            // 5, and values outside are held to the nearest end.
            ShowFx(Format("Fx_rope_{0}", std::clamp(rope.ropeColor - 1, 0, 5)), rope.coordinate, length);
            CountInPlace(rope);
            PlayAudio("m_lock_broken");
        }
        // The view has to stay until its erase animation is over.
        player()->DelayCall(length, [this, &rope] { ReleaseElementView(rope); });
    }));
}

// ---- packing boxes ----
// The border jumps into the centre.
EraseAnims VPredefinedAnim::ErasePackingBorder(Element& e, const std::string& /*fxName*/,
                                               const std::string& /*soundName*/) {
    if (isEmptyAnim) return {};
    PlayAudio("m_package_broken");
    auto begin = [this, &e](EffectObject fx) {
        // The effect takes over the border's position, so this must come before the view is
        // released.
        if (auto border = e.view.as<VErasePackingBoxBorderView>())
            fx->SetWorldPosition(border->render->object->WorldPosition());
        ReleaseElementView(e);
        const Element* center = VMapPickeUtil::GetPackingBoxCenter(*_eraseMap, e.coordinate);
        const auto box = center ? center->view.as<VErasePackingBoxCenterView>() : nullptr;
        // Without a centre that has a view there is nowhere to fly to; the border is gone and the
        // effect plays out where it is.
        if (!box) return;
        const Vector3 end = box->GetChild()->WorldPosition();
        // The handle is moved 64 to the right and 64 up from the midpoint, which bends the path.
        // From (0, 0) to (200, 0) it is (164, 64).
        const Vector3 control = (fx->WorldPosition() + end) * 0.5f + Vector3{64, 64};
        box->AddBox();
        fx->GetOrAdd<Animation>()->Play("Cake_enter");
        // The box is shown after 0.416 + 0.501 = 0.917 s, still within the 1 s that the effect
        // lives. AddBox has run by then, at the start of the flight.
        Sequence().Append(DoBezier(fx, control, end, 0.416f, Space::World)).Wait(0.501f).Call(BodyOf(*center), [box] {
            box->ShowBox();
        });
    };
    FxWithDuration({.name = "fx_packing_border", .co = e.coordinate, .duration = 1, .onBegin = begin});
    return {};
}

EraseAnims VPredefinedAnim::ModifyPackingBoxCenter(Element& old, Element& made, float /*delay*/) {
    if (isEmptyAnim) return {};
    return AtStart([this, &old, &made] {
        // The sound belongs to the new view and is left out if none could be made.
        if (ReplaceView(old, made, "Cake_appear")) PlayAudio("m_package_open_1");
    });
}

// ---- phones and mouse holes ----
EraseAnims VPredefinedAnim::SyncPhoneState(Element& e, bool force) {
    const Ref<VErasePhoneView> phone = isEmptyAnim ? nullptr : e.view.as<VErasePhoneView>();
    if (!phone) return {};
    Sequence sequence;
    sequence.Call(BodyOf(e), [phone, force] { phone->SyncState(force); });
    // The state is read now, while the sequence is being built, so a change made later does not
    // add or remove the hint.
    if (static_cast<VErasePhoneElement&>(e).state == VErasePhoneElement::PhoneState::Enable)
        sequence.Wait(0.6f).Call(BodyOf(e), [phone] { phone->Hint(); });
    return Timed(sequence);
}

void VPredefinedAnim::PhoneHint(Element& e) {
    if (auto phone = isEmptyAnim ? nullptr : e.view.as<VErasePhoneView>()) phone->Hint();
}

EraseAnims VPredefinedAnim::PhoneCollect(Element& e) {
    if (isEmptyAnim) return {};
    Sequence sequence;
    if (auto phone = e.view.as<VErasePhoneView>()) sequence.Call(BodyOf(e), [phone] { phone->Collect(); });
    AppendCommonErase(e, sequence);
    // What flies to the goal is the phone's child, so a proxy of that name stands at the phone's
    // cell. The phone's own view is left to the other sequence.
    return FlyIfCounted(Proxy(VElementName::PHONE_CHILD, e.coordinate), {.removeOldView = false}) + Timed(sequence);
}

// Shared by the mouse hole methods: it finds the view, and without one returns an empty result and
// never calls the step. The lambda holds the view itself, so a later change of e.view does not
// redirect the step.
EraseAnims VPredefinedAnim::WithMouseHole(Element& e, Function<void(VEraseMouseHoleView&)> step) const {
    const Ref<VEraseMouseHoleView> hole = isEmptyAnim ? nullptr : e.view.as<VEraseMouseHoleView>();
    if (!hole) return {};
    return Timed(Sequence().Call(BodyOf(e), [hole, step] { step(*hole); }));
}

EraseAnims VPredefinedAnim::SyncMouseHoleState(Element& e, bool force) {
    return WithMouseHole(e, [force](VEraseMouseHoleView& hole) { hole.SyncState(force); });
}

EraseAnims VPredefinedAnim::MouseHoleRefresh(Element& e) {
    return WithMouseHole(e, [](VEraseMouseHoleView& hole) { hole.Refresh(); });
}

EraseAnims VPredefinedAnim::MouseCollect(Element& e) {
    if (isEmptyAnim) return {};
    // The mouse flies as a proxy, and removeOldView is false because the hole stays on the board
    // and only plays its own step.
    return FlyIfCounted(Proxy(VElementName::MOUSE, e.coordinate), {.removeOldView = false}) +
           WithMouseHole(e, [](VEraseMouseHoleView& hole) { hole.Collect(); });
}

// ---- bubble machines ----
EraseAnims VPredefinedAnim::BubbleMachineErase(Element& e, const List<Element*>& targets, const List<float>& seconds) {
    if (isEmptyAnim) return {};
    const int level = e.GetCommonValue(Element::LEVEL);
    // If level() is 3, a current value of 3 means that the machine fires, while 2 means that it
    // has only lost a level.
    const bool fires = level == e.level();  // it has just been filled up again
    if (auto machine = e.view.as<VEraseBubbleMachineView>(); machine && fires) {
        // The level is left to the callback and read anew there, whereas a machine that does not
        // fire shows it at once.
        machine->PlayAnimation("BubbleMachine_Trigger2", 0,
                               [machine, &e] { machine->ShowLevel(e.GetCommonValue(Element::LEVEL)); });
    } else if (machine) {
        PlayAudio("m_bubblemaker_water");
        machine->PlayAnimation("BubbleMachine_Trigger1");
        machine->ShowLevel(level);
    }
    if (!targets.empty()) PlayAudio("m_bubblemaker_bubble");
    auto footprint = e.GetCoordinates();
    const Cells nozzles(footprint.begin(), footprint.end());
    // The targets are shared out over the machine's cells in turn: with four cells the fifth
    // bubble leaves from the first again. Null targets are skipped but keep their index, so
    // seconds needs an entry for each target.
    for (size_t i = 0; i < targets.size(); ++i)
        if (targets[i]) ThrowBubble(nozzles[i % nozzles.size()], *targets[i], seconds[i]);
    return {};
}

void VPredefinedAnim::ThrowBubble(VCoordinate from, Element& target, float flyTime) {
    auto begin = [=, this, &target](EffectObject fx) {
        const Ref<VEraseFlyElement> bubble = fx->Get<VEraseFlyElement>();
        bubble->SetElement(Proxy(VElementName::BUBBLE, from));
        bubble->FlyUpWithDuration(flyTime, 256, 1);
        // A target with a view may still be moving, so the bubble chases it; without a view the
        // bubble flies to the target's cell.
        Tween flight = target.view ? DoElementChase(fx, target, flyTime)
                                   : DOLocalMove(fx, target.coordinate.ToMapPosition(), flyTime);
        // The coordinate is read at the landing, so the tap comes where the target lies by then.
        flight.Then(_mapBoard, [this, &target] { PlayElementTap(target.coordinate); });
        PlayAudio("m_drop_jump");
    };
    FxWithDuration({.name = "fx_fly_target", .co = from, .duration = flyTime, .onBegin = begin});
}

// ---- the others ----
void VPredefinedAnim::RefreshEnergyBomb(Element& e, bool underCirrus) {
    if (auto bomb = isEmptyAnim ? nullptr : e.view.as<VEraseEnergyBombView>()) bomb->RefreshNumShow(underCirrus);
}

EraseAnims VPredefinedAnim::IncreaseEnergy(Element& e, float /*delay*/) {
    const Ref<VEraseEnergyBombView> bomb = isEmptyAnim ? nullptr : e.view.as<VEraseEnergyBombView>();
    if (!bomb) return {};
    ShowFx("fx_dj_dingshi_A", e.coordinate, 1);
    bomb->Reset();
    bomb->PlayAnimation("Enerybomb_Trigger");
    PlayAudio("m_energy_num");
    bomb->EnergyChanged();
    return {};
}

// The frost goes along with what it has frozen.
EraseAnims VPredefinedAnim::Iceberg(Element& e, VCoordinate co) {
    if (isEmptyAnim) return {};
    if (e.view) e.view->PlayAnimation("Iceberg_Trigger");
    PlayAudio("m_ice_make");
    auto cling = [this, co](EffectObject fx) {
        // The frozen element is looked up when the effect begins. If there is none with a view,
        // the effect stays on its cell.
        const Element* frozen = _eraseMap->GetElement(co, VElementLayer::OBJECT);
        if (!frozen || !frozen->view) return;
        fx->SetParent(frozen->view->root());
        // The position counts from the new parent, so it is cleared after the parent is set.
        fx->position = {};
    };
    FxWithDuration({.name = "FX_ice_berg", .co = co, .onBegin = cling});
    return {};
}

EraseAnims VPredefinedAnim::FlapActive(Element& e, bool active) {
    if (auto flap = isEmptyAnim ? nullptr : e.view.as<VEraseFlapView>()) flap->SetActive(active);
    return {};
}

EraseAnims VPredefinedAnim::ConveyerMove(Element& e) {
    if (isEmptyAnim || !e.view) return {};
    // The rules have already given the element its new coordinate, and the view slides there from
    // wherever it stands.
    return Timed(DOLocalMove(e.view->Steer(), e.coordinate.ToMapPosition(), 0.4f).Ease(Ease::OutSine));
}

EraseAnims VPredefinedAnim::BearErase(Element& e, float delay) {
    if (isEmptyAnim) return {};
    // The card sound is for bears that count towards a goal; the others pop away without it.
    if (NeedFlyTarget(e.name)) PlayAudio("m_card_collect");
    return PopAway(e, delay, [this, &e](Sequence& sequence) { AppendCommonErase(e, sequence); });
}
}  // namespace VMatch3
