/*
 * Keeps what the mini-games share and applies the server's answers about pass, gifts and tasks.
 * End times and tasks live here, while flags, plays, pass and gifts stay in each game's own
 * record, whose places Register stores. Until a game is registered, reads of those give zero or
 * null and writes to them are dropped. Answer handlers turn refusals into a message and store new
 * values before they send the events about them.
 */
#include "Classes/Logic/Event/MiniGame/Player_MiniGame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/Table.h"
#include "Classes/Logic/BattlePass/PassLevels.h"
#include "Classes/Logic/Event/MiniGame/MiniGameEvents.h"
#include "Classes/Logic/InfinityRealm/Player_InfinityRealm.h"
#include "Classes/Logic/Player/Moments.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/UI/Event/HeroPoker/HeroCardGetFrame.h"
#include "Classes/UI/Event/MiniGame/MiniGameCommonBPBuyFrame.h"
#include "Classes/UI/Event/MiniGame/MiniGameCommonBPFrame.h"
#include "Classes/UI/Event/MiniGame/MiniGameCommonBPGetFrame.h"

using Rewards = std::vector<TypeResInfoBig>;
using Rows = T_MiniGame_CommonFunctions::Rows;

static const AtLogin s_clear([] { Player_MiniGame::m_pThis->Clear(); });

// An unknown game yields one shared empty record, so callers can follow its places without a
// check, and no entry is added. The record is const but the targets of its pointers aren't, so
// setters can write through it.
const Player_MiniGame::Activity& Player_MiniGame::_of(E_ACTIVITY_TYPEID activity) const {
    static const Activity none;
    const Activity* found = Find(m_activities, activity);
    return found ? *found : none;
}

// A repeated call replaces the end and the places but keeps the tasks. The end is a moment of
// server time, so nothing has to count it down.
void Player_MiniGame::Register(E_ACTIVITY_TYPEID activity, i64 seconds, const Places& places) {
    m_activities[activity].end = ServerNow() + seconds;
    m_activities[activity].places = places;
}

// ---- time

i64 Player_MiniGame::GetActivityEndTime(E_ACTIVITY_TYPEID activity) const { return _of(activity).end; }

// Without a server clock the sum would be a moment long past, so the call is dropped. The end may
// be set before the game is registered.
void Player_MiniGame::SetActivityEndTime(E_ACTIVITY_TYPEID activity, int seconds) {
    if (ServerNow() > 0) m_activities[activity].end = ServerNow() + seconds;
}

bool Player_MiniGame::IsInSettlement(E_ACTIVITY_TYPEID activity, int seconds) const {
    // An unknown end gives false, a game already over gives true. The comparison is strict: with
    // 86400 seconds, an end exactly one day ahead isn't in settlement yet, but a second later it
    // is.
    const i64 end = GetActivityEndTime(activity);
    return end && end < ServerNow() + seconds;
}

int Player_MiniGame::GetGameTimes(E_ACTIVITY_TYPEID activity) const {
    const ActivityCount* times = _of(activity).places.times;
    return times ? times->value : 0;
}

void Player_MiniGame::UpdateMiniGameCommonUpdateRes(E_ACTIVITY_TYPEID activity, u16 times) {
    if (ActivityCount* count = _of(activity).places.times) count->value = times;
    NC::Notify(MiniGameTimesChanged, activity);
}

void Player_MiniGame::Server_RespMiniGameCommonUpdateRes(MSG_RESP_AC_UPDATE_RES* message) {
    UpdateMiniGameCommonUpdateRes(E_ACTIVITY_TYPEID(message->activity), u16(message->times));
}

// ---- red dots

bool Player_MiniGame::IsCommonRedTip(E_ACTIVITY_TYPEID activity, E_ACTIVITY_REWARD_FLAG flag, bool own) const {
    const u8* flags = _of(activity).places.flags;
    // Gifts lose their dot on the last day, and the game's own reward does so if the caller asks
    // for it. Other flags stay visible.
    const bool endsEarly = flag == Reward_Gift || (flag == Reward_Own && own);
    return flags && !(endsEarly && IsInSettlement(activity)) && (*flags & flag) == flag;
}

void Player_MiniGame::_setFlags(E_ACTIVITY_TYPEID activity, u8 flags) {
    if (u8* kept = _of(activity).places.flags) *kept = flags;
}

void Player_MiniGame::_setCommonRedTip(E_ACTIVITY_TYPEID activity, E_ACTIVITY_REWARD_FLAG flag, bool on) {
    // Only the bits of flag change: with flags 5, clearing 4 leaves 1 and setting 2 gives 7.
    if (const u8* flags = _of(activity).places.flags) _setFlags(activity, u8(on ? *flags | flag : *flags & ~flag));
}

