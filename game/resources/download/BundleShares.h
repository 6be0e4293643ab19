// How far the downloads of some bundles are, for a bar in which each has its share.
#pragma once
#include "engine/core/List.h"

class VUpdateTask;

// Whether the latest version of a bundle is on the device, loaded or not. True also when there is nothing to fetch.
bool IsLatestDownloaded(const std::string& bundle);

class BundleShares {
public:
    struct Part {
        Part(std::string name, float ofAll) : Part(name, ofAll, IsLatestDownloaded(name)) {}
        Part(std::string name, float ofAll, bool isHere) : bundle(std::move(name)), share(ofAll), progress(isHere) {}
        std::string bundle;
        float share;  // of all; together 1
        float progress;
    };
    void Follow(List<Part> parts) { _parts = std::move(parts); }
    bool Hear(const VUpdateTask& task);  // false: it is about something else
    float Fill() const;
    bool AreAllHere() const;

private:
    List<Part> _parts;
};
