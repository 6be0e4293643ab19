/*
 * Picks the one object that stands for a group: the first part that is linked, else its own
 * object.
 */
#include "game/ui/widgets/ControlGroup.h"

TYPE_NAME(ControlGroup, "ControlGroup");

Ref<SceneObject> ControlGroup::Root() const {
    if (root) return root;
    if (button) return button->object;
    if (imgContent) return imgContent->object;
    return txtContent ? txtContent->object : object;
}
