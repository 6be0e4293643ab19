// The door for features that levels feed. A guest hears of every play in its modes, in this order:
//
//   OnShowGoals                     it may change the goals that the dialog before a level shows, and only there
//   PaysMore                        what that dialog adds to the rewards of hard levels
//   TryLoadComponent(GameStart)     it stands beside that dialog
//   OnProcessPlayGame               notes in the play's settings what it belongs to
//   TryLoadComponent(InGame)        it stands beside the board
//   AtStake                         what the player would lose by giving up
//   OnProcessGameSuccess, ...Fail   it books, in the frame of the last goal: the game may be killed in the next one
//   OnProcessBonus                  it books what pieces have brought since, before the first dialog
//   TryLoadComponent(GameComplete)  it shows what the level has brought
//
// An error in one of its calls is logged, and ends only that call.
#pragma once
#include "game/level/PlayRules.h"
#include "game/match3/game/VEraseRuntimeData.h"
#include "game/ui/VGameDialogBase.h"

namespace VMatch3 {
NAMED_ENUM(VEraseStep, GameStart = 1, InGame, GameComplete = 4)  // before a level, in it, after it

class IEraseStepComponent : public VComponentBase {
public:
    virtual void Init(Ref<VGameDialogBase> /*dialog*/, Shared<VEraseRuntimeData> /*runtime*/) {}
    virtual void PlayAppearAnimation() {}
    virtual void PlayDisappearAnimation() {}
    virtual Routine TryPlayAnimation() { co_return; }
    virtual void OnMoveMade() {}  // beside the board

    // ---- in the result of a main level ----
    virtual bool GoesOnByItself() const { return false; }  // without a tap, as it has something to show
    // The player goes on, and the level's coins fly; it may let them have more time. What it answers with runs after
    // the dialog, one guest after the other, and ends when the player has seen it.
    virtual std::optional<Routine> TakeReward(double& /*seconds*/, bool /*isFirst*/) { return {}; }
};

// What the dialog before a level says that it pays more of.
struct LevelExtra {
    std::string icon, text;
};

// What the player would lose by giving up, as the second confirmation shows it.
struct LevelStake {
    int count = 0;
    std::string icon{};    // in place of the event's
    float scale = 0;       // of that icon in its own size; 0: it fills the frame
    bool isWhole = false;  // one thing, which needs no number
};

class IEraseStepCompHandler : public Object {
public:
    virtual bool IsEnable(VGameMode mode) const { return IsMainLine(mode); }
    virtual void OnShowGoals(int /*levelId*/, VEraseMapData& /*lastPage*/) {}
    virtual std::optional<LevelExtra> PaysMore(VGameMode, int /*hardness*/) const { return {}; }
    virtual Ref<IEraseStepComponent> TryLoadComponent(VEraseStep, Ref<VGameDialogBase> /*dialog*/,
                                                      Shared<VEraseRuntimeData> /*runtime; none before a level*/) {
        return nullptr;
    }
    virtual void OnProcessPlayGame(int /*levelId*/, VEraseMapExtraData&) {}
    virtual void OnPlayCancelled() {}  // a level could not begin after all: a mark in the save goes
    virtual void OnProcessGameSuccess(Shared<VEraseRuntimeData>) {}
    virtual void OnProcessBonus(Shared<VEraseRuntimeData>) {}
    virtual void OnProcessGameFail(Shared<VEraseRuntimeData>, VEraseExitOption) {}
    virtual std::string ActivityTag() const { return {}; }  // of an event that `game_continue_confirm` names
    virtual std::optional<LevelStake> AtStake(const VEraseRuntimeData&) const { return {}; }
};

class VEraseStepHelper {
public:
    using Components = List<Ref<IEraseStepComponent>>;

    // False when there is one of its class. Lower places are asked first.
    static bool Register(Shared<IEraseStepCompHandler> handler, int place = 0);
    static Components TryLoadEraseStepComps(VGameMode mode, VEraseStep step, Ref<VGameDialogBase> dialog,
                                            Shared<VEraseRuntimeData> runtime = nullptr);
    static Ref<IEraseStepComponent> LoadComponentTemplate(const std::string& name, Ref<SceneObject> parent,
                                                          const std::string& path);
    // Each dialog of the main levels has a place for guests, and the one around the board also `guestsAbove`.
    static Ref<SceneObject> PlaceIn(const Ref<VGameDialogBase>& dialog, const std::string& place = "guests");
    // None while the template's bundle is not loaded.
    static Ref<IEraseStepComponent> LoadBeside(const Ref<VGameDialogBase>& dialog, const std::string& name,
                                               const std::string& place = "guests");

    // To every handler of the mode.
    static void OnShowGoals(VGameMode mode, int levelId, VEraseMapData& lastPage);
    static List<LevelExtra> PayMore(VGameMode mode, int hardness);
    static void OnProcessPlayGame(VGameMode mode, int levelId, VEraseMapExtraData& settings);
    static void OnPlayCancelled();  // also to handlers of other modes
    static void OnProcessGameSuccess(Shared<VEraseRuntimeData> runtime);
    static void OnProcessBonus(Shared<VEraseRuntimeData> runtime);
    static void OnProcessGameFail(Shared<VEraseRuntimeData> runtime, VEraseExitOption option);
    static bool IsGuest(const std::string& activityTag);
    static std::optional<LevelStake> AtStake(const std::string& activityTag, const VEraseRuntimeData& play);

    // To all components of a dialog: Tell(components, &IEraseStepComponent::PlayAppearAnimation).
    static void Tell(const Components& components, void (IEraseStepComponent::*call)());
    static Routine PlayAnimations(Components components);  // one after the other
    static bool GoOnByThemselves(const Components& components);
    static List<Routine> TakeRewards(const Components& components, double& seconds);
    static void ShowInTurn(List<Routine> rewards, Callback<> next);  // `next` comes also when a reward fails

private:
    struct Guest {
        int place;
        Shared<IEraseStepCompHandler> handler;
    };
    static std::vector<Guest>& StepCompHandlers();
    template <class F> static void Ask(VGameMode mode, const char* call, F&& ask);
};

// Lets a feature's handler in. It stands in the handler's .cpp, which no list names:
//
//   static const LevelGuest<VSnackBarGuest> guest(40);
template <class Handler> struct LevelGuest {
    explicit LevelGuest(int place) { VEraseStepHelper::Register(Shared<Handler>::Make(), place); }
};
}  // namespace VMatch3
