// Where rockets fly: what the blast that sends them does by itself comes first, then the generation of the play
// chooses.
#include "game/match3/engine/Forecast.h"
#include "game/match3/engine/VRocketTargetUtil.h"
#include "game/match3/engine/VRocketTargetUtil3.h"

namespace VMatch3::VMapPickeUtil {
// What the level names comes first, as often as there are rockets.
static Cells withPresets(const VEraseMap& map, const Cells& chosen) {
    Cells all;
    for (VCoordinate co : map.presetPlaneTargets)
        if (map.IsAreaInside(co)) all.push_back(co);
    int presets = all.Count();
    for (VCoordinate co : chosen)
        if (std::find(all.begin(), all.begin() + presets, co) == all.begin() + presets) all.push_back(co);
    all.resize(std::min(all.size(), chosen.size()));
    return all;
}

static int generation(const VEraseFlow& flow) {
    auto& settings = flow.runtime().extraMapData;
    return settings ? settings->isNewPlane : 0;
}

static Cells choose(const RocketRequest& request, VEraseFlow& flow) {
    switch (generation(flow)) {
        case 0: return VRocketTargetUtil(flow, request.hasJam).GetRocketTarget(request.count, request.msg);
        case 1: return VRocketTargetUtil2(flow, request.hasJam).GetRocketTarget(request.count, request.msg);
        default: return VRocketTargetUtil3(flow, request.hasJam).GetRocketTarget(request.count, request.msg);
    }
}

Cells GetRocketTarget(const RocketRequest& request, VEraseFlow& flow) {
    VEraseMap& map = flow.eraseMap();
    if (request.count < 1) return {};
    Cells chosen;
    {
        Forecast forecast(flow);
        for (VEraseElement* square : request.squares) forecast.Remove(*square);
        forecast.Play(request.patterns);
        scan(map, [&](const VEraseCell& cell) {  // diamonds that lie open leave by themselves
            const VEraseElement* top = cell.GetTopElement();
            if (top && top->group == VElementGroup::DIAMOND) flow.runtime().goal.CollectElement(top->name);
        });
        chosen = choose(request, flow);
    }
    chosen = withPresets(map, chosen);
    if (generation(flow) == 0)  // the later ones aim at a preset until it is hit
        for (VCoordinate co : chosen) map.presetPlaneTargets.Remove(co);
    return chosen;
}

Cells GetRocketTarget(int count, const List<VElementGroup>& ignoreGroup, VEraseFlow& flow) {
    if (generation(flow) == 0) return VRocketTargetUtil(flow, false).GetRocketTarget(count, ignoreGroup);
    return choose({.count = count}, flow);
}
}  // namespace VMatch3::VMapPickeUtil
