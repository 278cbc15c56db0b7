/*
 * Shows, covers and closes small screens and checks the stack that FrameManager keeps: who is
 * visible, who takes touches, and in which order they lie. Full screens hide what is below them,
 * while windows leave it visible but disabled. Noting<Base> records which hooks ran and how often
 * an event was heard, so the tests also see when a screen is built, filled and still listening.
 * The manager and some settings are shared by all tests, so what a test opens or changes there has
 * to be closed or set back.
 */
#include "Classes/Logic/Game/AudioManager.h"
#include "Classes/Logic/Game/Configuration.h"
#include "Classes/UI/Common/BaseSubFrame.h"
#include "Classes/UI/Common/FormBase2.h"
#include "Classes/UI/Common/FrameManager.h"
#include "engine/Action.h"
#include "tests/support/Ui.h"
#include "uitoolkit/D_Control.h"

namespace {

constexpr NC::Event<> Happened{1};

// A screen that notes which of its hooks ran.
template <class Base>
class Noting : public Base {
  public:
    explicit Noting(const char* layout, int traits = 0) : Base(layout, traits) {}
    // Empties the record as it returns it, so each check sees just the hooks that ran since the
    // one before.
    std::string calls() { return std::exchange(m_calls, ""); }
    int heard = 0;
    bool wasEnabled = false;  // while it was filled

  private:
    void _initUI() override {
        m_calls += "build ";
    }
    void _setText() override {
        m_calls += "text ";
    }
    void _initData() override {
        // Runs again each time the screen is filled, yet one notification must raise heard by one
        // only; ListensUntilItIsClosedForGood relies on that.
        this->Listen(Happened, &Noting::_hear);
        wasEnabled = this->IsEnabled();
        m_calls += "data ";
    }
    void _hear() { ++heard; }
    std::string m_calls;
};

class ScreenStack : public testing::Test {
  protected:
    // Full.xml fills the whole screen and so covers others, while Window.xml is 400 by 300 and
    // doesn't. Edge in Tab.xml has the Ipx mark that moves it away from a cut-out.
    ScreenStack() {
        ui.package.write("Full.xml",
                         R"(<Layout Name="Full" R_W="1" R_H="1"><Canvas Name="Page" W="400" H="300"/></Layout>)");
        ui.package.write("Tab.xml",
                         R"(<Layout Name="Tab" W="1" H="1"><Canvas Name="Inner" R_W="1" R_H="1"/>
            <Canvas Name="Edge" X="10" W="20" H="20" Ipx="1"/></Layout>)");
        ui.package.write("Window.xml", R"(<Layout Name="Window" W="400" H="300">
            <Canvas Name="Body" R_W="1" R_H="1" Touch="1" Zoom="0"/>
            <Canvas Name="CloseImg" Right="0" Top="0" W="40" H="40" Touch="1"/></Layout>)");
        ui.package.write("PopUp.xml", R"(<Layout Name="PopUp" W="200" H="200" IsPop="1"/>)");
    }
    // The screens are members and end after this body, so they leave the stack while they still
    // exist. A screen that is local to a test ends earlier and has to be closed there.
    ~ScreenStack() override { screens->CloseAllFrame(); }
    // Counts 30 frames to the second and drops a fraction: 0.3 s is 9 frames.
    void seconds(float seconds) { ui.frames(int(seconds * 30)); }

    Ui ui;
    FrameManager* screens = FrameManager::m_pThis;
    Noting<BaseFrame> first{"Full.xml"}, second{"Full.xml"};
    Noting<FormBase> window{"Window.xml", Frame_Centred};
};

}  // namespace

TEST_F(ScreenStack, RunsEachHookWhenItIsDue) {
    first.Show();
    EXPECT_EQ(first.calls(), "build text data ");
    first.Show();
    EXPECT_EQ(first.calls(), "");
    first.Close(false);
    first.Show();
    EXPECT_EQ(first.calls(), "data ");
    first.Close(false);
    // The language changes while the screen is closed, so the next Show() has to set the texts
    // again before it fills in the data. The controls aren't built anew.
    g_Lang = 3;
    first.Show();
    EXPECT_EQ(first.calls(), "text data ");
}

