#pragma once
#include "Classes/Logic/scene/SelfScene.h"

class EditPlayer;

// The copy of the city in the layout editor. A tap selects, places what waits or, in remove mode, takes away. Walls
// that wait are drawn in lines, from arrows around one that stands.
class EditScene : public SelfScene {
  public:
    explicit EditScene(E_Owner owner = Owner_Editor) : SelfScene(owner) {}
    void Init(int map);
    void TestAddNode(Building* building, int x, int y);  // where there is no room, it is to be dragged on
    void NodeMoveEnd(bool showDefence);                  // what has no place then waits again
    void RemoveBuilding(Building* building);

  private:
    EditPlayer* _editor() const;
    void OnMapEnter(engine::Node* map) override;
    void MapTouched(int area, int x, int y, INode* node);
    void OnMoveEnd(INode* node, bool ended, bool* flag) override;

    // ---- lines of walls
    void ShowWallButton(const Building& wall);
    void HideWallButton();
    bool OnTouchDown(int x, int y);
    bool OnTouchMove(int x, int y);
    bool OnTouchUp(int, int);
    std::vector<engine::Point> _lineTo(int x, int y);
    void HideTestWall();

    engine::Weak<INode> m_pending;               // it stands where it can't stay
    std::array<engine::Ptr<INode>, 4> m_arrows;  // around the wall that is selected
    Building* m_anchor = nullptr;                // that wall
    bool m_draws = false;
    std::vector<Building*> m_line;  // shown while the finger moves
};
