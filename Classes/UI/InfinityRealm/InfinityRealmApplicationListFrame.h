/*
 * Holds the applicants twice: m_incoming collects the parts of an answer, m_rows has what the
 * player sees. RespApplicationInfo moves a finished list from the first to the second, so a
 * half-received list is never shown.
 */
#pragma once
#include "Classes/UI/Common/FormBase2.h"
#include "Classes/UI/InfinityRealm/RealmParts.h"
#include "uitoolkit/D_ListBox_Binder.h"

// Players who want to join the player's team.
class InfinityRealmApplicationListFrame : public FormBase2 {
  public:
    static inline Single<InfinityRealmApplicationListFrame> m_pThis;
    InfinityRealmApplicationListFrame() : FormBase2("InfinityRealmApplicationListFrame.xml", Frame_Centred) {}
    void RespApplicationInfo(const MSG_RESP_IR_TEAM_CHECK_LIST& part);

  private:
    void _initUI() override;
    void _initData() override;
    void _doClose() override;
    void _fill(D_Canvas& row, const IRUserInfo& user);
    static void _judge(i64 user, bool accepts);
    void _rejectAll();

    D_ListBox_Binder<IRUserInfo> m_rows;
    RealmList<IRUserInfo> m_incoming;
};
