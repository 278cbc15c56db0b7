#include "Classes/UI/Profile/PowerRankFrame.h"

#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/UI/Battle/AttackOpponent.h"
#include "Classes/UI/Battle/PlunderNewFrame.h"
#include "Classes/UI/Common/Cells/D_NumPickerSerchCanvas.h"
#include "uitoolkit/D_Canvas.h"

constexpr int ByPower = 0, PageSize = 10, PageOfUser = -1;
constexpr const char *Pages = "CanvasMain.NumPickerSerchCanvas", *Own = "CanvasMain.PowerRankCellCanvas";
constexpr const char *List = "CanvasMain.ListViewItems", *Loading = "CanvasMain.LabelLoading";
constexpr const char* Empty = "CanvasMain.CanvasEmpty";

static void ask(int page) { RequestPlayerRank(page, ByPower, 0, 0); }

void PowerRankFrame::_initUI() {
    FormBase2::_initUI();
    if (!GetRoot()) return;
    auto* pages = Get<D_NumPickerSerchCanvas>(Pages);
    pages->SetSerchCallback([](int page) { ask(page - 1); });
    pages->Click("CanvasSerch", [pages] { ask(int(pages->GetSerchValue()) - 1); });
    m_rows.Bind(this, List, &PowerRankFrame::_fillRow);
}

void PowerRankFrame::_initData() {
    FormBase2::_initData();
    m_ownRank = 0;
    Visible({{Loading, true}, {List, false}, {Own, false}, {Empty, false}});
    Update(0);
    Listen(4222, &PowerRankFrame::onRespPowerRankInfo);
    onRefreshRankInfo();
}

void PowerRankFrame::onRefreshRankInfo() { ask(PageOfUser); }

void PowerRankFrame::Update(float) {
    constexpr int Day = 86400;
    if (!IsShow()) return;
    const int elapsed = int(my<Player>()->GetServerClock()) % Day;
    Text("CanvasMain.CanvasTime.LabelTime", FormatTimeWith2Unit(u32(Day - elapsed), false));
}

// ---- a page

void PowerRankFrame::onRespPowerRankInfo(MSG_RESP_RANKINFO* page) {
    if (!IsShow() || page->type != ByPower) return;
    const int count = (page->totalCount + PageSize - 1) / PageSize;
    auto* pages = Get<D_NumPickerSerchCanvas>(Pages);
    pages->SetPickerSerch(u32(count), 1, 1);
    pages->SetValueSerch(u32(page->pageIndex + 1));
    std::vector<T_PowerRankCustomData> rows;
    for (const MSG_RANKUSERINFO& entry : page->entries()) {
        T_PowerRankCustomData row{page->pageIndex * PageSize + int(rows.size()) + 1,
                                  entry.head,
                                  entry.userId,
                                  entry.Name(),
                                  u32(entry.value),
                                  u32(entry.secondValue),
                                  entry.flag};
        row.isOwn = row.user == GetUserId();
        if (row.isOwn) m_ownRank = row.rank;
        rows.push_back(std::move(row));
    }
    Visible({{Loading, false}, {List, true}, {Own, true}, {Empty, rows.empty()}});
    m_rows.BindItemDatas(std::move(rows));
    _showOwn();
}

void PowerRankFrame::_fillRow(D_Canvas& cell, const T_PowerRankCustomData& row) {
    auto* canvas = cell.Get<D_PowerRankCellCanvas>("PowerRankCellCanvas");
    canvas->SetData(row);
    canvas->SetCallback([this](i64 user) { _attack(user); });
}

void PowerRankFrame::_showOwn() {
    const PlayerBase* user = GetMainPlayer();
    Get<D_PowerRankCellCanvas>(Own)->SetData({m_ownRank, my<Player_Profile>()->GetHeadInfo(), user->GetUserId(),
                                              user->GetName(), user->GetBattlePower(), u32(user->GetDungensStarSum()),
                                              1, true});
}

void PowerRankFrame::_attack(i64 user) {
    constexpr int TooLittleMoney = 1508;
    constexpr E_ChoosePlayerEntrance FromRanking{2};  // where the user comes back to
    if (Refuse(GetMainPlayer()->GetMoney() < PlunderNewFrame::GetSearchPrice(), TooLittleMoney)) return;
    AttackOpponent(this, user, FromRanking);
}
