#pragma once
#include "game/events/VGameEvent.h"
#include "game/playerdata/PlayerTypes.h"
#include "game/ui/UiTypes.h"

class ILabelUpdateAnim;
class VGameDialogBase;
class VMainDialogUiElement;

namespace VUIEvents {
EVENT(BoosterUnlockAniPlayed) {
    std::string boosterId;
    CREATE(boosterId);
};
// Which elements does the home screen have now?
EVENT(CheckFaceElementExist) {
    List<FaceElementTypes> checkFaceElementTypeList;
    Callback<Dict<FaceElementTypes, bool>> callBack;
    CREATE(checkFaceElementTypeList, callBack);
    MAKER Create(FaceElementTypes one, Callback<bool> callBack) {
        return Create(List<FaceElementTypes>{one}, loose([=](const Dict<FaceElementTypes, bool>& exists) {
            if (auto it = exists.Find(one)) callBack(*it);
        }));
    }
    UNHEARD(callBack({}));
};
// Forgets the stack of dialogs that conflict. Nobody sends it: each leaves the stack when it closes.
EVENT(ClearDialog){};
// A dialog closes.
EVENT(DialogPop) {
    std::string dialogName;
    Ref<VGameDialogBase> dialog;
    CREATE(dialogName, dialog);
};
// A dialog is gone.
EVENT(DialogPopFinish) {
    std::string dialogName;
    CREATE(dialogName);
};
// A dialog opens.
EVENT(DialogPush) {
    std::string dialogName;
    Ref<VGameDialogBase> dialog;
    bool preserveMask{};
    CREATE(dialogName, dialog, preserveMask);
};
EVENT(DialogPushBefore) {
    std::string dialogName;
    Ref<VGameDialogBase> dialog;
    CREATE(dialogName, dialog);
};
// A dialog has appeared.
EVENT(DialogPushFinish) {
    std::string dialogName;
    CREATE(dialogName);
};
// Puts other widgets in the place of the home screen's.
EVENT(DynamicSetFaceElementRes) {
    Dict<FaceElementTypes, Ref<VMainDialogUiElement>> mapRes;
    Callback<Dict<FaceElementTypes, bool>> callBack;
    bool isFailDestroyObj{};  // a widget that finds no place is destroyed
    Dict<FaceElementTypes, bool> useFaceTransMap;
    CREATE(mapRes, callBack, isFailDestroyObj, useFaceTransMap);
    UNHEARD(callBack({}));
};
EVENT(ManuallyHideFaceElement) {
    FaceElementTypes elementType{};
    CREATE(elementType);
};
EVENT(ManuallyShowFaceElement) {
    FaceElementTypes elementType{};
    CREATE(elementType);
};
// Shows or hides the cover behind the dialogs that end a level.
EVENT(SetGameEndCoverBg) {
    bool openOrClose{};
    CREATE(openOrClose);
};
}  // namespace VUIEvents

