#pragma once
#include "Classes/UI/Common/FormBase2.h"

// Founds an alliance; its leaders also change its settings here.
class ConsortiaNewCreateFrame : public FormBase2 {
  public:
    static inline Single<ConsortiaNewCreateFrame> m_pThis;
    ConsortiaNewCreateFrame() : FormBase2("ConsortiaNewCreateFrame.xml", Frame_Centred) {}
    bool RiseToTop(BaseFrame* above, BaseFrame* popped) override;
    void DoCreateConsortia();  // called after the payment
    void FollowBanner();       // another leader has changed it

  private:
    void _initUI() override;
    void _initData() override;
    void _fillContent(int banner, const std::string& name, const std::string& notice, u32 joinPower, bool needAudit);
    void _refreshFlag(int banner);
    void _refreshButtonCreate();
    int _bannerPrice();
    bool _isTyped();  // false: tells the player what is missing
    void _create();
    void _send();

    int m_banner = -1, m_before = -1;  // the one in the window, and the alliance's
};
