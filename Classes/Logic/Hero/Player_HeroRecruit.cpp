/*
 * Sends requests for new heroes, takes the answers and works out what draws cost. Each request
 * goes through request(), which starts a wait that ends with either answer or by running out. A
 * successful answer updates the free time and the draw counts, gathers the heroes in a Recruits
 * and hands them to _reveal(). All this state is in s_recruit, and _heroRecruitTimeUpdate() has to
 * be called regularly to move its clocks.
 */
#include "Classes/Logic/Hero/Player_HeroRecruit.h"

#include "Classes/DBC/StaticDB_DrawSetting.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_HeroHonor.h"
#include "Classes/DBC/StaticDB_Privilege.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Game/AudioManager.h"
#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/Logic/Game/Configuration.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Game/Player_GameSystem.h"
#include "Classes/Logic/Hero/HeroEvents.h"
#include "Classes/Logic/Hero/Player_Hero.h"
#include "Classes/Logic/Hero/Player_HeroChips.h"
#include "Classes/Logic/Hero/Player_HeroInfinite.h"
#include "Classes/Logic/Hero/Player_HeroPools.h"
#include "Classes/Logic/Hero/Recruits.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/Player_Privilege.h"
#include "Classes/Logic/Tools/CountDown.h"
#include "Classes/Logic/Tools/Prices.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Logic/scene/SelfScene.h"
#include "Classes/Net/NetCenter/HeroRecruitHandler.h"
#include "Classes/Net/NetCenter/PrivilegeHandler.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/HeroRecruit/HeroRecruitExhibitFrame.h"
#include "Classes/UI/HeroRecruit/HeroRecruitFrame.h"
#include "Classes/UI/Payment/PayAlertFrame.h"
#include "battle/BattleMode.h"
#include "localdata/PushConfig.h"
#include "localdata/UserSettings.h"
#include "platform/Track.h"

template Player_HeroRecruit* my();

// How the player pays, as sent with the request. The values are fixed by the protocol: 3 is left
// out, so the video is 4 and tickets are 5. Answers use the separate Recruited_ kinds.
enum E_RecruitPayment : u8 {
    Recruit_ForCredit,
    Recruit_ForHonour,
    Recruit_Free,
    Recruit_ForVideo = 4,
    Recruit_ForTickets
};
constexpr u16 HeroesArrive = 8;
constexpr float AnswerTime = 10;  // seconds; after that a request counts as lost

static struct {
    // Both run down in seconds: freeTime until the next free draw, waiting until a request is
    // given up. A waiting of 0 means that no request is open.
    float freeTime = 0, waiting = 0;
    bool isFree = false;
    int honourDraws = 0, videoDraws = 0;
} s_recruit;

void Player_HeroRecruit::_resetRecruit() { s_recruit = {}; }

// ---- requests

bool Player_HeroRecruit::IsRecruiting() { return s_recruit.waiting > 0; }
void Player_HeroRecruit::_setRecruiting(bool recruiting) {
    s_recruit.waiting = recruiting ? AnswerTime : 0;
    if (recruiting) Recruits::Await();
}

// The wait starts before the request is sent. Nothing here turns down a second request, so callers
// have to ask IsRecruiting() first.
static void request(E_RecruitPayment payment, u8 count) {
    my<Player_HeroRecruit>()->_setRecruiting(true);
    g_ScreenMarks.heroMethod ? RequestCreateHeroEx(payment, count) : RequestCreateHero(payment, count);
}

void Player_HeroRecruit::CreateHeroByCredit(u8 count) {
    // Only a single draw can be free. It then asks for GetFreeHeroCount() heroes, 1 or 3, and
    // returns before any payment is recorded.
    if (count == 1 && s_recruit.isFree) return request(Recruit_Free, u8(GetFreeHeroCount()));
    // Tickets are used only if they cover the whole count; they are never mixed with credit.
    const bool hasTickets = CItemMgr::m_pThis->GetItemNumByID(ItemId_Lantern) >= GetHeroDrawTickets(count);
    request(hasTickets ? Recruit_ForTickets : Recruit_ForCredit, count);
    constexpr int NewHeroes = 1000;
    PayAlertFrame::StatisticPayCredit(NewHeroes, GetPrivilegeHeroDrawCash(count));
}

void Player_HeroRecruit::CreateHeroByHonor(u8 count) { request(Recruit_ForHonour, count); }
void Player_HeroRecruit::DrawHeroByAds() { request(Recruit_ForVideo, 1); }

// ---- answers

