// Plays a response: the board, the goal and the counters change, and the presentation hears of it.
#include "game/match3/engine/OperationSegments.h"
#include "game/match3/engine/VEraseFlow.h"
#include "game/match3/engine/VPatternHelper.h"

namespace VMatch3 {

// Applies everything in the response except its patterns, which the caller has to insert. Erasing
// comes before making, so that new elements find their cells cleared. Returns the generated
// elements first, then the modified ones; those that were refused are left out.
List<VEraseElement*> VEraseFlow::PlayRsp(VEraseMsgResponse& r) {
    count(r);
    for (auto& c : r.blockCells) timeline_.Insert<VCellBlockSegment>(0, *this, c.co, c.segCount);
    for (auto& c : r.preEraseDatas) timeline_.Insert<VPreEraseSegment>(0, *this, c.co, c.segCount);
    for (auto& c : r.rocketTarget) timeline_.Insert<VRocketTargetSegment>(0, *this, c.co, c.segCount);

    bool bordersFell = false;
    // An element listed twice is erased and counted once, as the second call finds it gone. Its
    // group is read after the removal, so taking it off the board must not destroy it.
    for (VEraseElement* e : r.erases)
        if (erase(*e)) bordersFell |= e->group == VElementGroup::PACKING_BOX_BORDER;
    // One update after the loop covers all borders that fell in this response.
    if (bordersFell) eraseMap_->UpdatePackingBoxHasBorder();
    for (VElementName name : r.targets) collect(name);
    for (auto& swap : r.swaps) runtime_->goal.SwapElement(swap.from, swap.to);

    List<VEraseElement*> made;
    for (auto& gen : r.gens)
        if (VEraseElement* e = generate(gen, r)) made.push_back(e);
    for (auto& change : r.modifes)
        if (VEraseElement* e = modify(change, r)) made.push_back(e);
    // Has to follow all the collecting above, which may have finished an area.
    clearDecorationAreas();
    // Comes last because generate and modify add their own animations to the response.
    prefinedAnim_->AddAnim(r.anims);
    return made;
}

void VEraseFlow::count(const VEraseMsgResponse& r) {
    bool inBonus = isInBonusMode();
    runtime_->IncreaseLevelScore(r.levelScore);
    runtime_->IncreaseSpecial(r.genSpecials, inBonus);
    runtime_->TrackingActivate(r.trackingActivate);
    runtime_->ColorEraseGenSpecial(r.colorEraseGens, inBonus);
    if (r.isSpecialSwap) runtime_->EraseStatisticsData.SpecialSwap(r.from, r.to);
    // What the bonus mode makes earns neither the five-second count nor energy score; the counters
    // above run in both modes.
    if (inBonus) return;
    runtime_->IncreaseFiveSecondCreatePronCount(r.genSpecial());
    if (isEditor() || runtime_->isEnergyOpen()) runtime_->IncreaseScore(r.score);
}

// Goal and decoration areas keep separate counts, so both must hear of each collected element.
void VEraseFlow::collect(VElementName name) {
    runtime_->goal.CollectElement(name, *eraseMap_);
    eraseMap_->CollectElementForDecorationArea(name);
}

void VEraseFlow::giveEnergy(const VEraseElement& e) {
    MsgPtr m = VPatternHelper::EnergyBomb(*eraseMap_, e);
    if (!m) return;
    InsertMatchSegment(m);
    isWaitingForInput_ = false;  // a booster that is placed before the first move may set one off
}

// ---- erasing ----
bool VEraseFlow::erase(VEraseElement& e) {  // false when it is gone already
    // Compares the element itself, not its name, so one that has been replaced by another of the
    // same kind is not erased in its place.
    if (eraseMap_->GetElement(e.coordinate, e.layer, e.shape) != &e) return false;
    if (e.group == VElementGroup::NORMAL) {
        giveEnergy(e);
    } else if (isInBonusMode() && VEraseDefine::IsSpecialElement(e.group)) {
        runtime_->IncreaseBonus(e.name);
        listener_->MagicExplore(e);
    }
    IncreateErase(e, 0);
    if (e.layer == VElementLayer::OBJECT)  // what lies below may wait for it
        InsertMatchSegment(VPatternHelper::CreateEraseMsg(MSG_OBJECT_LEVEL_ERASE, {e.coordinate}));
    // The cast relies on every element of this group being a button chain. It is told while it is
    // still on the board.
    if (e.group == VElementGroup::BUTTON_CHAIN) static_cast<VEraseButtonChainElement&>(e).SetReadyToErase();
    eraseMap_->creator.CountEraseElement(e.name, e.isCycleDrop);
    eraseMap_->RemoveElement(e.coordinate, e.layer, e.shape);
    prefinedAnim_->RemoveByLogic(e);
    // Follows the removal, so the goal, which is given the map, sees the board without this
    // element.
    collect(e.name);
    // An element that cannot drop was holding its place, so its removal changes how pieces may
    // fall. A falling one matters only through what lies above it.
    if (!e.canDrop || TopElementAffectSlideDrop(e.coordinate)) eraseMap_->DirtyMapDrop();
    return true;
}

bool VEraseFlow::TopElementAffectSlideDrop(VCoordinate co) const {
    // With slide drop enabled, the cell above is not looked at. At the top edge there is no such
    // cell, and the answer is false as well.
    if (eraseMap_->extraData && eraseMap_->extraData->EnableSlideDrop) return false;
    const VEraseCell* above = eraseMap_->GetCell(co + VDirection::TOP);
    return above && (above->HasElementGroup(VElementGroup::ICE) || above->HasElementGroup(VElementGroup::PUDDING) ||
                     above->HasElementGroup(VElementGroup::JELLY));
}

// ---- making and changing ----
void VEraseFlow::place(VEraseElement& made, VCoordinate co) {
    made.SetCoordinate(co);
    eraseMap_->PlaceElement(co, &made);
    if (!made.canDrop) eraseMap_->DirtyMapDrop();
}

VEraseElement* VEraseFlow::generate(const VEraseMsgResponse::GenData& gen, VEraseMsgResponse& r) {
    if (gen.canGenerate && !gen.canGenerate(*eraseMap_, gen.co)) return nullptr;
    // The layer comes from the name, as there is no element to ask yet. If the same kind is there
    // already, nothing is made or counted.
    const VEraseElement* there = eraseMap_->GetElement(gen.co, VElementKind::Of(gen.name).layer);
    if (there && there->name == gen.name) return nullptr;
    VEraseElement& made = *eraseMap_->factory.Create(gen.name);
    place(made, gen.co);
    IncreateGen(made);
    runtime_->goal.GenerateElement(made.name, *eraseMap_);
    // Jam counts for decoration areas when it appears, while other elements count when they are
    // collected.
    if (made.name == VElementName::JAM) eraseMap_->CollectElementForDecorationArea(VElementName::JAM);
    r.Animate((prefinedAnim_->*(gen.generateAnim ? gen.generateAnim : &EraseAnimSink::SimpleGen))(made, gen.animDelay));
    // Runs once the element is on the board and counted, so the callback can rely on its place.
    if (gen.callback) gen.callback(made);
    eraseMap_->creator.CountDropElement(made.name, false, false);
    return &made;
}

VEraseElement* VEraseFlow::modify(const VEraseMsgResponse::ModifyData& change, VEraseMsgResponse& r) {
    const VEraseElement& e = *change.element;
    if (e.name == change.toName) return nullptr;
    // Takes whatever now lies in that place, which may no longer be the element the response was
    // written for.
    VEraseElement* old = eraseMap_->RemoveElement(e.coordinate, e.layer, e.shape);
    if (!old) {
        // Nothing was left to remove, so the object there, or an empty one, stands in as the old
        // element. The new one is still made, but nothing is collected for it.
        old = eraseMap_->GetElementOrEmpty(e.coordinate, VElementLayer::OBJECT);
    } else {
        // A normal piece that turns into something else counts for the goal as if erased, and may
        // give energy too.
        if (old->group == VElementGroup::NORMAL) {
            collect(old->name);
            r.Animate(prefinedAnim_->NormalModifyCollect(*old));
            giveEnergy(*old);
        }
        if (!old->canDrop) eraseMap_->DirtyMapDrop();
    }
    // The delay only holds back the tournament score on screen; the counters change at once.
    IncreateErase(*old, change.animDelay);

    VEraseElement& made = *eraseMap_->factory.Create(change.toName, e.param, e.shape);
    made.isCycleDrop = old->isCycleDrop;
    // A piece that changes while falling hands its fall over, so the new one goes on from there
    // instead of starting at rest.
    if (old->dropInfo.hasMove()) made.dropInfo.Init(old->dropInfo);
    made.CopyOriginMsg(*old);
    place(made, e.coordinate);
    auto look = change.onModify ? change.onModify : &EraseAnimSink::ModifyWithCfg;
    r.Animate((prefinedAnim_->*look)(*old, made, change.animDelay));
    if (change.callback) change.callback(made);
    // Set after the callback, so this state stands whatever the callback wrote there.
    made.SetCommonValue(VEraseElement::MATCHING_STATE, static_cast<int>(MatchingState::Modify));
    eraseMap_->creator.CountEraseElement(old->name, old->isCycleDrop);
    eraseMap_->creator.CountDropElement(made.name, made.isCycleDrop, old->group == made.group);
    return &made;
}

// ---- counters of what comes and goes ----
void VEraseFlow::IncreateErase(VEraseElement& e, float delay) {
    // A level gathers either forks or festival currency from erased elements, never both. Without
    // extra data it is the currency.
    bool bakesCake = eraseMap_->extraData && eraseMap_->extraData->BakeCakeId >= 1;
    if (bakesCake)
        IncreaseBakeCakeFork(e);
    else
        IncreaseFestivalCurrency(e);
    runtime_->IncreateJuice(e.name);
    runtime_->EraseStatisticsData.EraseElement(e.name, isInBonusMode());
    if (runtime_->IncreateTourmentErase(e.name))
        prefinedAnim_->AddAnim(prefinedAnim_->AddTournamentScore(e.name, e.coordinate, delay));
}

void VEraseFlow::IncreateGen(const VEraseElement& e) {
    runtime_->IncreateJuice(e.name);
    // In the bonus mode the tournament is not even asked, so nothing made there counts, whereas
    // erasing still does.
    if (!isInBonusMode() && runtime_->IncreateTourmentGen(e.name))
        prefinedAnim_->AddAnim(prefinedAnim_->AddTournamentScore(e.name, e.coordinate, 0));
}

void VEraseFlow::IncreaseFestivalCurrency(VEraseElement& e) {
    if (!e.IsFestivalCurrency()) return;
    runtime_->increaseFestivalCurrency();
    listener_->AddFestivalCurrency();
    // The amount has been counted above in either case; this only decides whether it is shown with
    // a flight.
    if (runtime_->goal.IsTargetFinished() && listener_->FestivalFlyCompleted())
        listener_->SyncFestivalCurrency(e);
    else
        prefinedAnim_->AddAnim(prefinedAnim_->FlyToCurrency(e));
}

// Once the count has reached the limit, further forks are neither counted nor shown.
void VEraseFlow::IncreaseBakeCakeFork(VEraseElement& e) {
    if (!e.IsBakeCakeFork() || runtime_->bakeCakeForkCount >= VTableManager::GetGameConfigByID(1)->BakeCakeKnifeNum)
        return;
    runtime_->increaseBakeCakeFork();
    listener_->AddBakeCakeFork();
    prefinedAnim_->AddAnim(prefinedAnim_->FlyToBakeCakePot(e));
}

// ---- decoration areas ----
void VEraseFlow::clearDecorationAreas() {
    constexpr uint32_t shown = 75;
    for (DecorationArea& area : eraseMap_->decorationAreaList) {
        // Skips areas that are done or already waiting, so each finished area starts just one
        // delay.
        if (area.isFinishedByLogic || area.isInDelaySegment || !area.IsFinished()) continue;
        // While this is set, ChainOver returns at once, so the chain cannot end before the area
        // has been cleared.
        area.isInDelaySegment = true;
        // The action holds a reference to the area, so the list must keep its elements in place
        // until the delay is over.
        timeline_.Insert<VDelaySegment>(shown, [this, &area] {
            area.isInDelaySegment = false;
            area.isFinishedByLogic = true;
            eraseMap_->DirtyMapDrop();
            isWaitingForInput_ = false;
            UpdatePhoneAfterDecorationAreaClear(area);
        });
    }
}

void VEraseFlow::UpdatePhoneAfterDecorationAreaClear(const DecorationArea& area) {
    for (auto& [index, phones] : VMapPickeUtil::GetPhoneLines(*eraseMap_)) {
        // The first phone decides for its whole line, so no line may be empty.
        if (!area.IsInDecorateArea(phones[0]->coordinate)) continue;
        for (VErasePhoneElement* phone : phones) {
            // Every phone of the line takes the current round, but only enabled ones get an
            // animation.
            phone->currentRound = operationRound_;
            if (phone->state == VErasePhoneElement::PhoneState::Enable)
                prefinedAnim_->AddAnim(prefinedAnim_->SyncPhoneState(*phone, false));
        }
    }
}
}  // namespace VMatch3
