#pragma once
#include "Classes/Net/NetCenter/MonopolyHandler.h"
#include "Classes/UI/Common/FormBase2.h"
#include "uitoolkit/D_ListBox_Binder.h"

// The opponent whom the server has found for a duel of The long journey.
class MonopolyMatchFrame : public FormBase2 {
  public:
    static inline Single<MonopolyMatchFrame> m_pThis;
    MonopolyMatchFrame() : FormBase2("MonopolyMatchFrame.xml", Frame_Centred) {}
    void Server_RespAcMonopolyMatch(const MSG_RESP_MONOPOLY_MATCH& match);
    std::string GetOpponentName() const;
    HeadInfo GetOpponentHead() const { return m_match.avatar; }

  private:
    void _initUI() override;
    void _initData() override;
    void _refresh();
    void _challenge();

    D_ListBox_Binder<MonopolyRival> m_heroes;
    MSG_RESP_MONOPOLY_MATCH m_match{};
    bool m_isFound = false;  // since the window was opened
};
