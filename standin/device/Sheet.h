// What a phone would lay over the game, as another app does: the player says yes or no there. The back key is a no, and
// reaches nothing below it.
#pragma once
#include "engine/scene/SceneObject.h"

namespace standin {
class Sheet : public Component {
protected:
    void Answer(bool isYes);
    Callback<bool> _answered;

private:
    void Wake() override;
    void Frame() override;
    Hold _alone;
};
}  // namespace standin
