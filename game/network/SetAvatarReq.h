// A message of the socket protocol. NOT THERE YET: its encoding, and all the others.
#pragma once

namespace Msg {
struct SetAvatarReq {
    int id = 0;
};
}  // namespace Msg
