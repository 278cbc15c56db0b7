/*
 * Checks which events controls raise when a finger presses, holds, moves, leaves, lifts or is
 * taken away. The tests show controls from a piece of XML, mostly let a Listener subscribe to
 * them, and then drive a finger through Ui, or through the TouchDispatcher where a second or a
 * cancelled finger is needed. The Listener turns an event into a letter, so a whole gesture is
 * compared as a short string such as "dkkc". Reading that string empties it, so the order of
 * gestures and checks within a test matters.
 */
#include "tests/support/Canvas.h"
#include "tests/support/Ui.h"
#include "uitoolkit/D_Button.h"
#include "uitoolkit/D_CheckBox.h"
#include "uitoolkit/D_Image.h"

using namespace engine;

namespace {

// Notes the events that a control raises.
struct Listener {
    // Letters stand in the order in which the events came, so a test checks their order and number
    // too.
    std::string heard;
    // The handler gets the control but not the kind of event, so there is one instance of it for
    // each letter.
    template <char Letter>
    void hear(D_Control*) {
        heard += Letter;
    }
    void listenTo(D_Control& control) {
        control.AppendEvent(Evt_Down, {this, &Listener::hear<'d'>});
        control.AppendEvent(Evt_Click, {this, &Listener::hear<'c'>});
        control.AppendEvent(Evt_Keep, {this, &Listener::hear<'k'>});
        control.AppendEvent(Evt_UpOutside, {this, &Listener::hear<'o'>});
        control.AppendEvent(Evt_MoveOut, {this, &Listener::hear<'l'>});
        control.AppendEvent(Evt_MoveIn, {this, &Listener::hear<'e'>});
    }
    // Empties the record as it returns it, so the next check sees just what came after this one.
    std::string take() { return std::exchange(heard, ""); }
};

}  // namespace

TEST(Touches, TellTapsHoldsSwipesAndDragsApart) {
    Ui ui;
    D_Frame& frame = ui.show(R"(<Canvas Name="A" X="100" Y="100" W="200" H="100" Touch="1"/>)");
    D_Control& control = *frame.GetControl("A");
    Listener listener;
    listener.listenTo(control);
    // The control spans 100 to 300 across and 100 to 200 up, so this is its middle.
    const Point inside(200, 150);

    ui.tap("A");
    EXPECT_EQ(listener.take(), "dc");

    ui.press(inside);
    EXPECT_FLOAT_EQ(control.getScale(), 0.85f) << "it shrinks while pressed";
    ui.frames(11);
    ui.lift();
    EXPECT_EQ(listener.take(), "dkkc") << "held for a third of a second";
    EXPECT_EQ(control.getScale(), 1);

    ui.press(inside);
    Director::instance()->frame(1);  // this second was over when the finger came
    ui.lift();
    EXPECT_EQ(listener.take(), "dc");

    // 200 + 30 = 230 is still left of the edge at 300, so the finger has moved but the click comes
    // all the same.
    ui.drag(inside, {30, 0}, 2);
    EXPECT_EQ(listener.take(), "dc");
    EXPECT_TRUE(control.IsMoved());

    // 150 + 200 = 350 lies beyond the edge at 200: leaving gives 'l', and lifting out there gives
    // 'o' in place of the click.
    ui.drag(inside, {0, 200}, 2);
    EXPECT_EQ(listener.take(), "dlo") << "lifted outside";

    // A finger that leaves and comes back before it lifts still clicks.
    ui.press(inside);
    ui.move({0, 0});
    ui.move(inside);
    ui.lift();
    EXPECT_EQ(listener.take(), "dlec");

    // A swipe takes the place of the click. 45 units to either side are enough for one while 35
    // are still a tap, so the string reads as "d<", "d>" and "dc".
    control.AppendEvent(Evt_SwipeLeft, {&listener, &Listener::hear<'<'>});
    control.AppendEvent(Evt_SwipeRight, {&listener, &Listener::hear<'>'>});
    ui.drag(inside, {-45, 0}, 2);
    ui.drag(inside, {45, 0}, 2);
    ui.drag(inside, {-35, 0}, 2);
    EXPECT_EQ(listener.take(), "d<d>dc");

    // With this set, 25 units upwards raise Evt_Move and no click, while the same way downwards
    // remains a tap.
    control.SetDragUp(true);
    control.AppendEvent(Evt_Move, {&listener, &Listener::hear<'^'>});
    ui.drag(inside, {0, 25}, 2);
    ui.drag(inside, {0, -25}, 2);
    EXPECT_EQ(listener.take(), "d^dc");
}

