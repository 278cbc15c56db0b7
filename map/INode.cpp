/*
 * Does the work that the kinds of node share: the link to the game data, frames that advance
 * outside a map, tips and flashing. Node and data point at each other, and SetData changes both
 * sides together. A node that comes back to the scene gets the chance to finish what leaving it
 * cut short.
 */
#include "map/INode.h"

#include "Classes/Logic/City/GameObjectManager.h"
#include "map/ActionManager.h"
#include "map/NodeActions.h"
#include "map/NodeManager.h"

using engine::Node;
using engine::Point;

static constexpr int FlashTag = 111001;

INode::INode() {
    NodeManager::GetInstance();  // sets NodeScale
    Node::setScale(NodeScale::base);
}

INode::~INode() {
    if (data) GameObjectManager::m_pThis->UnBindNode(data, this);
}

void INode::PlayWithoutMap() {
    selfScheduled = true;
    schedule({this, &INode::_OnFrame});
}

void INode::_OnFrame(float dt) { Kq_SAME_NAME::ActionManager::GetInstance()->UpdateNodeFrame(this, dt, true); }

void INode::onEnter() {
    const engine::Busy keep(this);  // the node's way ends now, and its listener may remove it for good
    Node::onEnter();
    // The first entry resumes nothing, only a return does. Resuming may take the node out of the
    // scene again, hence the isRunning check below.
    if (std::exchange(exited, false)) ResumeActions();
    // The node lost its updates if it left the scene.
    if (selfScheduled && isRunning()) schedule({this, &INode::_OnFrame});
}

void INode::onExit() {
    Node::onExit();
    exited = true;
}

void INode::SetData(NodeData* newData) {
    // Otherwise the old node would never hear that the data are gone.
    if (newData && newData->node && newData->node != this) newData->node->data = nullptr;
    // The old link is cut before the new one is made, so setting the same data twice leaves it
    // intact, and null only unlinks.
    if (data) data->node = nullptr;
    data = newData;
    if (data) data->node = this;
}

void INode::setVisible(bool visible) {
    if (visible == isVisible()) return;
    Node::setVisible(visible);
    if (shadow) shadow->setVisible(visible);
}

Point INode::GetTipPoint() {
    const float offset = nodeInfo ? nodeInfo->offsetX * NodeScale::inverse : 0;
    return {-offset, getContentSize().height / 2};
}

void INode::AddTip(Node* tip) {
    tip->setIgnoreAnchor(false);
    tip->setAnchor({0.5f, 0});
    tip->setPosition(GetTipPoint());
    // Cancels the node's scale: in a node scaled to 0.5 the tip gets 2. RemoveTip multiplies by
    // the node's scale again, which gives back 1 if that scale hasn't changed meanwhile.
    tip->setScale(1 / getScale());
    addChild(tip, 100);
}

void INode::RemoveTip(Node* tip) {
    tip->setScale(tip->getScale() * getScale());
    removeChild(tip);
}

// Gives the sprite its colour back.
static void finishFlash(engine::Sprite* sprite) {
    engine::Action* flash = sprite ? sprite->getActionByTag(FlashTag) : nullptr;
    if (!flash) return;
    if (auto* forever = dynamic_cast<CustomRepeatForever*>(flash)) forever->StopFlashing();
    sprite->stopActionByTag(FlashTag);
}

void INode::RunFlashing() {
    engine::Sprite* sprite = GetTextureBase();
    if (!sprite || !sprite->isVisible()) return;
    // The tint is relative, so a flash still under way must give the colour back first, or the new
    // one would start from a darkened sprite.
    finishFlash(sprite);
    engine::IntervalAction* darken = engine::act::tintBy(0.8f, -100, -100, -100);
    auto* flash = engine::autorelease(new CustomRepeatForever(engine::act::sequence({darken, darken->reverse()})));
    flash->setTag(FlashTag);
    sprite->runAction(flash);
    flashing = true;
}

void INode::StopFlashing() {
    if (std::exchange(flashing, false)) finishFlash(GetTextureBase());
}

// On false, x and y stay as the caller set them.
bool INode::GetAttackPoint(int& x, int& y) {
    if (!nodeInfo) return false;
    const auto point = nodeInfo->attackPoints.find(i8(direction));
    if (point == nodeInfo->attackPoints.end()) return false;
    x = point->second.x;
    y = point->second.y;
    return true;
}
