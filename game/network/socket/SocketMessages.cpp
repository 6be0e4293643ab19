#include <google/protobuf/message.h>

#include "game/network/VGameNetwork.h"
#include "game/network/socket/VByteBuffer.h"
#include "game/protocol/Messages.h"
#include "game/protocol/ProtoDic.h"

std::string VGameNetwork::SendMessage(const google::protobuf::Message& message) {
    const Proto::MessageType type = message.GetDescriptor();
    if (!Proto::ProtoDic::ContainProtoType(type)) {
        Log::Error("Wrong proto type! " + type->name());
        return {};
    }
    VByteBuffer buffer;
    buffer.WriteShort(static_cast<uint16_t>(Proto::ProtoDic::GetProtoIdByProtoType(type)));
    buffer.WriteBytes(Msg::WriteTo(message));
    return buffer.ToBytes();
}
