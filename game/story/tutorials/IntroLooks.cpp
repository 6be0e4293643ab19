#include "game/story/tutorials/IntroLooks.h"

#include "engine/data/Codec.h"

template <> const engine::Codec& engine::codec<VGuideTheme>() { return byName<VGuideTheme>(); }
template <> const engine::Codec& engine::codec<VHandAnim>() { return byName<VHandAnim>(); }
template <> const engine::Codec& engine::codec<VGuideSide>() { return byName<VGuideSide>(); }
