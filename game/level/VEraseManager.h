// What views and dialogs ask about the level on screen: whether one runs, how fast, and how its things look.
// Pictures go by their names; an empty name is none.
#pragma once
#include "game/match3/game/PlayTypes.h"
#include "game/match3/model/BoardEnumsFwd.h"
#include "game/playerdata/AnotherPlayer.h"
#include "game/runtime/Singleton.h"

class Camera;

namespace VMatch3 {
class VEraseElement;
class VEraseMapController;
class VEraseMapExtraData;
class VEraseRuntimeData;
struct VEraseMapData;

class VEraseManager : public Singleton<VEraseManager> {
public:
    // ---- the running level ----
    static inline Ref<VEraseMapController> eraseController;
    static inline bool isEditor = false;  // from the moment the level editor opens
    static bool IsInM3() {
        return eraseController.alive() || _levelsComing > 0;  // also while the screen closes for one
    }
    static Hold LevelIsComing();                     // until its controller stands, or it does not come after all
    static Shared<VEraseRuntimeData> CurrentPlay();  // none between levels
    static bool isInChallengeM3();                   // a stage of the weekly challenge runs
    static void MarkEditor() { isEditor = true; }
    static void SetEraseMapExtraDataAbTest(VEraseMapExtraData& extraData);  // the rules that the test group switches on
    using Component::StartRoutine;                                          // for what outlives the level's dialogs

    // ---- its speed ----
    static inline float timeScale = 1;  // of game time
    static float InGameTime(float realSeconds) { return realSeconds * timeScale; }
    // In the clip's own time, however fast the level runs.
    static void PlayAnimationIgnoreTimeScale(const Ref<Animation>& animation, const std::string& clipName,
                                             Callback<> callback = {});

    // ---- its board ----
    template <class Board> static Ref<Board> LoadMapBoard() {
        return HasBoardTemplate() ? Instantiate<Board>(BOARD_TEMPLATE) : nullptr;
    }
    static Ref<Camera> match3Camera();
    static Vector3 GetWorldPosByCoordinate(float x, float y);

    // ---- pieces and goals ----
    static std::string GetFestivalResourceName(VElementName name);
    static std::string GetElementSprite(const std::string& resourceName);
    static std::string GetElementResource(VElementName name);
    static std::string GetTargetResource(VLvTarget target);
    // Puts the icon for a pair of specials below the parent.
    static void SetTargetResource(const List<VLvTarget>& specials, const Ref<SceneObject>& parent);
    static std::string GetCurrencyTargetElementResource(const VEraseElement& element);
    static std::string GetFestivalCurrencyElementIcon();
    static std::string GetElementTemplate(const VEraseElement& element);

    // ---- what is behind it ----
    static inline const List<std::string> MatchBackgroundNames{
        "Match3/Background/background_1", "Match3/Background/background_2", "Match3/Background/background_3"};
    static inline std::string CurrentMatchBackground;  // the path of its picture
    static inline PerPlayer<List<int>> bgRandomIds;    // holds the index of the background drawn last, in any mode
    static std::string BackgroundSprite();             // the picture of that path
    // customLevel: the number that the rotation goes by; below 1 the player's level. resetLast: a new group of levels
    // may have the background of the last one.
    static void SetMatchBackground(const VEraseMapData& mapData, int customLevel, VGameMode mode, bool resetLast);
    static std::string GetBasePath(const std::string& backgroundName);
    static List<std::string> GetLevelBackgrounds(int houseId);

private:
    static inline int _levelsComing = 0;
    static constexpr const char* BOARD_TEMPLATE = "Dialogs/Game_Map_Board";
    static bool HasBoardTemplate();
};
}  // namespace VMatch3
