#pragma once

// Shows the state of the toggle beside it on another object.
class ToggleCompBase : public Component {
public:
    NODE(SceneObject, Target);
    PROP(bool, IsReverse) = false;

protected:
    virtual void OnToggle(bool isOn) = 0;  // also once when it wakes
    Ref<Toggle> _toggle;

private:
    void Wake() override;
};
