// The large pictures of stories. Those that are photos of the album are kept on the device, to be seen without their
// bundle. A picture comes as the name that images show it by; empty when there is none.
#pragma once

class VStoryHelper {
public:
    static std::string LoadStoryImage(const std::string& imgPath);  // only one that is kept
    // For a story it calls back before it returns.
    static void LoadStoryImageAsync(const std::string& imgPath, Callback<std::string> callback, bool fromStory);

    // Nobody calls it yet: no smaller picture is kept.
    static std::string LoadStoryImageMini(const std::string& imgPath) { return LoadStoryImage(imgPath); }
};
