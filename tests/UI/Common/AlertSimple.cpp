/*
 * Checks the family of simple dialogs: plain questions, item pickers, item lists, chances of a
 * draw, number pickers and the exchange of chips. Most tests pass the callback made by hear to a
 * dialog's Show, act on the dialog by tapping or by calling Close, and compare the collected pairs
 * of a yes or no and a code. Dialogs that offer a choice give only the answer through the
 * callback, and the chosen value is read from GetReturnValue.
 */
#include "Classes/Logic/Hero/Player_Hero.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/UI/Common/AlertSimpNumUseForm.h"
#include "Classes/UI/Common/AlertSimpleChipExchangeFrame.h"
#include "Classes/UI/Common/AlertSimpleItemChooseFrame.h"
#include "Classes/UI/Common/AlertSimpleItemListBoxFrame.h"
#include "tests/support/Game.h"
#include "uitoolkit/D_EditBox.h"

using Told = std::vector<std::pair<bool, int>>;

namespace {

const std::string Buttons = "CanvasBaseMain.CanvasButtons.", X = "CanvasBaseMain.ButtonClose";

struct SimpleAlerts : testing::Test {
    Game game;
    AlertSimpleFrame* alert = AlertSimpleFrame::m_pThis;
    Told answers;
    void SetUp() override { game.enterCity(); }
    // The callback holds the fixture's address, so it may be used only while the test runs.
    auto hear() {
        return [this](bool confirmed, int code) { answers.emplace_back(confirmed, code); };
    }
    void tap(const std::string& path) { game.tap("AlertSimpleFrame", path); }
};

}  // namespace

TEST_F(SimpleAlerts, TellHowTheyWereAnswered) {
    // A yes carries the number of its button, 1 or 2. The X and a tap beside the dialog both give
    // -1, and a Close from code gives 0.
    const struct {
        const char* name;
        std::function<void()> answer;
        std::pair<bool, int> told;
    } cases[] = {
        {"OK", [&] { tap(Buttons + "ButtonOK"); }, {true, 1}},
        {"the second button", [&] { tap(Buttons + "ButtonIcon"); }, {true, 2}},
        {"the X", [&] { tap(X); }, {false, -1}},
        {"beside it", [&] { game.tap(engine::Point(5, 5)); }, {false, -1}},
        {"a screen closes it", [&] { alert->Close(false); }, {false, 0}},
    };
    for (const auto& [name, answer, told] : cases) {
        answers.clear();
        alert->Show(68, "Really?", hear());
        // Needed after each Show, since a new question hides the second button again.
        alert->SetButtonIconVisible(true);
        answer();
        // Comparing with a list of one also proves that the callback did not run twice.
        EXPECT_EQ(answers, Told{told}) << name;
        EXPECT_FALSE(alert->IsShow()) << name;
    }

    int confirmed = 0;
    alert->Show(68, "Really?", [&] { ++confirmed; });
    tap(X);
    alert->Show(68, "Really?", [&] { ++confirmed; });
    tap(Buttons + "ButtonOK");
    EXPECT_EQ(confirmed, 1) << "who takes no parameters hears only that";
}

TEST_F(SimpleAlerts, StayWhenTheShadeIsIgnored) {
    alert->Show(68, "Really?", hear());
    // Two settings are tried one at a time: first the shade is ignored while the X is there, then
    // the shade counts again but the X is hidden. Either one has to keep the dialog open.
    alert->IgnorShadeBgClick(true);
    game.tap(engine::Point(5, 5));
    alert->IgnorShadeBgClick(false);
    alert->SetButtonCloseVisible(false);
    game.tap(engine::Point(5, 5));
    EXPECT_TRUE(alert->IsShow());
}

TEST_F(SimpleAlerts, AreAnsweredByNoWhenAnotherTakesTheirPlace) {
    alert->Show(68, "First?", hear());
    alert->SetButtonIconVisible(true);
    alert->Show(68, "Second?", hear());
    // The first question gets the same answer as from Close(false), before anybody touches the
    // second.
    EXPECT_EQ(answers, (Told{{false, 0}}));
    EXPECT_FALSE(game.control("AlertSimpleFrame", Buttons + "ButtonIcon")->isVisible());
    tap(Buttons + "ButtonOK");
    EXPECT_EQ(answers, (Told{{false, 0}, {true, 1}}));
}

