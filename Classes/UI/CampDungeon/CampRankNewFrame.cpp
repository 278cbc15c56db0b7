#include "Classes/UI/CampDungeon/CampRankNewFrame.h"

#include "Classes/Logic/CampDungeon/Player_Camp.h"
#include "Classes/Logic/Tools/Tool_Effect.h"
#include "Classes/UI/Common/Cells/D_AvatarCanvas.h"
#include "Classes/UI/Common/Cells/D_PagePickerCanvas.h"
#include "uitoolkit/D_Image.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_ListBox.h"

constexpr int Rankings[] = {7, 18}, PageSize = 10;  // by tower
constexpr const char *List = "CanvasMain.CanvasListBox.ListBox", *Own = "CanvasMain.CanvasListBox.CanvasSelfCell";
constexpr const char *NoRank = "CanvasMain.CanvasListBox.LabelNone", *Loading = "CanvasMain.LabelLoading";

static const RankingFor s_rankings({Rankings[0], Rankings[1]}, &CampRankNewFrame::AppendItem);

void CampRankNewFrame::Show(E_CampTower tower, bool animated) {
    m_tower = tower;
    FormBase2::Show(animated);
}

void CampRankNewFrame::_initUI() {
    FormBase2::_initUI();
    auto* pages = Get<D_PagePickerCanvas>("CanvasMain.PagePickerCanvas");
    pages->SetPicker(1, 1, 1);
    pages->SetCallback([this](int page) { _ask(page - 1); });
}

void CampRankNewFrame::_initData() {
    FormBase2::_initData();
    m_isLoading = false;
    Get<D_ListBox>(List)->RemoveAll();
    Visible({{NoRank, true}, {Own, false}, {"#CanvasEmpty", false}});
    _ask(-1);
}

void CampRankNewFrame::_ask(int page) {
    if (std::exchange(m_isLoading, true)) return;
    Visible(Loading);
    RequestPlayerRank(page, Rankings[m_tower], 0, 0);
}

void CampRankNewFrame::AppendItem(MSG_RESP_RANKINFO* page) {
    if (!IsShow() || int(page->type) != Rankings[m_tower]) return;
    m_isLoading = false;
    Visible(Loading, false);
    const int pages = (page->totalCount + PageSize - 1) / PageSize;
    Get<D_PagePickerCanvas>("CanvasMain.PagePickerCanvas")->SetPicker(u32(pages), u32(page->pageIndex + 1), 1);
    const auto entries = page->entries();
    const int first = page->pageIndex * PageSize + 1, own = page->ownRank - first;
    auto* list = Get<D_ListBox>(List);
    list->Build(int(entries.size()));
    for (int i = 0; i < list->Count(); ++i)
        _fillRow(*list->Data(i)->Get<D_Canvas>("CanvasCell1"), entries[i], first + i);
    Visible("#CanvasEmpty", entries.empty());
    if (own < 0 || own >= int(entries.size())) return;
    Visible({{NoRank, false}, {Own, true}});
    _fillRow(*Get<D_Canvas>(Own), entries[own], page->ownRank);
}

void CampRankNewFrame::_fillRow(D_Canvas& row, const MSG_RANKUSERINFO& entry, int rank) {
    Tool_FillRankInfo(rank, row.Get<D_Image>("ImgRankNumBg"), row.Get<D_Label>("LabelRank"));
    auto* avatar = row.Get<D_AvatarCanvas>("AvatarCanvas");
    avatar->SetAvatar(HeadInfo(entry.head));
    avatar->SetTouchUserId(entry.userId);
    const auto name = entry.name;
    row.Text("LabelName", "%s", std::string(name.data(), strnlen(name.data(), name.size())));
    const int floor = int(entry.secondValue), ms = entry.thirdValue;
    row.Text("LabelValue1", "%d", floor);
    row.Text("LabelValue2", "%02d:%02d.%d", ms / 60'000, ms % 60'000 / 1000, ms % 1000 / 100);
    const bool isLast = floor && Player_Camp::m_pThis->IsCampDungeonFirstAttack(m_tower, floor + 1);
    row.Visible("#ButtonBattle", isLast);
    row.Click("#ButtonBattle", [this, floor] {  // once more
        Close(false);
        Player_Camp::m_pThis->AttackCampDungeon(m_tower, floor);
    });
}
