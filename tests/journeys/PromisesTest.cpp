// What the screens tell of money is what he gets: somebody late in the game, with every event on, buys all that the
// home offers, for money and for gems, and counts. Each purchase is made in a copy of the same moment.
//   OFFER=Button-festival-currency ./test Promises      only there
#include <cmath>
#include <set>

#include "engine/ui/Image.h"
#include "game/debug/SamplePlayer.h"
#include "game/playerdata/EnergyData.h"
#include "game/playerdata/ItemKind.h"
#include "game/playerdata/VUserDataUtils.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/shop/bank/VPiggyBankData.h"
#include "game/tables/queries/PartPrices.h"
#include "game/ui/rewards/VSimpleRewardBubble.h"
#include "standin/server/FestivalDates.h"
#include "tests/Pass.h"
#include "tests/game/shop/Customer.h"
#include "tests/journeys/Visitor.h"

namespace {
using Counts = std::map<int, int64_t>;  // by item
constexpr int GEM = 2;

struct Promises : Customer {
    void Begin() {
        standin::DateFestivals(Server(), Clock::Utc().Unix());
        Server().settings.runsEverything = true;
        EarlierRun([] {
            Start();
            SamplePlayer::BecomeOneAt(45);
            Player().DebugSetAllStoryPassed();
            Player().ModifyGems(5000, true);
            Player().piggyBankData->TryToSave(9000, 100);
            Pass(5);
            Visitor().ComeHome();
        });
        Start();
        _visitor.ComeHome();
    }
    static List<std::string> Places() {
        if (const char* only = std::getenv("OFFER")) return {only};
        auto places = Visitor::Offers();
        for (const std::string& tile : Visitor::Tiles()) places.push_back(tile);
        return places;
    }

    // ---- what he has ----
    static VItemType KindOf(int item) { return VUserDataUtils::GetSubType(VTableManager::GetItemByID(item)); }
    static Counts Belongings() {
        Counts all;
        for (auto item : VTableManager::GetItem().entries) {
            const VItemType kind = KindOf(item->Id);
            if (const auto owned = ItemKind::Of(kind).owned) all[item->Id] = owned(Player(), item->TypeParam);
            if (kind == VItemType::UNLIMITED_ENERGY)
                all[item->Id] = std::max<int64_t>(0, Player().energyData->unlimitedEnergyRemainingTime());
        }
        return all;
    }
    static Counts Change(const Counts& before) {
        constexpr int quarterOfAnHour = 900;  // some seconds of it have gone by
        Counts change;
        for (auto [item, count] : Belongings()) {
            int64_t more = count - before.at(item);
            if (KindOf(item) == VItemType::UNLIMITED_ENERGY)
                more = std::llround(static_cast<double>(more) / quarterOfAnHour) * quarterOfAnHour;
            if (more != 0) change[item] = more;
        }
        return change;
    }

    // ---- what he is told ----
    static List<std::string> TextsIn(const Ref<SceneObject>& part) {
        List<std::string> texts;
        for (const auto& label : part->GetBelow<Text>())
            if (label->object->Active() && !label->Shown().empty()) texts.push_back(label->Shown());
        return texts;
    }
    struct Price {
        double yuan = 0;
        int gems = 0;
        explicit operator bool() const { return yuan > 0 || gems > 0; }
    };
    static Price PriceOn(const Ref<Button>& button) {
        Price price;
        if (!button->object->Active() || !button->interactable) return price;
        const auto images = button->object->GetBelow<Image>();
        const bool isInGems = std::ranges::any_of(images, [](auto& image) { return image->Shown() == "gem"; });
        for (const std::string& text : TextsIn(button->object)) {
            double yuan = 0;
            const bool isInMoney = text.starts_with("¥") && TryParse(text.substr(std::string("¥").size()), yuan);
            if (isInMoney && (price.yuan == 0 || yuan < price.yuan)) price.yuan = yuan;  // the other one is crossed out
            if (isInGems) TryParse(text, price.gems);
        }
        return price;
    }
    static List<Ref<Button>> Sellers() {
        List<Ref<Button>> all;
        if (LiveLevelIsOn() || Top() == "Main_Dialog") return all;
        for (const auto& button : VUIManager::GetTop()->object->GetBelow<Button>())
            if (PriceOn(button)) all.push_back(button);
        return all;
    }
    static bool LiveLevelIsOn() { return Top().starts_with("Game_"); }

    static bool IsSeller(const Ref<Button>& button) {  // also for another currency
        return PriceOn(button) || (button->object->Active() && button->handler.starts_with("OnBuy"));
    }

