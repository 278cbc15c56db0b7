/*
 * Shows and hides the mask of PlatformImpl over a white scene. Pixels tell whether it covers the
 * picture, and a touch delegate tells whether touches still get through.
 */
#include "Folders.h"
#include "engine/Files.h"
#include "platform/PlatformImpl.h"
#include "tests/support/ApplicationLayerDouble.h"
#include "tests/support/Canvas.h"
#include "uitoolkit/D_UI.h"

using namespace engine;

namespace {

// Counts its touches. The count is above 0 when it is returned, so the touch is claimed.
struct Button : TouchDelegate {
    int touches = 0;
    bool onTouchBegan(Touch*) override { return ++touches; }
};

TEST(Mask, CoversTheScreenAndTakesItsTouches) {
    Canvas canvas(200, 150);
    Files::instance()->setPackage(BUILD_DIR "/content");
    canvas.scene()->addChild(ColorRect::create(Color(255, 255, 255), 255, Size(200, 150)));
    D_UI::m_pThis->Init(canvas.scene());
    Layer* layer = D_UI::m_pThis->GetUILayer();
    Button button;
    TouchDispatcher& touches = Director::instance()->touches();
    touches.add(&button, -4, true);
    // Returns the touches of this tap alone, because the count is set back to 0.
    auto tap = [&] {
        touches.began(0, {100, 20});
        touches.ended(0, {100, 20});
        return std::exchange(button.touches, 0);
    };
    EXPECT_EQ(tap(), 1);

    PlatformImpl* platform = PlatformImpl::getInstance();
    platform->ShowMask();
    platform->ShowMask();
    EXPECT_EQ(layer->getChildren().size(), 1u);
    canvas.draw();
    EXPECT_NE(canvas.at(5, 5), "ffffff");
    EXPECT_NE(canvas.at(100, 75), canvas.at(5, 5));  // the waiting sign turns in the middle
    EXPECT_EQ(tap(), 0);

    // Hiding twice must leave no debt: the single ShowMask() below works at once.
    platform->HideMask();
    platform->HideMask();
    canvas.draw();
    EXPECT_EQ(canvas.at(5, 5), "ffffff");
    EXPECT_EQ(tap(), 1);
    platform->ShowMask();
    EXPECT_EQ(tap(), 0);
    platform->HideMask();

    ApplicationLayerDouble phone;
    platform->OpenGrowserSkip("http://a", false);  // the page opens in the browser, so no mask is shown
    EXPECT_EQ(tap(), 1);
    // The dispatcher has the address of a local object, which must be taken out before the test
    // ends.
    touches.remove(&button);
}

}  // namespace
