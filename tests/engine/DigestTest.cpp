/*
 * Checks that bytes survive Base64 and back, that unfit Base64 gives no result, and that addresses
 * and 128-bit hashes can be read back from their texts.
 */
#include "engine/core/Digest.h"
#include "engine/core/Hash128.h"

TEST_F(Game, BytesComeBackFromTheirTexts) {
    for (std::string bytes : {"", "a", "ab", "abc", "\xff\x10 +"}) EXPECT_EQ(FromBase64(Base64(bytes)), bytes);
    for (const char* unfit : {"YWI", "A===", "=A=B", "YQ==YQ==", "Y?==", "===="})
        EXPECT_FALSE(FromBase64(unfit)) << unfit;
}

TEST_F(Game, TextsComeBackFromAddresses) {
    EXPECT_EQ(UrlDecode(UrlEncode("房间 5+1=100%")), "房间 5+1=100%");
    // A percent sign that two hex digits don't follow stays as written.
    EXPECT_EQ(UrlDecode("%41+%4g%"), "A %4g%");
}

TEST_F(Game, AHashIsWrittenInDigitsAndReadBack) {
    const char* digits = "900150983cd24fb0d6963f7d28e17f72";
    EXPECT_EQ(Hash128::Of("abc").Text(), digits);
    EXPECT_EQ(Hash128::Parse(digits), Hash128::Of("abc"));
}
