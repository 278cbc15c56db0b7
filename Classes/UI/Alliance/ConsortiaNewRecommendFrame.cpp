/*
 * Offers alliances to a player who has none: recommended ones on the first tab, a ranking on the
 * second. A tab click empties both lists and requests the first page, and the Server_Resp methods
 * bind the answers. The player can ask to join one alliance or any, subject to a waiting time that
 * _updateTime shows each second. Buttons that send a request stay disabled until its answer or a
 * resumed session. Once AllianceChanged finds the player in an alliance, the screen is removed.
 */
#include "Classes/UI/Alliance/ConsortiaNewRecommendFrame.h"

#include "Classes/Logic/Alliance/AllianceEvents.h"
#include "Classes/Logic/Alliance/Player_Consortia.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Player/Player_Timers.h"
#include "Classes/Logic/Player/Player_Wealth.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Effect.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/Net/Message.h"
#include "Classes/Net/NetCenter/ConsortiaHandler.h"
#include "Classes/Net/SessionEvents.h"
#include "Classes/UI/Alliance/ConsortiaNewSearchFrame.h"
#include "Classes/UI/Common/Cells/AllianceCells.h"
#include "Classes/UI/Common/Cells/D_PagePickerCanvas.h"
#include "Classes/UI/Common/FrameManager.h"
#include "uitoolkit/D_Image.h"
#include "uitoolkit/D_Label.h"

RESP(2378, ConsortiaRecommend, ConsortiaNewRecommendFrame);
RESP(2380, QuickJoinConsortia, ConsortiaNewRecommendFrame);

template <class Entries>
static auto known(const Entries& entries) {  // places without an alliance are left out
    auto all = AllOf(entries);
    // IDs 12, 0 and 7 leave 12 and 7, in their old order.
    std::erase_if(all, [](const auto& alliance) { return alliance.consortiaId < 1; });
    return all;
}

void ConsortiaNewRecommendFrame::_initUI() {
    Click("#ButtonRefresh", &ConsortiaNewRecommendFrame::_turnPage);
    Click("#ButtonOneKey", &ConsortiaNewRecommendFrame::_joinAny);
    Click("#ButtonSearch", [] { ConsortiaNewSearchFrame::m_pThis->Show(true); });
    _bindTabClick("#CanvasTabs", &ConsortiaNewRecommendFrame::_choosePage);
    m_recommended.Bind(this, "#ListBox", &ConsortiaNewRecommendFrame::_fillRecommended);
    m_ranking.Bind(this, "#ListBoxRank", &ConsortiaNewRecommendFrame::_fillRanked);
    auto* pages = Get<D_PagePickerCanvas>("#Canvas2.PagePickerCanvas");
    pages->SetPicker(1, 1, 1);
    // The picker counts from 1 and the request from 0, so page 3 is requested as 2.
    pages->SetCallback([](int page) { RequestRankConsortia(page - 1, List_Ranking, ""); });
}

void ConsortiaNewRecommendFrame::_initData() {
    const auto enable = [this] {
        Enable("#ButtonOneKey");
        Enable("#ButtonRefresh");
    };
    m_page = m_pages = 0;
    enable();
    Listen(SessionResumed, enable);  // answers may be lost
    Listen(SecondPassed, [this] { _updateTime(); });
    // This is how a successful join ends the screen, whichever button or tab it came from.
    Listen(AllianceChanged, [this] {
        if (my<Player_Consortia>()->IsInAlliance()) FrameManager::m_pThis->PopFrame(this, false, true);
    });
    _updateTime();
}

void ConsortiaNewRecommendFrame::Show(int tab, bool animated) {
    FormBase::Show(animated);
    _triggerTabClick(tab < 2 ? "#CanvasTabs.Tab1" : "#CanvasTabs.Tab2");
}

void ConsortiaNewRecommendFrame::_choosePage(D_Control* tab) {
    const bool isFirst = tab->getTag() == 1;
    Visible({{"#Canvas1", isFirst}, {"#Canvas2", !isFirst}});
    m_recommended.BindItemDatas({});  // otherwise other alliances would come under the player's finger
    m_ranking.BindItemDatas({});
    isFirst ? RequestConsortiaRecommend(0) : RequestRankConsortia(0, List_Ranking, "");
}

void ConsortiaNewRecommendFrame::_updateTime() {
    if (!IsShow()) return;
    const float wait = my<Player_Timers>()->GetTimers().consortiaJoin;
    auto* label = Get<D_Label>("#LabelCD");
    // The label's whole canvas goes when no wait is left. Otherwise the fraction is cut off: 89.7
    // is formatted as 89.
    label->GetCanvas()->setVisible(wait > 0);
    if (wait > 0) label->SetText(FormatTimeWith2Unit(u32(wait), false));
}

