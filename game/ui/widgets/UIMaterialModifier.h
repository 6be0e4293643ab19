#pragma once

// Gives the picture or text beside it a copy of its material, with a gray scale and what a mask wants to know.
class UIMaterialModifier : public Component, public MaterialModifier {
public:
    Shared<Material> GetModifiedMaterial(Shared<Material> baseMaterial) override;  // always the same copy

    float GrayScale() const { return _grayScale; }
    void SetGrayScale(float amount);                                  // 1 takes the colours away
    void ApplyMaterialProperties(Shared<Material> target = nullptr);  // none: the copy

    // SetMaskToMaskee and UpdateAlphaTex show when the properties are next applied.
    void SetMaskToMaskee(const Matrix& maskMatrix, Color tilingAndOffset, float clampingBorder, bool maskingEnabled,
                         bool screenSpaceEnabled, bool clampHor, bool clampVert, bool useAlphaChannel,
                         bool isTextMaterial);
    void UpdateAlphaTex(Shared<Texture> texture) { alphaTexture = std::move(texture); }

private:
    struct Masking {
        Matrix maskMatrix{{}, {}, {}, {}};
        Color tilingAndOffset{0, 0, 0, 0};
        float clampingBorder = 0.1f;
        bool maskingEnabled = true, screenSpaceEnabled = false;
        bool clampHorizontal = true, clampVertical = true;
        bool useAlphaChannel = false, isTextMaterial = false;
    };
    void Wake() override;
    void Removed() override;
    void RebuildMaterials();

    Masking _masking;
    Shared<Texture> alphaTexture;
    Shared<Material> modifiedMaterial, lastBaseMaterial;
    Ref<Image> image;
    Ref<Text> text;
    PROP(float, _grayScale) = 0;
};
