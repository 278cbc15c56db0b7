/*
 * Opens small dialogs in a running game, presses their buttons and checks what they answer and how
 * often. Each test builds its own Game and enters the city before it touches a dialog, which it
 * reaches through the static m_pThis. Answers come back through callbacks that fill local
 * variables, or as a request to the server. The last test goes the other way: it feeds in a server
 * message and looks at the cells drawn from it.
 */
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/UI/Common/Alert1Frame.h"
#include "Classes/UI/Common/AlertPopFrame.h"
#include "Classes/UI/Common/AlertSavingBankFrame.h"
#include "Classes/UI/Common/ExitFrame.h"
#include "Classes/UI/Common/FormationAlertFrame.h"
#include "Classes/UI/Common/PreferAlertFrame.h"
#include "tests/support/Game.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_EditBox.h"

using sample::Message;

// Of the three controls pressed in the loop, the first means yes and the other two mean no. The
// fourth answer comes from Close without a press, so an opener that waits for its callback hears a
// no even then.
TEST(Alert1, MeansNoUnlessItsButtonIsPressed) {
    Game game;
    game.enterCity();
    std::vector<bool> answers;
    for (const char* path : {"#Btn", "#Close", "Bkg"}) {
        Alert1Frame::m_pThis->Show(
            "", "Question", "", [&](bool yes) { answers.push_back(yes); }, true);
        game.control("Alert1Frame", path)->TriggerClick();
    }
    Alert1Frame::m_pThis->Show(
        "", "Question", "", [&](bool yes) { answers.push_back(yes); }, true);
    Alert1Frame::m_pThis->Close(false);
    EXPECT_EQ(answers, (std::vector{true, false, false, false}));
}

TEST(ExitFrame, SendsWhatWasConfirmed) {
    Game game;
    game.enterCity();
    const auto removed = [&](const std::vector<i64>& ids, const char* button) {
        ExitFrame::m_pThis->Show(Exit_RemoveMember, ids, nullptr);
        game.tap("ExitFrame", button);
        EXPECT_FALSE(ExitFrame::m_pThis->IsShow());
        game.run(1);
        // The result is the number at byte 16 of the first request 2214, or 0 if there is none.
        // The second call expects 0 right after the first has sent 77, so requests() must not list
        // an earlier round again.
        for (const Message& request : game.requests())
            if (request.id() == 2214) return request.get<i64>(16);
        return i64();
    };
    EXPECT_EQ(removed({77}, "OKCanvs"), 77);
    EXPECT_EQ(removed({77}, "CancelCanvs"), 0);
    EXPECT_EQ(removed({}, "OKCanvs"), 0);
}

TEST(AlertPop, ShowsItsOpenersButtons) {
    Game game;
    game.enterCity();
    const int held = GetMainPlayer()->GetMoney();
    const auto show = [&](const std::vector<T_AlertBtn>& buttons) {
        AlertPopFrame::m_pThis->Show("", "Choose", buttons);
        std::string shown;
        // Buttons that can't be touched get a "!" behind their name, hidden ones are left out.
        for (D_Control* button : static_cast<D_Canvas*>(game.control("AlertPopFrame", "Main.BtnCanvas"))->GetControls())
            if (button->isVisible()) shown += button->GetName() + (button->IsTouchEnable() ? " " : "! ");
        return shown;
    };
    int clicks = 0;
    const auto click = [&](D_Control*) {
        ++clicks;
        AlertPopFrame::m_pThis->Close(true);
    };
    // The third number of a price is the amount. With 500 in the purse, the second button asks for
    // 500 and can be touched, the third asks for 501 and can't.
    const T_AlertBtn plain{1, {0, 0, 1}, click}, affordable{2, {1, 0, held}, click},
        expensive{2, {1, 0, held + 1}, click};
    EXPECT_EQ(show({plain, affordable, expensive}), "A_1 B_2 B_3! ");
    game.tap("AlertPopFrame", "Main.BtnCanvas.B_2");
    // The same box is filled anew, so B_2 and B_3 of the first round must be hidden again, or they
    // would turn up in this list.
    EXPECT_EQ(show({plain, plain}), "A_1 A_2 ");
    game.tap("AlertPopFrame", "Main.BtnCanvas.A_2");
    EXPECT_EQ(clicks, 2);
}

