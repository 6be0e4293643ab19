#pragma once
#include <variant>

#include "engine/core/Dict.h"
#include "engine/core/Matrix.h"
#include "engine/data/CodecFwd.h"
#include "engine/view/Texture.h"

// Named properties for whoever draws with it. Drawing itself knows "_grayScale" (1 takes the colours away),
// "_TintColor" and "_MaskArea" (left, bottom, right and top of what is shown, in the object's own space). Images
// show "_MainTex" in place of their sprite.
class Material {
public:
    using Value = std::variant<float, Color, Matrix, Shared<Texture>>;  // a Color is any four numbers

    static Shared<Material> Named(const std::string& name);  // the one that all get who ask for this name

    static constexpr const char* Glowing = "Glowing";  // a shader: a tint of one half changes nothing, more brightens
    std::string name, shader;
    Dict<std::string, Value> values;

    void Set(const std::string& property, Value v) { values[property] = std::move(v); }
    template <class T> T Get(const std::string& property, T otherwise = {}) const {
        const T* t = std::get_if<T>(values.Find(property).get());
        return t ? *t : otherwise;
    }
};
template <> const engine::Codec& engine::codec<Shared<Material>>();  // by name

// A component that has a say in the material of the renderer beside it. It calls the renderer's RebuildMaterial when it
// comes or changes its mind.
class MaterialModifier {
public:
    virtual ~MaterialModifier() = default;
    virtual Shared<Material> GetModifiedMaterial(Shared<Material> base) = 0;
};
