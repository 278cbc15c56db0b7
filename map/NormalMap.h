#pragma once
#include "map/IMap.h"
#include "map/INode.h"
#include "map/IScrollView.h"
#include "map/MapInfo.h"
#include "map/ShadowBase.h"

class AdditionalBase;

// Events that a map sends to its owner. All are optional. Points are on the map unless a comment says otherwise.
struct MapEvents {
    engine::Handler<void(int area, int x, int y, INode*)> touch;  // a tap, or repeatedly while a finger rests
    engine::Handler<bool(int x, int y)> touchDown;
    engine::Handler<bool(int x, int y)> touchMove;  // a point on the screen
    engine::Handler<void()> touchUp;
    engine::Handler<void()> zoom;
    engine::Handler<void(float scale)> zoomed;
    engine::Handler<void(float dt)> enterFrame;  // before the nodes are updated
    engine::Handler<void(engine::Node*map)> enter, exit;

    // ---- of maps that can be edited
    engine::Handler<bool(int x, int y)> editTouchUp;  // a point on the screen
    engine::Handler<bool(int x, int y)> editTouchMove;
    engine::Handler<void()> editTouchCancelled;
    engine::Handler<void(INode*)> moveNodeBegin;
    engine::Handler<void(INode*, bool legal)> nodeMoving, testAddNode;
    // The owner can refuse a finished drag by clearing the flag. At the end of editing the flag tells whether the node
    // goes back.
    engine::Handler<void(INode*, bool ended, bool* flag)> moveNodeEnd;
};

// A cell and its area; an area below 0: no cell.
struct MapCell {
    int area = -1;
    engine::Point cell = {-1, -1};
};

// The playfield of a scene: a ground that scrolls and zooms, grids of cells, and nodes that stand on cells or move
// freely. Nodes are drawn by their depth.
class NormalMap : public engine::Layer, public engine::ScrollViewDelegate {
  public:
    enum E_LayerKind { Layer_Below = -3, Layer_Ground = 1, Layer_Upper = 2, Layer_Top = 3 };
    static constexpr int Keep = -99;  // the layer kind that doesn't change a node's depth

    NormalMap() = default;
    ~NormalMap() override;
    virtual void init();

    // ---- the map file
    void SetMap(const MapInfo& info, bool loadAll);
    void ChangeMap(const MapInfo& info, bool loadAll);  // replaces the ground and keeps the nodes
    void UpdateMapBackground(const std::string& name);
    void LoadMap(int count);                            // places the next `count` pieces of the ground
    int GetMapCount() const { return m_pieces.count; }  // number of all pieces of the ground
    int GetMapId() const { return m_entryId; }
    int GetMapWidth() const { return m_width; }
    int GetMapHeight() const { return m_height; }
    void ShowMapNode();  // adds the nodes that the map file lists
    void RemoveMapNode();
    INode* GetMapNode(int number) const;

    // ---- nodes
    // speed: of the node's walks, 0: the node has its own. depth: 0: from the layer kind.
    void AddNode(INode* node, NodeData* data, int layerKind, float speed, int depth);
    bool AddNodeToCell(int area, int x, int y, INode* node, NodeData* data);  // false if there is no room
    virtual bool RemoveNode(INode* node);
    bool RemoveNodeByData(NodeData* data) { return data && data->node && RemoveNode(data->node); }
    virtual void ClearNode(bool cleanup);
    bool ReplaceNode(INode* node, int x, int y);
    bool ReplaceNodeByData(NodeData* data, int x, int y) { return ReplaceNode(GetNodeByData(data), x, y); }
    void ResetNodeLayer(INode* node, int layerKind);
    void PlaceNode(INode* node, engine::Point at);  // moves the node at once, with its depth and shadow
    void ReorderNode(INode* node, int z) { m_nodes->reorderChild(node, z); }
    void SetAllNodeScale(float scale) { m_allNodeScale = scale; }  // for nodes that are added later
    void ForeachNode(engine::Handler<void(INode*)> visit);
    INode* GetNodeByData(NodeData* data) const { return data ? data->node : nullptr; }

