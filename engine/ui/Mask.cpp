#include "engine/ui/Mask.h"

#include "engine/scene/Template.h"
#include "engine/ui/Rect.h"

TYPE_NAME(Mask, "Mask");

void Mask::Change(Surroundings& s) const {
    const Box all = Rect::AreaOf(object.get());
    s.clip = s.clip.Common(s.world.Around(all));
    s.clear = s.clear.Common(s.world.Around(Box::Between(all.Min() + fadeFromMin, all.Max() - fadeToMax)));
}
