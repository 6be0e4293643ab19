// Starts the native modules that this channel has.
#pragma once

namespace game::controller {
class VelSDK_Connector {
public:
    static void OnBeforeSceneLoadRuntimeMethod();  // once, before the first scene
};
}  // namespace game::controller
