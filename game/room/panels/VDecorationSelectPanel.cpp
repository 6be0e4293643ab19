#include "game/room/panels/VDecorationSelectPanel.h"

#include "engine/motion/Tween.h"
#include "game/festival/FestivalPrices.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/resources/VResourceManager.h"
#include "game/room/VFurnitureArt.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/story/VIntroManager.h"

TYPE_NAME(VDecorationSelectPanel, "VDecorationSelectPanel");

LookOffer VDecorationSelectPanel::OfferOf(int look) const { return {*_view->GetData(), look}; }

Ref<VDecorationSelectNode> VDecorationSelectPanel::NodeOf(int look) const {
    for (auto& node : _furnitureNodes)
        if (node && node->SelectShowId() == look) return node;
    return nullptr;
}

// ---- opening ----

void VDecorationSelectPanel::initialize(Ref<VFurnitureGroupView> view, bool isBuy, bool isPalace) {
    CancelHide();
    _defaultChoice.Stop();
    _firstPreview.Stop();
    _view = view;
    _isBuy = isBuy;
    button->interactable = true;
    GiveLooksToNodes(isPalace);
    ChooseStartingLook();
    updateFurnitureNodes();

    PlaceBeside(view);
    ShowHowToClose();
    Send(GameEvents::PlaySound::Create("ui_furniture"));
    if (view->GetData()->HasCountDownFinishFurniture()) view->GetData()->clearCountDownFinishIndexIds();
    if (HasToChoose()) _defaultChoice = Delay(0.3, [this] { selectFurniture(_currentSelectShowId); });
}

void VDecorationSelectPanel::PlaceBeside(const Ref<VFurnitureGroupView>& view) {
    movable->scale = {1, 1, 1};
    Tween::KillOn(movable);
    _lastViewMovableRect = AreaOfFirstLook();
    InitPositionTopBottom(AreaOfGroup(), topTriangle, bottomTriangle, panelTransform);
    view->ShowFurnitureOutline();
}

void VDecorationSelectPanel::ShowHowToClose() {
    _isTaught = VIntroManager::Instance()->TakeNextPanelIntro();
    if (_isTaught) topTriangle->SetActive(false);
    if (arrows) arrows->SetActive(_isTaught);
}

void VDecorationSelectPanel::On(FestivalGiftPorp::FestivalGiftInfo&) {
    if (!Running() || !_view || !_view->GetData()) return;
    if (!OfferOf(_currentSelectShowId).furniture) {  // the look on trial has gone with its festival
        ChooseStartingLook();
        _view->UpdateUI();
    }
    updateFurnitureNodes();
}

// Where the furniture will stand of which only the icon is seen yet. A panel beside the icon would have to move as soon
// as a look shows.
std::optional<Box> VDecorationSelectPanel::AreaOfFirstLook() const {
    if (!_view->GetData()->selectShowIdInvalid()) return std::nullopt;
    const List<int> looks = _view->GetData()->availableSelectShowIds();
    const int look = _currentSelectShowId > 0 || looks.empty() ? _currentSelectShowId : looks[0];
    return _view->Art()->AreaOfLook(OfferOf(look).furniture, object);
}

// Once the furniture was seen, the panel keeps to where that stood.
Box VDecorationSelectPanel::AreaOfGroup() {
    if (!_lastViewMovableRect && _view->ShowsFurniture()) _lastViewMovableRect = _view->GetBoundRect(object);
    return _lastViewMovableRect ? *_lastViewMovableRect : _view->GetBoundRect(object);
}

// Groups with as many looks share a panel, but need not have the same ones.
void VDecorationSelectPanel::GiveLooksToNodes(bool isPalace) {
    const List<int> looks = _view->GetData()->availableSelectShowIds();
    if (_furnitureNodes.empty()) MakeNodes(looks.Count(), isPalace);
    for (int i = 0; i < _furnitureNodes.Count(); ++i)
        if (_furnitureNodes[i] && looks.Has(i)) _furnitureNodes[i]->Init(looks[i]);
}

void VDecorationSelectPanel::MakeNodes(int count, bool isPalace) {
    const char* item =
        isPalace ? "Dialogs/Main_Palace_Decoration_Dialog_Item" : "Dialogs/Main_Decoration_Select_Dialog_Item";
    for (int position = 1; position <= count; ++position) {
        Ref<SceneObject> slot = furnitureGroup->Find(Format("{0}/{1}", position, position));
        if (!slot) Log::Error("can NOT find the furniture group slot ({0}).", position);
        auto node = slot ? VResourceManager::CreateSync<VDecorationSelectNode>(item, slot) : nullptr;
        _furnitureNodes.push_back(node);
        if (node) Listen(node->object->GetOrAdd<Button>()->onClick, [this, node] { onClick(node->SelectShowId()); });
    }
    for (auto& intro : introList)
        if (_furnitureNodes.Has(intro.index) && _furnitureNodes[intro.index])
            _furnitureNodes[intro.index]->InitIntro(intro);
}

void VDecorationSelectPanel::updateFurnitureNodes() {
    for (auto& node : _furnitureNodes)
        if (node) node->object->SetActive(node->UpdateFurniture(this));
    UpdatePriceAndButton();
}

