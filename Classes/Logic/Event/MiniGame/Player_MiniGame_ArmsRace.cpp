/*
 * Applies the server's answers about the arms race to m_armsRace and passes them on to the race,
 * result and trading screens. The info answer registers places inside that record, so the code
 * common to all games sees later changes to flags, plays and pass directly. Chips and items are
 * held twice, in the record and as resource counts in Player_Wealth; two helpers write both, and
 * handlers must use them to keep the two in step.
 */
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Event/MiniGame/MiniGameEvents.h"
#include "Classes/Logic/Event/MiniGame/Player_MiniGame.h"
#include "Classes/Logic/Player/My.h"
#include "Classes/Logic/Player/Player_QuickActivity.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/Logic/Player/Player_Wealth.h"
#include "Classes/Logic/Tools/Saturate.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/UI/Alliance/ConsortiaNewTaskAutoFrame.h"
#include "Classes/UI/Event/MiniGame/ActivityExMiniGameSubFrame.h"
#include "Classes/UI/Event/MiniGame/MiniGameArmsRaceFrame.h"
#include "Classes/UI/Event/MiniGame/MiniGameArmsRaceResultFrame.h"
#include "Classes/UI/Event/MiniGame/MiniGameArmsRaceTradingForm.h"

// Chips 1 to 3 take the reward types 50 to 52, and protections follow items with 54.
enum { Reward_Chips = 50, Reward_Items = 53, Reward_Protections };

// ---- chips

u16 Player_MiniGame::ConvertArmsRaceChipID2ResID(int chip) {
    return chip >= 1 && chip <= 3 ? RewardTypeChangeResType(Reward_Chips + chip - 1) : u16(0);
}

int Player_MiniGame::GetArmsRaceCoreLevel() const {
    // The count comes from the server and may exceed the array, so it is cut to fit. The minimum
    // of an empty range is undefined, hence the check for 0.
    const size_t count = std::min<size_t>(m_armsRace.chipCount, std::size(m_armsRace.chips));
    if (!count) return 0;
    return std::ranges::min(std::span(m_armsRace.chips, count), {}, &ArmsRaceChip::level).level;
}

// Few hits bring the lowest reward, many bring all of it; in between each hit counts.
int Player_MiniGame::CalcArmsRaceChipRewardNum(int race, int hits) {
    const T_MiniGame_ArmsRace& rules = StaticDB::GetMiniGameArmsRaceInfo();
    // The range is checked before the number is narrowed to u8, where 257 would turn into 1.
    if (race < 1 || race > int(rules.races.size())) return 0;
    const T_MiniGame_ArmsRaceData* data = StaticDB::GetMiniGameArmsRaceData(u8(race));
    if (!data) return 0;
    if (hits < data->BasicNum) return data->BasicNum;
    if (hits >= data->GuaranteeNum) return data->RewardNum;
    // Multiplying first keeps the fraction: with RewardNum 100 and TargetNum 30, 12 hits give 1200
    // / 30 = 40, while 12 / 30 alone would be 0.
    return data->TargetNum ? hits * data->RewardNum / data->TargetNum : 0;
}

// copied says how many chips to take from the source, count is the new chipCount. Both are cut to
// the array's size in use, but chipCount is stored as given, so readers must cut it again.
void Player_MiniGame::_keepChips(const ArmsRaceChip* chips, size_t copied, u8 count) {
    std::copy_n(chips, std::min(copied, std::size(m_armsRace.chips)), m_armsRace.chips);
    m_armsRace.chipCount = count;
    for (size_t i = 0; i < std::min<size_t>(count, std::size(m_armsRace.chips)); ++i)
        if (const u16 resource = ConvertArmsRaceChipID2ResID(m_armsRace.chips[i].id))
            my<Player_Wealth>()->SetOtherResNum(resource, m_armsRace.chips[i].count);
}

void Player_MiniGame::_keepArmsRaceItems(u16 items, u16 protections) {
    m_armsRace.items = items;
    m_armsRace.protections = protections;
    my<Player_Wealth>()->SetOtherResNum(RewardTypeChangeResType(Reward_Items), items);
    my<Player_Wealth>()->SetOtherResNum(RewardTypeChangeResType(Reward_Protections), protections);
}

// ---- answers

