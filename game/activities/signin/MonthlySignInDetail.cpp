#include "game/activities/signin/MonthlySignInDetail.h"

#include "engine/ui/Rect.h"
#include "engine/ui/layout/LayoutGroup.h"
#include "game/activities/signin/VMonthlySignInData.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/tables/VGameTableTools.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(MonthlySignInDetail, "MonthlySignInDetail");

void MonthlySignInDetail::Init(int day, const std::string& festivalId, List<int> activityIds) {
    auto month = VMonthlySignInData::Month();
    VLocalizeLabel::SetText(labelNumber, "TID_MONTHLY_DAY", day);
    rewardImage->sprite = VGameTableTools::GetItemIcon(month->GetDayItemIdByIndex(day - 1));
    rewardNum->text = GameUtils::FormatX(month->GetDayItemNumByIndex(day - 1));
    rewardClaimed->SetActive(VMonthlySignInData::Current().IsDayClaimed(day));

    for (const auto& line : activities) line->SetActive(false);
    int shown = 0;
    if (auto festival = HouseQueries::GetFestivalByFestivalId(festivalId))
        Show(shown++, festival->FestivalIcon, festival->Title, festival->DescMonthly);
    std::ranges::sort(activityIds);
    for (int id : activityIds)
        if (auto event = VTableManager::GetEventByID(id); event && shown < activities.Count())
            Show(shown++, event->Icon, event->Title, event->Desc);
    noActivity->SetActive(shown == 0);
    object->SetActive(true);
    PlayAnimation("Ani_45to100_open");
}

// Towards the middle of the calendar, and within its height.
void MonthlySignInDetail::StandBeside(const Ref<SceneObject>& cell) {
    constexpr float gap = 56, calendarHeight = 640;
    LayoutGroup::Settle(*background);
    const Vector2 half = background->Get<Rect>()->size * 0.5f;
    const float reach = std::max(0.f, calendarHeight / 2 - half.y);
    const Vector3 place = cell->WorldPosition() - object->WorldPosition();
    background->position = {place.x + (place.x < 0 ? 1 : -1) * (gap + half.x), std::clamp(place.y, -reach, reach)};
}

void MonthlySignInDetail::Show(int line, const std::string& icon, const std::string& titleId,
                               const std::string& descriptionId) {
    activities[line]->SetActive(true);
    activityImage[line]->sprite = icon;
    VLocalizeLabel::SetText(activityTitle[line], titleId);
    activityDescription[line]->object->SetActive(!descriptionId.empty());
    if (!descriptionId.empty()) VLocalizeLabel::SetText(activityDescription[line], descriptionId);
}
