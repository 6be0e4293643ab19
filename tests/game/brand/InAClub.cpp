#include "tests/game/brand/InAClub.h"

#include "game/runtime/VGameRuntime.h"
#include "tests/game/activities/OnTheCalendar.h"

InAClub::InAClub() { OnTheCalendar::SetGameTime(DateTime::Of(2026, 3, 4, 12)); }

void InAClub::StartAtLevel(int level) {
    EarlierRun([level] {
        Start();
        Player().SetFinishedLevel(level - 1);
        Player().SetLevel(level);
        World::Run(2);
    });
    Start();
    PassTheOpening();
    World::Run(5);  // what follows the login
    const_cast<int&>(VGameRuntime::GameConfig()->BrandUnlockLevel) = 30;
    const_cast<int&>(VGameRuntime::GameConfig()->BrandShowLevel) = 28;
}

void InAClub::JoinClub(const std::string& id) {
    auto brand = Shared<VJson::VBrandInfoSimple>::Make();
    brand->guild_id = id;
    Send(BrandEvents::JoinBrand::Create(brand, "recommend"));
    World::Run(1);
    Send<BrandEvents::CheckBrand>();
    World::Run(2);
}

std::string InAClub::MessagesFrom(const std::string& userId) {
    std::string all;
    for (const auto& message : VBrandHelper::cachedChatInfos)
        if (message->UserId() == userId) all += (all.empty() ? "" : ",") + message->Content();
    return all;
}
