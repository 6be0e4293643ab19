#include "game/tournament/EliteTourStartButton.h"

#include "game/ui/VUIManager.h"

TYPE_NAME(EliteTourStartButton, "EliteTourStartButton");
TYPE_NAME(EliteTourStartButton2, "EliteTourStartButton2");

void EliteTourStartButton::OnRefresh(bool /*haveNewVersion*/) {
    Load->SetActive(false);
    Wait->SetActive(true);
}

void EliteTourStartButton2::OnRefresh(bool /*haveNewVersion*/) {
    if (!_button) {
        _button = VUIManager::LoadButton("Button-Tournament_Elite");
        _button->SetParent(object);
        _button->position = {};
        _button->scale = {1, 1, 1};
    }
    _button->SetActive(true);
}
