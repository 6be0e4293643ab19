#include "game/activities/pet/VPetTrigger.h"

#include "engine/core/Clock.h"
#include "engine/motion/Skeleton.h"
#include "game/events/Ask.h"
#include "game/runtime/GameUtils/Scene.h"

TYPE_NAME(VPetTrigger, "VPetTrigger");

void VPetTrigger::Init(std::string idleAnimation, std::string tapAnimation, std::string tapSound) {
    idle = std::move(idleAnimation);
    tapped = std::move(tapAnimation);
    sound = std::move(tapSound);
}

void VPetTrigger::OnClick() {
    const double now = Clock::realTime;
    if (now - lastTap < interval) return;
    lastTap = now;
    if (auto figure = GameUtils::GetComponentInSelfOrChild<Skeleton>(object))
        figure->Play(tapped, false, own([this, figure] {
            if (!gone()) figure->Play(idle, true);
        }));
    if (Ask<GameEvents::HaveToyFurnitures>())
        Send<GameEvents::EnterPetToyMode>();
    else
        Send(GameEvents::PlaySound::Create(sound));
}
