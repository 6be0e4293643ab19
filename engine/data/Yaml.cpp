#include "engine/data/Yaml.h"

#include <yaml.h>

#include "engine/core/Error.h"
#include "engine/core/Format.h"

namespace {
class Reader {
public:
    explicit Reader(const std::string& text) {
        yaml_parser_initialize(&parser_);
        yaml_parser_set_input_string(&parser_, reinterpret_cast<const unsigned char*>(text.data()), text.size());
    }
    ~Reader() {
        yaml_event_delete(&event_);
        yaml_parser_delete(&parser_);
    }
    Reader(const Reader&) = delete;

    Yaml ReadAll() {
        next();  // the start of the stream
        next();
        if (event_.type == YAML_STREAM_END_EVENT) return {};
        next();
        Yaml all = node();
        next();
        next();
        if (event_.type != YAML_STREAM_END_EVENT) fail("there is something behind the end");
        return all;
    }

private:
    void next() {
        yaml_event_delete(&event_);
        if (yaml_parser_parse(&parser_, &event_)) return;
        std::string why = Format("{0}: {1}", parser_.problem_mark.line + 1, parser_.problem);
        if (parser_.context) why += Format(", {0} from line {1}", parser_.context, parser_.context_mark.line + 1);
        throw Error(why);
    }

    Yaml node() {
        Yaml node;
        node.line = line();
        switch (event_.type) {
            case YAML_SCALAR_EVENT: readText(node); break;
            case YAML_SEQUENCE_START_EVENT:
                node.kind = Yaml::List;
                for (next(); event_.type != YAML_SEQUENCE_END_EVENT; next()) node.items.push_back(this->node());
                break;
            case YAML_MAPPING_START_EVENT:
                node.kind = Yaml::Map;
                for (next(); event_.type != YAML_MAPPING_END_EVENT; next()) {
                    Yaml key = this->node();
                    next();
                    node.pairs.push_back({std::move(key), this->node()});
                }
                break;
            default: fail("names of nodes (&, *) are not known here");
        }
        return node;
    }

    void readText(Yaml& node) {
        const auto& scalar = event_.data.scalar;
        node.text.assign(reinterpret_cast<const char*>(scalar.value), scalar.length);
        const bool isQuoted = scalar.style != YAML_PLAIN_SCALAR_STYLE;
        const bool isNothing = node.text.empty() || node.text == "null" || node.text == "~";
        node.kind = isQuoted ? Yaml::Quoted : isNothing ? Yaml::Nothing : Yaml::Plain;
    }

    int line() const { return static_cast<int>(event_.start_mark.line) + 1; }
    [[noreturn]] void fail(const char* why) const { throw Error(Format("{0}: {1}", line(), why)); }

    yaml_parser_t parser_{};
    yaml_event_t event_{};
};
}  // namespace

Yaml Yaml::Read(const std::string& text) { return Reader(text).ReadAll(); }
