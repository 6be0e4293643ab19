// Part of a scene that is seen only in the days of its festival.
#include "game/festival/FestivalNow.h"
#include "game/runtime/VComponentBase.h"

class VFestivalDecoration : public VComponentBase {
    PROP(std::string, festivalId);
    void Wake() override { object->SetActive(FestivalNow::FestivalArtResId() == festivalId); }
};
TYPE_NAME(VFestivalDecoration, "VFestivalDecoration");
