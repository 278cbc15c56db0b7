#include "Classes/UI/Alliance/ConsortiaWelfareRedRecordFrame.h"

#include "Classes/Logic/Tools/PlainText.h"
#include "Classes/Net/Message.h"

HANDLER(3523, RespDomainRedPacketRecord, MSG_RESP_DOMAIN_REDPACKET_RECORD) {
    if (auto* records = ConsortiaWelfareRedRecordFrame::m_pThis.Shown()) records->RespDomainRedPacketRecord(m);
}

void ConsortiaWelfareRedRecordFrame::Show(FormBase* caller) {
    m_caller = caller;
    FormBase::Show(true);
}

void ConsortiaWelfareRedRecordFrame::_initUI() {
    m_shares.Bind(this, "RedRecordListBox", [](auto*, D_Canvas& cell, const RedPacketShare& share, int index) {
        cell.Visible("CanvasBkg", index % 2 == 0);
        cell.Text("NameLabel", PlainText(TextOf(share.name)));
        cell.Text("Num", "%d", int{share.amount});
    });
}

void ConsortiaWelfareRedRecordFrame::_initData() {
    m_shares.BindItemDatas({});
    Text("CashNumLabel", "");
}

void ConsortiaWelfareRedRecordFrame::_doClose() {
    if (FormBase* caller = std::exchange(m_caller, nullptr)) caller->ShowFrame();
    FormBase::_doClose();
}

void ConsortiaWelfareRedRecordFrame::RespDomainRedPacketRecord(MSG_RESP_DOMAIN_REDPACKET_RECORD* message) {
    constexpr int Most = 50;
    for (const RedPacketShare share : message->shares()) m_shares.AppendCell(share, false);
    Text("CashNumLabel", "%d/%d", int{message->count}, Most);
}