namespace GameEvents {
EVENT(AniEvent) {
    int valueInt{};
    float valueFloat{};
    std::string valueString;
    Ref<Object> valueObj;
    CREATE(valueInt, valueFloat, valueString, valueObj);
};
// Another tab of the manage dialog.
EVENT(ChangeManageTab) {
    std::string TabName;
    CREATE(TabName);
};
EVENT(CloseDialogEmpty){};
EVENT(CloseTip){};
EVENT(EngineEvent) {
    MEMBER_ENUM(EventType, PointerDown, PointerUp, PointerClick, BeginDrag, Drag)
    EventType eventType{};
    Ref<SceneObject> trigger;
    Vector2 data;  // where on the screen
    CREATE(eventType, data, trigger);
};
EVENT(FlyEffectAnim) {
    Ref<SceneObject> flyObj;
    Vector3 fromPos;
    Ref<SceneObject> target;
    Callback<> onFinish;
    FlyCurveType curveType{};
    bool isReverse{};
    float TENSION{};  // how far the way bends
    bool destroyFlyObj{};
    float targetScale{}, delayTime{};
    MAKER Create(Ref<SceneObject> flyObj, Vector3 fromPos, Ref<SceneObject> target, Callback<> onFinish = {},
                 bool isReverse = false, float TENSION = 0.2f, bool destroyFlyObj = true, float targetScale = 1,
                 float delayTime = 0.5f) {
        return FILL(flyObj, fromPos, target, onFinish, isReverse, TENSION, destroyFlyObj, targetScale, delayTime);
    }
    UNHEARD(onFinish());
};
EVENT(FlyUserResourceAnim) {
    Vector3 fromPos;
    int itemId{};
    Callback<> onFinish;
    int count{};
    FlyCurveType curveType{};
    bool isReverse{};
    float delayHideFlyEffect{};
    std::string soundName;
    MAKER Create(int itemId, Vector3 fromPos, int count, Callback<> onFinish = {}, bool isReverse = false,
                 float delayHideFlyEffect = 0, std::string soundName = {}) {
        return FILL(itemId, fromPos, count, onFinish, isReverse, delayHideFlyEffect, soundName);
    }
    UNHEARD(onFinish());
};
EVENT(NotifyClearRewardBubble){};  // the one that shows what a chest holds
EVENT(PauseMusic) {
    bool pause{};
    VWhereSwitchMusic where{};
    CREATE(pause, where);
};
EVENT(PlayChallengeMusic){};
// A dialog closes: the home screen's elements return.
EVENT(PlayFaceElementAnimationWhenUIClose) {
    FaceElementTypes exceptType{};
    bool needMainDialogAction{};
    CREATE(exceptType, needMainDialogAction);
};
// A dialog opens: the home screen's elements go, but for these.
EVENT(PlayFaceElementAnimationWhenUIOpen) {
    FaceElementTypes exceptType{};
    bool needMainDialogAction{};
    CREATE(exceptType, needMainDialogAction);
};
EVENT(PlayHomeMusic){};
EVENT(PlayHomeMusicForHouseId) {
    int houseId{};
    CREATE(houseId);
};
EVENT(PlaySound) {
    std::string audioName;
    float volum{};
    bool loop{}, isFadeStopMusic{};
    Callback<> callback;  // when it is over
    bool ignoreTimeScale{};
    MAKER Create(std::string audioName, float volum = 1, Callback<> callback = {}, bool loop = false,
                 bool isFadeStopMusic = false, bool ignoreTimeScale = true) {
        return FILL(audioName, volum, callback, loop, isFadeStopMusic, ignoreTimeScale);
    }
    // Only for a bool: any number is the volume.
    MAKER Create(std::string audioName, std::same_as<bool> auto ignoreTimeScale) {
        return Create(std::move(audioName), 1, {}, false, false, ignoreTimeScale);
    }
    static Event<Self> Create(ButtonSound soundType, float volum = 1, Callback<> callback = {}, bool loop = false);
    UNHEARD(callback());
};
EVENT(PromptShowImage) {
    std::string text;  // the name of a picture in the prompt's template
    Callback<std::string> callback;
    MAKER Create(std::string text, Callback<std::string> callback = {}) { return FILL(text, callback); }
    UNHEARD(callback(text));
};
EVENT(PromptShowTip) {
    std::string text;
    CREATE(text);
};
EVENT(ScreenFade) {
    VScreenFadeType fadeType{};
    Callback<Callback<>> onFadeInFinish;  // the screen is covered; call what it gets to uncover it
    Callback<> onFadeOutFinish;
    std::string assignFadeOutAnimName, assignTemplatePath;
    MAKER Create(VScreenFadeType fadeType, Callback<Callback<>> onFadeInFinish, Callback<> onFadeOutFinish,
                 std::string assignFadeOutAnimName = {}, std::string assignTemplatePath = {}) {
        return FILL(fadeType, onFadeInFinish, onFadeOutFinish, assignFadeOutAnimName, assignTemplatePath);
    }
    UNHEARD(onFadeInFinish ? onFadeInFinish(onFadeOutFinish) : onFadeOutFinish());
};
EVENT(ScreenFadeState) {
    bool hasScreenFade{};
    CREATE(hasScreenFade);
};
// Nobody sends this: sounds end by themselves. It is for one that is played on and on.
EVENT(StopSound) {
    std::string audioName;
    CREATE(audioName);
};
EVENT(UnloadAudio) {
    int AudioId{};
    CREATE(AudioId);
};
// The counter of this kind takes the balance over.
EVENT(UserResSyncAnim) {
    VItemType type{};
    bool notify{};
    Shared<ILabelUpdateAnim> animInfo;
    CREATE(type, animInfo, notify);
    template <class Anim> static Event<Self> Create(VItemType type, bool notify) {
        return Create(type, Shared<Anim>::Make(), notify);
    }
};
// The counter of this kind waits while something flies to it.
EVENT(UserResSyncPause) {
    VItemType type{};
    CREATE(type);
};
}  // namespace GameEvents
