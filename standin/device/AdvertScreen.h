// What stands in for an advert. It is no dialog but lies above all, as another app would: the game is paused for it,
// and hears no touch or key.
#pragma once

namespace standin {
class AdvertScreen : public Component {
public:
    // Tells when it has opened; and when it has closed, whether it ran to its end.
    static void Show(double seconds, Callback<> opened, Callback<bool> closed);

private:
    void Removed() override;
    Routine Play(double seconds, Callback<> opened, Callback<bool> closed);
    void OnTouch(Vector2 position);

    NODE(Text, secondsLeft);
    NODE(SceneObject, skipButton);
    bool _isSkipped = false;
};
}  // namespace standin
