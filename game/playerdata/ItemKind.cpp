#include "game/playerdata/ItemKind.h"

using enum VItemType;
using Icon = ItemFly::Template;

// ---- flies ----

// With a template of its own: it keeps its size, and lingers on the counter.
static constexpr ItemFly currencyFly(Icon icon, const char* sound, const char* soundFly) {
    return {.icon = icon, .targetScale = 1, .earlyHide = false, .sound = sound, .soundFly = soundFly};
}
static constexpr ItemFly fadingFly(const char* sound, const char* soundFly) {
    return {.selfDisappearAnim = true, .playEndFx = false, .sound = sound, .soundFly = soundFly};
}
static constexpr ItemFly beautyFly{.icon = Icon::Beauty,
                                   .targetScale = 1,
                                   .selfDisappearAnim = true,
                                   .earlyHide = false,
                                   .sound = "ui_beauty",
                                   .soundFly = "ui_beauty_fly"};

// ---- the table ----

static constexpr ItemKind kinds[] = {
    {.type = INVALID},
    {.type = COIN,
     .itemId = 1,
     .fly = currencyFly(Icon::Coin, "ui_coin", "ui_coin_fly"),
     .targets = {"VUserCoinLabel"}},
    {.type = GEM, .itemId = 2, .fly = currencyFly(Icon::Gem, "ui_gem", "ui_gem_fly"), .targets = {"VUserGemLabel"}},
    {.type = ENERGY, .itemId = 3, .countsUp = false, .fly = {.sound = "ui_energy"}, .targets = {"VUserEnergyComp"}},
    {.type = BEAUTY, .itemId = 4, .fly = beautyFly, .targets = {"VBeautyValueComp"}},
    {.type = UNLIMITED_ENERGY, .itemId = 5, .fly = {.sound = "ui_energy"}, .targets = {"VUserEnergyComp"}},
    {.type = BOOSTER, .itemId = 11, .targets = {"VBoosterTarget"}},
    {.type = FURNITURE, .itemId = 101, .targets = {"VFurnitureTarget"}},
    {.type = FURNITURE_GROUP, .itemId = 10101, .targets = {"VFurnitureTarget"}},
    {.type = TICKET,
     .itemId = 6,
     .fly = currencyFly(Icon::Ticket, "ui_ticket", "ui_ticket_fly"),
     .targets = {"VUserTicketLabel"}},
    {.type = CHALLENGE_STEP,
     .fly = {.sound = "ui_weekly_step", .soundFly = "ui_weekly_step_fly"},
     .targets = {"VChallengeStepLabel", "VChallengeStepCountDownLabel"}},
    {.type = FESTIVAL_CURRENCY,
     .fly = currencyFly(Icon::FestivalCurrency, "ui_ticket", "ui_ticket_fly"),
     .targets = {"VUserFestivalCurrencyLabel", "VUserFestivalRoomCurrencyLabel", "VFestivalCurrencyTarget"}},
    {.type = UNLIMITED_BOOSTER, .targets = {"VBoosterTarget"}},
    {.type = FURNITURE_PACKAGE},
    {.type = INKIND_CODE},
    {.type = LOTTERY_CODE},
    {.type = HEAD_SCULPTURE},
    {.type = HEAD_FRAME},
    {.type = PET},
    {.type = BATTLE_PASS_CREDIT, .itemId = 19},
    {.type = PET_COIN, .itemId = 20, .targets = {"VUserPetCoinLabel", "VPetEnterRoomTarget"}},
    {.type = EXTRA_LEVEL_ENERGY,
     .fly = fadingFly("ui_energy", "ui_item_fly"),
     .targets = {"VUserExtraLevelEnergyTarget"}},
    {.type = PALACE_ENERGY,
     .itemId = 401,
     .countsUp = false,
     .fly = fadingFly("ui_ticket", "palace_energy_fly"),
     .targets = {"VUserPalaceEnergyLabel"}},
    {.type = PALACE_STAR,
     .itemId = 402,
     .fly = {.sound = "ui_ticket", .soundFly = "palace_star_fly"},
     .targets = {"VUserPalaceStarLabel"}},
    {.type = PALACE_TICKET,
     .itemId = 403,
     .fly = {.sound = "ui_ticket", .soundFly = "palace_ticket_fly"},
     .targets = {"VUserPalaceTicketLabel"}},
    {.type = PALACE_KEY,
     .itemId = 404,
     .fly = {.startScale = 0.5f, .targetScale = 0.2f, .sound = "", .soundFly = ""},
     .targets = {"VPalaceKeyFlyTarget"}},
    {.type = PALACE_COLLECTION, .targets = {"VPalaceCollectionTarget"}},
    {.type = PALACE_DEBRIS, .itemId = 405},
};

static constexpr bool inOrder() {
    for (int number = 0; auto& kind : kinds)
        if (static_cast<int>(kind.type) != number++) return false;
    return true;
}
static_assert(inOrder(), "a row for each kind, at the place of its number");

const ItemKind& ItemKind::Of(VItemType type) {
    auto number = static_cast<size_t>(type);
    return kinds[number < std::size(kinds) ? number : 0];
}
