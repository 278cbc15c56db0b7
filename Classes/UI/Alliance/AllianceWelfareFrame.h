#pragma once
#include "Classes/Net/NetCenter/ConsortiaWelfareRecords.h"
#include "Classes/UI/Common/FormBase2.h"
#include "Classes/UI/Common/GameFrame.h"
#include "uitoolkit/D_ListBox_Binder.h"

struct T_GuideHelpInfo;

// What the alliance gives its members: chests for active members on one page, salaries on the other.
class AllianceWelfareFrame : public FormBase2 {
  public:
    enum E_Page { Page_Activity = 1, Page_Salary };
    static inline Single<AllianceWelfareFrame> m_pThis;
    AllianceWelfareFrame() : FormBase2("AllianceWelfareFrame.xml", Frame_Centred) {}
    using FormBase2::Show;
    void Show(int page, bool animated);
    void ShowFrame() override;
    bool RiseToTop(BaseFrame* above, BaseFrame* popped) override;

    void RespFunctionState(const char* message);
    void RespDomainGuildChest(MSG_RESP_DOMAIN_GUILDCHEST* message);
    void RespDomainBroadcast(MSG_RESP_DOMAIN_BROADCAST* message);
    void RespDomainGainWelfare();
    void RespDomainPersonalReward();
    void RespDomainGuildSalaryInfo();
    void ForgetChests() { m_chests.clear(), m_level = 0; }  // those of an alliance that the player has left
    void RespGuildSalaryReward(bool isPaid);

  private:
    struct Chest {
        i64 end;
        u16 id, level;
    };
    void _initUI() override;
    void _initData() override;
    void _choosePage(int page);
    void _refreshDots();
    void _beginDay();
    void _update();
    bool _isLocked();  // if so, the screen closes and says for how long
    void _takeSalary();

    // ---- chests for active members
    void _refreshWait();
    void _refreshChests();
    void _refreshActivity(int level, int activity, int percent);
    void _refreshPersonalActivity(int activity);
    void _openChests();
    void _openBox(int number);
    void _fillSource(D_Canvas& cell, const T_GuideHelpInfo* source);
    bool _leadsOn(const T_GuideHelpInfo& source) const;

    int m_page = Page_Activity;
    bool m_isAway = false;        // closed by the notice that no salary is paid yet, whose OK brings it back
    std::vector<Chest> m_chests;  // the chest that expires first in front
    int m_level = 0;
    std::map<u16, MsgFunctionState> m_states;
    D_ListBox_Binder<const T_GuideHelpInfo*> m_sources;
};