TEST_F(ScreenStack, AScreenComesBackWhenTheFullOneOverItGoes) {
    Noting<BaseFrame2> keeping("Full.xml");
    // Pairs each screen with the hooks expected on its return: an ordinary one is filled again, a
    // BaseFrame2 runs none.
    for (auto [below, onReturn] : {std::pair<BaseFrame*, std::string>(&first, "data "), {&keeping, ""}}) {
        SCOPED_TRACE(below == &first ? "an ordinary screen" : "a screen that keeps its data");
        // calls() belongs to Noting, whose two versions here are different types, so it can't be
        // reached through the BaseFrame pointer.
        auto calls = [&] { return below == &first ? first.calls() : keeping.calls(); };
        below->Show();
        calls();
        second.Show();
        EXPECT_FALSE(below->IsShow());
        second.Close(false);
        EXPECT_TRUE(below->IsShow() && below->IsEnabled());
        EXPECT_EQ(calls(), onReturn);
        below->Close(false);
    }
}

TEST_F(ScreenStack, WhatMovesInACoveredScreenGoesOnWhenItComesBack) {
    Noting<BaseFrame2> keeping("Full.xml");
    int arrivals = 0;
    keeping.Show();
    // Half a second of waiting is held up while the screen is covered. After one second below the
    // other screen nothing has arrived; after one more in view it has, and once only.
    keeping.Get("Page")->runAction(
        engine::act::sequence({engine::act::delay(0.5f), engine::act::call([&] { ++arrivals; })}));
    second.Show();
    seconds(1);
    EXPECT_EQ(arrivals, 0);
    second.Close(false);
    seconds(1);
    EXPECT_EQ(arrivals, 1);
    keeping.Close(false);
}

TEST_F(ScreenStack, ListensUntilItIsClosedForGood) {
    first.Show();
    second.Show();
    NC::Notify(Happened);
    EXPECT_EQ(first.heard, 1) << "a covered screen is up to date when it comes back";
    // The return fills the screen again and so calls Listen() a second time. A doubled listener
    // would make the next count 3 instead of 2.
    second.Close(false);
    NC::Notify(Happened);
    EXPECT_EQ(first.heard, 2) << "one listener, however often it was shown";
    first.Close(false);
    NC::Notify(Happened);
    EXPECT_EQ(first.heard, 2);
}

TEST_F(ScreenStack, AWindowLiesOnAShade) {
    first.Show();
    window.Show(false);
    EXPECT_TRUE(first.IsShow());
    EXPECT_FALSE(first.IsEnabled());
    // The first point lies beside the window and the second on it. Neither may close this window,
    // which was made without Frame_ShadeCloses.
    ui.tap({20, 20});
    ui.tap({512, 384});
    EXPECT_TRUE(window.IsShow()) << "only its button closes it";
    ui.tap(window.GetControl("CloseImg"));
    // Gives the window time to finish closing; the screen below takes touches again after that.
    seconds(0.3f);
    EXPECT_FALSE(window.IsShow());
    EXPECT_TRUE(first.IsEnabled());

    Noting<FormBase> closing("Window.xml", Frame_Centred | Frame_ShadeCloses);
    closing.Show(false);
    ui.tap({512, 384});
    EXPECT_TRUE(closing.IsShow()) << "a tap on the window isn't one beside it";
    ui.tap({20, 20});
    seconds(0.3f);
    EXPECT_FALSE(closing.IsShow());
}

TEST_F(ScreenStack, AWindowThatIsShownWhileItShrinksStays) {
    window.Show(true);
    window.Close(true);
    seconds(0.1f);
    EXPECT_TRUE(window.IsShow());
    // Comes while the window is still shrinking. It has to call off the closing, so the second
    // that follows must not take the window away; the data is filled in again, but nothing is
    // rebuilt or stacked twice.
    window.Show(true);
    seconds(1);
    EXPECT_TRUE(window.IsShow());
    EXPECT_EQ(window.calls(), "build text data data ");
    EXPECT_EQ(screens->GetShowFrames().size(), 1u);
}

