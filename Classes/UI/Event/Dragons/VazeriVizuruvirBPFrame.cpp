/*
 * Fits the common pass frame to the dragon event by giving it the levels, the progress and the two
 * reward tracks. Show prepares the levels before the base opens, and _progress translates the
 * server's state for it. _claimAll works out what a claim would bring, checks the room for it and
 * sends one request for all levels. m_isClaiming blocks a second claim until an answer or a
 * cancelled question ends the first.
 */
#include "Classes/UI/Event/Dragons/VazeriVizuruvirBPFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Evolution.h"
#include "Classes/Logic/Bag/RewardRoom.h"
#include "Classes/Logic/Event/Dragons/DragonEvent.h"
#include "Classes/Logic/Event/Dragons/DragonFunctions.h"
#include "Classes/Logic/Hero/HeroEvents.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/UI/Common/AlertSimpleFrame.h"
#include "Classes/UI/Event/Dragons/VazeriVizuruvirBPBuyFrame.h"
#include "uitoolkit/D_ListBox.h"

void VazeriVizuruvirBPFrame::Show() {
    // Without time left there is no pass to show.
    if (!my<Player_Evolution>()->GetEvolutionInfo().seconds) return;
    m_activity = Activity_Dragons;
    m_pass = DragonFunctions();
    // The base reads the levels through this pointer, so m_pass is filled and linked before the
    // base's Show.
    m_functions = &m_pass;
    MiniGameCommonBPFrame::Show(true);
}

void VazeriVizuruvirBPFrame::_beginData() {
    // A claim left open when the frame was last closed must not block the new one.
    EndClaim();
    MiniGameCommonBPFrame::_beginData();
    Get<D_ListBox>("#ListViewItems")->SetBounceable(false);
    Listen(EvolutionAnswered, [this] { EndClaim(); });
}

void VazeriVizuruvirBPFrame::Refresh() { _refresh(m_activity, false); }

void VazeriVizuruvirBPFrame::_update(float seconds) {
    MiniGameCommonBPFrame::_update(seconds);
    // The last day can begin while the frame is open, so the button is set again on updates.
    Grey("#BtnAdv", IsDragonsLastDay());
}

MiniGameCommonBPFrame::Progress VazeriVizuruvirBPFrame::_progress() const {
    auto* player = my<Player_Evolution>();
    const MSG_RESP_AC_EVOLUTION_INFO& info = player->GetEvolutionInfo();
    return {.points = info.points,
            .level = player->GetEvolutionBpLv(),
            .rest = player->GetEvolutionBpRest(),
            .claimed = {info.normalClaimed, info.seniorClaimed},
            .isOwned = info.hasPass == 1,
            .end = ServerNow() + info.seconds};
}

std::vector<TypeResInfoBig> VazeriVizuruvirBPFrame::_loopRewards(E_Track track) const {
    const EvolutionPass& pass = StaticDB::GetDragonPass();
    return track == Track_Paid ? pass.LoopRewardSenior : pass.LoopRewardNormal;
}

void VazeriVizuruvirBPFrame::_offer() {
    if (!Refuse(IsDragonsLastDay(), Phrase::NothingMoreSold)) VazeriVizuruvirBPBuyFrame::m_pThis->Show();
}

void VazeriVizuruvirBPFrame::_claimAll() {
    enum { ItemsLost = 42790, ResourcesLost = 34972 };
    // INT_MAX takes an unowned paid track out of the reckoning: it never wins the minimum below,
    // and no level lies above it. With free 3, no pass and level 5, only the free rewards of
    // levels 4 and 5 are collected.
    const int free = _claimed(Track_Free), paid = _owns(Track_Paid) ? _claimed(Track_Paid) : INT_MAX, to = _level();
    if (m_isClaiming || Refuse(std::min(free, paid) >= to, Phrase::NothingToClaim)) return;
    std::vector<TypeResInfoBig> rewards;
    for (const auto& level : m_pass.levels) {
        // Stopping here relies on levels in rising order.
        if (level.ID > to) break;
        // The first reward of a level belongs to the free track, the others to the paid one.
        if (level.ID > free) rewards.push_back(level.rewards[0]);
        if (level.ID > paid) rewards.insert(rewards.end(), level.rewards.begin() + 1, level.rewards.end());
    }
    const E_RewardRoom room = CheckRewardRoom(rewards);
    // This is set before the request goes out, so a second press finds the claim already open.
    m_isClaiming = room != RewardRoom_None;
    if (room == RewardRoom_Enough) return RequestEvolutionBPGetReward();
    if (!m_isClaiming) return;
    Refuse(room == RewardRoom_LosesItems, Phrase::NoRoomForThis);
    // The claim stays open while the question is shown, so a refusal has to end it here.
    AlertSimpleFrame::m_pThis->Show(
        Phrase::Notice, room == RewardRoom_LosesItems ? ItemsLost : ResourcesLost,
        [this](bool isConfirmed, int) { isConfirmed ? RequestEvolutionBPGetReward() : EndClaim(); });
}
