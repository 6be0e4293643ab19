// The classes of the socket's messages are generated from the .proto files: #include "protocol/misc.pb.h".
// Here is what our peers expect otherwise than the library does it: -0.0 is no value, and unknown fields are not kept.
#pragma once
#include <string>
#include <string_view>

namespace google::protobuf {
class Message;
}
namespace msg {}

namespace Msg {
using namespace ::msg;
using Message = google::protobuf::Message;

std::string WriteTo(const Message& message);
int CalculateSize(const Message& message);

void MergeFrom(Message& into, const Message& other);
void MergeFrom(Message& into, std::string_view bytes);  // raises an Error; what was read until then stays
template <class Class> Class Parse(std::string_view bytes) {
    Class message;
    MergeFrom(message, bytes);
    return message;
}

bool Equals(const Message& one, const Message& other);
int32_t GetHashCode(const Message& message);
std::string ToString(const Message& message);  // for the log
}  // namespace Msg
