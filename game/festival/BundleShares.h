// How far the downloads of some bundles are, for a bar in which each has its share.
#pragma once
#include "engine/core/List.h"

class VUpdateTask;

bool IsBundleDownloaded(const std::string& bundle);  // also one that needs no download

class BundleShares {
public:
    struct Part {
        std::string bundle;
        float share;  // of all; together 1
        float progress = 0;
    };
    void Follow(List<Part> parts);       // what is on this device already counts
    bool Hear(const VUpdateTask& task);  // false: it is about something else
    float Fill() const;
    bool AreAllHere() const;

private:
    List<Part> _parts;
};