void ConsortiaNewRecommendFrame::_turnPage() {
    Enable("#ButtonRefresh", false);
    // Goes round in a circle: with 3 pages, 0 leads to 1, 1 to 2 and 2 back to 0. Before the first
    // answer m_pages is 0, which also requests page 0.
    RequestConsortiaRecommend(m_page + 1 < m_pages ? m_page + 1 : 0);
}

void ConsortiaNewRecommendFrame::_joinAny() {
    constexpr int WaitAWhile = 36164;
    // Tested before the button is disabled, because without a request no answer would come to
    // enable it again.
    if (Refuse(my<Player_Timers>()->GetTimers().consortiaJoin > 0, WaitAWhile)) return;
    Enable("#ButtonOneKey", false);
    RequestConsortiaQuickJoin();
}

void ConsortiaNewRecommendFrame::Server_RespQuickJoinConsortia(MSG_RESP_QUICKJOINCONSORTIA* answer) {
    if (!IsShow()) return;
    ToastFor(int(answer->result), {{1, 115062}, {2, 36164}, {3, 36032}});
    // Enabled whatever the result, so the player can try again after a refusal.
    Enable("#ButtonOneKey");
}

void ConsortiaNewRecommendFrame::Server_RespConsortiaRecommend(MSG_RESP_CONSORTIA_RECOMMEND* page) {
    constexpr int PageSize = 5;
    if (!IsShow() || !IsPage(int(page->pageIndex))) return;
    // _turnPage works out the next page from these two values.
    m_page = int(page->pageIndex);
    m_pages = PagesOf(page->totalCount, PageSize);
    m_recommended.BindItemDatas(known(page->entries()));
    Enable("#ButtonRefresh");
}

void ConsortiaNewRecommendFrame::_fillRecommended(D_Canvas& cell, const ConsortiaRecommendInfo& alliance) {
    ShowAlliance(cell, alliance);
    ShowJoinPower(cell, alliance.joinPower);
    cell.Image("ImageBg", alliance.highlightBg ? "ui/res/BattlePass/paper_me.png" : "ui/res/common/paper2.png");
    cell.Image("ButtonJoin.Image",
               alliance.needAudit ? "ui/res/ConsortiaNew/add_w.png" : "ui/res/ConsortiaNew/add_y.png");
    // Both handlers copy what they need, here the ID and below the whole entry, so they don't rely
    // on the list's data.
    cell.Click("ButtonView", [id = alliance.consortiaId] { RequestConsortiaInfo(id); });
    cell.Click("ButtonJoin", [this, alliance] { _join(alliance); });
}

// Bars, the player's name, and the alliance's room and power demand are tested in turn, and the
// first failure ends the attempt before anything is sent. The message that the request was made
// appears just for alliances that audit; otherwise a success shows through AllianceChanged.
void ConsortiaNewRecommendFrame::_join(const ConsortiaRecommendInfo& alliance) {
    constexpr int Asked = 34410;
    if (IsBarredFromAlliances() || !my<Player_Wealth>()->CheckName()) return;
    if (IsRefusedBy(alliance.memberCount, alliance.memberMax, alliance.joinPower)) return;
    RequestJoinConsortia(alliance.consortiaId, 0);
    if (alliance.needAudit == 1) ShowMsg(Asked);
}

void ConsortiaNewRecommendFrame::Server_RespRankConsortia(MSG_RESP_RANKCONSORTIA* page) {
    constexpr int PageSize = 10;
    if (!IsShow() || !IsPage(page->pageIndex)) return;
    // Set before the list is bound, because _fillRanked derives the rank numbers from it.
    m_rankPage = page->pageIndex;
    const int pages = PagesOf(page->totalCount, PageSize);
    Get<D_PagePickerCanvas>("#Canvas2.PagePickerCanvas")->SetPicker(u32(pages), u32(m_rankPage + 1), 1);
    m_ranking.BindItemDatas(known(page->entries()));
}

void ConsortiaNewRecommendFrame::_fillRanked(D_Canvas& cell, const MSG_RESP_RANKCONSORTIA_TEMP& alliance, int index) {
    constexpr int PageSize = 10;
    ShowAlliance(cell, alliance);
    cell.Text("LabelPower", "%d", alliance.power);
    cell.Click("ButtonView", [id = alliance.consortiaId] { RequestConsortiaInfo(id); });
    // Pages and indexes count from 0, ranks from 1: index 3 on page 2 is 2 * 10 + 3 + 1 = 24.
    // PageSize must agree with the one in Server_RespRankConsortia.
    Tool_FillRankInfo(m_rankPage * PageSize + index + 1, cell.Get<D_Image>("ImageRank"), cell.Get<D_Label>("Label"));
}
