#include "game/ui/UiTypes.h"

#include "engine/data/Codec.h"

namespace engine {
template <> const Codec& codec<FaceElementTypes>() { return byNames<FaceElementTypes>(); }
template <> const Codec& codec<VDialogType>() { return byName<VDialogType>(); }
template <> const Codec& codec<ButtonSound>() { return byName<ButtonSound>(); }
}  // namespace engine
