// Apart from the rest of the logic, since the messages' headers are slow to compile. As long as no socket is connected,
// the request goes nowhere.
#include "game/network/VGameNetwork.h"
#include "game/playerdata/VUserDataLogic.h"
#include "game/protocol/Messages.h"
#include "protocol/misc.pb.h"

void VUserDataLogic::On(GameEvents::UserSyncCurAvatar& e) {
    Msg::SetAvatarReq request;
    request.set_id(e.id);
    VGameNetwork::SendMessage(request);
}
