// The sizes that a text may have in each language. For templates: no code reads them.
#pragma once
#include "engine/data/Record.h"
#include "engine/scene/SceneObject.h"

struct VLocalizationFontSize : JsonDataBase<VLocalizationFontSize> {
    SAVED(std::string, localization);  // the language's code
    SAVED(int, size) = 0;
};

class VLocalizeLabelFontTag : public Component {
public:
    PROP(List<VLocalizationFontSize>, fontMinSizeList);
    PROP(List<VLocalizationFontSize>, fontMaxSizeList);
};
