// The ids under which messages travel on the socket; those of msgid.proto are others. It knows none before Setup, which
// nobody calls as long as the game connects no socket.
#pragma once
#include "engine/core/Dict.h"

namespace google::protobuf {
class Descriptor;
class Message;
}  // namespace google::protobuf

namespace Proto {
using MessageType = const google::protobuf::Descriptor*;  // Msg::LoginReq::descriptor(), message.GetDescriptor()
using MessageParser = const google::protobuf::Message*;   // its New() makes an empty one to read into

class ProtoDic {
public:
    static void Setup();
    static bool ContainProtoId(int protoId) { return _protoid2type.Has(protoId); }
    static bool ContainProtoType(MessageType type) { return _type2protoid.Has(type); }
    static MessageParser GetMessageParser(MessageType type) { return _parsers.Get(type); }
    // These raise an error for what is not registered.
    static MessageType GetProtoTypeByProtoId(int protoId) { return _protoid2type.At(protoId); }
    static int GetProtoIdByProtoType(MessageType type) { return _type2protoid.At(type); }

private:
    template <class Message> static void Register(int msgid);

    static inline bool _init = false;
    static inline Dict<MessageType, MessageParser> _parsers;
    static inline Dict<MessageType, int> _type2protoid;
    static inline Dict<int, MessageType> _protoid2type;
};
}  // namespace Proto
