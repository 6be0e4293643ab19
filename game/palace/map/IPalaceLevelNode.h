// A level on the map of the palace. NOT THERE YET: all but what tutorials ask.
#pragma once

namespace Palace {
class IPalaceLevelNode {
public:
    virtual ~IPalaceLevelNode() = default;
    virtual bool IsVisibleSubNode() const = 0;
    virtual bool IsOpenSubNode() const = 0;
};
}  // namespace Palace
