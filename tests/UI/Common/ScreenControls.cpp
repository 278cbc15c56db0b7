// Tabs, check boxes and red dots, as the base of all screens handles them.
#include "Classes/Net/Awaited.h"
#include "Classes/Net/Message.h"
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Common/TabPictures.h"
#include "Classes/UI/Common/Tabs.h"
#include "tests/support/Ui.h"
#include "uitoolkit/D_Image.h"
#include "uitoolkit/D_Label.h"

namespace {

// Each group stands for one way to draw a tab: two canvases, two images with a title, a single
// image, and a ground with tabs listed out of the order of their tags. The groups lie at different
// heights, so a tap meets just one. The two tabs of OnGround share one place, which is why tests
// choose them by code and not by a tap.
constexpr const char* Layout = R"(<Layout Name="Screen" R_W="1" R_H="1">
    <Canvas Name="Tabs" W="300" H="50">
        <Canvas Name="A" X="0" W="100" H="50" Touch="1"><Canvas Name="CanvasSelected" W="9" H="9"/><Canvas Name="CanvasNormal" W="9" H="9" Visible="0"/></Canvas>
        <Canvas Name="B" X="100" W="100" H="50" Touch="1"><Canvas Name="CanvasSelected" W="9" H="9" Visible="0"/><Canvas Name="CanvasNormal" W="9" H="9"/></Canvas>
    </Canvas>
    <Canvas Name="Pictures" Y="100" W="300" H="50">
        <Canvas Name="A" X="0" W="100" H="50" Touch="1"><Image Name="ImageSelected" W="9" H="9"/><Image Name="ImageNormal" W="9" H="9" Visible="0"/>
            <Canvas Name="CanvasTabTitle" Y="20" W="90" H="20"><Label Name="Label" W="90" H="20" Color="1,1,1"/></Canvas></Canvas>
        <Canvas Name="B" X="100" W="100" H="50" Touch="1"><Image Name="ImageSelected" W="9" H="9" Visible="0"/><Image Name="ImageNormal" W="9" H="9"/>
            <Canvas Name="CanvasTabTitle" Y="10" W="90" H="20"><Label Name="Label" W="90" H="20" Color="9,9,9"/></Canvas></Canvas>
    </Canvas>
    <Canvas Name="Plain" Y="400" W="300" H="50">
        <Canvas Name="A" X="0" W="100" H="50" Touch="1"><Image Name="Img" W="9" H="9"/></Canvas>
        <Canvas Name="B" X="100" W="100" H="50" Touch="1"><Image Name="Img" W="9" H="9"/></Canvas>
    </Canvas>
    <Canvas Name="OnGround" Y="600" W="300" H="50"><Image Name="Ground" W="300" H="50"/>
        <Canvas Name="B" Tag="2" W="100" H="50" Touch="1"><Image Name="ImgSelected" W="9" H="9"/><Image Name="Img" W="9" H="9"/><Label Name="Label" W="9" H="9"/></Canvas>
        <Canvas Name="A" Tag="1" W="100" H="50" Touch="1"><Image Name="ImgSelected" W="9" H="9"/><Image Name="Img" W="9" H="9"/><Label Name="Label" W="9" H="9"/></Canvas>
    </Canvas>
    <Canvas Name="Box" Y="200" W="50" H="50" Touch="1"><Canvas Name="ImageCross" W="50" H="50"/></Canvas>
    <Canvas Name="Mail" Y="300" W="50" H="50"><Canvas Name="CanvasRedTip" W="9" H="9"><Label Name="Label" W="9" H="9"/></Canvas></Canvas>
    <Canvas Name="Rules" Y="500" W="300" H="50"><Label Name="Text" W="200" H="50" FSize="20" Multline="1"/><Image Name="Up" W="9" H="9"/><Image Name="Down" W="9" H="9"/></Canvas>
</Layout>)";

// The using lines make these inherited methods public here, whatever access the base gives them,
// so that the tests can call them directly.
class Screen : public BaseFrame {
  public:
    Screen() : BaseFrame("Screen.xml") {}
    using BaseFrame::_bindCheckBoxClick;
    using BaseFrame::_bindTabClick;
    using BaseFrame::_isCheckBoxSelected;
    using BaseFrame::_refreshRedTip;
    using BaseFrame::_triggerTabClick;
    using BaseFrame::ScrollText;
};

struct ScreenControls : testing::Test {
    // The screen is constructed before this body runs, so its file doesn't exist yet at that
    // point. It has to be written before Show(), which needs the layout.
    ScreenControls() {
        ui.package.write("Screen.xml", Layout);
        screen.Show();
    }
    // Runs before the members are destroyed, so the screen leaves the manager's stack while it
    // still exists.
    ~ScreenControls() override { FrameManager::m_pThis->CloseAllFrame(); }
    Ui ui;
    Screen screen;
    std::string seen;
};

}  // namespace