static void setFreeTime(i32 seconds) {
    // This also sets or clears the free flag, so it comes before the push settings are updated.
    my<Player_HeroRecruit>()->SetHeroRecruitFreeTime(seconds);
    PushConfig::UpdatePushConfigPush(Push_FreeRecruitment, false);
}

static void countDraw(u8 kind, u8 videoDraws) {
    if (kind == Recruited_ForHonour) ++s_recruit.honourDraws;
    if (kind != Recruited_ForVideo) return;
    constexpr int HeroVideos = 5;
    // The number of videos comes from the answer and replaces the local one.
    my<Player_HeroRecruit>()->setHeroAdsDrawNum(videoDraws);
    NC::Notify(Track::VideoStep, HeroVideos, std::string("reward"));
}

void Player_HeroRecruit::Server_RespCreateHero(MSG_RESP_CREATEHERO* message) {
    // The wait ends first, so that a refused answer also lets the player try again.
    _setRecruiting(false);
    // On a failure, or if HaveJoined() is true, nothing is counted, added or shown.
    if (message->result || HaveJoined(message->heroes())) return;
    if (message->kind == Recruited_Free) setFreeTime(message->freeTime);
    countDraw(message->kind, message->videoDraws);
    Recruits recruits;
    // Not a test for exactly ten: a free draw may bring 3 heroes and must still count as a small
    // one. So 1 and 3 give false, 10 gives true.
    recruits.isTen = message->count > 3;
    recruits.isForHonour = message->kind == Recruited_ForHonour;
    for (const MSG_RESP_HEROINFO_TEMPEX& hero : message->heroes()) {
        recruits.add(hero.baseId);
        my<Player_Hero>()->SetHeroListData(hero);
    }
    _reveal(recruits);
}

void Player_HeroRecruit::Server_RespCreateHeroEx(MSG_RESP_CREATEHEROEX* message) {
    enum { Success, BagIsFull = 2 };
    _setRecruiting(false);
    // The free time is taken over even when the result is a failure, for instance a full bag, so
    // this stands before the check of the result. The draw itself is counted only on success.
    if (message->kind == Recruited_Free) setFreeTime(message->freeTime);
    if (message->result == BagIsFull) SayCardsAreFull();
    if (message->result != Success) return;
    countDraw(message->kind, message->videoDraws);
    Recruits recruits;
    recruits.isTen = message->count > 3;
    recruits.isForHonour = message->kind == Recruited_ForHonour;
    // The heroes are cards here, so they are only gathered for the show; the player's list of
    // heroes isn't touched.
    for (const HeroCard& card : message->cards()) recruits.add(card.hero);
    _reveal(recruits);
}

void Player_HeroRecruit::_reveal(const Recruits& recruits, bool sounds) {
    // The player has begun a battle since the request.
    const bool fights = BattleMode::IsBattle(GameLogic::m_pThis->GetState());
    // An open hall shows the heroes in any case. Otherwise the exhibit window does, but not during
    // a battle, where it is left out. The altar and the sound follow either way.
    if (auto* hall = HeroRecruitFrame::m_pThis.Shown())
        hall->RespRecruitHero(recruits);
    else if (!fights)
        HeroRecruitExhibitFrame::m_pThis->RespRecruitHero(recruits);
    GetSelfScene()->UpdateHeroAltar();
    if (sounds) AudioManager::m_pThis->PlayEffect(HeroesArrive);
}

// ---- prices

int Player_HeroRecruit::GetPrivilegeHeroDrawCash(int count) {
    const int each = StaticDB::GetHeroSettings().NeedCash;
    // Only a draw of exactly ten gets this discount: for 9 heroes percentOff is 0.
    const int percentOff = count == 10 ? StaticDB::GetDrawSettingDiscount(0) : 0;
    const T_Privilege* privilege = my<Player_Privilege>()->ChkPrivilegeOpen(Privilege_HeroPrice)
                                       ? StaticDB::GetPrivilegeByID(Privileges_OfPrices, Privilege_HeroPrice)
                                       : nullptr;
    if (!privilege) return Prices::OfHeroes(each, count, percentOff);
    const std::optional<HeldPrivilege> held = my<Player_Privilege>()->GetPrivilegeInfo(Privilege_HeroPrice);
    // How many uses of the privilege are left: with an Effective of 5 and 2 used, 3. A privilege
    // that is open but has no held entry counts as unused.
    const int left = privilege->Effective - (held ? held->used : 0);
    return Prices::OfHeroes(each, count, percentOff, left, privilege->Parameter);
}

