#pragma once
#include "Classes/Logic/scene/ActionData.h"
#include "map/INode.h"

class D_Control;
class D_ProgressEx;
class Hero;
class NormalMap;
class Soldier;
struct BattleUnit;
struct BufferData;
struct HpData;
struct Kq_Point_;
struct T_SkillInfo;

// What a role does. Its status is the action plus the direction it faces, 0 to 4; 5 to 7 are mirrored.
enum ActionType { Action_Stand = 10, Action_Move = 20, Action_Attack = 30 };

// Shows on the current map what battles have decided: units that stand, walk, hop, fight and die. Nodes may be null,
// because battles that nobody watches tell their events, too.
class ActionPlayer : public engine::Ref {
  public:
    using Event = std::shared_ptr<ActionData>;
    static constexpr int OffTheMap = -999;  // the tag of a node that was taken off the map for a while

    static ActionPlayer* GetInstance();
    ~ActionPlayer() override;
    void OnSchedule(float dt);  // each frame of a battle map
    int GetSpeedUp() const { return m_speedUp; }
    void SetSpeedUp(int factor);
    void ClearActionList(bool);  // between battles

    void RegisterRole(INode* node);  // lets the node follow a path
    // Puts a node on a map, where it stands until it is sent somewhere. Does nothing without a node or a map.
    void Enter(NormalMap* map, INode* node, NodeData* data, engine::Point at, int direction, int layer, float speed);
    void PlayAction(INode* node, int action, int direction, int delayMs, bool loop);
    int GetActionType(const INode* node) const;
    static int GetDir(float x0, float y0, float x1, float y1);

    // ---- moving. A unit hops to a point whose x is 0 or below; unless keepSign is true, the point then lies at the
    // positive values.
    void MoveTo(INode* node, int x, int y, bool keepSign);
    void AddMovePoint(INode* node, int x, int y, float speedLevel);  // adds a point to the node's present way
    void ClearPath(INode* node);
    void ResumeMove(INode* node);
    engine::Point GetMoveTargetCellId(INode* node);  // (-42, -42): the node isn't moving
    void JumpTo(INode* node, int x, int y, int direction, float speed);
    void SetDelay(INode* node, int ms);
    void Stop(INode* node, int x, int y);
    // (0, 0): takes the node off the map, until it gets a place again.
    void SetNodePosiont(INode* node, int x, int y, int direction);
    void SetNodeVisible(INode* node, bool visible);
    engine::Point GetNodeCenteerPosition(INode* node);
    void RemoveNode(INode* node);
    void TargetTo(INode* node);

    // ---- blows. Hit points are booked at once; bars, numbers and deaths follow when the blow lands.
    // flags: 1: the attacker dies with the blow; higher bits: the variant of the attacker's action list.
    void Attack(INode* attacker, INode* target, const Kq_Point_* cell, int damage, bool append, int value, u8 flags,
                bool withBuildingId, int hitKind, AttackType type);
    void HurtNode(INode* node, int amount, int playId, int result, AttackType type);
    // For healing, or a change of the shield.
    void ModifyHp(INode* node, int amount, int playId, INode* from, char shield);
    void ReviveNode(INode* node, int playId, int hp);
    void NodeDead(INode* node, bool fromHit);
    void NodeDead(int objectId, bool fromHit);
    void DoNodeAction(INode* node);  // shows at once what waits for the node's animation
    void ShowActinResult(ActionData& data);

    // ---- hit points and rage, and the panel over a unit that shows them
    void InitHp_Dander(INode* node, int maxHp, int rage, int camp, int type, int extra);
    void InitHp(INode* node, int maxHp, int camp) { InitHp_Dander(node, maxHp, -1, camp, 0, -1); }
    void SetCurHp(INode* node, int hp);
    void SetDander(INode* node, int rage);
    void UpdateDander(INode* node, int rage);
    void UpdateProtectorDander(i64 userId, int rage);
    void PlayProtectorSkill(i64 userId);
    int GetProtectorLevel(INode* node);
    void SetTDLvl(INode* node, int level);  // this and the next two: for the Towers of the pass
    void AddTDFW(INode* node, int index, int rune);
    void DelTDFW(INode* node, int index);
    void PlayNumber(INode* node, int value, int type, AttackType attack);
    void SetNumberPlayEnabled(bool enabled) { m_playsNumbers = enabled; }
    bool GetNumberPlayEnabled() const { return m_playsNumbers; }

    // ---- skills and buffs
    int LaunchSkill(INode* node, int skillId, INode* target,
                    int direction);  // returns the play id, by which later calls name the skill
    int NotActionLaunchSkill(INode* node, INode* target, int direction);
    int PlayMassDestruction(INode* node, int skillId, int direction, int playId);
    void AddAttackBuffer(INode* node, int skillId, int bufferType, INode* owner);
    void RemoveAttackBuffer(INode* node, int skillId, int bufferType, INode* owner);
    void AddBuffer(INode* node, int skillId, int bufferType);
    void RemoveBuffer(INode* node, int skillId, int bufferType);
    bool CheckBuffer(INode* node, int id, int bufferType);
    bool CheckBufferByBuffId(INode* node, int buffNode);
    void ModifyMoveSpeed(INode* node, float factor);
    void ModifyAttackSpeed(INode* node, float factor);

    // ---- the nodes of heroes and soldiers
    INode* GetHeroNode(Hero* hero, bool decorated);
    INode* GetHeroNodeByHeroBaseId(int heroId, bool decorated);
    static int GetRealHoroId(int heroId, int* level);  // the id of the hero's node
    static int GetReversalRoleId(int nodeId);          // the hero of a node, or -1
    INode* GetSoldierNode(const Soldier* soldier, u8 level);
    INode* GetConsortiaBuilding(int id, int level);
    bool UpdateHeroId(INode* node, int heroId);
    void HeroShapeshift(INode* node, int heroId);
    static constexpr int ShadowedNode = 999;                        // tag of the node inside the picture
    static engine::Node* GetNodeWithShadow(int nodeId, int level);  // a picture for screens

