/*
 * Keeps a role's picture in a child sprite and tracks its play by statusId and its way by
 * m_moving; a new status from _Play ends the way, and stop() does so without telling the listener.
 */
#pragma once
#include "map/INode.h"

// A hero or soldier: stands, walks, hops and acts in eight directions.
class RoleNode : public INode {
  public:
    RoleNode();

    void stop() override;
    float MoveTo(float speedFactor, float x, float y) override;
    float JumpTo(float speedFactor, float x, float y, float height, int status) override;
    bool IsMoving() override { return m_moving; }
    void MoveEndCallback() override;
    void SetMoveEndEvent(Event event) override { m_moveEnd = event; }
    // An order for the action just played is then not taken for a repeat by _Play.
    void LastFrameCallback() override { statusId = -2; }
    void PlayEndCallback() override;

    engine::Sprite* GetTextureBase() override { return m_sprite; }
    engine::Point GetTipPoint() override;
    bool GetAttackPoint(int& x, int& y) override;
    // Mirrors only the role's picture, not its children.
    void setScaleX(float scale) override { m_sprite->setScaleX(scale); }
    void setScaleY(float scale) override { m_sprite->setScaleY(scale); }

  protected:
    void _Play(int status, float duration, bool loop, float speedUp) override;

  private:
    void _start(int status, float duration, bool loop, float speedUp);
    void _endMove();
    bool m_moving = false;
    // statusId is 0 during a play without loop, so PlayEndCallback asks this instead.
    int m_lastPlayed = -1;
    engine::Sprite* m_sprite;
    Event m_moveEnd;
};
