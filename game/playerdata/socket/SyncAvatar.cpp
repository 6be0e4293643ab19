// Apart from the rest of the logic, since the messages' headers are slow to compile.
#include "game/network/VGameNetwork.h"
#include "game/playerdata/VUserDataLogic.h"
#include "game/protocol/Messages.h"
#include "protocol/misc.pb.h"

void VUserDataLogic::On(GameEvents::UserSyncCurAvatar& e) {
    Msg::SetAvatarReq request;
    request.set_id(e.id);
    VGameNetwork::SendMessage(request);
}
