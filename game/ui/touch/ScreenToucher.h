#pragma once

// Tells when a touch begins, whatever it hits. Switch it off for as long as nobody waits for one.
// No screen has one yet.
class ScreenToucher : public Component {
public:
    PROP(bool, IgnoreSelf) = false;  // against its name: only touches on its own rectangle count
    Callback<> OnTouch;

private:
    void Frame() override;
};
