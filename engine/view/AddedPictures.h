// Pictures that were added by name: photos, downloads and files of the content. Pictures.cpp paints all others.
#pragma once
#include <functional>
#include <string>
#include <unordered_map>

#include "engine/core/Clock.h"
#include "engine/io/Resources.h"
#include "engine/view/Painted.h"
#include "engine/view/Painters.h"

namespace engine {
struct AddedPicture {
    Painted painted;
    std::function<Painted()> decode = nullptr;     // of a file: unseen for long, it is decoded anew
    Shared<Painting<Painted>> decoding = nullptr;  // until it is done
    int64_t used = Clock::frame;
    std::string file{};       // where it comes from, if that is a file of the content
    ResourceMark mark{};      // of that file, as it was read
    bool isOutdated = false;  // the file is another one now

    const Painted& Now();
    void FollowFile(const std::string& name);  // when it is outdated; what is seen stays until the new one is decoded
    void Order();                              // decodes it, unless that is done or under way

    bool MayGo() const { return decode && (painted.texture || decoding); }  // also what was decoded and never seen
    void Go();
    int64_t Pixels() const;

private:
    void startDecoding();
};

std::unordered_map<std::string, AddedPicture>& addedPictures();
AddedPicture* addedPicture(const std::string& name);  // none: nobody has added it
}  // namespace engine
