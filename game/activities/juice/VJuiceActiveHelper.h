// The juice station. NOT THERE YET: closed, unless a test says otherwise.
#pragma once
#include "game/activities/juice/VJuiceCollectNode.h"
#include "game/match3/model/VEraseDefine.h"

class VJuiceActiveHelper {
public:
    static Ref<VJuiceCollectNode> ShowJuiceCollectNode(const Ref<SceneObject>& /*parent*/) { return nullptr; }
    static inline List<VMatch3::VElementName> wanted;
    static bool IsJuiceOpen() { return !wanted.empty(); }
    static List<VMatch3::VElementName> NeedCollectElements() { return wanted; }
    static auto SortJuiceElements(const Dict<VMatch3::VElementName, int>& counts) { return counts; }
    static std::string ResourceTypeOf(VMatch3::VElementName color) {  // "blue"
        return VMatch3::VEraseDefine::GetColorDesc(VTableManager::GetM3ElementByID(color)->EraseColor);
    }
    static inline bool NeedPlayEndStory = false;
    static bool IsJuiceActivityFinished() { return false; }
    static bool IsResourceReady(const std::string& /*bundle*/) { return true; }
    static bool ShouldTriggerJuiceFTE() { return false; }
};
