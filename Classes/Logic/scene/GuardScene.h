#pragma once
#include "Classes/Logic/scene/SelfScene.h"
#include "map/GroundTiles.h"

// Night Watch: the square on which a player builds a part of the team's base. The square lights up while a building is
// moved.
class GuardScene : public SelfScene {
  public:
    void InitGuard();
    void OnFrame(float seconds) override;
    engine::Point FindRoom(int building);  // the building's first free cell, or (-1, -1)

  private:
    void InitPlayer() override;
    void OnMoveEnd(INode* node, bool ended, bool* flag) override;
    void _touched(int area, int x, int y, INode* node);
    void _moveBegins(INode* node);
    void _moves(INode* node, bool valid);
    void _showSquare();

    engine::Handler<void(INode*)> m_moveBegins;  // the handler of SelfScene, which the own handler calls
    engine::Ptr<NodeBase> m_square;
    float m_opacity = 0, m_fade = 0;  // m_fade: change in a second
};
