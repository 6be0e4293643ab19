#include "game/match3/engine/Forecast.h"

#include "game/match3/engine/VPatternHelper.h"
#include "game/match3/engine/VTargetHelper.h"

namespace VMatch3 {

Forecast::Forecast(VEraseFlow& flow)
    : flow_(flow),
      map_(flow.eraseMap()),
      goal_(flow.runtime().goal),
      progress_(goal_.SaveTarget()),
      wasEmptyAnim_(std::exchange(flow.prefinedAnim().isEmptyAnim, true)),
      wereDropStatesStale_(map_.summary.dropStatesStale),
      counters_(map_.counters),
      presetPlaneTargets_(map_.presetPlaneTargets) {
    flow_.BeginForecast();
    auto remember = [](VEraseElement& e) { marks_.push_back({&e, e.marks}); };
    VMapPickeUtil::scan(map_, [&](const VEraseCell& cell) {
        cell.Each(remember);
        remember(*cell.Empty);
    });
}

Forecast::~Forecast() {
    for (; !changes_.empty(); changes_.pop_back()) {
        auto [e, isPlaced] = changes_.back();
        if (isPlaced)
            map_.RemoveElement(e->coordinate, e->layer, e->shape);
        else
            map_.PlaceElement(e->coordinate, e);
    }
    for (size_t i = firstMark_; i < marks_.size(); ++i) marks_[i].element->marks = marks_[i].marks;
    marks_.resize(firstMark_);
    map_.summary.dropStatesStale = wereDropStatesStale_;
    goal_.LoadTarget(progress_);
    flow_.EndForecast();
    flow_.prefinedAnim().isEmptyAnim = wasEmptyAnim_;
    map_.counters = counters_;
    map_.presetPlaneTargets = presetPlaneTargets_;
}

bool Forecast::Remove(VEraseElement& e) {
    if (map_.GetElement(e.coordinate, e.layer, e.shape) != &e) return false;
    map_.RemoveElement(e.coordinate, e.layer, e.shape);
    changes_.push_back({&e, false});
    return true;
}

VEraseElement& Forecast::place(VElementName name, VCoordinate co, std::string_view param, VCellShape shape) {
    VEraseElement& made = *map_.factory.Create(name, param, shape);
    made.SetCoordinate(co);
    for (VCoordinate covered : made.GetCoordinates())
        if (VEraseElement* there = map_.GetElement(covered, made.layer, shape)) Remove(*there);
    map_.PlaceElement(co, &made);
    changes_.push_back({&made, true});
    return made;
}

void Forecast::Play(const Msgs& messages) {
    DealPatterns(messages, flow_, [this](const VEraseMsgResponse& r) {
        apply(r);
        return false;
    });
}

void Forecast::apply(const VEraseMsgResponse& r) {
    for (VEraseElement* e : r.erases)
        if (Remove(*e)) goal_.CollectElement(e->name);
    for (auto& gen : r.gens) {
        if (!MakesJam(gen, map_)) continue;
        place(VElementName::JAM, gen.co);
        goal_.CollectElement(VElementName::JAM);
    }
    for (auto& change : r.modifes) {
        VEraseElement& old = *change.element;
        if (old.name == change.toName) continue;
        if (Remove(old) && VEraseDefine::IsNormalElement(old.name)) goal_.CollectElement(old.name);
        VEraseElement& made = place(change.toName, old.coordinate, old.param, old.shape);
        if (change.callback) change.callback(made);
        made.SetCommonValue(VEraseElement::MATCHING_STATE, static_cast<int>(MatchingState::Modify));
    }
}

bool Forecast::MakesJam(const VEraseMsgResponse::GenData& gen, const VEraseMap& map) {
    const VEraseElement* there = map.GetElement(gen.co, VElementLayer::SAND);
    return gen.name == VElementName::JAM && !(there && there->name == VElementName::JAM) &&
           (!gen.canGenerate || gen.canGenerate(map, gen.co));
}

void Forecast::DealPatterns(const Msgs& patterns, VEraseFlow& flow, const Seen& seen) {
    VEraseMsgResponse r;
    Msgs wave;
    for (auto& m : patterns) wave.push_back(NewMsg(*m));
    while (!wave.empty()) {
        Msgs next;
        for (auto& m : wave) {
            if (m->segDelay) {
                --m->segDelay;
                next.push_back(m);
                continue;
            }
            flow.DealOnePattern(*m, r);
            if (seen(r)) return;
            r.erases.Clear();
            r.gens.clear();
            r.modifes.clear();
        }
        next.insert(next.end(), r.patterns.begin(), r.patterns.end());
        r.patterns.clear();
        wave = std::move(next);
    }
}
}  // namespace VMatch3