TEST_F(SimpleAlerts, CanAskAgainFromAnAnswer) {
    // The callback opens the next question while Close is still dealing with the first. Close must
    // not shut what its own callback has just shown.
    alert->Show(68, "First?", [&](bool, int) { alert->Show(68, "Second?", hear()); });
    alert->Close(false);
    EXPECT_TRUE(alert->IsShow());
    EXPECT_EQ(game.text("AlertSimpleFrame", "#LabelContent"), "Second?");
    tap(Buttons + "ButtonOK");
    EXPECT_EQ(answers, (Told{{true, 1}}));
}

TEST_F(SimpleAlerts, AreSkippedOnceTheBoxWasTicked) {
    constexpr auto Refresh = E_AlertSimpleType(13);
    const auto ask = [&] {
        // Announced before each Show, because the box belongs to the question that follows. The
        // last Show in this test goes without it and opens although the box was ticked.
        alert->WillUseIgnorCheckBox(Refresh, true);
        alert->Show(68, "Refresh?", hear());
    };
    ask();
    tap("CanvasBaseMain.CanvasCheckBox.CheckBox");
    tap(X);
    EXPECT_FALSE(alert->IsIgnorCheck(Refresh)) << "only with a yes";
    ask();
    tap("CanvasBaseMain.CanvasCheckBox.CheckBox");
    tap(Buttons + "ButtonOK");
    // The third question does not open, yet its callback hears {true, 1} at once, as if OK had
    // been tapped.
    ask();
    EXPECT_FALSE(alert->IsShow());
    EXPECT_EQ(answers, (Told{{false, -1}, {true, 1}, {true, 1}}));
    alert->Show(68, "Something else?", hear());
    EXPECT_TRUE(alert->IsShow());
}

TEST_F(SimpleAlerts, HandBackThePickedItem) {
    AlertSimpleItemChooseFrame* choose = AlertSimpleItemChooseFrame::m_pThis;
    choose->Show(68, "Which?", hear());
    // The third item has a negative topNum, and picking it returns that number without its sign,
    // 7, and not its id 103.
    choose->SetItems(ItemCells{{.id = 101, .count = 1}, {.id = 102, .count = 1}, {.id = 103, .topNum = -7}});
    game.step();
    const auto ok = [&] { return game.control("AlertSimpleItemChooseFrame", Buttons + "ButtonOK"); };
    // OK stays locked until an item is picked.
    EXPECT_FALSE(ok()->IsTouchEnable());
    game.tap("AlertSimpleItemChooseFrame", "#ListBoxItems[0].CanvasCell2");
    EXPECT_EQ(choose->GetReturnValue(), 102);
    game.tap("AlertSimpleItemChooseFrame", "#ListBoxItems[0].CanvasCell3");
    EXPECT_EQ(choose->GetReturnValue(), 7);
    game.tap("AlertSimpleItemChooseFrame", Buttons + "ButtonOK");
    EXPECT_EQ(answers, (Told{{true, 1}}));
}

TEST_F(SimpleAlerts, ShowFewItemsSideBySideAndManyInAList) {
    // Hides the fixture's member of the same name, as this is another dialog.
    AlertSimpleItemFrame* alert = AlertSimpleItemFrame::m_pThis;
    alert->Show(68, "These?");
    // Four items still fit into the canvases, which are numbered from 1. A fifth moves all of them
    // into the list, one to a row, so row 4 holds the last.
    alert->SetItems(ItemCells(4, {.id = 101, .count = 1}));
    EXPECT_TRUE(alert->GetItemCanvas(4));
    alert->SetItems(ItemCells(5, {.id = 101, .count = 1}));
    EXPECT_FALSE(alert->GetItemCanvas(1));
    game.step();
    EXPECT_TRUE(game.control("AlertSimpleItemFrame", "#ListBoxItems[4].CanvasCell1"));
}

