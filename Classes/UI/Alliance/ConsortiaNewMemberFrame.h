#pragma once
#include "Classes/Net/NetCenter/ConsortiaMessages.h"
#include "Classes/UI/Common/FormBase2.h"
#include "uitoolkit/D_ListBox_Binder.h"

// The members of an alliance. In the player's own alliance, leaders manage posts here, and every member can leave.
class ConsortiaNewMemberFrame : public FormBase2 {
  public:
    static inline Single<ConsortiaNewMemberFrame> m_pThis;
    ConsortiaNewMemberFrame() : FormBase2("ConsortiaNewMemberFrame.xml", Frame_Centred) {}
    using FormBase2::Show;
    void Show(int alliance, bool animated);  // -1: the player's own alliance
    void RefreshMemberCount(int count, int most);
    void Refresh();
    void RespConsortiaMember(MSG_RESP_CONSORTIAMEMBER* page);

  private:
    using Member = MSG_RESP_CONSORTIAMEMBER_TEMP;
    void _initUI() override;
    void _initData() override;
    void _doClose() override;
    bool _isOwn() const;
    void _ask(int page);
    void _fill(D_Canvas& cell, const Member& member);
    void _openMenu(const Member& member, D_Control* button);
    void _closeMenu();
    void _remove();
    void _leave();

    D_ListBox_Binder<Member> m_members;
    Member m_chosen{};  // the member whose menu is open
    int m_alliance = 0, m_most = 0;
};
