// Icons and effects on their way to a target.
#include "engine/motion/ParticleSystem.h"
#include "game/playerdata/VUserDataUtils.h"
#include "game/runtime/BezierCurve.h"
#include "game/runtime/VTimerManager.h"
#include "game/ui/VUIManager.h"
#include "game/ui/prompt/VCommonPromptLayer.h"
#include "game/ui/prompt/VFlyResTexture.h"

using Target = Ref<VUserResourceTarget>;

// Moving and scaling share this time, so they end together. With 0.5 s before and 0.1 s after, it
// makes up the 1.3 s that FlyResource promises its callers.
constexpr float flightSeconds = 0.7f;

// ---- where to ----
// What comes later in the tree lies in front; of several targets on one object the first counts.
Target VCommonPromptLayer::frontTarget(const Function<bool(const Target&)>& fits) {
    Target front;
    // A later match replaces an earlier one unless both sit on the same object: with A on one
    // object and B, C on the next, B is the result.
    for (const Target& t : VUIManager::Instance()->object->GetBelow<VUserResourceTarget>())
        if (t->Running() && t->isTarget && fits(t) && (!front || front->object != t->object)) front = t;
    return front;
}

Target VCommonPromptLayer::GetTargetByFlyType(VItemType type) {
    const auto& targets = ItemKind::Of(type).targets;
    if (!targets[0]) return nullptr;  // a portrait, a frame: no counter shows them
    // The names are tried in order of preference: a target of the first class wins even if one of
    // the second lies further in front. Empty places in the list fit nothing.
    for (const char* className : targets)
        if (Target found = frontTarget([=](const Target& t) { return className && t->IsA(className); })) return found;
    Log::Info("<VCommonPromptLayer.GetTargetByFlyType> no target for {0}", NameOf(type));  // as in a level
    return nullptr;
}

// ---- the way ----
// Beside the middle of the straight way; the way back bends to the other hand.
static Vector3 controlPoint(Vector3 start, Vector3 end, bool isReverse, float tension) {
    Vector3 way = end - start, aside{-way.y, way.x};
    // From (0, 0) to (10, 10) with 0.2 the sign turns, and the point is (5, 5) + (2, -2) = (7, 3).
    // Reversed from (10, 10) to (0, 0) both the way and the sign turn, which gives (7, 3) again:
    // there and back follow the same curve.
    if (way.x * way.y > 0) tension = -tension;
    if (isReverse) tension = -tension;
    return start + way * 0.5f + aside * tension;
}

// What flies ends when its destination does.
static Tween flight(const Ref<SceneObject>& flying, const Ref<SceneObject>& destination, QuadraticBezierCurve curve) {
    // The curve is fixed beforehand, so a destination that moves is not followed; it is held only
    // to see whether it still exists.
    auto move = [=](float t) {
        if (destination)
            flying->SetWorldPosition(curve.GetPosition(t));
        else
            Destroy(flying);
    };
    return Tween::Value(flying, 0.f, 1.f, flightSeconds, move).Ease(Ease::InSine);
}

// ---- the dialogs on its way ----
static void goBelow(const Ref<VGameDialogBase>& dialog, const Ref<SceneObject>& flying) {
    // Read before the change of parent and set again after it, so that the flight does not jump.
    const Vector3 place = flying->WorldPosition();
    flying->SetParent(dialog->object);
    flying->SetWorldPosition(place);
    for (auto& trail : flying->GetBelow<ParticleSystem>(true)) trail->order = 0;
}

bool VCommonPromptLayer::wasJustCovered(const Ref<VGameDialogBase>& dialog) const {
    constexpr double longestClosing = 1;  // seconds: a dialog that made way for the newest pays when it has closed
    // With this dialog at place 1 and the newest at place 2 since 10 s, the answer is yes until 11
    // s. A dialog that is no longer listed is never covered.
    const int place = VUIManager::FindDialogIndex(dialog);
    return place >= 0 && place < VUIManager::FindDialogIndex(_newest) &&
           Clock::realTime < _newestSince + longestClosing;
}

