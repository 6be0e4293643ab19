// What the screens tell is what he gets: somebody late in the game, with every event on, buys all that the home and the
// levels offer, for money and for gems, claims what he has earned, and counts. Each time in a copy of the same moment.
//   OFFER=Button-festival-currency ./test Promises      only there
#include "engine/host/Input.h"
#include "engine/ui/Image.h"
#include "game/activities/achievements/VAchievementHelper.h"
#include "game/activities/extralevel/VExtraLevelHelper.h"
#include "game/activities/luckydraw/VMainPalaceLuckyDrawDialog.h"
#include "game/activities/quests/VDailyTaskData.h"
#include "game/activities/signin/VMonthlySignInLogic.h"
#include "game/activities/weekly/VChallengeHelper.h"
#include "game/debug/SamplePlayer.h"
#include "game/palace/VPalaceEnergyHelper.h"
#include "game/palace/dialogs/VMainPalaceGetTicketDialog.h"
#include "game/shop/bank/VPiggyBankData.h"
#include "game/tables/queries/PartPrices.h"
#include "game/ui/rewards/VSimpleRewardBubble.h"
#include "standin/server/FestivalDates.h"
#include "tests/Pass.h"
#include "tests/game/level/LiveLevel.h"
#include "tests/game/shop/Customer.h"
#include "tests/journeys/Belongings.h"
#include "tests/journeys/Visitor.h"

namespace {
using Counts = Belongings::Counts;

// Finds what is sold or can be claimed, does it in a copy of the moment, and compares the texts on
// the screen with the change in his belongings. A copy hands back only text, so whatever a test
// has to know afterwards is put into strings: purchases and seen cards go through Explore into
// _found, claims and counts come straight from InACopy. Begin must come first in each test, as the
// copies start from the state it leaves.
struct Promises : Customer {
    void Begin() {
        standin::DateFestivals(Server(), Clock::Utc().Unix());
        Server().settings.runsEverything = true;
        Device().hasAdverts = false;  // no video is offered in place of a purchase
        // The earlier run makes him rich and advanced and lets the introductions pass, so that
        // they don't cover the windows that the tests open after the second Start.
        EarlierRun([] {
            Start();
            SamplePlayer::BecomeOneAt(45);
            Player().DebugSetAllStoryPassed();
            Player().ModifyGems(5000, true);
            Player().piggyBankData->TryToSave(9000, 100);
            Pass(5);
            LookAround();
        });
        Start();
        _visitor.ComeHome();
    }
    // What is new to him explains itself first, and may bring gifts.
    static void LookAround() {
        Visitor visitor;
        visitor.ComeHome();
        for (const std::string& place : AtHome()) {
            if (!AtHome().Contains(place)) continue;  // some go when others were opened
            visitor.Open(place);
            visitor.ComeHome();
        }
    }
    static List<std::string> AtHome() {
        auto places = Visitor::Offers();
        for (const std::string& tile : Visitor::Tiles()) places.push_back(tile);
        return places;
    }
    static List<std::string> Places() {
        // The name may be a place at home or a key of Elsewhere, as Enter looks among those first.
        if (const char* only = std::getenv("OFFER")) return {only};
        auto places = AtHome();
        for (auto& [name, enter] : Elsewhere()) places.push_back(name);
        return places;
    }
    static void LoseALevel() {
        Send(GameEvents::EraseDirectlyStart::Create(Player().GetLevel()));
        ASSERT_TRUE(RunUntil(LiveLevel::IsPlayable)) << VUIManager::DumpUIStack();
        // Can only be set once the level is playable. The one move that follows uses up the last,
        // which brings the offer to go on.
        LiveLevel::Play().moveLeft = 1;
        LiveLevel::BeginMove();
        ASSERT_TRUE(LiveLevel::WaitFor("Game_Continue_Dialog")) << VUIManager::DumpUIStack();
    }
    // Where he comes by playing, or by a button that shows on some days only.
    static const std::map<std::string, Action>& Elsewhere() {
        // The keys serve twice: Places lists them beside the places at home, and Enter finds the
        // action by them.
        static const std::map<std::string, Action> places{
            {"a level that he loses", &LoseALevel},
            {"the month's calendar",
             [] {
                 VMonthlySignInLogic::ShowDialog();
                 Pass(8);  // today's sign comes first
             }},
            {"pencils", [] { VExtraLevelHelper::ShowEnergyDialog(); }},
            {"moves for the week",
             [] { VUIManager::PushDialog<VGameDialogBase>("Main_Weekly_Challenge_Move_Recover_Purchase_Dialog"); }},
            {"hearts of the palace", [] { VPalaceEnergyHelper::ShowGetEnergyDialog(); }},
            {"tickets of the palace",
             [] {
                 using Tickets = VMainPalaceGetTicketDialog;
                 Tickets::Show(Tickets::GetPalaceTicketDialogPoppedByType::TicketLabel);
             }},
            {"the extra levels",
             [] { Send(ExtraLevelEvents::EnterExtraLevel::Create(VExtraLevelPositionReason::INIT, {})); }},
            {"the week's challenge",
             [] { Send(GameEvents::EnterChallenge::Create(VChallengeChangePositionReason::INIT, true, {})); }},
            {"the palace's draw", [] { VMainPalaceLuckyDrawDialog::Show(); }},
        };
        return places;
    }
    // Callers read the window in front right after this, so it must be open by the time this
    // returns.
    void Enter(const std::string& place) {
        if (Elsewhere().contains(place))
            Elsewhere().at(place)();
        else
            _visitor.Open(place);
        if (!IsWindow(Top())) Pass(4);  // a screen comes under a fade
    }

