/*
 * Keeps the player's state in the dragons' event and answers the screens' questions about it. Each
 * accepted message replaces the whole record, after which the pass level is computed anew and the
 * screens are refreshed; between messages a timer counts the record's times down. The counts of
 * helping items are kept beside the record, set separately, and offered to the rest of the game as
 * resources. All of it lives in one static struct, so Player_Evolution itself holds no data.
 */
#include "Classes/Logic/Event/Dragons/Player_Evolution.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Evolution.h"
#include "Classes/Logic/Hero/HeroEvents.h"
#include "Classes/Logic/Player/Moments.h"
#include "Classes/Logic/Player/PlayerResources.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Net/NetCenter/EvolutionHandler.h"
#include "Classes/UI/Event/Dragons/ActivityVazeriVizuruvirSubFrame.h"
#include "Classes/UI/Event/Dragons/VazeriVizuruvirBPBuyFrame.h"
#include "Classes/UI/Event/Dragons/VazeriVizuruvirBPFrame.h"
#include "Classes/UI/Event/Dragons/VazeriVizuruvirBPGetFrame.h"
#include "Classes/UI/Event/Dragons/VazeriVizuruvirFrame.h"
#include "Classes/UI/Event/Dragons/VazeriVizuruvirGiftFrame.h"

// Compiles my for this class here, where the class is complete, for other sources to link to.
template Player_Evolution* my();

static struct {
    MSG_RESP_AC_EVOLUTION_INFO info{};
    i64 counted = 0;  // server time up to which the record's times were counted down
    int level = 0, rest = 0;
    int beastTraps = 0, portals = 0, magicLiquid = 0, grass = 0;
} s_event;

// Also clears the item counts, which the event's own message doesn't bring back.
void Player_Evolution::_resetEvolution() { s_event = {}; }
const MSG_RESP_AC_EVOLUTION_INFO& Player_Evolution::GetEvolutionInfo() { return s_event.info; }

// The float is ignored: the time passed is measured by the server's clock, so a late tick makes up
// for those missed. If counted is 100 and the clock says 103, three seconds are taken off.
static const EachSecond s_count([](float) {
    // A small step back of the server's clock must not end the event.
    const u32 passed = u32(std::max<i64>(ServerNow() - std::exchange(s_event.counted, ServerNow()), 0));
    // The times are unsigned, so no more is taken off than is left; otherwise they would wrap
    // round to a huge value instead of stopping at 0.
    s_event.info.seconds -= std::min<u32>(s_event.info.seconds, passed);
    s_event.info.untilStrength -= std::min<u32>(s_event.info.untilStrength, passed);
});

// Returns all newly claimed achievements, because several claims may be on their way.
static std::vector<int> claimedBy(const MSG_RESP_AC_EVOLUTION_INFO& message) {
    // Compares the message with the stored record, so it must run before the record is replaced.
    // An achievement that the record lacks counts as not claimed before.
    std::vector<int> claimed;
    for (const EvolutionAchieve entry : message.achievements()) {
        const auto before = my<Player_Evolution>()->GetEvolutiontAchieve(entry.id);
        if (entry.state == Achievement_Claimed && (!before || before->state != Achievement_Claimed))
            claimed.push_back(entry.id);
    }
    return claimed;
}

void Player_Evolution::Server_RespEvolutionInfo(MSG_RESP_AC_EVOLUTION_INFO* message) {
    enum { Moved = 1, Claimed, PassBought, GiftBought, ItemUsed, LastItemUsed = 7, AchievementClaimed = 10 };
    constexpr int LastValid = 2;
    auto* screen = VazeriVizuruvirFrame::m_pThis.get();
    screen->ClearRequest();
    // A refusal leaves the stored record as it was; the screen takes its move back, and listeners
    // are still told that an answer came.
    if (message->state > LastValid) {  // refused
        screen->TakeBack();
        return NC::Notify(EvolutionAnswered);
    }
    // These are read before the record is overwritten, because the rewards just claimed are found
    // from the difference between old and new counts.
    const int normal = s_event.info.normalClaimed, senior = s_event.info.seniorClaimed;
    const std::vector<int> claimed = claimedBy(*message);
    s_event.info = *message;
    // Countdown starts from the moment of arrival. With an older value here, the next tick would
    // take off time that the new record has already left behind.
    s_event.counted = ServerNow();
    // Needs the new points and passClass, and must come before the refreshes below, which may ask
    // for the level.
    SetEvolutionBpLv();
    ActivityVazeriVizuruvirSubFrame::m_pThis->RespActivityInfo();
    if (message->kind >= ItemUsed && message->kind <= LastItemUsed) screen->PlayAnimations();
    screen->Refresh(message->kind == Moved);
    if (message->kind == Claimed) {
        const PassRewards rewards = GetVazeriVizuruvirBPReward(normal, senior);
        VazeriVizuruvirBPGetFrame::m_pThis->Show();
        VazeriVizuruvirBPGetFrame::m_pThis->SetItems(rewards.normal, rewards.senior);
    }
    if (message->kind == Claimed || message->kind == PassBought) VazeriVizuruvirBPFrame::m_pThis->Refresh();
    if (message->kind == PassBought) VazeriVizuruvirBPBuyFrame::m_pThis->Close(false);
    if (message->kind == GiftBought) VazeriVizuruvirGiftFrame::m_pThis->Refresh();
    if (message->kind == PassBought || message->kind == GiftBought) ShowMsg(Phrase::Exchanged);
    if (message->kind == AchievementClaimed) screen->GetAchieveItemReward(claimed);
    NC::Notify(EvolutionAnswered);
}

