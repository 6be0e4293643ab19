/*
 * Checks the message dialogs, the plain one and the one with a picture, by opening them, tapping
 * their nodes or pressing back, and looking at which callback ran and what is left. Show collects
 * the button indices in answers, which a test must empty itself before it expects the next ones.
 * Taps go to the topmost dialog, so the one under test has to be the last opened.
 */
#include "game/ui/VCommonMessageDialog.h"
#include "game/ui/VCommonMessageImageDialog.h"
#include "game/ui/VLocalizationManager.h"
#include "tests/game/ui/Prompts.h"

struct MessageDialog : Prompts {
    Ref<VCommonMessageDialog> Show(bool two, bool close) {
        auto d = VCommonMessageDialog::Show(two, close, loose([this](int index) { answers.push_back(index); }));
        d->messageLabel->text =
            two ? "现在离开会失去比赛奖励，而且要过一天才能再次加入。确定要离开俱乐部吗？" : "网络未连接，请稍后再试";
        // Gives the dialog time to open before anyone taps it or takes its picture.
        World::Run(0.5);
        return d;
    }
    static void TapOnNode(const char* node) { Tap(VUIManager::GetTop()->object->FindBelow(node)->WorldPosition()); }
    List<int> answers;
};

TEST_F(MessageDialog, TellsWhichButtonClosedIt) {
    Show(true, true);
    Shot("message_two");
    ExpectUsable(VUIManager::GetTop());
    // A tap on the text inside the box must not count as one on the background, which would close
    // the dialog.
    TapOnNode("messageLabel");
    EXPECT_TRUE(answers.empty());
    VUIManager::ClearDialogsTillLevel(1);

    struct Case {
        bool two;
        const char* node;
        int index;
    };
    // The only or left button answers 0, the right one 1, and closing without a choice -1.
    for (auto [two, node, index] : {Case{false, "buttonOneLabel", 0}, Case{true, "buttonLeftLabel", 0},
                                    Case{true, "buttonRightLabel", 1}, Case{false, "closeButtonGo", -1}}) {
        auto d = Show(two, true);
        EXPECT_EQ(IsShown("取消"), two);
        TapOnNode(node);
        World::Run(0.5);
        // Comparing the whole list also catches a dialog that answers twice; the exchange leaves
        // it empty for the next case.
        EXPECT_EQ(std::exchange(answers, {}), List<int>{index}) << node;
        EXPECT_FALSE(d);
    }
}

TEST_F(MessageDialog, MayStayAfterItsFirstButton) {
    auto d = Show(true, false);
    // This holds back only the first button: the left one answers 0 and the dialog stays, the
    // right one answers 1 and still closes it.
    d->autoCloseWhenConfirm = false;
    TapOnNode("buttonLeftLabel");
    EXPECT_TRUE(VUIManager::IsDialogShow(d));
    TapOnNode("buttonRightLabel");
    EXPECT_FALSE(VUIManager::IsDialogShow(d));
    EXPECT_EQ(answers, (List<int>{0, 1}));
}

TEST_F(MessageDialog, BackKeyAndBackgroundCloseItUnlessTheyAreDisabled) {
    Show(false, false);
    VUIManager::OnBackKey();
    Show(false, false);
    // A point beside the box, so the tap lands on the background. Together with the back key
    // before it, that makes two answers of -1.
    Tap({800, -400});
    EXPECT_EQ(std::exchange(answers, {}), (List<int>{-1, -1}));

    auto d = Show(false, false);
    d->DisableBackKey();
    d->backgroupButton->SetEnabled(false);
    d->titleBar->SetActive(false);
    VUIManager::OnBackKey();
    Tap({800, -400});
    Shot("message_one");
    EXPECT_FALSE(d->closeButtonGo->Active());
    EXPECT_TRUE(answers.empty());
}

TEST_F(MessageDialog, IsAPopupUnlessToldOtherwise) {
    List<VDialogType> types;
    VEventManager::Instance()->Listen<VUIEvents::DialogPush>([&](auto& e) { types.push_back(e.dialog->DialogType); });
    EXPECT_FALSE(VCommonMessageDialog::Show(false, {})->isTopUI);
    EXPECT_TRUE(VCommonMessageDialog::Show(false, false, {}, true, true)->isTopUI);
    EXPECT_EQ(types, (List<VDialogType>{VDialogType::Popup, VDialogType::None}));
}

TEST_F(MessageDialog, DarkensTheScreenItselfWhereThereIsNoMask) {
    for (bool isTop : {false, true}) {
        auto dialog = VCommonMessageDialog::Show(false, false, {}, isTop);
        auto shade = dialog->object->FindBelow<Image>("shade");
        // A missing shade counts as not dark, which is right for the dialog that is not on top.
        EXPECT_EQ(shade && shade->color.a > 0.5f, isTop);
    }
    VUIManager::ClearDialogsTillLevel(1);
    VCommonMessageDialog::Show(false, false, {}, true)->messageLabel->text = "网络未连接，请稍后再试";
    World::Run(1);
    Shot("message_top");
}

TEST_F(MessageDialog, WithAPictureTakesIdsAndTexts) {
    auto d = VCommonMessageImageDialog::Show()->SetTitle("TID_UI_TIPS")->SetTitle("")->SetButtonText("TID_UI_OK");
    d->SetDesc("TID_UI_OK")->SetDesc("再通过三关，就能打开这个房间了！")->SetImage("lock", true, 0.9f)->SetImage("qqq");
    // Labels look their ids up again on this event. The description had an id first and a plain
    // text after it, and the plain text must survive.
    VLocalizationManager::Instance()->LanguangeChangeEvent("CHS");
    World::Run(0.5);
    Shot("message_image");
    ExpectUsable(d);
    EXPECT_EQ(d->title->text + d->desc->text + d->buttonText->text, "提示再通过三关，就能打开这个房间了！好的");
    // There is no picture "qqq", so the one set before it has to stay.
    EXPECT_EQ(d->image->Shown(), "lock");
    EXPECT_EQ(d->image->object->scale.y, 0.9f);
    EXPECT_FALSE(d->DisableCloseButton()->closeBtn->Active());
}

TEST_F(MessageDialog, WithAPictureRunsOneOfItsActions) {
    for (bool done : {true, false}) {
        auto d = VCommonMessageImageDialog::Show()->SetDoneAction(Note("done"))->SetCloseAction(Note("closed"));
        // Heard() would report the dialog's own sounds along with the notes, so they are switched
        // off, and the call below drops whatever opening has left.
        d->openSound = d->closeSound = ButtonSound::None;
        World::Run(0.5);
        Heard();
        done ? TapOnNode("done") : VUIManager::OnBackKey();
        // The done action runs with the tap itself, while the close action is only heard after the
        // run below.
        EXPECT_EQ(Heard(), done ? "done " : "");
        World::Run(0.5);
        EXPECT_EQ(Heard(), done ? "" : "closed ");
        EXPECT_FALSE(d);
    }
}