int Player_HeroRecruit::GetHeroDrawTickets(int count) {
    constexpr int ForTickets = 5;
    // The discount is passed on for each count, while the price in cash passes one only for ten.
    return Prices::OfHeroesInTickets(StaticDB::GetDrawSettings().NormalCost, count,
                                     StaticDB::GetDrawSettingDiscount(ForTickets));
}

// The table is asked for the draw to come: after 2 draws, for the third.
int Player_HeroRecruit::GetHeroDrawHonor() { return StaticDB::GetHeroDrawHonor(u8(s_recruit.honourDraws + 1)); }

// Not a silent test: it opens an alert if places are lacking. Both _isCan methods call it first,
// so they belong to a tap of the player and not to a regular update.
static bool hasPlaces(u32 count) {
    if (my<Player_Hero>()->GetEmptyHeroGridNum() >= count) return true;
    AlertFrame::m_pThis->Show(Alert_HeroesFull, true);
    return false;
}

bool Player_HeroRecruit::_isCanCreateHeroByCredit(u8 count) {
    // A lack of credit only gives false, without a message; the caller has to tell the player.
    return hasPlaces(count) && GetMainPlayer()->GetCredit() >= GetPrivilegeHeroDrawCash(count);
}

bool Player_HeroRecruit::_isCanCreateHeroByHonor(u8 count) {
    if (!hasPlaces(count)) return false;
    int price = 0;
    // Each draw has its own price, so they are added up: with 2 draws done and a count of 3, the
    // prices of draws 3, 4 and 5.
    for (int draw = 1; draw <= count; ++draw) price += StaticDB::GetHeroDrawHonor(u8(s_recruit.honourDraws + draw));
    // A single draw that is no longer available has the price -1. Without the first test, any
    // amount of honour would seem enough for it.
    return price >= 0 && GetMainPlayer()->GetHonorPoint() >= price;
}

// ---- what is left today

void Player_HeroRecruit::SetHeroRecruitFreeTime(i32 seconds) {
    s_recruit.freeTime = float(seconds);
    // 0 or less means free at once; a positive time takes the free draw away until the clock has
    // run down.
    SetIsHeroRecruitFree(seconds <= 0);
}

void Player_HeroRecruit::SetIsHeroRecruitFree(bool free) {
    constexpr int AHeroWaits = 38935;
    // The new value is stored and the old one compared. If nothing changed, the altar isn't
    // updated and no second push message goes out.
    if (std::exchange(s_recruit.isFree, free) == free) return;
    GetSelfScene()->UpdateHeroAltar();
    if (free) PushMessage(Push_FreeRecruitment, AHeroWaits, true);
}

float Player_HeroRecruit::GetHeroRecruitFreeTime() { return s_recruit.freeTime; }
bool Player_HeroRecruit::IsHeroRecruitFree() { return s_recruit.isFree; }
int Player_HeroRecruit::GetFreeHeroCount() { return Player_GameSystem::m_pThis->IsBattlePassVIP() ? 3 : 1; }
void Player_HeroRecruit::SetHeroRecruitHonorNum(i32 draws) { s_recruit.honourDraws = draws; }
int Player_HeroRecruit::GetHeroRecruitHonorNum() { return s_recruit.honourDraws; }

void Player_HeroRecruit::setHeroAdsDrawNum(int draws) {
    s_recruit.videoDraws = draws;
    GetSelfScene()->UpdateHeroAltar();
}

// All three must hold: the global switch, the check of the game's id, and a video count other than
// 0.
bool Player_HeroRecruit::IsAdsHeroNumFlag() { return g_bAdmobFlag && IsAdsGameIDFlag() && s_recruit.videoDraws; }

void Player_HeroRecruit::_heroRecruitTimeUpdate(float seconds) {
    CountDown(s_recruit.waiting, seconds);
    const bool isFree = CountDown(s_recruit.freeTime, seconds);
    if (isFree) SetIsHeroRecruitFree(true);
    // Both updates run before their results are combined. Called inside the condition below,
    // _updateInfinite() would be skipped on each tick on which an earlier part is true, and its
    // clock would fall behind.
    const bool poolEnded = my<Player_HeroPools>()->_updatePools(seconds);
    const bool offerEnded = my<Player_HeroInfinite>()->_updateInfinite(seconds);
    if (isFree || poolEnded || offerEnded) {
        GetSelfScene()->UpdateHeroAltar();
        NC::Notify(HeroPoolsChanged);
    }
}
