#include "Classes/UI/Event/MiniGame/FlyingSparks.h"

#include "engine/Action.h"
#include "map/NodeManager.h"
#include "map/SimpleParticleNode.h"
#include "uitoolkit/D_Control.h"
#include "uitoolkit/D_UI.h"

using namespace engine;

static Point middleOf(const D_Control& control) {
    return control.toWorld({float(control._width() / 2), float(control._height() / 2)});
}

// All sparks of a kind fly along the same way, so their node is turned and stretched.
void FlyTo(INode* node, const D_Control& to) {
    constexpr float Seconds = 0.5f, Way = 350;
    auto* sparks = dynamic_cast<SimpleParticleNode*>(node);
    if (!sparks) return;
    const Point goal = sparks->getParent()->toNode(middleOf(to)), way = goal - sparks->getPosition();
    sparks->MoveTo(0, goal.x, goal.y);
    sparks->setScale(std::hypot(way.x, way.y) / Way);
    sparks->SetFlyTarget(0, Way, Seconds);
}

void FlySparks(int number, D_Control& layer, const D_Control& from, const D_Control& to) {
    INode* node = NodeManager::GetInstance()->GetNode(number, 1);
    if (!node) return;
    node->setPosition(layer.toNode(middleOf(from)));
    layer.addChild(node);
    node->Play(0);
    FlyTo(node, to);
    // The screens' layer counts the time, because a closed screen stops the node's own actions.
    D_UI::m_pThis->GetUILayer()->runAction(
        act::sequence({act::delay(1), act::call([node = Ptr<INode>(node)] { node->removeFromParent(); })}));
}
