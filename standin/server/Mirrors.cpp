#include "standin/server/Mirrors.h"

#include "engine/core/Number.h"
#include "engine/core/Text.h"
#include "engine/io/Files.h"
#include "engine/io/Resources.h"
#include "game/resources/VOTAConfig.h"
#include "standin/server/Server.h"

namespace standin {
static constexpr std::string_view root = "/home/ota/";

static std::string pathOf(int version, const std::string& name) {
    return Format("{0}/{1}/{2}", version, VOTAConfig::OTAServerUrlPlatform, name);
}

Mirrors::Mirrors() : version(VOTAConfig::OTAVersion), _shippedContent(Resources::Folder()) {}

void Mirrors::Publish(int newVersion, const NamedFiles& files) {
    version = newVersion;
    for (const auto& [name, content] : files) Replace(newVersion, name, content);
}

void Mirrors::Replace(int ofVersion, const std::string& name, std::string content) {
    _published[pathOf(ofVersion, name)] = std::move(content);
}

bool Mirrors::IsOne(const std::string& host) { return Split(host, '-')[0] == NameOf(Service::content); }

std::optional<std::string> Mirrors::Find(const std::string& path) const {
    if (auto published = _published.Find(path)) return *published;
    int ofVersion = 0;
    if (!TryParse(path.substr(0, path.find('/')), ofVersion) || !Has(ofVersion)) return {};
    const std::string folder = pathOf(ofVersion, "");
    if (!path.starts_with(folder) || !Files::StaysInside(path)) return {};
    return FindShipped(path.substr(folder.size()));
}

bool Mirrors::Has(int ofVersion) const {
    return ofVersion == VOTAConfig::OTAVersion || ofVersion == version || _published.Has(pathOf(ofVersion, "list"));
}

std::optional<std::string> Mirrors::FindShipped(const std::string& name) const {
    for (const char* folder : {"/ota/", "/Server/ota/"})  // what ships with the app, and what has to be downloaded
        if (auto content = Files::Read(_shippedContent + folder + name)) return content;
    return {};
}

// "bytes=100-" or "bytes=100-199", with both ends.
static Reply partOf(const std::string& content, std::string_view range) {
    const List<std::string> ends = Split(std::string(range.substr(range.find('=') + 1)), '-');
    const int64_t size = std::ssize(content);
    int64_t first = 0, last = size - 1;
    if (!TryParse(ends[0], first) || first < 0 || first >= size) return {416, "", ""};
    if (ends.Count() > 1 && !ends[1].empty()) TryParse(ends[1], last);
    return {206, content.substr(static_cast<size_t>(first), static_cast<size_t>(std::max(first, last) - first + 1)),
            ""};
}

Reply Mirrors::Answer(const Request& request) const {
    auto content = request.path.starts_with(root) ? Find(request.path.substr(root.size())) : std::nullopt;
    if (!content) return {404, "<html><body>404 Not Found</body></html>", ""};
    return request.range.empty() ? Reply{200, std::move(*content), ""} : partOf(*content, request.range);
}
}  // namespace standin
