// Stories, and the albums of photos that they leave.
#pragma once
#include "game/tables/defs/VTableStoryContent.h"
#include "game/tables/queries/Search.h"

struct StoryQueries {
    // ---- what starts them ----
    static Row<VTableStory::Entry> GetStoryByTriggerTypeAndPara(int type, const std::string& para);
    static bool HasPreStoryAndWaitForTrigger(const std::string& storyId);  // all that it waits for is furniture
    static Rows<VTableStory> IsFurnitureActionRecordNeeded();              // the stories that wait for furniture
    static bool CouldFurGroupTriggerStory(int groupId);
    static const Rows<VTableStory>& GetAllActivityStoryForStoryTiming(int eventId);
    static Row<VTableStory::Entry> GetActivityStoryForStoryTiming(int eventId, int timing);
    static const Rows<VTableStory>& GetJuiceRelativeStories();

    // ---- where they belong ----
    static Rows<VTableStory> GetStoriesByHouseId(int houseId);
    static std::string GetFestivalStoryId(const std::string& festivalId);
    // The characters of houses 1 and 2 ship with the game.
    static bool RoomStoryCharacterInPakcage(int roomId);

    // ---- what they show ----
    static int GetLastStepOfStory(Row<VTableStory::Entry> story);  // -1: none
    static Row<VTableStoryContent::Entry> GetLastContentForStory(const std::string& storyId);
    // Also of steps behind an empty one, which are not told.
    static List<std::string> GetStoryBgRes(const std::string& storyId);

    // ---- albums ----
    static const List<std::string>& GetPhotosInAlbum(Row<VTableAlbum::Entry> album);
    static List<std::string> GetPhotosInAlbum(int albumId);
    static Row<VTableAlbum::Entry> GetAlbumByPhoto(const std::string& photoId);
    static Row<VTablePhoto::Entry> GetPhotoByResource(const std::string& path);
};
