// What everybody asks about the event in which levels bake cakes: whether it runs, which groups of cakes are worth a
// chest, and whether its end can be told.
#pragma once
#include "game/activities/PeriodOfPlayer.h"
#include "game/activities/bakecake/VBakeCakeEventData.h"

class VBakeCakeHelper : public PeriodOfPlayer<VBakeCakeHelper> {
public:
    using Recipe = VBakeCakeEventData::Recipe;
    static constexpr const char* ActivityTag = "bake_cake";

    static Ptr<VBakeCakeEventData> EventData();
    static bool IsOtaBundleReady() { return IsOtaBundleReady(CurrentEventId()); }
    static bool IsOtaBundleReady(int eventId) { return VActivityHelper::IsActivityResourceLatestAndLoaded(eventId); }

    static List<Recipe> GetBakeCakeEntries();  // of this period
    static bool HaveChestToTake();
    static bool IsChestCanTake(int recipeId);
    static void ShowBakeCakeReward(int cakeId, const Callback<>& next);  // after the level that has baked it

    // ---- the end: what is left turns into energy ----
    static int EnergyForCakes();  // seconds without limit, for all that he has
    static bool CheckCanSettlement();
    static bool IsShowCloseStory(bool isEnterHome);  // at home the last chests come first
    static StoryRow EndStory();

    // An old event with stories of another kind: in old saves it may not have been settled.
    static constexpr int DiscardEventId = 216;
    static bool IsDiscardEventSettlement();
    static List<StoryRow> GetDiscardBakeCakeStoryEntries(int eventId);
    static StoryRow GetDiscardBakeCakeStory(int eventId, StoryTiming timing);  // null: none
    static bool IsDiscardStoryPassed(int eventId, StoryTiming timing);         // true when there is none

    static std::string DumpBakeData();
    static std::string DumpBakeCake() { return EventData()->DumpCakeInfo(); }

private:
    static bool CanSettleDiscardedEvent();
};
