// Maps and lists that are larger than their place: a finger can drag them to their ends, and no control lies beyond.
#include "desktop/studio/Shots.h"
#include "engine/Director.h"
#include "tests/support/Game.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_TableView.h"
#include "uitoolkit/KqScrollViewEx.h"

using namespace engine;

static D_Control* controlOf(Node* node) {
    while (node && !dynamic_cast<D_Control*>(node)) node = node->getParent();
    return static_cast<D_Control*>(node);
}

static std::string nameOf(Node* node) {
    std::string name;
    for (; node; node = node->getParent())
        if (auto* control = dynamic_cast<D_Control*>(node)) name = control->GetName() + "." + name;
    return name;
}

// Collects the maps and lists of the topmost screen. Screens below it take no touches.
static void collect(Node& node, std::vector<Ptr<ScrollView>>& views) {
    if (!node.isVisible()) return;
    if (dynamic_cast<KqScrollViewEx*>(&node) || dynamic_cast<D_TableView*>(&node))
        if (const D_Control* control = controlOf(&node); control->IsEnabled() && control->IsFrameEnable())
            views.push_back(static_cast<ScrollView*>(&node));
    for (Node* child : node.getChildren()) collect(*child, views);
}

// Names the controls that take touches, but lie where no drag can bring them into view.
static std::string strays(Node& node, Node& container) {
    const auto* control = dynamic_cast<D_Control*>(&node);
    if (!node.isVisible()) return "";
    const Size content = container.getContentSize();
    std::string found;
    // The ground may reach beyond the part that can be seen.
    const bool isGround = node.getContentSize().width > content.width;
    if (control && control->IsTouchEnable() && control->IsEnabled() && !isGround) {
        const Point middle = container.toNode(Finger::middle(control));
        const bool isInside = middle.x >= 0 && middle.x <= content.width && middle.y >= 0 && middle.y <= content.height;
        if (!isInside) found = control->GetName() + " ";
    }
    for (Node* child : node.getChildren())
        if (!dynamic_cast<ScrollView*>(child)) found += strays(*child, container);
    return found;
}

// Drags from several places, because other controls may lie over the middle.
static bool drag(Game& game, ScrollView& view, Point way) {
    const Point before = view.getContentOffset();
    const Size size = view.getViewSize();
    for (const Point start : {Point(0.5f, 0.5f), {0.5f, 0.2f}, {0.5f, 0.8f}, {0.2f, 0.5f}, {0.8f, 0.5f}}) {
        game.drag(view.toWorld({size.width * start.x, size.height * start.y}), way, 4);
        game.run(0.3f);
        if (!view.isRunning() || !(view.getContentOffset() == before)) return true;
    }
    return false;
}

static void expectFarEnds(Game& game, ScrollView& view) {
    constexpr int Least = 30, Most = 15;  // how many points it must be able to move; the most drags to an end
    const Point low = view.minContainerOffset(), high = view.maxContainerOffset();
    const Size size = view.getViewSize(), content = view.getContentSize();
    const float zoom = view.getZoomScale();
    const auto direction = view.getDirection();
    const auto goTo = [&](auto distance, Point way) {  // in a long list it is enough that each drag moves it on
        for (int drags = 0; drags < Most && view.isRunning() && distance() > 1; ++drags)
            if (!drag(game, view, way)) return false;
        return true;
    };
    if (direction != ScrollView::Direction::Vertical && content.width * zoom > size.width + Least) {
        EXPECT_TRUE(goTo([&] { return view.getContentOffset().x - low.x; }, {-size.width * 0.4f, 0}));
        EXPECT_TRUE(goTo([&] { return high.x - view.getContentOffset().x; }, {size.width * 0.4f, 0}));
    }
    if (direction != ScrollView::Direction::Horizontal && content.height * zoom > size.height + Least) {
        EXPECT_TRUE(goTo([&] { return view.getContentOffset().y - low.y; }, {0, -size.height * 0.4f}));
        EXPECT_TRUE(goTo([&] { return high.y - view.getContentOffset().y; }, {0, size.height * 0.4f}));
    }
}

struct FarEnds : testing::TestWithParam<int> {};
INSTANTIATE_TEST_SUITE_P(Screens, FarEnds, testing::Range(0, 8));

TEST_P(FarEnds, OfMapsAndListsAreReached) {
    Game game;
    game.enterCity();
    const std::vector<std::string> screens = shots::screens();
    for (size_t i = size_t(GetParam()); i < screens.size(); i += 8) {
        SCOPED_TRACE(screens[i]);
        shots::open(screens[i]);
        game.run(0.5f);
        std::vector<Ptr<ScrollView>> views;
        collect(*Director::instance()->getRunningScene(), views);
        for (ScrollView* view : views) {
            if (!view->isRunning()) continue;
            SCOPED_TRACE(nameOf(view));
            EXPECT_EQ(strays(*view->getContainer(), *view->getContainer()), "");
            expectFarEnds(game, *view);
        }
        shots::close(screens[i]);
        game.run(0.3f);
    }
}
