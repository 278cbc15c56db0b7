#pragma once
#include "Classes/Net/NetCenter/ConsortiaWelfareRecords.h"
#include "Classes/UI/Common/FormBase.h"
#include "uitoolkit/D_ListBox_Binder.h"

// Who took how much from a red packet.
class ConsortiaWelfareRedRecordFrame : public FormBase {
  public:
    static inline Single<ConsortiaWelfareRedRecordFrame> m_pThis;
    ConsortiaWelfareRedRecordFrame() : FormBase("ConsortiaWelfareRedRecord.xml", Frame_Centred) {}
    using FormBase::Show;
    void Show(FormBase* caller);  // `caller` shows again when this window closes
    void RespDomainRedPacketRecord(MSG_RESP_DOMAIN_REDPACKET_RECORD* message);

  private:
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _doClose() override;

    D_ListBox_Binder<RedPacketShare> m_shares;
    FormBase* m_caller = nullptr;
};
