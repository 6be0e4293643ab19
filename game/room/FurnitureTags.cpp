#include "game/room/FurnitureTags.h"

#include "engine/data/Codec.h"
#include "game/room/VFurnitureEffectType.h"

TYPE_NAME(VFurnitureInfo, "VFurnitureInfo");
TYPE_NAME(VFurnitureImgTag, "VFurnitureImgTag");
TYPE_NAME(VFurnitureTag, "VFurnitureTag");
TYPE_NAME(VFurnitureEffectType, "VFurnitureEffectType");
FLY_TARGET(VFurnitureTarget);

template <> const engine::Codec& engine::codec<VFurEffectType>() { return byName<VFurEffectType>(); }
template <> const engine::Codec& engine::codec<VInitedBool>() { return byName<VInitedBool>(); }
