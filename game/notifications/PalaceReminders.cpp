// The palace's notifications: its chapters' starts, reminders that thin out, and one for each of its last days.
#include "engine/core/Text.h"
#include "game/notifications/NotificationPass.h"
#include "game/palace/VPalaceData.h"
#include "game/palace/VPalaceHelper.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/GameUtils/Random.h"
#include "game/runtime/VGameRuntime.h"
#include "game/runtime/VTimeUtils.h"

struct NotificationPass::PalaceRun {
    LocalDate end;
    int endText;
    List<int> remindTexts;
    Set<int> daysOfChapterStarts;  // they have a notification of their own
};

static int daysUpTo(double seconds) { return static_cast<int>(std::ceil(seconds / VTimeUtils::One_Day_Second)); }
static int lastDays() { return VGameRuntime::GameConfig()->PalaceNotificationEndDays; }

static LocalDate startOfChapter(int chapterId) {
    return LocalDate::Of(VPalaceHelper::GetPalaceChapterStartTime(chapterId));
}

static List<int> remindTextsOf(const VTablePalace::Entry& palace) {
    List<int> texts;
    for (auto& part : Split(palace.NotificationRemind, ';'))
        if (int id = 0; TryParse(part, id)) texts.push_back(id);
    return texts;
}

static bool hasLevelsLeft(int chapterId) {
    const auto levels = VPalaceHelper::GetLevelCountByPalaceChapterId(chapterId);
    return levels.passed < levels.total;
}

void NotificationPass::ScheduleNotificationsForPalace() {
    if (!VPalaceHelper::IsPalaceRunning()) return;
    const auto row = VTableManager::GetPalaceByID(VPalaceHelper::CurPalaceId());
    const double secondsLeft = VPalaceHelper::CurrentPalaceEndCountdown();
    if (!row || secondsLeft < 1) return;
    SchedulePalaceChapterStarts(row->Id);
    const auto running = VUserData::Current()->PalaceData->GetRunningPalaceChapters();
    const bool isFinished =
        std::ranges::none_of(running, [](const auto& chapter) { return hasLevelsLeft(chapter->PalaceChapterId()); });
    if (isFinished) return;  // all else would remind him of its levels
    PalaceRun palace{
        LocalDate::Of(VPalaceHelper::GetPalaceEndTime(row->Id)), row->NotificationEnd, remindTextsOf(*row), {}};
    if (daysUpTo(secondsLeft) <= lastDays()) return SchedulePalaceEnd(palace, LocalDate::Of(StableTime::Now()));

    for (auto chapter : VPalaceHelper::GetPalaceChapterEntries(row->Id))
        palace.daysOfChapterStarts.Add(VTimeUtils::TimeToDateInt(startOfChapter(chapter->Id)));

    const LocalDate base = startOfChapter(running[0]->PalaceChapterId());
    const int days = daysUpTo(palace.end - base);
    if (days <= lastDays()) return SchedulePalaceEnd(palace, base);
    const auto& lasting = VGameRuntime::GameConfig()->NotificationPalaceDaily;
    const int daily = lasting[0], everySecond = lasting[1];
    // The stretches overlap: where two want the same noon, the first one gets it.
    SetPalaceNotification(palace, base, std::min(daily, days), 1);
    SetPalaceNotification(palace, base.AddDays(daily), std::min(everySecond, days), 2);
    SetPalaceNotification(palace, base.AddDays(everySecond), days, 5);
}

void NotificationPass::SchedulePalaceChapterStarts(int palaceId) {
    for (auto chapter : VPalaceHelper::GetPalaceChapterEntries(palaceId)) {
        const auto record = VUserData::Current()->PalaceData->GetPalaceChapter(chapter->Id);
        if (!record || record->State() == VPalaceTimeState::Running ||
            record->State() == VPalaceTimeState::LocalRunning)
            continue;
        const LocalDate start = startOfChapter(chapter->Id);
        if (LocalDate::Of(StableTime::Now()) <= start) AcceptForPalace(Noon(start), chapter->ChapterNotificationStart);
    }
}

void NotificationPass::SetPalaceNotification(PalaceRun& palace, LocalDate after, int days, int everyDays) {
    List<int>& texts = palace.remindTexts;
    int turn = 0;
    for (int day = 0; day < days; ++day) {
        if (turn == 0 || turn >= texts.Count() - 1) {  // the last text waits for the next shuffle
            GameUtils::ListShuffle(texts);
            turn = 0;
        }
        const LocalDate time = Noon(after).AddDays(day + 1);
        const int daysLeft = daysUpTo(palace.end - time);
        if (daysLeft <= lastDays()) return SchedulePalaceEnd(palace, time);
        if (day % everyDays != 0 || texts.empty()) continue;
        if (time < palace.end && !palace.daysOfChapterStarts.Has(VTimeUtils::TimeToDateInt(time)))
            AcceptForPalace(time, texts[turn]);
        ++turn;
    }
}

void NotificationPass::SchedulePalaceEnd(const PalaceRun& palace, LocalDate after) {
    for (LocalDate time = Noon(after).AddDays(1); time < palace.end; time = time.AddDays(1))
        AcceptForPalace(time, palace.endText);
}

void NotificationPass::AcceptForPalace(LocalDate time, int textId) {
    constexpr double farthest = 60.0 * VTimeUtils::One_Day_Second;  // a phone keeps some hundreds, of all apps
    if (time - _now > farthest) return;
    if (!HasText(textId, "notification CreateNotification  ignored: ")) return;  // this line names no id
    if (Accept(FirstId(NotificationType::palace), time, textId, "CreateNotification"))
        Log::Info("notification CreateNotification targetDateTime:{0}", time.Text());
}
