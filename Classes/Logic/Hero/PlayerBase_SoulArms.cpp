/*
 * Stores the soul arms and counters that the server sends, and keeps the heroes' pointers to them
 * in step. Both answers copy the counters, pass records to `_keep` and then announce the changed
 * points. `_keep` writes a record into the map and gives its address to fitting awake heroes, so
 * heroes share the stored record instead of owning copies.
 */
#include "Classes/Logic/Hero/PlayerBase_SoulArms.h"

#include <span>

#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_SoulArms.h"
#include "Classes/DBC/Table.h"
#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/Player_SoulArms.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Player/PlayerResources.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Logic/scene/SelfScene.h"
#include "Classes/Net/NetCenter/SoulArmsHandler.h"

constexpr E_PlayerResType Points{11};

static const PlayerResources s_resources({{.type = u16(Points),
                                           .held = [] { return i64(GetMainPlayer()->GetSoulArmsPoints()); },
                                           .full = PlayerResource::Other,
                                           .room = PlayerResource::Other,
                                           .pay = PlayerResource::Other}});

const SoulArmsInfoNode* PlayerBase_SoulArms::GetSoulArm(u16 id) const { return Find(m_soulArms, id); }

void PlayerBase_SoulArms::_initSoulArms() {
    m_counters = {};
    m_soulArms.clear();
}

// Caches the answer for HasSoulArmsReward, so it has to run again whenever a status may have
// changed. The tip is updated only while there is a city scene.
void PlayerBase_SoulArms::InitIsNoGetSoulArms() {
    m_canActivate = std::ranges::any_of(StaticDB::GetSoulArmsBaseInfos(), [](const auto& entry) {
        return Player_SoulArms::m_pThis->GetSoulArmsStatus(&entry.second) == SoulArms_CanActivate;
    });
    if (SelfScene* city = GetSelfScene()) city->UpdateSoulArmsTip();
}

// ---- who carries soul arms

static bool serves(const SoulArmsInfoNode& arms, const Hero& hero) {
    const std::array<u16, 5> marks = arms.marks;
    // The count comes with the record and is capped by the array: 7 still reads five marks, while
    // 2 ignores the last three.
    const size_t count = std::min<size_t>(arms.markCount, marks.size());
    return hero.info && std::ranges::count(std::span(marks).first(count), hero.info->Mark);
}

void PlayerBase_SoulArms::_bindSoulArmsToHero(const SoulArmsInfoNode* arms) {
    for (const auto& [id, hero] : static_cast<PlayerBase&>(*this).GetHeroList())
        if (arms && serves(*arms, *hero) && hero->info->Awake) hero->SetSoulArms(arms);
}

void PlayerBase_SoulArms::_unbindSoulArmsToHero(const SoulArmsInfoNode* arms) {
    // Compares addresses, not ids. That works because a map entry stays at its address while other
    // entries are added.
    for (const auto& [id, hero] : static_cast<PlayerBase&>(*this).GetHeroList())
        if (arms && hero->soulArms == arms) hero->SetSoulArms(nullptr);
}

void PlayerBase_SoulArms::_keep(const SoulArmsInfoNode& arms) {
    const u16 id = arms.id;
    _bindSoulArmsToHero(&(m_soulArms[id] = arms));
}

// ---- answers

void PlayerBase_SoulArms::Server_RespSoulArmsInfo(MSG_RESP_SOULARMS_INFO* message) {
    m_counters = {message->points, message->drawnSkill, message->drawnFor, message->gains};
    for (const SoulArmsInfoNode& arms : message->arms()) _keep(arms);
    NC::Notify(ResourceChanged, Points);
}

void PlayerBase_SoulArms::Server_RespUpdateSoulArmsInfo(MSG_UPDATE_SOULARMS_INFO* message) {
    // Other kinds update the counters only and leave the stored soul arms alone.
    constexpr u8 ChangesArms[] = {1, 3, 4};
    m_counters = {message->points, message->drawnSkill, message->drawnFor, message->gains};
    if (std::ranges::count(ChangesArms, message->kind)) {
        const SoulArmsInfoNode arms = message->arms;
        // Heroes let go before the record is overwritten, because its marks may differ: a hero
        // whose mark is no longer listed would otherwise keep the pointer.
        _unbindSoulArmsToHero(GetSoulArm(arms.id));
        _keep(arms);
    }
    NC::Notify(ResourceChanged, Points);
}
