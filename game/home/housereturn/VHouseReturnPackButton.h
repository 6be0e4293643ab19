// The buttons on the home screen for what is sold while the house of an old festival is open again.
#pragma once
#include "game/shop/VTimedPackButton.h"

class VHouseReturnPackButton : public VTimedPackButton {
protected:
    void Start() override;

private:
    bool isLoaded() const override;
    bool isDownloaded() const override { return isLoaded(); }
    int secondsLeft() const override;
    int reminderFrom() const override;
};

class VHouseReturnCoinPackageButton : public VHouseReturnPackButton {
    void Start() override;
    bool isOffered() const override;
    std::string icon() const override;
    void showPack() const override { Send<HouseReturnEvents::ShowHouseReturnCoinPackage>(); }
};

class VHouseReturnFurniturePackageBtn : public VHouseReturnPackButton {
    bool isOffered() const override;
    std::string icon() const override;
    void showPack() const override { Send(HouseReturnEvents::ShowHouseReturnFurniturePackage::Create()); }
};

// For the reviewers of a store, who can buy the pack wherever they are once a period was announced to them.
class VHouseReturnCoinPackageButtonForAudition : public VComponentBase {
public:
    void InitEntry();
    CLICK(OnShowDetailDialog);
    PROP(std::string, festivalId);

private:
    ON(GameEvents::UserDataLoaded) { InitEntry(); }
    ON(GameEvents::ResourceBundleDownloadDone, e) {
        if (e.bundleName == festivalId) InitEntry();
    }
    ON(GameEvents::ResourceManagerExInitForceDiffed) { ForceReloadRes(); }
    ON(GameEvents::ResourceManagerExInitResourceReady) { ForceReloadRes(); }
    void Wake() override { InitEntry(); }
    void ForceReloadRes();

    OPTIONAL_NODE(Image, currencyIcon);
    bool _requestLoaded = false;
};
