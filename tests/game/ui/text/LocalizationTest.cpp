/*
 * Checks that texts, fonts, pictures and child objects follow the current language, and how
 * players' texts, effect texts and the typewriter are shown. The fixture fills a small string
 * table and registers languages; a test then adds files or sets bundle states and switches the
 * language on the manager, which labels and images follow. Fonts and pictures are compared after
 * the language has been set anew, so a file or a bundle state has to be in place before that call.
 */
#include <filesystem>

#include "engine/io/Files.h"
#include "engine/motion/Skeleton.h"
#include "engine/view/Device.h"
#include "engine/view/Literal.h"
#include "engine/view/Pictures.h"
#include "game/ui/VLocalizationManager.h"
#include "game/ui/text/PlayersText.h"
#include "game/ui/text/VEffectText.h"
#include "game/ui/text/VLocalizationGraphicsSkeleton.h"
#include "game/ui/text/VLocalizationImage.h"
#include "game/ui/text/VLocalizationImageRoot.h"
#include "game/ui/text/VLocalizeLabel.h"
#include "game/ui/text/WriteTextEffect.h"
#include "tests/game/playerdata/Player.h"
#include "tests/game/resources/Bundles.h"

namespace {
// The table has no column for English, so here the rows' names are that.
struct Localization : Player {
    Ref<VLocalizationManager> texts = VLocalizationManager::Instance();

    Localization() {
        Theme::Text("body");  // read before tests bring their own content
        // A row holds its id, its name, a column left blank here and the Chinese text, parted by
        // tabs. TID_DAYS thus gives "{0} days" in English and "{0}天" in Chinese.
        VTableManager::LoadOneTable("string",
                                    "TID_SHOP\tShop\t\t商店\n"
                                    "TID_DAYS\t{0} days\t\t{0}天\n"
                                    "TID_PAIR\t\t\t{0}和{1}\n"
                                    "TID_ONLY\t\t\t{0}\n"
                                    "TID_LINES\t\t\t上\\n下\n"
                                    "TID_HELLO\t\t\t你好，{_player_name}\n"
                                    "TID_SAME\t\t\tTID_SHOP\n"
                                    "TID_EMPTY\t\t\t\n");
        texts->AddLanguage("EN", VTableString::ID_NAME);
        // The false leaves JP registered but not supported, so that a test can ask for it and get
        // CHS instead.
        texts->AddLanguage("JP", VTableString::ID_NAME, false);
        texts->Init();
    }
    // The file is written before the folder is set, so Resources gets the folder with the new file
    // already in it.
    void Ship(const std::string& path, const std::string& data) {
        Files::Write(dataFolder + "/" + path, data);
        Resources::SetFolder(dataFolder);
    }
    // The path is relative, so the tests have to run from the folder that holds node_modules.
    static std::string Photo() { return *Files::Read("node_modules/@lobehub/fluent-emoji-3d/assets/1f34e.webp"); }
};
}  // namespace

TEST_F(Localization, TranslatesOrShowsWhatItCan) {
    EXPECT_EQ(texts->Translate("TID_SHOP"), "商店");
    // The table holds a backslash and an n, two characters, which become one real line break.
    EXPECT_EQ(texts->Translate("TID_LINES"), "上\n下");
    // An empty cell counts as no translation, and the id is shown in its place.
    EXPECT_EQ(texts->Translate("TID_EMPTY"), "TID_EMPTY");
    EXPECT_EQ(texts->Translate("nobody wrote this"), "nobody wrote this");
    EXPECT_EQ(texts->Translate("TID_PAIR", 1.5f, "猫"), "1.5和猫");
    // With fewer values than places the pattern stays whole: {0} isn't filled either.
    EXPECT_EQ(texts->Translate("TID_PAIR", 1), "{0}和{1}");
    // Here "{0}" filled with "" leaves nothing to show, so the id comes back as it does for an
    // empty cell.
    EXPECT_EQ(texts->Translate("TID_ONLY", ""), "TID_ONLY");
    EXPECT_EQ(texts->FormatInt(1234567), "1234567");
    EXPECT_EQ(texts->FormatInt(2.6f), "3");
    EXPECT_EQ(texts->FormatDecimal(2.5f), "2.50");
}

