/*
 * Shows the season's levels as columns of a list, with one more column for the repeating rewards
 * after the last level. Everything is drawn from Player_TowerPass: the player's level, the level
 * up to which each track is claimed, and whether the paid track is owned. Refresh rebuilds the
 * list and all that lies around it, while the tick of SecondPassed keeps the clock and the preview
 * up to date. Taps on glowing rewards and on the button for all of them end in _claim, which takes
 * everything that waits on both tracks.
 */
#include "Classes/UI/Towers/TowerDefenseBPFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/Table.h"
#include "Classes/Logic/BattlePass/PassRewards.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/Logic/Towers/Player_TowerDefence.h"
#include "Classes/Logic/Towers/Player_TowerPass.h"
#include "Classes/Logic/Towers/TowerEvents.h"
#include "Classes/UI/BattlePass/PassClaim.h"
#include "Classes/UI/BattlePass/PassColumn.h"
#include "Classes/UI/Common/AlertSimpleDescFrame.h"
#include "Classes/UI/Common/AlertSimpleItemFrame.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/EventHelpFrame.h"
#include "Classes/UI/Towers/TowerDefenseBPBuyFrame.h"
#include "Classes/UI/Towers/TowerDefenseBuyLvFrame.h"
#include "Classes/UI/Towers/TowerDenfenBPTaskFrame.h"
#include "uitoolkit/D_ListBox.h"
#include "uitoolkit/D_ProgressEx.h"
#include "uitoolkit/D_UI.h"
#include "uitoolkit/RowCells.h"

// INT_MAX can't clash with a level of the table, so one list of ints holds both kinds of column.
constexpr int Loop = INT_MAX;  // Loop: the column after the last level

static Player_TowerPass* pass() { return my<Player_TowerPass>(); }
static const MSG_RESP_GCS_BP_INFO& info() { return pass()->GetInfo(); }
// A negative level counts as 0, so the sums below needn't deal with it.
static int levelNow() { return std::max(pass()->GetProgress().level, 0); }
// The number of rows serves as the number of the last level. This holds as long as the table
// counts its levels from 1 without gaps, which the lookups with Nth need as well.
static int lastListed() { return int(pass()->GetLevels().size()); }

void TowerDefenseBPFrame::_initUI() {
    for (const char* offer : {"#BtnAdv", "#CanvasBadge1"})
        Click(offer, [] { TowerDefenseBPBuyFrame::m_pThis->Show(true); });
    Click("#BtnTask", [] { TowerDenfenBPTaskFrame::m_pThis->Show(true); });
    Click("#BtnBuy", &TowerDefenseBPFrame::_buyLevels);
    Click("#BtnGetAll", &TowerDefenseBPFrame::_claim);
    Click("#BtnInfo", [] {
        EventHelpFrame::m_pThis->ShowCustom(182075, 182076, Phrase::HowItWorks, Phrase::Rewards, Phrase::GoodToKnow,
                                            true);
    });
    m_levels.Bind(this, "#ListViewItems", &TowerDefenseBPFrame::_fillLevel);
    m_levels.GetListBox()->SetUseLazyMode(true);
    RaisePreview(*this);
    ReachLoop(*this, 95);
}

void TowerDefenseBPFrame::_initData() {
    // The preview follows the list from this tick and not from the scrolling itself, so it may lag
    // behind by up to a second.
    Listen(SecondPassed, [this] {
        _showTime();
        _followList();
        pass()->AskForNextSeason();
    });
    Listen(JourneyTasksChanged, [this] {
        m_isNew = false;  // the answer to the first question has listed the levels anew
        _showNews();
    });
    // The question goes out first, and Refresh then draws what is known already instead of waiting
    // for the answer.
    RequestGCSBPInfo();
    Refresh();
}

void TowerDefenseBPFrame::Refresh() {
    if (!IsShow()) return;
    std::vector<int> levels;
    for (const T_EndlessBp& level : pass()->GetLevels()) levels.push_back(level.Level);
    // Without levels there is no loop column either, and the list stays empty.
    if (!levels.empty()) levels.push_back(Loop);
    m_levels.BindItemDatas(std::move(levels));
    // Column 0 holds level 1, so level 12 is at column 11. Beyond the last level the view rests
    // near the end: with 30 levels, level 33 gives column 28. Level 0 gives -1, which the next
    // line raises to 0.
    const int column = levelNow() > lastListed() ? lastListed() - 2 : levelNow() - 1;
    m_levels.GetListBox()->AdjustViewAtIndex(std::max(column, 0), m_isNew, Adjust_Center);
    _showPreview();
    _showTop();
    _showNews();
    _showTime();
    // CheckHero answers from this copy, so a hero gained later counts only after the next Refresh.
    m_heroes.clear();
    for (const MSG_GCS_HERO_DATA& hero : my<Player_TowerDefence>()->PrepareTDHeroList()) m_heroes.insert(hero.id);
}

// ---- a level

