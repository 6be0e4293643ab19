#include "game/activities/juice/JuiceMenu.h"

JuiceMenu JuiceMenu::Of(const VTableCollectionCooking::Entry& row) {
    JuiceMenu menu;
    for (int i = 0; i < row.TargetCount; ++i)
        if (!row.Target[i].empty()) menu.juices.push_back({row.Target[i], row.TargetNum[i], row.TargetIcon[i]});
    for (int i = 0; i < row.OrderTargetCount; ++i) {
        if (row.OrderTarget[i].empty()) continue;
        JuiceOrder order;
        order.id = i;
        order.rewardCount = row.OrderPrice[i];
        const auto glasses = Split(row.OrderTarget[i], ';');
        for (int juice = 0; juice < std::min(glasses.Count(), menu.juices.Count()); ++juice)
            if (const int count = ParseInt(glasses[juice]); count != 0) order.juices[menu.juices[juice].type] = count;
        menu.orders.push_back(order);
    }
    for (int i = 0; i < row.OrderNumCount; ++i)
        if (row.OrderNum[i] > 0) menu.rewards.push_back({row.OrderNum[i], row.Reward[i]});
    return menu;
}

const JuiceCollection& JuiceMenu::Juice(const std::string& color) const {
    return *std::ranges::find(juices, color, &JuiceCollection::type);
}

int JuiceMenu::FruitsFor(const JuiceOrder& order, const std::string& color) const {
    const int glasses = order.juices.Get(color);
    return glasses == 0 ? 0 : glasses * Juice(color).resourceCount;
}

int JuiceMenu::TotalScore() const {
    int sum = 0;
    for (const JuiceOrder& order : orders) sum += order.rewardCount;
    return sum;
}
