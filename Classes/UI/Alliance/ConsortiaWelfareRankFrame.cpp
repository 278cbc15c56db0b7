/*
 * Asks the server for one page of a ranking at a time and shows it with the player's own row.
 * _initData and the page bar request pages through ask; RespTerritoryConsortiaRank keeps the
 * number of the page in m_page, which _fill needs to number the rows.
 */
#include "Classes/UI/Alliance/ConsortiaWelfareRankFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/PlainText.h"
#include "Classes/Net/NetCenter/ConsortiaHandler.h"
#include "Classes/UI/Common/Cells/AllianceCells.h"
#include "uitoolkit/D_EditBox.h"

constexpr int PageSize = 10;
constexpr const char* Own = "CanvasRankMain.ConsortiaInfoCanvs";

static void ask(int page) { RequestDomainChestRank(u8(page)); }

static void fillRank(D_Canvas& cell, int rank, const std::string& name, int value) {
    constexpr int Activity = 115017;
    cell.Text("RankLabel", "%d", rank);
    cell.TextId("PowerTitleLabel", Activity);
    cell.Text("Name", name);
    cell.Text("PowerLabel", "%d", value);
}

void ConsortiaWelfareRankFrame::Show(FormBase* caller) {
    m_caller = caller;
    FormBase::Show(true);
}

void ConsortiaWelfareRankFrame::_initUI() {
    Click("BackImg", [this] {
        Close(false);
        if (FormBase* caller = std::exchange(m_caller, nullptr)) caller->ShowFrame();
    });
    Get<D_EditBox>("#EditPage")->setInputMaxLength(8);
    m_pages.Bind(*this, "CanvasRankMain.PageCanvs", ask, PageBar_OpenEnds | PageBar_ZeroIsOne);
    m_rows.Bind(this, "CanvasRankMain.MainListBox", &ConsortiaWelfareRankFrame::_fill);
}

void ConsortiaWelfareRankFrame::_setText() { SetTitle(GetTextInfo(115015)); }

void ConsortiaWelfareRankFrame::_initData() {
    m_rows.BindItemDatas({});
    Visible(Own, false);
    ask(0);
}

void ConsortiaWelfareRankFrame::RespTerritoryConsortiaRank(const MSG_RESP_DOMAIN_CHEST_RANK* page) {
    if (!IsShow() || !IsPage(page->page)) return;
    std::vector<Row> rows = AllOf(page->rows());
    // An own rank of 0 hides the player's row, as does an empty page.
    Visible(Own, !rows.empty() && page->ownRank);
    // An empty page leaves m_page and the page bar as they were.
    if (!rows.empty()) {
        m_page = page->page;
        m_pages.Show(m_page, PagesOf(page->total, PageSize));
        fillRank(*Get<D_Canvas>(Own), page->ownRank, GetMainPlayer()->GetName(), page->ownValue);
        rows.push_back({});  // an empty row ends the list
    }
    m_rows.BindItemDatas(std::move(rows));
}

void ConsortiaWelfareRankFrame::_fill(D_Canvas& cell, const Row& row, int index) {
    // The last entry is the blank one added to the answer: with 10 ranks the list counts 11, and
    // index 10 is hidden.
    cell.setVisible(index + 1 < m_rows.Count());
    // Pages count from 0 and ranks from 1: index 3 on page 2 is rank 24.
    fillRank(cell, m_page * PageSize + index + 1, PlainText(TextOf(row.name)), row.value);
}
