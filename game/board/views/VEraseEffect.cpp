/*
 * Creates effects from templates and dresses them by a table of names. Make looks up the entry,
 * creates the template, adds the component and hands the entry to Dress, which sets sprites and
 * sizes and tints last. Tint can be called again later to recolour a living effect. The cell flash
 * works apart from this: one tween drives the alpha of its light, and Flash and Hint replace each
 * other.
 */
#include "game/board/views/VEraseEffect.h"

#include "engine/data/Json.h"
#include "engine/motion/ParticleSystem.h"
#include "engine/view/SpriteRenderer.h"
#include "engine/view/Theme.h"
#include "game/board/VEraseElementPool.h"
#include "game/match3/model/VEraseDefine.h"
#include "game/resources/VResourceManager.h"

namespace VMatch3 {
TYPE_NAME(VEraseCellFlash, "VEraseCellFlash");

static const Json& Table() {
    // Parsed at the first use and then kept, so the references to entries that Make takes from it
    // stay valid.
    static const Json table = ParseJson(Resources::Text("Match3/Effects/names").value_or(""));
    return table;
}

List<std::string> VEraseEffect::Names() {
    List<std::string> names;
    for (auto& [name, entry] : Table().items()) names.push_back(name);
    return names;
}

Ref<SceneObject> VEraseEffect::Make(const std::string& name, const Ref<SceneObject>& parent) {
    const Json& entry = ChildOf(Table(), name.c_str());
    auto fx =
        VResourceManager::CreateSync<SceneObject>(VEraseElementPool::FX_PATH + TextOf(entry, "look", name), parent);
    if (!fx) return nullptr;
    fx->name = name;
    fx->Add<VEraseEffect>()->Dress(entry);
    return fx;
}

void VEraseEffect::Dress(const Json& entry) {
    const std::string subject = TextOf(entry, "sprite"), color = TextOf(entry, "color");
    const auto size = static_cast<float>(NumberOf(entry, "size", 1));
    auto isSubject = [&](const Component& part) {
        return !subject.empty() && part.object->name.starts_with("subject");
    };
    for (auto& picture : object->GetBelow<SpriteRenderer>(true)) {
        if (isSubject(*picture)) picture->sprite = subject;
        picture->size = picture->size * size;
    }
    for (auto& particles : object->GetBelow<ParticleSystem>(true)) {
        if (isSubject(*particles)) particles->sprite = subject;
        // Particles grow by the root of the size but fly faster by all of it. At size 4, pictures
        // are 4 times as large, particles twice as large and 4 times as fast.
        particles->size *= std::sqrt(size);
        particles->speed *= size;
    }
    if (!color.empty()) Tint(color);
}

void VEraseEffect::Tint(const std::string& themeColor) {
    const Color color = Theme::Colors(themeColor).top;
    // Each part keeps its own alpha, so a translucent one stays translucent.
    for (auto& part : object->GetBelow<Renderer>(true))
        if (part->object->name.ends_with("Tinted")) part->color = color.WithAlpha(part->color.a);
}

void VEraseEffect::TintAsPiece(int color) {
    const bool isColor = color >= 1 && color <= static_cast<int>(VEraseDefine::colorDesc.size());
    Tint(isColor ? std::string("piece_") + VEraseDefine::GetColorDesc(color) : "buy");
}

// ---- the light on a cell ----
void VEraseCellFlash::Wake() {
    _light = object->Get<Renderer>();
    _light->order = 60;
    _light->color.a = alphaStart;
}

void VEraseCellFlash::Darken() {
    // Without this, an earlier tween would go on writing the same alpha as the next one.
    _tween.Kill();
    _light->color.a = 0;
}

void VEraseCellFlash::Flash() {
    Darken();
    _tween = Tween::Alpha(_light, alphaStart, flashTime).Ease(Ease::OutFlash, 2);
    // Leaves the light dark, wherever the ease ends.
    _tween.Then(this, [this] { _light->color.a = 0; });
}

void VEraseCellFlash::Hint(float duration) {
    Darken();
    // A hint of 1 second rises to 0.65 in the first half and is dark again at the end.
    _tween = Sequence()
                 .Append(Tween::Alpha(_light, 0.65f, duration / 2).Ease(Ease::OutSine))
                 .Append(Tween::Alpha(_light, 0, duration / 2).Ease(Ease::InSine));
}
}  // namespace VMatch3
