// The notifications that follow the player's own state.
#include "game/activities/lostlevel/VLostLevelData.h"
#include "game/activities/lostlevel/VLostLevelHelp.h"
#include "game/activities/quests/VDailyTaskData.h"
#include "game/activities/signin/VLoginCycleRewardData.h"
#include "game/notifications/NotificationPass.h"
#include "game/playerdata/EnergyData.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VGameRuntime.h"
#include "game/runtime/VRandom.h"
#include "game/shell/popup/VNewFeatureUtils.h"

// Rows of the table notification.
static constexpr int TEXT_ENERGY_FULL = 1, TEXT_DAILY_QUEST = 7, TEXT_EIGHT_DAYS = 8;
static constexpr std::array TEXTS_OF_NOON{10, 11, 12}, TEXTS_OF_EVENING{12, 13, 14};
static constexpr std::array TEXTS_FOR_WHO_STAYS_AWAY{2, 3, 4, 5, 6};

static constexpr int MAX_TIMES_OF_NOTIFICATION_1220 = 4, MAX_TIMES_OF_NOTIFICATION_2020 = 3;
static constexpr int TIMES_OF_NOTIFICATIONS_TO_AWAKE_INACTIVE_USERS = 30;

static int anyOf(const std::array<int, 3>& texts) { return texts[static_cast<size_t>(VRandom::NextRandom(3))]; }

static const char* complaintOfMissing(int textId) {
    switch (textId) {
        case TEXT_ENERGY_FULL: return "Full Energy notification id {0} is null";
        case TEXT_DAILY_QUEST: return "daily quest notification id {0} is null";
        case TEXT_EIGHT_DAYS: return "eight days logic notification id {0} is null";
        default: return "default notification id {0} is null";
    }
}

static bool hasDailyQuests() { return VNewFeatureUtils::IsFeatureUnlocked("daily_quest"); }

static bool isLoginRewardWaiting() {
    return VNewFeatureUtils::IsFeatureUnlocked("eight_days_login") &&
           VUserData::Current()->loginCycleRewardData->HasNewReward();
}

void NotificationPass::ScheduleNotificationsForLostLevel() {
    const VLostLevelData& record = *VUserData::Current()->LostLevelData;
    if (!VLostLevelHelp::IsOpenLostLevelReward() || !record.IsCanRegisterNotification()) return;
    auto tellAnalytics = [](bool result) { Send(BiEvents::VGB_Lost_Recall_Show::Create(Format("{0}", result))); };
    const auto warning = VTableManager::GetLostLevelWarningByID(record.Id());
    for (int day = 1; day <= VGameRuntime::GameConfig()->LostLevelNotificationDays; ++day) {
        const LocalDate time = GetNewDateTime(VLostLevelHelp::GetTime(), 13, 0).AddDays(day);
        if (!warning) {
            Log::Warning("notification lostLevel {0} not found table", record.Id());
            tellAnalytics(false);
        } else if (!HasText(warning->NotificationId)) {
            continue;
        } else if (Accept(FirstId(NotificationType::lostLevel), time, warning->NotificationId, "lostLevel")) {
            Log::Info("lostLevel notification targetDateTime:{0}", time.Text());
        } else {
            tellAnalytics(false);
        }
    }
    tellAnalytics(true);  // that he was to be called back, whatever became of each day
}

void NotificationPass::ScheduleEnergyFull() {
    const EnergyData& energy = *VUserData::Current()->energyData;
    const auto fullAt = energy.energyFullDateTime();
    if (energy.hasEmptyEnergy() && fullAt && HasText(TEXT_ENERGY_FULL, "EnergyFull id {0} is null"))
        Accept(FirstId(NotificationType::energyFull), *fullAt, TEXT_ENERGY_FULL, "energy full");
}

// Noon sends him to quests that are still to do, the evening to rewards that lie ready.
std::optional<int> NotificationPass::NoonText(int secondsAhead) const {
    auto player = VUserData::Current();
    if (hasDailyQuests() && !player->dailyTaskData->IsSmallestDailyChestOpenableInFuture(secondsAhead))
        return TEXT_DAILY_QUEST;
    if (isLoginRewardWaiting()) return TEXT_EIGHT_DAYS;
    if (player->energyData->hasNonEmptyEnergyInFuture(secondsAhead)) return anyOf(TEXTS_OF_NOON);
    return std::nullopt;
}

std::optional<int> NotificationPass::EveningText(int day, int secondsAhead) const {
    auto player = VUserData::Current();
    const int saidAtNoon = _noonTexts.Get(day);
    if (saidAtNoon != TEXT_DAILY_QUEST && hasDailyQuests() &&
        player->dailyTaskData->HasUnclaimedRewardIncludingChestAndActivityInFuture(secondsAhead))
        return TEXT_DAILY_QUEST;
    if (saidAtNoon != TEXT_EIGHT_DAYS && isLoginRewardWaiting()) return TEXT_EIGHT_DAYS;
    if (player->energyData->hasFullEnergyInFuture(secondsAhead)) return TEXT_ENERGY_FULL;
    if (player->energyData->hasNonEmptyEnergyInFuture(secondsAhead)) return anyOf(TEXTS_OF_EVENING);
    return std::nullopt;
}

void NotificationPass::ScheduleNoons() {
    for (int day = 0; day < MAX_TIMES_OF_NOTIFICATION_1220; ++day) {
        const LocalDate time = Noon(_now).AddDays(day);
        if (!IsDateTimeApproriate(time, Format("1220({0})", day))) continue;
        const auto text = NoonText(static_cast<int>(time - _now));
        if (!text || !HasText(*text, complaintOfMissing(*text))) continue;
        _noonTexts[day] = *text;
        Add(FirstId(NotificationType::notificationOn1220) + day, time, *text);
    }
}

void NotificationPass::ScheduleEvenings() {
    for (int day = 0; day < MAX_TIMES_OF_NOTIFICATION_2020; ++day) {
        const LocalDate time = Evening(_now).AddDays(day);
        if (!IsDateTimeApproriate(time, Format("2020({0})", day))) continue;
        const auto text = EveningText(day, static_cast<int>(time - _now));
        if (!text || !HasText(*text, complaintOfMissing(*text))) continue;
        Add(FirstId(NotificationType::notificationOn2020) + day, time, *text);
    }
}

// One for each evening after those of ScheduleEvenings. The texts take turns, also from pass to pass.
void NotificationPass::ScheduleForWhoStaysAway() {
    constexpr size_t texts = TEXTS_FOR_WHO_STAYS_AWAY.size();
    for (int day = 0; day < TIMES_OF_NOTIFICATIONS_TO_AWAKE_INACTIVE_USERS; ++day) {
        const LocalDate time = Evening(_now).AddDays(MAX_TIMES_OF_NOTIFICATION_2020 + day);
        if (!IsDateTimeApproriate(time, Format("inactive({0})", day))) continue;
        const size_t turn = static_cast<size_t>(Preferences.GetInt(KEY_AWAKE_INDEX)) % texts;
        const int text = TEXTS_FOR_WHO_STAYS_AWAY[turn];
        if (!HasText(text, "awakeInactive notification id {0} not found")) continue;  // it keeps its turn
        Preferences.SetInt(KEY_AWAKE_INDEX, static_cast<int>((turn + 1) % texts));
        const auto row = VTableManager::GetNotificationByID(text);
        if (GameUtils::Localization(row->TitleAndroid).empty() || GameUtils::Localization(row->DescAndroid).empty())
            continue;
        Add(FirstId(NotificationType::awakeInactiveUsers) + day, time, text);
    }
}
