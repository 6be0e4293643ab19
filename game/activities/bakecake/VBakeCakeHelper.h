// The event that bakes cakes. NOT THERE YET: it never runs.
#pragma once

class VBakeCakeHelper {
public:
    static void ShowBakeCakeReward(int /*cakeId*/, const Callback<>& next) { next(); }
    static bool IsEventRunning() { return false; }
    static std::string GetResPath(const std::string& path) { return "Event/bake_cake/" + path; }
    static bool IsShowCloseStory(bool /*isEnterHome*/) { return false; }
    static bool IsOtaBundleReady(int /*eventId*/) { return true; }
};
