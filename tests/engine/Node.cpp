/*
 * Checks the life of nodes in a scene: drawing order, ownership, entering and leaving, scheduled
 * calls, transforms and cascading colours. Named nodes write what happens to them into one shared
 * string, and the tests compare that string to prove the order of events. The fixture runs a scene
 * on the shared Director and takes it off again at the end. Many tests call drainAutoreleased()
 * first, so that the references left are those of parents and of the test.
 */
#include "engine/Director.h"

using namespace engine;

namespace {

std::string s_told;

// Writes its name with + when it enters, with - and its reference count when it leaves, with !
// when it is destroyed, and bare when it is drawn.
struct Named : Node {
    explicit Named(const char* name, std::function<void(Named&)> onLeaving = {}) : name(name), onLeaving(onLeaving) {}
    ~Named() override { s_told += name + "! "; }
    void onEnter() override {
        Node::onEnter();
        s_told += name + "+ ";
    }
    void onExit() override {
        // The base class goes first and passes the exit on to the children, so a child's note
        // stands before its parent's.
        Node::onExit();
        s_told += name + "-" + std::to_string(references()) + " ";
        if (onLeaving) onLeaving(*this);
    }
    void draw(Renderer&) override { s_told += name + " "; }
    void count(float) { ++ticks; }
    void leave(float) {
        removeFromParent();
        ++ticks;  // the object lives until the call returns
    }
    std::string name;
    std::function<void(Named&)> onLeaving;
    int ticks = 0;
};

// The caller does not own the result. It lives until the next drainAutoreleased() unless a parent
// or a Ptr holds it.
Named* make(const char* name, std::function<void(Named&)> onLeaving = {}) {
    return autorelease(new Named(name, onLeaving));
}

struct NodeTest : testing::Test {
    NodeTest() {
        director.runWithScene(scene);
        s_told.clear();
    }
    // The director outlives the test, so it has to let go of the scene here.
    ~NodeTest() override { director.runWithScene(nullptr); }
    Director& director = *Director::instance();
    Ptr<Scene> scene = Scene::create();
    std::string drawn() {
        s_told.clear();
        scene->visit(director.renderer(), {});
        return s_told;
    }
};

}  // namespace

TEST_F(NodeTest, DrawsByZThenByArrival) {
    Named* parent = make("parent");
    scene->addChild(parent);
    Named *a = make("a"), *b = make("b"), *c = make("c"), *under = make("under");
    parent->addChild(a, 5);
    parent->addChild(b, 1);
    parent->addChild(c, 5);
    parent->addChild(under, -999);
    // A negative z is drawn before the parent itself. a and c share z 5 and keep the order in
    // which they were added.
    EXPECT_EQ(drawn(), "under parent b a c ");
    // Reordering to the same z counts as a new arrival, so a moves behind c.
    parent->reorderChild(a, 5);
    EXPECT_EQ(drawn(), "under parent b c a ");
    // The largest int catches an order found by subtracting, which would overflow against the -999
    // of under.
    b->setZ(std::numeric_limits<int>::max());
    c->setVisible(false);
    EXPECT_EQ(drawn(), "under parent a b ");
    // A hidden child is not drawn but keeps its place in the sorted list.
    EXPECT_EQ(parent->getChildren(), (std::vector<Node*>{under, c, a, b}));
}

TEST_F(NodeTest, ParentsHoldTheOnlyReference) {
    Named* parent = make("parent");
    parent->addChild(make("child"));
    scene->addChild(parent);
    drainAutoreleased();
    parent->schedule({parent, &Named::count});
    parent->runAction(act::delay(1));
    // Neither the scheduled call nor the action may hold the node, or it would outlive its
    // removal.
    EXPECT_EQ(parent->references(), 1);
    s_told.clear();
    parent->removeFromParent();
    // Both leave while still alive. Then the parent's destructor writes its note before the base
    // class lets go of the child.
    EXPECT_EQ(s_told, "child-1 parent-1 parent! child! ");
}

TEST_F(NodeTest, DestructorsMayUseTheNodeLikeAnyOther) {
    struct Tidy : Node {
        ~Tidy() override {
            // Takes a reference to an object already being destroyed. When self goes out of scope
            // the count drops to zero again, and that must not delete the node a second time.
            Ptr<Node> self = this;
            removeAllChildren();
            s_told += "tidy ";
        }
    };
    Node* node = autorelease(new Tidy);
    node->addChild(make("child"));
    drainAutoreleased();
    EXPECT_EQ(s_told, "tidy child! ");
}

// As a control does with the lights around it, which are its parent's children.
TEST_F(NodeTest, ChildrenMayTakeOthersAwayWhenTheyEndWithTheirParent) {
    struct Control : Node {
        Ptr<Node> light = make("light");
        // Runs while the parent is letting go of its children, so the list changes under that
        // walk. The light must end once, and last must still lose the parent's reference.
        ~Control() override { light->removeFromParent(); }
    };
    auto* control = autorelease(new Control);
    const Ptr<Node> last = make("last");
    Node* parent = Node::create();
    parent->addChild(control);
    parent->addChild(control->light);
    parent->addChild(last);
    drainAutoreleased();
    EXPECT_EQ(s_told, "light! ");
    EXPECT_EQ(last->references(), 1);
}

