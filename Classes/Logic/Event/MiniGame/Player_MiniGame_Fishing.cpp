/*
 * Runs the client's side of the fishing game: stock, pay, gear levels, fish kinds and the stars
 * earned with them. The info message replaces m_fishing, and the answers to a trip, an upgrade or
 * a reward then change single fields. Amounts that also count as resources are filed with
 * Player_Wealth at the same time, so both copies have to be changed together. Star points and
 * level are derived from m_fishKinds and must be worked out again after that map changes.
 */
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Fishing.h"
#include "Classes/DBC/Table.h"
#include "Classes/Logic/Event/MiniGame/MiniGameEvents.h"
#include "Classes/Logic/Event/MiniGame/Player_MiniGame.h"
#include "Classes/Logic/Player/My.h"
#include "Classes/Logic/Player/Player_QuickActivity.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/Logic/Player/Player_Wealth.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Event/Fishing/MiniGameFishingFrame.h"
#include "Classes/UI/Event/Fishing/MiniGameFishingKindFrame.h"
#include "Classes/UI/Event/Fishing/MiniGameFishingMainFrame.h"
#include "Classes/UI/Event/Fishing/MiniGameFishingResultForm.h"
#include "Classes/UI/Event/Fishing/MiniGameFishingTruntableFrame.h"
#include "Classes/UI/Event/MiniGame/ActivityExMiniGameSubFrame.h"

enum { Reward_Plays = 68, Reward_Currency = 73, Reward_Horn, Reward_Ticket, Reward_Points };

static void keep(int rewardType, i32 amount) {
    my<Player_Wealth>()->SetOtherResNum(RewardTypeChangeResType(rewardType), amount);
}

// The five amounts belong to consecutive reward types starting at Reward_Plays, so amounts[2] is
// filed under 68 + 2 = 70. The order in the array therefore matters.
static void keep(const FishingStock& stock) {
    for (int i = 0; i < 5; ++i) keep(Reward_Plays + i, stock.amounts[i]);
    keep(Reward_Horn, stock.horns);
}

static void tellRefusal(u8 result) {
    ToastFor(result, {{1, Phrase::HasEnded}, {2, Phrase::LastDay}, {3, Phrase::TooLittle}});
}

// Keeps the copies of currency and points in step: the event data, the pass and Player_Wealth. The
// pass was registered by address, so its points have to be written in place.
void Player_MiniGame::_keepFishingPay(i32 currency, i32 points) {
    m_fishing.currency = currency;
    m_fishing.points = m_fishing.pass.points = points;
    keep(Reward_Currency, currency);
    keep(Reward_Points, points);
}

// Expects a resource type, not a reward type, and converts each candidate to compare. The uses are
// shifted by one: reward type 70 reads uses[1] and the horn reads uses[4]. Other resources give 0.
int Player_MiniGame::GetFishFreeNum(int resource) const {
    constexpr int Items[] = {70, 71, 72, Reward_Horn};
    for (size_t i = 0; i < std::size(Items); ++i)
        if (resource == RewardTypeChangeResType(Items[i])) return m_fishing.free.uses[i + 1];
    return 0;
}

// Any value other than hook or line is taken as the weight, the same choice that the upgrade
// answer makes.
int Player_MiniGame::GetFishGearLevel(E_FishingGear gear) const {
    return gear == Gear_Hook ? m_fishing.hookLevel : gear == Gear_Line ? m_fishing.lineLevel : m_fishing.weightLevel;
}

void Player_MiniGame::Server_RespMiniGameFishInfo(MSG_RESP_AC_TAG_DIVE_FISH_INFO* message) {
    enum { Running = 0, Over = 2, Rewards = 3 };
    m_fishing = *message;
    ActivityExMiniGameSubFrame::m_pThis->RespActivityBaseInfo(m_fishing.state, m_fishing.hub, m_fishing.isSeen,
                                                              u32(m_fishing.seconds));
    // By now m_fishing already holds the new message, also for states that stop here.
    if (Refuse(m_fishing.state == Over, Phrase::HasEnded) || (m_fishing.state != Running && m_fishing.state != Rewards))
        return;
    keep(m_fishing.stock);
    keep(Reward_Ticket, m_fishing.tickets);
    _keepFishingPay(m_fishing.currency, m_fishing.points);
    Register(
        Activity_Fishing, i64{m_fishing.seconds} + 1,
        {.flags = &m_fishing.flags, .pass = &m_fishing.pass, .gifts = Gifts(m_fishing.gifts, m_fishing.giftCount)});
    m_fishing.nextPlayTime += u32(ServerNow()) + 1;
    if (my<Player_QuickActivity>()->CheckOpenQuickActivity(m_fishing.hub))
        return ActivityExMiniGameSubFrame::OpenActivityMainFrame(m_fishing.hub);
    NC::Notify(MiniGameChanged, Activity_Fishing);
}

void Player_MiniGame::Server_RespMiniGameFishOperate(MSG_RESP_AC_DIVE_FISH_OPERATE* message) {
    // Done before the result is looked at, so a refusal ends the pending request as well.
    MiniGameFishingMainFrame::m_pThis->ResetRequest();
    if (message->result) return tellRefusal(message->result);
    m_fishing.stock = message->stock;
    m_fishing.free = message->free;
    // An index of -1 means that the main screen is no longer among the open frames.
    m_fishing.isUnderWay = FrameManager::m_pThis->GetFrameIndex(MiniGameFishingMainFrame::m_pThis) == -1;
    m_fishing.nextPlayTime = u32(message->seconds + ServerNow() + 1);
    keep(message->stock);
    NC::Notify(MiniGameChanged, Activity_Fishing);
    if (m_fishing.isUnderWay) return;  // the player has left meanwhile, and can continue later
    MiniGameFishingFrame::m_pThis->Show(message, false);
}