TEST_F(ScreenStack, ClosesWhatIsAskedFor) {
    struct Case {
        bool above, self;
        std::vector<BaseFrame*> left;
    };
    Noting<FormBase> middle("Window.xml"), top("Window.xml");
    // The stack is first, middle, top. Taking out middle alone leaves first and top, taking out
    // what is above it leaves first and middle, and both together leave first.
    for (const Case& c :
         {Case{false, true, {&first, &top}}, {true, false, {&first, &middle}}, {true, true, {&first}}}) {
        SCOPED_TRACE(testing::Message() << "those above: " << c.above << ", itself: " << c.self);
        first.Show();
        middle.Show(false);
        top.Show(false);
        screens->PopFrame(&middle, c.above, c.self);
        EXPECT_EQ(screens->GetShowFrames(), c.left);
        // Being shown and being on the stack must agree for each screen. Windows don't hide what
        // is below them, so first stays visible throughout.
        for (BaseFrame* frame :
             {static_cast<BaseFrame*>(&first), static_cast<BaseFrame*>(&middle), static_cast<BaseFrame*>(&top)})
            EXPECT_EQ(frame->IsShow(), std::ranges::count(c.left, frame) == 1);
        EXPECT_TRUE(c.left.back()->IsEnabled());
        screens->CloseAllFrame();
    }
}

TEST_F(ScreenStack, AFullScreenThatIsShownAgainFromAboveRisesAndTakesTouches) {
    int taps = 0;
    for (bool asItWasLeft : {false, true}) {
        first.Show();
        first.GetControl("Page")->SetTouchEnable(true);
        first.Click("Page", [&] { ++taps; });
        second.Show();
        window.Show(false);
        // Both ways of showing have to raise the screen that second hides. It moves instead of
        // being added again, so the stack still holds three.
        asItWasLeft ? first.ShowFrame() : first.Show();
        EXPECT_EQ(screens->GetTopFrame(), &first);
        EXPECT_EQ(screens->GetShowFrames().size(), 3u);
        ui.tap(first.GetControl("Page"));
        // The second round binds Click to Page again, and one tap must still count as one.
        EXPECT_EQ(std::exchange(taps, 0), 1);
        first.Close(false);
        EXPECT_TRUE(second.IsShow() && window.IsEnabled());
        screens->CloseAllFrame();
    }
}

TEST_F(ScreenStack, AScreenBelowAWindowThatIsShownAgainStaysThereUnlessItAsksToRise) {
    Noting<FormBase> other("Window.xml");
    for (BaseFrame* below : {static_cast<BaseFrame*>(&first), static_cast<BaseFrame*>(&other)}) {
        below->Show();
        window.Show(false);
        // Unlike in the test before, the lower screen is still visible here, so a plain Show()
        // leaves it below the window. With SetCloseLastToShow(true) the same call brings it to the
        // top.
        below->Show();
        EXPECT_EQ(screens->GetTopFrame(), &window);
        below->SetCloseLastToShow(true);
        below->Show();
        EXPECT_EQ(screens->GetTopFrame(), below);
        EXPECT_EQ(screens->GetShowFrames().size(), 2u);
        screens->CloseAllFrame();
    }
}

TEST_F(ScreenStack, AScreenThatClosesAndOpensBelowAWindowCanChooseItsTab) {
    Noting<FormBase> other("Window.xml");
    other.Show();
    window.Show(false);
    other.Close(false);
    other.Show();
    // The screen has to be enabled while _initData() runs, though it ends up disabled below the
    // window once Show() returns.
    EXPECT_TRUE(other.wasEnabled);
    EXPECT_TRUE(window.IsEnabled() && !other.IsEnabled());
    screens->CloseAllFrame();
}

TEST_F(ScreenStack, AWindowThatAFullScreenHasCoveredOpensAgainOverIt) {
    first.Show();
    window.Show(false);
    second.Show();
    ASSERT_FALSE(window.IsShow());
    window.Show(false);
    EXPECT_TRUE(window.IsShow() && window.IsEnabled());
    // The covered window was still remembered below second. Showing it again moves it to the top,
    // so it appears once in the list.
    EXPECT_EQ(screens->GetShowFrames(), (std::vector<BaseFrame*>{&first, &second, &window}));
    window.Close(false);
    EXPECT_TRUE(second.IsShow() && second.IsEnabled());
    screens->CloseAllFrame();
}

