/*
 * Keeps the two server messages that describe the castle cake, its state and its table of levels,
 * and lends both by reference. CastleCakeFrame reads them anew at each drawing.
 */
#pragma once
#include "Classes/Net/NetCenter/CastleCakeHandler.h"
#include "Classes/UI/Event/ActivityExIllustrationSubFrame.h"

class ActivityExCastleCakeSubFrame : public ActivityExIllustrationSubFrame {
  public:
    static inline Single<ActivityExCastleCakeSubFrame> m_pThis;
    const MSG_RESP_AC_TAG_CASTLECAKE_INFO& GetInfo() const { return m_info; }
    const MSG_RESP_AC_TAG_CASTLECAKE_GROUPINFO& GetLevels() const { return m_levels; }

    void Server_RespCastleCakeInfo(const MSG_RESP_AC_TAG_CASTLECAKE_INFO* message);
    /* Stores the table without a redraw; an open window shows it at its next Refresh. */
    void Server_RespCastleCakeGroupInfo(const MSG_RESP_AC_TAG_CASTLECAKE_GROUPINFO* message) { m_levels = *message; }
    void Server_RespCastleCakeGain(const MSG_RESP_CASTLECAKE_GAIN* message);
    void Server_RespCastleCakeUpdate(const MSG_RESP_CASTLECAKE_UPDATE* message);

  private:
    void _initData() override;
    void _onClickButtonGo() override;

    MSG_RESP_AC_TAG_CASTLECAKE_INFO m_info{};
    MSG_RESP_AC_TAG_CASTLECAKE_GROUPINFO m_levels{};
};
