/*
 * Dresses wormholes, bamboo walls, exits for collectables and generators by switching parts on and
 * setting their order, turn and pictures. The views are set up from the values passed to Create or
 * Init and keep no link to the map, so a later change there does not reach them. Bamboo goes
 * through a bit mask that WallsAt gathers and Create spreads over the nodes; wormholes alone have
 * an effect to replay.
 */
#include "game/board/views/FeatureViews.h"

#include "engine/motion/ParticleSystem.h"
#include "game/board/VEraseElementPool.h"
#include "game/board/views/TurnOfFall.h"
#include "game/level/VEraseManager.h"
#include "game/match3/model/VEraseMap.h"

namespace VMatch3 {
TYPE_NAME(VEraseWormHoleView, "VEraseWormHoleView");
TYPE_NAME(VEraseBambooView, "VEraseBambooView");
TYPE_NAME(VEraseCollectorPointView, "VEraseCollectorPointView");
TYPE_NAME(VEraseSpecialCreatorView, "VEraseSpecialCreatorView");

void VEraseWormHoleView::Wake() {
    // This one is just the pattern that PlayEffect clones, so it stays hidden.
    effectOnce->SetActive(false);
    main->sortingLayer = SortingLayer::Element;
    main->order = VEraseDefine::ElementLayerToOrder(VElementLayer::OBJECT, false) - 10;
}

void VEraseWormHoleView::PlayEffect() {
    // A reference, so that the clone stays in its slot. The slots are used in turn, and the sixth
    // call comes back to slot 0.
    Ref<SceneObject>& effect = effectCache[current];
    if (!effect) effect = Clone(effectOnce);
    effect->SetActive(true);
    for (auto& particles : effect->GetBelow<ParticleSystem>()) {
        // A reused slot may still hold particles of its last run.
        particles->Clear();
        particles->Play();
    }
    current = (current + 1) % MAX_CACHE;
}

// A level shows only walls between two of its cells, the editor all.
int VEraseBambooView::WallsAt(VCoordinate co, const VEraseMapBase& map) {
    const bool isLevel = dynamic_cast<const VEraseMap*>(&map);
    auto stands = [&](const VMapUtil<VEraseElement*>& walls, VCoordinate cell, VDirection side) {
        return walls.Get(cell) && (!isLevel || (map.IsInside(cell) && map.IsInside(cell + side)));
    };
    // The walls running up and right are the left and bottom sides of `co` itself; the other two
    // belong to the cells below and to the left. A cell with just its own two walls gives 1 | 8 =
    // 9, which switches on nodes 0 and 3.
    return (stands(map.bambooVList, co, VDirection::LEFT) ? 1 : 0) |
           (stands(map.bambooVList, co + VDirection::BOTTOM, VDirection::LEFT) ? 2 : 0) |
           (stands(map.bambooHList, co + VDirection::LEFT, VDirection::BOTTOM) ? 4 : 0) |
           (stands(map.bambooHList, co, VDirection::BOTTOM) ? 8 : 0);
}

Ref<VEraseBambooView> VEraseBambooView::Create(VCoordinate co, const VEraseMapBase& map,
                                               const Ref<SceneObject>& parent) {
    const int mask = WallsAt(co, map);
    // Callers get null where no wall meets the corner.
    if (mask == 0) return nullptr;
    auto view = Instantiate<VEraseBambooView>(VEraseElementPool::ELEMENT_PATH + std::string("Bamboo"), parent);
    view->object->position = co.ToMapPosition();
    for (size_t bit = 0; bit < view->walls.size(); ++bit) view->walls[bit]->SetActive(mask >> bit & 1);
    return view;
}

void VEraseCollectorPointView::Init(VCoordinate co) {
    for (auto& part : object->GetBelow<Renderer>(true)) {
        part->sortingLayer = SortingLayer::Element;
        part->order = 101 + std::max(co.y, 0);  // those further down lie behind
    }
}

// Jelly has pictures of its own here, since it covers no piece.
static std::string PreviewOf(VElementName kind) {
    const VElementKind& about = VElementKind::Of(kind);
    if (about.group != VElementGroup::JELLY) return VEraseManager::GetElementResource(kind);
    return VEraseManager::GetElementSprite(Format("ICE_FULL_{0}", about.cfg->Level));
}

// The generator is turned with its cell; its pictures are turned back and fanned.
void VEraseSpecialCreatorView::Init(const List<VElementName>& eles, VDirection direction) {
    List<VElementName> kinds = eles;
    std::erase_if(kinds, [](VElementName kind) { return VElementKind::Of(kind).group == VElementGroup::NORMAL; });
    for (auto* set : {&items1, &items2, &items3})
        for (auto& picture : *set) picture->object->SetActive(false);
    if (kinds.empty()) return;

    // More than three kinds use the third set and show the first three. The set sets the count
    // below, so it must not hold more pictures than there are kinds.
    const auto& pictures = kinds.size() == 1 ? items1 : kinds.size() == 2 ? items2 : items3;
    const bool isReversed = direction == VDirection::RIGHT || direction == VDirection::TOP;
    const float fan = kinds.size() == 1 ? 0 : kinds.size() == 2 ? 20 : 30;
    const size_t last = pictures.size() - 1;
    for (size_t i = 0; i <= last; ++i) {
        // Three pictures stand at 30, 0 and -30 before the cell's turn is taken off; a single one
        // at 0.
        const float part = last > 0 ? static_cast<float>(i) / static_cast<float>(last) : 0;
        pictures[i]->object->SetActive(true);
        pictures[i]->object->rotation.z = Lerp(fan, -fan, part) - TurnOfFall(direction);
        pictures[i]->sprite = PreviewOf(kinds[isReversed ? last - i : i]);
    }
}
}  // namespace VMatch3
