// Reading leaves a field whose key is missing, and what is null has no key. In the scope of one of these such a field
// becomes null too: for reading one record's JSON over another.
#pragma once

class ReplacingRecords {
public:
    ReplacingRecords() { ++depth_; }
    ReplacingRecords(const ReplacingRecords&) = delete;
    ~ReplacingRecords() { --depth_; }
    static bool IsOn() { return depth_ > 0; }

private:
    static inline thread_local int depth_ = 0;
};