static bool isClaimable(int level, int place) {
    // Place 0 is the free track, places 1 and 2 are the paid one. A track stores a single number,
    // up to which all is claimed: with 4 claimed and the player at level 7, levels 5 to 7 can be
    // claimed.
    const int claimed = place ? info().paidLevel : info().freeLevel;
    return level > claimed && level <= levelNow() && (!place || info().hasPass == 1);
}

void TowerDefenseBPFrame::_fillLevel(D_Canvas& column, int level) {
    // The loop column has a canvas of its own. For it the filling of an ordinary level is skipped,
    // which would find no row for INT_MAX.
    if (D_Canvas* loop = ShowLoop(*this, column, level == Loop)) return _fillLoop(*loop);
    const T_EndlessBp* row = Nth(pass()->GetLevels(), size_t(level));
    column.TextId("LabelLv", Phrase::Level, level);
    column.Visible("ImageShare", level > levelNow());
    if (!row) return;
    _fillRewards(column, *row, true);
    _placePaid(column, row->RewardHigh.size() == 1);
}

// A single paid reward lies in the middle of the two places.
void TowerDefenseBPFrame::_placePaid(D_Canvas& cells, bool isSingle) {
    constexpr float Margin = 20;
    D_Control* first = cells.Get("CanvasItem1");
    const float height = cells.getContentSize().height, own = first->getContentSize().height;
    // A column may have shown a single reward before and be filled with two now. Its own cell has
    // been moved by then, so the place to return to is read from the list's template.
    const D_Control* place = CellsOf(m_levels.GetListBox()->GetTemplate()).front()->Get("CanvasItem1");
    // With a height of 320, a scale of 1 and a cell 100 high, the cell goes to (320 - 20) / 3 - 50
    // = 50.
    first->setPositionY(isSingle ? (height - Margin * D_UI::m_pThis->GetFixedScale()) / 3 - own / 2
                                 : place->getPositionY());
}

// Rewards that can be claimed glow, and a tap claims them.
void TowerDefenseBPFrame::_fillRewards(D_Canvas& cells, const T_EndlessBp& level, bool canBeClaimed) {
    constexpr u16 Glow = 442;
    cells.ForEach("CanvasItem%d", 0, 2, [&](D_Canvas& cell, int place) {
        const auto& list = place ? level.RewardHigh : level.RewardElementary;
        // Nth counts from 1. Place 0 shows the first free reward, places 1 and 2 the first and
        // second paid one; further rewards of a level aren't shown here.
        const TypeResInfoBig* reward = Nth(list, size_t(place ? place : 1));
        cell.setVisible(reward);
        if (!reward) return;
        // The preview passes false for canBeClaimed, so it has neither glow nor tick, and its taps
        // claim nothing.
        const bool glows = canBeClaimed && isClaimable(level.Level, place);
        auto* item = cell.Get<D_ItemNewCanvas>("ItemCanvas");
        item->SetTypeResInfoBig(*reward);
        item->SetClickEnabled(true);
        // The state at the time of filling is captured, so a cell must be filled again after a
        // claim. The callback returns true only if the tap went to _claim.
        item->SetCallback([this, glows](D_Control*) { return glows && (_claim(), true); }, true);
        cell.Visible({{"ImageTD", reward->kind == GoodsKind::TowerHero},
                      {"ImageOk", canBeClaimed && level.Level <= (place ? info().paidLevel : info().freeLevel)}});
        // The empty list matters too: it takes the glow off a cell that had it before.
        cell.ResetEffectTags(glows ? std::vector{Glow} : std::vector<u16>());
    });
}

void TowerDefenseBPFrame::_fillLoop(D_Canvas& cells) {
    constexpr int Content = 38006, Rule = 182081;
    const EndlessPass& table = StaticDB::GetEndlessPass();
    // Until the last level is reached, the points belong to an ordinary level, and the loop shows
    // 0.
    const int done = levelNow() < lastListed() ? 0 : pass()->GetProgress().exp;
    cells.Visible("ImageShare", levelNow() < lastListed());
    cells.Click("BtnLoop", [] { AlertSimpleDescFrame::m_pThis->Show(Phrase::GoodToKnow, Rule); });
    for (const auto& [name, claimed, rewards] : {std::tuple("CanvasNormal", info().freeLevel, &table.LoopRewardNormal),
                                                 std::tuple("CanvasVip", info().paidLevel, &table.LoopRewardSenior)}) {
        auto& box = *cells.Get<D_Canvas>(name);
        // Levels after the last one each bring one loop reward. With 30 levels and the player at
        // 33, a track claimed up to 31 has 2 waiting, and one claimed up to 12 has 3, because the
        // ordinary levels don't count. The paid box counts them without the pass, too.
        const int waiting = std::max(levelNow() - std::max<int>(claimed, lastListed()), 0);
        box.Text("LabelPross", "%d/%d", done, table.LoopReward[1]);
        box.Visible("CanvasRed", waiting);
        box.Text("CanvasRed.Label", "%d", waiting);
        // The pointer is copied, because the tuple is gone by the time of the tap.
        box.Click("ImageBox", [rewards = rewards] {
            AlertSimpleItemFrame::m_pThis->Show(Phrase::GoodToKnow, Content);
            AlertSimpleItemFrame::m_pThis->SetItems(*rewards);
        });
    }
}

