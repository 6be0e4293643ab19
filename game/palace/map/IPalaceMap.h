// The map of a chapter of the palace. NOT THERE YET: all but what tutorials ask.
#pragma once

namespace Palace {
class IPalaceMap {
public:
    virtual ~IPalaceMap() = default;
    virtual int PalaceChapterId() const = 0;
    virtual Routine ChangeChapter(int palaceChapterId, std::optional<NodeIndexKey> lookAt) = 0;
};
}  // namespace Palace
