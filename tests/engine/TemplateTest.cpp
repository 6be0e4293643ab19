// The template language: whose names are whose, and what it says of mistakes.
#include <filesystem>

#include "engine/scene/TemplateNode.h"
#include "engine/ui/ScrollRect.h"
#include "game/ui/VGameDialogBase.h"
#include "tests/Looks.h"
#include "tests/Templates.h"

namespace {
struct Item : Component {
    NODE(Image, icon);
};
struct Places : Component {
    NODES(Image, stars);
};
TYPE_NAME(Places, "Places");
struct Offer : Component {
    NODE(Text, content);
    NODE(Image, icon);
    OPTIONAL_NODE(Item, item);
    OPTIONAL_NODE(SceneObject, panel);
    CLICK(OnBuy) {}
};
struct Templates : Game {
    static Ref<Offer> Make(const std::string& yaml) {
        AddTemplate("Test", yaml);
        return Instantiate<Offer>("Test");
    }
    static std::string MistakesOf(const std::string& yaml) {
        Log::lines.clear();
        engine::guard("test", [&] { Make(yaml); });
        return Join({Log::lines.begin(), Log::lines.end()}, "\n");
    }
};

bool hasChinese(const std::string& text) {
    return std::ranges::any_of(Characters(text), [](char32_t c) { return c >= 0x4E00 && c <= 0x9FFF; });
}

void expectCaptionsAreIds(const engine::TemplateNode& node, bool comesBeforeTheTables, const std::string& strings) {
    const std::string text = TextOf(node.props, "text");
    if (text.starts_with("TID_"))
        EXPECT_NE(strings.find("\n" + text + " "), strings.npos) << node.at << ": no " << text;
    EXPECT_TRUE(comesBeforeTheTables || !hasChinese(text)) << node.at << ": " << text << " belongs in string.txt";
    for (const auto& child : node.children) expectCaptionsAreIds(child, comesBeforeTheTables, strings);
}
}  // namespace

TEST_F(Templates, AMarkTakesNothingOfWidgetsPiecesOrOtherFiles) {
    AddTemplate("Other", "{row}: [{image: icon, sprite: star, size: 9}]");
    auto offer = Make(R"(
{Dialog}:
- {row: item}:
  - {image: icon, sprite: gem, size: 9}
- {like: Other}
- {Scroll: scroll, size: 300}:
  - {label: content, text: mine}
  - {Button, tap: OnBuy, image: icon, sprite: coin})");
    EXPECT_EQ(offer->icon->sprite, "coin");
    EXPECT_EQ(offer->item->icon->sprite, "gem");
    EXPECT_EQ(offer->content->text, "mine");
    EXPECT_EQ(offer->object->FindBelow<ScrollRect>("scroll")->content->object, offer->content->object->Parent());
    EXPECT_FALSE(offer->panel);
}

TEST_F(Templates, AVariantChangesWhatItNames) {
    AddTemplate("Base", R"(
{column}:
- {Button, tap: OnBuy, image: icon, sprite: coin, label: content, text: base}
- {slot}
- {space: panel})");
    AddTemplate("Middle", "{like: Base, with: {icon: {sprite: gem}, content: {text: middle}}}");
    auto offer = Make("{like: Middle, with: {icon: {sprite: star}, panel: {if: false}}}");
    EXPECT_EQ(offer->icon->sprite + offer->content->text, "starmiddle");
    EXPECT_FALSE(offer->panel);
    EXPECT_EQ(Make("{like: Base}: [{space: more}]")->object->Find("more")->SiblingIndex(), 1);
}

TEST_F(Templates, WhatIsUnseenCanBeWrittenToAndNeverShows) {
    auto offer = Make("{row, unseen: [content, icon, OnBuy]}");
    offer->content->text = "secret";
    World::Frame();
    EXPECT_FALSE(IsShown("secret"));
}