void Player_MiniGame::Server_RespMiniGameArmsRaceInfo(MSG_RESP_AC_ARMSRACE_INFO* message) {
    enum { Running = 0, Ended = 2, Rewards = 3 };
    // The record is overwritten in place, so places registered earlier stay valid. This happens in
    // any state, even if the activity has ended.
    m_armsRace = *message;
    // The record already has these chips; the call is needed for the counts in Player_Wealth.
    _keepChips(message->chips, message->chipCount, message->chipCount);
    ActivityExMiniGameSubFrame::m_pThis->RespActivityBaseInfo(message->state, message->hub, message->isSeen,
                                                              u32(message->seconds));
    if (Refuse(message->state == Ended, Phrase::HasEnded) || (message->state != Running && message->state != Rewards))
        return;
    _keepArmsRaceItems(message->items, message->protections);
    // The places point into m_armsRace, so later handlers can change plays or points there without
    // registering again.
    Register(Activity_ArmsRace, message->seconds,
             {.flags = &m_armsRace.flags,
              .times = &m_armsRace.times,
              .pass = &m_armsRace.pass,
              .gifts = Gifts(m_armsRace.gifts, m_armsRace.giftCount)});
    if (my<Player_QuickActivity>()->CheckOpenQuickActivity(message->hub))
        return ActivityExMiniGameSubFrame::OpenActivityMainFrame(message->hub);
    NC::Notify(MiniGameChanged, Activity_ArmsRace);
}

void Player_MiniGame::Server_RespMiniGameArmsRaceBegin(MSG_RESP_ARMSRACE_BEGIN* message) {
    constexpr int NoPlays = 160422;
    if (message->result) return ToastFor(message->result, {{1, Phrase::HasEnded}, {2, Phrase::LastDay}, {5, NoPlays}});
    m_armsRace.times.value = message->times;
    MiniGameArmsRaceFrame::m_pThis->Show(*message);
    NC::Notify(MiniGameTimesChanged, Activity_ArmsRace);
}

void Player_MiniGame::Server_RespMiniGameArmsRaceEnd(MSG_RESP_ARMSRACE_END* message) {
    if (message->result) {
        ToastFor(message->result, {{2, Phrase::HasEnded}, {3, Phrase::LastDay}});
        // A refusal is passed to a result screen that is already there, but doesn't create one.
        if (auto* screen = MiniGameArmsRaceResultFrame::m_pThis.existing()) screen->OnRefused();
        return;
    }
    // Storing the points is enough, since CalcBPLvAndExp works out the level from them.
    m_armsRace.pass.points = message->points;
    _keepArmsRaceItems(message->items, message->protections);
    _keepChips(message->chips, m_armsRace.chipCount, message->chipCount);
    m_armsRace.flags = message->flags;
    m_armsRace.sweep = message->sweep;
    NC::Notify(MiniGameChanged, Activity_ArmsRace);
    MiniGameArmsRaceResultFrame::m_pThis->RefreshInfo(message->chip, u32(message->sweep), true);
}

void Player_MiniGame::Server_RespMiniGameArmsRaceSweep(MSG_RESP_ARMSRACE_SWEEP* message) {
    constexpr int NothingToSweep = 194869;
    if (message->result) return ToastFor(message->result, {{2, Phrase::LastDay}, {4, NothingToSweep}});
    m_armsRace.times.value = message->times;
    // Unlike the end of a race, a sweep updates the plays and leaves items and protections alone.
    _keepChips(message->chips, m_armsRace.chipCount, message->chipCount);
    m_armsRace.flags = message->flags;
    m_armsRace.pass.points = message->points;
    NC::Notify(MiniGameChanged, Activity_ArmsRace);
    MiniGameArmsRaceResultFrame::m_pThis->RefreshInfo(message->chip, message->amount, false);
    NC::Notify(MiniGameTimesChanged, Activity_ArmsRace);
}

void Player_MiniGame::Server_RespMiniGameArmsRaceUpgrade(MSG_RESP_ARMSRACE_UPGRADE* message) {
    if (message->result)
        return ToastFor(message->result, {{1, Phrase::HasEnded}, {2, Phrase::LastDay}, {5, Phrase::HighestLevel}});
    m_armsRace.flags = message->flags;
    // The change is made in a copy, because _keepChips writes to m_armsRace.chips and shouldn't
    // get that same array as its source.
    std::array<ArmsRaceChip, 3> chips = std::to_array(m_armsRace.chips);
    for (ArmsRaceChip& chip : chips)
        if (chip.id == message->chip.id) chip = message->chip;
    _keepChips(chips.data(), m_armsRace.chipCount, m_armsRace.chipCount);
    NC::Notify(MiniGameChanged, Activity_ArmsRace);
}