    // ---- what he is told ----
    static List<std::string> TextsIn(const Ref<SceneObject>& part) {
        List<std::string> texts;
        // Hidden labels are left out, because he can't be held to have been told what he doesn't
        // see.
        for (const auto& label : part->GetBelow<Text>())
            if (label->object->Active() && !label->text.empty()) texts.push_back(label->text);
        return texts;
    }
    // Zero in both means that nothing is sold here; the conversion to bool is what tells sellers
    // from other buttons.
    struct Price {
        double yuan = 0;
        int gems = 0;
        explicit operator bool() const { return yuan > 0 || gems > 0; }
    };
    static Price PriceOn(const Ref<Button>& button) {
        Price price;
        // A button that can't be pressed has no price, and so never gets into Sellers.
        if (!button->object->Active() || !button->interactable) return price;
        const auto images = button->object->GetBelow<Image>();
        const bool isInGems =
            std::ranges::any_of(images, [](auto& image) { return image->object->Active() && image->Shown() == "gem"; });
        for (const std::string& text : TextsIn(button->object)) {
            double yuan = 0;
            // The sign takes more than one byte in UTF-8, so its own size is cut off and not one
            // character. With "¥30" and "¥12" on one button the price becomes 30 and then 12.
            const bool isInMoney = text.starts_with("¥") && TryParse(text.substr(std::string("¥").size()), yuan);
            if (isInMoney && (price.yuan == 0 || yuan < price.yuan)) price.yuan = yuan;  // the other one is crossed out
            if (isInGems) TryParse(text.starts_with("x") ? text.substr(1) : text, price.gems);
        }
        // The counter of his gems has the picture and a number just as a price has, and would
        // otherwise pass for a seller.
        if (price.gems == Player().GetGems()) price.gems = 0;  // it is his purse
        return price;
    }
    // The home and the level itself lie under the windows; their buttons are not looked through
    // for offers or claims.
    static bool IsWindow(const std::string& dialog) {
        return dialog != "Main_Dialog" && dialog != VMatch3::VEraseGameDialog::NAME;
    }
    static List<Ref<Button>> Buttons() {  // of the window in front
        return IsWindow(Top()) ? VUIManager::GetTop()->object->GetBelow<Button>() : List<Ref<Button>>();
    }
    // By what they call, which of those it is, and its name. Of many alike a few are enough.
    static std::map<std::string, Ref<Button>> ButtonsThat(bool (*fit)(const Ref<Button>&)) {
        constexpr int enoughAlike = 3;
        std::map<std::string, Ref<Button>> buttons;
        std::map<std::string, int> alike;
        for (const auto& button : Buttons()) {
            // Counted before the button is tested, so a hidden or unfit one keeps its number and
            // the names of the others stay the same from copy to copy. Of three alike with the
            // second hidden, the numbers 1 and 3 remain; a fourth is passed over.
            const int number = ++alike[button->handler];
            if (number <= enoughAlike && button->object->Active() && fit(button))
                buttons[Format("{0}.{1}.{2}", button->handler, number, button->object->name)] = button;
        }
        return buttons;
    }
    // The spaces matter: the test of claims splits the list at them to get the single names back.
    static std::string NamesOf(const std::map<std::string, Ref<Button>>& buttons) {
        List<std::string> names;
        for (auto& [name, button] : buttons) names.push_back(name);
        return Join(names, " ");
    }
    static bool Names(const std::string& handler, const List<std::string>& words) {
        return std::ranges::any_of(words, [&](auto& word) { return handler.find(word) != handler.npos; });
    }
    // Keeps the order of Buttons, since Buy finds its offer by its place in this list.
    static List<Ref<Button>> Sellers() {
        return Where(Buttons(), [](auto& button) { return bool(PriceOn(button)); });
    }

