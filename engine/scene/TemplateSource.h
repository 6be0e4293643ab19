// Templates as people write them:  {kind: name, key: value, flag}: [children]
#pragma once
#include <map>

#include "engine/core/List.h"
#include "engine/data/Json.h"

namespace engine {
struct TemplateSource {
    struct Key {
        Json value;
        std::string file;  // that wrote it: a name that is handed to a piece stays the caller's
    };
    using Keys = std::map<std::string, Key>;

    std::string kind, file;
    std::string at;  // "Dialogs/Shop.yaml:12"
    Keys keys;       // with "name"
    List<TemplateSource> children;

    static const TemplateSource* RootOf(const std::string& file);  // none when the file has none
    static bool Exists(const std::string& file);
    static void Define(const std::string& file, std::string yaml);
    static void Forget(const std::string& file);     // it is read again when somebody asks once more
    static size_t Version(const std::string& file);  // another one when its text is another

    [[noreturn]] void Fail(const std::string& why) const;
    bool Has(const std::string& key) const { return keys.contains(key); }
    Json Take(const std::string& key);  // null when it has none
    std::string TakeText(const std::string& key);

    // One step towards a plain kind: the body of the piece that it calls, or of the file that it is like.
    void BecomePiece();
    void BecomeLike(const std::string& other);

private:
    void become(TemplateSource body);
};

Json JsonWithRoomFor(size_t keys);  // an object copies all that is in it whenever it grows
}  // namespace engine
