#include "game/network/socket/VByteBuffer.h"

#include <bit>

void VByteBuffer::WriteFloat(float value) { writeLowestFirst(__builtin_bswap32(std::bit_cast<uint32_t>(value)), 4); }
void VByteBuffer::WriteDouble(double value) { writeLowestFirst(__builtin_bswap64(std::bit_cast<uint64_t>(value)), 8); }
float VByteBuffer::ReadFloat() { return std::bit_cast<float>(__builtin_bswap32(static_cast<uint32_t>(ReadInt()))); }
double VByteBuffer::ReadDouble() { return std::bit_cast<double>(__builtin_bswap64(readLowestFirst(8))); }

void VByteBuffer::WriteString(std::string_view text) {
    if (text.size() > UINT16_MAX) throw Error("VByteBuffer: a text is too long for its count");
    WriteShort(static_cast<uint16_t>(text.size()));
    WriteBytes(text);
}

void VByteBuffer::WriteBytes(std::string_view bytes) {
    if (_isClosed || _isForReading) throw Error("VByteBuffer: not open for writing");
    _bytes += bytes;
}

std::string VByteBuffer::ReadBytes(int length) {
    if (_isClosed || !_isForReading) throw Error("VByteBuffer: not open for reading");
    if (length < 0) throw Error("VByteBuffer: a count below 0");
    std::string bytes = _bytes.substr(_position, static_cast<size_t>(length));
    _position += bytes.size();
    return bytes;
}

std::string VByteBuffer::ToBytes() const {
    if (_isClosed) throw Error("VByteBuffer: closed");
    return _bytes;
}

void VByteBuffer::Close() {
    _bytes.clear();
    _isClosed = true;
}

void VByteBuffer::writeLowestFirst(uint64_t value, int count) {
    std::string bytes;
    for (int i = 0; i < count; ++i) bytes += static_cast<char>(value >> 8 * i);
    WriteBytes(bytes);
}

uint64_t VByteBuffer::readLowestFirst(int count) {
    const std::string bytes = ReadBytes(count);
    if (std::ssize(bytes) < count) throw Error("VByteBuffer: read past the end");
    uint64_t value = 0;
    for (size_t i = 0; i < bytes.size(); ++i) value |= uint64_t{static_cast<uint8_t>(bytes[i])} << 8 * i;
    return value;
}
