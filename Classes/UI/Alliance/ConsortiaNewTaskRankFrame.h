#pragma once
#include "Classes/Net/NetCenter/RankHandler.h"
#include "Classes/UI/Common/FormBase2.h"
#include "uitoolkit/D_ListBox_Binder.h"

// Who did most of the alliance's tasks, and how far all got this week.
class ConsortiaNewTaskRankFrame : public FormBase2 {
  public:
    static inline Single<ConsortiaNewTaskRankFrame> m_pThis;
    ConsortiaNewTaskRankFrame() : FormBase2("ConsortiaNewTaskRankFrame.xml", Frame_Centred) {}
    void Server_RespRankInfo(MSG_RESP_RANKINFO* page);

  private:
    struct Member {
        std::string name;
        i64 user;
        int tasks;
        HeadInfo head;
        bool operator==(const Member&) const = default;
    };
    void _initUI() override;
    void _initData() override;
    void _doClose() override;
    void _refresh(u32 total);
    void _fill(D_Canvas& cell, const Member& member, int index);
    D_ListBox_Binder<Member> m_members;
};
