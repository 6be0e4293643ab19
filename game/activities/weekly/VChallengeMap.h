// A backdrop of layers that slide at speeds of their own while the player scrolls over it.
#pragma once
#include "game/runtime/VComponentBase.h"

class VChallengeMapLayer : public VComponentBase {
public:
    PROP(int, moveOffset) = 0;
    PROP(float, moveSpeed) = 1;  // 1: with the map
};

class VChallengeMap : public VComponentBase {
public:
    void SetRatio(float value);       // 0: the map's start, 1: its end
    void SetLayerOffSet(int offset);  // brings that point of the map to the view's right edge; nobody asks for it yet
    float viewWidth() const { return _viewportSize.x; }

    PROP(float, moveRatio) = 0;
    PROP(int, mapWidth) = 0;

private:
    void Wake() override;
    void PlaceLayers();

    List<Ref<VChallengeMapLayer>> _mapLayers;
    Vector2 _viewportSize;
};
