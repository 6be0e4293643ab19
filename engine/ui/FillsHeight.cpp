#include "engine/scene/Template.h"
#include "engine/view/Screen.h"

// Of what is drawn as high as the usual screen, as maps are: on a higher one it is enlarged, and there is more to
// scroll.
class FillsHeight : public Component {
    void Wake() override { object->scale = Vector3(1, 1, 1) * (Screen::height / Screen::leastHeight); }
};
TYPE_NAME(FillsHeight, "FillsHeight");
