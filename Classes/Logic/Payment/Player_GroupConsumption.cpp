/*
 * Keeps the state of the group event as the server last sent it and answers the screens' questions
 * from it. The info message replaces all of m_info; later answers overwrite single parts, such as
 * the group, the spending or the claimed levels, and then tell the main screen through TeamBuy
 * flags what to draw again. The possible rewards are kept apart from m_info and arrive in batches.
 */
#include "Classes/Logic/Payment/Player_GroupConsumption.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Event/TimedEvents.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Player/Moments.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/Player_QuickActivity.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Event/GroupConsumption/ActivityExGroupSubFrame.h"
#include "Classes/UI/Event/GroupConsumption/GroupConsumptionJoinFrame.h"
#include "Classes/UI/Event/GroupConsumption/GroupConsumptionMainFrame.h"
#include "Classes/UI/Reward/GainRewardPopFrame.h"

static const AtLogin s_clear([] { *Player_GroupConsumption::m_pThis = {}; });

static GroupConsumptionMainFrame* screen() { return GroupConsumptionMainFrame::m_pThis; }

// Entries with amount 0 are left out, so the result can be empty. The ladder must be a valid
// index, as it isn't checked.
std::vector<TypeResInfoBig> MsgACTeamBuyReward::Rewards(size_t ladder) const {
    std::vector<TypeResInfoBig> all;
    for (const TeamBuyReward reward : rewards[ladder])
        if (reward.amount) all.push_back({reward.kind, reward.id, reward.amount});
    return all;
}

// Each level reached is worth one gift, and gifts counts those already taken: at level 3 with 1
// taken, 2 are waiting. Outside the claiming phase the answer is 0, whatever the level.
int Player_GroupConsumption::GetWaitingGifts(size_t ladder) const {
    return m_info.phase == TeamBuy_Claiming ? std::max(GetLevel(ladder) - int(m_info.gifts[ladder]), 0) : 0;
}

bool Player_GroupConsumption::IsClaimed(size_t ladder, u32 level) const {
    const TeamBuyLevels levels = m_info.claimed[ladder];
    return std::ranges::count(levels, level) > 0;
}

// The leader is whoever has the first place in the group.
bool Player_GroupConsumption::IsLeader() const { return m_info.group.members[0].user == GetUserId(); }

void Player_GroupConsumption::Server_RespGroupConsumptionInfo(const MSG_RESP_AC_TAG_TEAM_BUY_INFO* message) {
    m_info = *message;
    ActivityExGroupSubFrame::m_pThis->RespActivityBaseInfo(m_info.state, m_info.activity, m_info.isSeen,
                                                           m_info.seconds);
    // When this activity was to be opened directly, Show takes the place of the refresh.
    if (my<Player_QuickActivity>()->CheckOpenQuickActivity(m_info.activity)) return screen()->Show();
    screen()->Refresh(TeamBuy_All);
}

// A refused operation ends after its toast and changes nothing. Create, join and remove share the
// end of the method, which takes over the group from the message; leave and list return earlier,
// because they don't use that group.
void Player_GroupConsumption::Server_RespGroupConsumptionOperate(const MSG_RESP_AC_TEAM_BUY_OPERATE* message) {
    constexpr int Created = 195136, Joined = 919732;
    ToastFor(message->result, {{1, Phrase::HasEnded}, {4, 195134}, {5, 195098}, {6, 195094}});
    if (message->result) return;
    switch (message->operation) {
        case TeamBuy_Create:
            ShowMsg(Created);
            break;
        case TeamBuy_Join:
            if (!screen()->IsShow()) ShowMsg(Joined);  // the player was invited
            // Not while a battle covers the screen.
            if (screen()->IsShow() || GameLogic::m_pThis->GetState() == State_HomeCity)
                FrameManager::m_pThis->PopFrame(screen(), true, false);
            RequestGroupConsumptionOperate({.operation = TeamBuy_Ask});  // asks for the progress of the other players
            break;
        case TeamBuy_Leave:
            // Without the spending, GetLevel falls back to 0 on both ladders.
            m_info.group = {};
            m_info.spent = {};
            return screen()->Refresh(TeamBuy_Members | TeamBuy_Gifts);
        case TeamBuy_Remove:
            break;
        case TeamBuy_List: {
            std::vector<MsgACTeamBuyTeamInfo> groups;
            for (const MsgACTeamBuyTeamInfo group : message->groups()) groups.push_back(group);
            return GroupConsumptionJoinFrame::m_pThis->RefreshListBox(std::move(groups));
        }
        default:
            return;
    }
    m_info.group = message->group;
    screen()->Refresh(TeamBuy_Members);
}

