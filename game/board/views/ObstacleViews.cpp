/*
 * Shows the state of the obstacles by switching parts, pictures and clips. InitElement calls the
 * base class first and then dresses the view; methods such as UpdateColor, SyncState,
 * UpdateRopeView and SyncBox repeat the part that changes during play. These four read the element
 * afresh, so the model must be changed before they are called. The peeking views also remember
 * what they last showed in `_isShowing`, which decides whether a clip is due.
 */
#include "game/board/views/ObstacleViews.h"

#include "game/board/anim/VPredefinedAnim.h"
#include "game/board/views/TurnOfFall.h"
#include "game/match3/model/VEraseCell.h"
#include "game/match3/model/VEraseElementKinds.h"

namespace VMatch3 {
TYPE_NAME(VEraseRainbowCakeView, "VEraseRainbowCakeView");
TYPE_NAME(VEraseMouseHoleView, "VEraseMouseHoleView");
TYPE_NAME(VErasePhoneView, "VErasePhoneView");
TYPE_NAME(VEraseRopeView, "VEraseRopeView");
TYPE_NAME(VErasePackingBoxBorderView, "VErasePackingBoxBorderView");
TYPE_NAME(VErasePackingBoxCenterView, "VErasePackingBoxCenterView");
TYPE_NAME(VEraseBearView, "VEraseBearView");
TYPE_NAME(VEraseDishView, "VEraseDishView");
TYPE_NAME(VEraseColorBoxView, "VEraseColorBoxView");
TYPE_NAME(VEraseBubbleMachineView, "VEraseBubbleMachineView");
TYPE_NAME(VEraseButtonChainView, "VEraseButtonChainView");
TYPE_NAME(VEraseFlapView, "VEraseFlapView");
TYPE_NAME(VEraseSpiderNetView, "VEraseSpiderNetView");

// ---- the rainbow cake ----
void VEraseRainbowCakeView::Wake() {
    VEraseElementView::Wake();
    // Remembered before FixTowelPosition moves anything, one place for each slot.
    for (auto& towel : colorSprites) childPositions.push_back(towel->object->position);
}

void VEraseRainbowCakeView::InitElement(VEraseElement& element) {
    VEraseElementView::InitElement(element);
    SetElementTournament(element);
    UpdateColor(true);
}

void VEraseRainbowCakeView::UpdateColor(bool fixTowelPosition) {
    int digits = element()->GetCommonValue(VEraseElement::COLOR);
    // The colours are decimal digits, the last digit for the last slot, and 0 means no towel. With
    // four slots, 120 leaves slots 0 and 3 empty and gives slot 1 the first picture and slot 2 the
    // second.
    for (size_t slot = colorSprites.size(); slot-- > 0; digits /= 10) {
        const int index = digits % 10 - 1;
        colorSprites[slot]->sprite = towelSprites.Has(index) ? towelSprites[static_cast<size_t>(index)] : "";
    }
    if (fixTowelPosition) FixTowelPosition();
}

void VEraseRainbowCakeView::FixTowelPosition() {
    // Closes the gaps: if just slots 0 and 2 have a towel, they take places 0 and 1.
    size_t place = 0;
    for (auto& towel : colorSprites)
        if (!towel->sprite.empty()) towel->object->position = childPositions[place++];
}

// Searches the pictures on show, not the element's value, so ask before UpdateColor takes the
// towel off. A colour that is not found also gives 0, the same as the first slot.
size_t VEraseRainbowCakeView::SlotOf(int color) const {
    for (size_t slot = colorSprites.size(); slot-- > 0;)
        if (towelSprites.IndexOf(colorSprites[slot]->sprite) == color - 1) return slot;
    return 0;
}

void VEraseRainbowCakeView::SetEffectLayer() {
    Arrange(-100);
    SetSortingLayer(SortingLayer::Effect);
}

// ---- mouse holes and phones ----
void VErasePeekingView::Pose() {
    _isShowing = ShouldShow();
    PlayAnimation(_isShowing ? "Mouse_exit" : "Mouse_hidden");
}

void VErasePeekingView::SyncState(bool force) {
    if (ShouldShow() == _isShowing && !force) return;
    const bool wasShowing = std::exchange(_isShowing, ShouldShow());
    // "Mouse_hidden" is reached just when a forced call finds it hidden before and after. A forced
    // call while it shows plays the exit and the sound again.
    PlayAnimation(_isShowing ? "Mouse_exit" : wasShowing ? "Mouse_enter" : "Mouse_hidden", StateChange);
    if (_isShowing) VPredefinedAnim::PlayAudio("m_timebird");
}

void VErasePeekingView::Hide(const std::string& clip) {
    // Marks it hidden without asking the element, so a later SyncState sees a change if it ought
    // to show, and brings it out again.
    if (std::exchange(_isShowing, false)) PlayAnimation(clip, StateChange);
}

void VEraseMouseHoleView::InitElement(VEraseElement& element) {
    VEraseElementView::InitElement(element);
    Pose();
}

bool VEraseMouseHoleView::ShouldShow() const {
    return ElementAs<VEraseMouseHoleElement>().holeState == VEraseMouseHoleElement::HoleState::MOUSE;
}

void VEraseMouseHoleView::Refresh() {
    // Drops a wait that is still running, so quick calls in a row end in one reappearance. After
    // 0.4 s SyncState decides from the state of that moment whether it comes out.
    _refresh.Kill();
    Hide("Mouse_enter");
    _refresh = Sequence().Wait(0.4f).Call(Bound(object), [this] { SyncState(false); });
}

void VErasePhoneView::InitElement(VEraseElement& element) {
    VEraseElementView::InitElement(element);
    text->object->SetActive(false);
    Pose();
}

bool VErasePhoneView::ShouldShow() const {
    return ElementAs<VErasePhoneElement>().state == VErasePhoneElement::PhoneState::Enable;
}

void VErasePhoneView::Hint() {
    if (!isShowing()) return;
    birdPos->scale = {1, 1, 1};
    PlayAnimation("Mouse_loop", StateChange);
}

void VErasePhoneView::InitForEditor(int cellIndex) {
    const auto& phone = ElementAs<VErasePhoneElement>();
    const std::string before = phone.prePhoneIndex >= 0 ? Format("{0}_", phone.prePhoneIndex) : "";
    // InitElement hides the text, so this must come after it. Phone 2 after phone 1 in cell 37
    // reads "1_2_37", without a phone before it "2_37".
    text->object->SetActive(true);
    text->text = before + Format("{0}_{1}", phone.phoneIndex, cellIndex);
}

// ---- ropes ----
static bool IsEitherEnd(const VEraseRopeElement::RopeCellInfo& cell) { return cell.isFirst || cell.isEnd; }

// Neighbours in one rope, the two ends of a ring, or the ends of two ropes.
static bool IsConnected(const VEraseRopeElement& e, const VEraseRopeElement* neighbour) {
    if (!neighbour) return false;
    auto endsThere = [](auto& rope) { return IsEitherEnd(rope.second); };
    for (auto& [rope, own] : e.ropeCellInfos) {
        if (auto other = neighbour->ropeCellInfos.Find(rope)) {
            // Cells of one rope may lie side by side without being linked: indices 3 and 4
            // connect, 3 and 7 do not, unless they are its first and its end.
            const bool closesRing = (own.isEnd && other->isFirst) || (own.isFirst && other->isEnd);
            if (std::abs(own.ropeCellIndex - other->ropeCellIndex) == 1 || closesRing) return true;
        } else if (IsEitherEnd(own)) {
            if (std::any_of(neighbour->ropeCellInfos.begin(), neighbour->ropeCellInfos.end(), endsThere)) return true;
        }
    }
    return false;
}

void VEraseRopeView::InitElement(VEraseElement& element) {
    VEraseElementView::InitElement(element);
    // The default for a cell with no neighbour, since UpdateRopeView then leaves both pictures as
    // they are.
    main_h->SetActive(true);
    main_v->SetActive(false);
    UpdateRopeView(true);
}

void VEraseRopeView::UpdateRopeView(bool isInit) {
    const auto& rope = ElementAs<VEraseRopeElement>();
    // Just these two links are drawn here. The left and bottom ones belong to the neighbours, so
    // when a cell changes, the views to its left and below need an update too.
    const bool toRight = IsConnected(rope, rope.right), toTop = IsConnected(rope, rope.top);
    ShowLink(*rightGo, *rightFx, toRight, isInit);
    ShowLink(*topGo, *topFx, toTop, isInit);
    // Across wins over upright, so a bend shows the horizontal picture.
    const bool runsAcross = toRight || IsConnected(rope, rope.left);
    if (runsAcross || toTop || IsConnected(rope, rope.bottom)) {
        main_h->SetActive(runsAcross);
        main_v->SetActive(!runsAcross);
    }
    if (isInit) SetColor(rope.ropeColor, rope.group == VElementGroup::ROPE_HEAD);
}

void VEraseRopeView::ShowLink(SceneObject& link, ParticleSystem& snap, bool isConnected, bool isInit) {
    // Must come before SetActive, since it asks whether the link was still visible. Setting up a
    // view breaks no link, hence the test of `isInit`.
    if (!isConnected && link.ActiveItself() && !isInit) snap.Play();
    link.SetActive(isConnected);
}

void VEraseRopeView::SetColor(int color, bool isHead) {
    for (int i = 0; i < ropeheads.Count(); ++i) {
        SpriteRenderer& head = *ropeheads[static_cast<size_t>(i)];
        // Colours count from 1, so the 0 that DoErase passes matches no head.
        head.object->SetActive(isHead && i == color - 1);
        head.color.a = element()->level() == 2 ? 0.6f : 1;
    }
    lockGuard->SetActive(isHead && element()->level() == 2);
}

float VEraseRopeView::DoErase() {
    ShowLink(*rightGo, *rightFx, false, false);
    ShowLink(*topGo, *topFx, false, false);
    main_h->SetActive(false);
    main_v->SetActive(false);
    SetColor(0, false);
    return 1;
}

void VEraseRopeView::PlayClick() {
    ropeAnimation->Play("Rope_right_top_click");
    if (element()->group == VElementGroup::ROPE_HEAD) ropeHeadAnimation->Play("Rope_Lock_click");
}

// ---- packing boxes ----
void VErasePackingBoxBorderView::InitElement(VEraseElement& element) {
    VEraseElementView::InitElement(element);
    InitPackingBox();
}

void VErasePackingBoxBorderView::InitPackingBox() {
    struct Place {
        VDirection side;
        Vector2 position;
        int order;
    };
    constexpr Place places[] = {{VDirection::LEFT, {3.6f, -6.2f}, -1},
                                {VDirection::RIGHT, {-3.6f, -6.2f}, 1},
                                {VDirection::TOP, {0, -8.2f}, 1},
                                {VDirection::BOTTOM, {0, -3}, -1}};
    const auto* border = dynamic_cast<VErasePackingBoxBorder*>(element().get());
    for (const Place& place : places) {
        if (!border || place.side != border->direction) continue;
        // Nothing moves if the element is no border. Left and bottom sides lie one step behind the
        // element's order, right and top one step before it.
        render->object->position = place.position;
        render->order = OrderOf(*border) + place.order;
    }
}

void VErasePackingBoxCenterView::InitElement(VEraseElement& element) {
    VEraseElementView::InitElement(element);
    _childCount = 0;
    SyncBox();
}

// A part appears for each border that is gone: with four left none shows, with one left three do.
void VErasePackingBoxCenterView::SyncBox() { Show(4 - ElementAs<VErasePackingBoxCenter>().borderCount); }

void VErasePackingBoxCenterView::Show(int borders) {
    for (int i = 0; i < unpackChilds.Count(); ++i) unpackChilds[static_cast<size_t>(i)]->SetActive(i < borders);
    packRoot->SetActive(element()->name == VElementName::PACKING_BOX_CENTER1);
    unpackRoot->SetActive(element()->name == VElementName::PACKING_BOX_CENTER2);
}

Ref<SceneObject> VErasePackingBoxCenterView::GetChild() const {
    // The clamp keeps the index valid for four parts; higher counts stay on the last one.
    return unpackChilds[static_cast<size_t>(std::clamp(_childCount, 0, 3))];
}

// ---- the others ----
// Its picture stands upright over 4 x 8 cells.
void VEraseBearView::InitElement(VEraseElement& element) {
    VEraseElementView::InitElement(element);
    // The shorter side decides: 2 x 4 cells give 0.5, and 8 x 4 give 1 with a quarter turn.
    const float scale = static_cast<float>(std::min(element.width, element.height)) / 4;
    const VCoordinate lastCell{element.width - 1, element.height - 1};
    main->object->scale = {scale, scale, 1};
    main->object->rotation.z = element.width > element.height ? 90 : 0;
    // Half the way from the first cell to the last is the middle: for 4 x 8 cells, 1.5 cells
    // across and 3.5 up.
    main->object->position = (lastCell.ToMapPosition() - VCoordinate::zero.ToMapPosition()) * 0.5f;
}

void VEraseDishView::InitElement(VEraseElement& element) {
    VEraseElementView::InitElement(element);
    ActiveChild(element.level());
}

void VEraseDishView::ActiveChild(int level) {
    // The last `level` dishes show: of four, level 1 leaves just number 3.
    for (int i = 0; i < child.Count(); ++i)
        child[static_cast<size_t>(i)]->object->SetActive(i >= child.Count() - level);
    shadow1->object->SetActive(level == 1);
    shadow2->object->SetActive(level == 2);
    shadow3->object->SetActive(level > 2);
}

Ref<SpriteRenderer> VEraseDishView::GetDishChild(int level) const {
    // Gives the dish just before those that ActiveChild shows for this level. With four dishes and
    // level 1 that is number 2, the one that goes when the level falls from 2 to 1.
    return child[static_cast<size_t>(std::clamp(child.Count() - 1 - level, 0, child.Count() - 1))];
}

void VEraseColorBoxView::InitElement(VEraseElement& element) {
    VErasePlainElementView::InitElement(element);
    const int color = ElementAs<VEraseColorBoxElement>().woodColor;
    // Without a colour it stays grey: it is in the way all the same.
    if (color >= 1 && color <= 6) icon->sprite += std::string("_") + VEraseDefine::GetColorDesc(color);
}

void VEraseBubbleMachineView::InitElement(VEraseElement& element) {
    VEraseElementView::InitElement(element);
    ShowLevel(element.level());
}

void VEraseBubbleMachineView::ShowLevel(int level) {
    // Other levels leave the picture unchanged; level 3 switches both parts off.
    if (level < 1 || level > 3) return;
    level1->SetActive(level == 1);
    level2->SetActive(level == 2);
}

void VEraseButtonChainView::InitElement(VEraseElement& element) {
    VErasePlainElementView::InitElement(element);
    const List<VDirection>& links = ElementAs<VEraseButtonChainElement>().connectedDirs;
    // Links to the left and below are not drawn by this view.
    HConnection->SetActive(links.Contains(VDirection::RIGHT));
    vertConnection->SetActive(links.Contains(VDirection::TOP));
}

void VEraseFlapView::InitElement(VEraseElement& element) {
    VErasePlainElementView::InitElement(element);
    SetActive(element.isActive);
}

// An inactive flap is flattened to a tenth of its height, not hidden.
void VEraseFlapView::SetActive(bool active) { icon->object->scale = {1, active ? 1 : 0.1f, 1}; }

void VEraseSpiderNetView::InitElement(VEraseElement& element) {
    VErasePlainElementView::InitElement(element);
    // An element without a cell has no direction of fall and stays unturned.
    icon->object->rotation.z = element.currentCell ? TurnOfFall(element.currentCell->dropDirection()) : 0;
}

void VEraseSpiderNetView::PlayElementDropAnimation() {
    // A clip that is still playing is not cut off by the fall.
    if (!IsPlayingClip()) PlayAnimation("net_diaoluo");
}
}  // namespace VMatch3
