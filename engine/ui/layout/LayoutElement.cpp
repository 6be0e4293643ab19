/*
 * Gives the two enums codecs that go by name, and makes an Unseen transparent and untouchable.
 */
#include "engine/ui/layout/LayoutElement.h"

#include "engine/data/Codec.h"

template <> const engine::Codec& engine::codec<LayoutPin>() { return byName<LayoutPin>(); }
template <> const engine::Codec& engine::codec<LayoutWhen>() { return byName<LayoutWhen>(); }

void Unseen::Change(Surroundings& s) const {
    s.alpha = 0;
    s.clip = {};
    s.touchable = false;
}
