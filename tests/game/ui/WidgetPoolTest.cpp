#include "game/ui/widgets/ComponentEasyCache.h"

namespace {
struct Cell : Component, IClear {
    PROP(std::string, kind);
    std::string shows;
    void Clear() override { shows = "-"; }
};

struct WidgetPool : Game {
    Ref<Cell> Template(const char* kind) {
        auto cell = SceneObject::Make(kind, row)->Add<Cell>();
        cell->kind = kind;
        cell->object->scale = {2, 2, 2};
        return cell;
    }
    std::string Row() const {  // hidden ones in brackets
        std::string all;
        for (auto& cell : row->GetBelow<Cell>(true))
            all += Format(cell->object->Active() ? "{0}{1} " : "({0}{1}) ", cell->kind, cell->shows);
        return all;
    }
    void Display(const List<int>& items) {  // but for those below 0
        pool.Display(items, row, [](Ref<Cell> cell, int item, int index) {
            cell->shows = Format("{0}@{1}", item, index);
            return item >= 0;
        });
    }
    Ref<SceneObject> row = SceneObject::Make("row");
    ComponentEasyCache<Cell, int> pool;
};
}  // namespace

TEST_F(WidgetPool, GrowsAndNeverShrinks) {
    int made = 0;
    pool.onInstantiate += loose([&](auto) { ++made; });
    pool.template_ = Template("a");
    Display({5, 6, 7});
    EXPECT_EQ(Row(), "a5@0 a6@1 a7@2 ");
    EXPECT_EQ(row->Child(1)->scale, Vector3(1, 1, 1));
    Display({8, -1, 9, -1});
    EXPECT_EQ(Row(), "a8@0 a9@1 (a-) ");
    EXPECT_EQ(made, 2);
    EXPECT_EQ(Join(pool.SelectActive([](auto& cell) { return cell->shows; }), " "), "8@0 9@1");
    pool.HideAll();
    EXPECT_EQ(Row(), "(a-) (a-) (a-) ");
}

TEST_F(WidgetPool, MayKeepItsTemplateHiddenOrTakeWhatIsThere) {
    pool.HideAll();
    EXPECT_TRUE(pool.GetActiveComponent().empty());
    EXPECT_TRUE(Logged("cache is not init"));

    pool.template_ = Template("a");
    pool.UseTemplate = false;
    Display({1});
    pool.InitCaches({Template("b")});
    Display({1, 2, 3});
    EXPECT_EQ(Row(), "(a) a1@0 b2@1 a3@2 ");
}

TEST_F(WidgetPool, AnItemGoesToTheFirstTemplateThatWantsIt) {
    using enum EPredicateResult;
    auto fill = [](int item, Ref<Cell> cell, int shown, int counter) {
        cell->shows = Format("{0}@{1}.{2}", item, shown, counter);
    };
    auto even = [](int item, int, int) { return item < 0 ? Discard : item % 2 == 0 ? Match : Unknown; };
    auto small = [](int item, int, int) { return item < 9 ? Match : Unknown; };
    auto a = Template("a"), b = Template("b");
    pool.RegMultiProcessor(a, true, even, fill).RegMultiProcessor(b, true, small, fill);
    auto shown = pool.MultiDisplay({0, 1, -2, 11, 2, 3}, row);
    EXPECT_EQ(Row(), "a0@0.0 b1@1.0 a2@2.1 b3@3.1 ");
    EXPECT_EQ(shown.Count(), 4);
    EXPECT_EQ(pool.MultiDisplay({5}, row), List<Ref<Cell>>{b});
    EXPECT_EQ(Row(), "(a-) b5@0.0 (a-) (b-) ");
}
