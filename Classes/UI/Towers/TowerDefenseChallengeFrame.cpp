/*
 * Lists the challenges and, for the highlighted one, shows its monsters, its first-victory rewards
 * and the player's grade. Refresh fills the list when it is empty and otherwise redraws the rows
 * already bound, so the player's choice stays. A click on a row goes through _clickCell, which
 * turns locked challenges away and fills the details for the others. What is open, won or claimed
 * is read from Player_TowerDefence at each draw, not stored here.
 */
#include "Classes/UI/Towers/TowerDefenseChallengeFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Resource.h"
#include "Classes/DBC/StaticDB_TDInstance.h"
#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Logic/Towers/Player_TowerDefence.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Reward/ResTipInfoPopFrame.h"
#include "Classes/UI/Towers/TowerDefenseChallengeRankFrame.h"
#include "Classes/UI/Towers/TowerDefenseDailyRewardFrame.h"
#include "Classes/UI/Towers/TowerDefenseMainFrame.h"
#include "uitoolkit/CanvasesIn.h"
#include "uitoolkit/D_Label.h"

static const T_TDInfo& info() { return my<Player_TowerDefence>()->GetTDInfo(); }
// The newest challenge itself counts as open, so with 12 as the newest ID, 12 is open and 13 is
// locked.
static bool isOpen(const T_TDInstace& instance) {
    return u32(instance.ID) <= info().GetBranchEctypeID(T_TDInstace::Challenge);
}

void TowerDefenseChallengeFrame::_initUI() {
    // Passes the index, not the ID. The rank screen builds its list from the same StaticDB call,
    // so the index means the same challenge there.
    Click("CanvasMain.ButtonRank",
          [this] { TowerDefenseChallengeRankFrame::m_pThis->Show(m_challenges.GetHighlighted()); });
    Click("CanvasMain.ButtonDaily", &TowerDefenseChallengeFrame::_openDaily);
    Click("CanvasMain.ButtonBattle", [this] {
        const T_TDInstace* instance = _chosen();
        if (!instance) return;
        Close(true);
        TowerDefenseMainFrame::m_pThis->OpenFormation(instance->ID);
    });
    m_challenges.Bind(this, "CanvasMain.ListBox", &TowerDefenseChallengeFrame::_fillCell);
    m_challenges.OnClick(this, &TowerDefenseChallengeFrame::_clickCell);
}

void TowerDefenseChallengeFrame::Show(bool animated) {
    FormBase2::Show(animated);
    // Emptying the list makes Count() zero, so the Refresh below builds it again and selects the
    // newest challenge. Refresh must come after FormBase2::Show, as it does nothing while the form
    // is hidden.
    if (animated) m_challenges.BindItemDatas({});
    Refresh();
}

const T_TDInstace* TowerDefenseChallengeFrame::_chosen() const {
    const int index = m_challenges.GetHighlighted();
    return index < 0 ? nullptr : m_challenges.GetItemCellData(index);
}

void TowerDefenseChallengeFrame::Refresh() {
    if (!IsShow()) return;
    RefreshButtonDaily();
    // Rows are already bound: redraw them and keep the selection.
    if (m_challenges.Count()) return m_challenges.RefreshByBindedDatas(true, 1, true);
    std::vector<const T_TDInstace*> all = StaticDB::FetchTDChallengeInstaces();
    const u32 newest = info().GetBranchEctypeID(T_TDInstace::Challenge);
    const auto found = std::ranges::find(all, newest, [](const T_TDInstace* one) { return u32(one->ID); });
    // If the newest ID isn't in the list, the first row is chosen. With IDs 11, 12, 13 and 12 as
    // the newest, the index is 1.
    const int index = found == all.end() ? 0 : int(found - all.begin());
    // Set before the binding, so that it is in place when the list is first built. The index is
    // captured by value because the callback can outlive this call.
    m_challenges.GetListBox()->SetFirstBuildCallback(
        [=, this](int) { m_challenges.GetListBox()->AdjustViewAtIndex(index); });
    m_challenges.BindAndSelect(std::move(all), index);
}

