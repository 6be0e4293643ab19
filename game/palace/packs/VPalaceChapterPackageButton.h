// The button of a chapter's pack: at home, on the palace's map and in its rooms.
#pragma once
#include "game/shop/VTimedPackButton.h"

namespace Palace {
class VPalaceChapterPackageButton : public VTimedPackButton {
private:
    void Start() override;
    bool isOffered() const override;
    bool isLoaded() const override;
    bool isDownloaded() const override { return isLoaded(); }
    std::string icon() const override;
    int secondsLeft() const override;
    int reminderFrom() const override;
    void showPack() const override;
};
}  // namespace Palace
