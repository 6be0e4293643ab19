// The servers of downloadable content. All three hold the same: a folder for each version, with a list and all bundles
// that stand in it. What the build made of the game's own content is there from the beginning.
#pragma once
#include "engine/core/Dict.h"

namespace standin {
struct Reply;
struct Request;

class Mirrors {
public:
    using NamedFiles = Dict<std::string, std::string>;

    Mirrors();
    int version = 0;  // that players are told of when they log in

    // A newer version: "list", and the bundles that have changed.
    void Publish(int newVersion, const NamedFiles& files);
    void Replace(int ofVersion, const std::string& name, std::string content);  // spoils a file, or mends it

    static bool IsOne(const std::string& host);  // "content", "content-1" ...
    Reply Answer(const Request& request) const;
    std::optional<std::string> Find(const std::string& path) const;  // "431/android/list"

private:
    bool Has(int ofVersion) const;
    std::optional<std::string> FindShipped(const std::string& name) const;
    std::string _shippedContent;
    NamedFiles _published;  // by path: "431/android/list"
};
}  // namespace standin
