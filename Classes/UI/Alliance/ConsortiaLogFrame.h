#pragma once
#include "Classes/Net/NetCenter/ConsortiaMessages.h"
#include "Classes/Net/NetCenter/RankHandler.h"
#include "Classes/UI/Common/FormBase.h"
#include "uitoolkit/D_ListBox_Binder.h"

// The log of the alliance, and the applicants who want to join it, whom its leaders accept here.
class ConsortiaLogFrame : public FormBase {
  public:
    static inline Single<ConsortiaLogFrame> m_pThis;
    ConsortiaLogFrame() : FormBase("ConsortiaLogFrame.xml", Frame_Centred) {}
    using FormBase::Show;
    void Show(int mode);  // 1: the log; 2: the applicants, if the player may see them
    void Refresh();
    void Server_RespConsortiaAuthUser(MSG_RESP_CONSORTIAAUTHUSER* page);
    void Server_RespConsortiaLog(const MSG_RESP_RANKINFO& page);

  private:
    struct Event {
        std::string name, other;
        i64 time, kind;
        bool operator==(const Event&) const = default;
    };
    using Applicant = MSG_RESP_CONSORTIAAUTHUSER_TEMP;
    void _initUI() override;
    void _initData() override;
    void _doClose() override;
    void _chooseTab(D_Control* tab);
    void _showLists();
    void _fillEvent(D_Canvas& cell, const Event& event);
    void _fillApplicant(D_Canvas& cell, const Applicant& applicant);

    D_ListBox_Binder<Event> m_events;
    D_ListBox_Binder<Applicant> m_applicants;
    bool m_showsApplicants = false;
};
