// How one type of run looks.
#pragma once
#include "engine/core/Ptr.h"

struct BeatLevelLook {
    static Ptr<const BeatLevelLook> Of(const std::string& type);  // none: an unknown type

    const char* type;
    bool isOfBundle = false;   // its templates and pictures lie in the event's bundle
    bool isFlower = false;     // a picture grows with the points; else it is a bar with one chest
    bool hasIcon = false;      // on the home screen
    bool showsAnyWin = false;  // of a flower: a display follows each win, not only one that reaches a chest

    // ---- templates ----
    const char* node;              // beside a level's dialogs
    const char* dialog;            // explains the event
    const char* help;              // only a flower's dialog has a button for it
    const char* reward = nullptr;  // after a level; none: the usual dialog of chests
};