// ---- the pass

const ActivityBattlePass* Player_MiniGame::GetBPData(E_ACTIVITY_TYPEID activity) const {
    return _of(activity).places.pass;
}

bool Player_MiniGame::IsBpVip(E_ACTIVITY_TYPEID activity) const {
    const ActivityBattlePass* pass = GetBPData(activity);
    return pass && pass->isVip == 1;
}

// Beyond the table each level takes the same points, if there are rewards for it.
static Player_MiniGame::PassLevel levelAt(int points, const T_MiniGame_CommonFunctions& functions) {
    const Rows& levels = functions.levels;
    const PassProgress progress = ProgressOfPass(TotalsOf(levels, &T_MiniGame_CommonFunctionsData::Accumulate), points,
                                                 functions.nextLevel.Accumulate);
    if (levels.empty() || !progress.level) return {};
    // progress.level counts rows from 1 and can run past the table, so it is clamped before it
    // becomes an index.
    const int listed = std::min(progress.level, int(levels.size())), reached = levels[size_t(listed) - 1].ID;
    // Inside the table exp stays 0. Without rewards beyond it, the level stops at the last row
    // however many points there are.
    if (listed < int(levels.size()) || functions.nextLevel.rewards.empty()) return {.level = reached};
    // With 30 rows, a last ID of 30 and progress.level 33, this gives 30 + 33 - 30 = 33.
    return {.level = reached + progress.level - listed, .exp = progress.points};
}

Player_MiniGame::PassLevel Player_MiniGame::CalcBPLvAndExp(E_ACTIVITY_TYPEID activity) const {
    const ActivityBattlePass* pass = GetBPData(activity);
    const T_MiniGame_CommonFunctions* functions = StaticDB::GetMiniGameCommonFunctions(activity);
    return pass && functions ? levelAt(pass->points, *functions) : PassLevel{};
}

bool Player_MiniGame::_checkCommonBPRedTip(E_ACTIVITY_TYPEID activity) const {
    const ActivityBattlePass* pass = GetBPData(activity);
    const T_MiniGame_CommonFunctions* functions = StaticDB::GetMiniGameCommonFunctions(activity);
    if (!pass || !functions) return false;
    const auto& beyond = functions->nextLevel;
    // Without this cap, a player who has claimed everything would see the dot return with each
    // further level. INT_MAX is enough in the other case, as levelAt then stops at the table's
    // end.
    const int most = beyond.rewards.empty() ? INT_MAX : u16(beyond.Target[1]);  // higher levels bring nothing
    const int level = std::min(CalcBPLvAndExp(activity).level, most);
    // Either track may lag behind. At level 12, with the free track claimed to 12 and the paid one
    // to 10, only a VIP gets the dot.
    return level && ((pass->isVip == 1 && pass->vipLevel < level) || pass->level < level);
}

// What the paid track would have brought so far.
static Rewards missedRewards(E_ACTIVITY_TYPEID activity, u8 level) {
    std::map<std::pair<u16, u16>, i32> amounts;  // by id and kind
    if (const auto* functions = StaticDB::GetMiniGameCommonFunctions(activity))
        for (const auto& row : functions->levels) {
            // This relies on rows in ascending order of ID.
            if (row.ID > level) break;
            // Slot 0 isn't part of the paid track. Equal rewards of several levels merge: 5 from
            // one level and 10 from another become one entry of 15.
            for (size_t i = 1; i < row.rewards.size(); ++i)
                amounts[{row.rewards[i].id, row.rewards[i].kind}] += row.rewards[i].amount;
        }
    Rewards missed;
    // The key holds id before kind, but the record takes kind first, so they change places.
    for (const auto& [reward, amount] : amounts) missed.push_back({reward.second, reward.first, amount});
    return missed;
}

static Rewards listOf(const RecordList<TypeResInfoBig>& rewards) {
    Rewards all;
    for (const TypeResInfoBig reward : rewards) all.push_back(reward);
    return all;
}

// Results from firstUnknown up share one general text. For a pass reward the limit is 5, so 4 has
// its own text and 9 gets the general one.
static void tellRefusal(u8 result, u8 firstUnknown, std::initializer_list<std::pair<int, int>> texts) {
    constexpr int Failed = 165028;
    result >= firstUnknown ? ShowMsg(Failed) : ToastFor(result, texts);
}

