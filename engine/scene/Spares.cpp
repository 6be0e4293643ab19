#include "engine/scene/Spares.h"

#include "engine/core/Dict.h"
#include "engine/scene/Engine.h"

namespace engine {
Ref<SceneObject> makeSpare(const std::string& name);  // Template.cpp
}

using engine::Engine;

// They end with the world.
struct Spares::All {
    static std::shared_ptr<All> Now() { return now.lock(); }

    static All& Get() {
        auto all = now.lock();
        if (!all) {
            now = all = std::make_shared<All>();
            World::Every(World::Render, [all] { all->MakeOne(); });  // what is drawn comes first
        }
        return *all;
    }

    // In calm frames only, one in each: the largest take one or two milliseconds.
    void MakeOne() {
        constexpr std::chrono::milliseconds calm{3};
        if (missing.empty() || std::chrono::steady_clock::now() - Engine::get().began > calm) return;
        const std::string name = missing.front();
        missing.erase(missing.begin());
        ready[name] = engine::makeSpare(name);
        ready[name]->SetParent(Engine::get().aside);
    }

    Dict<std::string, Ref<SceneObject>> ready;  // of all that are kept; none while it is missing
    List<std::string> missing;

    static inline std::weak_ptr<All> now;
};

void Spares::Keep(const std::string& templateName) {
    All& all = All::Get();
    if (all.ready.Has(templateName)) return;
    all.ready[templateName] = nullptr;
    all.missing.push_back(templateName);
}

void Spares::KeepNoLonger(const std::string& templateName) {
    auto all = All::Now();
    if (!all) return;
    all->missing.Remove(templateName);
    if (auto spare = all->ready.Find(templateName)) Destroy(*spare);
    all->ready.Remove(templateName);
}

Ref<SceneObject> Spares::Take(const std::string& templateName, const engine::TemplateNode& compiled) {
    const auto all = All::Now();
    auto kept = all ? all->ready.Find(templateName) : nullptr;
    if (!kept || !*kept) return nullptr;
    const Ref<SceneObject> spare = std::exchange(*kept, nullptr);
    all->missing.push_back(templateName);
    if (spare->written == &compiled) return spare;
    Destroy(spare);  // the template is another one by now
    return nullptr;
}
