#include "engine/scene/Scenes.h"

#include <map>

#include "engine/scene/Engine.h"

static std::map<std::string, Action>& defined() {
    static std::map<std::string, Action> all;
    return all;
}

void Scenes::Define(const std::string& name, Action build) { defined()[name] = std::move(build); }

void Scenes::Load(const std::string& name) {
    auto scene = defined().find(name);
    if (scene == defined().end()) throw Error("no scene " + name);
    for (const Ref<SceneObject>& o : World::Top())
        if (o && !engine::Engine::survives(o.get())) Destroy(o);
    active_ = name;
    scene->second();
}

void Scenes::Loading::step(const std::string& name) {
    if (progress_ < 0.9f) {
        progress_ = 0.9f;
    } else if (allowed) {
        Load(name);
        progress_ = 1;
    }
}

Shared<Scenes::Loading> Scenes::LoadAsync(const std::string& name) {
    auto loading = Shared<Loading>::Make();
    struct Again {  // posts itself until the scene is there
        static void post(Shared<Loading> l, std::string name) {
            World::Post(loose([l, name] {
                l->step(name);
                if (!l->IsDone()) post(l, name);
            }));
        }
    };
    Again::post(loading, name);
    return loading;
}
