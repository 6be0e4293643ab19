#include "tests/game/brand/InAClub.h"

#include "engine/data/Json.h"
#include "game/playerdata/VUserDataLogic.h"
#include "tests/game/activities/OnTheCalendar.h"

InAClub::InAClub() { OnTheCalendar::SetGameTime(GameDate::Of(2026, 3, 4, 12)); }

void InAClub::StartAtLevel(int level) {
    PlayUntil(level);
    ComeHome();
}

void InAClub::PlayUntil(int level) {
    EarlierRun([level] {
        Start();
        ReachLevel(level);
        HearOfFeatures();
        World::Run(2);
    });
}

void InAClub::ComeHome() {
    Start();
    PassTheOpening();
    World::Run(5);  // what follows the login
}

void InAClub::RunAndKill(void (*step)()) {
    EarlierRun([step] {
        VEventManager::Instance()->Listen<GameEvents::UserAddItem>([](const GameEvents::UserAddItem& e) {
            const List<std::string> ofClubs{"guild_tournament", "brand_pk", "treasure"};
            if (ofClubs.Contains(e.slot)) Note("paid", Paid() + e.count);
        });
        VEventManager::Instance()->Listen<GameEvents::UserCheckAndCostItem>(
            [](const GameEvents::UserCheckAndCostItem& e) {
                if (e.itemType == VItemType::GEM) Note("spent", Spent() + e.count);
            });
        ComeHome();
        step();
        VUserDataLogic::SaveForGood();
    });
}

void InAClub::AskToJoin(const std::string& id) {
    auto brand = Shared<VJson::VBrandInfoSimple>::Make();
    brand->guild_id = id;
    Send(BrandEvents::JoinBrand::Create(brand, "recommend"));
}

void InAClub::JoinClub(const std::string& id) {
    AskToJoin(id);
    World::Run(1);
    Send<BrandEvents::CheckBrand>();
    World::Run(2);
}

void InAClub::LeaveClub() {
    Send(BrandEvents::OnQuitBrand::Create(Player().GetUserId()));
    World::Run(2);
}

void InAClub::AskToFound(const std::string& name) {
    constexpr int logo = 3, isOpen = 2, leastLevel = 30;
    Send(BrandEvents::CreateBrand::Create(name, "欢迎", logo, isOpen, leastLevel));
}

void InAClub::FoundClub() {
    Player().ModifyGems(100, true);
    AskToFound();
    World::Run(1);
}

void InAClub::PutMessage(const char* club, const Json& message) {
    Json& clubs = Server().accounts.State("clubs");
    const int64_t number = clubs["messages"].get<int64_t>() + 1;
    clubs["messages"] = number;
    Json& messages = clubs["all"][club]["messages"];
    messages.push_back({{"global_seq_id", number}, {"create_time", ServerTime::Now().Number()}});
    messages.back().update(message);
}

std::string InAClub::MessagesFrom(const std::string& userId) {
    std::string all;
    for (const auto& message : VBrandHelper::cachedChatInfos())
        if (message->UserId() == userId) all += (all.empty() ? "" : ",") + message->Content();
    return all;
}

void InAClub::LoseAnswersOf(const List<std::string>& paths) {
    Network().tamper = [paths](WebRequest& request) {
        if (std::ranges::none_of(paths, [&](const std::string& path) { return request.url.ends_with(path); })) return;
        request.status = 0;
        request.answer.clear();
    };
}
