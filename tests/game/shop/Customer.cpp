#include "tests/game/shop/Customer.h"

#include "engine/data/Json.h"
#include "engine/scene/Application.h"
#include "game/shop/purchase/VIAP.h"
#include "game/shop/purchase/VUserIAPData.h"
#include "game/story/VStoryLogic.h"
#include "standin/server/Orders.h"

void Customer::Arrive() {
    Device().hasAdverts = false;  // no video is offered in place of a purchase
    Start();
    PassTheOpening();
    ASSERT_TRUE(RunUntil([] { return VIAP::Instance()->IsPendingOrders(); })) << VUIManager::DumpUIStack();
    World::Run(2);
}

void Customer::ArriveAt(int level) {
    EarlierRun([level] {
        Start();
        ReachLevel(level);
        PassTheOpening();
        World::Run(2);
    });
    ComeHome();
}

void Customer::ComeHome() {
    Arrive();
    CloseAll();
}

bool Customer::ComesUp(const std::string& dialog) {
    return RunUntil([&] {
        auto top = VUIManager::GetTop();
        if (!top || top->dialogName == dialog) return bool(top);
        if (VStoryLogic::IsRunningOrDue())
            Send<GameEvents::StorySkip>();
        else if (top->dialogName != "Main_Dialog" && !top->isClosing)
            top->CloseDialog();
        return false;
    });
}

Ref<SceneObject> Customer::ButtonOf(const Ref<SceneObject>& below, const std::string& handler) {
    for (const auto& button : below->GetBelow<Button>())
        if (button->handler == handler) return button->object;
    throw Error("no button " + handler + " in " + below->name);
}

void Customer::Tap(const std::string& handler) {
    TapOn(ButtonOf(VUIManager::GetTop()->object, handler));
    World::Run(1);
}

void Customer::TapAtHome(const char* buttonName) {
    const auto home = VUIManager::GetTop()->object;
    const auto button = home->FindBelow(buttonName), offers = home->FindBelow("offersButton");
    if (!button->Active() && offers && offers->Active()) {
        TapOn(offers);
        World::Run(1);
    }
    TapOn(button);
    World::Run(1);
}

void Customer::TakeGoods() {
    Tap("OnClose");
    World::Run(2);
}

void Customer::LookAt(const std::string& shotName) {
    Shot(shotName);
    ExpectUsable(VUIManager::GetTop());
}

List<std::string> Customer::AmountsIn(const Ref<SceneObject>& view) {
    List<std::string> amounts;
    for (const auto& label : view->GetBelow<Text>()) {
        std::string text = label->text;
        if (text.starts_with("x")) text = text.substr(1);
        int number = 0;
        const bool isAmount = TryParse(text, number) || text.ends_with("小时");
        const bool isOther = label->object->name == "txtTime" || label->object->name == "txtDoubleMarkGem";
        if (isAmount && !isOther && label->object->Active()) amounts.push_back(text);
    }
    std::ranges::sort(amounts);
    return amounts;
}

void Customer::ComeToTheSheet() {
    ASSERT_EQ(Top(), "Main_Shop_Pay_Type_Dialog");
    Tap("OnAlipay");
    ASSERT_TRUE(IsShown("模拟支付"));
}

void Customer::Pay() {
    ComeToTheSheet();
    TapOn("假装付款");
    World::Run(2.5);
}

std::string Customer::Order(int productId, const std::string& store) {
    auto id = std::make_shared<std::string>();
    Device().When(standin::Device::Channel, "pay",
                  [id](auto& call) { *id = TextOf(ParseJson(call[1].Text()), "orderId"); });
    Send(GameEvents::IAP_BuyProductCN::Create(ProductOffer(VTableManager::GetIapStoreByID(productId)), "test", store));
    World::Run(0.3);
    return *id;
}

void Customer::MarkPaid(const std::string& order) {
    EXPECT_TRUE(standin::Orders::MarkPaid(Server(), order, Clock::Utc().Unix()));
}

void Customer::Report(VPayResult code, const std::string& order, const std::string& product) {
    Device().channelListener->Answer(
        "onPayFinished", {"Weixin", static_cast<int>(code), PrintJson({{"orderId", order}, {"productId", product}})});
    World::Run(0.1);
}

std::string Customer::StateOf(const std::string& order) { return standin::Orders::Find(Server(), order).value().state; }

void Customer::Buy(int productId) {
    std::string order = Order(productId);
    MarkPaid(order);
    Report(VPayResult::PAY_VERIFY, order);
    World::Run(2);
}

int Customer::TimesGranted(int productId) { return Player().iapData->GetProductBuyCount(productId); }

void Customer::LeaveAndComeBack() {
    Application::paused(true);
    Application::paused(false);
    World::Run(9);
}

void Customer::Lose(const char* path) {
    Network().holds = [path](const WebRequest& request) { return request.url.ends_with(path); };
}
