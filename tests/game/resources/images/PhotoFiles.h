// A folder of content that holds photos.
#pragma once
#include "engine/io/Files.h"
#include "engine/io/Resources.h"

inline std::string AnyPhoto() { return *Files::Read("node_modules/@lobehub/fluent-emoji-3d/assets/1f34e.webp"); }

inline void UseContentWithPhotos(const std::string& folder, const List<std::string>& names) {
    for (const std::string& name : names) Files::Write(folder + "/" + name + ".webp", AnyPhoto());
    Resources::SetFolder(folder);
}
