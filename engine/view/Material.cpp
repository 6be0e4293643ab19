#include "engine/view/Material.h"

#include "engine/data/Codec.h"

template <> const engine::Codec& engine::codec<Shared<Material>>() {
    constexpr auto writeNothing = [](const void*, JsonWriter&, JsonStyle) { return false; };
    constexpr auto readName = [](void* material, const Json& from, JsonStyle style) {
        std::string name;
        read(name, from, style);
        *static_cast<Shared<Material>*>(material) = Material::Named(name);
    };
    static constexpr Codec codec{writeNothing, readName};
    return codec;
}

Shared<Material> Material::Named(const std::string& name) {
    static Dict<std::string, Shared<Material>> all;
    Shared<Material>& m = all[name];
    if (!m) {
        m = Shared<Material>::Make();
        m->name = name;
    }
    return m;
}
