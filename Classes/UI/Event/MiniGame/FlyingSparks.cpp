#include "Classes/UI/Event/MiniGame/FlyingSparks.h"

#include "engine/Action.h"
#include "map/NodeManager.h"
#include "map/SimpleParticleNode.h"
#include "uitoolkit/D_Control.h"

using namespace engine;

static Point middleOf(const D_Control& control) {
    return control.toWorld({float(control._width() / 2), float(control._height() / 2)});
}

void FlyTo(INode* node, const D_Control& to) {
    constexpr float Seconds = 0.5f;
    auto* sparks = dynamic_cast<SimpleParticleNode*>(node);
    if (!sparks) return;
    const Point way = sparks->toNode(middleOf(to));
    sparks->SetFlyTarget(way.x, way.y, Seconds);
}

void FlySparks(int number, D_Control& layer, const D_Control& from, const D_Control& to) {
    INode* node = NodeManager::GetInstance()->GetNode(number, 1);
    if (!node) return;
    node->setPosition(layer.toNode(middleOf(from)));
    layer.addChild(node);
    node->Play(0);
    FlyTo(node, to);
    node->runAction(act::sequence({act::delay(1), act::removeSelf()}));
}
