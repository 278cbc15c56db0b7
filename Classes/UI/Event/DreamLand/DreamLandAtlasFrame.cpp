/*
 * Shows the picture pages of the atlas, the pieces found and the reward of each page. Progress is
 * worked out from the server's page records and the static table, both for the list and for the
 * chosen page. _choose draws the rewards and the puzzle of m_page. m_shown keeps the progress last
 * drawn, so that _refreshView redraws only when something differs.
 */
#include "Classes/UI/Event/DreamLand/DreamLandAtlasFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_DreamLand.h"
#include "Classes/Logic/Event/MiniGame/MiniGameEvents.h"
#include "Classes/Logic/Event/MiniGame/Player_MiniGame.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "uitoolkit/D_ProgressEx.h"

constexpr int Pieces = 9;

static const std::vector<T_DreamLandAtlasData>& atlas() { return StaticDB::GetDreamLandConfig().atlas; }

DreamLandAtlasFrame::Progress DreamLandAtlasFrame::_getCurPuzzleNumByPageIndex(int page) {
    // The result for a page that has no record yet: no pieces and not claimed.
    Progress progress{0, atlas()[size_t(page)].PuzzleCnt, 0, false};
    for (const DreamLandPage record : Player_MiniGame::m_pThis->GetDreamLandInfo().pages()) {
        // Records number the pages from 1, while the index here starts at 0.
        if (record.number != page + 1) continue;
        progress.pieces = record.pieces;
        progress.isClaimed = record.isClaimed == 1;
        // Counts the set bits among the first needed ones, and at most 32 because the mask has no
        // more. With 9 needed, a mask of 5 (binary 101) gives 2.
        for (int i = 0; i < std::min(progress.needed, 32); ++i) progress.held += record.pieces >> i & 1;
        break;
    }
    return progress;
}

void DreamLandAtlasFrame::_initUI() {
    m_pages.Bind(this, "CanvasMain.ListViewItems", &DreamLandAtlasFrame::_setCellData);
    m_pages.OnClick(this, &DreamLandAtlasFrame::_choose);
    m_rewards.Bind(this, "CanvasMain.ListViewReward", &DreamLandAtlasFrame::_fillReward);
}

void DreamLandAtlasFrame::_initData() {
    Listen(DreamLandChanged, &DreamLandAtlasFrame::_refreshView);
    std::vector<int> pages(atlas().size());
    for (size_t i = 0; i < pages.size(); ++i) pages[i] = int(i);
    m_page = 0;
    // The starting point for the comparison in _refreshView.
    m_shown = _allProgress();
    m_pages.BindAndSelect(std::move(pages), 0);
}

std::vector<DreamLandAtlasFrame::Progress> DreamLandAtlasFrame::_allProgress() {
    std::vector<Progress> all;
    for (size_t page = 0; page < atlas().size(); ++page) all.push_back(_getCurPuzzleNumByPageIndex(int(page)));
    return all;
}

// Most news are about plays: then a long story stays where the player reads.
void DreamLandAtlasFrame::_refreshView() {
    if (!IsShow()) return;
    std::vector<Progress> now = _allProgress();
    if (now == m_shown) return;
    m_shown = std::move(now);
    // A page may have no cell at the moment, in which case it is passed over.
    for (int i = 0; i < m_pages.Count(); ++i)
        if (D_Canvas* cell = m_pages.GetCellByIndex(i)) _setCellData(*cell, i);
    _choose(m_page);
}

void DreamLandAtlasFrame::_setCellData(D_Canvas& cell, int page) {
    const Progress progress = _getCurPuzzleNumByPageIndex(page);
    cell.Image("ImgIcon", "ui/res/DreamLand/p0%d.png", page + 1);
    // The icon stays grey until enough pieces are held, whether or not the reward was claimed.
    cell.Grey("ImgIcon", progress.held < progress.needed);
    auto* bar = cell.Get<D_ProgressEx>("Pro.P");
    // Keeps the bar's maximum above zero even if a page needs no pieces.
    bar->SetMaximum(std::max(progress.needed, 1));
    bar->SetContentValue(progress.held);
    cell.Visible("CanvasRedTip", progress.IsClaimable());
}

void DreamLandAtlasFrame::_choose(int page) {
    // The cast turns a negative page into a huge number, so one comparison covers both ends.
    if (size_t(page) >= atlas().size()) return;
    m_page = page;
    _refreshListViewRewardItems();
    _refreshPuzzlesVisible();
}

void DreamLandAtlasFrame::_refreshPuzzlesVisible() {
    constexpr u16 Complete = 771;
    constexpr int Picture = 101;
    const Progress progress = _getCurPuzzleNumByPageIndex(m_page);
    const T_DreamLandAtlasData& page = atlas()[size_t(m_page)];
    auto* puzzle = Get<D_Canvas>("CanvasMain.CanvasPuzzle");
    for (int i = 0; i < Pieces; ++i) {
        const std::string grey = FormatText("ImgPuzzleGray%d", {i + 1}), piece = FormatText("ImgPuzzle%d", {i + 1});
        for (const std::string& image : {grey, piece})
            puzzle->Image(image, "ui/res/DreamLand/fragments%d.png", 100 * m_page + i + Picture);
        puzzle->Grey(grey);
        // The coloured piece covers its grey twin only if its bit is set.
        puzzle->Visible(piece, progress.pieces >> i & 1);
    }
    // Nine set bits make 511. This asks for the whole picture, while IsClaimable asks only for the
    // needed number of pieces.
    const bool isComplete = progress.pieces == (1u << Pieces) - 1;
    puzzle->ResetEffectTags(isComplete && !progress.isClaimed ? std::vector{Complete} : std::vector<u16>());
    TextId("#LabelTitle1", page.ChapterNo);
    TextId("#LabelTitle2", page.StoryTitleId);
    ScrollText("#LabelDes", GetTextInfo(page.StoryId));
}

void DreamLandAtlasFrame::_refreshListViewRewardItems() {
    // The list gets a copy, so the static table stays untouched.
    m_rewards.BindItemDatas(std::vector(atlas()[size_t(m_page)].Reward));
}

void DreamLandAtlasFrame::_fillReward(D_Canvas& cell, const TypeResInfoBig& reward) {
    constexpr u16 Glow = 405;
    const Progress progress = _getCurPuzzleNumByPageIndex(m_page);
    const bool isClaimable = progress.IsClaimable();
    auto* item = cell.Get<D_ItemNewCanvas>("ItemCanvas");
    item->SetTypeResInfoBig(reward);
    if (isClaimable) item->SetClickEnabled(true);
    // The callback keeps the state known when the cell was filled. When progress changes,
    // _refreshView binds the rewards again through _choose, and the callbacks are renewed with
    // them.
    item->SetCallback(
        [this, isClaimable](D_Control*) {
            // A click on any reward claims the whole page, which the request numbers from 1.
            if (isClaimable) RequestDreamLandGameOperate(Dream_Claim, 0, 0, u8(m_page + 1));
            return isClaimable;
        },
        true);
    cell.Get("CanvasEffect")->ResetEffectTags(isClaimable ? std::vector{Glow} : std::vector<u16>());
    cell.Visible("ImgHook", progress.isClaimed);
}
