#include "game/shell/maindialog/VNewsDot.h"

#include "engine/ui/Button.h"
#include "game/activities/buttons/HasNews.h"

TYPE_NAME(VNewsDot, "VNewsDot");

void VNewsDot::Start() {
    _button = object->Parent();
    Listen(_button->Get<Button>()->onClick, [this] {
        if (const std::string touched = News(); !touched.empty()) Preferences.SetString(KeyOfTouched(), touched);
        news->SetActive(false);
    });
    _looking = VelSDK::VTimerManager::Instance()->ScheduleTimedCallback(1, own([this] {
        Look();
        return false;
    }));
}

// What is only announced has not begun, so its button has none.
std::string VNewsDot::News() const {
    auto source = _button->Get<HasNews>();
    return source ? source->News() : "";
}

void VNewsDot::Look() {
    if (!_button->ActiveItself()) return;
    const std::string now = News();
    news->SetActive(!now.empty() && now != Preferences.GetString(KeyOfTouched()));
}
