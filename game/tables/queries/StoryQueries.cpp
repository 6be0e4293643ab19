#include "game/playerdata/VUserData.h"
#include "game/runtime/GameUtils.h"
#include "game/story/VStoryTriggerType.h"
#include "game/tables/QueryCaches.h"
#include "game/tables/VGameTableTools.h"

namespace Tables = VTableManager;
using Story = Row<VTableStory::Entry>;
using GameUtils::IsConfigStringNull, GameUtils::TryToConvertStringToInt;

static bool starts(Story story, VStoryTriggerType trigger) { return story->Trigger == static_cast<int>(trigger); }

Story StoryQueries::GetStoryByTriggerTypeAndPara(int type, const std::string& para) {
    return First(Tables::GetStory().entries, [&](auto story) {
        return story->Trigger == type && (story->TriggerPara == para || IsConfigStringNull(story->TriggerPara));
    });
}

bool StoryQueries::HasPreStoryAndWaitForTrigger(const std::string& storyId) {
    auto story = Tables::GetStoryByID(storyId);
    auto player = VUserData::Current();
    return story && starts(story, VStoryTriggerType::NFurSetAfterPreStory) && !player->IsStoryPassed(storyId) &&
           player->IsStoryPassed(story->PreStoryId);
}

Rows<VTableStory> StoryQueries::IsFurnitureActionRecordNeeded() {
    return Where(Tables::GetStory().entries, [](auto story) { return HasPreStoryAndWaitForTrigger(story->Id); });
}

bool StoryQueries::CouldFurGroupTriggerStory(int groupId) {
    return bool(First(Tables::GetStory().entries, [para = std::to_string(groupId)](auto story) {
        return starts(story, VStoryTriggerType::FurnitureSet) && story->TriggerPara == para;
    }));
}

const Rows<VTableStory>& StoryQueries::GetAllActivityStoryForStoryTiming(int eventId) {
    return Remember(QueryCaches::fresh._eventStoryEntries, eventId, [&] {
        return Where(Tables::GetStory().entries, [&](auto story) {
            if (!starts(story, VStoryTriggerType::Event) || TryToConvertStringToInt(story->TriggerPara) != eventId)
                return false;
            int timing = TryToConvertStringToInt(story->Trigger2para);
            return timing >= static_cast<int>(StoryTiming::Invalid) && timing <= static_cast<int>(StoryTiming::Finish);
        });
    });
}

Story StoryQueries::GetActivityStoryForStoryTiming(int eventId, int timing) {
    return First(GetAllActivityStoryForStoryTiming(eventId),
                 [&](auto story) { return TryToConvertStringToInt(story->Trigger2para) == timing; });
}

const Rows<VTableStory>& StoryQueries::GetJuiceRelativeStories() {
    auto& stories = QueryCaches::fresh._juicesStories;
    if (stories.empty())
        stories = Where(Tables::GetStory().entries,
                        [](auto story) { return starts(story, VStoryTriggerType::JuiceActivity); });
    return stories;
}

Rows<VTableStory> StoryQueries::GetStoriesByHouseId(int houseId) {
    return Where(Tables::GetStory().entries, [&](auto story) { return story->HouseId == houseId; });
}

std::string StoryQueries::GetFestivalStoryId(const std::string& festivalId) {
    auto story = First(Tables::GetStory().entries, [&](auto story) { return story->FestivalId == festivalId; });
    return story ? story->Id : "";
}

bool StoryQueries::RoomStoryCharacterInPakcage(int roomId) {
    return roomId == 0 || VGameTableTools::GetRoomIndexOfHouse(1, roomId) >= 0 ||
           VGameTableTools::GetRoomIndexOfHouse(2, roomId) >= 0;
}

int StoryQueries::GetLastStepOfStory(Story story) {
    auto steps = story ? UpToGap(story->Dialog) : std::span<const int>();
    return steps.empty() ? -1 : steps.back();
}

Row<VTableStoryContent::Entry> StoryQueries::GetLastContentForStory(const std::string& storyId) {
    Row<VTableStoryContent::Entry> last;
    if (auto story = Tables::GetStoryByID(storyId))
        for (int step : story->Dialog) {
            if (step == 0) break;
            if (auto content = Tables::GetStoryContentByID(step)) last = content;
        }
    return last;
}

List<std::string> StoryQueries::GetStoryBgRes(const std::string& storyId) {
    List<std::string> backgrounds;
    if (auto story = Tables::GetStoryByID(storyId))
        for (int step : story->Dialog) {
            auto content = Tables::GetStoryContentByID(step);
            if (content && !IsConfigStringNull(content->UiBgRes) && !backgrounds.Contains(content->UiBgRes))
                backgrounds.push_back(content->UiBgRes);
        }
    return backgrounds;
}

const List<std::string>& StoryQueries::GetPhotosInAlbum(Row<VTableAlbum::Entry> album) {
    return Remember(QueryCaches::fresh._albumPhotoMap, album->Id, [&] {
        List<std::string> photos;
        for (auto& cell : album->PhotoId)
            if (!cell.empty())
                for (auto& photo : Split(cell, ';')) photos.push_back(photo);
        return photos;
    });
}

List<std::string> StoryQueries::GetPhotosInAlbum(int albumId) {
    auto album = Tables::GetAlbumByID(albumId);
    return album ? GetPhotosInAlbum(album) : List<std::string>();
}

Row<VTableAlbum::Entry> StoryQueries::GetAlbumByPhoto(const std::string& photoId) {
    return First(Tables::GetAlbum().entries, [&](auto album) { return GetPhotosInAlbum(album).Contains(photoId); });
}

Row<VTablePhoto::Entry> StoryQueries::GetPhotoByResource(const std::string& path) {
    return First(Tables::GetPhoto().entries, [&](auto photo) { return photo->Resource == path; });
}
