#include "game/match3/model/VEraseElement.h"

#include "game/match3/engine/TableChange.h"
#include "game/match3/engine/VSegmentConfig.h"
#include "game/match3/model/VEraseCell.h"
#include "game/tables/VTableManager.h"

namespace VMatch3 {
namespace {
struct Kind : VElementKind {
    Kind() = default;
    Kind(VElementName n, Row<VTableM3Element::Entry> row) {
        name = n;
        cfg = row;
        if (!row) return;
        group = row->Group;
        layer = row->Layer;
        width = row->Width;
        height = row->Height;
        level_ = row->Level;
        color = row->EraseColor;
        exploreBlock = row->ExploreBlock;
        rocketOrder = row->RocketOrder;
        rocketWeight = row->RocketWeight;
        canDrop = row->CanDrop == 1;
        canMatch = row->CanMatch == 1;
        canErase = row->CanErase == 1;
        canSwap = row->CanSwap == 1;
        canShuffle = row->CanShuffle == 1;
        forzen = row->Frozen == 1;
        hide_object = row->HideObject == 1;
        hideLowerLayerAppear = row->HideLowerLayerAppear == 1;
        pass_same_level_msg = row->PassSameLevelMsg == 1;
        pass_neighbor_msg = row->PassNeighborMsg == 1;
        SpreadBlock = row->SpreadBlock == 1;
        SpreadJam = row->SpreadJam == 1;
    }
};
std::array<Kind, static_cast<size_t>(VElementName::COUNT)> kinds;
}  // namespace

void VElementKind::Load() {
    static const TableRow* seen;
    if (!NoticeChange(VTableManager::GetM3Element(), seen)) return;
    for (size_t i = 0; i < kinds.size(); ++i) {
        auto name = static_cast<VElementName>(i);
        kinds[i] = Kind(name, VTableManager::GetM3ElementByID(name));
    }
}

const VElementKind& VElementKind::Of(VElementName name) { return kinds[static_cast<size_t>(name)]; }

VEraseElement::VEraseElement(VElementName name, std::string_view param, VCellShape shape)
    : VElementKind(Of(name)), id(made_++), shape(shape), param(param) {
    SetCommonValue(LEVEL, level_);
}

void VEraseElement::ReplaceElement(VElementName newName) {
    if (newName == name) return;
    VEraseCell* cell = currentCell;
    if (cell) cell->Remove(layer, shape);
    static_cast<VElementKind&>(*this) = Of(newName);
    isMovedByShuffleBooster = false;
    view = nullptr;
    if (cell) cell->Set(layer, this);
}

bool VEraseElement::IsNoRocketTargetMatching() const {
    return GetCommonValue(MATCHING) && !(currentCell && currentCell->IsRocketTarget());
}

bool VEraseElement::IsFestivalCurrency() const {
    return VEraseDefine::IsNormalElement(name) && param == VEraseDefine::currencyElePara;
}

bool VEraseElement::IsBakeCakeFork() const {
    return VEraseDefine::IsNormalElement(name) && param == VEraseDefine::bakeCakeForkElePara;
}

bool VEraseElement::HandleMsg(uint32_t groupId) {
    if (groupId == 0) return true;
    auto& [common, taken, count] = marks;
    auto end = taken.begin() + std::min<size_t>(count, MSG_BUFFER_COUNT);
    if (std::find(taken.begin(), end, groupId) != end) return false;
    taken[count++ % MSG_BUFFER_COUNT] = groupId;
    return true;
}

static bool recent(uint32_t then, uint32_t tick) {
    return tick - then <= static_cast<uint32_t>(VEraseConfig::segConfig().Multi_Erase_CD_Seg);
}

bool VEraseElement::handle(Origins& known, uint32_t origin, uint32_t tick) {
    if (origin == 0) return true;
    for (Origin& o : known)
        if (o.id == origin) {
            if (recent(o.tick, tick)) return false;
            o.tick = tick;
            return true;
        }
    known.push_back({origin, tick});
    return true;
}

void VEraseElement::forget(Origins& known, uint32_t tick) {
    std::erase_if(known, [&](Origin& o) { return !recent(o.tick, tick); });
}
}  // namespace VMatch3
