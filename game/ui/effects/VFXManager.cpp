/*
 * Lends out particle effects by name and takes them back when they are over. PlayFxASync reuses a
 * waiting instance from fxDie or waits for LoadFx to make one, files it in fxLive and hands it to
 * the callback before it plays. Frame moves what reports IsDie back to fxDie, and an effect that
 * is removed leaves both lists through DestroyFX.
 */
#include "game/ui/effects/VFXManager.h"

#include "game/resources/VResourceManager.h"

void VFXManager::PlayAsync(const std::string& name, bool loop, const Ref<SceneObject>& parent,
                           Callback<Ref<VFxObject>> callback) {
    StartRoutine(PlayFxASync(name, loop, parent, std::move(callback)));
}

Routine VFXManager::PlayFxASync(std::string name, bool loop, Ref<SceneObject> parent,
                                Callback<Ref<VFxObject>> callback) {
    Ref<VFxObject> fx = fxDie[name].empty() ? nullptr : fxDie[name].Take(0);
    if (!fx) {
        Shared<Load> load = LoadFx(name);
        co_await Finished(load);
        if (!load->made) {
            Log::Error("can't load fx named " + name);
            co_return;
        }
        fx = load->made->GetOrAdd<VFxObject>();
        fx->Init(name, object);
    }
    // A parent that was given and has gone is told apart from none given: then the effect is
    // stored without being played.
    if (!parent && !parent.empty()) {  // it went while that was loaded
        fx->StopAndDisable();
        RecycleFx(fx);
        co_return;
    }
    fxLive[name].push_back(fx);
    if (parent) {
        fx->object->MoveBelow(parent);
        fx->object->position = {};
        fx->object->scale = {1, 1, 1};
    }
    callback(fx);
    if (fx) fx->Play(loop);
}

Shared<VFXManager::Load> VFXManager::LoadFx(const std::string& name) {
    auto load = Shared<Load>::Make();
    VResourceManager::CreateAsync<SceneObject>(name, loose([load](Ref<SceneObject> made) {
        if (made) made->SetActive(false);  // until it has its place
        load->made = made;
        load->isDone = true;
    }));
    return load;
}

void VFXManager::Frame() {
    for (auto& [name, live] : fxLive)
        for (size_t i = live.size(); i-- > 0;) {
            // Counting down keeps the indexes still to come valid when an entry is taken out.
            if (!live[i])
                live.RemoveAt(i);
            else if (live[i]->IsDie())
                RecycleFx(live.Take(i));
        }
}

void VFXManager::DestroyFX(const VFxObject& fx) {
    for (auto list : {fxLive.Find(fx.Name()), fxDie.Find(fx.Name())})
        if (list) std::erase_if(*list, [&](const Ref<VFxObject>& one) { return !one || one.get() == &fx; });
}
