#pragma once
#include "Classes/Logic/Tools/Single.h"
#include "map/ModifyableMap.h"

// For developers: a map to try kinds of nodes. A figure walks to the touched point, a turret turns there and fires, one
// node shows its next status, and the others can be dragged.
class TestScene {
  public:
    static inline Single<TestScene> m_pThis;
    TestScene();
    ModifyableMap* GetMapLayer() const { return m_map; }
    INode* GetFigure() const { return m_figure; }
    INode* GetChangingNode() const { return m_changing; }

  private:
    void init();
    INode* _toCell(int id, int column, int row);
    INode* _toPoint(int id, int status, engine::Point at);
    void MapTouched(int area, int x, int y, INode* node);
    void OnMoveEnd(INode*, bool ended, bool* placed);
    bool OnRoleMoveEnd(INode* figure);
    bool OnRadarMoveEnd(INode* turret);
    bool OnFlyerMoveEnd(INode* flyer);
    bool OnBoomPlayStop(INode* boom);

    engine::Ptr<ModifyableMap> m_map;
    engine::Ptr<INode> m_figure, m_turret, m_changing;
    std::optional<engine::Point> m_target;  // the turret's target
    int m_direction = 0, m_touches = 0;
};
