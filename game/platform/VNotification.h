// What the device tells the player while the game is closed.
#pragma once
#include <string>

struct VNotification {
    struct sNotification {
        int id = 0;
        int seconds = 0;  // from now
        std::string title, text;
        int intervalSeconds = 0;  // below 1: only once
    };
};
