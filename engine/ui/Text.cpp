// NOT THERE YET: measuring and drawing
#include "engine/ui/Text.h"

#include "engine/data/Codec.h"
#include "engine/scene/Template.h"

TYPE_NAME(Text, "Text");

template <> const engine::Codec& engine::codec<TextAlign>() { return byName<TextAlign>(); }

Vector2 Text::PreferredSize() const { return {}; }
void Text::Draw(Pen&) {}
