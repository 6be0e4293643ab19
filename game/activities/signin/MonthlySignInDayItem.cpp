#include "game/activities/signin/MonthlySignInDayItem.h"

#include "game/activities/VActivityHelper.h"
#include "game/activities/signin/VMonthlySignInData.h"
#include "game/festival/FestivalTimes.h"
#include "game/tables/VGameTableTools.h"
#include "game/tables/queries/Search.h"
#include "game/ui/widgets/WithoutColours.h"

TYPE_NAME(MonthlySignInDayItem, "MonthlySignInDayItem");

static bool isDuring(Row<VTableFestival::Entry> festival, GameDate day) {
    return FestivalTimes::GetFestivalStartTime(festival->PlatformId).Date() <= day &&
           day < FestivalTimes::GetFestivalEndTime(festival->PlatformId).Date();
}

// An event without a title has nothing to tell.
static List<int> activitiesOf(GameDate day) {
    List<int> ids = VActivityHelper::GetRunningActivitiesForGivenDate(day);
    std::erase_if(ids, [](int id) { return VTableManager::GetEventByID(id)->Title.empty(); });
    return ids;
}

GameDate MonthlySignInDayItem::Date() const {
    return GameDate::Now().Date().AddDays(_day - VMonthlySignInData::Today());
}

bool MonthlySignInDayItem::IsOver() const { return _day < VMonthlySignInData::Today(); }

void MonthlySignInDayItem::InitEmpty(int day) {
    for (const auto& part :
         {goDay, goToday, goClaimed, goReward, supplementRoot, festivalImage->object, activityImage->object})
        part->SetActive(false);
    txtDay->text = std::to_string(day);
    txtDay->color.a = 0.45f;
}

void MonthlySignInDayItem::InitNormal(int day, bool claimed, int itemId, int count) {
    _day = day;
    const bool isToday = day == VMonthlySignInData::Today();
    goDay->SetActive(!isToday);
    goToday->SetActive(isToday);
    goClaimed->SetActive(claimed);
    goReward->SetActive(!claimed);
    txtDay->text = std::to_string(day);
    txtCount->text = count > 1 ? std::to_string(count) : "";
    imgItem->sprite = VGameTableTools::GetItemIcon(itemId);
    ShowWithoutColours(imgItem, IsOver());
    ShowWithoutColours(goClaimed->Get<Image>(), IsOver());
    SetNeedSupplement(false);
    InitForFestival();
    InitForActivity();
}

void MonthlySignInDayItem::InitForFestival() {
    auto festival = First(HouseQueries::GetFestivals(),
                          [this](auto row) { return !row->FestivalIcon.empty() && isDuring(row, Date()); });
    festivalImage->object->SetActive(bool(festival));
    ShowWithoutColours(festivalImage, IsOver());
    if (festival) festivalImage->sprite = festival->FestivalIcon;
    _festivalId = festival && !IsOver() ? festival->PlatformId : "";
}

void MonthlySignInDayItem::InitForActivity() {
    activityImage->object->SetActive(!festivalImage->object->ActiveItself() && !activitiesOf(Date()).empty());
    ShowWithoutColours(activityImage, IsOver());
}

void MonthlySignInDayItem::SetClaimed(Action callback) {
    goClaimed->SetActive(true);
    goReward->SetActive(false);
    SetNeedSupplement(false);
    PlayObjectAnimation(goClaimed, "UI_main_monthly_button_click", std::move(callback));
}

void MonthlySignInDayItem::OnClick() {
    constexpr int gridX = 0, gridY = 0;  // unused: what is shown stands beside this item
    Send(GameEvents::ShowMonthlySignInDetail::Create(Ref(this), _day - 1, activitiesOf(Date()), _festivalId, gridX,
                                                     gridY));
}
