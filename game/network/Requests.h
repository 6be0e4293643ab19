// What the requests of VGameNetwork are made of; for their .cpp files.
//
//   void VGameNetwork::GetMails(int version, Callback<bool, MailList> callback) {
//       Requests::Ask(Requests::Main("/v2/mail/list"), {{"version", version}}, Requests::Style::ExactOk, callback);
//   }
//
// The caller is answered once. A failure comes with a record as it is when new, and is all of these: no reply, a wrong
// checksum, a reply that is no JSON object, an "err_code" that the style refuses, a value that the reader cannot use.
//
// A reply that comes too late is a failure too: somebody else may play by then, or the player on the save of another
// phone. So nothing that it says lands in the wrong save, and no caller has to compare. What a service is about besides
// the player, as his club or a period, is said once, for all requests whose address contains a given text and for those
// that follow from their replies:
//
//   static const Requests::About period("/v2/picnic/", [] { return std::to_string(picnic().UniqueId()); });
//
// A request follows from a reply when it is made while the callback runs. After a Delay, or in a routine that has
// waited, it is about nothing but what its own address says.
//
// Only what is for whoever is there goes by VGameNetwork::MakeHTTPRequest itself: logins, saves, tables, analytics.
#pragma once
#include "engine/data/Json.h"
#include "game/network/NetworkTypes.h"

namespace Requests {
enum class Style {
    Record,   // the caller judges
    Present,  // there is an "err_code"
    ExactOk,  // by its name, not by its number
    Brand,    // "ok" in capitals or not; also tells the game when the player is in no brand any more
};

struct About {
    About(const char* partOfUrl, std::string (*now)());  // `now` tells what a request would be about now
};

std::string Main(const std::string& path);                // at the main server's present address
ServerErrCode CodeOf(const Json& reply);                  // by name or number; None when it is neither
bool IsRefusal(const Json& reply);                        // by a code that the game knows
ServerErrCode NamedCode(const std::string& name);         // a number does not count
const Json& ItemsOf(const Json& reply, const char* key);  // an empty array when there is none
List<std::string> TextsOf(const Json& reply, const char* key);
void populateJsonObjectFromDict(Json& json, const Json& dict);  // every value as its text
Json NoBody();                                                  // null is sent as "null"

void AskRaw(const std::string& url, const Json& body,
            Callback<bool, std::string> callback);  // the caller reads the text
// For a caller who picks from the reply himself. After a failure the reply is null.
void Ask(const std::string& url, const Json& body, Style style, Callback<bool, const Json&> callback);

// `read` may raise an error; `done` hears whether all went well.
void Exchange(const std::string& url, const Json& body, Style style, Callback<const Json&> read, Callback<bool> done);

template <class Record, class Reader>
void Ask(const std::string& url, const Json& body, Style style, Callback<bool, Record> callback, Reader reader) {
    auto record = Shared<Record>::Make();
    Exchange(url, body, style, loose([record, reader](const Json& reply) { *record = reader(reply); }),
             loose([record, callback](bool ok) { callback(ok, std::move(*record)); }));
}

template <class Record>
void Ask(const std::string& url, const Json& body, Style style, Callback<bool, Record> callback) {
    Ask(url, body, style, std::move(callback), [](const Json& reply) {
        Record record;
        record.FromJson(reply);
        return record;
    });
}
}  // namespace Requests
