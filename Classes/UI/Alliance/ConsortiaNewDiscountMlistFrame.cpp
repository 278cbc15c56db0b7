/*
 * Lists the members of the player's alliance page by page. Opening asks for page 0, the list
 * itself asks for others through the same function, and RespConsortiaMember binds the replies
 * while the window is shown.
 */
#include "Classes/UI/Alliance/ConsortiaNewDiscountMlistFrame.h"

#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/PlainText.h"
#include "Classes/Net/NetCenter/ConsortiaHandler.h"
#include "Classes/UI/Common/Cells/AllianceCells.h"

static void ask(int page) {
    constexpr int OwnList = 0, ForBargain = 1;
    RequestConsortiaMember(GetMainPlayer()->GetConsortiaMySelf()->consortiaId, page, OwnList, ForBargain);
}

void ConsortiaNewDiscountMlistFrame::_initUI() {
    m_members.Bind(this, "#ListBox", &ConsortiaNewDiscountMlistFrame::_fill);
    m_members.OnAddIn(ask);
}

void ConsortiaNewDiscountMlistFrame::_initData() {
    // The notice for an empty list stays hidden until a reply has shown that there is nobody.
    Visible({{"#Empty", false}, {"#Bg", false}});
    ask(0);
}

void ConsortiaNewDiscountMlistFrame::_doClose() {
    FormBase2::_doClose();
    m_members.BindItemDatas({});
}

void ConsortiaNewDiscountMlistFrame::RespConsortiaMember(MSG_RESP_CONSORTIAMEMBER* page) {
    if (!IsShow() || !IsPage(page->pageIndex)) return;
    const auto entries = page->entries();
    m_members.BindItemDatasOnAddIn(AllOf(entries), page->pageIndex, page->totalCount);
    Visible("#Empty", !m_members.Count());
}

void ConsortiaNewDiscountMlistFrame::_fill(D_Canvas& cell, const Member& member) {
    // An extra donation counts tenfold towards the post: 500 with 20 extra gives 700, while
    // LabelRes shows just the 500.
    constexpr i64 WorthOfExtra = 10;
    ShowHead(cell, member.head, member.userId);
    cell.Text("LabelName", PlainText(TextOf(member.name)));
    ShowPost(cell, member.post, member.donation + WorthOfExtra * member.extraDonation);
    cell.Visible("LabelState");
    ShowPresence(cell, member);
    cell.Text("LabelPower", "%d", member.power);
    cell.Text("LabelRes", "%d", member.donation);
}
