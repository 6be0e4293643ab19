// Views by their template and effects by their name, kept for their next use.
#pragma once
#include "game/runtime/Singleton.h"

namespace VMatch3 {
class VEraseElementView;
class VEraseSpliceElementLayer;
struct VEraseMapData;

class VEraseElementPool : public Singleton<VEraseElementPool> {
public:
    static constexpr const char* ELEMENT_PATH = "Match3/Templates/Element/";
    static constexpr const char* LAYER_PATH = "Match3/Templates/Layer/";
    static constexpr const char* FX_PATH = "Match3/Effects/FX/";

    // What is taken is active; where it stands is the caller's business. None when there is no such thing.
    Ref<VEraseElementView> Get(const std::string& templateName, const Ref<SceneObject>& parent);
    Ref<SceneObject> GetFx(const std::string& fxName, const Ref<SceneObject>& parent, float scale = 1);
    void Put(const Ref<VEraseElementView>& view, const std::string& templateName);
    void PutFx(const std::string& fxName, const Ref<SceneObject>& fx);
    // A new one each time: layers do not come back.
    Ref<VEraseSpliceElementLayer> GetElementGroundLayer(const std::string& templateName,
                                                        const Ref<SceneObject>& parent);

    void Preload(const VEraseMapData& mapData, Callback<> callback);  // over 20 frames at most
    void Clear();                                                     // what is in use is not touched

private:
    Routine Load(List<std::string> templates, List<std::string> effects, Callback<> callback);
    Ref<VEraseElementView> MakeView(const std::string& templateName);
    void Park(const Ref<SceneObject>& parked);

    Dict<std::string, List<Ref<VEraseElementView>>> _elementCache;
    Dict<std::string, List<Ref<SceneObject>>> _fxCache;
};
}  // namespace VMatch3