void Player_MiniGame::Server_RespMiniGameCommonBPReward(MSG_RESP_AC_BP_REWARD* message) {
    enum { Done, NoRoom = 3 };
    const auto activity = E_ACTIVITY_TYPEID(message->activity);
    // This comes before the result is looked at, so a refusal ends the claim as well.
    MiniGameCommonBPFrame::m_pThis->EndClaim();
    if (message->result == NoRoom) NC::Notify(MiniGamePassChanged, activity);
    if (message->result != Done)
        return tellRefusal(message->result, 5,
                           {{1, Phrase::HasEnded}, {NoRoom, Phrase::MailboxFull}, {4, Phrase::NothingToClaim}});
    if (ActivityBattlePass* pass = _of(activity).places.pass) {
        pass->points = message->points;
        pass->level = message->level;
        pass->vipLevel = message->vipLevel;
        pass->isVip = message->isVip;
    }
    _setCommonRedTip(activity, Reward_Pass, false);
    NC::Notify(MiniGamePassChanged, activity);
    MiniGameCommonBPGetFrame::m_pThis->Show(activity);
    MiniGameCommonBPGetFrame::m_pThis->SetItems(
        listOf(message->rewards()),
        message->isVip ? listOf(message->vipRewards()) : missedRewards(activity, message->level));
}

static Rewards heroCards(const RecordList<TypeResInfoBig>& rewards) {
    constexpr int HeroCard = 80;
    Rewards cards = listOf(rewards);
    std::erase_if(cards, [](const TypeResInfoBig& reward) { return reward.kind != HeroCard; });
    return cards;
}

void Player_MiniGame::Server_RespMiniGameCommonBPVipBuy(MSG_RESP_AC_BP_VIP_BUY* message) {
    const auto activity = E_ACTIVITY_TYPEID(message->activity);
    if (message->result)
        return tellRefusal(
            message->result, 7,
            {{1, Phrase::HasEnded}, {3, Phrase::MailboxFull}, {5, Phrase::TooLittle}, {6, Phrase::AlreadyYours}});
    MiniGameCommonBPBuyFrame::m_pThis->Close(false);
    ShowMsg(activity == Activity_Carnival ? Phrase::Exchanged : Phrase::Bought);
    // IsBpVip compares with 1. This must precede the refresh of the realm's dots below, because
    // the pass check reads it.
    if (ActivityBattlePass* pass = _of(activity).places.pass) pass->isVip = 1;
    _setFlags(activity, message->flags);
    if (ActivityCount* times = _of(activity).places.times) times->value = message->times;
    NC::Notify(MiniGamePassChanged, activity);
    NC::Notify(MiniGameTimesChanged, activity);
    // Paid levels may now be open to claim, so the realm's pass, gift and task bits are worked out
    // anew and replace those from the message.
    if (activity == Activity_InfinityRealm) {
        _refreshInfintyRealmRed();
        NC::Notify(RealmChanged);
    }
    const Rewards cards = heroCards(message->rewards());
    if (activity == Activity_HeroCards && !cards.empty()) HeroCardGetFrame::m_pThis->Show(cards);
}

// ---- gifts

int Player_MiniGame::GetGiftNum(E_ACTIVITY_TYPEID activity, u8 gift) const {
    const auto gifts = _of(activity).places.gifts;
    // Gifts are numbered from 1; 0 and numbers past the span count as not bought.
    return gift && gift <= gifts.size() ? gifts[gift - 1u].bought : 0;
}

bool Player_MiniGame::_checkCommonGiftRedTip(E_ACTIVITY_TYPEID activity) const {
    const T_MiniGame_CommonFunctions* functions = StaticDB::GetMiniGameCommonFunctions(activity);
    return functions && std::ranges::any_of(functions->gifts, [&](const auto& gift) {
               // Other gifts never raise the dot. With Accumulate 3, a free gift bought twice
               // still shows it, and one bought three times doesn't.
               const bool isFree = gift.BuyType == BuyFor_Nothing || gift.BuyType == BuyFor_Film;
               return isFree && GetGiftNum(activity, gift.ID) < gift.Accumulate;
           });
}

