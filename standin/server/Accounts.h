// The accounts of the stand-in server, which it keeps over restarts in files that only the player can read.
#pragma once
#include <map>
#include <optional>
#include <string>

#include "engine/data/JsonFwd.h"

namespace standin {
class Accounts {
public:
    explicit Accounts(std::string folder) : _folder(std::move(folder)) {}
    void Reload();  // another process has changed the files, or what was changed here shall not count

    // A key leads to an account: "device:...", "token:...", "mobile:...", "apple:...", "channel:...".
    std::string Find(const std::string& key);  // its id; empty when there is none
    void Link(const std::string& key, const std::string& account);
    void Unlink(const std::string& key);
    bool WasEverLinked(const std::string& key);
    std::string Create(const std::string& key);
    std::string NewToken(const std::string& account);  // it never expires

    // The cloud save as it was sent: the JSON object with "data_id", "data" and "ver_map".
    // Anybody may ask for anybody's: none for an id that no account has, whatever it looks like.
    std::optional<std::string> File(const std::string& account) const;
    bool SetFile(const std::string& account, std::string_view file);

    // For what features keep, each under its name. Save after a change. What cannot be written is an error, and is
    // forgotten: else a path would answer OK, and the player would lose it with the next start.
    Json& State(const std::string& feature);
    void Save();

private:
    std::map<std::string, JsonValue>& States();
    std::string FilePath(const std::string& account) const { return _folder + "/save-" + account + ".json"; }
    std::string _folder;
    // Each stays in its place: a path holds one while it asks for another.
    std::optional<std::map<std::string, JsonValue>> _states;  // none until they are read
};
}  // namespace standin
