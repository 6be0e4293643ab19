// Which cells messages are going to hit, before they do: also by the specials that they set off.
#include "game/match3/engine/VEraseFlow.h"
#include "game/match3/engine/VPatternHelper.h"
#include "game/match3/engine/VSegmentConfig.h"

namespace VMatch3::VPatternHelper {
namespace {
class PreErase {
public:
    explicit PreErase(VEraseFlow& flow) : flow_(flow), map_(flow.eraseMap()) {}
    void Follow(const Msgs& messages, uint32_t later = 0) {
        for (auto& message : messages) {
            for (VCoordinate co : message->elements) {
                VEraseCell* cell = map_.GetCell(co);
                if (cell) follow(*message, *cell, message->segDelay + later);
            }
        }
    }
    List<VEraseMsgResponse::CellData> hits;

private:
    void follow(const VEraseMsg& message, VEraseCell& cell, uint32_t delay) {
        if (message.msg == MSG_CREATE_JAM) {
            cell.willGenJam |= flow_.runtime().goal.HasTarget(VLvTarget::JAM);
            return;
        }
        VEraseElement* hit = cell.MsgTarget(message.msg);
        if (!hit || !counted_.Add(hit)) return;
        hits.push_back({hit->coordinate, delay});
        if (!VEraseDefine::IsSpecialElement(hit->group) || hit->GetCommonValue(VEraseElement::IS_TRIGGERED)) return;
        hit->SetCommonValue(VEraseElement::IS_TRIGGERED, 1);
        fire(*hit, message, delay);
    }

    void fire(const VEraseElement& special, const VEraseMsg& cause, uint32_t delay) {
        const VCoordinate co = special.coordinate;
        const VSegmentConfig& ticks = VEraseConfig::segConfig();
        const uint32_t origin = cause.origin_group_id ? cause.origin_group_id : cause.group_id;
        auto lineOptions = [&] {
            return LineOptions{.hasJam = cause.hasJam,
                               .groupId = map_.counters.GetUniqueId(),
                               .originId = origin,
                               .delay = delay + ticks.LINE_ERASE_WAIT_SEG};
        };
        switch (special.group) {
            case VElementGroup::SQUARE_ERASE: {
                Blast cross = EraseSquare(map_, co, origin, delay + ticks.Square_Erase_Delay);
                // With the small area a rocket that others set off hits nothing around it.
                if (!map_.enableSmallRocketArea()) Follow(cross.messages);
                if (MsgPtr jam = CreateJamArea(map_, co, 0, cross.cells, cause.hasJam)) Follow({jam});
                break;
            }
            case VElementGroup::BOMB:
                Follow(EraseBomb(map_, co, VMapPickeUtil::Bomb(map_, co), cause.hasJam, origin), delay);
                break;
            case VElementGroup::LINE_H: Follow(EraseH(map_, co, lineOptions()).messages); break;
            case VElementGroup::LINE_V: Follow(EraseV(map_, co, lineOptions()).messages); break;
            default: break;  // where rays and rockets go is not known yet
        }
    }

    VEraseFlow& flow_;
    VEraseMap& map_;
    Set<const VEraseElement*> counted_;
};
}  // namespace

List<VEraseMsgResponse::CellData> GetPreEraseDate(const Msgs& messages, VEraseFlow& flow) {
    PreErase forecast(flow);
    forecast.Follow(messages);
    return std::move(forecast.hits);
}
}  // namespace VMatch3::VPatternHelper
