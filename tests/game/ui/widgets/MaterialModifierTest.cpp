/*
 * Checks that a modifier has its graphic drawn with a copy of the material, and that tags file
 * graphics under an id. DrawnMaterial gives that copy; gray scale goes into it at once, while mask
 * values wait until they are applied. The graphic's own material stays untouched, because other
 * graphics may share it.
 */
#include "game/ui/widgets/UIMaskableTag.h"
#include "game/ui/widgets/UIMaterialModifier.h"

TEST_F(Game, AMaterialModifierKeepsOneCopy) {
    auto image = Add<Image>();
    image->color = {1, 0, 0, 1};
    image->material = Material::Named("glow");
    image->material->Set("_Glow", 2.f);
    image->DrawnMaterial();  // it was drawn before the modifier came
    auto modifier = image->object->Add<UIMaterialModifier>();
    modifier->SetGrayScale(1);
    Shared<Material> copy = image->DrawnMaterial();
    EXPECT_EQ(copy->name, "glow modified");
    EXPECT_EQ(copy->Get<float>("_grayScale"), 1);
    EXPECT_EQ(copy->Get<float>("_Glow"), 2);
    EXPECT_EQ(copy->Get<Color>("_Color"), image->color);
    EXPECT_FALSE(image->material->values.Has("_grayScale")) << "others share it";
    modifier->SetGrayScale(0);
    // The default of -1 tells a stored 0 from a value that was never set.
    EXPECT_EQ(copy->Get<float>("_grayScale", -1), 0);

    // A new material is taken over into the same copy, so the pointer held above stays good. The
    // shader follows, and _Glow, which the former material had, must be gone.
    image->material = Material::Named("alpha");
    image->material->shader = "masked";
    EXPECT_EQ(image->DrawnMaterial(), copy);
    EXPECT_EQ(copy->shader, "masked");
    EXPECT_FALSE(copy->values.Has("_Glow"));

    Destroy(modifier);
    EXPECT_EQ(image->DrawnMaterial(), image->material);
}

TEST_F(Game, AMaterialModifierWritesWhatAMaskTellsIt) {
    auto text = Add<Text>();
    auto modifier = text->object->Add<UIMaterialModifier>();
    Shared<Material> copy = text->DrawnMaterial();  // without a material of its own
    // Reads the six switches as one string of digits; a value that isn't set would show as -1.
    auto switches = [&] {
        std::string all;
        for (auto name : {"_Enabled", "_ScreenSpaceUI", "_ClampHoriz", "_ClampVert", "_UseAlphaChannel", "_IsThisText"})
            all += ToText(copy->Get<float>(name, -1));
        return all;
    };
    EXPECT_EQ(switches(), "101100");
    EXPECT_EQ(copy->Get<float>("_ClampingBorder"), 0.1f);

    Matrix place = Matrix::Of({1, 2, 3}, {}, {1, 1, 1});
    auto alpha = Shared<Texture>::Make(1, 1, Texture::Pixels{0});
    // The six flags are given in the order in which switches reads them: 0, 1, 1, 0, 0, 1. They
    // are kept until ApplyMaterialProperties, so the string is still the old one before that call.
    modifier->SetMaskToMaskee(place, {1, 2, 3, 4}, 0.5f, false, true, true, false, false, true);
    modifier->UpdateAlphaTex(alpha);
    EXPECT_EQ(switches(), "101100");
    modifier->ApplyMaterialProperties();
    EXPECT_EQ(switches(), "011001");
    EXPECT_EQ(copy->Get<Matrix>("_WorldToMask"), place);
    EXPECT_EQ(copy->Get<Color>("_AlphaTex_ST"), (Color{1, 2, 3, 4}));
    EXPECT_EQ(copy->Get<Shared<Texture>>("_AlphaTex"), alpha);
}

TEST_F(Game, MaskableTagsFileTheirGraphics) {
    auto image = Add<Image>();
    auto tag = image->object->Add<UIMaskableTag>();
    auto filed = [](int id) { return UIMaskableTag::FindMaskableGraphic(id).value().Count(); };
    // A new tag files its graphic under id 0 without being told to.
    EXPECT_EQ(filed(0), 1);
    // An id of -1 takes the graphic out. The list for 0 remains and is empty, whereas -1 has no
    // list at all.
    tag->SetId(-1);
    EXPECT_FALSE(tag->IsRegister());
    EXPECT_EQ(filed(0), 0);
    EXPECT_FALSE(UIMaskableTag::FindMaskableGraphic(-1));

    tag->SetId(3);
    EXPECT_TRUE(tag->IsRegister());
    EXPECT_TRUE(UIMaskableTag::NeedRefresh(3));
    EXPECT_EQ(UIMaskableTag::FindMaskableGraphic(3).value()[0], Ref<Graphic>(image));
    // The same id again must not file the graphic twice, or an entry would be left once the tag is
    // destroyed. Neither step leaves a refresh pending.
    tag->SetId(3);
    Destroy(tag);
    EXPECT_FALSE(UIMaskableTag::NeedRefresh(3));
    EXPECT_EQ(filed(3), 0);
}