void Player_MiniGame::Server_RespMiniGameCommonGiftBuy(MSG_RESP_AC_GIFT_BUY* message) {
    enum { SoldOut = 1989 };
    const auto activity = E_ACTIVITY_TYPEID(message->activity);
    if (message->result)
        return tellRefusal(message->result, 8,
                           {{1, Phrase::HasEnded},
                            {3, Phrase::MailboxFull},
                            {5, Phrase::TooLittle},
                            {6, Phrase::LastDay},
                            {7, SoldOut}});
    if (activity != Activity_DreamLand && activity != Activity_HeroCards) ShowMsg(Phrase::Bought);
    const auto gifts = _of(activity).places.gifts;
    // The answer carries the new total, so it is assigned, not added. The dot check below reads
    // it.
    if (message->gift && message->gift <= gifts.size()) gifts[message->gift - 1u].bought = message->bought;
    _setCommonRedTip(activity, Reward_Gift, _checkCommonGiftRedTip(activity));
    NC::Notify(MiniGameGiftBought, activity);
    NC::Notify(MiniGameTimesChanged, activity);
    if (activity != Activity_HeroCards) return;
    const Rewards cards = heroCards(message->rewards());
    cards.empty() ? ShowMsg(Phrase::Exchanged) : HeroCardGetFrame::m_pThis->Show(cards);
}

// ---- tasks

void Player_MiniGame::SetTask(E_ACTIVITY_TYPEID activity, const ActivityAchievement& task) {
    m_activities[activity].tasks[task.id] = task;
}

const ActivityAchievement* Player_MiniGame::GetActivityAchievement(E_ACTIVITY_TYPEID activity, u8 task) const {
    return task ? Find(_of(activity).tasks, task) : nullptr;
}

bool Player_MiniGame::_checkCommonTaskRedTip(E_ACTIVITY_TYPEID activity) const {
    return std::ranges::any_of(_of(activity).tasks, [](const auto& task) { return task.second.state == Task_Done; });
}

void Player_MiniGame::Server_RespMiniGameCommonTaskInfo(MSG_RESP_AC_ACHIEVEMENT_INFO* message) {
    const auto activity = E_ACTIVITY_TYPEID(message->activity);
    if (Refuse(message->result == 1, Phrase::HasEnded) || message->result) return;
    // Tasks merge by id: those that the answer doesn't name keep their state.
    for (const ActivityAchievement task : message->tasks()) SetTask(activity, task);
    if (activity == Activity_InfinityRealm) _refreshInfintyRealmRed();
    NC::Notify(MiniGameTasksChanged, activity);
}

void Player_MiniGame::Server_RespMiniGameCommonTaskReward(MSG_RESP_AC_ACHIEVEMENT_REWARD* message) {
    const auto activity = E_ACTIVITY_TYPEID(message->activity);
    if (message->result)
        return tellRefusal(
            message->result, 7,
            {{1, Phrase::HasEnded}, {3, Phrase::MailboxFull}, {5, Phrase::TooLittle}, {6, Phrase::Claimed}});
    _setFlags(activity, message->flags);
    ShowMsg(Phrase::IsYours);
    // The event goes out only if tasks of this game are known. An id that isn't among them is
    // ignored, not added.
    if (Activity* known = Find(m_activities, activity); known && !known->tasks.empty()) {
        if (ActivityAchievement* task = Find(known->tasks, message->task)) task->state = Task_Claimed;
        NC::Notify(MiniGameTasksChanged, activity);
    }
    // This follows the state change, because the task check looks for tasks still in Task_Done.
    if (activity == Activity_InfinityRealm) _refreshInfintyRealmRed();
}

// ---- the infinity realm: its server sends no red dots

void Player_MiniGame::_refreshInfintyRealmRed() {
    // The bits land in m_realmFlags through the registered place. The checks read pass, gifts and
    // tasks, so callers must store those first.
    _setCommonRedTip(Activity_InfinityRealm, Reward_Pass, _checkCommonBPRedTip(Activity_InfinityRealm));
    _setCommonRedTip(Activity_InfinityRealm, Reward_Gift, _checkCommonGiftRedTip(Activity_InfinityRealm));
    _setCommonRedTip(Activity_InfinityRealm, Reward_Task, _checkCommonTaskRedTip(Activity_InfinityRealm));
    NC::Notify(MiniGameChanged, Activity_InfinityRealm);
}

void Player_MiniGame::Server_RespMiniGameInfinityRealmInfo(MSG_RESP_IR_SEASON_INFO& season) {
    // Only addresses within the season record are kept, so it must stay where it is. No play
    // counter is registered, so GetGameTimes gives 0 for the realm.
    Register(Activity_InfinityRealm, season.seconds,
             {.flags = &m_realmFlags, .pass = &season.pass, .gifts = Gifts(season.gifts, season.giftCount)});
    _refreshInfintyRealmRed();
}

void Player_MiniGame::SyncInfinityRealmBPInfo(MSG_RESP_IR_SEASON_INFO& season) {
    m_activities[Activity_InfinityRealm].places.pass = &season.pass;
    _refreshInfintyRealmRed();
    NC::Notify(MiniGameTasksChanged, Activity_InfinityRealm);
}