    // The largest part of the dialog in which nothing else is sold.
    static Ref<SceneObject> CardOf(const Ref<Button>& button) {
        Ref<SceneObject> card = button->object;
        const auto sellsOnlyThis = [&](const Ref<SceneObject>& part) {
            return std::ranges::all_of(part->GetBelow<Button>(),
                                       [&](auto& other) { return other == button || !IsSeller(other); });
        };
        while (card != VUIManager::GetTop()->object && sellsOnlyThis(card->Parent())) card = card->Parent();
        return card;
    }
    static bool Tells(const std::string& text, const std::string& amount) {
        const auto isDigit = [&](size_t at) { return at < text.size() && text[at] >= '0' && text[at] <= '9'; };
        for (size_t at = 0; (at = text.find(amount, at)) != text.npos; ++at)
            if (!isDigit(at + amount.size()) && (at == 0 || !isDigit(at - 1))) return true;
        return false;
    }
    static std::string AmountOf(int item, int64_t count) {
        const bool isTime = KindOf(item) == VItemType::UNLIMITED_ENERGY;
        return isTime ? GameUtils::UnlimitedEnergyDurationToHMS(static_cast<int>(count)) : std::to_string(count);
    }

    // ---- what is true ----
    static void ExpectToldWhatHeGets(const List<std::string>& texts, const Counts& gained) {
        for (auto [item, count] : gained) {
            const std::string amount = AmountOf(item, count), half = AmountOf(item, count / 2);
            const auto tells = [&](const std::string& told) {
                return std::ranges::count_if(texts, [&](auto& text) { return Tells(text, told); });
            };
            const bool isPictured = count == 1, isSum = count % 2 == 0 && tells(half) > 1;  // "320, and 320 more"
            EXPECT_TRUE(tells(amount) > 0 || isPictured || isSum)
                << "he gets " << amount << " " << VTableManager::GetItemByID(item)->Name;
        }
        for (const std::string& text : texts) {
            if (!text.starts_with("x") && !text.starts_with("+")) continue;
            EXPECT_TRUE(
                std::ranges::any_of(gained, [&](auto& one) { return Tells(text, AmountOf(one.first, one.second)); }))
                << "he was promised " << text;
        }
    }
    // "6折" leaves six tenths of what the same would cost singly.
    static void ExpectTrueDiscount(const List<std::string>& texts, const Counts& gained, double yuan) {
        double worth = 0;
        for (auto [item, count] : gained) worth += PartPrices::OfItem(item, static_cast<int>(count));
        for (const std::string& text : texts) {
            const size_t end = text.find("折");
            float tenths = 0;
            if (end == text.npos || !TryParse(text.substr(0, end), tenths)) continue;
            EXPECT_GE(tenths + 0.01, PartPrices::GemsFor(yuan) / worth * 10) << text;
        }
    }

    // ---- where something is sold: what the home opens, and what that leads to ----
    struct Way {
        std::string place, door;  // none: there itself
    };
    void Go(const Way& way) {
        _visitor.Open(way.place);
        if (way.door.empty()) return;
        for (const auto& button : VUIManager::GetTop()->object->GetBelow<Button>())
            if (button->object->Active() && button->handler == way.door) {
                button->Press();
                return Pass(2);
            }
    }
    static bool LeadsToAShop(const std::string& handler) {
        static const List<std::string> words{"Expand", "Credit", "Buy", "Add", "Pack", "Gem", "Ticket", "Energy"};
        return std::ranges::any_of(words, [&](auto& word) { return handler.find(word) != handler.npos; });
    }
    static List<std::string> Doors() {
        List<std::string> doors;
        if (Top() == "Main_Dialog" || LiveLevelIsOn()) return doors;
        for (const auto& button : VUIManager::GetTop()->object->GetBelow<Button>())
            if (button->object->Active() && !PriceOn(button) && LeadsToAShop(button->handler) &&
                !doors.Contains(button->handler))
                doors.push_back(button->handler);
        return doors;
    }
    List<Way> Ways() {
        List<Way> ways;
        for (const std::string& place : Places()) {
            ways.push_back({place, ""});
            const std::string doors = InACopy([&] {
                _visitor.Open(place);
                return Join(Doors(), " ");
            });
            for (const std::string& door : Split(doors, ' '))
                if (!door.empty()) ways.push_back({place, door});
        }
        return ways;
    }

    void Buy(const Way& way, int which) {
        Go(way);
        Pass(4);  // the piggy bank fills before it can be bought
        const Ref<Button> button = Sellers()[which];
        const auto texts = TextsIn(CardOf(button));
        const Price price = PriceOn(button);
        Shot(Format("promises_{0}_{1}_{2}", way.place, way.door, which));
        const Counts before = Belongings();
        button->Press();  // it may be further down a list
        Pass(1);
        if (price.yuan > 0) {
            ComeToTheSheet();
            if (HasFatalFailure()) return;
            TapOn("假装付款");
        }
        Pass(4);
        Counts gained = Change(before);
        if (price.gems > 0) {
            const int64_t paid = -std::exchange(gained[GEM], 0);
            gained.erase(GEM);
            if (paid == 0) return;  // it asks first, or leads on
            EXPECT_EQ(paid, price.gems);
        }
        ExpectToldWhatHeGets(texts, gained);
        if (price.yuan > 0) ExpectTrueDiscount(texts, gained, price.yuan);
        if (HasFailure()) ADD_FAILURE() << "on the card: " << Join(texts, " | ");
    }

