#pragma once
#include "game/runtime/VComponentBase.h"

// The way into the album of photos. A gift that waits there is shown rather than a new photo.
class VStoryAlbumButton : public VComponentBase {
public:
    void UpdateStatus();

private:
    static constexpr const char* ScaleAnimation = "A_scale_idle_x1.3";

    void Start() override { UpdateStatus(); }
    void Enabled() override { UpdateStatus(); }
    ON(GameEvents::LoginFinished) { UpdateStatus(); }
    ON(GameEvents::CollectPhoto) { UpdateStatus(); }
    ON(GameEvents::CloseAlbumDialog) { UpdateStatus(); }

    NODE(SceneObject, goNewIcon, goGiftIcon);
};
