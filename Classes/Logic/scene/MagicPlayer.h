#pragma once
#include "map/INode.h"

class GameObject;
class PathRender;

// A level of a spell as xml/magic/MagicList.xml shows it. The meaning of the parameters depends on the type.
struct MagicInfo {
    enum E_Type : u8 { Type_Flyer = 1, Type_Steered, Type_Rain, Type_Still, Type_Group };
    int id = 0;
    u8 level = 0, type = 0, nodeLevel = 0, scale = 0;
    bool isVisible = false;
    i8 layer = 0;
    int castEffect = 0, nodeId = 0, sceneEffect = 0;
    std::array<float, 20> p{};

    // From the spell's static data
    float duration = 0;  // seconds
    int skill = 0, sound = 0;
    u8 soundMode = 0;
};

// The spells that the player casts in battles: where they fall, and how the player steers them by tilting the device or
// by drawing their path.
class MagicPlayer : public engine::Ref {
  public:
    static MagicPlayer* GetInstance();
    void AddMagic(int id, int level, int x, int y);
    void AddMagicForReplay(int id, int level, int x, int y);        // plays only the gesture
    INode* AddMagicNodeForReplay(int id, int level, int x, int y);  // plays only the spell
    void MoveMagicNode(INode* node, float seconds, float x, float y);
    bool IsPlaying() const;
    void Clear();

    void OnFrame(float dt);
    void OnTouchDown(int x, int y);
    void OnAccelerateEvent(float x, float y);

  private:
    struct MagicNodeInfo {
        const MagicInfo* info;
        engine::Ptr<INode> node;
        GameObject* object = nullptr;
        std::vector<engine::Ptr<INode>> companions;  // the shadow of a flying spell, or the other nodes of a group
        engine::Point velocity;
        float elapsed = 0, timer = 0;  // timer: until the next trace, particle or burst
        float glide = 0;  // seconds until the spell has reached the place from the video; 0: no video moves it
        u32 soundHandle = 0;
        bool moves() const;
    };
    struct Cast;

    MagicPlayer();
    ~MagicPlayer() override;
    const MagicInfo* _find(int id, int level) const;
    void OnACLPlayEndEvent(void* cast);
    INode* _AddMagic(int id, int level, int x, int y, int objectId);
    INode* _place(int nodeId, int level, engine::Point at, int layer, GameObject* object = nullptr);
    void _playOnce(int nodeId, const INode* beside, engine::Point offset, int layer);
    void _begin(MagicNodeInfo& magic, engine::Point at);
    void _end(MagicNodeInfo& magic);
    void _advance(MagicNodeInfo& magic, float dt);
    static void MoveFlyer(MagicNodeInfo& magic, float dt);
    void _followGroup(MagicNodeInfo& magic);
    void CreatType3Node(MagicNodeInfo& magic);
    bool OnType3MoveEnd(INode* drop);
    bool _removeNode(INode* node);
    static void _setPace(MagicNodeInfo& magic, float tilt);
    void setAccelerometerEnabled(bool on);

    void AddRenderPath();
    void RemoveRenderPath();
    void OnRenderMove(float x, float y);
    void OnRenderMoveEnd();

    std::map<int, MagicInfo> m_infos;
    std::vector<std::unique_ptr<Cast>> m_casts;  // spells whose gesture isn't over yet
    std::vector<std::unique_ptr<MagicNodeInfo>> m_magics;
    std::map<INode*, const MagicInfo*> m_drops;  // drops of rains that are still falling
    bool m_isReplay = false;
    engine::Ptr<PathRender> m_path;
    engine::Weak<INode> m_steered;
};