    // Wider than Sellers: a button whose handler begins with OnBuy counts even if no price can be
    // read from it. CardOf needs this, or a card would take in the texts of its neighbour.
    static bool IsSeller(const Ref<Button>& button) {  // also for another currency
        return PriceOn(button) || (button->object->Active() && button->handler.starts_with("OnBuy"));
    }

    // The largest part of the dialog in which nothing else is sold.
    static Ref<SceneObject> CardOf(const Ref<Button>& button) {
        // Climbs from the button as long as the next part up has no other seller in it. Where two
        // offers stand in one list, it stops below the list, as that holds both. Where only one
        // thing is sold, the card grows to the whole dialog, which is where the climb ends at the
        // latest.
        Ref<SceneObject> card = button->object;
        const auto sellsOnlyThis = [&](const Ref<SceneObject>& part) {
            return std::ranges::all_of(part->GetBelow<Button>(),
                                       [&](auto& other) { return other == button || !IsSeller(other); });
        };
        while (card != VUIManager::GetTop()->object && sellsOnlyThis(card->Parent())) card = card->Parent();
        return card;
    }
    static bool Tells(const std::string& text, const std::string& amount) {
        // An amount counts only as a whole number: "20" is not told by "120" or "200", but it is
        // by "x20". In "120 or 20" the first find has a digit before it, so the search goes on one
        // character later and meets the second.
        const auto isDigit = [&](size_t at) { return at < text.size() && text[at] >= '0' && text[at] <= '9'; };
        for (size_t at = 0; (at = text.find(amount, at)) != text.npos; ++at)
            if (!isDigit(at + amount.size()) && (at == 0 || !isDigit(at - 1))) return true;
        return false;
    }

