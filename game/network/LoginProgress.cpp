#include "game/network/LoginProgress.h"

static LoginStage stageAfter(LoginChange change, LoginStage stage) {
    using enum LoginStage;
    using enum LoginChange;
    static constexpr struct {
        LoginChange change;
        LoginStage from, to;
    } table[] = {
        {Begin, Offline, Connecting},     {Begin, Choosing, Connecting},    {Begin, Settling, Connecting},
        {Begin, Online, Connecting},      {Begin, Overtaken, Reconnecting}, {Begin, Refused, Renewing},

        {Switch, Offline, Switching},

        {Fail, Connecting, Offline},      {Fail, Switching, Offline},       {Fail, Reconnecting, Overtaken},
        {Fail, Renewing, Refused},

        {Refuse, Connecting, Refused},    {Refuse, Switching, Refused},     {Refuse, Reconnecting, Refused},
        {Refuse, Renewing, Refused},      {Refuse, Online, Refused},

        {Conflict, Connecting, Choosing}, {Conflict, Switching, Choosing},  {Conflict, Reconnecting, Choosing},
        {Conflict, Renewing, Choosing},   {Choose, Choosing, Settling},

        {Finish, Connecting, Online},     {Finish, Switching, Online},      {Finish, Settling, Online},
        {Finish, Reconnecting, Online},   {Finish, Renewing, Online},

        {Overtake, Offline, Overtaken},   {Overtake, Online, Overtaken},
    };
    if (change == Leave) return Offline;
    for (const auto& row : table)
        if (row.change == change && row.from == stage) return row.to;
    return stage;
}

void LoginProgress::Note(LoginChange change) {
    const LoginStage before = std::exchange(_stage, stageAfter(change, _stage));
    if (before == _stage) return;
    Log::Info("LoginProcedure >> {0}: {1}, then {2}", change, before, _stage);
    Changed(before, _stage);
}
