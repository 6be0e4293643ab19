#include "standin/server/Accounts.h"

#include "engine/core/Digest.h"
#include "engine/data/Json.h"
#include "engine/io/Files.h"

namespace standin {
static constexpr int onlyThePlayer = 0600;

void Accounts::Reload() { *_state = nullptr; }

Json& Accounts::State(const std::string& feature) {
    if (_state->is_null()) {
        *_state = ParseJson(Files::Read(_folder + "/accounts.json").value_or(""));
        if (_state->is_null()) *_state = Json::object();
        // A path holds the state of one feature while it asks for another's, which may be new.
        constexpr size_t moreThanThereAre = 500;
        _state->get_ref<Json::object_t&>().reserve(moreThanThereAre);
    }
    if (!_state->contains(feature)) (*_state)[feature] = Json::object();
    return (*_state)[feature];
}

void Accounts::Save() { Files::Write(_folder + "/accounts.json", PrintJson(*_state, 1), onlyThePlayer); }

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

std::optional<std::string> Accounts::File(const std::string& account) const { return Files::Read(FilePath(account)); }

bool Accounts::SetFile(const std::string& account, std::string_view file) {
    return Files::Write(FilePath(account), file, onlyThePlayer);
}
}  // namespace standin
