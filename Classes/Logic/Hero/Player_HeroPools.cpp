/*
 * Runs three pools that are open for a time: limited, lottery and extraction. Info answers pass
 * through take, which stores them and opens or closes the pool, while _updatePools counts the time
 * down and closes expired ones. A draw request raises the recruiting flag, and its answer goes
 * through refused, which lowers it; an accepted draw then adds the heroes to the player's list and
 * reveals them. Outside a reset, open flags and markers change through one helper that also
 * updates the altar.
 */
#include "Classes/Logic/Hero/Player_HeroPools.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/Logic/Hero/HeroEvents.h"
#include "Classes/Logic/Hero/Player_Hero.h"
#include "Classes/Logic/Hero/Player_HeroRecruit.h"
#include "Classes/Logic/Hero/Recruits.h"
#include "Classes/Logic/Tools/CountDown.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Logic/scene/SelfScene.h"
#include "Classes/Net/NetCenter/HeroRecruitHandler.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Reward/GainRewardPopFrame.h"
#include "localdata/UserSettings.h"

template Player_HeroPools* my();

namespace {

struct Pool {
    double time = 0;
    bool isOpen = false;
    int marker = -1;  // for the Hall of Names: 1: the pool has news, 0: none, -1: not known yet
};

// Changes a value and updates the sign at the Hall of Names.
template <class T>
void change(T& value, T to) {
    // The new value is stored before the altar is updated, so the altar can read it; an equal
    // value causes no update.
    if (std::exchange(value, to) != to) GetSelfScene()->UpdateHeroAltar();
}

bool close(Pool& pool, float seconds) {
    if (!CountDown(pool.time, seconds)) return false;
    change(pool.isOpen, false);
    // The marker falls to 0, not to -1, so take alone won't announce the pool again if it reopens
    // before a reset.
    change(pool.marker, 0);
    return true;
}

template <class Info>
void take(Info& kept, const Info& info, Pool& pool) {
    // Only a marker that isn't known yet turns into news. Once it has been set to 0, repeated info
    // answers don't bring the sign back.
    if (!info.closed && pool.marker == -1) change(pool.marker, 1);
    kept = info;
    pool.time = info.seconds;
    change(pool.isOpen, !info.closed);
}

Pool s_limited, s_lottery, s_extraction;
MSG_RESP_HEROAC_INFO s_limitedInfo;
MSG_RESP_HEROLOTTERY_INFO s_lotteryInfo;
MSG_RESP_HEROEXTRACTION_INFO s_extractionInfo;
MSG_RESP_HEROAC_PROBABILITY s_limitedChances, s_extractionChances;

}  // namespace

void Player_HeroPools::_resetPools() {
    s_limited = s_lottery = s_extraction = {};
    s_limitedInfo = {};
    s_lotteryInfo = {};
    s_extractionInfo = {};
    // In these messages closed = 0 means open, so zeroed info would look like an open pool; hence
    // the explicit 1.
    s_limitedInfo.closed = s_lotteryInfo.closed = s_extractionInfo.closed = 1;
    s_limitedChances = s_extractionChances = {};
}

bool Player_HeroPools::_updatePools(float seconds) {
    // Each result goes into a variable first. Calls joined directly by || would stop at the first
    // closed pool and leave the others' time uncounted.
    const bool limited = close(s_limited, seconds), lottery = close(s_lottery, seconds);
    const bool extraction = close(s_extraction, seconds);
    if (extraction) s_extractionInfo.closed = 1;  // the hall's screen shows a tab by this value
    return limited || lottery || extraction;
}

const MSG_RESP_HEROAC_INFO& Player_HeroPools::GetHeroACInfo() { return s_limitedInfo; }
const MSG_RESP_HEROAC_PROBABILITY& Player_HeroPools::GetHeroAcProbability() { return s_limitedChances; }
const MSG_RESP_HEROLOTTERY_INFO& Player_HeroPools::GetHeroLotteryInfo() { return s_lotteryInfo; }
const MSG_RESP_HEROEXTRACTION_INFO& Player_HeroPools::GetHeroExtraAtion() { return s_extractionInfo; }
const MSG_RESP_HEROAC_PROBABILITY& Player_HeroPools::GetHeroExtraAtionProbability() { return s_extractionChances; }

