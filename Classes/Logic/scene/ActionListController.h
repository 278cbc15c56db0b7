#pragma once
#include "Classes/Logic/scene/ActionData.h"

class XmlRow;

// Plays action lists: parallel tracks of nodes that play or fly, pauses, and the moment at which an event's result is
// shown. The files xml/act tell which node and which skill plays which list.
class ActionListController : public engine::Ref {
  public:
    enum E_NodeEvent { Event_Attack = 0, Event_Hurt = 1, Event_Dead = 2, Event_Collect = 3, Event_Skill = 4 };
    static constexpr int PlayList = 100;  // in place of an event: play the list with this number
    using Result = std::shared_ptr<ActionData>;
    struct ActionInfo {  // a step
        // A node; 0: the result is shown; below 0: a pause in milliseconds; far below 0: a battle effect.
        int value = 0;
        int z = 0;
    };
    using Track = std::vector<ActionInfo>;

    static ActionListController* GetInstance();

    // The handler is called when the list reaches its result step, or at once when nothing can be played.
    void PlayNodeAction(INode* node, Result event, int type);
    void PlaySkillAction(INode* node, int skill, Result event);
    void PlayDeadAction(INode* node) { _playOwn(node, Event_Dead, 0); }
    void PlayHurtAction(INode* node, int percent) { _playOwn(node, Event_Hurt, percent); }
    void PlayCollectAction(INode* node, int value) { _playOwn(node, Event_Collect, value); }
    // Plays a list at a place of the map, without an actor.
    void PlayFreeAction(int list, float x, float y, int depth, int type, void* user);
    const Track* GetActionList(INode* node, int type);  // the first track; null when there is none

    void SetPlayEndEvent(engine::Handler<void(ActionData&)> shown) { m_shown = shown; }
    void SetFreePlayEndEvent(int type, engine::Handler<void(void* user)> ended) { m_freeEnded[type] = ended; }
    void SetSpeed(float factor) { m_speed = factor; }
    void OnFrame(float dt);
    void Clear();

  private:
    struct NodeActionInfo {
        u16 act, hurt, dead, collect;
    };
    struct PlayingAction {
        engine::Weak<INode> actor;
        const Track* track;
        size_t step = 0;
        ActionData data;
        Result result;
        bool isShown = false;  // true: the result was shown
        int type = 0, depth = 0;
        void* user = nullptr;
        bool hasLine = false;  // true: a line is drawn from the actor to the target
        engine::Point from, to;
        engine::Weak<INode> node;  // the node of the present step
        float pause = 0;
    };
    using Playing = std::shared_ptr<PlayingAction>;

    ActionListController();
    static Track _readTrack(XmlRow row);
    const std::vector<Track>* _listOf(INode* node, int variant, int type);
    bool _isSkipping() const;
    void _tell(const Result& result);
    void _tellFree(int type, void* user);
    void _playOwn(INode* node, E_NodeEvent event, int value);
    void _startTracks(INode* node, const std::vector<Track>& list, const Result& event, int type);
    void PlayAction(const Playing& playing);
    void _playNode(const Playing& playing, INode* node);
    void _showNode(const Playing& playing, INode* node);
    void _layLine(PlayingAction& playing);
    void _fly(const Playing& playing, INode* node, int layer);
    bool OnActionEnd(INode* node);

    std::map<int, std::vector<Track>> m_lists;
    std::map<int, NodeActionInfo> m_nodeActions;
    std::map<int, int> m_skills;
    std::vector<Playing> m_playing;
    engine::Handler<void(ActionData&)> m_shown;
    std::map<int, engine::Handler<void(void*)>> m_freeEnded;
    float m_speed = 1;
    int m_slowFrames = 0;
    bool m_skips = false;  // frames are slow: only results are shown
};
