// Values as the socket carries them: whole numbers with their lowest byte first, fractions with their highest.
#pragma once
#include <string>

class VByteBuffer {
public:
    VByteBuffer() = default;  // for writing
    // For reading these bytes; without any it is for writing.
    explicit VByteBuffer(std::string data) : _bytes(std::move(data)), _isForReading(!_bytes.empty()) {}

    void WriteShort(uint16_t value) { writeLowestFirst(value, 2); }
    void WriteInt(int32_t value) { writeLowestFirst(static_cast<uint32_t>(value), 4); }
    void WriteFloat(float value);
    void WriteDouble(double value);
    void WriteString(std::string_view text);  // after its count; an error when that cannot hold it
    void WriteBytes(std::string_view bytes);  // without a count

    // Past the end a number raises an error; a text or bytes are cut there.
    uint8_t ReadByte() { return static_cast<uint8_t>(readLowestFirst(1)); }
    uint16_t ReadShort() { return static_cast<uint16_t>(readLowestFirst(2)); }
    int32_t ReadInt() { return static_cast<int32_t>(readLowestFirst(4)); }
    float ReadFloat();
    double ReadDouble();
    std::string ReadString() { return ReadBytes(ReadShort()); }
    std::string ReadBytes() { return ReadBytes(ReadInt()); }
    std::string ReadBytes(int length);

    std::string ToBytes() const;
    void Flush() {}  // nothing is held back
    void Close();

    // ---- nobody calls these yet ----
    void WriteByte(uint8_t value) { writeLowestFirst(value, 1); }
    void WriteLong(int64_t value) { writeLowestFirst(static_cast<uint64_t>(value), 8); }
    int64_t ReadLong() { return static_cast<int64_t>(readLowestFirst(8)); }

private:
    void writeLowestFirst(uint64_t value, int count);
    uint64_t readLowestFirst(int count);

    std::string _bytes;
    size_t _position = 0;
    bool _isForReading = false, _isClosed = false;
};
