#pragma once
#include "Classes/Logic/scene/ActionData.h"
#include "engine/Log.h"
#include "map/INode.h"

class Hero;
struct Kq_Point_;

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
    static constexpr int ShadowedNode = 999;                        // its tag in the picture
    static engine::Node* GetNodeWithShadow(int nodeId, int level);  // for screens
    void ClearActionList(bool);

    // ---- what battles decide. Nodes may be null.
    void Attack(INode* attacker, INode* target, const Kq_Point_* cell, int damage, bool append, int value, u8 flags,
                bool withBuildingId, int hitKind, AttackType type);
    void HurtNode(INode* node, int amount, int playId, int result, AttackType type);
    void ModifyHp(INode* node, int amount, int playId, INode* from, char shield);  // a heal, or a change of the shield
    void ReviveNode(INode* node, int playId, int hp);
    void InitHp_Dander(INode* node, int maxHp, int rage, int camp, int type, int extra);
    void InitHp(INode* node, int maxHp, int camp) { InitHp_Dander(node, maxHp, -1, camp, 0, -1); }
    void SetCurHp(INode* node, int hp);
    void SetDander(INode* node, int rage);
    void UpdateDander(INode* node, int rage);
    void UpdateProtectorDander(i64 userId, int rage);
    void PlayProtectorSkill(i64 userId);
    int GetProtectorLevel(INode* node);
    int LaunchSkill(INode* node, int skillId, INode* target,
                    int direction);  // the play id, by which later calls name it
    int NotActionLaunchSkill(INode* node, INode* target, int direction);
    int PlayMassDestruction(INode* node, int skillId, int direction, int playId);
    void AddAttackBuffer(INode* node, int skillId, int bufferType, INode* owner);
    void RemoveAttackBuffer(INode* node, int skillId, int bufferType, INode* owner);
    void AddBuffer(INode* node, int skillId, int bufferType);
    void RemoveBuffer(INode* node, int skillId, int bufferType);
    void ModifyMoveSpeed(INode* node, float factor);
    void ModifyAttackSpeed(INode* node, float factor);
    void HeroShapeshift(INode* node, int heroId);
    void TargetTo(INode* node);
    void UpdateHeroId(INode* node, int id);
    void SetNumberPlayEnabled(bool enabled);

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
