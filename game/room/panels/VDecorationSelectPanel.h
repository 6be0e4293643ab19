// Offers the looks of a bought group. The one that is tapped shows in the room at once; confirming either tells the
// home logic, which pays and stores it, or leads the player to where that look is won.
#pragma once
#include "game/playerdata/AnotherPlayer.h"
#include "game/room/panels/VDecorationPanelBase.h"
#include "game/room/panels/VDecorationSelectNode.h"

class VDecorationSelectPanel : public VDecorationPanelBase {
public:
    using VDecorationSelectIntroData = ::VDecorationSelectIntroData;

    // The furniture that was confirmed last with few gems left: after a video for gems the panel opens on it again.
    // 0: none.
    static int EnterShopBeforeSelectFurnitureid() { return _furnitureBeforeShop; }
    static void ForgetFurnitureBeforeShop() { _furnitureBeforeShop = 0; }

    void initialize(Ref<VFurnitureGroupView> view, bool isBuy, bool isPalace = false);
    void selectFurniture(int look);
    void selectFurniture(Row<VTableFurniture::Entry> furniture);
    void onClick(int look);  // on its node
    CLICK(onConfirm);
    void onCancel() override;
    void onWatch();

    Ref<VFurnitureGroupView> GroupView() const { return _view; }
    int CurrentSelectShowId() const { return _currentSelectShowId; }
    bool IsBuy() const { return _isBuy; }
    bool CheckSelectNodeIsOwned(int look) const { return OfferOf(look).CountsAsOwned(); }
    Ref<VDecorationSelectNode> NodeOf(int look) const;
    void OnCountDownOver(int look);

private:
    // A group without a look has to get one. The first that shows in the room enters like something new.
    enum class FirstLook { NotNeeded, Awaited, Shown };

    static inline PerPlayer<int> _furnitureBeforeShop = 0;
    void Disabled() override;
    ON(FestivalGiftPorp::FestivalGiftInfo);
    bool HasToChoose() const { return _firstLook != FirstLook::NotNeeded; }
    LookOffer OfferOf(int look) const;
    std::optional<Box> AreaOfFirstLook() const;
    Box AreaOfGroup();
    void PlaceBeside(const Ref<VFurnitureGroupView>& view);
    void ShowHowToClose();
    void MakeNodes(int count, bool isPalace);
    void GiveLooksToNodes(bool isPalace);
    void ChooseStartingLook();
    void updateFurnitureNodes();
    void UpdatePriceAndButton();
    void UpdateButtonImage(const Ref<SceneObject>& face);
    Ref<SceneObject> FaceFor(const LookOffer& offer) const;
    void PreviewInRoom(Row<VTableFurniture::Entry> furniture);
    void ShowFirstLook();
    void FollowFurniture();

    // VDecorationSelectPanelConfirm.cpp
    Callback<> Applying(const LookOffer& offer);
    void Apply();
    bool HasGemsOrOfferMore(const LookOffer& offer) const;
    void OfferWheelLook(const LookOffer& offer);
    void OpenLuckyDraw(const LookOffer& offer);
    void OfferFurniturePack(const LookOffer& offer);
    void WhenDownloaded(Function<bool()> isReady, const Action& go);
    void WithFestivalResources(Action go);
    void PutBackAndHide();

    NODE(SceneObject, furnitureGroup);  // holds the slots "1/1", "2/2" ...
    NODE(SceneObject, topTriangle, bottomTriangle);
    NODE(Rect, panelTransform);
    NODE(Button, button);  // all around the body: it cancels
    NODE(VDecorationPriceLine, priceLine);
    NODE(SceneObject, priceBackgroundGo);
    NODE(SceneObject, spendMoneyButtonImage, cantSelectButtonImage, ownedButtonImage, festivalLimitImage);
    OPTIONAL_NODE(SceneObject, videoButtonImage, arrows, firstTimeBuyFurnitureAnim);
    OPTIONAL_NODE(SceneObject, closeCross);  // beside a look that is on its way
    PROP(List<std::string>, bindIntroSteps);
    GROUPS(VDecorationSelectIntroData, introList);

    List<Ref<VDecorationSelectNode>> _furnitureNodes;
    Ref<VFurnitureGroupView> _view;
    std::optional<Box> _lastViewMovableRect;
    int _currentSelectShowId = -1;
    Row<VTableFurnitureGroup::Entry> _pricedBy;  // the row that the shown price comes from: new tables bring another
    std::pair<int, int> _festivalPrice;          // the shown price, in festival currency and in gems
    bool _isBuy = false;                         // the group was just bought
    bool _isTaught = false;                      // by a tutorial, which wants a look to be confirmed
    FirstLook _firstLook = FirstLook::NotNeeded;
    RoutineHandle _defaultChoice, _firstPreview;
};
