/*
 * Keeps a protector level and a set of stars for each of the five camps in one array, and copies
 * them into the player's heroes. The server's answers write the array first and then call the
 * _reflash methods, which read it back through find(), so these two steps can't change places.
 * _resetHeroCamps zeroes the array alone and leaves the heroes as they are.
 */
#include "Classes/Logic/Hero/Player_HeroCamps.h"

#include "Classes/DBC/StaticDB_Camp.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/Player_Power.h"
#include "Classes/Net/NetCenter/ProtectorHandler.h"
#include "Classes/UI/HeroCamp/HeroCampFrame.h"
#include "battle/SceneBattleSwitcher.h"

template Player_HeroCamps* my();

constexpr u8 AllCamps = 0, Camps = 5;

struct Camp {
    u16 protector = 0;
    CampStars stars{};
};
static std::array<Camp, Camps> s_camps;

// Camps count from 1 and the array from 0: camp 5 is s_camps[4], while 0 and 6 give null.
static Camp* find(int camp) { return camp >= 1 && camp <= Camps ? &s_camps[camp - 1] : nullptr; }

void Player_HeroCamps::_resetHeroCamps() { s_camps = {}; }

u16 Player_HeroCamps::GetProtectorLvl(u8 camp) {
    const Camp* found = find(camp);
    return found ? found->protector : 0;
}

const CampStars* Player_HeroCamps::GetCampStarInfo(u8 camp) {
    const Camp* found = find(camp);
    return found ? &found->stars : nullptr;
}

bool Player_HeroCamps::IsHeroCampOpen() { return Player_Power::m_pThis->IsFeatureOpen(Feature_HeroCamp); }

// ---- heroes

void Player_HeroCamps::_reflashHeroProtectorLvl(Hero* hero) {
    // Pets keep the level they have; the stars below make no such exception.
    if (const Camp* camp = hero->info && !hero->isPet ? find(hero->info->Race) : nullptr)
        hero->SetProtectorLv(u8(camp->protector));
}

void Player_HeroCamps::_reflashHeroCampStar(Hero* hero) {
    if (const Camp* camp = hero->info ? find(hero->info->Race) : nullptr)
        hero->SetCampStarLv(camp->stars.level, camp->stars.lit.data());
}

template <class F>
static void forHeroes(u8 camp, F refresh) {
    // With AllCamps, heroes without info get through as well, so each refresh method has to check
    // hero->info itself.
    for (const auto& [id, hero] : GetMainPlayer()->GetHeroList())
        if (camp == AllCamps || (hero->info && hero->info->Race == camp)) refresh(hero);
}

void Player_HeroCamps::_reflashProtectorLvl(u8 camp) {
    forHeroes(camp, [this](Hero* hero) { _reflashHeroProtectorLvl(hero); });
}

void Player_HeroCamps::_reflashCampStar(u8 camp) {
    forHeroes(camp, [this](Hero* hero) { _reflashHeroCampStar(hero); });
}

// ---- answers

// After a protector has reached the highest level, the guide shows the stars.
static bool guideToStars(int camp) {
    const T_HeroCamp* info = StaticDB::GetHeroCampInfo(u16(camp));
    // The number of rows is the highest level: with 10 rows, a protector at 9 returns false and
    // one at 10 queues the guide.
    if (!info || find(camp)->protector < info->levels.size()) return false;
    StepManager::m_pThis->PushGuideDelayCheck(Guide_CampStar);
    return true;
}

void Player_HeroCamps::Server_RespProtectorsInfo(MSG_RESP_PROTECTORS_INFO* message) {
    for (int i = 0; i < Camps; ++i) s_camps[i] = {message->protectors[i], message->stars[i]};
    _reflashProtectorLvl(AllCamps);
    _reflashCampStar(AllCamps);
    // The condition does the work: the loop ends at the first camp whose protector is at the top,
    // so one answer queues at most one guide check.
    for (int camp = 1; camp <= Camps && !guideToStars(camp); ++camp) {
    }
    SceneBattleSwitcher::Instance()->SetProtectorAvailability(message->unavailable);
}

void Player_HeroCamps::Server_RespProtectorActivate(MSG_RESP_PROTECTOR_ACTIVATE* message) {
    if (message->result) return;
    for (Camp& camp : s_camps) camp.protector = 1;
    _reflashProtectorLvl(AllCamps);
    HeroCampFrame::m_pThis->Refresh();
}

void Player_HeroCamps::Server_RespProtectorUpgrade(MSG_RESP_PROTECTOR_UPGRADE* message) {
    // A failed answer or an unknown camp leaves the levels alone, but the window below gets the
    // message in any case.
    if (Camp* camp = message->result ? nullptr : find(message->camp)) {
        ++camp->protector;
        _reflashProtectorLvl(message->camp);
        guideToStars(message->camp);
    }
    HeroCampFrame::m_pThis->Server_RespProtectorUpgrade(message);
}

void Player_HeroCamps::Server_RespCampStarActivate(MSG_RESP_CAMP_STAR_ACTIVATE* message) {
    constexpr int None = -1;
    Camp* camp = message->result ? nullptr : find(message->camp);
    if (!camp) return;
    // The old stars are kept aside, because what is new shows only in comparison with them.
    const CampStars before = std::exchange(camp->stars, message->stars);
    const bool hasRisen = before.level != camp->stars.level;
    int lit = None;
    // Finds the star that this answer lit: from 1, 0 to 1, 1 gives index 1. If several are new,
    // the last one counts. After a rise in level the lights aren't compared, and lit stays at
    // None.
    for (int i = 0; i < int(before.lit.size()); ++i)
        if (!hasRisen && camp->stars.lit[i] == 1 && before.lit[i] != 1) lit = i;
    _reflashCampStar(message->camp);
    HeroCampFrame::m_pThis->CampStarActivate(message->camp, lit, hasRisen);
}
