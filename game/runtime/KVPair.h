#pragma once
#include "engine/core/Format.h"

template <class K, class V> struct KVPair {
    K Key;
    V Value;
    std::string ToString() const { return Format("{0}: {1}", Key, Value); }
};