void Player_MiniGame::Server_RespMiniGameFishOperateResult(MSG_RESP_AC_DIVE_FISH_OPERATE_RESULT* message) {
    MiniGameFishingMainFrame::m_pThis->ResetRequest();
    MiniGameFishingFrame::m_pThis->ResetRequest();
    m_fishing.isUnderWay = 0;
    // A failed trip changes neither pay nor tickets; it closes the fishing screen and explains
    // itself.
    if (message->result) {
        FrameManager::m_pThis->EndScreen(MiniGameFishingFrame::m_pThis.get());
        // A player who gave up is already back, and was offered to continue.
        NC::Notify(MiniGameChanged, Activity_Fishing);
        // Results 4 to 8 share one text, while 1 to 3 have their own in tellRefusal. A result of 5
        // therefore gets only the text given here.
        Refuse(message->result >= 4 && message->result <= 8, Phrase::CantBeDone);
        return tellRefusal(message->result);
    }
    // Only new kinds are entered, as not yet claimed. Writing a known kind as well would reset its
    // claimed mark.
    for (const MsgGEThreeData& one : message->caught())
        if (one.isNew >= 1) m_fishKinds[one.element] = false;
    m_fishing.tickets = message->tickets;
    m_fishing.freeTickets = message->freeTickets;
    m_fishing.flags = message->flags;
    keep(Reward_Ticket, message->tickets);
    _keepFishingPay(message->currency, message->points);
    // Has to follow the loop above, because the stars are counted from the kinds entered there.
    _reflashFishingStar();
    NC::Notify(MiniGameChanged, Activity_Fishing);
    MiniGameFishingResultForm::m_pThis->Refresh(message);
}

void Player_MiniGame::Server_RespMiniGameFishUpgrade(MSG_RESP_AC_DIVE_FISH_UPGRADE* message) {
    if (message->result) return tellRefusal(message->result);
    _keepFishingPay(message->currency, message->points);
    // A reference to the chosen field, so the one assignment below changes the right gear.
    u8& level = message->gear == Gear_Hook   ? m_fishing.hookLevel
                : message->gear == Gear_Line ? m_fishing.lineLevel
                                             : m_fishing.weightLevel;
    level = message->level;
    m_fishing.flags = message->flags;
    NC::Notify(MiniGameChanged, Activity_Fishing);
}

void Player_MiniGame::Server_RespMiniGameFishReward(MSG_RESP_AC_DIVE_FISH_REWARD* message) {
    constexpr int Refused = 100;  // no message is shown for results from here on
    // Results from 1 to 99 still bring valid pay and flags, but the star data is taken only with
    // result 0.
    if (message->result < Refused) {
        _keepFishingPay(message->currency, message->points);
        if (!message->result) {
            m_fishStars.claimed = message->starReward;
            m_fishStars.hasAllFish = message->hasAllFish == 1;
            m_fishStars.hasAllSundries = message->hasAllSundries == 1;
            _reflashFishingStar();
        }
        m_fishing.flags = message->flags;
        NC::Notify(MiniGameChanged, Activity_Fishing);
    }
    // The screen gets the answer whatever the result, chosen only by the kind of reward.
    if (message->kind == FishReward_Wheel)
        MiniGameFishingTruntableFrame::m_pThis->Server_RespMiniGameFishReward(message);
    else
        MiniGameFishingKindFrame::m_pThis->Server_RespMiniGameFishReward(message);
}

void Player_MiniGame::Server_RespMiniGameFishKind(MSG_RESP_AC_DIVE_FISH_KIND* message) {
    // The list comes in portions. The first one empties the map, and the star data is taken and
    // counted only with the last, when all kinds are present.
    if (message->isFirst == 1) m_fishKinds.clear();
    // The presence of a key means that the kind was found; the value tells whether its reward was
    // claimed.
    for (const FishKind& kind : message->kinds()) m_fishKinds[kind.element] = kind.isClaimed == 1;
    if (message->isLast != 1) return;
    m_fishStars.claimed = message->starReward;
    m_fishStars.hasAllFish = message->hasAllFish == 1;
    m_fishStars.hasAllSundries = message->hasAllSundries == 1;
    _reflashFishingStar();
    NC::Notify(MiniGameChanged, Activity_Fishing);
}

// Counts from zero each time, so calling it again does no harm. Found kinds add their stars
// whether claimed or not, and kinds missing from the table add nothing.
void Player_MiniGame::_reflashFishingStar() {
    const T_MiniGame_Fishing& table = StaticDB::GetMiniGameFishingInfo();
    m_fishStars.points = m_fishStars.level = 0;
    for (const auto& [kind, isClaimed] : m_fishKinds)
        if (const auto* element = ValueOf(table.elements, u8(kind))) m_fishStars.points += element->Star;
    // The level is the highest id whose threshold is reached, or 0 if none is. With thresholds 10,
    // 20 and 40 for ids 1 to 3, 25 points give level 2. Taking the maximum makes the order of the
    // table irrelevant.
    for (const auto& [id, box] : table.stars)
        if (box.FishStar <= m_fishStars.points) m_fishStars.level = std::max(m_fishStars.level, int(id));
}
