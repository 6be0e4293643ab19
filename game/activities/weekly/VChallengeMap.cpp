#include "game/activities/weekly/VChallengeMap.h"

TYPE_NAME(VChallengeMap, "VChallengeMap");
TYPE_NAME(VChallengeMapLayer, "VChallengeMapLayer");

void VChallengeMap::Wake() {
    _mapLayers = object->GetBelow<VChallengeMapLayer>(true);
    _viewportSize = object->Get<Rect>()->Size();
    PlaceLayers();
}

void VChallengeMap::SetRatio(float value) {
    moveRatio = value;
    PlaceLayers();
}

void VChallengeMap::SetLayerOffSet(int offset) {
    for (auto& layer : _mapLayers)
        layer->moveOffset =
            std::min(0, static_cast<int>((viewWidth() - static_cast<float>(offset)) * layer->moveSpeed));
    PlaceLayers();
}

void VChallengeMap::PlaceLayers() {
    for (auto& layer : _mapLayers) {
        const float way = viewWidth() - static_cast<float>(mapWidth) * layer->object->scale.x;
        layer->object->position = {way * moveRatio * layer->moveSpeed + static_cast<float>(layer->moveOffset),
                                   layer->object->position.y, 0};
    }
}
