/*
 * Drags, throws, pinches and animates a ScrollView and checks its content offset after a given
 * number of frames. The fixture puts the view into a running scene and is its delegate, counting
 * the scroll messages. drag() leaves the finger down, so a test can look at the held state before
 * release() lifts it. Time passes only through frames().
 */
#include "engine/ScrollView.h"

#include "engine/Director.h"

using namespace engine;

namespace {

struct ScrollTest : testing::Test, ScrollViewDelegate {
    ScrollTest() {
        director.setSurface({640, 480}, false);
        Ptr<Scene> scene = Scene::create();
        director.runWithScene(scene);
        view = ScrollView::create({100, 200});
        view->setPosition(50, 50);
        view->setContentSize({100, 1000});
        view->setDirection(ScrollView::Direction::Vertical);
        view->setDelegate(this);
        // The view is 200 high and its content 1000, so offsets run from 200 - 1000 = -800 to 0.
        view->setContentOffset({0, -800});
        scene->addChild(view);
    }
    ~ScrollTest() override { director.runWithScene(nullptr); }
    void scrollViewDidScroll(ScrollView*) override { ++scrolls; }

    void frames(int count) {
        while (count--) {
            director.scheduler().step(1 / 30.f);
            director.actions().step(1 / 30.f);
        }
    }
    // Runs a frame after each move, so that time passes between the moves and a throw has a speed.
    void drag(Point from, Point by, int steps) {
        director.touches().began(1, from);
        for (int i = 1; i <= steps; ++i) {
            director.touches().moved(1, from + by * i / steps);
            frames(1);
        }
    }
    void release() { director.touches().ended(1, {}); }
    float y() const { return view->getContentOffset().y; }

    Director& director = *Director::instance();
    Ptr<ScrollView> view;
    int scrolls = 0;
};

}  // namespace

TEST_F(ScrollTest, AThrownListRunsOnAndStopsInsideItsBounds) {
    drag({100, 100}, {30, 100}, 10);
    EXPECT_EQ(view->getContentOffset().x, 0);
    // Eight of the ten steps of 10 count, so the offset goes from -800 to -720.
    EXPECT_NEAR(y(), -720, 1);  // the first two steps only pass the threshold of a drag
    EXPECT_TRUE(view->isTouchMoved());
    release();
    frames(3);
    EXPECT_GT(y(), -700);
    frames(100);
    const float resting = y();
    EXPECT_LT(resting, -500);
    frames(10);
    EXPECT_EQ(y(), resting);

    // Five quick throws carry the list to its upper end. Even then it may go at most 40 beyond, a
    // fifth of the view's height.
    for (int i = 0; i < 5; ++i) {
        drag({100, 60}, {0, 180}, 3);
        release();
        frames(5);
        EXPECT_LE(y(), 40);
    }
    frames(100);
    EXPECT_EQ(y(), 0);
}

TEST_F(ScrollTest, AHeldListSpringsBackAndATapMovesNothing) {
    drag({100, 240}, {0, -150}, 10);
    EXPECT_EQ(y(), -840);  // a fifth of the view beyond the end
    release();
    frames(30);
    EXPECT_EQ(y(), -800);
    scrolls = 0;
    // 9 stays under the threshold of a drag, so the delegate hears nothing.
    drag({100, 100}, {0, 9}, 3);
    release();
    frames(10);
    EXPECT_EQ(scrolls, 0);
    drag({100, 20}, {0, 90}, 3);  // the drag begins outside of the view
    release();
    EXPECT_EQ(scrolls, 0);
}

TEST_F(ScrollTest, OffsetsAreLimitedWhereTheRulesSaySo) {
    struct Case {
        const char* name;
        bool bounces, limited, force;
        float asked, got;
    };
    // The cases run on one view, and the maximum of 30 set by the last one stays for the checks
    // below. Without bouncing, 500 is cut to 0 and -900 to -800; a maximum of its own holds even
    // for a view that bounces.
    const Case cases[] = {
        {"bouncing", true, false, true, 500, 500},
        {"not bouncing", false, false, false, 500, 0},
        {"not bouncing, below", false, false, false, -900, -800},
        {"limits of its own", true, true, false, 500, 30},
    };
    for (const Case& c : cases) {
        view->setBounceable(c.bounces);
        if (c.limited) view->setMaxScrollOffset({0, 30});
        view->setContentOffset({0, c.asked}, false, c.force);
        EXPECT_EQ(y(), c.got) << c.name;
    }
    // A drag without movement, which just keeps a finger down on the view.
    drag({100, 100}, {}, 1);
    view->setContentOffset({0, 500});
    EXPECT_EQ(y(), 500) << "a drag goes beyond";
    view->setContentOffset({0, 500}, false, true);
    EXPECT_EQ(y(), 30) << "unless forced";
    release();

    view->setOffsetChangesAllowed(false);
    view->setContentOffset({0, -100});
    // Both the direct and the animated way must be refused.
    view->setContentOffset({0, -100}, true);
    frames(10);
    EXPECT_EQ(y(), 30);
}

TEST_F(ScrollTest, AnimatedOffsetsTakeTheirTimeAndTellTheDelegate) {
    view->setContentOffset({0, -300}, true);
    frames(3);
    EXPECT_GT(y(), -800);
    EXPECT_LT(y(), -300);
    // Seven frames are about 0.23 s, by which time the default animation has arrived.
    frames(4);
    EXPECT_EQ(y(), -300);
    EXPECT_GT(scrolls, 3);
    view->setContentOffsetInDuration({0, 0}, 1);
    frames(10);
    // A third of the way in time; the offset must stay where the animation was stopped.
    view->stopScrolling();
    const float stopped = y();
    frames(30);
    EXPECT_EQ(y(), stopped);
}

TEST_F(ScrollTest, TwoFingersPinchAboutTheirMiddleAndAThirdIsRefused) {
    view->setDirection(ScrollView::Direction::Both);
    view->setMaxScale(2);
    view->setContentOffset({0, -400});
    auto& touches = director.touches();
    touches.began(1, {100, 140});
    touches.began(2, {100, 160});
    touches.began(3, {100, 150});
    // The content point under the middle of the two fingers, which has to stay there while the
    // zoom changes.
    const Point middle = view->getContainer()->toNode(Point(100, 150));
    touches.moved(1, {100, 135});
    touches.moved(2, {100, 165});
    // The fingers go from 20 to 30 apart, which is 1.5 times the distance.
    EXPECT_NEAR(view->getZoomScale(), 1.5f, 1e-4f);
    EXPECT_LT(view->getContainer()->toNode(Point(100, 150)).distance(middle), 0.01f);
    // The third finger was refused, so its move changes nothing.
    touches.moved(3, {0, 0});
    // Now 105 apart, which would be more than five times the size, so the maximum of 2 holds.
    touches.moved(1, {100, 60});
    EXPECT_EQ(view->getZoomScale(), 2);
    view->setZoomChangesAllowed(false);
    view->setZoomScale(1);
    EXPECT_EQ(view->getZoomScale(), 2);
}