// A lies at 50 to 150 in a Box that ends at 100, so its right half is cut off. Under lies behind
// both, which shows whether a touch that A doesn't take falls through to it.
TEST(Touches, OnlyReachWhatCanBeSeenAndUsed) {
    Ui ui;
    D_Frame& frame = ui.show(R"(
        <Canvas Name="Under" W="200" H="200" Touch="1"/>
        <Canvas Name="Box" W="100" H="100"><Canvas Name="A" X="50" W="100" H="100" Touch="1"/></Canvas>)");
    Listener under, listener;
    under.listenTo(*frame.GetControl("Under"));
    D_Control& control = *frame.GetControl("Box.A");
    listener.listenTo(control);
    // What A heard stands before the bar and what Under heard behind it.
    const auto tapped = [&](Point at) {
        ui.tap(at);
        return listener.take() + "|" + under.take();
    };
    EXPECT_EQ(tapped({75, 50}), "dc|") << "the control above keeps the touch";
    EXPECT_EQ(tapped({125, 50}), "|dc") << "outside its canvas it is cut off";
    frame.Visible("Box", false);
    EXPECT_EQ(tapped({75, 50}), "|dc");
    frame.Visible("Box");
    control.setScaleX(0);
    EXPECT_EQ(tapped({75, 50}), "|dc") << "turned until it is as thin as a line";
    control.setScaleX(1);
    // A disabled control lets the touch through to the one behind it, whereas a disabled frame,
    // below, gives it to neither.
    control.SetEnabled(false);
    EXPECT_EQ(tapped({75, 50}), "|dc");
    control.SetEnabled(true);
    frame.SetEnabled(false);
    EXPECT_EQ(tapped({75, 50}), "|");
}

TEST(Touches, ASecondFingerOnAPressedControlDoesNothing) {
    Ui ui;
    D_Frame& frame = ui.show(R"(
        <Canvas Name="Under" W="300" H="300" Touch="1"/><Canvas Name="A" X="100" Y="100" W="200" H="100" Touch="1"/>)");
    Listener under, listener;
    under.listenTo(*frame.GetControl("Under"));
    listener.listenTo(*frame.GetControl("A"));
    TouchDispatcher& touches = Director::instance()->touches();
    ui.press({200, 150});
    // Finger 2 comes down on A while the finger of ui.press still holds it. It then lifts outside
    // and is cancelled once, and neither may end or repeat the press of the first.
    touches.began(2, {250, 150});
    touches.moved(2, {0, 0});
    touches.ended(2, {0, 0});
    touches.began(2, {250, 150});
    touches.cancelled(2, {250, 150});
    EXPECT_EQ(listener.take(), "d");
    ui.lift();
    EXPECT_EQ(listener.take(), "c");
    // The second finger isn't handed on to the control behind either, though that one covers the
    // same point.
    EXPECT_EQ(under.take(), "");
}

TEST(Touches, AScreenMayCloseInItsHandler) {
    Ui ui;
    D_Frame& frame =
        ui.show(R"(<Canvas Name="Main" W="200" H="200"><Canvas Name="A" W="100" H="100" Touch="1"/></Canvas>)");
    int clicks = 0;
    // The handler removes the parent of the very control whose click is being delivered, so the
    // rest of the delivery must cope with a control that has left the screen.
    frame.Click("Main.A", [&] {
        ++clicks;
        frame.RemoveControl("Main");
    });
    ui.tap("Main.A");
    EXPECT_EQ(clicks, 1);
    EXPECT_EQ(frame.GetControl("Main"), nullptr);
}

