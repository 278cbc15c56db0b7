/*
 * Fills a ranking that arrives in pages. Opening the window asks for page 0, and the list asks for
 * further ones through OnAddIn. The handler gives an answer to both windows that use this message,
 * if they are shown. An accepted page is added to the rows, and the player's own line is filled
 * from the same message.
 */
#include "Classes/UI/Alliance/AllianceWelfareRankFrame.h"

#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/Player_Profile.h"
#include "Classes/Logic/Tools/PlainText.h"
#include "Classes/Net/Message.h"
#include "Classes/Net/NetCenter/ConsortiaHandler.h"
#include "Classes/UI/Alliance/ConsortiaWelfareRankFrame.h"
#include "Classes/UI/Common/Cells/AllianceCells.h"
#include "Classes/UI/Common/Cells/D_AvatarCanvas.h"
#include "Classes/UI/Common/Cells/RankBadge.h"

HANDLER(3525, RespDomainChestRank, MSG_RESP_DOMAIN_CHEST_RANK) {
    if (auto* paged = ConsortiaWelfareRankFrame::m_pThis.Shown()) paged->RespTerritoryConsortiaRank(m);
    if (auto* ranking = AllianceWelfareRankFrame::m_pThis.Shown()) ranking->RespDomainChestRank(m);
}

void AllianceWelfareRankFrame::_initUI() {
    m_rows.Bind(this, "#ListBox", &AllianceWelfareRankFrame::_fill);
    m_rows.OnAddIn([](int page) { RequestDomainChestRank(u8(page)); });
}

void AllianceWelfareRankFrame::_initData() { RequestDomainChestRank(0); }

void AllianceWelfareRankFrame::_doClose() {
    FormBase2::_doClose();
    // Without this, a reopened window would start with old rows, and the count that
    // RespDomainChestRank relies on would be wrong.
    m_rows.BindItemDatas({});
}

void AllianceWelfareRankFrame::RespDomainChestRank(MSG_RESP_DOMAIN_CHEST_RANK* page) {
    // Page 2 with 10 rows ends at 30, so it needs 20 rows in the list already. With none there, 30
    // is more than 0 + 10 and the page is dropped.
    constexpr int PageSize = 10;
    if (!IsShow() || !IsPage(page->page)) return;
    // Asked for before the window was closed and opened again: the places before it aren't known yet.
    if (page->page * PageSize + page->count > m_rows.Count() + PageSize) return;
    std::vector<Row> rows;
    for (const Row& row : page->rows()) rows.push_back(row);
    m_rows.BindItemDatasOnAddIn(rows, page->page, page->total);
    // Counted over the whole list, so an empty later page doesn't hide the rows that came before
    // it.
    const bool isEmpty = !m_rows.Count();
    Visible({{"CanvasMain.CanvasEmpty", isEmpty}, {"#ListBox", !isEmpty}, {"#CanvasSelf", !isEmpty}});
    if (D_Control* ground = GetControl("CanvasMain.ImageBg")) ground->setVisible(!isEmpty);
    Row own{.value = page->ownValue, .name = {}, .head = my<Player_Profile>()->GetHeadInfo()};
    // The name starts zeroed and the copy stops at its size: a longer name is cut.
    std::string_view(GetMainPlayer()->GetName()).copy(own.name.data(), own.name.size());
    _fillRank(*Get<D_Canvas>("#CanvasSelf"), own, page->ownRank);
}

// Index 0 is rank 1. A rank is nothing but the row's position, so a gap between pages would shift
// it.
void AllianceWelfareRankFrame::_fill(D_Canvas& cell, const Row& row, int index) { _fillRank(cell, row, index + 1); }

void AllianceWelfareRankFrame::_fillRank(D_Canvas& cell, const Row& row, int rank) {
    ShowRankBadge(cell, rank, "Image", "Label");
    cell.Get<D_AvatarCanvas>("AvatarCanvas")->SetAvatar(row.head);
    cell.Text("LabelName", PlainText(TextOf(row.name)));
    cell.Text("LabelNum", "%d", row.value);
}
