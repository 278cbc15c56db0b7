/*
 * Keeps the hero funds by number, each filled by its own info message and changed by later
 * answers. Which rewards are due isn't stored: it follows from a task's progress, the requirement
 * in the static table, the fund's gift and the rewards already taken. Changes to funds are told
 * with FundNewsChanged, while HeroFundChanged goes out each second.
 */
#include "Classes/Logic/Payment/Player_HeroFund.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_HeroFund.h"
#include "Classes/DBC/Table.h"
#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Payment/OfferEvents.h"
#include "Classes/Logic/Player/Moments.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/UI/Event/HeroFund/HeroFundFrame.h"
#include "Classes/UI/Reward/GainRewardPopFrame.h"

const Player_HeroFund::HeroFund* Player_HeroFund::GetHeroFundInfo(int fund) const { return Find(m_funds, fund); }

// Rewards are bits. The second one belongs to the player only with the fund's gift, and the bits
// in taken are masked out: with the gift and the first reward taken, FundReward_Second is left. A
// task that is unfinished or not in the table gives 0.
u8 Player_HeroFund::GetDue(const HeroFund& fund, const HeroFundTask& task) {
    const T_HeroFund* row = StaticDB::GetHeroFundTask(task.id);
    const int all = fund.hasGift ? FundReward_First | FundReward_Second : FundReward_First;
    return row && task.progress >= row->Parameter ? u8(all & ~task.taken) : u8(0);
}

bool Player_HeroFund::IsRecevieFundReward(int fund) const {
    const HeroFund* info = GetHeroFundInfo(fund);
    return info &&
           std::ranges::any_of(info->tasks, [info](const HeroFundTask& task) { return GetDue(*info, task) != 0; });
}

float Player_HeroFund::GetHeroFundTime() const { return float(TimeLeft(m_end)); }
// Stores the moment of the end, so nothing has to count down here.
void Player_HeroFund::SetHeroFundTime(u32 seconds) { m_end = ServerNow() + seconds; }

static const EachSecond s_tick([](float) { NC::Notify(HeroFundChanged); });

void Player_HeroFund::Server_RespHeroFundInfo(const MSG_RESP_HEROFUNDINFO* message) {
    if (message->result) return;
    // Replaces the whole fund and starts with no tasks, so a repeated answer doesn't double them.
    HeroFund& fund = m_funds[message->fund] = {
        .price = message->price, .hero = message->hero, .hasGift = message->hasGift != 0, .tasks = {}};
    for (const HeroFundTask task : message->tasks()) fund.tasks.push_back(task);
    NC::Notify(FundNewsChanged);
    if (GameLogic::m_pThis->GetState() != State_HomeCity) return;  // a late answer must not open a screen over a battle
    if (message->opens != 1) return;
    HeroFundFrame::m_pThis->IsShow() ? HeroFundFrame::m_pThis->Refresh() : HeroFundFrame::m_pThis->Show();
}

void Player_HeroFund::Server_RespHeroFundUpdate(const MSG_RESP_HEROFUND_GAIN* message) {
    if (Refuse(message->result, Phrase::CantBeDone)) return;
    if (HeroFund* fund = Find(m_funds, int(message->fund))) {
        fund->hasGift = message->hasGift;
        const auto states = message->states();
        // States belong to tasks by position, not by id, so they must come in the order of the
        // info message. The shorter list sets the limit.
        for (size_t i = 0; i < std::min(states.size(), fund->tasks.size()); ++i) {
            fund->tasks[i].progress = states[i].progress;
            fund->tasks[i].taken = states[i].taken;
        }
    }
    std::vector<RewardInfo> rewards;
    for (const LargeReward reward : message->rewards()) rewards.push_back({reward.amount, reward.id, reward.kind});
    if (!rewards.empty()) GainRewardPopFrame::m_pThis->Show(rewards);
    NC::Notify(FundNewsChanged);
    HeroFundFrame::m_pThis->Refresh();
}

void Player_HeroFund::Server_RespHeroFundGIFTBuy(const MSG_RESP_HEROFUND_GIFTBUY* message) {
    if (Refuse(message->result, Phrase::CantBeDone)) return;
    // From here on GetDue also offers the second reward of tasks that were finished before the
    // purchase.
    if (HeroFund* fund = Find(m_funds, int(message->fund))) fund->hasGift = true;
    NC::Notify(FundNewsChanged);
    HeroFundFrame::m_pThis->Refresh();
}

void Player_HeroFund::Server_RespFundRedTip(const MSG_RESP_HEROFUND_TIPFLAG* message) {
    m_hasNews = message->hasNews;
    NC::Notify(FundNewsChanged);
}
