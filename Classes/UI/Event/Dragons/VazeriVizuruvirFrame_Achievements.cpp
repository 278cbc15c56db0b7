/*
 * Shows the achievements as a ladder and lets the player claim them. _listAchievements orders the
 * rows and finds the place to scroll to, and _fillAchievement draws each row from its current
 * state. A click either sends a claim or shows the rewards, depending on that state. When the
 * server has confirmed claims, GetAchieveItemReward gathers their rewards into one popup.
 */
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Event/Dragons/DragonEvent.h"
#include "Classes/UI/Event/Dragons/VazeriVizuruvirFrame.h"
#include "Classes/UI/Event/Dragons/VazeriVizuruvirRewardFrame.h"
#include "Classes/UI/Reward/GainRewardPopFrame.h"
#include "uitoolkit/D_Canvas.h"

// 0: the achievement isn't reached yet.
static int stateOf(int achievement) {
    const auto entry = my<Player_Evolution>()->GetEvolutiontAchieve(achievement);
    return entry ? entry->state : 0;
}

void VazeriVizuruvirFrame::_initListBox() {
    m_achievements.Bind(this, "#ListAchievement", &VazeriVizuruvirFrame::_fillAchievement);
    m_achievements.GetListBox()->SetUseLazyMode(true);
}

// The achievements lead upwards from the bottom. The list scrolls to the next one that can be claimed.
void VazeriVizuruvirFrame::_listAchievements() {
    std::vector<const T_EvolutionAchievement*> rows;
    for (const auto& [id, achievement] : StaticDB::GetAllEvolutionAchievement()) rows.push_back(&achievement);
    // The table's first achievement becomes the last row, at the bottom.
    std::ranges::reverse(rows);
    const int count = int(rows.size());
    int reached = 0, next = 0;
    for (const EvolutionAchieve entry : my<Player_Evolution>()->GetEvolutionInfo().achievements()) {
        ++reached;
        // Places count from 1, so 0 can mean that nothing claimable was found. Only the first one
        // is kept.
        if (!next && entry.state == Achievement_Reached) next = reached;
    }
    m_achievements.BindItemDatas(std::move(rows));
    // Counting from the bottom turns a place into a row: with 10 rows, place 3 is index 7. If
    // nothing can be claimed, the last reached one is used, and if none is reached, the bottom
    // row. An empty table gives -1, which is raised to 0.
    m_achievements.GetListBox()->AdjustViewAtIndex(std::max(count - std::max(next ? next : reached, 1), 0));
}

void VazeriVizuruvirFrame::_fillAchievement(D_Canvas& cell, const T_EvolutionAchievement* achievement, int index) {
    constexpr u16 Claimable = 721;
    const int state = stateOf(achievement->ID);
    const bool isClaimed = state == Achievement_Claimed;
    cell.Visible({{"ImgLine0", state},
                  {"ImgLine1", stateOf(achievement->ID + 1)},
                  {"ImgPoint", state},
                  {"ImgBg", !state},
                  {"ImgLineBg", state},
                  {"ImgHook", isClaimed},
                  {"a_0", index}});
    cell.Image("ImgIcon", achievement->Icon);
    cell.Grey("ImgIcon", isClaimed);
    // The lambda keeps the entry of the static table, not the cell, which may be filled with
    // another row later.
    cell.Click("ImgIcon", [this, achievement] { _showAchievementReward(*achievement); });
    // A single piece gets no number: 1 shows nothing, 5 shows "x5".
    cell.Text("LabelCount", achievement->P1 < 2 ? "" : FormatText("x%d", {achievement->P1}));
    // The empty list matters too, as it removes the effect from a cell that showed a claimable row
    // before.
    cell.Get("ImgLineBg")->ResetEffectTags(state == Achievement_Reached ? std::vector{Claimable} : std::vector<u16>());
}

void VazeriVizuruvirFrame::_showAchievementReward(const T_EvolutionAchievement& achievement) {
    // This covers achievements that aren't reached yet and those already claimed.
    if (stateOf(achievement.ID) != Achievement_Reached)
        return VazeriVizuruvirRewardFrame::m_pThis->Show(achievement.ID);
    // The room is checked before the request, so nothing is claimed that the bag can't take.
    if (!CItemMgr::m_pThis->CheckAddRewardValidTip(achievement.Award)) return;
    RequestEvolutionAchieve(achievement.ID);
}

void VazeriVizuruvirFrame::GetAchieveItemReward(const std::vector<int>& claimed) {
    const auto& all = StaticDB::GetAllEvolutionAchievement();
    std::vector<TypeResInfoBig> rewards;
    for (int id : claimed)
        if (const auto found = all.find(u16(id)); found != all.end())
            rewards.insert(rewards.end(), found->second.Award.begin(), found->second.Award.end());
    if (!rewards.empty()) GainRewardPopFrame::m_pThis->Show(rewards);
}
