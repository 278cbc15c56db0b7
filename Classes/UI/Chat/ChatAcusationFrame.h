#pragma once
#include "Classes/UI/Common/FormBase.h"

// The reported player, and what he wrote.
struct T_AcusationData {
    i64 user = 0;
    std::string name, evidence;
};

// Reports another player.
class ChatAcusationFrame : public FormBase {
  public:
    static inline Single<ChatAcusationFrame> m_pThis;
    ChatAcusationFrame() : FormBase("ChatAcusation.xml", Frame_Centred) {}
    using FormBase::Show;
    void Show(const T_AcusationData& accused);
    void SetPending(bool pending) { m_isPending = pending; }  // until the platform has answered

  private:
    void _initUI() override;
    void _choose(int reason);
    void _placeName();
    void _report();
    T_AcusationData m_accused;
    int m_reason = 1;
    bool m_isPending = false;
};