    // ---- shadows and tiles under nodes
    void ShowNodeShadow(INode* node) { _shadowsOf(node)->AddShadow(node); }
    void RemoveNodeShadow(INode* node);
    void AddNodeBase(INode* node);
    void RemoveNodeBase(INode* node);
    void AddAreaBase(engine::Node* decoration);
    void RemoveAreaBase();
    void AddBuildingsRemainder(engine::Sprite* ruin);

    // ---- cells
    AreaInfo& GetAreaInfo(int area);
    engine::Size GetMapCellSize(int area);
    // For a point outside all cells, `clampTo` (negated) names the area whose nearest cell is returned.
    MapCell GetCellPosition(float x, float y, int clampTo = -1) const { return _cellAt(x, y, 1, clampTo); }
    MapCell GetCellPosition_16(float x, float y, int clampTo = -1) const { return _cellAt(x, y, 4, clampTo); }
    // The cell's middle, or its top corner.
    engine::Point GetMapPositionByCell(int area, int x, int y, bool center);
    INode* GetNodeByCell(int key) const;
    INode* GetNodeByCell(int area, int x, int y) { return GetNodeByCell(GetAreaInfo(area).key(x, y)); }
    bool IsOccupied(int area, int x, int y) { return GetNodeByCell(area, x, y); }
    bool CheckNodeBase(const INode* node, int columns, int rows) const;  // true if the node's cells are free
    engine::Point GetNodeCellPostion(INode* node);
    bool NodesIsOverlapped(INode* node, INode* base);
    virtual engine::Point GetRandomCellByNode(INode* node);  // a cell of the free border around the node
    engine::Point GetRandomPositionByCell(int area, int x, int y);
    engine::Point GetRandomPositionByNode(INode* node);
    bool NodeTouched(INode* node, engine::Point point) const;

    // ---- the view
    IScrollView* GetScrollView() const { return m_scrollView; }
    engine::Node* GetContentNode() const { return m_content; }
    void SetZoomScale(float scale, float seconds);
    void SetZoomMaxScale(float scale) { m_scrollView->setMaxScale(scale); }
    void SetZoomMinScale(float scale) { m_scrollView->setMinScale(scale); }
    float GetZoomScale() const { return m_scrollView->getZoomScale(); }
    engine::Point getContentOffset() const { return m_scrollView->getContentOffset(); }
    void CameraMoveTo(int x, int y, float seconds);
    engine::Point GetCameraPoint() const;  // the point of the map in the middle of the window
    engine::Point ScenePointToMapPoint(engine::Point screen) const { return m_scrollView->GetTouchePoint(screen); }
    engine::Point GetScenePointByMapPos(int x, int y) const { return m_scrollView->GetScenePoint(engine::Point(x, y)); }
    engine::Point GetScenePoint(int x, int y) {  // the middle of a cell on the screen
        return m_scrollView->GetScenePoint(GetMapPositionByCell(0, x, y, true));
    }
    void SetOffsetStatus(bool lock);  // a locked map neither scrolls nor zooms
    void SotpScrolling() { m_scrollView->StopScrolling(); }
    void SetContinueTouch(bool touches) { m_hold.touches = touches; }
    void EndTouch() { m_hold.touches = false, m_tapping.clear(); }  // what the fingers still do touches nothing
    void SetTouchEndLock(bool lock) { m_touchEndLock = lock; }
    bool IsInScene(const INode* node) const;

    void onEnter() override;
    void onExit() override;
    bool onTouchBegan(engine::Touch* touch) override;
    void onTouchMoved(engine::Touch* touch) override;
    void onTouchEnded(engine::Touch* touch) override;
    void registerWithTouchDispatcher() override;
    void scrollViewDidScroll(engine::ScrollView*) override;
    void scrollViewDidZoom(engine::ScrollView*) override;

    MapEvents events;