// The red tip needs two things: bit 0 of daily is clear, meaning today's reward isn't claimed, and
// at least one challenge is won.
void TowerDefenseChallengeFrame::RefreshButtonDaily() {
    _refreshRedTip("CanvasMain.ButtonDaily",
                   !(info().daily & 1) && info().GetLastBranchEctypeID(T_TDInstace::Challenge));
}

void TowerDefenseChallengeFrame::_openDaily() {
    constexpr int NoneWon = 182044;
    if (!Refuse(!info().GetLastBranchEctypeID(T_TDInstace::Challenge), NoneWon))
        TowerDefenseDailyRewardFrame::m_pThis->Show(true);
}

// ---- the list

void TowerDefenseChallengeFrame::_fillCell(D_Canvas& cell, const T_TDInstace* instance) {
    cell.TextId("Label", Phrase::ChallengeNumber, instance->Name);
    cell.TextId("CanvasSelected.Label", Phrase::ChallengeNumber, instance->Name);
    cell.Grey("Image", !isOpen(*instance));
    cell.Get<D_Label>("Label")->SetColor(isOpen(*instance) ? engine::Color{127, 87, 59} : engine::Color{83, 83, 83});
}

bool TowerDefenseChallengeFrame::_clickCell(D_Canvas&, const T_TDInstace* instance) {
    constexpr int Locked = 182056;
    PlayClickSound();
    // Returning before anything is drawn leaves the details of the previous challenge on screen.
    if (Refuse(!isOpen(*instance), Locked)) return false;
    _showMonsters(*instance);
    _showAwards(*instance);
    const int grade = my<Player_TowerDefence>()->GetTDChallengeStar(instance->ID);
    // Grade 0 shows the label instead of the image. The image path is built only for a real grade,
    // such as ach2.png for grade 2.
    Visible({{"CanvasMain.CanvasRank.Image", grade}, {"CanvasMain.CanvasRank.Label", !grade}});
    if (grade) Image("CanvasMain.CanvasRank.Image", "ui/res/TowerDefenNew/ach%d.png", grade);
    return true;
}

void TowerDefenseChallengeFrame::_showMonsters(const T_TDInstace& instance) {
    // Runs on across both rows: if the first row has 5 icons and there are 7 tips, the second row
    // starts at tip 5 and shows two icons.
    size_t next = 0;
    for (const char* row : {"CanvasMain.CanvasProes.Canvas1", "CanvasMain.CanvasProes.Canvas2"}) {
        auto* canvas = Get<D_Canvas>(row);
        if (!canvas) continue;
        canvas->setVisible(next < instance.MonsterTip.size());
        for (D_Canvas* icon : CanvasesIn(canvas)) {
            // Type 0 stands for "no tip left" and hides the icon. A type without a resource row
            // hides its icon too, but still uses up its tip.
            const int type = next < instance.MonsterTip.size() ? instance.MonsterTip[next++] : 0;
            const auto* sign = type ? StaticDB::GetPlayerResInfo(u16(type)) : nullptr;
            icon->setVisible(sign);
            if (!sign) continue;
            icon->Image("Image", sign->Icon);
            icon->OnClick([=](D_Control*) { ResTipInfoPopFrame::m_pThis->Show(type); });
        }
    }
    // Only after the visibility of rows and icons is settled can they be centred.
    Tool_forceDoLayoutCenter(Get<D_Canvas>("CanvasMain.CanvasProes"), 0, {.column = true});
}

void TowerDefenseChallengeFrame::_showAwards(const T_TDInstace& instance) {
    constexpr int Roomy = 3;
    const bool isWon = my<Player_TowerDefence>()->GetTDChallengeStar(instance.ID);
    const auto& awards = instance.FirstAward;
    auto* row = Get<D_Canvas>("CanvasMain.CanvasRewards");
    size_t next = 0;
    for (D_Canvas* cell : CanvasesIn(row)) {
        cell->setVisible(next < awards.size());
        // next moves on only for visible cells, so it never passes the end of the awards.
        if (!cell->isVisible()) continue;
        cell->Get<D_ItemNewCanvas>("ItemNewCanvas")->SetTypeResInfoBig(awards[next++]);
        cell->Visible("ImageOK", isWon);
    }
    // Up to three awards are spread with gaps around them; four or more stand without a gap.
    PlaceRow(row, awards.size() <= Roomy ? Gaps_Around : 0);
}