    // ---- what is true ----
    static void ExpectToldWhatHeGets(const List<std::string>& texts, const Counts& gained) {
        // Checked from both sides: this loop asks that each gain was told, the next one that what
        // was promised has come. A single piece needs no number, because its picture is enough.
        for (auto [item, count] : gained) {
            const std::string amount = Belongings::Told(item, count), half = Belongings::Told(item, count / 2);
            const auto tells = [&](const std::string& told) {
                return std::ranges::count_if(texts, [&](auto& text) { return Tells(text, told); });
            };
            // The half must stand in two separate texts. Of 640 coins, "320" on one label tells
            // too little, while "320" on two labels makes the sum.
            const bool isPictured = count == 1 || Belongings::IsFilledUp(item),
                       isSum = count % 2 == 0 && tells(half) > 1;  // "320, and 320 more"
            EXPECT_TRUE(tells(amount) > 0 || isPictured || isSum)
                << "he gets " << amount << " " << Belongings::NameOf(item);
        }
        // Only texts that begin with "x" or "+" are taken as promises; titles, times and prices in
        // money also hold numbers, but promise no amount.
        for (const std::string& text : texts) {
            if (!text.starts_with("x") && !text.starts_with("+")) continue;
            EXPECT_TRUE(std::ranges::any_of(
                gained, [&](auto& one) { return Tells(text, Belongings::Told(one.first, one.second)); }))
                << "he was promised " << text;
        }
    }
    // "6折" leaves six tenths of what the same would cost singly.
    static void ExpectTrueDiscount(const List<std::string>& texts, const Counts& gained, double yuan) {
        double worth = 0;
        // Adds up what he has got at the price of single items, in the same measure as GemsFor, so
        // that the two can be divided.
        for (auto [item, count] : gained) worth += PartPrices::OfItem(item, static_cast<int>(count));
        for (const std::string& text : texts) {
            const size_t end = text.find("折");
            float tenths = 0;
            if (end == text.npos || !TryParse(text.substr(0, end), tenths)) continue;
            // If the price comes to 600 gems and the parts to 1000, he pays 6 tenths: "6折" holds
            // and "5折" fails, because it claims more than he saves. The 0.01 leaves room for
            // rounding.
            EXPECT_GE(tenths + 0.01, PartPrices::GemsFor(yuan) / worth * 10) << text;
        }
    }

    // ---- where something is sold: what the home opens, and what that leads to ----
    static bool LeadsToAShop(const Ref<Button>& button) {
        // Doors are recognised by a visible sign of buying or by a part of the handler's name. A
        // button with a price is no door, since it is bought from where it stands.
        static const List<std::string> words{"Expand", "Credit", "Buy",   "Add",  "Pack",    "Gem",        "Ticket",
                                             "Energy", "Play",   "Start", "Draw", "Booster", "Supplement", "Reset"};
        const auto hasSign = [&](const char* sign) {
            const auto node = button->object->FindBelow(sign);
            return node && node->Active();
        };
        return !PriceOn(button) && (hasSign("buy") || hasSign("plus") || Names(button->handler, words));
    }

    // In a copy of this moment. What it finds is known from then on.
    void Explore(const Action& explore) {
        // The copy begins with all that is known here, so only what comes after this count is
        // handed back. With 3 known and 2 found, it returns 2 lines, and both are added here.
        // Copies within copies pass their finds up in this way, one level at a time.
        const auto known = std::ssize(_found);
        auto tellNews = [&] {
            explore();
            return Join(List<std::string>(_found.begin() + known, _found.end()), "\n");
        };
        // Each line becomes one find, so a find must not contain a line break. An empty one is
        // dropped, which is how a purchase that came to nothing leaves no trace.
        for (const std::string& news : Split(InACopy(tellNews, true), '\n'))
            if (!news.empty()) _found.push_back(news);
    }
    void BuyAllAt(const std::string& place) {
        Enter(place);
        // Each door is opened in a copy of its own, so the window stays in front here for the next
        // door and for its own offers at the end.
        for (const auto& [door, button] : ButtonsThat(&LeadsToAShop))
            Explore([&] {
                button->Press();
                Pass(2);
                BuyAllInFront(place + " " + door);
            });
        BuyAllInFront(place);
    }
    // Unless he has seen the same cards before: the shop opens from many places.
    void BuyAllInFront(const std::string& way) {
        // The window's name and the texts of all its cards make up its mark. The same window with
        // other offers or prices has another mark, and is bought from again.
        std::string cards = Top();
        const auto sellers = Sellers();
        for (const auto& button : sellers) cards += " " + Join(TextsIn(CardOf(button)), " ");
        // Labels can run over several lines, but Explore splits what it gets at line breaks.
        std::ranges::replace(cards, '\n', ' ');
        if (sellers.empty() || _found.Contains(cards)) return;
        // Noted before anything is bought, so that each copy below already knows this window.
        _found.push_back(cards);
        Pass(4);  // the piggy bank fills before it can be bought
        // Each offer is bought in its own copy: no purchase uses up the gems for the next one or
        // takes it off the shelf.
        for (int which = 0; which < sellers.Count(); ++which) {
            SCOPED_TRACE(Format("{0}, offer {1}", way, which));
            Explore([&] { _found.push_back(Buy(way, which)); });
        }
    }

