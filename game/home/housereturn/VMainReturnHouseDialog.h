// Shows the festival whose house comes back, and leads to its rooms.
#pragma once
#include "game/ui/VGameDialogBase.h"

class VMainReturnHouseDialog : public VGameDialogBase {
public:
    void Init();
    void UpdateUi(const std::string& fesId, const List<int>& roomIds);
    const std::string& FesId() const { return _fesId; }
    CLICK(OnClickReturn);
    void OnClose() override;

private:
    ON(HouseReturnEvents::UpdateState);
    void Enabled() override {
        Repeat(1, [this] { UpdateCountdown(); });
    }
    void UpdateButtonUi();
    void UpdateCountdown();

    NODE(Text, roomNameText, festivalStartTimeText, countDownText);
    NODE(SceneObject, startObj, greyObj);
    NODE(Image, festivalImg);
    std::string _fesId;
    bool _isJumpFestivalRoom = false;  // he has never been there: closing leads there too
};