TEST(AlertPop, AnswersOnce) {
    Game game;
    game.enterCity();
    FormBase opener("Exit.xml");
    int answers = 0;
    AlertPopFrame::m_pThis->Show(Pop_SandTableBoss, {}, &opener, [&] { ++answers; });
    // This call comes while the box is still open, so it must be dropped together with its
    // callback.
    AlertPopFrame::m_pThis->Show(Pop_EquipmentSold, {}, &opener, [] { FAIL() << "the first one is still open"; });
    game.tap("AlertPopFrame", "Main.Btn_1");
    // The box stays open after the first tap, so this one can still hit the button, but must not
    // call back again.
    game.tap("AlertPopFrame", "Main.Btn_1");
    EXPECT_EQ(answers, 1);
    EXPECT_TRUE(AlertPopFrame::m_pThis->IsShow()) << "its opener closes it";
}

TEST(FormationAlert, TellsItsAnswerOnce) {
    Game game;
    game.enterCity();
    std::vector<int> answers;
    // The first control answers 1 and the second 0. The background closes the dialog without a
    // call, hence three rounds but two answers.
    for (const char* path : {"CanvasMain.SubMitCanvas", "CanvasInfo.CloseImg", "ImgBkg"}) {
        FormationAlertFrame::m_pThis->Show(Formation_GuildWar);
        FormationAlertFrame::m_pThis->setAlertCallBack([&](int answer) { answers.push_back(answer); });
        game.control("FormationAlertFrame", path)->TriggerClick();
        EXPECT_FALSE(FormationAlertFrame::m_pThis->IsShow()) << path;
    }
    EXPECT_EQ(answers, (std::vector{1, 0})) << "a tap beside it answers nothing";
}

TEST(PreferAlert, HandsOverAValidName) {
    // An umlaut takes two bytes in UTF-8: nine of them make 18, and the seven that are left make
    // 14. The cut must fall between two letters, never inside one.
    const std::pair<const char*, std::vector<std::string>> cases[] = {
        {"A&B", {"A*B"}}, {"50% off", {"50% off"}}, {"", {}}, {"äöüäöüäöü", {"äöüäöüä"}},  // 18 bytes are too many
    };
    Game game;
    game.enterCity();
    for (const auto& [typed, expected] : cases) {
        SCOPED_TRACE(typed);
        std::vector<std::string> names;
        PreferAlertFrame::m_pThis->Show(Prefer_Name);
        PreferAlertFrame::m_pThis->SetCallback([&](const std::string& name) { names.push_back(name); });
        static_cast<D_EditBox*>(game.control("PreferAlertFrame", "AlertCanvas.EditCanvas.AlertEdit"))->SetText(typed);
        game.tap("PreferAlertFrame", "AlertCanvas.BlueBtn");
        EXPECT_EQ(names, expected);
        // An empty name calls nobody back and leaves the dialog open, so the Close below is needed
        // before the next round.
        EXPECT_EQ(PreferAlertFrame::m_pThis->IsShow(), expected.empty());
        PreferAlertFrame::m_pThis->Close(false);
    }
}

TEST(SavingBank, MarksTheReachedLevel) {
    Game game;
    game.enterCity();
    game.run(1);  // the server's first messages
    Message message(6105, 856);
    message.set<u8>(5, 4).set<u8>(6, 2);
    // The records are 56 bytes long and start at byte 16, so the fourth begins at 184. Byte 6 of
    // the message holds 2, and it is the second cell that must be marked.
    for (int i = 0; i < 4; ++i)
        message.set<u8>(16 + 56 * i + 4, i + 1).set<u8>(16 + 56 * i + 5, 1).set<u8>(16 + 56 * i + 6, i + 1);
    game.receive(message);
    AlertSavingBankFrame::m_pThis->Show(false);
    game.step();
    const auto marked = [&](const std::string& cell) {
        return game.control("AlertSavingBankFrame", "CanvasMain.ListBox" + cell + ".ImageBg")->isVisible();
    };
    EXPECT_FALSE(marked("[0].CanvasCell1"));
    EXPECT_TRUE(marked("[0].CanvasCell2"));
    EXPECT_FALSE(marked("[1].CanvasCell1"));
    EXPECT_FALSE(game.control("AlertSavingBankFrame", "CanvasMain.ListBox[1].CanvasCell2")->isVisible());
}
