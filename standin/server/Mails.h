// The mail of the accounts. Another feature puts a letter into somebody's box:
//
//   PutMail(exchange, account, {{"type", "guild_help"}, ...});
#pragma once
#include "standin/server/Server.h"

namespace standin {
constexpr int64_t MAILS_KEPT_FOR = 30 * 86400;
void PutMail(Exchange& exchange, const std::string& account, const Json& content, int64_t lasts = MAILS_KEPT_FOR);
}  // namespace standin
