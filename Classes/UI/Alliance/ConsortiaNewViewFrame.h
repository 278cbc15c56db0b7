#pragma once
#include "Classes/Net/NetCenter/ConsortiaMessages.h"
#include "Classes/UI/Common/BaseFrame2.h"

// Shows another alliance, which the player may join here.
class ConsortiaNewViewFrame : public BaseFrame2 {
  public:
    static inline Single<ConsortiaNewViewFrame> m_pThis;
    ConsortiaNewViewFrame() : BaseFrame2("ConsortiaNewMainFrame.xml", Frame_Centred) {}
    using BaseFrame2::Show;
    void Show(int alliance);  // asks the server, and opens with its answer
    void Show(const MSG_RESP_RANKCONSORTIA_TEMP& alliance, const ConsortiaLastBattleInfo& lastBattle);
    void SetInvitationUserId(i64 user) { m_invitedBy = user; }  // call it after Show
    bool IsAudit() const { return m_alliance.needAudit == 1; }  // its leaders decide who joins
    void Server_RespConsortiaInfo(MSG_RESP_CONSORTIA_INFO* message);
    void Server_RespConsortiaProclaim(MSG_RESP_CONSORTIAPROCLAIM* message);

  private:
    void _initUI() override;
    void _initData() override;
    void _setText() override;
    void _refreshInfo();
    void _refreshJoin();
    void _join();

    MSG_RESP_RANKCONSORTIA_TEMP m_alliance{};
    ConsortiaLastBattleInfo m_lastBattle{};
    i64 m_invitedBy = 0;
};