TEST(Touches, HidingAPressedControlEndsItsTouch) {
    Ui ui;
    D_Frame& frame =
        ui.show(R"(<Canvas Name="Box" W="100" H="100"><Canvas Name="A" W="100" H="100" Touch="1"/></Canvas>)");
    Listener listener;
    listener.listenTo(*frame.GetControl("Box.A"));
    ui.press({50, 50});
    // Hiding the parent is enough. The press ends as if lifted outside, with 'o' and no click, and
    // the control gets its full size back, so that it doesn't come back shrunken.
    frame.Visible("Box", false);
    ui.lift();
    frame.Visible("Box");
    EXPECT_EQ(listener.take(), "do");
    EXPECT_EQ(frame.GetControl("Box.A")->getScale(), 1);
    ui.tap("Box.A");
    EXPECT_EQ(listener.take(), "dc");
}

TEST(Touches, AFingerThatTheSystemTakesAwayHoldsNothing) {
    Ui ui;
    ui.package.write("ui/a.png", picture({"RG", "BW"}));
    D_Frame& frame = ui.show(R"(<Canvas Name="A" W="100" H="50" Touch="1"/>
        <Image Name="B" X="100" W="100" H="50" Touch="1" SizeMode="0" Image="ui/a.png"/>)");
    Listener listener;
    for (const char* name : {"A", "B"}) {
        D_Control* control = frame.GetControl(name);
        listener.listenTo(*control);
        ui.press(ui.middle(control));
        // Cancels the finger that ui.press has put down, which is number 1. After that neither a
        // hold, a click nor an 'o' may follow, however many frames pass.
        Director::instance()->touches().cancelled(1, {});
        ui.frames(10);
        EXPECT_EQ(listener.take(), "d") << name;
    }
    EXPECT_EQ(frame.GetControl("A")->getScale(), 1);
    // The square picture is 50 wide at the height of 50, so (100 - 50) / 2 = 25 puts it in the
    // middle, where it stood before the press.
    EXPECT_EQ(ui.get<D_Image>("B").GetImage()->getPosition(), Point(25, 0));
}

TEST(Touches, ButtonsImagesAndCheckBoxes) {
    Ui ui;
    ui.package.write("ui/a.png", picture({"RG", "BW"}));
    D_Frame& frame = ui.show(R"(
        <Button Name="Button" W="100" H="50" Text="go"/>
        <Image Name="Image" X="100" W="100" H="50" Touch="1" SizeMode="0" Image="ui/a.png"/>
        <CheckBox Name="Check" X="200" W="100" H="40" Touch="1" Filler="{1,ui/a.png}" Filler_W="30" Filler_H="30"/>)");
    Listener listener;
    for (const char* name : {"Button", "Image"}) {
        listener.listenTo(*frame.GetControl(name));
        ui.tap(name);
        EXPECT_EQ(listener.take(), "dc") << name;
    }
    ui.get<D_Button>("Button").SetEnabled(false);
    ui.tap("Button");
    EXPECT_EQ(listener.take(), "");

    const Node* shown = ui.get<D_Image>("Image").GetImage();
    EXPECT_EQ(shown->getPosition(), Point(25, 0)) << "after a press it stands in the middle again";

    auto& check = ui.get<D_CheckBox>("Check");
    ui.press(ui.middle(&check));
    EXPECT_TRUE(check.IsChecked()) << "it turns when the finger comes down";
    // Lifting doesn't turn it a second time; it takes the next tap to clear it.
    ui.lift();
    ui.tap("Check");
    EXPECT_FALSE(check.IsChecked());
}
