#pragma once
#include "engine/Handler.h"
#include "engine/Sprite.h"
#include "map/NodeData.h"
#include "map/NodeInfo.h"

// The directions in which nodes face; art exists for 0 to 4 only, the others are mirrored.
enum NodeDir : u8 {
    Dir_Down,
    Dir_DownLeft,
    Dir_Left,
    Dir_UpLeft,
    Dir_Up,
    Dir_UpRight,
    Dir_Right,
    Dir_DownRight,
    Dir_None = 255,
};

// The frame animation that a node plays; ActionManager advances it.
struct FramePlayState {
    u8 frame = 0;
    int framesLeft = -1;    // until the play ends; -1: endless
    int framesToLast = -1;  // until LastFrameCallback is called
    i8 step = 1;            // frames a tick
    u8 endFrame = 0;
    bool updatesChildren = false;  // true for a node that only holds nodes that play
    int mirrorCount = 0;           // frames of a cycle whose second half mirrors the first half
    NodeStatus* status = nullptr;  // null once the play has ended
    float elapsed = 0, runTime = 0, frameDelay = 0;
    float attackSpeed = 0;  // kept for the battle playback
    float speedSeen = 1;    // the speed factor that frameDelay was computed with
};

// A walk or a jump; the map carries it out.
struct MoveState {
    static constexpr int NoTarget = -9999;
    float delay = 0;              // seconds until a move that goes nowhere ends
    double leftX = 0, leftY = 0;  // the way that is left
    float velocityX = 0, velocityY = 0;
    float lift = 0;
    float jumpHeight = 0, jumpDuration = 0, jumpTime = 0;
    float speed = 0;       // given by the map; 0: the status has its own speed
    float speedLevel = 0;  // of the battle playback
    int targetX = NoTarget, targetY = NoTarget;

    void clear() { *this = MoveState{.speed = speed, .speedLevel = speedLevel}; }
};

// The picture of a building, a unit, a shot or a decoration, on a map, in an effect or in a scene. Maps, battle
// playback and effects use every kind of node through these functions.
class INode : public engine::Node {
  public:
    using Event = engine::Handler<bool(INode*)>;

    INode();
    ~INode() override;

    // ---- playing
    virtual void SetNode(NodeInfo* info) { nodeInfo = info; }
    NodeInfo* GetNodeInfo() const { return nodeInfo; }
    void Play(int status) { _Play(status, 0, _loops(), 0); }
    void Play(int status, float) { Play(status); }
    // duration: of the whole cycle; 0: as described. speedUp: the part by which each frame is shortened.
    void Play(int status, float duration, bool loop, float speedUp = 0) { _Play(status, duration, loop, speedUp); }
    virtual void PlayAndStop(int, int, bool) {}
    virtual void stop() {}
    virtual void stopAt(int) {}
    void PlayWithoutMap();  // for a node outside maps: it advances its own frames
    virtual void ResumeActions() {}
    virtual engine::Sprite* GetTextureBase() { return nullptr; }          // the sprite that shows the frames
    virtual const std::vector<INode*>* GetNodeList() { return nullptr; }  // the parts of a container that play
    virtual void LastFrameCallback() {}
    virtual void PlayEndCallback() {}

    // ---- moving, in the parent's coordinates. Returns the duration in seconds; 0: the node only turns.
    virtual float MoveTo(float, float, float) { return 0; }
    virtual float JumpTo(float, float, float, float, int) { return 0; }
    virtual bool IsMoving() { return false; }
    virtual void MoveEndCallback() {}

    virtual void SetMoveEndEvent(Event) {}
    virtual void SetPlayStopEvent(Event) {}

    // ---- the game object that the node shows
    NodeData* GetData() const { return data; }
    void SetData(NodeData* data);

    // ---- looks
    void setVisible(bool visible) override;  // also shows or hides the shadow
    virtual bool NodeTouched(engine::Point) { return false; }
    void AddTip(engine::Node* tip);  // a bubble or mark above the node, which keeps its own size
    void RemoveTip(engine::Node* tip);
    virtual engine::Point GetTipPoint();
    virtual void RunFlashing();  // shows damage
    virtual void StopFlashing();
    virtual bool GetAttackPoint(int& x, int& y);
    virtual void CustomAddNode(engine::Node* node, int z, int tag) { addChild(node, z, tag); }
    void setChangeScale(float scale) { changeScale = scale; }
    float GetChangeScale() const { return changeScale; }

    void onEnter() override;
    void onExit() override;

    int statusId = -1;  // the status that is shown, or was last asked for
    std::unique_ptr<FramePlayState> playState;
    std::unique_ptr<MoveState> moveState;
    u8 direction = Dir_None, savedDirection = Dir_None;
    int moveType = 0;  // 4: the node turns towards its target

    // ---- kept by the map
    int cellKey = 0;                   // of the first cell of the node's base
    int depth = 0;                     // nodes with a greater depth are drawn over others
    int layerKind = 1;                 // 1: the depth follows the place on the screen
    int cellLayer = -1;                // the area that the node stands on; below 0: none
    int cellX = 0, cellY = 0;          // the cell that the node stands on
    int baseX = 0, baseY = 0;          // the first cell, border included
    bool mapFrozen = false;            // out of play: dead, hidden or about to be removed
    engine::Sprite* shadow = nullptr;  // in one of the map's shadow layers

    // ---- kept for callers
    u8 pendingHits = 0;
    std::vector<engine::Point> path;     // points that the node still has to walk to
    engine::Node* parentNode = nullptr;  // the logical parent, not the scene's
    u16 tag0 = 0, tag1 = 0, entranceX = 0, entranceY = 0;

  protected:
    virtual void _Play(int, float, bool, float) {}
    virtual bool _loops() const { return true; }  // whether a play loops if the caller doesn't say
    void _OnFrame(float dt);
    NodeInfo* nodeInfo = nullptr;

  private:
    NodeData* data = nullptr;
    float changeScale = 1;
    bool exited = false, selfScheduled = false, flashing = false;
};
