// What a festival adds to the two dialogs after a won level of the weekly challenge.
#pragma once
#include "game/runtime/VComponentBase.h"

class VM3GameSuccessFestival : public VComponentBase {
public:
    void Init(const std::string& typeParam, bool isWeekly);
    Ref<Text> GetNumberText() const;
    Ref<SceneObject> GetCurrencyPos() const;

private:
    NODE(Image, ResTexture);
    NODE(SceneObject, iconRoot);
    Ref<SceneObject> iconObj;
};

class VM3GameLevelCompleteFestival : public VComponentBase {
public:
    void Init(const std::string& typeParam, bool isWeekly);

private:
    NODE(Image, ResTexture, icon, decor);
};
