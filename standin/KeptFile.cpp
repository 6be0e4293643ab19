/*
 * Asks whether the file is missing only after the read has failed; other failures raise instead of
 * answering none.
 */
#include "standin/KeptFile.h"

#include "engine/io/Files.h"

std::optional<std::string> standin::ReadKeptFile(const std::string& path) {
    auto kept = Files::Read(path);
    if (!kept && !Files::IsMissing(path)) throw Error("cannot read " + path + "; nothing was changed");
    return kept;
}
