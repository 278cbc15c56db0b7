#pragma once
#include "Classes/Net/NetCenter/EmergencyBossHandler.h"
#include "Classes/UI/Common/BaseFrame.h"
#include "uitoolkit/D_ListBox_Binder.h"

// Bosses that turn up unannounced, for some minutes: the user's own, and those of others that he has joined. It keeps
// what the server tells of them.
class EmergencyMain : public BaseFrame {
  public:
    static inline Single<EmergencyMain> m_pThis;
    EmergencyMain();
    void Show() override { Show(Any); }
    void Show(int boss);  // one that he doesn't know yet he joins
    static constexpr int Any = -1;

    // ---- what is known: EmergencyMain_Bosses.cpp
    void Server_RespRespEmergencyTrigger(const MSG_RESP_EMERGENCY_TRIGGER& message);
    void Server_RespEmergencyBossInfo(const MSG_RESP_EMERGENCY_BOSS_INFO& message);
    std::optional<EmergencyBossEvent> GetEvent(int boss) const;  // also one that is over
    int GetEventCount() const { return int(_live().size()); }
    u32 GetBeginEventEnd();  // of the one that is over first, in server time; 0: there is none

  private:
    void _initUI() override;
    void _initData() override;
    void _resetAll();
    std::vector<EmergencyBossEvent> _live() const;  // his own first, then by how long they stay
    void _join(int boss);
    void _tellState() const;  // to the main screen

    // ---- the list, and the one that is chosen
    void _initList();
    void _selId(u32 boss);
    void _choose(u32 boss);
    void _fillBoss(D_Canvas& row, u32 boss);
    void _update(float);
    const MSG_RESP_EMERGENCY_BOSS_INFO* _info() const;  // null: it wasn't told yet
    void _refreshInfo();
    void _refreshNum();
    void _showMembers();
    void _fillMember(D_Canvas& row, int place);
    void _showBox();
    void _showBoss();
    void _claim();

    MSG_RESP_EMERGENCY_TRIGGER m_known{};
    std::map<u32, MSG_RESP_EMERGENCY_BOSS_INFO> m_infos;
    u32 m_chosen = 0;
    i64 m_asked = 0;  // when news of one that is over were asked for
    std::optional<float> m_boxHeight;
    D_ListBox_Binder<u32> m_bosses;
    D_ListBox_Binder<int> m_members;  // their places
};
