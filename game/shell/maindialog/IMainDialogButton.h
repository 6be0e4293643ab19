// A button of the home screen's columns that wants to know when it has been placed.
#pragma once

class IMainDialogButton {
public:
    virtual ~IMainDialogButton() = default;
    virtual void Init() = 0;
};
