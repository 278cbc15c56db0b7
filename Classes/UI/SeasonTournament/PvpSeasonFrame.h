/*
 * One frame serves both kinds of bracket, told apart by m_group. Show chooses the bracket and asks
 * for it, and Reflash takes the server's answer.
 */
#pragma once
#include "Classes/Net/NetCenter/PvpHandler.h"
#include "Classes/UI/Common/BaseFrame.h"

// A bracket of sixteen competitors in the season tournament: of a group, or of a division's finals.
class PvpSeasonFrame : public BaseFrame {
  public:
    static inline Single<PvpSeasonFrame> m_pThis;
    PvpSeasonFrame() : BaseFrame("PvpSeason.xml", Frame_Centred | Frame_Mutex) {}
    using BaseFrame::Show;
    void Show(u8 group);  // 0: the finals
    void ShowFrame() override;
    void Reflash(const MSG_RESP_PVP_GROUP_INFO& answer);

  private:
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _showTime();
    void _request();
    void _ask();
    void _follow();
    void _clear();
    void _bindPlayer(D_Canvas& cell, const MsgPVPPlayer* player);
    const MsgPVPPlayer* _find(int position) const;
    void _showWinner(size_t match);
    void _showTeam(int position);
    void _showReport(size_t match);
    void _back();
    void _editTeams();

    MSG_RESP_PVP_GROUP_INFO m_info{};
    // These describe what was asked for, not what has arrived. Reflash checks answers against the
    // first three, and _follow compares m_stage with the current stage.
    u8 m_session = 0, m_division = 0, m_group = 0, m_stage = 0;
};
