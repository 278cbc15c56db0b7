/*
 * A form with two linked lists: the session chosen in one, together with the kind chosen at the
 * top, decides which reward lines the other shows.
 */
#pragma once
#include "Classes/DBC/StaticDB_PvpKing.h"
#include "Classes/UI/Common/FormBase.h"
#include "uitoolkit/D_ListBox_Binder.h"

// The rewards of the season tournament, by session and phase.
class PvpRewardFrame : public FormBase {
  public:
    static inline Single<PvpRewardFrame> m_pThis;
    PvpRewardFrame() : FormBase("PvpReward.xml", Frame_Centred | Frame_Mutex | Frame_Still) {}

  private:
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _fillSession(D_Canvas& cell, const T_PvpKingSession* session);
    void _fillReward(D_Canvas& cell, const T_PvpKingReward* line);
    void _chooseSession(const T_PvpKingSession* session);
    void _show();

    D_ListBox_Binder<const T_PvpKingSession*> m_sessions;
    D_ListBox_Binder<const T_PvpKingReward*> m_rewards;
    // Null until the list first chooses a session. It points into the static data and is not owned
    // here.
    const T_PvpKingSession* m_session = nullptr;
    int m_kind = PvpReward_Finals;
};
