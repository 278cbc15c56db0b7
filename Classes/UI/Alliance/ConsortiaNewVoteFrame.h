/*
 * Declares a form whose candidate rows and voted flag come from the server's pages; the row filler
 * and the vote check then read that flag.
 */
#pragma once
#include "Classes/Net/NetCenter/ConsortiaMessages.h"
#include "Classes/UI/Common/FormBase2.h"
#include "uitoolkit/D_ListBox_Binder.h"

// Members elect a new leader.
class ConsortiaNewVoteFrame : public FormBase2 {
  public:
    static inline Single<ConsortiaNewVoteFrame> m_pThis;
    ConsortiaNewVoteFrame() : FormBase2("ConsortiaNewVoteFrame.xml", Frame_Centred) {}
    void Server_RespConsortiaVoteInfo(MSG_RESP_CONSORTIAVOTEINFO* page);
    void Server_RespConsortiaVote(MSG_RESP_CONSORTIAVOTE* message);

  private:
    using Candidate = MSG_RESP_CONSORTIAVOTEINFO_TEMP;
    void _initUI() override;
    void _initData() override;
    void _fill(D_Canvas& cell, const Candidate& candidate);
    void _vote(i64 user);

    D_ListBox_Binder<Candidate> m_candidates;
    bool m_voted = false;
    // Set when the form's data is initialised, and taken back by the first page 0 that arrives.
    bool m_isStale = false;  // the rows are those of the last visit
};