// Nothing flies over the dialog that opens next. What begins later comes from that, and is seen.
void VCommonPromptLayer::belongToDialogOf(const Ref<SceneObject>& destination, const Ref<SceneObject>& flying) const {
    auto dialog = destination->GetAbove<VGameDialogBase>();
    if (!dialog) return;
    // Noted there so that a later DialogPushBefore finds it. If that event has just passed, the
    // next line does the same work at once.
    dialog->SetFlyFx(flying);
    if (wasJustCovered(dialog)) goBelow(dialog, flying);
}

void VCommonPromptLayer::On(VUIEvents::DialogPushBefore& e) {
    if (!e.dialog || !e.dialog->hideFlyFx) return;
    _newest = e.dialog;
    _newestSince = Clock::realTime;
    // Entries of flyFx may be null, since icons are destroyed after landing while their dialog
    // lives on.
    for (auto& dialog : VUIManager::Dialogs())
        for (auto& flying : dialog->flyFx)
            if (flying) goBelow(dialog, flying);
}

// ---- items ----
void VCommonPromptLayer::On(GameEvents::FlyUserResourceAnim& e) {
    FlyResource(e.itemId, e.count, FlyCurveType::Bezier, e.fromPos, e.onFinish, e.isReverse, e.delayHideFlyEffect,
                e.soundName);
}

Ref<VFlyResIcon> VCommonPromptLayer::templateOf(ItemFly::Template icon) const {
    switch (icon) {
        case ItemFly::Template::Coin: return coinFlyTemplate;
        case ItemFly::Template::Gem: return gemFlyTemplate;
        case ItemFly::Template::Beauty: return beatyFlyTemplate;
        case ItemFly::Template::Ticket: return ticketFlyTemplate;
        case ItemFly::Template::FestivalCurrency: return festivalCurrencyFlyTemplate;
        default: return itemFlyTemplate;
    }
}

// None when the item cannot be shown.
Ref<SceneObject> VCommonPromptLayer::makeFlyIcon(const ItemFly& fly, Row<VTableItem::Entry> item, int count) const {
    Ref<VFlyResIcon> copy = Clone(templateOf(fly.icon));
    Ref<SceneObject> o = copy->object;
    o->scale = o->scale * fly.startScale;
    o->SetActive(true);
    // The clone is already visible here, so one that cannot show the item is destroyed at once.
    if (!copy->Init(item, count)) {
        Destroy(o);
        return nullptr;
    }
    if (auto texture = o->Get<VFlyResTexture>()) texture->Init(item, count);
    return o;
}

static void playSound(const std::string& name) {
    if (!name.empty()) Send(GameEvents::PlaySound::Create(name));
}

static void hideAfter(float realSeconds, const Ref<SceneObject>& o) {
    auto hide = [o] {
        // FlyResource destroys the icon 0.5 s after asking for this, so with a delay of 0.8 s it
        // is already gone.
        if (o) o->SetActive(false);
        return true;
    };
    if (realSeconds > 0)
        VelSDK::VTimerManager::Instance()->ScheduleTimedCallback(realSeconds, loose(hide));
    else
        hide();
}

