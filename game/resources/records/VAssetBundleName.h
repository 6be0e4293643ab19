// The name of a bundle, with a variant or without. Made explicitly, since a plain text names an asset.
#pragma once
#include <compare>
#include <string>

#include "engine/core/Dict.h"

class VAssetBundleName {
public:
    explicit VAssetBundleName(std::string name, std::string variant = {})
        : Name(std::move(name)), Variant(std::move(variant)) {
        if (Name.empty()) throw Error("Resource name is invalid.");
    }
    std::string Name, Variant;  // an empty variant is none

    bool IsVariant() const { return !Variant.empty(); }
    std::string FullName() const { return IsVariant() ? Name + "." + Variant : Name; }  // also of its file

    // Names are the same when their full names are.
    bool operator==(const VAssetBundleName& other) const { return (*this <=> other) == 0; }
    std::strong_ordering operator<=>(const VAssetBundleName& other) const {
        return IsVariant() || other.IsVariant() ? FullName() <=> other.FullName() : Name <=> other.Name;
    }
    size_t Hash() const { return engine::hashText(FullName()); }
};
