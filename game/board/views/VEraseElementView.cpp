#include "game/board/views/VEraseElementView.h"

#include "engine/ui/CanvasGroup.h"
#include "engine/view/Pictures.h"
#include "engine/view/SpriteRenderer.h"
#include "game/board/VEraseElementPool.h"
#include "game/board/VEraseTweenExtension.h"
#include "game/board/anim/VPredefinedAnim.h"
#include "game/board/views/VEraseEffect.h"
#include "game/board/views/VEraseSpliceElementLayer.h"
#include "game/level/VEraseManager.h"
#include "game/match3/game/VEraseRuntimeData.h"
#include "game/match3/model/VEraseDefine.h"
#include "game/match3/model/VEraseElementKinds.h"
#include "game/resources/VResourceManager.h"

namespace VMatch3 {
using VEraseTweenExtension::While;

TYPE_NAME(VEraseElementView, "VEraseElementView");

static void PutAtRest(const Ref<SceneObject>& part) {
    if (!part) return;
    part->position = part->rotation = {};
    part->scale = {1, 1, 1};
    if (auto faded = part->Get<CanvasGroup>()) faded->alpha = 1;
}

// ---- from the pool and back ----
void VEraseElementView::Wake() {
    _anchor = object->Find("anchor");
    _content = object->Find("anchor/content");
    _root = object->Find("anchor/content/root");
    for (auto& renderer : object->GetBelow<Renderer>(true)) _parts.push_back({renderer, renderer->order});
}

void VEraseElementView::InitElement(VEraseElement& element) {
    _element = &element;
    _binding = Own<Object>::Make();
    SetAlpha(1);
    Arrange(OrderOf(element));
}

void VEraseElementView::SetGroundLayer(Ref<VEraseSpliceElementLayer> layer) {
    _elementGroundLayer = layer;
    ShowInGroundLayer(_element->coordinate, true);
}

void VEraseElementView::ShowInGroundLayer(VCoordinate co, bool value) {
    if (_elementGroundLayer) _elementGroundLayer->UpdateCoordinate(co, value);
}

void VEraseElementView::Release(bool keepForReuse) {
    _element->isViewReleased = true;
    ShowInGroundLayer(_element->coordinate, false);
    HideOutLine();
    DropEffects();
    _element->view = nullptr;
    _element = nullptr;
    _elementGroundLayer = nullptr;
    EndTargets();
    if (keepForReuse)
        VEraseElementPool::Instance()->Put(this, templateName);
    else
        Destroy(object);
}

void VEraseElementView::EndTargets() {
    _binding = nullptr;
    _steering = nullptr;
}

// Effects that went along with the view end where they are, and not on its next element.
void VEraseElementView::DropEffects() {
    for (auto& effect : object->GetBelow<VEraseEffect>(true)) effect->object->MoveBelow(object->Parent());
}

void VEraseElementView::Reset() {
    if (auto clips = object->Get<Animation>()) clips->Stop();
    _nudge.Kill();
    _fade.Kill();
    Raise(0);
    EndBounce();
    for (auto& part : {_anchor, _content, _root}) PutAtRest(part);
    object->scale = {1, 1, 1};
    SetAlpha(1);
}

// ---- looks ----
int VEraseElementView::OrderOf(const VEraseElement& element) {
    const bool isStacked = element.group == VElementGroup::WOOD || element.group == VElementGroup::COLOR_BOX;
    return VEraseDefine::ElementLayerToOrder(element.layer, false) + (isStacked ? element.coordinate.y : 0);
}

void VEraseElementView::Arrange(int order) {
    SetSortingLayer(SortingLayer::Element);
    for (auto& part : _parts) part.renderer->order = order + part.order;
    _raised = 0;
}

void VEraseElementView::Raise(int steps) {
    for (auto& part : _parts) part.renderer->order += steps - _raised;
    _raised = steps;
}

void VEraseElementView::SetSortingLayer(SortingLayer layer) {
    for (auto& part : _parts) part.renderer->sortingLayer = layer;
}

void VEraseElementView::SetToSpecialElement() {
    for (auto& sprite : object->GetBelow<SpriteRenderer>()) {
        sprite->sortingLayer = SortingLayer::GameUI;
        sprite->color = {1, 1, 1, 0.8f};
    }
}

void VEraseElementView::SetElementImg(const VEraseElement& element, SpriteRenderer& sprite) {
    sprite.sprite = element.cfg ? VEraseManager::GetElementResource(element.name) : "";
}

void VEraseElementView::SetElementCurrencyImg(const VEraseElement& element, SpriteRenderer& sprite) {
    sprite.sprite.clear();
    if (!VEraseDefine::IsNormalElement(element.name)) return;
    sprite.sprite = VResourceManager::CreateSync<Sprite>(
        element.IsBakeCakeFork() ? VEraseDefine::bakeCakeForkIcon : VEraseManager::GetFestivalCurrencyElementIcon());
    sprite.order = OrderOf(element) + VEraseDefine::elementLayerStep;
}

void VEraseElementView::SetElementTournament(VEraseElement& element) {
    const Shared<VEraseRuntimeData> play = VEraseManager::CurrentPlay();
    const Shared<VEraseMapExtraData> settings = play ? play->extraMapData : nullptr;
    if (!settings || settings->ReplaceColor < 1 || !element.IsMainPageElement) return;
    const int replaced = settings->ReplaceColor, by = settings->TargetColor;
    if (element.group == VElementGroup::NORMAL || element.group == VElementGroup::ENERGY_BOMB) {
        if (element.color == replaced)
            // The names of a group follow each other in the order of the colours.
            element.ReplaceElement(static_cast<VElementName>(static_cast<int>(element.name) + by - replaced));
    } else if (auto* box = dynamic_cast<VEraseColorBoxElement*>(&element); box && box->woodColor == replaced) {
        box->param = std::to_string(by);
        box->woodColor = by;
    } else if (element.name == VElementName::RAINBOW_CAKE) {
        std::string towels = std::to_string(element.GetCommonValue(VEraseElement::COLOR));  // a digit for each
        std::ranges::replace(towels, static_cast<char>('0' + replaced), static_cast<char>('0' + by));
        element.SetCommonValue(VEraseElement::COLOR, ParseInt(towels));
    }
}

// ---- its place ----
void VEraseElementView::SetPosition(Vector2 point) {
    EndBounce();
    _steering = nullptr;
    object->position = point;
}

Vector3 VEraseElementView::GetPosition() const { return _root ? _root->WorldPosition() : Vector3(); }

engine::Target VEraseElementView::Bound(const Ref<SceneObject>& part) const { return While(_binding.get(), part); }

engine::Target VEraseElementView::Steer() {
    EndBounce();
    _steering = Own<Object>::Make();
    return While(_steering.get(), object);
}

void VEraseElementView::Nudge(Tween ofRoot) { std::exchange(_nudge, ofRoot).Kill(true); }

// The view overshoots, springs back, dips once more and settles: the faster it came, the further and longer.
void VEraseElementView::DoBounce(Vector2 target, Vector2 side, float speed, bool playSound) {
    using VEraseTweenExtension::DOLocalMove;
    const float strength = Lerp(0.8f, 1.2f, (speed - 1000) / 1000), beat = 0.08f * strength;
    const Vector2 offset = side * (10 * strength);
    const engine::Target self = Steer();
    Sequence bounce;
    bounce.Append(DOLocalMove(self, target - offset, 0.7f * beat).Ease(Ease::OutCubic));
    if (playSound) bounce.Call(self, [] { VPredefinedAnim::PlayAudio("m_drop"); });
    bounce.Append(DOLocalMove(self, target + offset * 0.6f, 2 * beat).Ease(Ease::InOutSine))
        .Append(DOLocalMove(self, target - offset * 0.2f, 3 * beat).Ease(Ease::InOutSine))
        .Append(DOLocalMove(self, target, 0.7f * beat).Ease(Ease::InOutSine));
    _bounceTween = bounce;
    _bounceTarget = target;
}

void VEraseElementView::EndBounce() {
    if (!_bounceTween.Ended()) object->position = _bounceTarget;
    std::exchange(_bounceTween, {}).Kill();
    object->rotation = {};
}

// ---- tweens and clips ----
Tween VEraseElementView::DoAlpha(float from, float to, float duration) {
    _fade.Kill();
    SetAlpha(from);
    return _fade = Tween::Value(Bound(object), from, to, duration, [this](float alpha) { SetAlpha(alpha); });
}

Tween VEraseElementView::DoRenderScaleByRotatedAxis(float angleOfAxisTurned, Vector3 scaleAfterTurn, float duration) {
    _content->rotation.z += angleOfAxisTurned;
    _anchor->rotation.z -= angleOfAxisTurned;
    return Tween::Scale(Bound(_anchor), scaleAfterTurn, duration);
}

bool VEraseElementView::IsPlayingClip() const {
    const Ref<Animation> clips = object->Get<Animation>();
    return clips && clips->IsPlaying();
}

float VEraseElementView::PlayAnimation(const std::string& name, int priority, Action callback) {
    const Ref<Animation> clips = object->GetOrAdd<Animation>();
    const bool isRefused = clips->IsPlaying() && priority < _playingAnimPriority;
    if (isRefused) Log::Info("Play element anim occurred higher priority anim playing!");
    if (isRefused || !clips->Has(name)) {
        callback();
        return 0;
    }
    if (clips->IsPlaying()) PutAtRest(_content);  // only what clips move: a fall or a fade goes on
    clips->Play(name);
    _playingAnimPriority = priority;
    if (callback) Delay(clips->Length(name), callback);
    return clips->Length(name);
}

// ---- the outline ----
static std::string OutLineOf(VElementName name) {
    const std::string skin = VEraseManager::GetFestivalResourceName(name).empty() ? "" : "festival_";
    const std::string own = VEraseDefine::FX_SpritePath + skin + NameOf(name);
    return Pictures::Has(own) ? own : VEraseDefine::FX_SpritePath + std::string("any");
}

Ref<SpriteRenderer> VEraseElementView::ShowOutLine() {
    HideOutLine();
    const Ref<SceneObject> outLine = VEraseElementPool::Instance()->GetFx("outLine", _root);
    if (!outLine) return nullptr;
    outLine->position = {};
    _outLineRender = outLine->GetOrAdd<SpriteRenderer>();
    _outLineRender->sprite = OutLineOf(_element->name);
    _outLineRender->sortingLayer = SortingLayer::Element;
    _outLineRender->color = {};
    FixOutLineOrder(0);
    return _outLineRender;
}

void VEraseElementView::HideOutLine() {
    if (auto shown = std::exchange(_outLineRender, nullptr))
        VEraseElementPool::Instance()->PutFx("outLine", shown->object);
}

void VEraseElementView::FixOutLineOrder(int order) {
    if (_outLineRender) _outLineRender->order = order >= 1 ? order : OrderOf(*_element) - 1;
}

void VEraseElementView::SetOutLineAlpha(float alpha) {
    if (_outLineRender) _outLineRender->color.a = alpha;
}
}  // namespace VMatch3