// The event carries the language that was really taken, not the one asked for: JP, which is
// unsupported, and XX, which is unknown, are both told as CHS. Asking for EN a second time is told
// again.
TEST_F(Localization, ChangesToWhatIsSupportedAndAlwaysTells) {
    std::string heard;
    texts->LanguangeChangeEvent += loose([&](const std::string& code) { heard += code + " "; });
    struct {
        const char *asked, *shop, *culture, *bundle;
    } cases[] = {{"EN", "Shop", "en", "localize_en"},
                 {"EN", "Shop", "en", "localize_en"},
                 {"JP", "商店", "zh-CN", "localize_chs"},
                 {"XX", "商店", "zh-CN", "localize_chs"}};
    for (auto& c : cases) {
        // Puts the bundle back to a state in which it isn't loaded, so that the load seen below
        // belongs to this round.
        Bundles::Set(c.bundle, VResourceStatus::BundleUnuse);
        texts->SetCurrentLang(c.asked);
        EXPECT_EQ(texts->Translate("TID_SHOP"), c.shop) << c.asked;
        EXPECT_EQ(texts->CurrentCulture(), c.culture) << c.asked;
        World::Run(0.1);
        EXPECT_TRUE(Bundles::IsLoaded(c.bundle)) << c.asked;
    }
    EXPECT_EQ(heard, "EN EN CHS CHS ");
}

TEST_F(Localization, OnlyAnExactZeroSwitchesALanguageOff) {
    for (auto [cell, supported] : {std::pair{"0", false}, {"00", true}, {"", true}}) {
        // The value stands in the Chinese column, so it speaks for CHS alone. Init has to run
        // again after the table is loaded for the new value to count.
        VTableManager::LoadOneTable("string", Format("TID_LANGUAGE_AVAILABLE\t\t\t{0}\n", cell));
        texts->Init();
        EXPECT_EQ(texts->IsLanguageSupported("CHS"), supported) << cell;
        texts->SetCurrentLang("CHS");
        // CHS becomes current even where its cell says "0"; it is also what other unsupported
        // codes end at.
        EXPECT_EQ(texts->CurrentLang(), "CHS");
    }
}

TEST_F(Localization, LoadsALanguageOnceItIsDownloaded) {
    for (const char* bundle : {"localize_en", "localize_de", "room_1"})
        Bundles::Set(bundle, VResourceStatus::BundleUnuse);
    // Three reports, of which one may lead to a load: localize_en is still being fetched, and
    // room_1 is done but isn't a language.
    Bundles::Report("localize_en", VTaskStatus::Doing);
    Bundles::Report("room_1", VTaskStatus::Done);
    Bundles::Report("localize_de", VTaskStatus::Done);
    World::Run(0.1);
    EXPECT_TRUE(Bundles::IsLoaded("localize_de"));
    EXPECT_FALSE(Bundles::IsLoaded("localize_en") || Bundles::IsLoaded("room_1"));

    // CHS counts as loaded although its bundle still waits for its download, and so does FR, for
    // which no bundle was set up. EN has a bundle that isn't loaded, so it is the one that fails.
    // Codes are taken in either case.
    Bundles::Set("localize_chs", VResourceStatus::DownloadWait);
    EXPECT_TRUE(texts->IsLangBundleLoaded("chs") && texts->IsLangBundleLoaded("DE") && texts->IsLangBundleLoaded("FR"));
    EXPECT_FALSE(texts->IsLangBundleLoaded("EN"));
}

