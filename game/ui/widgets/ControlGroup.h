// The usual parts of an offer or a choice, for dialogs that have several of them: NODE(ControlGroup, stepMore).
// A template names those that it has no use for under `unseen`.
#pragma once
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

class ControlGroup : public Component {
public:
    OPTIONAL_NODE(SceneObject, root);
    NODE(Button, button);
    NODE(Image, imgContent, imgFrame, imgBackground, imgSubContent);
    NODE(Text, txtContent);
    OPTIONAL_NODE(ControlGroup, subGroup);

    Ref<SceneObject> Root() const;  // what is shown and hidden for it; a template with an unseen button links `root`
};