// The look that the group has. In a group without one, the first look that the player owns goes on trial, and he has to
// confirm one.
void VDecorationSelectPanel::ChooseStartingLook() {
    _firstLook = FirstLook::NotNeeded;
    _currentSelectShowId = _view->GetData()->selectShowId();
    if (VIntroManager::Instance()->ShouldDisableChooseFurniture() || !_view->GetData()->selectShowIdInvalid()) return;
    const List<int> looks = _view->GetData()->availableSelectShowIds();
    auto first = std::ranges::find_if(looks, [this](int look) { return CheckSelectNodeIsOwned(look); });
    if (first == looks.end()) return;
    _currentSelectShowId = *first;
    _firstLook = FirstLook::Awaited;
    button->interactable = false;
    PlayObjectAnimation(firstTimeBuyFurnitureAnim, "Ani_b_s");
    Send(GameEvents::ShowOrHideImportantElementsMask::Create(true, true));
}

void VDecorationSelectPanel::Disabled() {
    if (HasToChoose()) Send(GameEvents::ShowOrHideImportantElementsMask::Create(false, true));
}

// ---- trying a look ----

void VDecorationSelectPanel::onClick(int look) {
    if (_isClosing) return;
    if (OfferOf(look).IsLockedByStory()) return GameUtils::Prompt("TID_CODE_UNLOCK_BY_STORY");
    selectFurniture(look);
}

void VDecorationSelectPanel::selectFurniture(Row<VTableFurniture::Entry> furniture) {
    if (!furniture) return;
    ForgetFurnitureBeforeShop();
    int look = _view->GetData()->GetSelectShowIdByFurId(furniture->Id);
    if (look >= 1) selectFurniture(look);
}

void VDecorationSelectPanel::selectFurniture(int look) {
    if (arrows && arrows->ActiveItself()) PlayObjectAnimation(firstTimeBuyFurnitureAnim, "Ani_b_s");
    Ref<VDecorationSelectNode> chosen = NodeOf(look);
    if (!chosen) return;
    if (look == _currentSelectShowId && !HasToChoose()) return chosen->TryToShowBubble();
    if (chosen->IsLoading()) return;

    if (auto previous = NodeOf(_currentSelectShowId)) previous->TryHideBubble();
    chosen->TryToShowBubble();
    _currentSelectShowId = look;
    PreviewInRoom(OfferOf(look).furniture);
    for (auto& node : _furnitureNodes)
        if (node) node->ChangeChoiceImage(OfferOf(node->SelectShowId()), node == chosen);
    UpdatePriceAndButton();
    Send(GameEvents::PlaySound::Create("ui_furniture_chose"));
    _view->GetData()->RemoveCountDownFinishIndexId(look - 1);
    _view->ShowFurnitureOutline();
    if (!_firstPreview.Running()) FollowFurniture();
}

void VDecorationSelectPanel::PreviewInRoom(Row<VTableFurniture::Entry> furniture) {
    _defaultChoice.Stop();
    if (_firstLook == FirstLook::Awaited) {
        _firstLook = FirstLook::Shown;
        _firstPreview = Delay(0.2, [this] { ShowFirstLook(); });
    } else if (!_firstPreview.Running()) {  // else that shows this one: a quick player is not put back to the default
        _view->UpdateDecoratedFurniture(furniture, VFurnitureEntrance::NONE);
    }
}

void VDecorationSelectPanel::ShowFirstLook() {
    _defaultChoice.Stop();
    _firstPreview.Stop();
    _view->UpdateDecoratedFurniture(OfferOf(_currentSelectShowId).furniture, VFurnitureEntrance::FIRSTTIME);
    FollowFurniture();  // until now the icon stood for it
}

void VDecorationSelectPanel::FollowFurniture() {
    if (!_view->decorationMovable || _lastViewMovableRect) return;
    const Vector3 body = RecalcPos(AreaOfGroup(), topTriangle, bottomTriangle, panelTransform).body;
    Tween::KillOn(movable);
    Tween::Move(movable, {movable->position.x, body.y, body.z}, 0.2f);
}

// ---- the price and the button that confirms ----

void VDecorationSelectPanel::UpdatePriceAndButton() {
    const LookOffer offer = OfferOf(_currentSelectShowId);
    if (offer.furniture) {
        priceLine->Show(offer);
        _pricedBy = offer.group;
        _festivalPrice = FestivalPrices::ConvertFestivalCurrency(offer.group, offer.index);
    } else
        priceLine->Hide();
    priceBackgroundGo->SetActive(priceLine->ShowsAmount());
    if (closeCross) closeCross->SetActive(offer.CountsDown());
    UpdateButtonImage(FaceFor(offer));
}

Ref<SceneObject> VDecorationSelectPanel::FaceFor(const LookOffer& offer) const {
    if (!offer.furniture) return cantSelectButtonImage;
    if (offer.CountsAsOwned()) return ownedButtonImage;
    if (offer.video && videoButtonImage) return offer.CountsDown() ? cantSelectButtonImage : videoButtonImage;
    if (offer.IsLimited()) return festivalLimitImage;
    if (offer.IsPaidInCurrency()) return spendMoneyButtonImage;
    return offer.kind == PriceKind::Story ? cantSelectButtonImage : festivalLimitImage;
}

void VDecorationSelectPanel::UpdateButtonImage(const Ref<SceneObject>& face) {
    for (auto& one :
         {spendMoneyButtonImage, cantSelectButtonImage, ownedButtonImage, videoButtonImage, festivalLimitImage})
        if (one) one->SetActive(one == face);
}

void VDecorationSelectPanel::OnCountDownOver(int look) {
    if (look == _currentSelectShowId) UpdateButtonImage(ownedButtonImage);
}
