#pragma once
#include "Classes/Net/NetCenter/EmergencyBossHandler.h"
#include "Classes/UI/Common/BaseFrame.h"
#include "uitoolkit/D_ListBox_Binder.h"

struct T_EmergencyItem;
struct T_HeroInfo;

// The night alarm: bosses that turn up unannounced, for some minutes. The screen lists the player's own bosses and
// those of others that he has joined, and keeps what the server tells of them.
class EmergencyMain : public BaseFrame {
  public:
    static inline Single<EmergencyMain> m_pThis;
    EmergencyMain();
    void Show() override { Show(Any); }
    void Show(int boss);  // a boss that isn't listed yet: the player joins the fight
    static constexpr int Any = -1;

    // ---- the bosses' state: EmergencyMain_Bosses.cpp
    void Server_RespRespEmergencyTrigger(const MSG_RESP_EMERGENCY_TRIGGER& message);
    void Server_RespEmergencyBossInfo(const MSG_RESP_EMERGENCY_BOSS_INFO& message);
    std::optional<EmergencyBossEvent> GetEvent(int boss) const;  // also finds a boss whose time is over
    int GetEventCount() const { return int(_live().size()); }
    u32 GetBeginEventEnd();  // server time at which the first boss leaves; 0: no boss is there

  private:
    void _initUI() override;
    void _initData() override;
    void _resetAll();
    std::vector<EmergencyBossEvent> _live() const;  // the player's own bosses first, then by the time that is left
    void _join(int boss);
    void _tellState() const;  // tells the main screen whether a boss is there

    // ---- the list, and the chosen boss
    void _initList();
    void _selId(u32 boss);
    void _choose(u32 boss);
    void _fillBoss(D_Canvas& row, u32 boss);
    void _update(float);
    const MSG_RESP_EMERGENCY_BOSS_INFO* _info() const;  // null: the server hasn't told it yet
    void _refreshInfo();
    void _refreshNum();
    void _showMembers();
    void _fillMember(D_Canvas& row, int place);
    void _showBox();
    void _showBoss(const T_EmergencyItem& item, const T_HeroInfo& hero);
    void _claim();

    MSG_RESP_EMERGENCY_TRIGGER m_known{};
    std::map<u32, MSG_RESP_EMERGENCY_BOSS_INFO> m_infos;
    u32 m_chosen = 0;
    i64 m_asked = 0;  // end of the boss after whose time the server was last asked for news
    std::optional<float> m_boxHeight;
    D_ListBox_Binder<u32> m_bosses;
    D_ListBox_Binder<int> m_members;  // places of the members
};
