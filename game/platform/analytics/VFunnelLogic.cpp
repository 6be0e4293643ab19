/*
 * Reports a player's way through stories, tutorials and early levels as a funnel of named steps.
 * The handlers turn an event into a step name and pass it to LogFunnel, which sends a step on only
 * if VTrackingManager takes it as fresh. The step then gets a number from a counter kept in
 * Preferences, and a second record goes to the in-house provider alone.
 */
#include "game/platform/analytics/VFunnelLogic.h"

#include "engine/core/Text.h"
#include "game/platform/VPlatformUtils.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/VGameConfig.h"
#include "game/runtime/VGameRuntime.h"
#include "game/story/VIntroGroup.h"
#include "game/tables/queries/LevelQueries.h"

LOGIC(VFunnelLogic, 390);

static constexpr const char* KEY_STEP_SEQUENCE = "funel.step.sequence";  // phones have it in this spelling
static constexpr const char* EVENT_DATA_KEY_STORY_ID = "storyid";
static constexpr const char* NEW_GUIDE_TEMPLATE_PREFIX = "intro_level_";
static constexpr const char* DIALOG_NAME_GAME_START_DIALOG = "Game_Start_Dialog";

// Until the server has given him one, a player's id is the device's.
static std::string idAtTheServer() {
    auto player = VUserData::Current();
    // A missing player and an id that still equals the device's both give an empty text.
    return player && player->GetUserId() != VPlatformUtils::Instance().GetUUID() ? player->GetUserId() : "";
}

// A fresh step makes two records: one named after the step, with the story id if there is one, and
// one named funnel with the details. Numbers start at 1, so the first three fresh steps get 1, 2
// and 3.
void VFunnelLogic::LogFunnel(const std::string& step, const std::optional<std::string>& storyId) {
    // Handlers may pass an empty name for an event that has no place in the funnel. It ends here,
    // before it can use up a number.
    if (step.empty()) return;
    VTrackingArgs firstTime(step, VTrackingArgTypes::Empty);
    if (storyId) firstTime.Add(EVENT_DATA_KEY_STORY_ID, storyId);
    // This has to come before the counter is touched, or repeated steps would leave holes in the
    // numbering.
    if (!VTrackingManager::LogFreshEvent(firstTime)) return;

    const int sequence = Preferences.GetInt(KEY_STEP_SEQUENCE, 1);
    // The next number is saved before the record goes out. If the game stops in between, a number
    // is skipped rather than given twice.
    Preferences.SetInt(KEY_STEP_SEQUENCE, sequence + 1);
    Preferences.Save();
    VTrackingArgs funnel("funnel", VTrackingArgTypes::Empty);
    funnel.Add("user_id", idAtTheServer());
    funnel.Add("stepName", step);
    funnel.Add("clientId", VPlatformUtils::Instance().GetUUID());
    funnel.Add("buildEnv", VGameConfig::BuildEnv);
    funnel.Add("sequenceId", sequence);
    funnel.Add("group_id", std::to_string(VGameRuntime::CurrentABTestGroup()));
    funnel.Add("game_version", std::to_string(VGameConfig::NativeVersion));
    VTrackingManager::LogEventToProviders(funnel, {VTrackingManager::InHouse});
}

// ---- stories ----

void VFunnelLogic::On(GameEvents::StoryStart& e) {
    Send<GameEvents::ForceExitDecorationMode>();  // no report: nobody decorates while a story is told
    LogFunnel("start_" + e.storyId, e.storyId);
}

void VFunnelLogic::On(GameEvents::StoryEnd& e) { LogFunnel("end_" + e.storyId, e.storyId); }

void VFunnelLogic::On(GameEvents::StoryContentFinishBi& e) {
    // Only these two pieces of story content are steps; others find no name and are dropped by
    // LogFunnel.
    static const Dict<int, std::string> steps{{24, "choose_sofa_or_wall_open"}, {25, "choose_sofa_or_wall_close"}};
    LogFunnel(steps.Get(e.storyContentId));
}

// ---- tutorials ----

int VFunnelLogic::getNewGuideLevelId(const std::string& fteId, const std::string& objectName) {
    static const Set<int> NEW_GUIDE_LEVELS{1,  2,  3,  4,  5,  6,  7,   8,   9,   10,  11,  12,
                                           13, 14, 15, 16, 17, 18, 21,  22,  23,  25,  27,  29,
                                           35, 45, 55, 66, 78, 91, 106, 121, 137, 154, 171, 188};
    int level = INVALID_LEVEL_ID;
    // Taking the prefix off intro_level_12 leaves 12. Only when the id yields no level is the
    // object name tried, as a level intro whose level depends on the player's test group.
    TryParse(Replace(fteId, NEW_GUIDE_TEMPLATE_PREFIX, ""), level);
    if (level == INVALID_LEVEL_ID && !objectName.empty())
        if (auto intro = VTableManager::GetLevelIntroByID(objectName))
            level = LevelQueries::GetLevelForLevelIntro(intro, VGameRuntime::CurrentABTestGroup());
    // A level outside the set, such as 19, ends like one that was not found, so callers have a
    // single value to test.
    return NEW_GUIDE_LEVELS.Has(level) ? level : INVALID_LEVEL_ID;
}

