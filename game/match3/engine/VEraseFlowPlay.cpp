// Plays a response: the board, the goal and the counters change, and the presentation hears of it.
#include "game/match3/engine/OperationSegments.h"
#include "game/match3/engine/VEraseFlow.h"
#include "game/match3/engine/VPatternHelper.h"

namespace VMatch3 {

List<VEraseElement*> VEraseFlow::PlayRsp(VEraseMsgResponse& r) {
    count(r);
    for (auto& c : r.blockCells) timeline.Insert<VCellBlockSegment>(0, *this, c.co, c.segCount);
    for (auto& c : r.preEraseDatas) timeline.Insert<VPreEraseSegment>(0, *this, c.co, c.segCount);
    for (auto& c : r.rocketTarget) timeline.Insert<VRocketTargetSegment>(0, *this, c.co, c.segCount);

    bool bordersFell = false;
    for (VEraseElement* e : r.erases)
        if (erase(*e)) bordersFell |= e->group == VElementGroup::PACKING_BOX_BORDER;
    if (bordersFell) eraseMap->UpdatePackingBoxHasBorder();
    for (VElementName name : r.targets) collect(name);
    for (auto& swap : r.swaps) runtime->goal.SwapElement(swap.from, swap.to);

    List<VEraseElement*> made;
    for (auto& gen : r.gens)
        if (VEraseElement* e = generate(gen, r)) made.push_back(e);
    for (auto& change : r.modifes)
        if (VEraseElement* e = modify(change, r)) made.push_back(e);
    clearDecorationAreas();
    prefinedAnim->AddAnim(r.anims);
    return made;
}

void VEraseFlow::count(const VEraseMsgResponse& r) {
    bool inBonus = isInBonusMode();
    runtime->IncreaseLevelScore(r.levelScore);
    runtime->IncreaseSpecial(r.genSpecials, inBonus);
    runtime->TrackingActivate(r.trackingActivate);
    runtime->ColorEraseGenSpecial(r.colorEraseGens, inBonus);
    if (r.isSpecialSwap) runtime->EraseStatisticsData.SpecialSwap(r.from, r.to);
    if (inBonus) return;
    runtime->IncreaseFiveSecondCreatePronCount(r.genSpecial());
    if (isEditor || runtime->isEnergyOpen()) runtime->IncreaseScore(r.score);
}

void VEraseFlow::collect(VElementName name) {
    runtime->goal.CollectElement(name, *eraseMap);
    eraseMap->CollectElementForDecorationArea(name);
}

void VEraseFlow::giveEnergy(const VEraseElement& e) {
    MsgPtr m = VPatternHelper::EnergyBomb(*eraseMap, e);
    if (!m) return;
    InsertMatchSegment(m);
    isWaitingForInput = false;  // a booster that is placed before the first move may set one off
}

// ---- erasing ----
bool VEraseFlow::erase(VEraseElement& e) {  // false when it is gone already
    if (eraseMap->GetElement(e.coordinate, e.layer, e.shape) != &e) return false;
    if (e.group == VElementGroup::NORMAL) {
        giveEnergy(e);
    } else if (isInBonusMode() && VEraseDefine::IsSpecialElement(e.group)) {
        runtime->IncreaseBonus(e.name);
        listener->MagicExplore(e);
    }
    IncreateErase(e, 0);
    if (e.layer == VElementLayer::OBJECT)  // what lies below may wait for it
        InsertMatchSegment(VPatternHelper::CreateEraseMsg(MSG_OBJECT_LEVEL_ERASE, {e.coordinate}));
    if (e.group == VElementGroup::BUTTON_CHAIN) static_cast<VEraseButtonChainElement&>(e).SetReadyToErase();
    eraseMap->creator.CountEraseElement(e.name, e.isCycleDrop);
    eraseMap->RemoveElement(e.coordinate, e.layer, e.shape);
    prefinedAnim->RemoveByLogic(e);
    collect(e.name);
    if (!e.canDrop || TopElementAffectSlideDrop(e.coordinate)) eraseMap->DirtyMapDrop();
    return true;
}

bool VEraseFlow::TopElementAffectSlideDrop(VCoordinate co) const {
    if (eraseMap->extraData && eraseMap->extraData->EnableSlideDrop) return false;
    const VEraseCell* above = eraseMap->GetCell(co + VDirection::TOP);
    return above && (above->HasElementGroup(VElementGroup::ICE) || above->HasElementGroup(VElementGroup::PUDDING) ||
                     above->HasElementGroup(VElementGroup::JELLY));
}

// ---- making and changing ----
void VEraseFlow::place(VEraseElement& made, VCoordinate co) {
    made.SetCoordinate(co);
    eraseMap->PlaceElement(co, &made);
    if (!made.canDrop) eraseMap->DirtyMapDrop();
}

VEraseElement* VEraseFlow::generate(const VEraseMsgResponse::GenData& gen, VEraseMsgResponse& r) {
    if (gen.canGenerate && !gen.canGenerate(*eraseMap, gen.co)) return nullptr;
    const VEraseElement* there = eraseMap->GetElement(gen.co, VElementKind::Of(gen.name).layer);
    if (there && there->name == gen.name) return nullptr;
    VEraseElement& made = *eraseMap->factory.Create(gen.name);
    place(made, gen.co);
    IncreateGen(made);
    runtime->goal.GenerateElement(made.name, *eraseMap);
    if (made.name == VElementName::JAM) eraseMap->CollectElementForDecorationArea(VElementName::JAM);
    r.Animate((prefinedAnim->*(gen.generateAnim ? gen.generateAnim : &EraseAnimSink::SimpleGen))(made, gen.animDelay));
    if (gen.callback) gen.callback(made);
    eraseMap->creator.CountDropElement(made.name, false, false);
    return &made;
}

VEraseElement* VEraseFlow::modify(const VEraseMsgResponse::ModifyData& change, VEraseMsgResponse& r) {
    const VEraseElement& e = *change.element;
    if (e.name == change.toName) return nullptr;
    VEraseElement* old = eraseMap->RemoveElement(e.coordinate, e.layer, e.shape);
    if (!old) {
        old = eraseMap->GetElementOrEmpty(e.coordinate, VElementLayer::OBJECT);
    } else {
        if (old->group == VElementGroup::NORMAL) {
            collect(old->name);
            r.Animate(prefinedAnim->NormalModifyCollect(*old));
            giveEnergy(*old);
        }
        if (!old->canDrop) eraseMap->DirtyMapDrop();
    }
    IncreateErase(*old, change.animDelay);

    VEraseElement& made = *eraseMap->factory.Create(change.toName, e.param, e.shape);
    made.isCycleDrop = old->isCycleDrop;
    if (old->dropInfo.hasMove()) made.dropInfo.Init(old->dropInfo);
    made.CopyOriginMsg(*old);
    place(made, e.coordinate);
    auto look = change.onModify ? change.onModify : &EraseAnimSink::ModifyWithCfg;
    r.Animate((prefinedAnim->*look)(*old, made, change.animDelay));
    if (change.callback) change.callback(made);
    made.SetCommonValue(VEraseElement::MATCHING_STATE, static_cast<int>(MatchingState::Modify));
    eraseMap->creator.CountEraseElement(old->name, old->isCycleDrop);
    eraseMap->creator.CountDropElement(made.name, made.isCycleDrop, old->group == made.group);
    return &made;
}

// ---- counters of what comes and goes ----
void VEraseFlow::IncreateErase(VEraseElement& e, float delay) {
    bool bakesCake = eraseMap->extraData && eraseMap->extraData->BakeCakeId >= 1;
    if (bakesCake)
        IncreaseBakeCakeFork(e);
    else
        IncreaseFestivalCurrency(e);
    runtime->IncreateJuice(e.name);
    runtime->EraseStatisticsData.EraseElement(e.name, isInBonusMode());
    if (runtime->IncreateTourmentErase(e.name))
        prefinedAnim->AddAnim(prefinedAnim->AddTournamentScore(e.name, e.coordinate, delay));
}

void VEraseFlow::IncreateGen(const VEraseElement& e) {
    runtime->IncreateJuice(e.name);
    if (!isInBonusMode() && runtime->IncreateTourmentGen(e.name))
        prefinedAnim->AddAnim(prefinedAnim->AddTournamentScore(e.name, e.coordinate, 0));
}

void VEraseFlow::IncreaseFestivalCurrency(VEraseElement& e) {
    if (!e.IsFestivalCurrency()) return;
    runtime->increaseFestivalCurrency();
    listener->AddFestivalCurrency();
    if (runtime->goal.IsTargetFinished() && listener->FestivalFlyCompleted())
        listener->SyncFestivalCurrency(e);
    else
        prefinedAnim->AddAnim(prefinedAnim->FlyToCurrency(e));
}

void VEraseFlow::IncreaseBakeCakeFork(VEraseElement& e) {
    if (!e.IsBakeCakeFork() || runtime->bakeCakeForkCount >= VTableManager::GetGameConfigByID(1)->BakeCakeKnifeNum)
        return;
    runtime->increaseBakeCakeFork();
    listener->AddBakeCakeFork();
    prefinedAnim->AddAnim(prefinedAnim->FlyToBakeCakePot(e));
}

// ---- decoration areas ----
void VEraseFlow::clearDecorationAreas() {
    constexpr uint32_t shown = 75;
    for (DecorationArea& area : eraseMap->decorationAreaList) {
        if (area.isFinishedByLogic || area.isInDelaySegment || !area.IsFinished()) continue;
        area.isInDelaySegment = true;
        timeline.Insert<VDelaySegment>(shown, [this, &area] {
            area.isInDelaySegment = false;
            area.isFinishedByLogic = true;
            eraseMap->DirtyMapDrop();
            isWaitingForInput = false;
            UpdatePhoneAfterDecorationAreaClear(area);
        });
    }
}

void VEraseFlow::UpdatePhoneAfterDecorationAreaClear(const DecorationArea& area) {
    for (auto& [index, phones] : VMapPickeUtil::GetPhoneLines(*eraseMap)) {
        if (!area.IsInDecorateArea(phones[0]->coordinate)) continue;
        for (VErasePhoneElement* phone : phones) {
            phone->currentRound = operationRound;
            if (phone->state == VErasePhoneElement::PhoneState::Enable)
                prefinedAnim->AddAnim(prefinedAnim->SyncPhoneState(*phone, false));
        }
    }
}
}  // namespace VMatch3
