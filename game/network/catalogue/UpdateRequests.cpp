// What is newer than the game on this phone: tables, and versions of the app.
#include "engine/core/Text.h"
#include "game/network/Requests.h"
#include "game/network/VGameNetwork.h"

using namespace Requests;

// Answers with a line for the debug dialog. Tables that cannot be read are not announced: empty ones would wipe the
// calendar.
static std::string announceTables(const std::string& text, int version) {
    Json reply = ParseJson(text), tables;
    if (!reply.contains("dyn_table_json")) return "exception: there is no dyn_table_json";
    if (!reply["dyn_table_json"].is_string()) return "no tables";
    // Its quotes are escaped once more than JSON needs.
    if (!TryParseJson(Replace(TextOf(reply, "dyn_table_json"), "\\", ""), tables) || !tables.is_object())
        return "exception: dyn_table_json is no JSON object";
    Send(GameEvents::DyncTableGot::Create(tables));
    return Format("ok version = {0}", version);
}

void VGameNetwork::RequestDyncTables(int group, int version) {
    Json body{{"projectId", ProjectId}, {"group", group}, {"version", version}};
    auto answered = loose([version](bool ok, const std::string& text) {
        DEBUG_INFO("dync", Format("{0}:{1}", ok, text));  // for other listeners: the dialog keeps the next line
        DEBUG_INFO("dync", ok ? announceTables(text, version) : "error = " + text);
    });
    MakeHTTPRequest(Main("/v2/misc/get_dyn_tables"), PrintJson(body), true, answered);
}

void VGameNetwork::RequestVersionUpdate(Callback<bool, VJson::VersionUpdateContent> callback) {
    Ask(Main("/v2/account/check_version_update"), VJson::VersionUpdateRequest().WriteJson(), Style::Present, callback);
}