    // ---- what a chest shows before it is his ----
    static std::string Bubble() {
        for (const auto& bubble : VUIManager::GetTop()->object->GetBelow<VSimpleRewardBubble>())
            if (bubble->object->Active()) return Join(TextsIn(bubble->object), " ");
        return "";
    }
    void LookIntoChests(const std::string& place) {
        _visitor.Open(place);
        const Ref<VGameDialogBase> dialog = VUIManager::GetTop();
        if (dialog->dialogName == "Main_Dialog" || LiveLevelIsOn()) return;
        for (const auto& button : dialog->object->GetBelow<Button>()) {
            if (!button || PriceOn(button) || !button->object->Active()) continue;
            if (button->handler.find("Chest") == button->handler.npos &&
                button->handler.find("Reward") == button->handler.npos)
                continue;
            std::string shown;
            for (int times = 0; times < 4 && button && VUIManager::GetTop() == dialog; ++times) {
                button->Press();
                Pass(0.5);
                if (!dialog || VUIManager::GetTop() != dialog) return;  // it has led on
                const std::string now = Bubble();
                if (!shown.empty() && !now.empty()) EXPECT_EQ(now, shown) << button->object->name;
                if (!now.empty()) shown = now;
                Pass(6);  // it hides by itself
            }
        }
    }

    // ---- what he claims ----
    static List<std::string> Claims() {
        static const List<std::string> words{"Claim", "Collect", "Chest", "Reward", "Sign", "Receive"};
        List<std::string> all;
        if (Top() == "Main_Dialog" || LiveLevelIsOn()) return all;
        for (const auto& button : VUIManager::GetTop()->object->GetBelow<Button>())
            if (button->object->Active() && !PriceOn(button) && !all.Contains(button->handler) &&
                std::ranges::any_of(words, [&](auto& word) { return button->handler.find(word) != word.npos; }))
                all.push_back(button->handler);
        return all;
    }
    // Each amount was said before, or is said when he gets it.
    bool Claim(const std::string& place, const std::string& handler) {
        _visitor.Open(place);
        auto texts = TextsIn(VUIManager::GetTop()->object);
        const Counts before = Belongings();
        Press(VUIManager::GetTop()->object, handler);
        for (int moments = 0; moments < 4; ++moments) {
            Pass(1);
            for (const std::string& text : TextsIn(VUIManager::GetTop()->object)) texts.push_back(text);
        }
        const Counts gained = Change(before);
        for (auto [item, count] : gained) {
            const std::string amount = AmountOf(item, count);
            EXPECT_TRUE(count < 2 || std::ranges::any_of(
                                         texts, [&](auto& text) { return Tells(text, amount); }))
                << "he gets " << amount << " " << VTableManager::GetItemByID(item)->Name << ", and is told "
                << Join(texts, " | ");
        }
        return !gained.empty();
    }

    Visitor _visitor;
};
}  // namespace

TEST_F(Promises, WhatIsSoldIsWhatItsCardSays) {
    Begin();
    int bought = 0;
    std::set<std::string> cards;  // the shop opens from many places
    for (const Way& way : Ways()) {
        SCOPED_TRACE(way.place + " " + way.door);
        const std::string found = InACopy([&] {
            Go(way);
            return Format("{0} {1}", Sellers().Count(), Top());
        });
        if (!cards.insert(found).second) continue;
        int count = 0;
        TryParse(Split(found, ' ')[0], count);
        for (int which = 0; which < count; ++which, ++bought) {
            SCOPED_TRACE(which);
            auto buy = [&]() -> std::string {
                Buy(way, which);
                return "";
            };
            InACopy(buy, true);
        }
    }
    if (!std::getenv("OFFER")) EXPECT_GT(bought, 12);
}

TEST_F(Promises, AChestShowsTheSameAtEachLook) {
    Begin();
    for (const std::string& place : Places()) {
        SCOPED_TRACE(place);
        auto look = [&]() -> std::string {
            LookIntoChests(place);
            return "";
        };
        InACopy(look, true);
    }
}

TEST_F(Promises, WhoClaimsSomethingIsToldWhatHeGets) {
    Begin();
    int claimed = 0;
    for (const std::string& place : Places()) {
        const std::string claims = InACopy([&] {
            _visitor.Open(place);
            return Join(Claims(), " ");
        });
        for (const std::string& handler : Split(claims, ' ')) {
            if (handler.empty()) continue;
            SCOPED_TRACE(place + " " + handler);
            claimed +=
                InACopy([&] { return std::string(Claim(place, handler) ? "something" : ""); }, true) == "something";
        }
    }
    if (!std::getenv("OFFER")) EXPECT_GT(claimed, 1);
}
