#include "Classes/UI/Alliance/ConsortiaWelfareRankFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/PlainText.h"
#include "Classes/Net/NetCenter/ConsortiaHandler.h"
#include "Classes/UI/Common/Cells/AllianceCells.h"
#include "Classes/UI/Common/Cells/D_NumPickerSerchCanvas.h"

constexpr int PageSize = 10;
constexpr const char *Own = "CanvasRankMain.ConsortiaInfoCanvs", *Pages = "CanvasRankMain.NumPickerSerchCanvas";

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
    auto* pages = Get<D_NumPickerSerchCanvas>(Pages);
    pages->SetSerchCallback([](int page) { ask(page - 1); });
    pages->Click("CanvasSerch", [pages] { ask(int(pages->GetSerchValue()) - 1); });
    m_rows.Bind(this, "CanvasRankMain.MainListBox", &ConsortiaWelfareRankFrame::_fill);
    m_listHeight = m_rows.GetListBox()->getContentSize().height;
}

void ConsortiaWelfareRankFrame::_setText() { SetTitle(GetTextInfo(115015)); }

void ConsortiaWelfareRankFrame::_initData() {
    m_rows.BindItemDatas({});
    Get<D_NumPickerSerchCanvas>(Pages)->SetPickerSerch(1, 1, 1);
    Visible(Own, false);
    ask(0);
}

void ConsortiaWelfareRankFrame::_closeClickEvt(D_Control* control) {
    FormBase::_closeClickEvt(control);
    if (FormBase* caller = std::exchange(m_caller, nullptr)) caller->ShowFrame();
}

void ConsortiaWelfareRankFrame::RespTerritoryConsortiaRank(const MSG_RESP_DOMAIN_CHEST_RANK* page) {
    if (!IsShow() || !IsPage(page->page)) return;
    const auto rows = page->rows();
    const bool isRanked = !rows.empty() && page->ownRank;
    Visible(Own, isRanked);
    D_ListBox* list = m_rows.GetListBox();  // without a rank of the player, the list takes the place of his row
    const float room = isRanked ? 0 : Get(Own)->getContentSize().height;
    list->setContentSize({list->getContentSize().width, m_listHeight + room});
    if (!rows.empty()) {
        m_page = page->page;
        const int pages = std::max(PagesOf(page->total, PageSize), 1);
        Get<D_NumPickerSerchCanvas>(Pages)->SetPickerSerch(u32(pages), u32(m_page + 1), 1);
        fillRank(*Get<D_Canvas>(Own), page->ownRank, GetMainPlayer()->GetName(), page->ownValue);
    }
    m_rows.BindItemDatas(AllOf(rows));
}

void ConsortiaWelfareRankFrame::_fill(D_Canvas& cell, const Row& row, int index) {
    fillRank(cell, m_page * PageSize + index + 1, PlainText(TextOf(row.name)), row.value);
}