// ---- beside the levels

static auto waitingRewards() {
    // Without the pass the paid range ends where it begins, so it adds nothing.
    const int paid = info().hasPass == 1 ? levelNow() : info().paidLevel;
    PassRewards waiting = PassRewards::Of(StaticDB::GetEndlessPass(), pass()->GetLevels(),
                                          {info().freeLevel, levelNow()}, {info().paidLevel, paid});
    // Both tracks go into one list, so the emptiness of that list tells whether anything waits.
    for (const TypeResInfoBig& reward : waiting.senior) PassRewards::Add(waiting.normal, reward);
    return waiting.normal;
}

void TowerDefenseBPFrame::_showTop() {
    const auto& [level, points, needed] = pass()->GetProgress();
    const EndlessPass& table = StaticDB::GetEndlessPass();
    const bool isMost = level >= table.LoopReward[0];
    const std::string top = "Main.CanvasReward.Top.";
    Enable("#BtnGetAll");
    Visible("#CanvasBadge1.ImageLock", info().hasPass != 1);
    Grey("#CanvasBadge1.ImageItem", info().hasPass != 1);
    Text(top + "LabelLv", isMost ? "Lv.Max" : FormatText(GetTextInfo(Phrase::Level), {levelNow()}));
    // Shows the levels bought so far: with a limit of 20 and 15 left it reads (5/20).
    Text(top + "LabelBuy", "(%d/%d)", table.BuyLevelMax - info().levelsLeft, table.BuyLevelMax);
    // At the highest level the bar stays full, and the label repeats the needed points on both
    // sides.
    Text(top + "Pross.Label", "%d/%d", isMost ? needed : points, needed);
    // If no points are needed, the bar is full as well, which also avoids dividing by 0.
    if (auto* bar = Get<D_ProgressEx>(top + "Pross.LoadingBar"))
        bar->SetPlanValue(isMost || !needed ? 1 : float(points) / float(needed));
}

void TowerDefenseBPFrame::_showNews() {
    constexpr int Most = 99;
    _refreshRedTip("#BtnTask", pass()->GetGCSDailySeasoRedNum() + pass()->GetGCSDailyTaskRedNum(), Most);
}

void TowerDefenseBPFrame::_showTime() {
    Text("#CanvasTime.LabelTime", FormatTimeWith2Unit(u32(TimeLeft(pass()->GetEnd())), false));
    // Centred anew after each change of the text, whose width may differ.
    CentreRow(Get<D_Canvas>("#CanvasTime"), 5);
}

// Shows a preview of the next great level that isn't in view.
void TowerDefenseBPFrame::_followList() {
    constexpr int Great = 5;
    D_ListBox* list = m_levels.GetListBox();
    const float offset = std::abs(list->GetViewOffset().x);
    // Nothing to do while the list rests. The initial -1 can't equal an absolute value, so the
    // first tick goes through.
    if (std::exchange(m_offset, offset) == offset) return;
    // Counts the columns up to the right edge of the view and rounds up to a multiple of 5. With
    // columns 100 wide, a list of 450 and an offset of 300 that is 7.5 columns, so level 10 is
    // previewed.
    const float columns = (offset + list->getContentSize().width) / list->GetTemplate()->getContentSize().width;
    m_preview = Great * int(std::ceil(columns / Great));
    _showPreview();
}

void TowerDefenseBPFrame::_showPreview() {
    const T_EndlessBp* level = Nth(pass()->GetLevels(), size_t(m_preview));
    // Past the last level there is no row, and the preview disappears.
    Visible("#CanvasReward", level);
    if (!level) return;
    TextId("#CanvasReward.LabelLv", Phrase::Level, level->Level);
    _fillRewards(*Get<D_Canvas>("#CanvasReward"), *level, false);
}

// ---- claiming rewards, and buying levels

void TowerDefenseBPFrame::_claim() {
    const auto rewards = waitingRewards();
    // The request is handed to ClaimPass as a callback and isn't sent here, so nothing goes out
    // when the list is empty.
    if (!Refuse(rewards.empty(), Phrase::NothingToClaim)) ClaimPass(rewards, [] { RequestBPStarReward(0, 1); });
}

void TowerDefenseBPFrame::_buyLevels() {
    constexpr int AllSold = 128055, TooHigh = 128056;
    // The first reason that applies ends the checks. The price comes last, so it is asked only for
    // a next level that exists. Credit for one level is enough to open the window.
    if (Refuse(!info().levelsLeft, AllSold) || Refuse(levelNow() >= lastListed(), TooHigh) ||
        Refuse(GetMainPlayer()->GetCredit() < pass()->GetCreditTo(levelNow() + 1), Phrase::TooLittleCredit))
        return;
    TowerDefenseBuyLvFrame::m_pThis->Show(true);
}