TEST_F(ScreenControls, TabsChangeTheirLooksBeforeTheirPage) {
    const auto note = [&](D_Control* tab) { seen += tab->GetName() + "! "; };
    const auto look = [&](D_Control* tab, bool on) { seen += tab->GetName() + (on ? "+ " : "- "); };
    // Binding by itself notes nothing. The notes come from the tap: the old tab's look goes off,
    // the new one's goes on, and only then does the page open, so a page finds its tab already
    // drawn.
    screen._bindTabClick("Tabs", note, false, look);
    ui.tap(screen.Get("Tabs.B"));
    EXPECT_EQ(seen, "A- B+ B! ");
    ui.tap(screen.Get("Tabs.B"));
    EXPECT_EQ(seen, "A- B+ B! ") << "it is selected already";
    // Index 1 is B, which is selected already. Unlike a tap, this runs the whole sequence again,
    // looks included.
    screen._triggerTabClick("Tabs", 1);
    EXPECT_EQ(seen, "A- B+ B! A- B+ B! ") << "code may open its page again";
    screen.SetEffectPlaying(true);
    ui.tap(screen.Get("Tabs.A"));
    EXPECT_EQ(seen, "A- B+ B! A- B+ B! ") << "not while an effect plays";
    screen.SetEffectPlaying(false);
}

TEST_F(ScreenControls, TabsChangeWhileTheirPagesAreAskedFor) {
    // Records a request as sent that gets no answer, so one is still awaited when the next tab is
    // tapped. The tap must get through all the same.
    const auto ask = [&](D_Control* tab) {
        seen += tab->GetName();
        constexpr MsgHead Request[2]{{8, 1234}, {}};
        Awaited::Sent(Request[0], SequenceAt, {});
    };
    screen._bindTabClick("Tabs", ask);
    for (const char* tab : {"Tabs.B", "Tabs.A", "Tabs.B"}) ui.tap(screen.Get(tab));
    EXPECT_EQ(seen, "BAB");
    // What is awaited is kept outside the fixture, so the three open requests would otherwise last
    // into the next test.
    Awaited::Clear();
}

TEST_F(ScreenControls, TheSelectedTabsTitleStandsOut) {
    // The callback is empty on purpose: binding and tapping have to work for a group that changes
    // only its looks.
    screen._bindTabClick("Pictures", {});
    ui.tap(screen.Get("Pictures.B"));
    // The tabs exchange what the layout gave them. A began as the selected one with its title at
    // 20 and colour 1, B with 10 and colour 9; after the tap B has 20 and colour 1, and A has 10.
    EXPECT_EQ(screen.Get("Pictures.B.CanvasTabTitle")->getPositionY(), 20);
    EXPECT_EQ(screen.Get("Pictures.A.CanvasTabTitle")->getPositionY(), 10);
    EXPECT_EQ(screen.Get<D_Label>("Pictures.B.CanvasTabTitle.Label")->GetTTFColor().r, 1);
}

TEST_F(ScreenControls, TheSelectedTabHasItsPictureOrItsMark) {
    // Names the image control, then its picture when chosen and when not. The object is callable,
    // so it serves as the look of a group and can also be applied to a single tab, as below.
    constexpr TabPictures Look{"Img", "chosen.png", "other.png"};
    screen._bindTabClick(
        "Plain", [](D_Control*) {}, false, Look);
    ui.tap(screen.Get("Plain.B"));
    EXPECT_EQ(screen.Get<D_Image>("Plain.A.Img")->GetImageName(), "other.png");
    EXPECT_EQ(screen.Get<D_Image>("Plain.B.Img")->GetImageName(), "chosen.png");
    // This tab has no control named Img. Its ImageSelected and ImageNormal are shown and hidden
    // instead, and no picture is exchanged.
    Look(screen.Get("Pictures.B"), true);
    EXPECT_TRUE(screen.Get("Pictures.B.ImageSelected")->isVisible());
    EXPECT_FALSE(screen.Get("Pictures.B.ImageNormal")->isVisible());
}

