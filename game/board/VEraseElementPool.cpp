#include "game/board/VEraseElementPool.h"

#include "game/board/VErasePreloadConfig.h"
#include "game/board/views/VEraseEffect.h"
#include "game/board/views/VEraseElementView.h"
#include "game/board/views/VEraseSpliceElementLayer.h"
#include "game/match3/engine/VSegmentConfig.h"
#include "game/resources/VResourceManager.h"

namespace VMatch3 {
template <class T> static Ref<T> TakeOldest(List<Ref<T>>& parked) {
    while (!parked.empty())
        if (Ref<T> oldest = parked.Take(0)) return oldest;
    return nullptr;
}

static void HandOut(const Ref<SceneObject>& taken, const Ref<SceneObject>& parent, float scale) {
    taken->SetParent(parent);
    taken->scale = {scale, scale, scale};
    taken->SetActive(true);
}

void VEraseElementPool::Park(const Ref<SceneObject>& parked) {
    parked->SetActive(false);
    parked->SetParent(object);
    parked->position = {10000, 0};
    parked->rotation = {};
    parked->scale = {1, 1, 1};
}

// ---- views ----
Ref<VEraseElementView> VEraseElementPool::MakeView(const std::string& templateName) {
    auto made = VResourceManager::CreateSync<SceneObject>(ELEMENT_PATH + templateName, object);
    if (!made) return nullptr;
    auto view = made->GetOrAdd<VEraseElementView>();
    view->templateName = templateName;
    return view;
}

Ref<VEraseElementView> VEraseElementPool::Get(const std::string& templateName, const Ref<SceneObject>& parent) {
    Ref<VEraseElementView> view = TakeOldest(_elementCache[templateName]);
    if (!view) view = MakeView(templateName);
    if (view) HandOut(view->object, parent, 1);
    return view;
}

void VEraseElementPool::Put(const Ref<VEraseElementView>& view, const std::string& templateName) {
    if (!view) return;
    view->Reset();
    Park(view->object);
    _elementCache[templateName].push_back(view);
}

Ref<VEraseSpliceElementLayer> VEraseElementPool::GetElementGroundLayer(const std::string& templateName,
                                                                       const Ref<SceneObject>& parent) {
    return VResourceManager::CreateSync<VEraseSpliceElementLayer>(LAYER_PATH + templateName, parent);
}

// ---- effects ----
Ref<SceneObject> VEraseElementPool::GetFx(const std::string& fxName, const Ref<SceneObject>& parent, float scale) {
    Ref<SceneObject> fx = TakeOldest(_fxCache[fxName]);
    if (!fx) fx = VEraseEffect::Make(fxName, object);
    if (!fx) {
        Log::Error("Fail to load m3fx : {0}", fxName);
        return nullptr;
    }
    HandOut(fx, parent, scale);
    return fx;
}

void VEraseElementPool::PutFx(const std::string& fxName, const Ref<SceneObject>& fx) {
    if (!fx) return;
    Park(fx);
    _fxCache[fxName].push_back(fx);
}

// ---- before and after a level ----
void VEraseElementPool::Preload(const VEraseMapData& mapData, Callback<> callback) {
    const VErasePreloadConfig& config = VEraseConfig::preloadConfig();
    VErasePreloadConfig::PaintAhead(mapData);
    VEraseConfig::segConfig();  // read now, as the level's first frame has enough to do
    StartRoutine(Load(config.GetPreloadElements(), config.GetPreloadLists(mapData), std::move(callback)));
}

Routine VEraseElementPool::Load(List<std::string> templates, List<std::string> effects, Callback<> callback) {
    constexpr size_t frames = 20;
    const size_t total = templates.size() + effects.size(), batch = (total + frames - 1) / frames;
    for (size_t next = 0; next < total; ++next) {
        if (next > 0 && next % batch == 0) co_await NextFrame();
        if (next < templates.size()) {
            Put(MakeView(templates[next]), templates[next]);
        } else {
            const std::string& name = effects[next - templates.size()];
            PutFx(name, VEraseEffect::Make(name, object));
        }
    }
    callback();
}

void VEraseElementPool::Clear() {
    for (auto& parked : object->Children()) Destroy(parked);
    _elementCache.Clear();
    _fxCache.Clear();
}
}  // namespace VMatch3
