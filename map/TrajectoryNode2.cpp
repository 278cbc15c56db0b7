/*
 * Sends the head of a comet from corner to corner of a rectangle; each arrival calls back, picks
 * the next corner and sends the head on, so the round has no end.
 */
#include "map/TrajectoryNode2.h"

using engine::Point;

void TrajectoryNode2::PlayWidthRect(float, float width, float height, bool clockwise, int start) {
    const auto* comet = nodeInfo ? nodeInfo->kind<CometData>(0) : nullptr;
    statusId = 0;
    if (!comet || !_makeHead(*comet)) return;
    m_head->setScale(m_head->getScale() / getScale());
    const float a = width / getScale() / 2, b = height / getScale() / 2;
    const std::array<Point, 4> corners{Point(-a, b), Point(a, b), Point(a, -b), Point(-a, -b)};
    // From start 0 the head passes corners 1, 2, 3, 0 clockwise and 3, 2, 1, 0 otherwise. The 7
    // keeps the index from falling below 0.
    for (int i = 0; i < 4; ++i) m_corners[i] = corners[(start + (clockwise ? i + 1 : 7 - i)) % 4];
    m_head->SetMoveEndEvent({this, &TrajectoryNode2::PlayWidthRect_MoveEndCallback});
    m_head->setPosition(corners[start % 4]);
    m_corner = 0;
    _sendOn();
    CreateFrag();
}

void TrajectoryNode2::_sendOn() { m_head->MoveTo(0, m_corners[m_corner].x, m_corners[m_corner].y); }

bool TrajectoryNode2::PlayWidthRect_MoveEndCallback(INode*) {
    m_head->setPosition(m_corners[m_corner]);  // the head's way also ends here when the node leaves the scene
    m_corner = (m_corner + 1) % 4;
    m_head->Play(0);
    _sendOn();
    return true;
}
