// Where the login stands: one stage, and the table of its changes. Whoever has to know whether the save goes to the
// cloud, whether the player still chooses between two saves, or whether another device has overtaken this one asks
// here.
#pragma once

NAMED_ENUM(LoginStage,
           Offline,       // on the local save
           Connecting,    // a login is on its way
           Switching,     // a login to another account, for which a sign-in dialog waits
           Choosing,      // the saves conflict, and the player has not chosen yet
           Settling,      // the save that the player has chosen is taken over
           Online,        // the save goes to the cloud
           Overtaken,     // another device has saved meanwhile
           Reconnecting,  // an overtaken player has asked for a new login
           Refused,       // the server no longer knows the session
           Renewing)      // a refused player logs in with new proof of who he is

NAMED_ENUM(LoginChange, Begin, Switch, Fail, Refuse, Conflict, Choose, Finish, Overtake, Leave)

class LoginProgress {
public:
    LoginStage Stage() const { return _stage; }
    bool IsOnline() const { return _stage == LoginStage::Online; }
    bool IsRefused() const { return _stage == LoginStage::Refused; }  // he has to prove again who he is
    bool IsChoosing() const { return _stage == LoginStage::Choosing || _stage == LoginStage::Settling; }
    bool IsOvertaken() const { return _stage == LoginStage::Overtaken || _stage == LoginStage::Reconnecting; }

    void Note(LoginChange change);           // a change that has no place in the present stage does nothing
    Signal<LoginStage, LoginStage> Changed;  // from, to

private:
    LoginStage _stage = LoginStage::Offline;
};