TEST_F(NodeTest, NodesLeaveAndComeWhileOthersLeave) {
    Named* last = make("last");
    scene->addChild(make("first", [&](Named&) { last->removeFromParent(); }));
    scene->addChild(last);
    scene->addChild(make("between"));
    drainAutoreleased();
    s_told.clear();
    // The scene walks through its children while the first one removes last. That node leaves and
    // dies in the middle of the walk, and between must still get its turn.
    director.runWithScene(nullptr);
    EXPECT_EQ(s_told, "first-1 last-1 last! between-1 ");
}

TEST_F(NodeTest, CallsRestOutsideTheSceneAndEndWithCleanUp) {
    Ptr<Named> node = make("node");
    node->schedule({node.get(), &Named::count});
    node->runAction(act::sequence({act::delay(0), act::call([&] { s_told += "acted "; })}));
    s_told.clear();
    auto step = [&] {
        director.scheduler().step(1);
        director.actions().step(1);
    };
    // The node is in no scene yet, so neither its scheduled call nor its action moves.
    step();
    EXPECT_EQ(node->ticks, 0);
    scene->addChild(node);
    step();
    EXPECT_EQ(node->ticks, 1);
    EXPECT_EQ(s_told, "node+ acted ");
    // Without clean-up the call only pauses: this step adds nothing, and the one after the node
    // returns brings ticks to 2.
    node->removeFromParent(false);
    step();
    scene->addChild(node);
    step();
    EXPECT_EQ(node->ticks, 2);
    // The default cleans up, so the call is gone for good even though the node comes back.
    node->removeFromParent();
    scene->addChild(node);
    step();
    EXPECT_EQ(node->ticks, 2);
    node->schedule({node.get(), &Named::leave});
    drainAutoreleased();
    step();
    EXPECT_EQ(node->ticks, 3);
    // Only the test's own Ptr is left, as leave() took the node from its parent during the step.
    EXPECT_EQ(node->references(), 1);
}

TEST_F(NodeTest, TransformsTurnAboutTheAnchor) {
    struct Case {
        const char* name;
        float rotationX, rotationY;
        bool ignoresAnchor;
        Point corner, far;  // where (0, 0) and (10, 20) come to lie
    };
    // The anchor lies at (5, 10) in the node, so the upright corner is at (95, 90). A quarter turn
    // clockwise takes the corner's offset (-5, -10) to (-10, 5), hence (90, 105). Equal angles
    // turn the node, while 180 on one axis alone mirrors it.
    const Case cases[] = {
        {"upright", 0, 0, false, {95, 90}, {105, 110}},
        {"position is the corner", 0, 0, true, {100, 100}, {110, 120}},
        {"clockwise", 90, 90, false, {90, 105}, {110, 95}},
        {"mirrored left to right", 0, 180, false, {105, 90}, {95, 110}},
        {"mirrored top to bottom", 180, 0, false, {95, 110}, {105, 90}},
    };
    for (const Case& c : cases) {
        Node* node = Node::create();
        node->setContentSize({10, 20});
        node->setAnchor({0.5f, 0.5f});
        node->setPosition(100, 100);
        node->setRotationX(c.rotationX);
        node->setRotationY(c.rotationY);
        node->setIgnoreAnchor(c.ignoresAnchor);
        EXPECT_LT(node->toWorld({0, 0}).distance(c.corner), 1e-4f) << c.name;
        EXPECT_LT(node->toWorld({10, 20}).distance(c.far), 1e-4f) << c.name;
        EXPECT_LT(node->toNode(c.far).distance({10, 20}), 1e-4f) << c.name;
    }
}

TEST_F(NodeTest, OpacityAndColourCascadeOnlyWhenAsked) {
    Node *parent = Node::create(), *child = Node::create();
    parent->addChild(child);
    child->setOpacity(128);
    parent->setOpacity(128);
    EXPECT_EQ(child->getDisplayedOpacity(), 128);
    parent->setCascadeOpacity(true);
    // 128 * 128 / 255 gives 64. The child's own value stays as it was set; only the displayed one
    // is multiplied.
    EXPECT_EQ(child->getDisplayedOpacity(), 64);
    child->setOpacity(255);
    EXPECT_EQ(child->getDisplayedOpacity(), 128);
    EXPECT_EQ(child->getOpacity(), 255);
    parent->setCascadeColor(true);
    parent->setColor({255, 0, 51});
    child->setColor({100, 100, 100});
    // Each channel is multiplied by itself: 255, 0 and 51 of 255 applied to 100 give 100, 0 and
    // 20.
    EXPECT_EQ(child->getDisplayedColor(), Color(100, 0, 20));
}
