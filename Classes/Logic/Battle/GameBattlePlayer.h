#pragma once
#include "Classes/Logic/Battle/BattleVideoRecords.h"
#include "Classes/Logic/Game/GameState.h"

class ActionPlayer;
class CBaseObject;
class CBaseSoldier;
class INode;
union MSG_REQUEST_BATTLE_STATIC;

enum E_GameVideo_Player_X : int { VideoSpeed_1 = 1, VideoSpeed_2 = 2, VideoSpeed_4 = 4 };

// Records what battles show, frame by frame, and plays such videos. A replay fights no battle: everything happens on
// the screen as it was recorded.
class GameBattlePlayer {
  public:
    static GameBattlePlayer* Instance();
    GameBattlePlayer();
    void Reset();
    void GameVideoBegin(int state);  // state: that of the battle or of the replay
    void GameVideoEnd();             // keeps what was recorded
    void GameVideoMapID(u8 map) { m_foot.map = map; }
    u8 GetMapID() const { return m_foot.map; }
    bool GetVideoPlaying() const { return m_state; }

    // ---- recording: each function adds an entry for the caller to fill in
    MSG_BATTLE_INIT_SINGLE* AddGameObjectData(CBaseObject* object, u32 extra, u8 level, u32 buildingStatus);
    void AddGameObjectData(MSG_BATTLE_INIT_SINGLE* entry);  // a spell that the player casts; it gets an id
    MSG_BATTLE_SECTION_SINGLE* AddGameObjectSection(CBaseObject* object);
    MSG_BATTLE_SPELL_SINGLE* AddGameObjectSpell(CBaseObject* object);
    MSG_BATTLE_COMMAND_SINGLE* AddGameObjectCommand(CBaseObject* object);
    void AddGameObjectMagicMoving(CBaseSoldier* magic);
    bool SetStartREC();                // the battle begins; false: it has already begun
    std::set<u16> TakeMovedObjects();  // the objects that have moved since the last call
    void SetCurrFPS(u16 frame) { m_frame = frame; }
    void ResetIndexGuid() { m_index = 0; }
    void FootMsgInc() { ++m_foot.messages; }
    void PushTotalMsg(const MSG_REQUEST_BATTLE_STATIC& totals);
    void PackageBattleMsg(int frame);  // writes the frames into the file; -1: the battle is over
    void ClearBattleMsg();

    // ---- replaying what a file holds
    void PushVideoHead(const _VIDEO_HEAD_& head) { m_kind = head.mode; }
    bool IsOfHolyFire() const { return m_kind == 3; }
    template <class Message>
    void PushVideo(const Message& message);
    void PushVideoFoot(const _VIDEO_FOOT_& foot);
    bool IsPlayable() const;  // false: no battle can have had so much
    void GameVideoPlay();     // plays the next frames
    void SetGameVideoPlayerX(E_GameVideo_Player_X factor);
    int GetLastFps();
    INode* GetGameObjectINode(int id) const;  // null: the object hasn't appeared yet

  private:
    // What happened in a frame. Deques, because callers keep pointers to entries while others are added.
    using T_GameVideo = std::tuple<std::deque<MSG_BATTLE_INIT_SINGLE>, std::deque<MSG_BATTLE_SECTION_SINGLE>,
                                   std::deque<MSG_BATTLE_SPELL_SINGLE>, std::deque<MSG_BATTLE_MAGIC_SINGLE>,
                                   std::deque<MSG_BATTLE_COMMAND_SINGLE>>;
    template <class T>
    T& _add();
    bool _mayWrite() const;
    void _writeFrames(int last);

    void VideoPlay();
    void _appear(const MSG_BATTLE_INIT_SINGLE& entry);
    void _appearInArena(const MSG_BATTLE_INIT_SINGLE& entry);
    void _hitHall(int id, i64 damage);
    void SectionVideo(const MSG_BATTLE_SECTION_SINGLE& entry);
    void SpellVideo(const MSG_BATTLE_SPELL_SINGLE& entry);
    void _command(const MSG_BATTLE_COMMAND_SINGLE& entry);
    void _glide(const MSG_BATTLE_MAGIC_SINGLE& entry);
    void _walk(INode* node, int x, int y, int toX, int toY);
    void _finishReplay();

    std::map<int, T_GameVideo> m_video;  // by frame
    bool m_isRecording = false;          // false: new entries are thrown away
    int m_origin = 0, m_lastSetup = 0;
    u16 m_frame = 0, m_index = 0, m_lastId = 0;
    u32 m_elapsed = 0;  // ms
    int m_end = -1;     // the replay's last frame
    int m_speed = 1;
    int m_state = 0;  // the game state of the video; 0: there is none
    u8 m_kind = 0;    // the mode in the file's head
    _VIDEO_FOOT_ m_foot;
    std::map<int, INode*> m_nodes;  // of a replay, by the objects' ids
    u32 m_effort = 0;               // that finding ways has taken in this step
    struct Hall {
        int id, hp;
    };
    std::array<Hall, 2> m_halls{};  // of an arena's replay, by camp
    std::unique_ptr<MSG_REQUEST_BATTLE_STATIC> m_totals;
    std::set<u16> m_moved;
    std::map<u16, std::pair<u16, u16>> m_magicCells;
};
