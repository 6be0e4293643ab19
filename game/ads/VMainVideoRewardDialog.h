// Shows the gems that a video has paid, and offers the next one of the chain.
#pragma once
#include "game/ui/VGameDialogBase.h"

class VMainVideoRewardDialog : public VGameDialogBase {
public:
    // The "price" is what the video has paid.
    void init(VRvType rvType, const std::string& priceIconSprite, int priceNumber, int remainingTimes);

    CLICK(onReceive) { close(false); }
    CLICK(onReceiveAndWatch) { close(true); }
    void OnClose() override { close(false); }
    void OnBackKey() override { close(false); }

private:
    void close(bool watchAgain);
    static void OpenSelectFurniture();  // that he lacked the gems for

    NODE(Text, txtTitle, uiPriceNumber);
    NODE(Image, uiPriceIcon);
    NODE(SceneObject, uiReceiveAndWatchGo);
};
