#pragma once
#include "Classes/Net/NetCenter/CornucopiaHandler.h"
#include "Classes/UI/Common/BaseFrame2.h"

// The horn of plenty: three boxes that are bought once, filled by what the player does, and opened whenever he likes.
class CornucopiaFrame : public BaseFrame2 {
  public:
    static inline Single<CornucopiaFrame> m_pThis;
    CornucopiaFrame() : BaseFrame2("CornucopiaFrame.xml", Frame_Centred) {}
    using BaseFrame2::Show;
    void Show(const MSG_RESP_AC_TAG_CORNUCOPIA_INFO* info);  // the event's page owns `info`
    void Refresh();
    void Server_RespCornucopiaBuy(const MSG_RESP_CORNUCOPIA_BUY* message);

  private:
    void _initUI() override;
    void _initData() override;
    void _update(float);
    void _selTab(int box);
    void _draw();
    void _drawReward(const CornucopiaBox& box);
    void _drawLock(const CornucopiaBox& box);
    void _click();
    void _open();
    void _openEarly();
    const CornucopiaBox* _box(int id) const;

    const MSG_RESP_AC_TAG_CORNUCOPIA_INFO* m_info = nullptr;
    int m_tab = 1;
};
