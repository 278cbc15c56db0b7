/*
 * Sends particle nodes or short-lived sprites from one place on the screen to the middle of a
 * control. Positions pass through world coordinates: middleOf gives a control's centre there, and
 * toNode brings it into the space of the node that draws. FlySparks puts a numbered node on a
 * layer, aims it with FlyTo and has it removed after a delay, while FlyTrail adds one sprite per
 * step of a timed action.
 */
#include "Classes/UI/Event/MiniGame/FlyingSparks.h"

#include "engine/Action.h"
#include "engine/Sprite.h"
#include "map/NodeManager.h"
#include "map/SimpleParticleNode.h"
#include "uitoolkit/D_Control.h"
#include "uitoolkit/D_UI.h"

using namespace engine;

static Point middleOf(const D_Control& control) {
    return control.toWorld({float(control._width() / 2), float(control._height() / 2)});
}

void FlyTo(INode* node, const D_Control& to, float seconds) {
    auto* sparks = dynamic_cast<SimpleParticleNode*>(node);
    if (!sparks) return;
    const Point goal = sparks->toNode(middleOf(to));
    sparks->SetFlyTarget(goal.x, goal.y, seconds);
}

static void addSpark(Node& layer, Point at) {
    Sprite* spark = Sprite::create("animation2/4322/0.png");
    if (!spark) return;
    spark->setPosition(at);
    spark->setScale(float(80 + rand() % 20) / 100);
    // The spark shrinks to nothing in 0.01 to 0.49 seconds and then removes itself, so the layer
    // doesn't fill up.
    spark->runAction(act::sequence({act::scaleTo(float(1 + rand() % 49) / 100, 0), act::removeSelf()}));
    layer.addChild(spark);
}

void FlyTrail(Node& layer, Point from, const D_Control& to) {
    constexpr float Begins = 0.2f;  // part of the way
    const Point start = layer.toNode(from), way = layer.toNode(middleOf(to)) - start;
    layer.runAction(act::during(TrailSeconds, [=, &layer](float progress) {
        const float done = Begins + (1 - Begins) * progress;
        // The height runs ahead of the width, which bends the path: at done = 0.5 the spark has
        // 50% of the way in x but 0.5 * 1.6 = 80% in y. At done = 1 the factor is 1, so the arc
        // ends on the goal.
        addSpark(layer, start + Point(way.x * done, way.y * done * (2.2f - 1.2f * done)));
    }));
}

void FlySparks(int number, D_Control& layer, const D_Control& from, const D_Control& to, SparkTimes seconds) {
    FlySparks(number, layer, middleOf(from), to, seconds);
}

void FlySparks(int number, D_Control& layer, Point from, const D_Control& to, SparkTimes seconds) {
    INode* node = NodeManager::GetInstance()->GetNode(number, 1);
    if (!node) return;
    node->setPosition(layer.toNode(from));
    layer.addChild(node);
    node->Play(0);
    FlyTo(node, to, seconds.flight);
    // The screens' layer counts the time, because a closed screen stops the node's own actions.
    D_UI::m_pThis->GetUILayer()->runAction(
        act::sequence({act::delay(seconds.shown), act::call([node = Ptr<INode>(node)] { node->removeFromParent(); })}));
}
