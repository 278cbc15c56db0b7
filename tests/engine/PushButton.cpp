/*
 * Sends touches through the Director to a PushButton and checks when it reports down and up and
 * which title it shows. The Screen is both the running scene and the receiver, and collects the
 * reports in one string. That string is compared after each group of touches, so the groups build
 * on each other and their order matters.
 */
#include "engine/PushButton.h"

#include "engine/Director.h"

using namespace engine;

namespace {

struct Screen : Scene {
    void down() { told += "down "; }
    void up() {
        told += "up ";
        // Removes the very button whose call is running.
        removeAllChildren();  // as a click that closes the button's screen
    }
    std::string told;
};

}  // namespace

TEST(PushButton, ClicksWhenTheFingerIsLiftedInside) {
    Director& director = *Director::instance();
    auto& touches = director.touches();
    Ptr<Screen> screen = Ptr<Screen>::take(new Screen);
    director.runWithScene(screen);
    PushButton* button = PushButton::create("Go", 20);
    button->setPreferredSize({100, 50});
    button->setTitle("Going", PushButton::Highlighted);
    button->setTitle("Gone", PushButton::Disabled);
    button->onDown({screen.get(), &Screen::down});
    button->onUpInside({screen.get(), &Screen::up});
    screen->addChild(button);
    // Leaves the scene as the button's only holder, so up() ends it during its own click. The
    // button pointer must not be used after that.
    drainAutoreleased();

    const Point inside(50, 25), outside(150, 25);
    touches.began(1, inside);
    EXPECT_EQ(button->getTitle(), "Going");
    touches.moved(1, outside);
    EXPECT_EQ(button->getTitle(), "Go");
    touches.ended(1, outside);
    // A touch that begins outside never belongs to the button, even if it is lifted inside.
    touches.began(1, outside);
    touches.ended(1, inside);
    button->setEnabled(false);
    EXPECT_EQ(button->getTitle(), "Gone");
    touches.began(1, inside);
    touches.ended(1, inside);
    EXPECT_EQ(screen->told, "down ");
    button->setEnabled(true);
    // The button itself is still visible; its hidden parent alone must keep touches away.
    screen->setVisible(false);
    touches.began(1, inside);
    touches.ended(1, inside);
    EXPECT_EQ(screen->told, "down ");
    screen->setVisible(true);
    // A scale of 0 has no inverse, so the touch cannot be turned into a point of the button.
    screen->setScale(0);
    touches.began(1, inside);
    touches.ended(1, inside);
    EXPECT_EQ(screen->told, "down ");
    screen->setScale(1);
    touches.began(1, inside);
    touches.ended(1, inside);
    EXPECT_EQ(screen->told, "down down up ");
    EXPECT_EQ(screen->getChildrenCount(), 0u);
    director.runWithScene(nullptr);
}
