#pragma once
#include "Classes/Net/NetCenter/PowerWarHandler.h"
#include "Classes/UI/Common/BaseFrame2.h"

// The defenders of a castle in the war of the camps, ten to a page. A second tap on a defender attacks him.
class PW_SelFrame : public BaseFrame2 {
  public:
    static inline Single<PW_SelFrame> m_pThis;
    PW_SelFrame() : BaseFrame2("PW_SelFrame.xml") {}
    void ShowCastle(u8 castle);  // as soon as the server has answered
    void ShowFrame() override;
    void Server_RespPWEnterCastle(const MSG_RESP_POWERWAR_ENTER_CASTLE& castle);

  private:
    void _initUI() override;
    void _initData() override;
    void _refresh();
    void _refreshPage();
    void _select(int cell);
    void _turn(int direction);
    void _requestData(int page);
    void _doBattle();
    void _attackRevive(bool revived);

    MSG_RESP_POWERWAR_ENTER_CASTLE m_castle{};
    int m_selected = 0;    // the selected cell, from 1
    float m_home = 0;      // the page's place in the layout
    bool m_opens = false;  // the next answer opens the screen
};
