#include "game/shell/maindialog/VNewsDot.h"

#include "engine/ui/Button.h"
#include "game/runtime/Clocks.h"
#include "game/runtime/VTimeUtils.h"

TYPE_NAME(VNewsDot, "VNewsDot");

static constexpr const char *lastDay = "last_day", *isNews = "is_news";

std::string VNewsDot::KeyOf(const char* what) const { return Format("news_dot_{0}_{1}", _button->name, what); }

void VNewsDot::Start() {
    _button = object->Parent();
    Listen(_button->Get<Button>()->onClick, [this] {
        Preferences.SetInt(KeyOf(isNews), 0);
        news->SetActive(false);
    });
    _looking = VelSDK::VTimerManager::Instance()->ScheduleTimedCallback(1, own([this] {
        Look();
        return false;
    }));
}

// Between two of its periods lies a day without it.
void VNewsDot::Look() {
    if (!_button->ActiveItself()) return;
    const int today = GameDate::Now().Stamp() / VTimeUtils::One_Day_Second;
    const int before = Preferences.GetInt(KeyOf(lastDay));
    if (before != today) Preferences.SetInt(KeyOf(lastDay), today);
    if (before < today - 1) Preferences.SetInt(KeyOf(isNews), 1);
    news->SetActive(Preferences.GetInt(KeyOf(isNews)) != 0);
}
