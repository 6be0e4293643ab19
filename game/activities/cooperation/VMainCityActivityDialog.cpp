#include "game/activities/cooperation/VMainCityActivityDialog.h"

#include "engine/scene/Application.h"

TYPE_NAME(VMainCityActivityDialog, "VMainCityActivityDialog");

void VMainCityActivityDialog::Init(std::string url) {
    _url = std::move(url);
    // Once the page was opened, each return to the game counts as a tap.
    Listen(Application::paused, [this](bool isPaused) {
        if (isPaused || !_isOpened) return;
        Send(BiEvents::VGB_CityActivity::Create("tap"));
        Log::Info("city activity send bi tap");
    });
}

// Tables are downloaded: a link must not start whatever else the device has a scheme for.
void VMainCityActivityDialog::OpenURL() {
    const std::string url = Lower(_url);
    if (!url.starts_with("http://") && !url.starts_with("https://"))
        return Log::Warning("no page of a campaign: \"{0}\"", _url);
    _isOpened = true;
    Application::openUrl(_url);
}
