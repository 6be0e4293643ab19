// All that the demo's rooms offer for some currency: bought and changed with a finger, for what its price tag says.
#include "game/palace/logic/VPalaceLogic.h"
#include "game/palace/logic/VPalaceMapLogic.h"
#include "game/palace/logic/VPalaceRoomsLogic.h"
#include "game/room/panels/LookOffer.h"
#include "game/tables/VGameTableTools.h"
#include "game/ui/VUIManager.h"
#include "tests/game/palace/Season.h"
#include "tests/game/room/InARoom.h"

struct EveryLook : InARoom, testing::WithParamInterface<int> {
    static constexpr int plenty = 100'000;

    EveryLook() {
        ReachLevel(VTableManager::GetM3Level().entries.Count());
        for (int currency : Currencies()) Send(GameEvents::UserAddItem::Create(currency, plenty, "test"));
        const int house = VGameTableTools::FindHouseForRoom(GetParam())->Id;
        const bool isInPalace = VTableManager::GetRoomByID(GetParam())->Type == "palace";
        if (isInPalace) {
            season.emplace(VPalaceTimeState::Running, Cells{{"ID_COLLECTION_OTA_BUNDLE", "collection"}},
                           Cells{{"ID_HOUSE_ID", std::to_string(house)}});
            AddLogic<VPalaceLogic>();
            AddLogic<VPalaceMapLogic>();
            AddLogic<VPalaceRoomsLogic>();
            Season::Record().StarData.IncreaseStar(plenty);
        }
        GiveRooms({{GetParam()}}, house);
        Enter();
        if (isInPalace) Send(PalaceEvents::ShowPalaceRoom::Create(GetParam(), true, {}));
        World::Run(2);
    }
    static Set<int> Currencies() {
        Set<int> all;
        for (VItemType type : {VItemType::COIN, VItemType::GEM, VItemType::TICKET, VItemType::PET_COIN})
            all.Add(VGameTableTools::GetItemIdOfType(type));
        for (auto festival : VTableManager::GetFestival().entries)
            if (festival->CurrencyId > 0) all.Add(festival->CurrencyId);
        return all;
    }
    int64_t Wealth() const {
        int64_t all = season ? Season::Record().StarData.StarNum() : 0;
        Set<int> currencies = Currencies();
        if (season) currencies.Remove(VGameTableTools::GetItemIdOfType(VItemType::COIN));  // its collection pays some
        for (int currency : currencies)
            Send(GameEvents::GetCurrencyCount::Create(currency, loose([&all](int64_t count) { all += count; })));
        return all;
    }
    static void BackHome() {  // from the progress, chests, and at last the show of the finished room
        World::Run(2.5);
        for (int closed = 0; Top() != "Main_Dialog" && closed < 5; ++closed) {
            VUIManager::ClearDialogsTillLevel(1);
            World::Run(2);
        }
    }
    void BuyAllGroups() {
        while (auto next = First(Room()->iconShowingFurnitureGroups())) {
            SCOPED_TRACE(next->id());
            const int64_t before = Wealth();
            ASSERT_NO_FATAL_FAILURE(Buy(next->id()));
            EXPECT_EQ(before - Wealth(), next->entry()->PriceNum);
            TouchButton("onConfirm");
            ASSERT_TRUE(next->decoratedWithLook());
            BackHome();
        }
        World::Run(15);
        BackHome();
    }
    void ShowLooksOf(const Ref<VFurnitureGroupData>& group) {
        if (season)  // its rooms have no mode for decorating
            Send(GameEvents::HomeSelectFurnitureGroup::Create(View()->GetFurnitureGroupView(group->id()), "palace"));
        else
            Touch(IconOf(group->id()));
        World::Run(0.5);
        ASSERT_TRUE(Looks());
        ASSERT_EQ(Looks()->GroupView()->GetData(), group);
    }
    void ConfirmAndPay() {
        TouchButton("onConfirm", 3);
        if (Top() == "Main_Video_Furniture_Comfirm_Dialog") TouchButton("OnConfirm", 3);
        if (Top() == "Main_Video_Confirm_Dialog") TouchButton("Buy", 3);
        BackHome();
    }
    std::optional<Season> season;
};
INSTANTIATE_TEST_SUITE_P(OfRoom, EveryLook,
                         testing::Values(1, 2, 3, 4, 5, 1001, 2101, 2102, 2601, 2801, 2802, 2803, 2804, 2805));

TEST_P(EveryLook, IsHisForItsPrice) {
    ASSERT_NO_FATAL_FAILURE(BuyAllGroups());
    if (!season) TouchButton("OnEnterDecortaionModel", 1.5);
    Shot(Format("marks_{0}", GetParam()));
    for (auto& group : Room()->furnitureGroups())
        for (int look : group->availableSelectShowIds()) {
            const LookOffer offer(*group, look);
            if (offer.IsLimited()) continue;  // it is won, or comes with a pack
            SCOPED_TRACE(Format("{0}, look {1}", group->id(), look));
            ASSERT_NO_FATAL_FAILURE(ShowLooksOf(group));
            const int64_t before = Wealth();
            TryLook(look);
            Shot(Format("looks_{0}_{1}", group->id(), look));
            ConfirmAndPay();
            EXPECT_EQ(group->selectShowId(), look);
            EXPECT_EQ(before - Wealth(), offer.CountsAsOwned() ? 0 : offer.price);
            EXPECT_EQ(View()->GetFurnitureGroupView(group->id())->ShownArt(), offer.furniture->ArtRes);
        }
}
