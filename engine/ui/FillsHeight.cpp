#include "engine/scene/Template.h"
#include "engine/view/Screen.h"

// Enlarges what is drawn as high as the usual screen, as maps are, to the height of this one: there is more to scroll.
class FillsHeight : public Component {
    void Wake() override { object->scale = Vector3(1, 1, 1) * (Screen::height / Screen::leastHeight); }
};
TYPE_NAME(FillsHeight, "FillsHeight");