TEST_F(Localization, TakesTheNearestFont) {
    // Sets the language again before it asks, so that the font is chosen anew from the files and
    // bundle states of that moment.
    auto font = [&] {
        texts->SetCurrentLang("EN");
        return texts->CurrentFont();
    };
    EXPECT_EQ(font(), "Fonts/Arial Black");
    // The folders go from the farther to the nearer, and the first file stays, so the second round
    // shows that the language's own folder wins over Fonts/.
    for (std::string folder : {"Fonts/", "Localize/en/"}) {
        Ship(folder + "Signika-Bold.otf", "");
        EXPECT_EQ(font(), folder + "Signika-Bold");
    }
    // While the bundle is on its way neither of the two files above is used, not even the one in
    // Fonts/. A font in Localize/common is what can still replace Arial Black.
    Bundles::Set("localize_en", VResourceStatus::Downloading);
    EXPECT_EQ(font(), "Fonts/Arial Black");
    Ship("Localize/common/Signika-Bold.otf", "");
    EXPECT_EQ(font(), "Localize/common/Signika-Bold");
}

TEST_F(Localization, LabelsTakeTheFontOfTheLanguageButForOne) {
    // Another font is shipped under the name that the language looks for, so a changed width
    // proves that a label really took it.
    Ship("Fonts/Signika-Bold.otf", *Files::Read("node_modules/@embedpdf/fonts-sc/fonts/NotoSansHans-Bold.otf"));
    auto plain = Add<Text>(), fancy = Add<Text>();
    // This font name is the exception: a label that has it keeps it when the language changes.
    fancy->font = "Fonts/Milocha";
    for (auto& text : {plain, fancy}) VLocalizeLabel::SetText(text, "Shopping for furniture");
    float before = plain->PreferredSize().x;
    texts->SetCurrentLang("EN");
    EXPECT_EQ(fancy->font, "Fonts/Milocha");
    // The width was taken from plain, but serves here too, as both labels measured alike before
    // the change.
    EXPECT_EQ(fancy->PreferredSize().x, before);
    EXPECT_GT(plain->PreferredSize().x, before);  // it is bolder
}

TEST_F(Localization, LabelsFollowTheLanguageWithTheirLastText) {
    auto text = Add<Text>(), gone = Add<Text>();
    VLocalizeLabel::SetText(gone, "TID_SHOP");
    // Its label was registered like the others, and the language changes below must cope with its
    // being gone.
    Destroy(gone->object);
    auto label = VLocalizeLabel::SetText(text, "TID_PAIR", 1, 2);
    // A second SetText on the same Text gives back the same label and replaces id and values, so
    // the later language changes use TID_DAYS with 3 and not TID_PAIR with 1 and 2.
    EXPECT_EQ(VLocalizeLabel::SetText(text, "TID_DAYS", 3), label);
    EXPECT_EQ(text->text, "3天");
    texts->SetCurrentLang("EN");
    EXPECT_EQ(text->text, "3 days");

    text->object->SetActive(false);
    texts->SetCurrentLang("CHS");
    // A hidden label is rewritten at once, without waiting to be shown.
    EXPECT_EQ(text->text, "3天");
}

TEST_F(Localization, LabelsKnowThePlayerAndTextsThatAreIds) {
    auto text = Add<Text>();
    struct {
        // One label goes through the rows in turn, so their order matters: the empty id leaves
        // "商店" from the row before. TID_SAME translates to "TID_SHOP", which is an id itself and
        // is translated once more. A leading space keeps SetText from finding the id, and without
        // values {0} stays visible.
        std::string id, shown;
    } cases[] = {{"TID_HELLO", "你好，" + user->GetUserName()},
                 {"TID_SAME", "商店"},
                 {"", "商店"},
                 {" TID_SHOP", " TID_SHOP"},
                 {"TID_DAYS", "{0}天"}};
    for (auto& c : cases) {
        VLocalizeLabel::SetText(text, c.id);
        EXPECT_EQ(text->text, c.shown) << c.id;
    }
}

