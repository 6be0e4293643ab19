#include "engine/scene/Spares.h"

#include <deque>

#include "engine/core/Dict.h"
#include "engine/io/Resources.h"
#include "engine/scene/Engine.h"
#include "engine/scene/Template.h"
#include "engine/scene/TemplateNode.h"

using engine::Engine;

static bool hasJustBegun() {
    constexpr std::chrono::milliseconds calm{3};
    return std::chrono::steady_clock::now() - Engine::get().frameBegan < calm;
}
Function<bool()> Spares::isCalm = &hasJustBegun;

struct Spares::All {
    static constexpr World::Phase phase = World::Render;  // what is drawn comes first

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

    // The largest pieces take one or two milliseconds.
    void Follow() {
        while (isCalm() && (!missing.empty() || !uncompiled.empty()))
            if (!missing.empty())
                MakeOne();
            else
                CompileOne();
    }

    void MakeOne() {
        const std::string name = missing.front();
        missing.erase(missing.begin());
        if (!HasTemplate(name)) {  // its bundle has gone
            ready.Remove(name);
            return;
        }
        ready[name] = engine::makeSpare(name);
        ready[name]->SetParent(Engine::get().aside);
    }

    void CompileOne() {
        const std::string name = std::move(uncompiled.front());
        uncompiled.pop_front();
        try {
            engine::compiledTemplate(name);
        } catch (const std::exception&) {  // raised again when somebody needs it
        }
    }

    Dict<std::string, List<std::string>> wanted;  // by purpose
    Dict<std::string, Ref<SceneObject>> ready;    // of all that are wanted; none while it is missing
    List<std::string> missing;
    std::deque<std::string> uncompiled;
};

void Spares::Keep(const std::string& purpose, const List<std::string>& templateNames) {
    World::System<All>().Want(purpose, templateNames);
}

void Spares::CompileAhead(const List<std::string>& folders) {
    for (const std::string& folder : folders)
        for (const std::string& file : Resources::Below(folder))
            if (file.ends_with(".yaml")) World::System<All>().uncompiled.push_back(file.substr(0, file.rfind('.')));
}

Ref<SceneObject> Spares::Take(const std::string& templateName, const engine::TemplateNode& compiled) {
    All& all = World::System<All>();
    auto kept = all.ready.Find(templateName);
    if (!kept || !*kept) return nullptr;
    const Ref<SceneObject> spare = std::exchange(*kept, nullptr);
    all.missing.push_back(templateName);
    if (spare->written == &compiled) return spare;
    Destroy(spare);  // the template is another one by now
    return nullptr;
}
