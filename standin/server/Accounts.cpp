#include "standin/server/Accounts.h"

#include "engine/core/Digest.h"
#include "engine/data/Json.h"
#include "engine/io/Files.h"
#include "standin/KeptFile.h"

namespace standin {
static constexpr int onlyThePlayer = 0600;

void Accounts::Reload() { _states.reset(); }

std::map<std::string, JsonValue>& Accounts::States() {
    if (_states) return *_states;
    const std::string path = _folder + "/accounts.json";
    const auto text = ReadKeptFile(path);
    Json kept = Json::object();
    if (text && !TryParseJson(*text, kept)) throw Error(path + " is damaged; nothing was changed");
    _states.emplace();
    for (auto& [feature, state] : kept.items()) *(*_states)[feature] = std::move(state);
    return *_states;
}

Json& Accounts::State(const std::string& feature) {
    Json& state = *States()[feature];
    if (state.is_null()) state = Json::object();
    return state;
}

void Accounts::Save() {
    List<std::string> lines;
    for (const auto& [feature, state] : States()) lines.push_back(PrintJson(feature) + ": " + PrintJson(*state, 1));
    if (Files::Write(_folder + "/accounts.json", "{\n" + Join(lines, ",\n") + "\n}", onlyThePlayer)) return;
    Reload();
    throw Error("the accounts cannot be written; nothing was changed");
}

std::string Accounts::Find(const std::string& key) { return TextOf(State("keys"), key.c_str()); }
bool Accounts::WasEverLinked(const std::string& key) { return State("keys").contains(key); }
void Accounts::Unlink(const std::string& key) { Link(key, ""); }

void Accounts::Link(const std::string& key, const std::string& account) {
    State("keys")[key] = account;
    Save();
}

std::string Accounts::Create(const std::string& key) {
    constexpr int beforeTheFirst = 10'000'000;
    int64_t number = IntOf(State("accounts"), "last", beforeTheFirst) + 1;
    State("accounts")["last"] = number;
    Link(key, std::to_string(number));
    return std::to_string(number);
}

std::string Accounts::NewToken(const std::string& account) {
    std::string token = RandomId();
    Link("token:" + token, account);
    return token;
}

std::optional<std::string> Accounts::File(const std::string& account) const {
    auto isDigit = [](char letter) { return letter >= '0' && letter <= '9'; };
    constexpr size_t mostDigits = 18;  // nothing else becomes a part of a path
    const bool isId = account.size() <= mostDigits && std::ranges::all_of(account, isDigit);
    return isId ? ReadKeptFile(FilePath(account)) : std::nullopt;
}

bool Accounts::SetFile(const std::string& account, std::string_view file) {
    return Files::Write(FilePath(account), file, onlyThePlayer);
}
}  // namespace standin