TEST_F(Localization, TextsOfTemplatesFollowTheLanguage) {
    Ship("Sign.yaml", R"(
{column}:
- {label: plain, text: TID_SHOP}
- {label: spaced, class: VLocalizeLabel, orgText: " TID_SHOP "}
- {label: later, text: TID_SHOP, hidden}
- {label: rewritten, text: TID_SHOP, hidden})");
    auto sign = Instantiate<Rect>("Sign")->object;
    auto shown = [&](const char* name) { return sign->FindBelow<Text>(name)->text; };
    EXPECT_EQ(shown("plain") + shown("spaced") + shown("later"), "商店商店商店");
    // Code writes this text while it is still hidden. Showing it for the first time must not bring
    // the translation back over "Mimi".
    sign->FindBelow<Text>("rewritten")->text = "Mimi";
    sign->Find("rewritten")->SetActive(true);
    EXPECT_EQ(shown("rewritten"), "Mimi");

    // The copy has to follow the language on its own, and "later" has to be right although it was
    // hidden during the change.
    auto copy = Clone(sign->FindBelow<Text>("plain"));
    texts->SetCurrentLang("EN");
    sign->Find("later")->SetActive(true);
    EXPECT_EQ(shown("plain") + shown("spaced") + shown("later") + copy->text, "ShopShopShopShop");
}

TEST_F(Localization, ImagesTakeTheNearestPicture) {
    auto image = Add<Image>();
    // The img in front gives way to the language code, so img_gift is looked for as en_gift and
    // chs_gift.
    image->object->Add<VLocalizationImage>()->imageName = "img_gift";  // a word that has a picture of its own
    World::Frame();
    auto shown = [&] {
        texts->SetCurrentLang("EN");
        return image->overrideSprite;
    };
    // Without a file for the language there is no override.
    EXPECT_EQ(shown(), "");
    // The Chinese picture comes first and serves English until en_gift exists; then the nearer one
    // wins.
    for (std::string path : {"Localize/chs/chs_gift", "Localize/en/en_gift"}) {
        Ship(path + ".webp", Photo());
        EXPECT_EQ(shown(), path);
    }
    EXPECT_EQ(image->Rectangle().Size(), (Vector2{256, 256}));
    // With its bundle still downloading, en_gift in the language's folder is passed over for the
    // Chinese picture. A copy in Localize/common comes before that one.
    Bundles::Set("localize_en", VResourceStatus::Downloading);
    EXPECT_EQ(shown(), "Localize/chs/chs_gift");
    Ship("Localize/common/en_gift.webp", Photo());
    EXPECT_EQ(shown(), "Localize/common/en_gift");
}

TEST_F(Localization, OneChildIsShownForEachLanguage) {
    for (const char* code : {"CH", "DE"}) texts->AddLanguage(code, VTableString::ID_NAME);
    auto root = Add<VLocalizationImageRoot>()->object;
    // CHS and CH begin alike, so a child has to match the whole code before the underscore. Case
    // doesn't matter: en_bg serves EN.
    for (const char* name : {"CHS_bg", "CH_bg", "en_bg"}) SceneObject::Make(name, root);
    World::Frame();
    auto shown = [&] {
        std::string names;
        // Names of active children are joined, so a second one left visible would make the
        // comparison fail.
        for (auto& child : root->Children()) names += child->Active() ? child->name : "";
        return names;
    };
    EXPECT_EQ(shown(), "CHS_bg");
    // DE has no child of its own, and en_bg is shown for it.
    for (auto [code, child] : {std::pair{"CH", "CH_bg"}, {"EN", "en_bg"}, {"DE", "en_bg"}}) {
        texts->SetCurrentLang(code);
        EXPECT_EQ(shown(), child) << code;
    }
}

