#pragma once
#include "engine/Log.h"
#include "map/INode.h"

class Hero;
struct ActionData;

// What a role does. Its status is the action plus the direction it faces, 0 to 4; 5 to 7 are mirrored.
enum ActionType { Action_Stand = 10, Action_Move = 20, Action_Attack = 30 };

// Shows on the current map what is decided elsewhere: units that stand, walk, hop, fight and die.
class ActionPlayer : public engine::Ref {
  public:
    static ActionPlayer* GetInstance();
    void OnSchedule(float dt);  // each frame of a battle map
    int GetSpeedUp() const { return m_speedUp; }
    void SetSpeedUp(int factor);

    void RegisterRole(INode* node);  // lets it follow a path
    void PlayAction(INode* node, int action, int direction, int delayMs, bool loop);
    int GetActionType(const INode* node) const;
    static int GetDir(float x0, float y0, float x1, float y1);

    // ---- moving. A point whose x is 0 or below is hopped to; unless the signs are kept, it lies at the positive
    // place.
    void MoveTo(INode* node, int x, int y, bool keepSign);
    void AddMovePoint(INode* node, int x, int y, float speedLevel);  // after the points it already has
    void ClearPath(INode* node);
    void ResumeMove(INode* node);
    void JumpTo(INode* node, int x, int y, int direction, float speed);
    void SetDelay(INode* node, int ms);
    void Stop(INode* node, int x, int y);
    void SetNodePosiont(INode* node, int x, int y, int direction);
    void SetNodeVisible(INode* node, bool visible);
    engine::Point GetNodeCenteerPosition(INode* node);

    void PlayCollectAction(INode* node, int value);
    void ClearActionList(bool);

    void PlayViewEffect(engine::Node*, float, float) { Unbuilt("ActionPlayer::PlayViewEffect"); }
    INode* GetHeroNode(Hero*, bool) { return Unbuilt("ActionPlayer::GetHeroNode"); }
    void ShowActinResult(ActionData&) { Unbuilt("ActionPlayer::ShowActinResult"); }

  private:
    ActionPlayer();
    bool OnRoleMoveEnd(INode* node);
    void _stand(INode* node, int delayMs = 0);
    void _scaleSpeed(INode* node);
    int m_speedUp = 1;
    float m_speedRatio = 1;
};
