#pragma once
#include "Classes/Net/NetCenter/PvpHandler.h"
#include "Classes/UI/Common/FormBase.h"

// The three teams of a competitor in the season tournament.
class PvpTeamViewFrame : public FormBase {
  public:
    static inline Single<PvpTeamViewFrame> m_pThis;
    PvpTeamViewFrame() : FormBase("PvpTeamViewNew.xml", Frame_Centred) { m_closesAnimated = false; }
    using FormBase::Show;
    void Show(const MSG_REQUEST_PVP_PLAYER_LINE_UP& request, const MsgPVPPlayer* player);  // player: null if unknown
    void Server_RespPvpLineUp(const MSG_RESP_PVP_PLAYER_LINE_UP& answer);

  private:
    void _setText() override;
    void _fill(const MSG_RESP_PVP_PLAYER_LINE_UP& answer);
    MSG_REQUEST_PVP_PLAYER_LINE_UP m_request{};  // the last request
};