// ---- the market

void Player_MiniGame::Server_RespMiniGameArmsRaceOrder(MSG_RESP_ARMSRACE_ORDER* message) {
    enum { Done = 0, Gone = 6 };
    ToastFor(message->result, {{1, Phrase::HasEnded}, {2, Phrase::LastDay}, {Gone, 194821}});
    // An order that is gone still brings the current chips, so it goes on like a success.
    if (message->result != Done && message->result != Gone) return;
    _keepChips(message->chips, message->chipCount, message->chipCount);
    NC::Notify(MiniGameChanged, Activity_ArmsRace);
    MiniGameArmsRaceTradingForm::m_pThis->Server_RespMiniGameArmsRaceOrder(*message);
}

static std::vector<ArmsRaceTradeInfo> listOf(const RecordList<ArmsRaceTradeInfo>& orders) {
    std::vector<ArmsRaceTradeInfo> all;
    for (const ArmsRaceTradeInfo order : orders) all.push_back(order);
    return all;
}

void Player_MiniGame::Server_RespMiniGameArmsRaceTradeInfo(MSG_RESP_ARMSRACE_TRADEINFO* message) {
    if (message->result) return ToastFor(message->result, {{1, Phrase::HasEnded}, {2, Phrase::LastDay}});
    MiniGameArmsRaceTradingForm::m_pThis->Server_RespMiniGameArmsRaceTradeInfo(listOf(message->orders()));
}

void Player_MiniGame::Server_RespMiniGameArmsRaceOrderExchange(MSG_RESP_ARMSRACE_ORDER_EXCHANGE* message) {
    enum { Changed = 7, Gone = 8 };  // the order has changed meanwhile, and nothing was exchanged
    enum { Exchanged = 194832, TooFew = 194833, ChangedMeanwhile = 194870 };
    const u8 result = message->result;
    ToastFor(result, {{0, Exchanged},
                      {1, Phrase::HasEnded},
                      {2, Phrase::LastDay},
                      {4, TooFew},
                      {5, TooFew},
                      {Changed, ChangedMeanwhile},
                      {Gone, ChangedMeanwhile}});
    // Results 1 to 6 end here; 0, 7 and 8 go on, as they bring orders to show.
    if (result >= 1 && result < Changed) return;
    // Nothing was exchanged if the order changed or is gone, so the stored chips stay.
    if (result != Changed && result != Gone) _keepChips(message->chips, m_armsRace.chipCount, m_armsRace.chipCount);
    auto* market = MiniGameArmsRaceTradingForm::m_pThis.get();
    if (result != Changed) return market->Server_RespMiniGameArmsRaceTradeInfo(listOf(message->orders()));
    // This must come before orders() is read, so that the list holds the one record that front()
    // needs.
    message->count = 1;  // the changed one, which a server needn't count
    market->Server_RespMiniGameArmsRaceTradeInfo(listOf(message->orders()).front());
}

void Player_MiniGame::Server_RespMiniGameArmsRaceOrderReward(MSG_RESP_ARMSRACE_ORDER_REWARD* message) {
    enum { Settled = 194816, Got = 115156, Gave = 115157 };
    if (message->result) return ToastFor(message->result, {{1, Phrase::HasEnded}, {2, Phrase::LastDay}});
    _keepChips(message->chips, message->chipCount, message->chipCount);
    _setCommonRedTip(Activity_ArmsRace, Reward_Own, false);
    NC::Notify(MiniGameChanged, Activity_ArmsRace);
    // Sums per chip, so 20 and 30 of chip 1 show as one entry of 50. The same amount counts on
    // both sides, as chips are exchanged one for one.
    std::map<u8, i32> got, gave;
    for (const ArmsRaceOrderReward reward : message->rewards()) {
        AddTo(got[reward.got], reward.amount);
        AddTo(gave[reward.given], reward.amount);
    }
    const auto rewards = [](const std::map<u8, i32>& sums) {
        std::vector<TypeResInfoBig> all;
        // Chips turn into resource ids only here, after summing, and are listed in ascending chip
        // order.
        for (const auto& [chip, amount] : sums) all.push_back({0, ConvertArmsRaceChipID2ResID(chip), amount});
        return all;
    };
    ConsortiaNewTaskAutoFrame::m_pThis->Show(GetTextInfo(Settled), Got, rewards(got), Gave, rewards(gave));
}
