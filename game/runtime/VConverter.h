// Numbers and texts as bytes, in the device's order; and sizes on screen as centimetres and inches.
// The game only reads ScreenDpi yet.
#pragma once
#include <bit>
#include <cstring>

// Turns numbers into the bytes they have in memory and back, and pixels into inches or
// centimetres. The number getters go through read, which checks the range before it copies, and
// the conversions of sizes go through dpi, which throws until ScreenDpi is above 0. Bytes are
// never swapped, so data from a device of the other byte order reads wrongly.
class VConverter {
public:
    static constexpr bool IsLittleEndian = std::endian::native == std::endian::little;

    template <class T>
        requires std::is_arithmetic_v<T>
    static std::string GetBytes(T value) {
        // Built from pointer and length, so zero bytes inside the number are kept: the int32_t 1
        // gives four bytes, 01 00 00 00 on a little-endian device.
        return {reinterpret_cast<const char*>(&value), sizeof value};
    }
    // The bytes alone, with no length before them; whoever joins several values has to know where
    // each ends.
    static std::string GetBytes(const std::string& value) { return value; }

    static int32_t GetInt32(std::string_view value, size_t startIndex = 0) { return read<int32_t>(value, startIndex); }
    static int64_t GetInt64(std::string_view value, size_t startIndex = 0) { return read<int64_t>(value, startIndex); }
    static double GetDouble(std::string_view value, size_t startIndex = 0) { return read<double>(value, startIndex); }
    // Bytes that are no text become replacement characters.
    static std::string GetString(std::string_view value) { return Utf8(Characters(value)); }

    static constexpr float InchesToCentimeters = 2.54f, CentimetersToInches = 0.3937008f;
    static inline float ScreenDpi = 0;  // 0: nobody has told it
    static float GetPixelsFromInches(float inches) { return dpi() * inches; }
    // At 300 dpi, 600 pixels are 600 * 2.54 / 300 = 5.08 centimetres.
    static float GetCentimetersFromPixels(float pixels) { return pixels * InchesToCentimeters / dpi(); }
    static float GetPixelsFromCentimeters(float centimeters) { return centimeters * CentimetersToInches * dpi(); }

    // ---- nobody calls these yet ----
    static bool GetBoolean(std::string_view value, size_t startIndex = 0) { return read<char>(value, startIndex) != 0; }
    static char16_t GetChar(std::string_view value, size_t startIndex = 0) { return read<char16_t>(value, startIndex); }
    static int16_t GetInt16(std::string_view value, size_t startIndex = 0) { return read<int16_t>(value, startIndex); }
    static uint16_t GetUInt16(std::string_view value, size_t startIndex = 0) {
        return read<uint16_t>(value, startIndex);
    }
    static uint32_t GetUInt32(std::string_view value, size_t startIndex = 0) {
        return read<uint32_t>(value, startIndex);
    }
    static uint64_t GetUInt64(std::string_view value, size_t startIndex = 0) {
        return read<uint64_t>(value, startIndex);
    }
    static float GetSingle(std::string_view value, size_t startIndex = 0) { return read<float>(value, startIndex); }
    static float GetInchesFromPixels(float pixels) { return pixels / dpi(); }

private:
    template <class T> static T read(std::string_view bytes, size_t at) {
        // The first test has to come first: the sizes are unsigned, so with a start beyond the end
        // the subtraction would wrap to a huge number and pass. With 10 bytes, an int32_t at 6
        // fits exactly; at 7 only 3 bytes are left, and the error names 11 as the end it needed.
        if (at > bytes.size() || bytes.size() - at < sizeof(T)) engine::throwIndex(at + sizeof(T), bytes.size());
        T value;
        // Copies instead of casting the pointer, because the start may be at an address that is
        // not aligned for T.
        std::memcpy(&value, bytes.data() + at, sizeof value);
        return value;
    }
    static float dpi() {
        if (ScreenDpi <= 0) throw Error("You must set screen DPI first.");
        return ScreenDpi;
    }
};