// What the funnel calls the tutorials of the home, when they start and when they end. That of a new house has no id.
using TutorialTopics = Dict<std::string, std::string>;
// Several tutorials share a topic and so a step: buying the sofa and buying the wall both give
// start_decoration, and the one that comes first is reported.
static const TutorialTopics topicsAtStart{{"intro_first_sofa_buy", "decoration"},
                                          {"intro_first_wall_buy", "decoration"},
                                          {"intro_fifth_furniture_beauty_1", "beauty"},
                                          {"intro_fifth_furniture_beauty_2", "beauty"},
                                          {"intro_fifth_furniture_beauty_3", "beauty"},
                                          {"intro_sixth_change_room", "unlock_room"},
                                          {"", "unlock_house"}};
// The decoration and beauty ids differ from those at the start: intro_first_sofa_buy opens the
// topic and intro_first_sofa_set closes it. The change of room and the empty id stand in both
// tables.
static const TutorialTopics topicsAtEnd{{"intro_first_sofa_set", "decoration"},
                                        {"intro_first_wall_set", "decoration"},
                                        {"intro_fifth_furniture_beauty_set_1", "beauty"},
                                        {"intro_fifth_furniture_beauty_set_2", "beauty"},
                                        {"intro_fifth_furniture_beauty_set_3", "beauty"},
                                        {"intro_sixth_change_room", "unlock_room"},
                                        {"", "unlock_house"}};

static void logTutorial(const std::string& prefix, const TutorialTopics& topics, const auto& e) {
    std::string topic = topics.Get(e.fteId);
    // One of a level is reported with that level, unless it is about the decoration.
    const bool isOfALevel = e.introGroup == VIntroGroup::IntroInM3LevelIntro ||
                            e.introGroup == VIntroGroup::IntroPreM3LevelIntro ||
                            e.fteId.starts_with(NEW_GUIDE_TEMPLATE_PREFIX);
    // For a tutorial of a level this replaces whatever the table gave. It matters for an empty id,
    // which would otherwise count as unlock_house.
    if (isOfALevel && topic != "decoration") {
        const int level = VFunnelLogic::getNewGuideLevelId(e.fteId, e.introGameObjName);
        // At the start, intro_level_7 becomes new_guide_7 and goes out as start_new_guide_7. For
        // intro_level_19 the topic is emptied and nothing is sent.
        topic = level == VFunnelLogic::INVALID_LEVEL_ID ? "" : Format("new_guide_{0}", level);
    }
    if (!topic.empty()) VFunnelLogic::LogFunnel(prefix + topic);
}

void VFunnelLogic::On(GameEvents::FteStart& e) { logTutorial("start_", topicsAtStart, e); }
void VFunnelLogic::On(GameEvents::FteEnd& e) { logTutorial("end_", topicsAtEnd, e); }

void VFunnelLogic::On(GameEvents::FteStepFinishBi& e) {
    // The tutorials that choose a look begin with their steps 1, 5 and 3, in this order.
    static const Dict<std::string, std::string> steps{
        {"intro_first_sofa_buy_1", "intro_first_buy_1"}, {"intro_first_wall_buy_1", "intro_first_buy_1"},
        {"intro_first_sofa_buy_2", "intro_first_buy_2"}, {"intro_first_wall_buy_2", "intro_first_buy_2"},
        {"intro_first_sofa_set_1", "intro_first_set_1"}, {"intro_first_wall_set_1", "intro_first_set_1"},
        {"intro_first_sofa_set_5", "intro_first_set_2"}, {"intro_first_wall_set_5", "intro_first_set_2"},
        {"intro_first_sofa_set_3", "intro_first_set_3"}, {"intro_first_wall_set_3", "intro_first_set_3"},
        {"intro_second_floor_4", "intro_goto_match_1"},  {"intro_fourth_rematch_1", "intro_rematch_1"},
        {"intro_fourth_rematch_2", "intro_rematch_2"}};
    // Sofa and wall share their names, so intro_first_sofa_set_5 and intro_first_wall_set_5 both
    // become intro_first_set_2. A step that isn't listed sends nothing.
    LogFunnel(steps.Get(e.fteStepId));
}

// ---- levels ----

void VFunnelLogic::On(GameEvents::EraseStartGame& e) {
    if (e.levelId <= MAX_START_END_LEVEL) LogFunnel(Format("start_level_{0}", e.levelId));
}

void VFunnelLogic::On(GameEvents::VGF_EndLevel& e) {
    if (e.level <= MAX_START_END_LEVEL) LogFunnel(Format("end_level_{0}", e.level));
}

void VFunnelLogic::On(VUIEvents::DialogPush& e) {
    auto player = VUserData::Current();
    // The player must be tested here, since the level is read from him and not from the event.
    if (e.dialogName != DIALOG_NAME_GAME_START_DIALOG || !player) return;
    const int level = player->GetLevel();
    // Level 1 gets no pop step, though it can have start and end steps. From 2 on the name is
    // pop_2 and so forth, up to the shared limit.
    if (level >= 2 && level <= MAX_START_END_LEVEL) LogFunnel(Format("pop_{0}", level));
}
