// Lies above all dialogs, and shows what every feature needs: tips, rewards that fly to their counters, and the screens
// that cover a change of scene. Features ask for them by events.
#pragma once
#include "engine/motion/Tween.h"
#include "game/playerdata/ItemKind.h"
#include "game/ui/UiTypes.h"
#include "game/ui/counters/VUserResourceTarget.h"
#include "game/ui/prompt/VFlyResIcon.h"

template <> const engine::Codec& engine::codec<VScreenFadeType>();

class VCommonPromptLayer : public VComponentBase {
public:
    bool HasScreenFade() const { return _hasScreenFade; }  // something covers the screen, or is about to

    // ---- texts ----
    struct PromptUnit {
        std::string text;
        Callback<std::string> callback = {};  // gets the text when that is gone
    };
    void ShowTip(const std::string& text);
    void ShowText(const PromptUnit& promptUnit);

    // ---- flies; places are those of the world, and every way is a curve ----
    static constexpr const char* FlyTweenId = "prompt_fly_res";  // who kills all tweens spares these
    // Calls back 1.3 s later, just after the landing; at once when it cannot fly. Reversed it leaves the counter.
    void FlyResource(int itemId, int count, FlyCurveType curveType, Vector3 fromPos, Callback<> onFinish,
                     bool isReverse = false, float delayHideFlyEffect = 0, const std::string& soundName = {});
    // Sets off after delayTime. The greater the tension, the wider the curve; 0 is a straight line.
    void FlyEffect(const Ref<SceneObject>& flyObj, FlyCurveType curveType, Vector3 fromPos,
                   const Ref<SceneObject>& target, Callback<> onFinish, float delayTime, bool isReverse, float tension,
                   bool destroyFlyObj, float targetScale);
    static Sequence FlyPath(const Ref<SceneObject>& flyTrans, Vector3 startPos, const Ref<SceneObject>& target,
                            float targetScale, FlyCurveType curveType, float delayTime, bool isReverse, float tension);

    // Of the targets on screen the one in front.
    static Ref<VUserResourceTarget> GetTargetByFlyType(VItemType type);  // none: a line in the log
    template <class T> static Ref<T> GetTargetByFlyType() {
        return frontTarget([](const Ref<VUserResourceTarget>& t) { return bool(t.as<T>()); }).template as<T>();
    }

    // ---- fades ----
    using ScreenFadeType = VScreenFadeType;
    struct ScreenFadeConfig {
        PROP(ScreenFadeType, type) {};
        PROP(std::string, dialog);  // the template of its screen
        PROP(std::string, fadeInAnim);
        PROP(std::string, fadeOutAnim);
        PROP(std::string, sound);
    };
    const ScreenFadeConfig& GetScreenFadeCfg(ScreenFadeType type) const;  // the first for a type without its own
    // The screen stays covered until onFadeInFinish has called what it gets.
    void ScreenFade(ScreenFadeType type, Callback<Callback<>> onFadeInFinish, Callback<> onFadeOutFinish,
                    const std::string& assignFadeOutAnimName = {}, const std::string& assignTemplatePath = {});

private:
    ON(GameEvents::PromptShowTip, e);
    ON(GameEvents::CloseTip);
    ON(GameEvents::FlyUserResourceAnim, e);
    ON(GameEvents::FlyEffectAnim, e);
    ON(VUIEvents::DialogPushBefore, e);
    ON(GameEvents::ScreenFade, e);
    void Wake() override;

    bool wasJustCovered(const Ref<VGameDialogBase>& dialog) const;
    void belongToDialogOf(const Ref<SceneObject>& destination, const Ref<SceneObject>& flying) const;
    static Ref<VUserResourceTarget> frontTarget(const Function<bool(const Ref<VUserResourceTarget>&)>& fits);
    Ref<VFlyResIcon> templateOf(ItemFly::Template icon) const;
    Ref<SceneObject> makeFlyIcon(const ItemFly& fly, Row<VTableItem::Entry> item, int count) const;

    Ref<SceneObject> makeFadeScreen(ScreenFadeType type, const std::string& assignTemplatePath);
    static Routine whenSeen(Ref<SceneObject> cover, Action then);
    static Routine uncover(Action then);
    void setHasScreenFade(bool has);

    NODE(SceneObject, tip);
    NODE(Text, promptTipLabel, promptLabel);
    NODE(VFlyResIcon, coinFlyTemplate, gemFlyTemplate, itemFlyTemplate, beatyFlyTemplate, ticketFlyTemplate);
    NODE(VFlyResIcon, festivalCurrencyFlyTemplate);
    GROUPS(ScreenFadeConfig, screenFadeCfgs);
    float tipHeight = 0;
    bool _hasScreenFade = false;   // of fades that overlap the first to end clears it
    Ref<VGameDialogBase> _newest;  // the dialog that opened last
    double _newestSince = 0;       // real time
};