TEST_F(SimpleAlerts, TellTheChancesOfADraw) {
    AlertSimpleItemListBoxFrame* draw = AlertSimpleItemListBoxFrame::m_pThis;
    AlertSimpleItemListBoxFrame::Rewards rewards;
    // The weights add up to 4, so they read as 25, 25 and 50 percent. The true passed to
    // BindItemDatas hands these objects to the dialog, which deletes them when other data is
    // bound.
    for (int weight : {1, 1, 2}) rewards.push_back(new TypeResInfoBig_P{{5, 101, 1}, weight});
    draw->Show(false);
    draw->BindItemDatas(rewards, true);
    game.step();
    EXPECT_EQ(game.text("AlertSimpleItemListBoxFrame", "#ListBoxItems[0].CanvasCell1.Label"), "25.00%");
    EXPECT_EQ(game.text("AlertSimpleItemListBoxFrame", "#ListBoxItems[0].CanvasCell3.Label"), "50.00%");

    const TypeResInfoBig_P only{{5, 102, 1}, 3};
    rewards = {&only};
    // This reward lives on the stack, so it is bound with false and stays the caller's. Each call
    // leaves in the vector what was bound before: nothing here, as the dialog deleted its own, and
    // the address of this reward in the next call.
    draw->BindItemDatas(rewards, false);
    EXPECT_TRUE(rewards.empty()) << "the dialog deleted its own";
    AlertSimpleItemListBoxFrame::Rewards none;
    draw->BindItemDatas(none, false);
    EXPECT_EQ(none, AlertSimpleItemListBoxFrame::Rewards{&only}) << "the caller's come back";
}

TEST_F(SimpleAlerts, TellTheChosenNumber) {
    AlertSimpNumUseForm* form = AlertSimpNumUseForm::m_pThis;
    form->Show(10, hear());
    EXPECT_EQ(form->GetReturnValue(), 1);
    game.tap("AlertSimpNumUseForm", "CanvasMain.NumPickerCanvas.CanvasMax");
    EXPECT_EQ(form->GetReturnValue(), 10);
    EXPECT_EQ(game.text("AlertSimpNumUseForm", "#CanvasItem.Label1"), "10");
    game.tap("AlertSimpNumUseForm", "CanvasMain.Button");
    // Two calls with code 0 come before the button is pressed. Only code 1 means that the choice
    // is final.
    EXPECT_EQ(answers, (Told{{true, 0}, {true, 0}, {true, 1}}));

    // An empty callback is allowed, and the number can still be read afterwards.
    form->Show(10, {});
    static_cast<D_EditBox*>(game.control("AlertSimpNumUseForm", "CanvasMain.NumPickerCanvas.EditPage"))->SetText("7");
    game.tap("AlertSimpNumUseForm", "CanvasMain.Button");
    EXPECT_EQ(form->GetReturnValue(), 7) << "as typed";
}

TEST_F(SimpleAlerts, ExchangeAsManyHeroesAsTheChipsPayFor) {
    const std::string name = "AlertSimpleChipExchangeFrame";
    my<Player_Hero>()->SetMaxHeroNum(20);
    // One exchange costs 10. With 9 the label still shows 10, and with 25 the most is 2 exchanges,
    // shown as 20, with 5 left over.
    GetMainPlayer()->SetHeroClip(9);
    AlertSimpleChipExchangeFrame::m_pThis->Show(u16(11), false);
    EXPECT_EQ(game.text(name, "#Label"), "10") << "the price of one, too high for him";
    GetMainPlayer()->SetHeroClip(25);
    AlertSimpleChipExchangeFrame::m_pThis->Show(u16(11), false);
    EXPECT_EQ(game.text(name, "#Label"), "10");
    game.tap(name, "CanvasMain.NumPickerCanvas.CanvasMax");
    EXPECT_EQ(game.text(name, "#Label"), "20");
    game.tap(name, "CanvasMain.Button");
    // Gives the game time to send the request before the list of requests is read.
    game.run(1);
    const auto requests = game.requests();
    const auto exchange = std::ranges::find(requests, 1548, &sample::Message::id);
    ASSERT_NE(exchange, requests.end());
    // The number given to Show stands at byte 12 and the count of 2 at byte 16.
    EXPECT_EQ(exchange->get<u32>(12), 11u);
    EXPECT_EQ(exchange->get<u32>(16), 2u);
}