bool Player_HeroPools::IsHeroRecruitLimit() { return s_limited.isOpen; }
// Changes just the flag; the remaining time and the stored info stay as they are.
void Player_HeroPools::SetIsHeroRecruitLimit(bool open) { change(s_limited.isOpen, open); }
float Player_HeroPools::GetHeroLimitTime() { return s_limited.time; }
bool Player_HeroPools::IsHeroRecruitLimitBuild() { return s_limited.marker == 1; }
void Player_HeroPools::SetIsHeroRecruitLimitBuild(int marker) { change(s_limited.marker, marker); }
int Player_HeroPools::GetHeroRecruitLimitNeed() { return s_limitedInfo.price; }
void Player_HeroPools::SetIsHeroRecruitLotteryBuild(int marker) { change(s_lottery.marker, marker); }
bool Player_HeroPools::IsHeroExtraActivity() { return s_extraction.isOpen; }
void Player_HeroPools::SetIsHeroExtraActivity(bool open) { change(s_extraction.isOpen, open); }
float Player_HeroPools::GetHeroExtraTime() { return s_extraction.time; }
void Player_HeroPools::SetIsHeroExtraActivityBuild(int marker) { change(s_extraction.marker, marker); }

// ---- draws

static int variantOf(E_PoolDraw draw) {
    // Raised here for each kind of draw, and lowered in refused when the answer comes.
    my<Player_HeroRecruit>()->_setRecruiting(true);
    // The hero method setting selects the number after the draw's own, so a draw with the value 4
    // would be sent as 4 or 5. Every E_PoolDraw value needs its successor kept free.
    return draw + (g_ScreenMarks.heroMethod ? 1 : 0);
}

void Player_HeroPools::CreateHeroByHeroMoney() { RequestHeroACGet(variantOf(PoolDraw_One)); }
void Player_HeroPools::CreateHeroByHeroLimit(int coins) {
    // The amount only selects the kind of draw: exactly the price of one draw means a single draw,
    // anything else means ten. At a price of 10, both 100 and 50 ask for ten.
    RequestHeroACGet(variantOf(coins == GetHeroRecruitLimitNeed() ? PoolDraw_One : PoolDraw_Ten));
}
void Player_HeroPools::CreateHeroByHeroLottery() { RequestHeroACGet(variantOf(PoolDraw_Lottery)); }
void Player_HeroPools::RequestHeroExtraAtionGetByType(int heroes) {
    RequestHeroExtraAtionGet(variantOf(heroes == 1 ? PoolDraw_One : PoolDraw_Ten));
}

// True if the draw was refused.
static bool refused(int result, int tooPoor) {
    // The order matters: these are the server's codes from 0 to 5, and anything above RunesFull
    // gets the general message below. HeroesFull is left out of the table because it opens an
    // alert instead.
    enum { Success, Closed, TooPoor, HeroesFull, BagFull, RunesFull };
    // Lowered for every answer, success included, so the player can draw again.
    my<Player_HeroRecruit>()->_setRecruiting(false);
    ToastFor(result,
             {{Closed, Phrase::HasEnded}, {TooPoor, tooPoor}, {BagFull, Phrase::LargestBag}, {RunesFull, 34065}});
    if (result > RunesFull) ShowMsg(Phrase::CantBeDone);
    // Asks for fresh info, since the pool has ended earlier than the client believed.
    if (result == Closed) RequestHeroACInfo();
    if (result == HeroesFull) AlertFrame::m_pThis->Show(Alert_HeroesFull, true);
    return result != Success;
}

template <class Message>
static Recruits recruitsOf(const Message& message) {
    Recruits recruits;
    recruits.isTen = message.draws > 1;
    for (const MSG_RESP_HEROINFO_TEMPEX& hero : message.heroes()) {
        recruits.add(hero.baseId);
        // Besides collecting for the reveal, this adds the hero to the player's list, so
        // recruitsOf should run once for each answer and only after the HaveJoined check.
        my<Player_Hero>()->SetHeroListData(hero);
    }
    for (const DrawnReward& reward : message.rewards()) {
        if (reward.kind == Drawn_Hero) recruits.add(reward.hero);
        // Capped before the cast to u8: 300 souls become 255, where a bare cast would give 44.
        if (reward.kind == Drawn_Souls) recruits.add(reward.turned, u8(std::min<int>(reward.souls, UINT8_MAX)));
    }
    return recruits;
}

// ---- the limited pool

