// Leads from the other rooms to that of the festival which has come back, and tells how much he can buy there.
#pragma once

class VHouseReturnlShortcutUI : public VComponentBase {
public:
    void Init();
    bool Visible() const { return _isVisible; }
    CLICK(OnMainRoomToFesRoom) { Send<HouseReturnEvents::CheckJumpHouseReturnFesRoom>(); }

private:
    ON(HouseReturnEvents::UpdateState) { Init(); }
    ON(UserDataProps::FestivalCurrency) { Init(); }
    void Wake() override { Init(); }

    NODE(Text, canUnlockFurNumText);
    NODE(SceneObject, canUnlockFurSign);
    bool _isVisible = false;
};
