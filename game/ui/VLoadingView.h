// What players see while a level loads: its wallpaper between two rolls, and after a moment one of the pets at play.
#pragma once
#include "engine/ui/Image.h"

class VLoadingView : public Component {
public:
    OPTIONAL_NODE(SceneObject, attachPoint);  // of the pet
    OPTIONAL_NODE(Image, imageBackground);    // for templates: code leaves it as it is
    NODES(Image, imageWallPage, imageJuan);   // the paper and the rolls

    List<std::string> imageNames{"Change4_loading_1", "Change4_loading_2", "Change4_loading_3",
                                 "Change4_loading_4", "Change4_loading_5", "Change4_loading_6"};

private:
    void Wake() override;
    void AttachPicture();
};
