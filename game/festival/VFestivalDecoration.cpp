// Part of a scene that is seen only in the days of its festival.
#include "game/festival/VFestivalHelper.h"
#include "game/runtime/VComponentBase.h"

class VFestivalDecoration : public VComponentBase {
    PROP(std::string, festivalId);
    void Wake() override { object->SetActive(VFestivalHelper::FestivalArtResId() == festivalId); }
};
TYPE_NAME(VFestivalDecoration, "VFestivalDecoration");
