// The buttons of the event's packs on the home screen.
#pragma once

// Shown while its pack is on offer, with the time that is left.
class VHouseReturnPackButton : public VComponentBase {
public:
    void InitEntry();
    CLICK(OnShowDetailDialog);

protected:
    void Start() override;
    template <class... Event> void initOn() {
        (Listen<Event>([this](auto&) { InitEntry(); }), ...);
    }

private:
    virtual bool isOffered() const = 0;
    virtual void showIcon() = 0;
    virtual void showPack() const = 0;
    void Enabled() override {
        Repeat(1, [this] { CheckButton(); });
    }
    void CheckButton();

    NODE(Text, txtCountdown);
    OPTIONAL_NODE(SceneObject, expire);  // on its last day
};

class VHouseReturnCoinPackageButton : public VHouseReturnPackButton {
    void Start() override;
    bool isOffered() const override;
    void showIcon() override;
    void showPack() const override { Send<HouseReturnEvents::ShowHouseReturnCoinPackage>(); }
    OPTIONAL_NODE(Image, currencyIcon);
};

class VHouseReturnFurniturePackageBtn : public VHouseReturnPackButton {
    bool isOffered() const override;
    void showIcon() override;
    void showPack() const override { Send(HouseReturnEvents::ShowHouseReturnFurniturePackage::Create({}, -1, -1)); }
    NODE(Image, imgIcon);
};

// For the reviewers of a store, who must be able to buy every pack at any time.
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
