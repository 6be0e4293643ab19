// A material and its count: in stock, or as a recipe needs it.
#pragma once
#include "game/runtime/VComponentBase.h"

class VSnackMaterialItem : public VComponentBase {
public:
    void Init(const std::string& iconPath, int num, bool ready);
    void SetReady(bool ready);  // the stock covers it

    NODE(Image, ImgIcon);
    NODE(Text, TxtNum);
    OPTIONAL_NODE(SceneObject, GoReady);
};
