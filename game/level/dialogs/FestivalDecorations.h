// Decorations of a festival for the two dialogs after a won level of the weekly challenge. Nobody shows them yet: those
// dialogs have places of their own for its currency.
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
