/*
 * Turns the pointing hand so that it fits in the window, and puts it on a node with its tip at a
 * given point.
 */
#include "Classes/UI/Guide/GuideHand.h"

#include "map/NodeManager.h"
#include "uitoolkit/D_UI.h"

using engine::Point;

float GuideHand::Reach() { return 84 * D_UI::m_pThis->GetFixedScale(); }

// With a reach of 84 and a screen 1000 wide, a tip at x = 950 lies beyond 916, so the hand comes
// from the left.
GuideHand::GuideHand(Point tip) : fromLeft(tip.x > D_UI::GetScreenSize().width - Reach()), fromAbove(tip.y < Reach()) {}

INode* GuideHand::Show(engine::Node& ground, Point tip) const {
    constexpr int Hand = 20103;
    INode* hand = NodeManager::GetInstance()->GetNode(Hand, 1);
    if (!hand) return nullptr;
    hand->setRotation(fromAbove ? (fromLeft ? 180 : 270) : (fromLeft ? 90 : 0));
    hand->setPosition(tip);
    hand->Play(0);
    hand->PlayWithoutMap();
    hand->setAnchor({});
    ground.addChild(hand);
    return hand;
}
