#pragma once
#include "Classes/Logic/scene/SelfScene.h"
#include "map/GroundTiles.h"

// The square on which a player builds his part of what a team defends. It lights up while something is moved there.
class GuardScene : public SelfScene {
  public:
    void InitGuard();
    void OnFrame(float seconds) override;
    engine::Point FindRoom(int building);  // its first free cell, or (-1, -1)

  private:
    void InitPlayer() override;
    void OnMoveEnd(INode* node, bool ended, bool* flag) override;
    void _touched(int area, int x, int y, INode* node);
    void _moveBegins(INode* node);
    void _moves(INode* node, bool valid);
    void _showSquare();

    engine::Handler<void(INode*)> m_moveBegins;  // as in any city
    engine::Handler<void(INode*, bool)> m_moves;
    engine::Ptr<NodeBase> m_square;
    float m_opacity = 0, m_fade = 0;  // fade: a second
};