// Ignored while the screen is closed, because it asks again when it opens.
void Player_GroupConsumption::Server_RespGroupConsumptionGroupSync(const MSG_RESP_AC_TEAM_BUY_GROUP_SYNC* message) {
    constexpr int Ended = 124034;
    // This comes before the check of the screen, so the player learns of the end and the group is
    // emptied even while the screen is closed.
    if (message->hasEnded) {
        ShowMsg(Ended);
        m_info.group = {};
        if (screen()->IsShow()) FrameManager::m_pThis->PopToMain();
        return;
    }
    if (!screen()->IsShow()) return;
    // The levels have to be read before spent is overwritten. With steps of 100, going from 150 to
    // 180 stays at level 1 and leaves the rewards undrawn; going from 150 to 210 reaches level 2
    // and adds TeamBuy_Rewards.
    const std::array levels{GetLevel(0), GetLevel(1)};
    m_info.spent = message->spent;
    m_info.group = message->group;
    const bool hasClimbed = levels != std::array{GetLevel(0), GetLevel(1)};
    screen()->Refresh(TeamBuy_Members | TeamBuy_Gifts | (hasClimbed ? TeamBuy_Rewards : 0));
}

void Player_GroupConsumption::Server_RespGroupConsumptionReward(const MSG_RESP_AC_TEAM_BUY_REWARD* message) {
    constexpr int LastGift = 2;
    ToastFor(message->result, {{1, 127029}, {2, Phrase::AlreadyCollected}, {3, Phrase::MailboxFull}});
    if (message->result) return;
    m_info.isSeen = message->isSeen;
    m_info.phase = message->phase;
    NC::Notify(EventNewsTold, u8(message->activity), u8(message->isSeen));
    // Kinds up to 2 are gifts, and their answer brings the new counts of taken gifts. Higher kinds
    // are rewards of a level, for which one cell of the list is enough to draw again.
    if (message->kind <= LastGift) {
        m_info.gifts = message->gifts;
        screen()->Refresh(TeamBuy_Gifts);
        ShowMsg(Phrase::IsYours);
    } else {
        m_info.claimed = message->claimed;
        screen()->UpdateListBoxCell(message->level);
    }
    std::vector<TypeResInfoBig> rewards;
    for (const TeamBuyReward reward : message->rewards()) rewards.push_back({reward.kind, reward.id, reward.amount});
    if (!rewards.empty()) GainRewardPopFrame::m_pThis->Show(rewards);
}

// ---- possible rewards

static void append(Player_GroupConsumption::Chances& chances, const RecordList<TeamBuyChance>& more) {
    // Adds at the end, because the chances of a ladder can be spread over several messages.
    for (const TeamBuyChance chance : more) chances.push_back({{chance.kind, chance.id, chance.amount}, chance.weight});
}

void Player_GroupConsumption::Server_RespGroupConsumptionLeftReward(
    const MSG_RESP_AC_TAG_TEAM_BUY_LEFT_REWARD* message) {
    // The first batch empties both ladders; otherwise, asking a second time would list each chance
    // twice.
    if (message->isFirst) m_gifts = {};
    append(m_gifts[0], message->creditGifts());
    append(m_gifts[1], message->diamondGifts());
}

void Player_GroupConsumption::Server_RespGroupConsumptionRightReward(
    const MSG_RESP_AC_TAG_TEAM_BUY_RIGHT_REWARD* message) {
    if (message->isFirst) m_rewards.clear();
    for (const MsgACTeamBuyReward reward : message->rewards()) m_rewards.push_back(reward);
    // Drawn only after the last batch, so that the list isn't built again for each part.
    if (message->isLast) screen()->Refresh(TeamBuy_Rewards);
}
