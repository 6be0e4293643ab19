// Somebody who starts late in the game, in the days of a festival: whatever the home screen offers him opens, can be
// looked at and closed again.
#include "standin/server/FestivalDates.h"
#include "standin/server/Transport.h"
#include "tests/game/shop/Customer.h"

struct Visitor : Customer {
    static void BackHome() {
        for (int closed = 0; Top() != "Main_Dialog" && closed < 8; ++closed) {
            VUIManager::OnBackKey();
            World::Run(1.5);
        }
        if (Top() != "Main_Dialog") ADD_FAILURE() << Top() << " cannot be left";
        VUIManager::ClearDialogsTillLevel(1);
        World::Run(1);
    }
    static List<std::string> Offers() {  // the buttons of events and offers that he sees, by their names
        List<std::string> names;
        auto home = VUIManager::GetTop()->object;
        for (const char* root : {"LeftButtonRoot", "RightButtonRoot", "RightContainerRoot", "RightBottomButtonRoot"})
            for (auto& entry : home->FindBelow(root)->Children())
                if (entry->ActiveItself() && entry->name.starts_with("Button-")) names.push_back(entry->name);
        return names;
    }
};

TEST_F(Visitor, OpensWhateverTheHomeScreenOffersLateInTheGame) {
    standin::DateFestivals(Server(), Clock::Utc().Unix());
    ArriveAt(45);
    World::Run(12);
    BackHome();
    Shot("visitor_home");
    const auto offers = Offers();
    EXPECT_TRUE(offers.Contains("Button-festival") && offers.Contains("Button-palace"));
    for (const std::string& name : offers) {
        SCOPED_TRACE(name);
        auto button = VUIManager::GetTop()->object->FindBelow(name.c_str());
        auto pressed = button ? button->GetBelow<Button>() : List<Ref<Button>>();
        if (pressed.empty()) continue;
        pressed.front()->Press();
        World::Run(2);
        Shot("visitor_" + name);
        ExpectUsable(VUIManager::GetTop());
        BackHome();
    }
}
