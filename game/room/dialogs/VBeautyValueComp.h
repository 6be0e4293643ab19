// The counter of style points on the home screen: how many groups of the current room have their looks.
#pragma once
#include "engine/motion/ParticleSystem.h"
#include "game/ui/counters/VUserResLabel.h"

class VBeautyValueComp : public VUserResLabel {
public:
    // A preference for each room: from when on the glow may invite the player again to keep it.
    static constexpr const char* kShowFestivalReserveFxNextDay = "Show_Festival_Reserve_Fx_Next_Day{0}";

    VItemType GetItemType() const override { return VItemType::BEAUTY; }
    CLICK(OnClicked);

private:
    void Wake() override;
    void Start() override;
    void UpdateUi();
    void PlayDecoratedFx();
    static bool CheckShowFestivalReserveFx();
    void UpdateFestivalReserveFx();
    static void SaveFestivalReserveFxNextDayTime();

    NODE(Image, progressBar, decoratedProgressBar, decoratedIcon);
    NODE(Text, beautyDesc);
    NODE(ParticleSystem, decoratedFx, festivalReserveFx);

    bool _isMarkRoomDecorated = false;  // the room is decorated, and the effect for that has not played yet
};