TEST_F(ScreenStack, AWindowThatEndsBelowAnotherLeavesTheStackAndStopsListening) {
    Noting<FormBase> other("PopUp.xml");
    // The window's shrinking is under way when another one opens over it, and the second of frames
    // lets it end there.
    const auto shrinksUnderAnother = [&] {
        window.Close(true);
        other.Show(true);
        seconds(1);
    };
    const auto allIsClosedOverIt = [&] {
        second.Show();
        screens->CloseAllFrame();
    };
    const auto isTakenOut = [&] {
        second.Show();
        screens->PopFrame(&window, false, true);
    };
    for (const std::function<void()>& end :
         {std::function<void()>(shrinksUnderAnother), std::function<void()>(allIsClosedOverIt),
          std::function<void()>(isTakenOut)}) {
        first.Show();
        window.Show(true);
        // A page listens on its own, so it has to stop together with its window. It must still
        // exist after the window has closed, because its count is read below.
        auto& page = *new Noting<BaseSubFrame>("Tab.xml");
        page.ShowTo(&window, "Body");
        end();
        EXPECT_FALSE(window.IsShow());
        EXPECT_EQ(screens->GetFrameIndex(&window), -1);
        NC::Notify(Happened);
        // The window's count is never set back, so this sum also covers the rounds before.
        EXPECT_EQ(window.heard + page.heard, 0);
        screens->CloseAllFrame();
    }
}

TEST_F(ScreenStack, AFullScreenOverAShrinkingWindowCoversWhatLiesBelowIt) {
    Noting<FormBase> lower("Window.xml");
    first.Show();
    lower.Show(true);
    window.Show(true);
    window.Close(true);
    second.Show();
    // Looks once at the start and once after the window has finished shrinking. Its end must not
    // bring back the screens that second covers.
    for (int moment = 0; moment < 2; ++moment) {
        EXPECT_FALSE(lower.IsShow() || first.IsShow());
        seconds(1);
    }
    second.Close(false);
    EXPECT_TRUE(lower.IsShow() && lower.IsEnabled());
    EXPECT_TRUE(first.IsShow() && !first.IsEnabled());
    screens->CloseAllFrame();
}

TEST_F(ScreenStack, ATabPageFollowsItsParent) {
    auto& page = *new Noting<BaseSubFrame>("Tab.xml");  // its parent deletes it
    first.Show();
    page.ShowTo(&first, "Page");
    EXPECT_EQ(page.calls(), "build text data ");
    // The layout itself is 1 by 1, but Inner fills it, so a width of 400 shows that the page took
    // the size of the canvas Page.
    EXPECT_EQ(page.GetControl("Inner")->getContentSize().width, 400) << "it takes its canvas's size";
    // A page belongs to its screen and takes no place of its own on the stack.
    EXPECT_EQ(screens->GetShowFrames().size(), 1u);
    second.Show();
    EXPECT_FALSE(page.IsShow());
    second.Close(false);
    EXPECT_TRUE(page.IsShow());
    first.Get("Page")->setVisible(false);
    EXPECT_FALSE(page.IsShow());
}

TEST_F(ScreenStack, ATabPageMakesWayForTheCutOutOnce) {
    auto& page = *new Noting<BaseSubFrame>("Tab.xml");
    first.Show();
    page.ShowTo(&first, "Page");
    const float before = page.GetControl("Edge")->getPositionX();
    g_biPoneSreenOffset = 1;
    // The parent makes way for the cut-out too, so a page that added this to its parent's shift
    // would move Edge by 60 instead of 30. The setting before this line has to be on first, and
    // both are put back at the end for later tests.
    D_UI::m_pThis->SetScreenOffset(30, 0);
    EXPECT_EQ(page.GetControl("Edge")->getPositionX() - before, 30);
    D_UI::m_pThis->SetScreenOffset(0, 0);
    g_biPoneSreenOffset = 0;
}

TEST_F(ScreenStack, ClicksAreHeardAgainWhenAScreenGoesDuringItsEffect) {
    Noting<BaseFrame2> keeping("Full.xml");
    first.Show();
    first.SetEffectPlaying(true);
    first.Close(false);
    // The flag lives in AudioManager and not in the screen, so it would outlast the screen and
    // keep clicks silent. Closing clears it, and so does being covered, as the second half shows.
    EXPECT_FALSE(AudioManager::m_pThis->screenEffect);
    keeping.Show();
    keeping.SetEffectPlaying(true);
    second.Show();
    EXPECT_FALSE(AudioManager::m_pThis->screenEffect) << "it was covered";
    screens->CloseAllFrame();
}