void Player_HeroPools::Server_RespHeroACInfo(MSG_RESP_HEROAC_INFO* message) {
    const bool canDraw = CItemMgr::m_pThis->GetItemNumByID(ItemId_HeroPenny) >= message->price;
    // Shows news whenever the player can pay for a draw, even if the marker was already 0; take
    // below sets it only from -1.
    if (!message->closed && canDraw) SetIsHeroRecruitLimitBuild(1);
    take(s_limitedInfo, *message, s_limited);
    NC::Notify(HeroPoolsChanged);
}

void Player_HeroPools::Server_RespHeroAcProbability(MSG_RESP_HEROAC_PROBABILITY* message) {
    s_limitedChances = *message;
}

void Player_HeroPools::Server_RespHeroACGet(MSG_RESP_HEROAC_GET* message) {
    constexpr int NoCoins = 34974;
    // The order counts: refused must run for every answer to lower the flag, and HaveJoined is
    // asked only after a success.
    if (refused(message->result, NoCoins) || HaveJoined(message->heroes())) return;
    s_limited.time = float(message->seconds);
    my<Player_HeroRecruit>()->_reveal(recruitsOf(*message));
}

void Player_HeroPools::Server_RespHeroACBuy(MSG_RESP_HEROAC_BUY* message) {
    ToastFor(message->result, {{0, Phrase::Exchanged}, {1, Phrase::HasEnded}, {2, 26}, {3, 34065}});
    if (message->result == 1) RequestHeroACInfo();
}

// ---- the lottery

void Player_HeroPools::Server_RespHeroLotteryInfo(MSG_RESP_HEROLOTTERY_INFO* message) {
    take(s_lotteryInfo, *message, s_lottery);
    NC::Notify(HeroPoolsChanged);
}

void Player_HeroPools::Server_RespHeroLotteryGet(MSG_RESP_HEROLOTTERY_GET* message) {
    constexpr int NoCoins = 34974;
    if (refused(message->result, NoCoins) || HaveJoined(message->heroes())) return;
    s_lottery.time = float(message->seconds);
    Recruits recruits;
    // The lottery is revealed as a draw of ten, whatever number of heroes arrives.
    recruits.isTen = true;
    for (const MSG_RESP_HEROINFO_TEMPEX& hero : message->heroes()) {
        recruits.add(hero.baseId);
        my<Player_Hero>()->SetHeroListData(hero);
    }
    // Cards are used only when the message counts no heroes, so the reveal doesn't mix both lists.
    if (!message->heroCount)
        for (const LotteryHero& card : message->cards()) recruits.add(card.hero);
    my<Player_HeroRecruit>()->_reveal(recruits);
}

// ---- the extraction

void Player_HeroPools::Server_RespHeroExtraAtion(MSG_RESP_HEROEXTRACTION_INFO* message) {
    take(s_extractionInfo, *message, s_extraction);
    NC::Notify(HeroPoolsChanged);
}

void Player_HeroPools::Server_RespHeroExtraAtionProbability(MSG_RESP_HEROAC_PROBABILITY* message) {
    s_extractionChances = *message;
}

void Player_HeroPools::Server_RespHeroExtraAtionGet(MSG_RESP_HEROEXTRACTION_GET* message) {
    // Same path as the other pools, but with its own text when the player lacks what a draw costs.
    if (refused(message->result, Phrase::SomethingIsMissing) || HaveJoined(message->heroes())) return;
    s_extraction.time = float(message->seconds);
    // Only points and held are updated; the boxes and the rest of the stored info wait for a claim
    // or a new info answer.
    s_extractionInfo.points = message->points;
    s_extractionInfo.held = message->held;
    my<Player_HeroRecruit>()->_reveal(recruitsOf(*message), false);
    NC::Notify(HeroPoolDrawn);
}

void Player_HeroPools::Server_RespHeroExtraAtionClaim(MSG_RESP_HEROEXTRACTION_CLAIM* message) {
    enum { Success, Closed };
    if (message->result != Success) return ShowMsg(message->result == Closed ? Phrase::HasEnded : Phrase::CantBeDone);
    s_extractionInfo.boxes = message->boxes;
    // The message counts boxes from 1, so 3 means index 2. A value of 0 wraps to a huge index,
    // fails the range test below and shows no reward.
    const size_t chosen = message->chosen - 1;
    if (chosen < std::min<size_t>(message->boxCount, message->boxes.size()))
        GainRewardPopFrame::m_pThis->Show(message->boxes[chosen].all());
    // Sent after every successful claim, even if no reward was shown, because the boxes have been
    // replaced.
    NC::Notify(HeroPoolRewarded);
}