    // What is sold for gems may ask once more.
    void PressFor(const Ref<Button>& button, const Price& price, List<std::string>& texts) {
        button->Press();  // it may be further down a list
        Pass(1);
        if (price.yuan > 0) {
            // A failed assertion leaves only the method it stands in, so the failure must be asked
            // for before he taps on a sheet that may not be there.
            ComeToTheSheet();
            if (!HasFatalFailure()) TapOn("假装付款");
            return;
        }
        // The second question is known by another button at the same price in gems. Its card may
        // tell more than the first, so its texts count as told too. The first button is left out,
        // as it may still be in front and would be pressed twice.
        for (const auto& confirm : Sellers())
            if (confirm != button && PriceOn(confirm).gems == price.gems) {
                for (const std::string& text : TextsIn(CardOf(confirm))) texts.push_back(text);
                confirm->Press();
                return;
            }
    }
    // Answers what he has bought for: "gems", "money", or nothing.
    std::string Buy(const std::string& way, int which) {
        // The number comes from the list that BuyAllInFront has just made, and holds as long as
        // the same window is in front.
        const Ref<Button> button = Sellers()[which];
        // Texts and price are read before the press, since the purchase may close the window or
        // change the card.
        auto texts = TextsIn(CardOf(button));
        const Price price = PriceOn(button);
        Shot(Format("promises_{0}_{1}", way, which));
        const Belongings before;
        PressFor(button, price, texts);
        if (HasFatalFailure()) return "";
        Pass(4);
        Counts gained = before.Change();
        if (price.gems > 0) {
            // What he pays shows as a loss: from 5000 to 4700 gems the change is -300, so paid is
            // 300. The entry must then go altogether, or it would stand among the gains as zero
            // and hide that he got nothing.
            const int64_t paid = -std::exchange(gained[Belongings::GEM], 0);
            gained.erase(Belongings::GEM);
            if (paid == 0) return "";  // it leads on
            EXPECT_EQ(paid, price.gems);
            // The price may be written like a promise. Left in, "x300" would be looked for among
            // the things he got.
            std::erase(texts, Format("x{0}", price.gems));
        }
        EXPECT_FALSE(gained.empty()) << "he has paid for nothing";
        ExpectToldWhatHeGets(texts, gained);
        if (price.yuan > 0) ExpectTrueDiscount(texts, gained, price.yuan);
        // Adds the words of the card to whatever has failed above, so that the report shows what
        // he was told.
        if (HasFailure()) ADD_FAILURE() << "on the card: " << Join(texts, " | ");
        return price.yuan > 0 ? "money" : "gems";
    }

