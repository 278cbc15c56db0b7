/*
 * Shows the next floor of a tower with its rewards and the player's three line-ups, and starts the
 * fight. The same class serves both towers: m_tower is fixed at construction and selects the floor
 * in Player_Camp and the line-ups in CampTeams. Refresh redraws everything, while
 * RefreshHeroTeamNum redraws just the line-up marks and is also called by the line-up window after
 * a change.
 */
#include "Classes/UI/CampDungeon/CampDungeonFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/OldGoodsKind.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/CampDungeon/CampTeams.h"
#include "Classes/Logic/CampDungeon/Player_Camp.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/UI/CampDungeon/CampDungeonHelpNewFrame.h"
#include "Classes/UI/CampDungeon/CampDungeonNewTeamFrame.h"
#include "Classes/UI/CampDungeon/CampRankNewFrame.h"
#include "Classes/UI/Common/AlertSimpleDescFrame.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/MsgInfoFrame.h"
#include "Classes/UI/Common/TabPictures.h"
#include "Classes/UI/Friends/InviteFriendFrame.h"
#include "uitoolkit/PartAt.h"

// The cells are numbered from 1 but the line-ups in CampTeams from 0, hence the n - 1 below.
constexpr const char* Teams = "TeamSetCanvas.CanvasNum%d";

// The second tower depends on progress in the first. With a limit of 60 it is still closed while
// floor 60 is the next to fight, and opens when that becomes 61.
bool CampTowerFrame::IsOpen(E_CampTower tower) {
    return tower == CampTower_Plain ||
           Player_Camp::m_pThis->GetAttackCampDungeonId(CampTower_Plain) > StaticDB::GetCampDungeonPlusOpen();
}

void CampTowerFrame::Show() {
    constexpr int NotYet = 125793;
    if (!IsOpen(m_tower))
        return MsgInfoFrame::m_pThis->ShowMsg(FormatText(GetTextInfo(NotYet), {StaticDB::GetCampDungeonPlusOpen()}));
    BaseFrame::Show();
}

void CampTowerFrame::_initUI() {
    constexpr int Forbidden = 125790, Chosen = 34622;
    Click("HomeBtn", [this] { Close(true); });
    Click("HelpCanvas", &CampTowerFrame::_help);
    Click("RankBtn", [this] { CampRankNewFrame::m_pThis->Show(m_tower, true); });
    Click("TeamSetCanvas.TeamCanvas", [this] { CampDungeonNewTeamFrame::m_pThis->Show(m_tower, true); });
    Click("AttackBtn", [this] {
        const Player_Camp* camp = Player_Camp::m_pThis;
        // The floor is read at the click and not when the button is bound, because it moves on as
        // floors are won.
        camp->AttackCampDungeon(m_tower, camp->GetAttackCampDungeonId(m_tower));
    });
    ForEach(Teams, 1, 3, [this](D_Canvas& team, int n) {
        team.OnClick([this, n](D_Control*) {
            CampTeams(m_tower).Choose(n - 1);
            RefreshHeroTeamNum();
            ShowMsg(Chosen);
        });
    });
    // From here on only the forbidden tower is changed. Its second reward row is hidden, and
    // _updateFloorInfo accordingly returns before filling it.
    if (m_tower == CampTower_Plain) return;
    Visible({{"#CanvasCell2", false}, {"CanvasInfo.Label2", false}});
    Image("MapCanvas.Image", "ui/res/Protector/bg002.jpg");
    TextId("LabelTitle", Forbidden);
}

void CampTowerFrame::_initData() { Refresh(); }

void CampTowerFrame::Close(bool) {
    // A second call must not reset the friends and flush the line-ups again.
    if (!IsShow()) return;
    BaseFrameTip::Close(false);
    if (auto* friends = InviteFriendFrame::m_pThis.existing()) friends->ReSetAll();
    // Clicks on line-ups only call Choose; the result is flushed once, here.
    CampTeams(m_tower).Flush();
}

void CampTowerFrame::_help() {
    constexpr int AboutForbidden = 125791;
    if (m_tower == CampTower_Plain) return CampDungeonHelpNewFrame::m_pThis->Show(true);
    AlertSimpleDescFrame::m_pThis->Show(Phrase::Rules, AboutForbidden);
}

void CampTowerFrame::Refresh() {
    if (!IsShow()) return;
    RefreshHeroTeamNum();
    _updateFloorInfo();
}

void CampTowerFrame::RefreshHeroTeamNum() {
    if (!IsShow()) return;
    const int chosen = CampTeams(m_tower).Index();
    ForEach(Teams, 1, 3, [&](D_Canvas& team, int n) { MarkLineUp(&team, n - 1 == chosen); });
}

// ---- the floor

void CampTowerFrame::_updateFloorInfo() {
    constexpr int Floor = 1823, Attack = 16, Again = 125623;
    const int id = Player_Camp::m_pThis->GetAttackCampDungeonId(m_tower);
    const T_CampDungeonInfo* floor = StaticDB::GetCampDungeonInfo(m_tower, id);
    // Without a row for the floor, the former texts and rewards stay.
    if (!floor) return;
    TextId("#LabelTitle", Floor, floor->NameId);
    TextId("AttackBtn.Label", Player_Camp::m_pThis->IsCampDungeonFirstAttack(m_tower, id) ? Attack : Again);
    _fillRewards("#CanvasCell1", floor->firstRewards);
    if (m_tower == CampTower_Forbidden) return;
    constexpr u16 AnyItem = 1300;
    std::vector<RewardResInfo> daily;  // the player gets one of these items
    // Other rewards keep their own cells, but all items are merged into one AnyItem cell with the
    // amount of the first. A resource followed by three items thus fills two cells, not four.
    for (const RewardResInfo& reward : floor->dailyRewards)
        if (reward.kind != OldGoodsKind_Item)
            daily.push_back(reward);
        else if (!std::ranges::count(daily, AnyItem, &RewardResInfo::kind))
            daily.push_back({AnyItem, 0, reward.amount});
    _fillRewards("#CanvasCell2", daily);
}

void CampTowerFrame::_fillRewards(const char* path, const std::vector<RewardResInfo>& rewards) {
    auto* row = Get<D_Canvas>(path);
    // The layout sets the number of cells: those without a reward are hidden, and rewards beyond
    // the last cell aren't shown.
    for (size_t i = 0; i < row->GetControls().size(); ++i) {
        auto* cell = PartAt<D_ItemNewCanvas>(row, i);
        cell->setVisible(i < rewards.size());
        if (i < rewards.size()) cell->SetRewardResInfo(rewards[i]);
    }
    CentreRow(row, 25);
}
