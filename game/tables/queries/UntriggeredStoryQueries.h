// The stories that are due: the player has not passed them, and what starts them has happened.
// What that is, the features know: game/story/UntriggeredStoryQueries.cpp answers.
#pragma once
#include "game/story/StoryRows.h"
#include "game/story/StoryTimingData.h"
#include "game/tables/queries/Search.h"

struct UntriggeredStoryQueries {
    using Stories = List<StoryRow>;

    // ---- all of them; who picks one relies on their order ----
    static Stories GetUntriggeredStoryWhenEnterHome(int currentRoomId, bool includeFestivalStory);
    static Stories GetUntriggeredStorySpecific(int currentRoomId, bool includeFestivalStory);
    static void UpdateUntriggeredStoryGeneral();  // to be called before HasUntriggeredStoryForRoomList
    // Stories of the listed triggers do not count.
    static bool HasUntriggeredStoryForRoomList(int currentRoomId, bool includeFestivalStory,
                                               const List<int>& blackList = {});

    // ---- by the player's progress ----
    static Stories GetUntriggeredStoryForHomeEntered();
    static Stories GetUntriggeredStoryForFte();
    static Stories GetUntriggeredStoryForRoomFurnitureOwned();
    static Stories GetUntriggeredStoryForNFurUnlockCondtion();  // one at most
    static Stories GetUntriggeredStoryForRoomUnlocked();
    static Stories GetUntriggeredStoryForFurGroupUnlocked();
    static Stories GetUntriggeredStoryForFurGroupShown();
    static Stories GetUntriggeredStoryForDecorationAnimFinished(int curRoom);
    static Stories GetUntriggeredStoryForBlueprintShown(int roomId);
    static Stories GetUntriggeredStoryForNewPlayerLifeTime(int roomId);
    static Stories GetUnTriggeredStoryForPetFurniture();
    static StoryRow GetUntriggeredStoryForAchievement(int achievementId);

    // ---- of festivals ----
    static Stories GetUntriggeredStoryForFestival();  // one at most
    static Stories GetUntriggeredStoryForFestivalDecorationDoneNotLast(int curRoom);
    static Stories GetUntriggeredStoryForFestivalDecorationDoneLast(int curRoom);
    static StoryRow GetUntriggeredBlueprintStoryForFestivalId(const std::string& fesId);
    static StoryRow GetUntriggeredFesStoryForFestivalId(const std::string& fesId);

    // ---- of timed events ----
    static StoryRow GetUntriggeredStoryForJuiceActivity(int roomId, StoryTiming timing);
    static StoryRow GetUntriggeredStoryForBakeCakeEvent(int roomId, StoryTiming timing);
    static StoryRow GetUntriggeredStoryForTotalRecharge(int rechargeId, int gearIndex);
    static StoryRow GetStoryForWeeklyChallenge();  // also when it has passed
    static StoryRow GetStoryForConstantWin();      // also when it has passed
};
