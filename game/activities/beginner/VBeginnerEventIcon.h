// The way to the road of a new player's first days, on his home screen.
#pragma once
#include "game/runtime/VComponentBase.h"

class VBeginnerEventIcon : public VComponentBase {
public:
    CLICK(OnClick) { Send(BeginnerEvent::ShowMainBeginnerEventDialog::Create(false)); }

private:
    void Start() override;
    void Refresh();
};