TEST_F(Localization, FiguresGetTheirWordsWhenTheyAppear) {
    Ship("Localize/chs/chs_win.webp", Photo());
    auto figure = SceneObject::Make("figure");
    figure->SetActive(false);
    auto part = SceneObject::Make("banner", figure)->Add<Image>();
    auto drawn = Shared<Texture>::Make(1, 1, Texture::Pixels{0});
    // This texture is in the material before the words cover it, and destroying the component has
    // to bring it back.
    part->OwnMaterial().Set("_MainTex", drawn);
    auto words = figure->Add<VLocalizationGraphicsSkeleton>();
    words->texName = "win";
    auto worn = [&] { return part->material->Get<Shared<Texture>>("_MainTex"); };
    // The words are chosen when the figure appears, so it is hidden while the language changes and
    // shown afterwards.
    auto appearIn = [&](const char* code) {
        figure->SetActive(false);
        texts->SetCurrentLang(code);
        figure->SetActive(true);
        return worn();
    };

    Shared<Texture> chinese = appearIn("CHS");
    ASSERT_TRUE(chinese);
    EXPECT_EQ(chinese->name, "__skeleton_word_win");
    EXPECT_EQ(appearIn("CHS"), chinese);
    EXPECT_TRUE(appearIn("EN"));  // the Chinese ones
    // A file that is there but can't be read leaves no texture at all; the Chinese words stand in
    // for a missing file, not for a damaged one.
    Ship("Localize/en/en_win.png", "damaged");
    appearIn("CHS");
    EXPECT_FALSE(appearIn("EN"));
    Destroy(words);
    EXPECT_EQ(worn(), drawn);
}

TEST_F(Localization, EffectTextsMayIgnoreTheAlphaOfTags) {
    auto text = Add<VEffectText>();
    text->text = "<color=#FFFFFF00>囗囗</color>";
    // Compares the pixels with the first one: if fewer than all of them equal it, something was
    // drawn. The tag's alpha is 00, so the glyphs leave no trace until it is ignored.
    auto isSeen = [] {
        Device::OpenMemory();
        Device::DrawWorld();
        Shared<Texture> screen = Device::Read();
        Device::Close();
        return std::ranges::count(screen->Read(), screen->Read()[0]) < std::ssize(screen->Read());
    };
    EXPECT_FALSE(isSeen());
    text->IgnoreRichTextAlpha = true;
    EXPECT_TRUE(isSeen());
}

TEST(PlayersTexts, NobodyCanCoverHisNeighboursWithOne) {
    const std::string name = "<b>小满</b>", lines = "a\nb", endless(1'000'000, 'x');
    // Tags in a name are shown as typed and don't style the text.
    EXPECT_EQ(PlayersText(name), Literal(name));
    EXPECT_EQ(PlayersText(lines), "a b");
    // The limit counts characters, not bytes: each of these takes three bytes in UTF-8. The dots
    // come on top of the three that are kept.
    EXPECT_EQ(PlayersText("一二三四", 3), "一二三...");
    EXPECT_EQ(PlayersMessage(lines), "a b");
    // A letter keeps its line breaks, where names and messages get a space.
    EXPECT_EQ(PlayersLetter(lines), lines);
    for (const std::string& shown : {PlayersText(endless), PlayersMessage(endless), PlayersLetter(endless)})
        EXPECT_LT(shown.size(), 3000u);
}

TEST_F(Localization, TheTypewriterWritesLetterByLetter) {
    auto text = Add<Text>();
    // Ten letters are counted; the tags in between are not, so revealed ends at 10.
    text->text = "一二三四<color=#F00>五六</color>七八九十";
    auto writer = text->object->Add<WriteTextEffect>();
    EXPECT_EQ(text->revealed, 0);
    World::Run(0.55);
    EXPECT_EQ(text->revealed, 4);

    int finished = 0;
    // Starts over from the first letter. At four letters in 0.55 seconds, going on from the fourth
    // would have been through well before the 1.3 seconds are up.
    writer->StartWrite(loose([&] { ++finished; }));
    World::Run(1.3);
    EXPECT_EQ(text->revealed, 10);
    EXPECT_EQ(finished, 0);
    World::Run(0.2);
    // Once it is through, revealed goes from 10 to -1, which sets no limit. The callback comes
    // after the last letter has appeared, and the two further seconds show that it isn't called
    // again.
    EXPECT_EQ(text->revealed, -1);
    World::Run(2);
    EXPECT_EQ(finished, 1);
}
