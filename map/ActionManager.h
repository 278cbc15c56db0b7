#pragma once
#include "engine/Action.h"
#include "map/INode.h"

class Hero;
class NormalMap;

namespace Kq_SAME_NAME {

// The frame animations of all nodes, and the heroes who wait to be put on a map, a few each frame.
class ActionManager {
  public:
    static ActionManager* GetInstance();
    void ReloadConfig();

    // ---- frames
    // False if the play ended in this step and `tellEnd` is false.
    bool UpdateNodeFrame(INode* node, float dt, bool tellEnd);
    void ShowCurFrame(NodeInfo* info, engine::Sprite* sprite, NodeStatus* status, int frame, int mirrorCount);
    float GetFrameDelay(float described, float duration, int frameCount) const;
    void SetSpeedFactor(float factor);  // 1 / battle speed; 0 pauses. Running plays follow it.
    float GetSpeedFactor() const { return m_speedFactor; }

    // ---- actions
    engine::Action* GetFlyAction(INode* node, const FlayAction& fly, int x, int y, float& duration,
                                 engine::IntervalAction* arrived);
    engine::Action* GetForeverEffect(int type, const float* values);
    engine::Texture* GetTexture(NodeStatus* status);

    // ---- heroes who wait to be put on a map
    void AddLoadAction(NormalMap* map, INode* node, Hero* hero, int x, int y, u8 direction);
    int GetLoadingCount() const { return static_cast<int>(m_queue.size()) / 8; }
    void SetLoadCallBack(engine::Handler<void()> placed) {
        m_placed = placed;
    }                            // called once, when no hero waits any more
    bool DoLoadingHeroAction();  // true if no hero waits

  private:
    struct T_NodeAction {
        engine::Ptr<NormalMap> map;
        engine::Ptr<INode> node;
    };
    void _place(const T_NodeAction& waiting);
    engine::SpriteFrame* _loadFrame(NodeInfo* info, NodeStatus& status, int frame);

    float m_speedFactor = 1;
    bool m_paused = false;
    std::vector<T_NodeAction> m_queue;
    engine::Handler<void()> m_placed;
};

}  // namespace Kq_SAME_NAME
