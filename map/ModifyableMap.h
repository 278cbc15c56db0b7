#pragma once
#include "map/GroundTiles.h"
#include "map/NormalMap.h"

// A map whose buildings the player picks up and drops elsewhere, in steps of two cells. A field under the moving node
// shows whether the node may stand there; the owner decides at last (events.moveNodeEnd).
class ModifyableMap : public NormalMap {
  public:
    void init() override;

    void MoveNodeBegin(INode* node);  // from now on the player can drag the node
    bool ResetMoveNode();             // checks the node's place again; true: the node may stand there
    void MoveNodeEnd(bool revert);
    bool MoveNodeCancel();  // false: the node stood at a place that wasn't saved, and went back
    INode* GetMovingNode() const { return m_node; }

    // Places a new node for editing, near the middle of the screen if x is -1. registers: the node takes its cells at
    // once; otherwise the owner ends the test with EndTestAddNode. True if there is room.
    bool TestAddNodeToCell(int area, int x, int y, INode* node, NodeData* data, bool registers);
    // Returns the tested node, which stays on the map only if `keep` is true.
    engine::Ptr<INode> EndTestAddNode(bool keep);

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
    void onTouchCancelled(engine::Touch* touch) override;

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

    INode* m_node = nullptr;  // the node that is being edited
    int m_area = 0;
    Place m_start;  // the node's place before the edit
    engine::Ptr<NodeBase> m_base;
    engine::Ptr<MoveArrowTip> m_arrows;
    engine::Ptr<AdditionalBase> m_additional;
    engine::Point m_grabbedCell, m_grabOffset;
    bool m_dragging = false;
    bool m_moved = false;  // true if the node was moved since the last save
    bool m_legal = true;
    bool m_uncommitted = false;  // true if the node stands at a place that isn't saved
    bool m_testAdd = false, m_testRegisters = false;
    int m_lastTestNodeId = 0;
};
