/*
 * Supplies a graphic with its own copy of a base material and writes the gray scale, the mask's
 * data and the colour into it. Wake and Removed have the graphics rebuild their materials, and
 * GetModifiedMaterial makes or updates the copy. ApplyMaterialProperties writes all the stored
 * values at once, to the copy or to a given material.
 */
#include "game/ui/widgets/UIMaterialModifier.h"

TYPE_NAME(UIMaterialModifier, "UIMaterialModifier");

void UIMaterialModifier::Wake() {
    image = object->Get<Image>();
    text = object->Get<Text>();
    RebuildMaterials();
}

void UIMaterialModifier::Removed() {
    modifiedMaterial = nullptr;
    RebuildMaterials();
}

void UIMaterialModifier::RebuildMaterials() {
    for (const Ref<Graphic>& graphic : object->GetAll<Graphic>()) graphic->RebuildMaterial();
}

Shared<Material> UIMaterialModifier::GetModifiedMaterial(Shared<Material> baseMaterial) {
    if (!baseMaterial) baseMaterial = Material::Named("Default");
    // Shader and values are taken over only when the base is another one; the same base costs no
    // copying.
    if (baseMaterial != lastBaseMaterial) {
        lastBaseMaterial = baseMaterial;
        // A new base refills the same object, so whoever holds the copy need not fetch another.
        // Its name remains that of the first base.
        if (!modifiedMaterial) {
            modifiedMaterial = Shared<Material>::Make();
            modifiedMaterial->name = baseMaterial->name + " modified";
        }
        modifiedMaterial->shader = baseMaterial->shader;
        modifiedMaterial->values = baseMaterial->values;
    }
    // Comes after the copying, which would otherwise replace these values with those of the base.
    ApplyMaterialProperties();
    return modifiedMaterial;
}

void UIMaterialModifier::SetGrayScale(float amount) {
    _grayScale = amount;
    ApplyMaterialProperties();
}

void UIMaterialModifier::ApplyMaterialProperties(Shared<Material> target) {
    if (!target) target = modifiedMaterial;
    // Before the first GetModifiedMaterial there is no copy. The values wait in the fields and are
    // written once there is one.
    if (!target) return;
    // Switches go to the shader as numbers, 1 for on and 0 for off.
    auto setSwitch = [&](const char* property, bool on) { target->Set(property, on ? 1.f : 0.f); };
    target->Set("_WorldToMask", _masking.maskMatrix);
    target->Set("_AlphaTex", alphaTexture);
    target->Set("_AlphaTex_ST", _masking.tilingAndOffset);
    setSwitch("_IsThisText", _masking.isTextMaterial);
    setSwitch("_ClampHoriz", _masking.clampHorizontal);
    setSwitch("_ClampVert", _masking.clampVertical);
    setSwitch("_UseAlphaChannel", _masking.useAlphaChannel);
    setSwitch("_Enabled", _masking.maskingEnabled);
    target->Set("_ClampingBorder", _masking.clampingBorder);
    setSwitch("_ScreenSpaceUI", _masking.screenSpaceEnabled);
    target->Set("_grayScale", _grayScale);
    if (image) target->Set("_Color", image->color);
    // Written last, so with both a picture and a text the colour of the text wins.
    if (text) target->Set("_Color", text->color);
}

void UIMaterialModifier::SetMaskToMaskee(const Matrix& maskMatrix, Color tilingAndOffset, float clampingBorder,
                                         bool maskingEnabled, bool screenSpaceEnabled, bool clampHor, bool clampVert,
                                         bool useAlphaChannel, bool isTextMaterial) {
    // Filled by position: the order must be that of the fields in Masking, and two swapped
    // switches would still compile.
    _masking = {maskMatrix, tilingAndOffset, clampingBorder,  maskingEnabled, screenSpaceEnabled,
                clampHor,   clampVert,       useAlphaChannel, isTextMaterial};
}
