/*
 * Fills a list with the shares of a red packet and writes the server's count out of fifty. Message
 * 3523 is passed on while the window is up and dropped otherwise. _initData empties the list, and
 * RespDomainRedPacketRecord then appends to what is there.
 */
#include "Classes/UI/Alliance/ConsortiaWelfareRedRecordFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/Logic/Tools/PlainText.h"
#include "Classes/Net/Message.h"

constexpr RedPacketShare Tail{};  // an empty row that ends the list

HANDLER(3523, RespDomainRedPacketRecord, MSG_RESP_DOMAIN_REDPACKET_RECORD) {
    if (auto* records = ConsortiaWelfareRedRecordFrame::m_pThis.Shown()) records->RespDomainRedPacketRecord(m);
}

void ConsortiaWelfareRedRecordFrame::Show(FormBase* caller) {
    m_caller = caller;
    FormBase::Show(true);
}

void ConsortiaWelfareRedRecordFrame::_initUI() {
    m_shares.Bind(this, "RedRecordListBox", [](auto*, D_Canvas& cell, const RedPacketShare& share, int index) {
        // A row equal to Tail is hidden, so it leaves a gap rather than a name.
        cell.setVisible(share != Tail);
        cell.Visible("CanvasBkg", index % 2 == 0);
        cell.Text("NameLabel", PlainText(TextOf(share.name)));
        cell.Text("Num", "%d", int{share.amount});
    });
}

void ConsortiaWelfareRedRecordFrame::_setText() { SetTitle(GetTextInfo(36056)); }

void ConsortiaWelfareRedRecordFrame::_initData() {
    m_shares.BindItemDatas({});
    Text("CashNumLabel", "");
}

void ConsortiaWelfareRedRecordFrame::_doClose() {
    // The pointer is cleared before the call, so a second close can't show the caller again.
    if (FormBase* caller = std::exchange(m_caller, nullptr)) caller->ShowFrame();
    FormBase::_doClose();
}

void ConsortiaWelfareRedRecordFrame::RespDomainRedPacketRecord(MSG_RESP_DOMAIN_REDPACKET_RECORD* message) {
    constexpr int Most = 50;
    for (const RedPacketShare share : message->shares()) m_shares.AppendCell(share, false);
    if (message->count) m_shares.AppendCell(Tail, false);
    Text("CashNumLabel", "%d/%d", int{message->count}, Most);
}
