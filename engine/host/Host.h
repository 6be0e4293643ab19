#pragma once
#include <string>

#include "engine/core/Callback.h"
#include "engine/core/Pointers.h"

class WindowLoop;

// The device below the game: a window with its mouse, fingers and keys, or only memory.
class Host {
public:
    static void OpenWindow();  // draws every frame
    static void OpenMemory();  // draws when a picture is asked for
    static void Close();
    static void AwaitFrame();  // waits until one is due, and tells Input and Application what happened meanwhile
    static void KeepScreenOn();
    static void Copy(const std::string& text);  // for other programs to paste; nothing without a window
    static bool Shot(const std::string& pngFile);
    static inline Function<bool()> mayClose;  // asked when the user closes the window; none: he may

private:
    static inline Shared<WindowLoop> window;  // while it is open
};
