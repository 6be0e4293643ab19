// The particles around flying festival currency, in the look of that festival. A look is a material with a file,
// {"mainTexture": "candy_4x2"}: a sheet of so many pictures across and down.
#pragma once
#include "engine/motion/ParticleSystem.h"
#include "game/runtime/VComponentBase.h"

class VFlyResTexture : public VComponentBase {
public:
    bool Init(Row<VTableItem::Entry> item, int count);  // leaves other items alone; always true
    void Init(const std::string& TypeParam);
    NODE(ParticleSystem, ResTexture);
};
