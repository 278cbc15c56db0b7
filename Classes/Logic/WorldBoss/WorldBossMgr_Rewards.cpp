// Rewards for beaten bosses.
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_WorldBoss.h"
#include "Classes/Logic/Tools/AddReward.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/WorldBoss/WorldBossMgr.h"

// The bit number is the value of the activity: the one with the value 2 has the bit 1 << 2, which
// is 4.
static u16 claimBit(WB_ActivityType activity) { return u16(1 << activity); }

// The reward for the undead boss comes by letter.
WB_RewardStatus WorldBossMgr::GetRewardStatus(WB_ActivityType activity) const {
    // The order of the tests counts: time and rank mean nothing before the boss is beaten, and
    // ranks are looked at when settling is over.
    if (!IsBeaten(activity)) return m_info.isOpen ? WBReward_Open : WBReward_Closed;
    if (m_rewardRemainTime[activity] > 0) return WBReward_Settling;
    if (activity == WB_Undead || !m_self.ranks[activity]) return WBReward_NoRank;
    return m_self.rewardGotMask & claimBit(activity) ? WBReward_Taken : WBReward_Waits;
}

void WorldBossMgr::ShowRewardErrorMsg(WB_RewardStatus status) {
    ToastFor(status, {{WBReward_Closed, 31727},
                      {WBReward_Open, 110075},
                      {WBReward_NoRank, 110093},
                      {WBReward_Settling, 110074},
                      {WBReward_Taken, Phrase::CantBeDone}});
}

std::vector<TypeResInfoBig> WorldBossMgr::GetReward(WB_ActivityType activity, int key) const {
    if (activity == WB_Donate) return _getDonateReward(key);
    // The table numbers the activities one higher than the enum does.
    const T_WorldReward* row = StaticDB::GetWorldRewardByRankId(u8(activity + 1), key);
    return row ? row->items : std::vector<TypeResInfoBig>{};
}

// The sum of all steps that the score has reached. The table's last row has the lowest step.
std::vector<TypeResInfoBig> WorldBossMgr::_getDonateReward(int score) const {
    std::vector<TypeResInfoBig> sum;
    const T_WorldRewardInfo* info = StaticDB::GetWorldRewardInfo(WB_Donate + 1);
    if (!info) return sum;
    // Goes from the lowest step up. With rows 1 to 10, 11 to 20 and 21 upwards, a score of 15
    // collects the first two and stops, since 20 is not below 15. A high of 0 means that the row
    // has no upper end.
    for (auto last = info->rows.rbegin(); last != info->rows.rend(); ++last) {
        const T_WorldReward& row = *last;
        if (row.low > score) break;
        for (const TypeResInfoBig& item : row.items) AddReward(sum, item);
        if (!row.high || row.high >= score) break;
    }
    return sum;
}

std::vector<TypeResInfoBig> WorldBossMgr::GetOwnReward(WB_ActivityType activity) const {
    if (activity == WB_Undead) return {};
    return GetReward(activity, int(activity == WB_Donate ? m_self.donateScore : m_self.ranks[activity]));
}

void WorldBossMgr::MyRequestWorldGainReward(WB_ActivityType activity) {
    if (GetRewardStatus(activity) != WBReward_Waits) return;
    // Set before the server agrees, so the status is WBReward_Taken at once and a second tap sends
    // nothing.
    m_self.rewardGotMask |= claimBit(activity);
    m_claimed.push_back(activity);
    RequestWorldGainReward(activity);
}

// After a refused claim the reward can be claimed again.
void WorldBossMgr::Server_RespWorldGainReward(const MSG_RESP_WORLDBOSS_GAINREWARD* message) {
    enum { Taken, AlreadyTaken = 3 };
    ToastFor(message->result, {{Taken, Phrase::EnjoyIt},
                               {1, 110075},
                               {2, 110074},
                               {AlreadyTaken, Phrase::AlreadyCollected},
                               {4, Phrase::CantBeDone},
                               {5, Phrase::BagFull}});
    // The answer is matched with the oldest claim. After Clear or Resume the list may be empty;
    // then the bits stay as they are.
    if (!m_claimed.empty()) {
        const WB_ActivityType claimed = m_claimed.front();
        m_claimed.erase(m_claimed.begin());
        if (message->result && message->result != AlreadyTaken) m_self.rewardGotMask &= ~claimBit(claimed);
    }
    NC::Notify(WorldBossTold);
}

std::string WorldBossMgr::FormatThousandsSeparator(i64 value) {
    constexpr i64 Short = 10000;
    const std::string digits = std::to_string(std::max(value, i64{0}));
    // 9999 stays as it is. In 1234567 a separator goes before the second and the fifth digit,
    // where 6 and 3 digits are left. Negative values show as 0.
    if (value < Short) return digits;
    std::string text;
    for (size_t i = 0; i < digits.size(); ++i) {
        if (i && (digits.size() - i) % 3 == 0) text += IsArial() ? ',' : ' ';
        text += digits[i];
    }
    return text;
}