TEST_F(Templates, MistakesAreToldWithFileLineAndNode) {
    const std::string faultless = "{row, tap: OnBuy}:\n- {label: content}\n- {image: icon, size: 9}\n";
    EXPECT_EQ(MistakesOf(faultless), "");
    AddTemplate("Ring", "{row}: [{like: Test}]");
    const std::pair<const char*, const char*> cases[] = {
        {"- {space: x, postion: 1}", R"(Test.yaml:4 "x": unknown key postion)"},
        {"- {Buton: x}", R"(Test.yaml:4 "x": there is no kind or piece Buton)"},
        {"- {space: x, class: Nobody}", R"(Test.yaml:4 "x": no class goes by the name "Nobody")"},
        {"- {Hero: x, sprite: gme}", R"(Test.yaml:4 "image": there is no picture gme)"},
        {"- {label: x, style: huge}", R"(Test.yaml:4 "x": the theme has no text style huge)"},
        {"- {Round: x, role: mauve}", R"(Test.yaml:4 "x": the theme has no colours for round.mauve)"},
        {"- {space: x, tap: OnSell}", R"(Test.yaml:4 "x": no class at or above it has the handler OnSell)"},
        {"- {space: x, play: dance}", R"(Test.yaml:4 "x": there is no clip dance)"},
        {"- {space: x, count: -1}", R"(Test.yaml:4 "x": -1 is no count)"},
        {"- {space: x, size: big}", R"(Test.yaml:4 "x": "big" does not fit size)"},
        {"- {space: x, pin: up}", R"(Test.yaml:4 "x": up is no side or corner)"},
        {"- {image: x}", R"(Test.yaml:4 "x": an image needs a size)"},
        {"- {image: icon, size: 9}", R"(Test.yaml:4 "icon": it is placed twice for Offer)"},
        {"- {row: item}", R"(Test.yaml:4 "item": the mark icon of Item is neither placed nor unseen)"},
        {"- {row: x, class: Places}: [{image: stars, sprite: star, size: 9}]",
         R"(Test.yaml:4 "x": the mark stars[0] of Places is neither placed nor unseen)"},
        {"- {row: item}: [{label: icon}]", R"(Test.yaml:4 "icon": its mark in Item wants an image)"},
        {"- {row: item, links: {icon: ../y}}", R"(Test.yaml:4 "item": the link ../y leads nowhere)"},
        {"- unseen: [icon]", R"(Test.yaml:3 "icon": it is placed, and unseen too)"},
        {"- unseen: [nothing]", R"(Test.yaml:1 "Test": there is no mark nothing to be unseen)"},
        {"- {like: Ring}", "it contains itself"},
        {"- {like: Nowhere}", "Test.yaml:4 \"like\": there is no template Nowhere to be like"},
        {"- {like: Widgets/Reward_Item, with: {y: {size: 1}}}", "there is no node y to change"},
        {"- {space: x", "Test.yaml:5: did not find expected ',' or '}', while parsing a flow mapping from line 4"},
        {"- *x", "Test.yaml:4: names of nodes"},
    };
    for (auto [line, told] : cases) {
        const std::string mistakes = MistakesOf(faultless + line);
        EXPECT_NE(mistakes.find(told), mistakes.npos) << line << "\n" << mistakes;
    }
    EXPECT_NE(MistakesOf("{row, unseen: [content, icon]}").find("the handler OnBuy of Offer is neither"),
              std::string::npos);
    Log::lines.clear();
}

// Nothing wakes: no class needs its game around it. A template that has no class of its own is only read, as its
// handlers and props may be those of whoever makes it.
TEST_F(Templates, AllOfTheContentFitTheirClasses) {
    LoadTexts();
    const std::string strings = *Resources::Text("Tables/string.txt");
    Ref<SceneObject> asleep = SceneObject::Make("asleep");
    asleep->SetActive(false);
    int count = 0;
    for (const auto& entry : std::filesystem::recursive_directory_iterator("content")) {
        std::filesystem::path path = entry.path().lexically_relative("content");
        if (path.extension() != ".yaml" || *path.begin() == "Kit") continue;
        const std::string name = path.replace_extension().generic_string();
        engine::guard(name.c_str(), [&] {
            const engine::TemplateNode& root = engine::compiledTemplate(name);
            const bool isEarly = name.starts_with("Scenes/") || name.starts_with("Film/") ||
                                 name.ends_with("Login_Dialog") || name == "Dialogs/Main_Age_Labeling_Dialog";
            expectCaptionsAreIds(root, isEarly, strings);
            const bool namesClass = IsTypeName(path.filename()) || root.hasClass;
            if (namesClass)
                Instantiate(name, asleep);
            else if (path.parent_path().filename() == "Dialogs" && root.kind != "node")
                Instantiate<VGameDialogBase>(name, asleep);  // wants a TYPE_NAME when its own class has marks
            ++count;
        });
    }
    EXPECT_GT(count, 50);
}

TEST_F(Templates, ExpectUsableFindsPlantedFaults) {
    const std::pair<const char*, const char*> cases[] = {
        {"{Button, tap, text: fine}: [{Badge, text: 3}]", ""},
        {"{Scroll, size: 300}: [{SmallButton, tap, text: fine, count: 9}]", ""},
        {"{label, text: TID_NOBODY_WROTE_THIS}", "shows the id"},
        {"{image, size: 90}", "has no picture"},
        {"{image, size: 90, overrideSprite: qqq}", "shows a placeholder"},
        {"{label, text: 这句话比它的地方长得太多了, size: [120, 40]}", "has no room"},
        {"{label, text: far, position: [1300, 0]}", "is off the screen"},
        {"{Hero, sprite: gem, size: 1500}", "off the screen"},
        {"{row, width: 200}: [{Cell, sprite: gem, count: 2}]", "overflows"},
        {"{area, class: Mask, size: 100}: [{Button, tap, text: hidden away}]", "is cut off"},
        {"{stack}: [{Button, tap, text: buy}, {image, skin: card, pin: fill}]", "cannot be touched"},
        {"{Button, tap, text: buy, through}", "cannot be touched"},
        {"{stack}: [{Button, tap, text: buy}, {Anywhere}, {Button, tap, text: choose, pin: below}]", ""},
        {"{stack}: [{Button, tap, text: buy}, {Anywhere}]", "cannot be touched anywhere"},
        {"{stack}: [{label, text: one state}, {label, text: the other}]", "lies on"},
        {"{stack, tap, skin: card, size: [300, 70]}", "is only 300 x 70 pixels to a finger"},
        {"{label, text: fine print, fontSize: 20}", "has letters of only 20 pixels"},
        {"{stack, skin: card, pad: 0}: [{label, text: from edge to edge}]", "is as wide as its plate"},
    };
    for (auto [line, flaw] : cases) {
        AddTemplate("Test", std::string("{Dialog}:\n- ") + line);
        Ref<SceneObject> dialog = Instantiate("Test");
        const std::string flaws = Join(FlawsOf(dialog), "\n");
        EXPECT_TRUE(*flaw ? flaws.find(flaw) != flaws.npos : flaws.empty()) << line << "\n" << flaws;
        Destroy(dialog);
    }
}
