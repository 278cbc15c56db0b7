#pragma once
#include "map/GroundTiles.h"
#include "map/NormalMap.h"

// A map whose buildings are picked up and dropped elsewhere, in steps of two cells. A field under the moving node
// shows whether it may stand there; the owner has the last word (events.moveNodeEnd).
class ModifyableMap : public NormalMap {
  public:
    void init() override;

    void MoveNodeBegin(INode* node);  // the node can be dragged from now on
    bool ResetMoveNode();             // tests its place again; true: it may stand there
    void MoveNodeEnd(bool revert);
    bool MoveNodeCancel();  // false: it stood at a place that wasn't saved, and went back
    INode* GetMovingNode() const { return m_node; }

    // Places a new node for editing, near the middle of the screen when x is -1. registers: its cells are taken at
    // once, else the owner ends the test with EndTestAddNode. True: there is room.
    bool TestAddNodeToCell(int area, int x, int y, INode* node, NodeData* data, bool registers);
    engine::Ptr<INode> EndTestAddNode(bool keep);  // the node that was tested, on the map only when kept

    void SetAdditionalBase(INode* node, AdditionalBase* base);
    void HideArrowTip() {
        if (m_arrows) m_arrows->setVisible(false);
    }

    bool RemoveNode(INode* node) override;
    void ClearNode(bool cleanup) override;
    engine::Point GetRandomCellByNode(INode* node) override;
    void onExit() override;
    bool onTouchBegan(engine::Touch* touch) override;
    void onTouchMoved(engine::Touch* touch) override;
    void onTouchEnded(engine::Touch* touch) override;

  private:
    struct Place {
        int cellX = 0, cellY = 0, cellKey = 0, depth = 0;
        engine::Point position;
    };
    void _rememberPlace();
    void _goBack();
    void _attachBase();
    void _detachBase();
    void _setDragging(bool dragging);
    void _endEditing();
    bool _takes(engine::Point point, engine::Point& cell);
    void _beginDrag(engine::Point cell);
    void _stepTo(engine::Point cell);
    void CorrectPostion();
    int _zOf(const INode* node, bool legal);
    bool SaveMove();
    void _lookFromAbove(int area, int x, int y);

    INode* m_node = nullptr;  // being edited
    int m_area = 0;
    Place m_start;  // before the edit
    engine::Ptr<NodeBase> m_base;
    engine::Ptr<MoveArrowTip> m_arrows;
    engine::Ptr<AdditionalBase> m_additional;
    engine::Point m_grabbedCell, m_grabOffset;
    bool m_dragging = false;
    bool m_moved = false;  // since the last save
    bool m_legal = true;
    bool m_uncommitted = false;  // it stands at a place that isn't saved
    bool m_testAdd = false, m_testRegisters = false;
    int m_lastTestNodeId = 0;
};
