// What several dialogs around a level show or do alike.
#pragma once
#include "engine/motion/Tween.h"
#include "game/level/PlayRules.h"
#include "game/level/hud/M3Target.h"
#include "game/match3/game/VEraseRuntimeData.h"
#include "game/ui/VGameDialogBase.h"
#include "game/ui/text/VLocalizeLabel.h"

namespace LevelDialogs {
using Node = Ref<SceneObject>;
using Play = VMatch3::VEraseRuntimeData;

// ---- parts that a template may lack ----
void ShowIf(const Node& node, bool shown);
template <std::derived_from<Component> T> void ShowIf(const Ref<T>& part, bool shown) {
    if (part) part->object->SetActive(shown);
}
void Write(const Ref<Text>& label, const std::string& text);
inline void Write(const Ref<Text>& label, int number) { Write(label, std::to_string(number)); }
template <class... A> void Translate(const Ref<Text>& label, const std::string& id, const A&... arguments) {
    if (label) VLocalizeLabel::SetText(label, id, arguments...);
}
void Replay(const Node& particles);
Node Place(const std::string& templatePath, const Node& parent);  // none when either is missing

// ---- goals ----
// The first slots show the goals' icons, and the rest hide. Answers with those that show, in the order of the goals.
List<VMatch3::M3Target> ShowTargets(const List<Node>& slots, const List<VMatch3::VLevelTargetData>& targets,
                                    const List<VMatch3::VLvTarget>& specialPair);

// ---- difficulty ----
using VMatch3::HARD_GRADE, VMatch3::NO_GRADE, VMatch3::NORMAL_GRADE, VMatch3::SUPER_HARD_GRADE;
std::optional<int> GradeOf(const Play& play);  // none without the level's row or the elite record
Color ColorOf(int grade);
void ShowFrame(int grade, const Node& normal, const Node& hard, const Node& superHard);

// ---- the rest ----
inline std::string BoosterIcon(const std::string& name) { return "Icon/M3/icon_m3_" + name; }
inline std::string Times(int count) { return Format("x{0}", count); }
bool IsOnUnlimitedEnergy();  // when the level began: its loss costs none
bool MaySkipCelebration();
void ShowAdvertSoon();  // by then the home is back

// What flies to a counter while a won level's bonus is played. Whoever skips that drops all of it: no more lands.
class CounterFlights {
public:
    // A copy of the icon, over the upper part of the screen. Who hears that it has landed frees it.
    void Fly(const Node& icon, Vector3 from, Vector3 to, float seconds, Function<void(Node)> landed);
    void Skip();
    bool areSkipped() const { return _areSkipped; }
    bool areUnderWay() const { return !_icons.empty(); }

private:
    List<Node> _icons;
    bool _areSkipped = false;
};

// Lets one click through in so many seconds of game time.
class ClickGuard {
public:
    explicit ClickGuard(double seconds) : _seconds(seconds) {}
    bool Accepts();

private:
    double _seconds;
    std::optional<double> lastClickTime;
};
}  // namespace LevelDialogs
