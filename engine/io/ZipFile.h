// A zip archive, read file by file. Any thread may read.
#pragma once
#include <map>
#include <mutex>
#include <optional>
#include <string>
#include <unordered_map>
#include <vector>

#include "engine/core/Pointers.h"

struct ResourceMark;
struct zip;

class ZipFile {
public:
    struct Entry {
        std::string name, data;
    };
    // Sorted by name and without dates: equal content gives equal bytes.
    static std::string Pack(std::vector<Entry> entries);

    // None, with a warning that says why, for what is no archive, and for one that has names which lead out of a
    // folder.
    static Shared<ZipFile> Open(const std::string& path);
    static Shared<ZipFile> FromBytes(std::string bytes);
    ~ZipFile();
    ZipFile(const ZipFile&) = delete;

    const std::vector<std::string>& Names() const { return names_; }
    // None when there is no such entry, or it is damaged or longer than it states. For a damaged one the archive's file
    // gets today's date, as if it had been written to: who has kept it in mind as sound looks at it again.
    std::optional<std::string> Read(const std::string& name) const { return ReadStart(name, std::string::npos); }
    std::optional<std::string> ReadStart(const std::string& name, size_t most) const;  // its first bytes
    ResourceMark MarkOf(const std::string& name) const;
    // For those who need a real file: the path of a copy, made when it is first asked for, and kept for the next
    // starts. Empty when it cannot be made.
    std::string Unpack(const std::string& name) const;

private:
    ZipFile(zip* archive, std::string bytes) : archive_(archive), bytes_(std::move(bytes)) {}
    static Shared<ZipFile> checked(Shared<ZipFile> file, const std::string& what);
    bool readNames(const std::string& what);
    void noteDamage() const;

    zip* archive_;
    std::string bytes_;  // those that it was made from, if any
    std::string path_;   // its file, when it was not made from bytes
    std::vector<std::string> names_;
    std::unordered_map<std::string, uint64_t> positions_;
    mutable std::mutex mutex_;
    mutable std::map<std::string, std::string> unpacked_;  // paths by names
    mutable std::mutex unpacking_;
};
