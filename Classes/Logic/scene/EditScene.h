#pragma once
#include "Classes/Logic/scene/SelfScene.h"

class EditPlayer;

// The copy of the city in the layout editor. A tap selects a building, places a waiting one or, in remove mode, takes
// one away. Waiting walls are drawn in lines, from arrows around a wall that stands.
class EditScene : public SelfScene {
  public:
    explicit EditScene(E_Owner owner = Owner_Editor) : SelfScene(owner) {}
    void Init(int map);
    // Where there is no room, the player has to drag the building on.
    void TestAddNode(Building* building, int x, int y);
    void NodeMoveEnd(bool showDefence);  // a building without a place waits again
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
    void _dropLine();
    std::vector<engine::Point> _lineTo(int x, int y);
    void HideTestWall();

    engine::Weak<INode> m_pending;               // a building that stands where it can't stay
    std::array<engine::Ptr<INode>, 4> m_arrows;  // around the selected wall
    Building* m_anchor = nullptr;                // the selected wall
    bool m_draws = false;
    std::vector<Building*> m_line;  // walls that are shown while the finger moves
};
