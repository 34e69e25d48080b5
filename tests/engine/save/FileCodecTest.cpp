/*
 * Checks that texts survive encoding and decoding, and that decode gives nullopt for damaged bytes
 * but an empty text for an empty file.
 */
#include <gtest/gtest.h>

#include "engine/save/FileCodec.h"
#include "engine/state/Configuration.h"

TEST(FileCodec, EveryTextComesBack) {
    for (const std::string text : {"", "Spanish;1;true", "señor ° Русский \xF0\x9F\x90\x96", "\r\n\t\x1b"}) {
        const std::string bytes = *FileCodec::encode(text);
        EXPECT_EQ(bytes.empty(), text.empty());
        EXPECT_EQ(FileCodec::decode(bytes), text);
    }
    const std::string large(200'000, 'a');
    EXPECT_EQ(FileCodec::decode(*FileCodec::encode(large)), large);
}

// Characters of value zero let the key show through. With a key ABC, five of them give CABCA:
// position 0 takes the last character, position 1 the first, and so on round.
TEST(FileCodec, TheKeyStartsWithItsLastCharacter) {
    const std::string key(configuration::scramblerKey);
    EXPECT_EQ(FileCodec::ScrambleText(std::string(key.size() + 2, '\0')), key.back() + key + key.front());
}

TEST(FileCodec, DamagedFilesAreToldFromEmptyOnes) {
    const std::string bytes = *FileCodec::encode("a saved game that is long enough to be cut");
    EXPECT_EQ(FileCodec::decode(bytes.substr(0, bytes.size() - 1)), std::nullopt);
    EXPECT_EQ(FileCodec::decode(bytes + "x"), std::nullopt);
    EXPECT_EQ(FileCodec::decode("plain text"), std::nullopt);
    std::string changed = bytes;
    // One changed bit leaves the length as it was, so the content itself has to be checked.
    changed[bytes.size() / 2] ^= 1;
    EXPECT_EQ(FileCodec::decode(changed), std::nullopt);
    EXPECT_EQ(FileCodec::decode(""), "");
}
