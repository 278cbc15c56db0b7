// Bosses: heroes that stand on the battlefield alone, each at a post that nobody sees.
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_ConsortiaBoss.h"
#include "Classes/Logic/Battle/DungePlayer.h"
#include "Classes/Logic/Battle/OpposingSide.h"
#include "Classes/Logic/Battle/Player_Battle.h"
#include "Classes/Logic/Battle/SceneBattleInterface.h"
#include "Classes/Logic/City/GameAIManager.h"
#include "Classes/Logic/City/GameObjectManager.h"
#include "Classes/Logic/Game/GameStateMgr.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/scene/BaseScene.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Net/NetCenter/CampBossHandler.h"
#include "map/NormalMap.h"

static Hero* createBoss(const GuildBossHero& entry) {
    auto* hero = GameObjectManager::m_pThis->Create<Hero>(entry.baseId);
    if (!hero) return nullptr;
    hero->id = entry.id;
    hero->level = entry.level;
    hero->SetTalentID(entry.talent);
    hero->SetSkillLvl(entry.skillLevel);
    const std::array<u16, 2> carved = entry.runes;
    const std::array<u16, 4> runes{carved[0], carved[1]};
    hero->SetPosyInfo(0, runes.data());
    const std::array<u32, 7> values = entry.soulArmsValues;
    hero->SetSoulArmsWithData(entry.soulArms, values.data());
    hero->SetProtectorLv(entry.protectorLevel);
    hero->SetCampStarLv(entry.campStarLevel);
    return hero;
}

bool DungePlayer::_placeBoss(const GuildBossHero& entry) {
    constexpr u8 Post = 15, Level = 5, Boss = 1;
    Hero* hero = GetHeroById(entry.id) ? nullptr : createBoss(entry);
    if (!hero) return false;
    GetHeroList()[entry.id] = hero;
    const u16 x = u16(entry.x), y = u16(entry.y);
    Building* post = PlaceBuilding(this, Post, entry.id, Level, x, y, float(entry.id));
    if (!post) return false;
    if (INode* node = GetScene()->GetMapLayer()->GetNodeByData(post)) node->setVisible(false);
    const EctypeBuilding data{0, entry.id, x, y, Level - 1, Post};
    if (CBaseBuilding* site = SceneBattleProcessor::Instance()->PushDefenderBuilding(&data, post))
        site->isShown = false;
    CBaseSoldier* boss = SceneBattleInterface::Instance()->PushDefenderHero(hero, entry.id);
    if (!boss) return false;
    boss->SetMaxHP_A(entry.maxHP);
    boss->SetCurrHP(entry.hp);
    boss->bossClass = Boss;
    SetBossHP(entry.id, entry.hp);
    return true;
}

void DungePlayer::Server_RespEnterConsortiaBoss(MSG_RESP_GUILD_BOSS_BATTLE* message) {
    constexpr int Battleground = 5;
    const T_ConsortiaBoss* info = StaticDB::GetConsortiaBossInfoById(message->boss);
    if (!info) return;
    LeaveOpponent(this);
    SceneManager::GetInstance()->InitBattleScene(Battleground);
    SceneBattleProcessor::Instance()->InitRegionInfo(Battleground);
    SceneBattleInterface* battles = SceneBattleInterface::Instance();
    battles->ReSetTeamId(0);
    for (const GuildBossHero& boss : message->heroes())
        if (!_placeBoss(boss)) return;
    SetName(GetTextInfo(info->Name));
    SetUserId(info->Id);
    battles->PushProtector(Camp_Attacker, ::GetUserId(), my<Player_Battle>()->GetBattleHeroes());
    battles->SetDefenderBattlePower(0, 10000);
    GameStateMgr::m_pThis->PushGameState(State_AllianceBoss);
    GameAIManager::Instance()->setCurrHome(this);
}