// Finds the counter, makes an icon and sends it there; whatever is lacking, onFinish is called at
// once, so callers can rely on it. Otherwise the icon leaves at 0.5 s, lands at 1.2 s, finish runs
// at 1.3 s and the icon is removed at 1.8 s.
void VCommonPromptLayer::FlyResource(int itemId, int count, FlyCurveType, Vector3 fromPos, Callback<> onFinish,
                                     bool isReverse, float delayHideFlyEffect, const std::string& soundName) {
    auto item = VTableManager::GetItemByID(itemId);
    if (!item) return onFinish();
    const VItemType type = VUserDataUtils::GetSubType(item);
    // Such a booster flies to the energy counter, but keeps the icon and sounds of its own type.
    const bool fillsEnergy = type == VItemType::BOOSTER && item->TypeParam == "fill_energy";
    const Target target = GetTargetByFlyType(fillsEnergy ? VItemType::ENERGY : type);
    const Ref<SceneObject> flyPoint = target ? target->GetFlyTarget() : nullptr;
    const ItemFly fly = ItemKind::Of(type).fly;
    const Ref<SceneObject> icon = flyPoint ? makeFlyIcon(fly, item, count) : nullptr;
    if (!icon) return onFinish();

    Vector2 start = fromPos, end = flyPoint->WorldPosition();
    if (isReverse) std::swap(start, end);
    belongToDialogOf(flyPoint, icon);
    icon->SetWorldPosition(start);

    auto leave = [target, sound = soundName.empty() ? fly.soundFly : soundName] {
        if (target) playSound(sound);
    };
    auto land = [=, this] {
        // The icon may be gone, as flight destroys it with its destination. It lies below a dialog
        // once goBelow has moved it there.
        const bool isInFront = icon && !icon->GetAbove<VGameDialogBase>();  // else sparks would shine through
        playSound(fly.sound);
        if (fly.selfDisappearAnim)
            PlayObjectAnimation(icon, "Fx_meili_disappear");
        else if (fly.playEndFx && target && isInFront)
            target->PlayAddEffect(end);
    };
    auto finish = [=] {
        if (fly.earlyHide) hideAfter(delayHideFlyEffect, icon);
        onFinish();
    };
    auto remove = [icon] { Destroy(icon); };
    Sequence()
        .Wait(0.5f)
        .Call(this, leave)
        .Append(flight(icon, flyPoint, {start, controlPoint(start, end, isReverse, 0.2f), end}))
        .Join(Tween::Scale(icon, fly.targetScale, flightSeconds))
        .Call(this, land)
        .Wait(0.1f)
        .Call(loose(finish))
        .Wait(0.5f)
        .Call(loose(remove))
        .Id(FlyTweenId);
    // Plays now, during the half second in which the sequence above still waits.
    PlayObjectAnimation(icon, "fx_add_coin_appear");
    playSound(fly.sound);
}

// ---- effects ----
void VCommonPromptLayer::On(GameEvents::FlyEffectAnim& e) {
    FlyEffect(e.flyObj, e.curveType, e.fromPos, e.target, e.onFinish, e.delayTime, e.isReverse, e.TENSION,
              e.destroyFlyObj, e.targetScale);
}

void VCommonPromptLayer::FlyEffect(const Ref<SceneObject>& flyObj, FlyCurveType curveType, Vector3 fromPos,
                                   const Ref<SceneObject>& target, Callback<> onFinish, float delayTime, bool isReverse,
                                   float tension, bool destroyFlyObj, float targetScale) {
    if (!flyObj || !target) return onFinish();
    flyObj->SetActive(true);
    flyObj->SetWorldPosition(fromPos);
    // The end comes 0.8 s after the delay: 0.7 s of flight and 0.1 s of rest. isReverse changes
    // only the bend here; the way still leads from fromPos to target.
    FlyPath(flyObj, fromPos, target, targetScale, curveType, delayTime, isReverse, tension).Wait(0.1f).Call(loose([=] {
        if (destroyFlyObj) Destroy(flyObj);
        onFinish();
    }));
    // An object that the caller keeps is left out, because belonging to a dialog can change its
    // parent.
    if (destroyFlyObj) belongToDialogOf(target, flyObj);
}

// The curve begins where flyTrans is now, while startPos only shapes the bend, so the object must
// be put at startPos first, as FlyEffect does. The end is also read now, before the delay. Without
// an object or target the path is empty but has its id, and the caller can still append steps.
Sequence VCommonPromptLayer::FlyPath(const Ref<SceneObject>& flyTrans, Vector3 startPos, const Ref<SceneObject>& target,
                                     float targetScale, FlyCurveType, float delayTime, bool isReverse, float tension) {
    Sequence path;
    path.Id(FlyTweenId);
    if (!flyTrans || !target) return path;
    if (delayTime > 0) path.Wait(delayTime);
    Vector3 end = target->WorldPosition(), control = controlPoint(startPos, end, isReverse, tension);
    path.Append(flight(flyTrans, target, {flyTrans->WorldPosition(), control, end}));
    path.Join(Tween::Scale(flyTrans, targetScale, flightSeconds));
    return path;
}
