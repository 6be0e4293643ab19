// What the device tells the player while the game is closed.
#pragma once
#include <string>

struct VNotification {
    struct sNotification {
        int id = 0;       // the device gets all of them numbered from 0
        int seconds = 0;  // from now
        std::string title, text;
        int intervalSeconds = 0;  // below 1: only once
        int seqId = 0;            // equals the id
        int endTime = 0;          // when it comes, in seconds since 1970
        std::string extra{};      // names the id that it was made with, which tells its kind (NotificationPass.h)
    };
};
