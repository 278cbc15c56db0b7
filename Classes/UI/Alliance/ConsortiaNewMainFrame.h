#pragma once
#include "Classes/UI/Common/BaseFrame2.h"

union MSG_RESP_CONSORTIAAUTHUSER;

// The main screen of the player's alliance, with the way to all that its members do.
class ConsortiaNewMainFrame : public BaseFrame2 {
  public:
    static inline Single<ConsortiaNewMainFrame> m_pThis;
    ConsortiaNewMainFrame() : BaseFrame2("ConsortiaNewMainFrame.xml", Frame_Centred) {}
    void Show() override;  // without an alliance the player gets the search for one
    void Close(bool animated) override;
    bool RiseToTop(BaseFrame* above, BaseFrame* popped) override;
    void Refresh();
    void Server_RespConsortiaAuthUser(MSG_RESP_CONSORTIAAUTHUSER* applicants);

  private:
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    int _getVN18Position() const override { return 0; }
    void _refreshInfo();
    void _refreshWealth();
    void _refreshButtonSignIn();
    void _refreshButtonTask();
    void _refreshButtonDiscount();
    void _openLog();
    void _openTasks();
    void _goToCity();
};
