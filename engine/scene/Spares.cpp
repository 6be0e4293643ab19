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
            World::Every(World::Render, [all] { all->MakeMissing(); });  // what is drawn comes first
        }
        return *all;
    }

    bool IsWanted(const std::string& name) const {
        return std::ranges::any_of(wanted, [&](auto& purpose) { return purpose.second.Contains(name); });
    }

    void Want(const std::string& purpose, const List<std::string>& names) {
        const List<std::string> before = std::exchange(wanted[purpose], names);
        for (const std::string& name : before)
            if (!IsWanted(name)) Forget(name);
        for (const std::string& name : names) {
            if (ready.Has(name) || !HasTemplate(name)) continue;
            ready[name] = nullptr;
            missing.push_back(name);
        }
    }

    void Forget(const std::string& name) {
        missing.Remove(name);
        Destroy(ready.Get(name));
        ready.Remove(name);
    }

    // In calm frames only: the largest take one or two milliseconds.
    void MakeMissing() {
        constexpr std::chrono::milliseconds calm{3};
        while (!missing.empty() && std::chrono::steady_clock::now() - Engine::get().began < calm) {
            const std::string name = missing.front();
            missing.erase(missing.begin());
            ready[name] = engine::makeSpare(name);
            ready[name]->SetParent(Engine::get().aside);
        }
    }

    Dict<std::string, List<std::string>> wanted;  // by purpose
    Dict<std::string, Ref<SceneObject>> ready;    // of all that are wanted; none while it is missing
    List<std::string> missing;

    static inline std::weak_ptr<All> now;
};

void Spares::Keep(const std::string& purpose, const List<std::string>& templateNames) {
    All::Get().Want(purpose, templateNames);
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
