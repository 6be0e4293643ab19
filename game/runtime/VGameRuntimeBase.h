// The registry of the feature logics.
#pragma once
#include "engine/scene/Template.h"
#include "game/runtime/VLogicBase.h"

template <class T> class VGameRuntimeBase : public Singleton<T, VComponentBase> {
public:
    // By the name of its LOGIC. It sleeps, and hears no event, until its object is activated. None when nobody has
    // built it yet.
    Ref<VLogicBase> AddLogicInactive(const std::string& type) {
        if (!IsTypeName(type)) {
            Log::Info("{0} is not there yet", type);
            return nullptr;
        }
        Ref<SceneObject> home = below(type);
        home->SetActive(false);
        Ref<VLogicBase> logic = AddByName(*home, type).template as<VLogicBase>();
        _logics[&logic->Type()] = logic;
        return logic;
    }
    // Awake at once, and not in the registry.
    template <class L> Ref<L> AddLogic() { return below(engine::typeOf<L>().name)->template Add<L>(); }

    // The one of exactly this class, none before start-up has added it.
    template <class L> static Ref<L> GetLogic() { return _logics.Get(&engine::typeOf<L>()).template as<L>(); }

protected:
    static inline Dict<const engine::ComponentType*, Ref<VLogicBase>> _logics;  // in the order of their registration

private:
    Ref<SceneObject> below(const std::string& type) {
        return SceneObject::Make(type.substr(type.rfind(':') + 1), this->object);
    }
};
