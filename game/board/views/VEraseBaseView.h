#pragma once

class CanvasGroup;

namespace VMatch3 {
// Something on the board that fades as a whole.
class VEraseBaseView : public Component {
public:
    void SetAlpha(float alpha);
    float Alpha() const;

private:
    Ref<CanvasGroup> _group;
};
}  // namespace VMatch3