  protected:
    struct Footprint {  // where a node stands, from the first cell of its base
        engine::Point position;
        int depth;
    };
    Footprint GetMapPositionByBase(int area, int x, int y, const NodeInfo& info);
    int depthAt(float x, float y) const { return static_cast<int>(x + (m_height - y) * m_width); }
    void SetNodeBaseInfo(INode* node);  // sets the cells that follow from cellX and cellY
    bool _addToCell(int area, int x, int y, INode* node, bool testOnly);
    void RemoveNodeCell(INode* node, int area, int key);
    engine::Point GetNodeBaseCellXY(INode* node, int x, int y);  // the nearest free place; (-1, -1): none
    INode* _nodeAt(engine::Point point, int& area);
    void _noticePinch();
    bool _isDrag(const engine::Touch* touch) const;  // true for drags and pinches, which aren't taps
    void _tellTap(engine::Point screen);

    MapInfo m_record;  // includes the areas
    int m_width = 0, m_height = 0;
    int m_upperDepth = 100;  // depth of nodes that are drawn over all nodes on the ground
    IScrollView* m_scrollView = nullptr;
    engine::Node *m_content = nullptr, *m_ground = nullptr, *m_nodes = nullptr;
    std::set<const engine::Touch*> m_tapping;  // fingers that haven't pinched since they landed

  private:
    // The pieces of the ground. Some may still have to be placed.
    struct Ground {
        std::string file;  // with places for row and column; for tiles: the texture
        int count = 0, next = 0;
        int columns = 0;
        engine::Size size;
        engine::Point scale;
        engine::Ptr<engine::SpriteBatch> tiles;
        int widest = 0, variants = 0;  // widest: the middle row of tiles; variants: pictures to choose from
        struct Extra {
            engine::Point place, scale;
            std::string file;
        };
        std::vector<Extra> extras;
    };
    struct Hold {                                  // a resting finger, which repeats its touch
        float rest = 0, interval = 0, faster = 0;  // seconds, from the map file
        bool touches = false;
        float restLeft = 0, untilNext = 0, untilFaster = 0;
        engine::Point point;
    };

    void _showPictures(XmlRow images);
    void _preparePieces(XmlRow images);
    void _prepareTiles(XmlRow file);
    void _readView(XmlRow images, float factor);
    void _placePiece(int index);
    void _placeTile(int index);
    void _placeExtra(const Ground::Extra& extra);
    void _showFixedPictures(XmlRow images);
    void ShowMengBan(int number);
    void _clearGround();
    void ShowArea();
    void _shiftNodes(engine::Point by, const engine::Size& oldSize, int oldUpperDepth);

    MapCell _cellAt(float x, float y, int parts, int clampTo) const;
    ShadowBase* _shadowsOf(const INode* node) const {
        return node->depth < m_upperDepth ? m_groundShadows : m_upperShadows;
    }
    void _applyAllNodeScale(INode* node);
    void _join(INode* node, int z);  // while nodes are being updated, they join at the end of the frame
    void _updateNode(INode* node, float dt);
    void _moveNode(INode* node, float dt);
    void repositionSprite(float dt);
    void CheckContinueTouch(float dt);
    void MapOptimize();

    int m_entryId = -1;
    Ground m_pieces;
    Hold m_hold;
    engine::Rect m_view;  // the part of the map that the screen shows
    ShadowBase *m_groundShadows = nullptr, *m_upperShadows = nullptr;
    std::vector<std::pair<engine::Node*, engine::Rect>> m_groundPieces;  // pieces out of view are hidden
    std::unordered_map<int, INode*> m_cells;                             // the node on each cell, by the cell's key
    std::map<int, INode*> m_mapNodes;
    std::vector<INode*> m_walk;  // the nodes that this frame updates
    std::vector<engine::Ptr<INode>> m_added, m_removed;
    bool m_updating = false, m_touchEndLock = false;
    float m_allNodeScale = 0;
    engine::Ptr<engine::Node> m_decoration;
    engine::SpriteBatch* m_ruins = nullptr;

    struct Lock {
        engine::Point offset;
        float zoom = 1;
    };
    std::optional<Lock> m_lock;
};