    // ---- what a chest shows before it is his ----
    static std::string Bubble() {
        // Takes the first visible bubble, so an earlier one has to be gone before the next chest
        // is touched.
        for (const auto& bubble : VUIManager::GetTop()->object->GetBelow<VSimpleRewardBubble>())
            if (bubble->object->Active()) return Join(TextsIn(bubble->object), " ");
        return "";
    }
    // By what a touch calls, or by whom it is answered.
    static bool IsChest(const Ref<Button>& button) {
        // The handler's name alone isn't enough, as some chests are known only by the type of a
        // component on the same object.
        const auto isOne = [](Component* component) { return Names(component->Type().name, {"Chest"}); };
        return Names(button->handler, {"Chest", "Reward"}) || std::ranges::any_of(button->object->Components(), isOne);
    }
    // Empty where it has led on, from where he comes back.
    static std::string LookInto(const Ref<Button>& chest) {
        const Ref<VGameDialogBase> dialog = VUIManager::GetTop();
        chest->Press();
        Pass(0.5);
        // If another dialog has come to the front, the touch has led on and no bubble is looked
        // for. He then goes back, at most five steps, until the first dialog is in front again.
        const std::string shown = VUIManager::GetTop() == dialog ? Bubble() : "";
        for (int steps = 0; steps < 5 && dialog && VUIManager::GetTop() != dialog; ++steps) {
            Input::PressBack();
            Pass(2);
        }
        return shown;
    }
    // Answers how many of them have shown something twice.
    int LookIntoChests(const std::string& place) {
        Enter(place);
        const Ref<VGameDialogBase> dialog = VUIManager::GetTop();
        int compared = 0;
        for (const auto& button : Buttons()) {
            // Sellers are passed over, so that looking doesn't buy anything. The button itself may
            // have gone since the list was made.
            if (!button || PriceOn(button) || !button->object->Active() || !IsChest(button)) continue;
            const std::string first = LookInto(button);
            // Without the way back, the other buttons on the list belong to a window that is no
            // longer in front.
            if (VUIManager::GetTop() != dialog) break;
            if (first.empty() || !button) continue;
            Pass(6);  // it hides by itself
            // Shows that the second look opens the bubble anew; if it were still open, the
            // comparison could read the first one again.
            EXPECT_EQ(Bubble(), "");
            EXPECT_EQ(LookInto(button), first) << button->object->name;
            ++compared;
            Pass(6);
        }
        return compared;
    }

    // ---- what he claims ----
    // Enough of what pays in stages.
    static void EarnAll() {
        // Called in each copy that lists or takes claims, but not in the one for Preview, which
        // wants them still unearned.
        Send(GameEvents::BattlePassAddScore::Create(600));
        for (auto quest : VTableManager::GetDailyQuest().entries)
            Send(GameEvents::DailyTaskProgressAdded::Create(quest->Id, 99));
        Player().dailyTaskData->AddActivity(100);
        for (auto row : VTableManager::GetAchievement().entries)
            VAchievementHelper::AddAchievement(row->Type, row->TypeParam, row->Param, false);
        Pass(8);  // what is paid unasked comes first
    }

    static bool IsClaim(const Ref<Button>& button) {
        static const List<std::string> words{"Claim", "Collect", "Sign", "Receive", "Comfirm", "Spin", "Accept"};
        // Hidden buttons aren't sorted out here, because ButtonsThat does so for each caller.
        return button->interactable && !PriceOn(button) && (IsChest(button) || Names(button->handler, words));
    }

    // What a touch tells while he has not earned it yet.
    std::string Preview(const std::string& place, const std::string& claim) {
        Enter(place);
        const auto claims = ButtonsThat(&IsClaim);
        // A button may show only after something has been earned; then there is no preview, and
        // Claim goes by the texts it meets itself.
        if (!claims.contains(claim)) return "";
        claims.at(claim)->Press();
        Pass(0.5);
        return IsWindow(Top()) ? Bubble() : "";
    }

