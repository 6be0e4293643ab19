#include "game/runtime/VBehaviourBase.h"

const Ref<VGameEventComponent>& VelSDK::VBehaviourBase::GetEventComp() {
    if (!_eventComp) _eventComp = VGameEventComponent::Create(object);
    return _eventComp;
}