// A layout may have a ground among its tabs, list them in any order, and show both pictures of each at first.
TEST_F(ScreenControls, TabsAreFoundAmongOtherThings) {
    auto* group = screen.Get<D_Canvas>("OnGround");
    screen._bindTabClick("OnGround", [&](D_Control* tab) { seen = tab->GetName(); });
    struct Case {
        const char* name;
        std::function<void()> choose;
    };
    // An index counts the tabs in the order of the layout and skips the ground, so 0 is B and 1 is
    // A; TabFor() goes by the tag, so 2 is B. Tag 3 and index 2 fit no tab, and A, chosen just
    // before, is still the one noted and shown.
    for (const Case& c : {Case{"B", [&] { screen._triggerTabClick("OnGround", 0); }},
                          {"A", [&] { screen._triggerTabClick("OnGround", 1); }},
                          {"B", [&] { screen._triggerTabClick(TabFor(group, 2)); }},
                          {"A", [&] { screen._triggerTabClick("OnGround.A"); }},
                          {"A", [&] { screen._triggerTabClick(TabFor(group, 3)); }},
                          {"A", [&] { screen._triggerTabClick("OnGround", 2); }}}) {
        c.choose();
        EXPECT_EQ(seen, c.name);
        // Both pictures of both tabs are checked, because the layout shows all four at first and
        // choosing a tab has to hide two of them.
        for (const std::string tab : {"A", "B"}) {
            EXPECT_EQ(screen.Get("OnGround." + tab + ".ImgSelected")->isVisible(), tab == c.name) << tab;
            EXPECT_EQ(screen.Get("OnGround." + tab + ".Img")->isVisible(), tab != c.name) << tab;
        }
    }
}

TEST_F(ScreenControls, TabsNamesHaveTheirColoursOnAnyGround) {
    constexpr TabPictures Look{"Img", "chosen.png", "other.png", TabNames{{1, 2, 3}, {4, 5, 6}}};
    // Leaves B without a control named Img: its one picture is now called ImageNormal. A keeps
    // both of its pictures, so the colours are tested with and without the named image.
    screen.Get<D_Canvas>("OnGround.B")->RemoveControl("ImgSelected");
    screen.Get("OnGround.B.Img")->SetName("ImageNormal");
    const std::tuple<const char*, bool, engine::Color> cases[] = {{"OnGround.A", true, {1, 2, 3}},
                                                                  {"OnGround.A", false, {4, 5, 6}},
                                                                  {"OnGround.B", true, {1, 2, 3}},
                                                                  {"OnGround.B", false, {4, 5, 6}}};
    for (const auto& [tab, isChosen, color] : cases) {
        Look(screen.Get(tab), isChosen);
        EXPECT_EQ(screen.Get<D_Label>(std::string(tab) + ".Label")->GetColor(), color) << tab << isChosen;
    }
}

TEST_F(ScreenControls, CheckBoxesTellTheirNewState) {
    // The last argument is the state to start with. The layout shows ImageCross at first, yet the
    // box counts as unselected after this, and the first tap turns it on.
    screen._bindCheckBoxClick(
        "Box", [&](D_Control*, bool on) { seen += on ? "on " : "off "; }, false);
    EXPECT_FALSE(screen._isCheckBoxSelected("Box"));
    ui.tap(screen.Get("Box"));
    ui.tap(screen.Get("Box"));
    EXPECT_EQ(seen, "on off ");
}

TEST_F(ScreenControls, RedDotsCountUpToTheirLimit) {
    struct Case {
        int count, most;
        const char* text;
    };
    // A count above the limit shows the limit with a plus: 120 of 99 gives 99+, while 99 itself
    // stays 99. A limit of 0 means none, and -1 shows the dot without a number.
    for (const Case& c : {Case{120, 99, "99+"}, {99, 99, "99"}, {5, 0, "5"}, {-1, 0, ""}}) {
        SCOPED_TRACE(c.count);
        EXPECT_TRUE(screen._refreshRedTip("Mail", c.count, c.most));
        EXPECT_TRUE(screen.Get("Mail.CanvasRedTip")->isVisible());
        EXPECT_EQ(screen.Get<D_Label>("Mail.CanvasRedTip.Label")->GetText(), c.text);
    }
    // With false the dot is hidden. Box has no CanvasRedTip inside it, and the result tells the
    // caller so.
    screen._refreshRedTip("Mail", false);
    EXPECT_FALSE(screen.Get("Mail.CanvasRedTip")->isVisible());
    EXPECT_FALSE(screen._refreshRedTip("Box", true));
}

TEST_F(ScreenControls, OnlyLongTextsHaveArrows) {
    for (const bool isLong : {false, true}) {
        // The label is 200 wide and 50 high with letters of size 20, so four letters fit on a line
        // and 400 need far more height than there is. The layout shows both arrows at first, so
        // the short text has to hide them.
        screen.ScrollText("Rules.Text", std::string(isLong ? 400 : 4, 'a'));
        for (const char* arrow : {"Rules.Up", "Rules.Down"}) EXPECT_EQ(screen.Get(arrow)->isVisible(), isLong);
    }
}