    // Each amount was said before, or is said when he gets it.
    bool Claim(const std::string& place, const std::string& claim, const std::string& preview) {
        // Goes the same way as the copy in which the claims were listed, so that the button has
        // the same name here.
        EarnAll();
        Enter(place);
        Pass(5);  // what has been reached opens
        const auto claims = ButtonsThat(&IsClaim);
        if (!claims.contains(claim)) return false;
        // Collected from before the press until six moments after it, since an amount may stand on
        // a window that shows only for a while.
        auto texts = TextsIn(VUIManager::GetTop()->object);
        const Belongings before;
        const std::string window = Top();
        claims.at(claim)->Press();
        for (int moments = 0; moments < 6; ++moments) {
            Pass(1);
            for (const std::string& text : TextsIn(VUIManager::GetTop()->object)) texts.push_back(text);
            const auto confirms = ButtonsThat(&IsClaim);
            // Only in another window is a further button pressed; in the first one this would
            // claim something else as well, and mix up the gains.
            if (Top() != window && !confirms.empty())
                confirms.begin()->second->Press();  // it shows first what it holds
        }
        const Counts gained = before.Change();
        // Where a preview was shown, it alone counts, and it must name each amount itself; texts
        // that come with the reward can't make up for it.
        if (!preview.empty()) texts = {preview};
        for (auto [item, count] : gained) {
            const std::string amount = Belongings::Told(item, count);
            const bool isTold = std::ranges::any_of(texts, [&](auto& text) { return Tells(text, amount); });
            // A count below 2 passes, which covers single pieces and also whatever he has spent.
            EXPECT_TRUE(count < 2 || isTold)
                << "he gets " << amount << " " << Belongings::NameOf(item) << ", and is told " << Join(texts, " | ");
        }
        // Tells the test whether the touch brought anything, so that buttons that give nothing
        // aren't counted as claims.
        return !gained.empty();
    }

    Visitor _visitor;
    List<std::string> _found;  // windows by their cards, and for each purchase "money" or "gems"
};
}  // namespace

TEST_F(Promises, WhatIsSoldIsWhatItsCardSays) {
    Begin();
    // His things are used up inside the copy, so he has them again at the next place. What was
    // found in the first round stays known, and windows that look the same in the second are not
    // bought from again.
    for (const bool lacksAll : {false, true})  // much is only sold to who has none of it
        for (const std::string& place : Places()) {
            SCOPED_TRACE(place + (lacksAll ? ", and he lacks all" : ""));
            Explore([&] {
                if (lacksAll) Belongings::UseUpWhatIsSold();
                BuyAllAt(place);
            });
        }
    if (std::getenv("OFFER")) return;
    // Without these counts the test would also pass if no shop had opened at all. One chosen place
    // can't reach them, so they are left out with OFFER.
    EXPECT_GT(std::ranges::count(_found, "money"), 12);
    EXPECT_GT(std::ranges::count(_found, "gems"), 5);
}

TEST_F(Promises, AChestShowsTheSameAtEachLook) {
    Begin();
    int compared = 0;
    for (const std::string& place : Places()) {
        SCOPED_TRACE(place);
        // The count travels out of the copy as text and is added up here.
        compared += ParseInt(InACopy([&] { return std::to_string(LookIntoChests(place)); }, true));
    }
    if (!std::getenv("OFFER")) EXPECT_GT(compared, 5);
}

TEST_F(Promises, WhoClaimsSomethingGetsWhatHeWasTold) {
    Begin();
    int claimed = 0, foretold = 0;
    for (const std::string& place : Places()) {
        // Each claim takes three copies: this one lists what can be claimed once all is earned,
        // the next looks at the preview before it is earned, and the last claims it. None of them
        // changes what the others start from.
        const std::string claims = InACopy([&] {
            EarnAll();
            Enter(place);
            Pass(5);
            return NamesOf(ButtonsThat(&IsClaim));
        });
        for (const std::string& claim : Split(claims, ' ')) {
            if (claim.empty()) continue;
            SCOPED_TRACE(place + " " + claim);
            const std::string preview = InACopy([&] { return Preview(place, claim); });
            auto take = [&] { return std::string(Claim(place, claim, preview) ? "something" : ""); };
            const bool hasClaimed = InACopy(take, true) == "something";
            claimed += hasClaimed;
            // Counts only claims that brought something and had a preview, so it can't exceed
            // claimed; it shows that the stricter comparison was really made.
            foretold += hasClaimed && !preview.empty();
        }
    }
    if (std::getenv("OFFER")) return;
    EXPECT_GT(claimed, 5);
    EXPECT_GT(foretold, 1);
}