// Returns a copy, so the caller's entry stays valid when the next message replaces the record.
std::optional<EvolutionAchieve> Player_Evolution::GetEvolutiontAchieve(int id) {
    for (const EvolutionAchieve entry : s_event.info.achievements())
        if (entry.id == id) return entry;
    return {};
}

std::optional<EvolutionGift> Player_Evolution::GetEvolutiontGift(int id) {
    for (const EvolutionGift entry : s_event.info.gifts())
        if (entry.id == id) return entry;
    return {};
}

u32 Player_Evolution::GetEvolutionMaxStrength() {
    const EvolutionSettings& settings = StaticDB::GetDragonSettings();
    return u32(s_event.info.hasPass ? settings.BPPower : settings.PowerMax);
}

// If there are several free gifts, the last one counts.
bool Player_Evolution::IsEvolutionFreeGift() {
    constexpr int Free = 1;
    // Stays true if the record has no entry for a free gift. With a BuyNum of 1, an entry with
    // bought 0 gives true and one with bought 1 gives false.
    bool isLeft = true;
    const auto& all = StaticDB::GetAllEvolutionGift();
    for (const EvolutionGift entry : s_event.info.gifts())
        if (const auto gift = all.find(entry.id); gift != all.end() && gift->second.BuyType == Free)
            isLeft = entry.bought < gift->second.BuyNum;
    return isLeft;
}

// ---- the pass

static const std::vector<T_EndlessBp>& levelsOfPass() {
    return StaticDB::GetDragonBpReward(2 - (s_event.info.passClass & 1));
}

// The level is the number of thresholds reached, so the list must be sorted by Integral. With
// thresholds 100, 200 and 300, 250 points give level 2 and a rest of 50. An empty list leaves
// level and rest unchanged.
void Player_Evolution::SetEvolutionBpLv() {
    const std::vector<T_EndlessBp>& levels = levelsOfPass();
    if (levels.empty()) return;
    const int points = s_event.info.points;
    const auto next = std::ranges::find_if(levels, [=](const T_EndlessBp& level) { return points < level.Integral; });
    s_event.level = int(next - levels.begin());
    if (!s_event.level) return;
    s_event.rest = points - next[-1].Integral;
    if (next != levels.end()) return;
    // Beyond the list each further step of points is one more level. With a last threshold of 300
    // and a step of 50, 420 points leave 120, which adds two levels to 3 and leaves a rest of 20.
    // The minimum of 1 prevents a division by zero.
    const int step = std::max(StaticDB::GetDragonPass().LoopReward[1], 1);
    s_event.level += s_event.rest / step;
    s_event.rest %= step;
}

int Player_Evolution::GetEvolutionBpLv() { return s_event.level; }
int Player_Evolution::GetEvolutionBpRest() { return s_event.rest; }

// Levels above LoopReward[0] bring nothing to claim. With a limit of 30 and level 32, a count of
// 30 gives false; at level 15 a count of 12 gives true. With the pass only the senior count is
// looked at.
bool Player_Evolution::GetEvolutionBPRed() {
    const int claimed = s_event.info.hasPass ? s_event.info.seniorClaimed : s_event.info.normalClaimed;
    return claimed < std::min(StaticDB::GetDragonPass().LoopReward[0], s_event.level);
}

// Without the pass the senior range ends at the normal count: after a claim up to level 5 with an
// oldSenior of 0, it runs from 0 to 5.
PassRewards Player_Evolution::GetVazeriVizuruvirBPReward(int oldNormal, int oldSenior) {
    const auto& info = s_event.info;
    return PassRewards::Of(StaticDB::GetDragonPass(), levelsOfPass(), {oldNormal, info.normalClaimed},
                           {oldSenior, info.hasPass ? info.seniorClaimed : info.normalClaimed});
}

// ---- items that help on the board

static void set(int& count, int to) {
    // The count is stored before the refresh so that the screen can read the new one. False tells
    // the screen that no move was made.
    count = to;
    VazeriVizuruvirFrame::m_pThis->Refresh(false);
}
void Player_Evolution::SetBeastTrapNum(int count) { set(s_event.beastTraps, count); }
void Player_Evolution::SetPortalNum(int count) { set(s_event.portals, count); }
void Player_Evolution::SetMagicLiquidNum(int count) { set(s_event.magicLiquid, count); }
void Player_Evolution::SetAdGrassNum(int count) { set(s_event.grass, count); }
int Player_Evolution::GetBeastTrapNum() { return s_event.beastTraps; }
int Player_Evolution::GetPortalNum() { return s_event.portals; }
int Player_Evolution::GetMagicLiquidNum() { return s_event.magicLiquid; }
int Player_Evolution::GetAdGrassNum() { return s_event.grass; }

// ---- the items as resources

template <int (Player_Evolution::*Get)()>
static constexpr PlayerResource help(u16 type, int reward) {
    // The getter is a template argument, so the lambda needs no capture and reads the present
    // count at each call.
    return {.type = type,
            .reward = reward,
            .held = [] { return i64((my<Player_Evolution>()->*Get)()); },
            .room = PlayerResource::Other,
            .pay = PlayerResource::Other,
            .cap = PlayerResource::UpTo<65'000>};
}
// Types and reward numbers don't run in parallel: grass is 192 and 49, liquid 193 and 48. The
// types must match E_DragonItem, by which the event's screens ask for the items held.
static const PlayerResources s_resources({help<&Player_Evolution::GetBeastTrapNum>(190, 46),
                                          help<&Player_Evolution::GetPortalNum>(191, 47),
                                          help<&Player_Evolution::GetAdGrassNum>(192, 49),
                                          help<&Player_Evolution::GetMagicLiquidNum>(193, 48)});