    // ---- heroes' entrances, shown under a node of the battle's screen
    void SetEnterEffNode(engine::Node* node) { m_entrances = node; }
    void AddEnterHeroNodeInfo(const NodeInfo* info);
    void PlayEnterHeroEffect();
    void PlayEnterEffect(const NodeInfo* info);
    void ClearEnterEffectByHeroNode(const NodeInfo* info);
    void ClearEnterEffect(bool all);

    // ---- rewards that fly into the main screen's bag, and the player's touches
    void SetFreeBagPos(D_Control* button);
    void FreeActionBagNode(engine::Node* node, engine::Point anchor, float delay);
    void ClearAllEffectId();
    void PlayViewEffect(engine::Node* node, float x, float y);
    void PlayCollectAction(INode* node, int value);

  private:
    enum E_Shown { Shown_Alive, Shown_Nothing, Shown_NoRoom, Shown_Empty };
    struct TimeSkillData {
        int mark;
        INode* owner;
        engine::Weak<INode> node;
    };
    struct PendingSkill {
        int playId, mark;
        engine::Weak<INode> launcher;
    };
    struct SkillHurt {
        engine::Weak<INode> launcher;
        int list;
    };

    ActionPlayer();
    bool OnRoleMoveEnd(INode* node);
    void _stand(INode* node, int delayMs = 0);
    void _scaleSpeed(INode* node);

    BattleUnit& _unit(INode* node);
    BattleUnit* _find(const INode* node) const;
    HpData* _hp(const INode* node) const;
    void _strikeWhatIsDue();
    void DoActionData(INode* node, Event event);
    void _PlaySkillAction(INode* node, int skill, const Event& event);
    void _showOthers(const ActionData& data);

    void _ModifyHp(INode* node, int delta, bool dies = false);
    E_Shown ShowActinResult2(INode* node, int amount, int value, int hitKind, AttackType type);
    bool _joinSkill(int playId, INode* node, ActionData::Target result);
    void PlayDelayModifyHp(INode* node);
    void PlayDelayReviveModifyHp(INode* node);
    void _healShown(INode* node, int value, AttackType type);
    void _leaveRuin(INode* node, BattleUnit& unit);
    void _hide(INode* node);
    void _unhide(INode* node);
    void _removeRuin(BattleUnit& unit);
    bool AddDelaySetPosition(INode* node, int x, int y);
    void RemoveNodeBuffer(INode* node);

    HpData* CreateNodeHpProgress(INode* node);
    void _makePanel(INode* node, HpData& hp);
    static void DestoryProgress(HpData& hp);

    void _launch(INode* launcher, const Event& event, bool goesOn);
    void CheckSkillHurtAction(int mark, INode* launcher, int playId);
    void CheckAbsorbSkill(int mark, int playId);
    bool PlaySkillHurtAction(INode* node, int playId, int amount, int result, AttackType type);
    INode* IsHeroTrap(INode* node, bool fresh);
    INode* _launcherOf(INode* node);
    void ShowHeroTrap(INode* hero, const T_SkillInfo& skill);
    void OnHideHeroTrap(INode* hero, INode* picture, INode* effect);

    void _AddBuffer(INode* node, int id, int variant);
    void _RemoveBuffer(INode* node, int id, int variant);
    int DoTimeSkill(INode* owner, int mark, INode* at);
    bool OnBufferActionEnd(INode* buffer);
    void RunBufferEffect(INode* node, const BufferData& buffer);
    void StopBufferEffect(INode* node, const BufferData& buffer);
    void ClearRoleBufferEffect(INode* node);
    void _forgetBuffer(INode* buffer);
    void _updateBuffers(float dt);

    void _flashBag();

    int m_speedUp = 1;
    int m_lastSpeed = 1;  // the last speed that wasn't a pause
    std::map<const INode*, std::unique_ptr<BattleUnit>> m_units;
    std::vector<engine::Ptr<INode>> m_struck;  // units that were struck in this frame
    std::weak_ptr<ActionData> m_lastAttack;
    const INode *m_areaAttacker = nullptr, *m_lastLauncher = nullptr;
    bool m_playsNumbers = true;

    int m_lastPlayId = 0;
    std::map<int, Event> m_sequence;  // launched skills that aren't shown yet, by play id
    std::vector<PendingSkill> m_pendingSkills;
    std::map<int, SkillHurt> m_skillHurts;  // by play id
    std::map<int, int> m_absorbs;           // action lists, by play id
    std::map<int, int> m_massDestructions;  // play ids, by the battle's own number
    std::vector<TimeSkillData> m_timeSkills;
    std::vector<engine::Ptr<INode>> m_buffers;        // nodes of buffs that hang on roles
    std::map<INode*, engine::Weak<INode>> m_turning;  // buffs that turn with their role, and the role

    engine::Weak<engine::Node> m_entrances;
    std::map<int, const NodeInfo*> m_awaitedEntrances;  // entrances that wait for the battle's screen
    int m_entranceNode = 0, m_entrance = 0;             // the last entrance, which the next one replaces
    std::map<int, int> m_otherEntrances;                // effects, by the node of the hero
    engine::Point m_bag;
    int m_lastFlash = 0;  // the second in which the screen last flashed
    std::set<int> m_flashes;
    std::vector<engine::Weak<engine::Node>> m_ripples;
};
