/*
 * Builds the player's heroes from server answers, counts the places for them, and runs death and
 * revival. A hero record passes through makeHero, fill and the mark and camp bonuses before enlist
 * puts the hero into the player's list; extended info only reaches heroes who are already listed.
 * Battle losses are collected first and applied by SettleBattleLosses. `_doDeadHero` then starts a
 * revival time, `_heroUpdate` counts it down, and `revive` ends it, also when the server says so.
 */
#include "Classes/Logic/Hero/Player_Hero.h"
#include "Classes/Logic/Battle/BattleLosses.h"
#include "Classes/Logic/BattlePass/Player_BattlePass.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_Building.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/City/GameObjectManager.h"
#include "Classes/Logic/Dispute/Player_PT.h"
#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Game/Reminder.h"
#include "Classes/Logic/Hero/CHeroTeamMgr.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/HeroEvents.h"
#include "Classes/Logic/Hero/Player_HeroFate.h"
#include "Classes/Logic/Hero/Player_HeroGrowth.h"
#include "Classes/Logic/Hero/Player_Pet.h"
#include "Classes/Logic/Hero/Player_SoulArms.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/Tools/FormatText.h"
#include "Classes/Logic/Tools/Rules.h"
#include "Classes/Logic/Tools/Tool_Hero.h"
#include "Classes/Logic/scene/ActionPlayer.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Logic/scene/SelfScene.h"
#include "Classes/Net/NetCenter/HeroHandler.h"
#include "Classes/UI/Arena/ArenaFrame.h"
#include "Classes/UI/Battle/InterludeFrame.h"
#include "Classes/UI/Common/GameFrame.h"
#include "Classes/UI/Common/MsgInfoFrame.h"
#include "Classes/UI/Coop/MultiBattleFrame.h"
#include "Classes/UI/Main/MainScreenEvents.h"
#include "localdata/UserLocalData.h"
#include "localdata/UserSettings.h"
#include "map/NormalMap.h"

template Player_Hero* my();

static struct {
    int altarPlaces = 0, boughtPlaces = 0;
    std::vector<u16> lostInBattle;  // heroes whose death is applied after the battle
} s_roster;

// Resets both place counts and also drops the battle losses that haven't been applied.
void Player_Hero::_resetHeroes() { s_roster = {}; }

// ---- heroes from the server

// A hero who is told again keeps the same object, because screens and battles may point to it.
static Hero* makeHero(u32 id, u16 baseId) {
    // A base id without a row is replaced by UnknownHero, so the hero still gets a base that later
    // steps can use.
    const u16 known = StaticDB::GetHeroInfo(baseId) ? baseId : UnknownHero;
    Hero* hero = GetMainPlayer()->GetHeroById(int(id));
    if (!hero) hero = GameObjectManager::m_pThis->Create<Hero>(known);
    if (!hero) return nullptr;
    // Set for reused objects too, because a hero who is told again may have a different base id.
    hero->SetBaseID(known);
    hero->id = id;
    hero->owner = GetUserId();
    return hero;
}

static void fill(Hero* hero, const MSG_RESP_HEROINFO_TEMPEX& record) {
    hero->SetExp(record.exp);
    hero->SetSkillExp(record.skillExp);
    hero->SetTalentID(record.talent);
    hero->talentId2 = record.talent2;
    hero->reviveTime = record.reviveTime;
    hero->topExp = record.topExp;
    hero->SetTopLevel(record.topLevel);
    hero->SetNobilityAttr(GetMainPlayer()->GetNobilityAttr().data());
}

static void addCampBonuses(Hero* hero) {
    my<Player_HeroCamps>()->_reflashHeroProtectorLvl(hero);
    my<Player_HeroCamps>()->_reflashHeroCampStar(hero);
}

// What all forms of a hero share.
static void addMarkBonuses(Hero* hero) {
    // Reads `info` without a check, so makeHero has to have set the base id first.
    const u16 mark = hero->info->Mark;
    hero->SetFateLvl(Player_HeroFate::m_pThis->GetHeroFateLv(mark));
    hero->SetArtifactData(GetMainPlayer()->GetArtifateDataByMark(mark));
    // Without known skin levels the hero keeps those it has.
    if (const auto* skins = GetMainPlayer()->GetHeroSkinLvlInfo(mark)) hero->SetHeroSkinLvlInfo(*skins);
}

static bool isLocked(int hero) {
    // Uses find so that asking doesn't create a cache entry; a user without one has no locked
    // heroes.
    const auto cache = g_mapUserCacheData.find(GetUserId());
    return cache != g_mapUserCacheData.end() && cache->second.lockedHeroes.contains(hero);
}

static void enlist(Hero* hero) {
    GetMainPlayer()->GetHeroList()[hero->id] = hero;
    // The check gets only the id, so the hero is put into the list before it runs.
    if (hero->info->Awake) Player_SoulArms::m_pThis->CheckEquipSoulArmsToNewAwakeHero(hero->id);
}

// If the city was shown before the hero was known, the hero's post still has to be filled.
static void goHome(Hero* hero) {
    if (hero->GetHeroSiteID() || hero->GetHeroTotemID()) return;  // the hero is already known, and has a post
    NormalMap* map = GetSelfScene() ? GetSelfScene()->GetMapLayer() : nullptr;
    // A post building holds its hero's id in `stored`. The post is bound only if the map already
    // has a node for the building; without a map nothing happens.
    for (auto [id, building] : GetMainPlayer()->GetBuildingList())
        if (map && building->IsHeroPost() && int(building->stored) == hero->id && map->GetNodeByData(building))
            GetMainPlayer()->_bindHeroBase(building, hero);
}

void Player_Hero::Server_RespHeroInfo(MSG_RESP_HEROINFOEX* message) {
    for (const MSG_RESP_HEROINFO_TEMPEX& record : message->heroes()) {
        Hero* hero = makeHero(record.id, record.baseId);
        // A hero that couldn't be created is skipped, and the remaining records are still handled.
        if (!hero) continue;
        fill(hero, record);
        addMarkBonuses(hero);  // bonuses that aren't known yet are added when they come
        addCampBonuses(hero);
        hero->locked = isLocked(hero->id);
        // Only the lowest bit matters: flags of 5 add the hero, flags of 4 don't.
        if (record.flags & 1) my<Player_PT>()->AddPTHero(hero->id);
        // The reminder has the same kind and id that `revive` passes to DeleteNotification, so an
        // early revival cancels it.
        RemindWhenOver(Notify_HeroRevived, hero->id, hero->reviveTime,
                       FormatText(GetTextInfo(31648), {GetTextInfo(hero->info->NameID)}));
        enlist(hero);
        goHome(hero);
    }
    // Many heroes come in several messages, so all heroes of the player are checked.
    my<Player_HeroGrowth>()->_setCanPromotion(std::ranges::any_of(
        GetMainPlayer()->GetHeroList(), [](const auto& entry) { return entry.second->IsCanPromotion(); }));
}

void Player_Hero::Server_RespExtendHeroinfo(MSG_RESP_EXTENDHEROINFOEX* message) {
    for (const ExtendHeroInfo& entry : message->heroes()) {
        Hero* hero = GetMainPlayer()->GetHeroById(entry.id);
        if (!hero) continue;
        hero->deadInBattle = entry.isSpent == 1;
        hero->teamSlot = entry.teamSlot;
        hero->SetPosyInfo(entry.inscriptionLevel, entry.runes.data());
    }
    // Team slots can be spread over several messages, so the teams are built only after the last
    // one.
    if (message->last == 1) CHeroTeamMgr::m_pThis->InitHeroTeam();
}

// Applies a single record outside the full list. Unlike Server_RespHeroInfo it sets no reminder,
// lock or post, and it enlists the hero only if the object is new.
void Player_Hero::SetHeroListData(const MSG_RESP_HEROINFO_TEMPEX& record) {
    Hero* hero = GetMainPlayer()->GetHeroById(record.id);
    const bool isNew = !hero;
    if (isNew) hero = makeHero(record.id, record.baseId);
    if (!hero) return;
    fill(hero, record);
    hero->deadInBattle = false;
    addMarkBonuses(hero);
    addCampBonuses(hero);
    if (isNew) enlist(hero);
}

static void giveHero(u32 id, u16 baseId, u16 talent) {
    Hero* hero = makeHero(id, baseId);
    if (!hero) return;
    // The message brings no experience, so the hero starts at zero.
    hero->SetExp(0);
    hero->SetTalentID(talent);
    addMarkBonuses(hero);
    addCampBonuses(hero);
    enlist(hero);
}

void Player_Hero::Server_RespTakeHero(MSG_RESP_TAKEHERO* message) {
    giveHero(message->hero, message->baseId, message->talent);
}

void Player_Hero::Server_RefreshGainVipAward(MSG_RESP_GAINVIPAWARD* message) {
    // giveHero would set the experience of a known hero back to zero, so a hero the player already
    // has is left alone.
    if (!GetMainPlayer()->GetHeroById(message->hero)) giveHero(message->hero, message->baseId, message->talent);
}

void Player::RemoveHeroByID(int id) {
    PlayerBase::RemovePreferenceHero(id);
    // Must come before the base class removes the hero, because GetHeroById has to find the
    // pointer that is erased here.
    std::erase(GetBattleHeroes(), GetHeroById(id));
    PlayerBase::RemoveHeroByID(id);
    MultiBattleFrame::m_pThis->RemoveMultiBattleHero(id);
    // Asks for an existing frame, so that removing a hero doesn't open the arena just to update
    // it.
    if (ArenaFrame* arena = ArenaFrame::m_pThis.existing()) arena->RemoveHero(id);
    if (id > 0) UserLocalData::s_pInstance->ForgetHero(id);
    NC::Notify(HeroChanged, true);
}

// ---- questions about the roster

bool Player_Hero::HasHeroByMark(int mark) {
    return std::ranges::any_of(GetMainPlayer()->GetHeroList(), [&](const auto& entry) {
        return entry.second->info && entry.second->info->Mark == mark;
    });
}

Hero* Player_Hero::GetFirstHero() {
    Hero* first = nullptr;
    // A hero replaces the current choice only if SortHero puts it first. An empty roster gives
    // null.
    for (auto [id, hero] : GetMainPlayer()->GetHeroList())
        if (!first || SortHero(hero, first)) first = hero;
    return first;
}

// Walks the whole roster, including the hero itself, and the first entry that decides ends the
// search. If a form with mark 12 already stands at the wanted kind of post, the answer is true
// only when `replacedMark` is 12. A hero who is at the other kind of post or in a tower is
// refused.
bool Player_Hero::IsCanFightHero(Hero* hero, HeroPost post, int replacedMark) {
    if (hero->info->UnFight) return false;
    for (auto [id, other] : GetMainPlayer()->GetHeroList()) {
        const int atPost = post == HeroPost_Base ? other->GetHeroSiteID() : other->GetHeroTotemID();
        const int atOtherPost = post == HeroPost_Base ? other->GetHeroTotemID() : other->GetHeroSiteID();
        // one form of a hero can only replace another form at that form's post
        if (other->info->Mark == hero->info->Mark && atPost) return replacedMark == other->info->Mark;
        if (other->id == hero->id && (atOtherPost || other->GetHeroTowerID())) return false;
    }
    return true;
}

// ---- capacity

u32 Player_Hero::GetHeroGridCount() { return s_roster.altarPlaces + s_roster.boughtPlaces; }

// With 20 places and 23 heroes the result is 0; a plain unsigned subtraction would wrap to a huge
// number.
u32 Player_Hero::GetEmptyHeroGridNum() {
    const u32 heroes = GetMainPlayer()->GetHeroList().size();
    return GetHeroGridCount() > heroes ? GetHeroGridCount() - heroes : 0;
}

// Returns only the altar's share; GetHeroGridCount gives the total with the bought places.
int Player_Hero::GetMaxHeroGridNum() { return s_roster.altarPlaces; }
void Player_Hero::SetMaxHeroNum(int places) { s_roster.altarPlaces = std::max(places, 0); }
// Goes through the setter, which stops at zero: 5 places changed by -8 leave 0.
void Player_Hero::ModifyMaxHeroNum(int delta) { SetMaxHeroNum(s_roster.altarPlaces + delta); }
int Player_Hero::GetUnlockedHeroGridNum() { return s_roster.boughtPlaces; }
void Player_Hero::SetUnlockedHeroGridNum(int places) { s_roster.boughtPlaces = std::max(places, 0); }
void Player_Hero::ModifyUnlockedHeroGridNum(int delta) { SetUnlockedHeroGridNum(s_roster.boughtPlaces + delta); }

void Player_Hero::Server_RespAddHeroGrid(MSG_RESP_ADDHEROGRID* message) {
    MsgInfoFrame::m_pThis->ShowMsg(FormatText(GetTextInfo(42006), {message->added}));
    // `unlocked` replaces the stored count, while `added` is only for the text, so a repeated
    // answer doesn't add places twice.
    SetUnlockedHeroGridNum(message->unlocked);
    NC::Notify(HeroListChanged);
}

// ---- death and revival

static INode* nodeInCity(Hero* hero) {
    NormalMap* map = GetSelfScene()->GetMapLayer();
    return map ? map->GetNodeByData(hero) : nullptr;
}

// Ends the revival time and cancels the reminder in any case. The result only tells whether the
// hero has a node in the city, which callers use to decide whether buttons need an update.
static bool revive(Hero* hero) {
    hero->reviveTime = 0;
    PlatformImpl::DeleteNotification(Notify_HeroRevived, hero->id);
    INode* node = nodeInCity(hero);
    if (node) GetSelfScene()->RemoveHpProgress(node);
    return node;
}

void Player_Hero::_heroUpdate(float seconds) {
    for (auto [id, hero] : GetMainPlayer()->GetHeroList()) {
        if (hero->reviveTime <= 0) continue;
        // A hero with 0.4 seconds left and a step of 0.5 is revived here, so the time doesn't drop
        // below zero.
        if (std::abs(seconds) >= hero->reviveTime) {
            revive(hero);
            if (GameFrame::m_pThis->IsRefreshTipBtnShow()) NC::Notify(BuildingButtonsChanged, false);
            continue;
        }
        hero->reviveTime -= seconds;
        // The bar moves by the same step as the timer, which keeps the two together.
        if (INode* node = nodeInCity(hero)) GetSelfScene()->ModifyHpProgress(node, seconds);
    }
    my<Player_HeroGrowth>()->_sendLevelCount();
}

void Player_Hero::_doDeadHero(int id) {
    // In this state, owners of the super battle pass don't lose heroes: no revival time is set.
    if (GameLogic::m_pThis->GetState() == State_AttackCity && Player_BattlePass::m_pThis->HasSuperBattlePass()) return;
    Hero* hero = GetMainPlayer()->GetHeroById(id);
    const Building* altar = GetMainPlayer()->GetBuildingByType(Building_HeroAltar);
    if (!hero || !altar || !altar->levelInfo) return;

    // The table value is multiplied by the level: if it gives 30 at level 10, the full time is
    // 300.
    const int full = StaticDB::GetHeroRevive(hero->level) * hero->level;
    const auto* bonus = Player_Pet::m_pThis->GetCurPetAddLvl(PetAdd_ReviveTime);
    const float time = Rules::RevivalSeconds(full, altar->levelInfo->Resurrection, bonus ? bonus->Number1 : 0);
    // Set before the node is looked up, so a hero who isn't shown in the city still has to wait.
    hero->reviveTime = time;

    INode* node = nodeInCity(hero);
    if (!node) return;
    // The old bar goes first, so that a hero who dies again doesn't show two.
    GetSelfScene()->RemoveHpProgress(node);
    // The bar starts with the saved time already passed: for a full time of 300 and a real one of
    // 240 it begins at 60 and has 240 left.
    GetSelfScene()->CreateHpProgress(node, float(full), float(full) - time);
    const Building* post = GetMainPlayer()->GetBuilding(hero->GetHeroSiteID());
    // Only a hero with a site is moved, to the cell of that building.
    if (!post) return;
    const engine::Point at = GetSelfScene()->GetMapLayer()->GetMapPositionByCell(0, post->x, post->y, false);
    ActionPlayer::GetInstance()->SetNodePosiont(node, at.x, at.y, 0);
}

// Only notes the loss; the hero's revival time doesn't change until the battle is settled.
void Player_Hero::_recordBattleLostHero(u16 id) { s_roster.lostInBattle.push_back(id); }

const std::vector<u16>& GetHeroesLostInBattle() { return s_roster.lostInBattle; }
void ForgetBattleLosses() {
    s_roster.lostInBattle.clear();
    my<Player_LostSoldiers>()->ClearLostSoldier();
}

// Deaths take effect only after a win. After a defeat the recorded losses are handed to the revive
// methods instead.
void SettleBattleLosses(bool hasWon) {
    if (hasWon) {
        my<Player_Hero>()->DeadBattleRecordLostHero();
        my<Player_LostSoldiers>()->DeadBattleRecordLostSoldier();
    } else {
        my<Player_Hero>()->ReviveBattleRecordLostHero();
        my<Player_LostSoldiers>()->ReviveBattleRecordLostSoldier();
    }
}

void Player_Hero::DeadBattleRecordLostHero() {
    // Leaves the list filled, so GetHeroesLostInBattle still works afterwards; ForgetBattleLosses
    // empties it.
    for (u16 id : s_roster.lostInBattle) _doDeadHero(id);
}

u32 Player_Hero::GetHeroDeathNum() {
    return std::ranges::count_if(GetMainPlayer()->GetHeroList(), [](const auto& entry) {
        // Dead heroes without a site aren't counted.
        return entry.second->GetHeroSiteID() && entry.second->reviveTime > 0;
    });
}

void Player_Hero::Server_RespReviveHero(MSG_RESP_RELIVEHERO* message) {
    Hero* hero = GetMainPlayer()->GetHeroById(message->hero);
    // `revive` has effects of its own, so it comes last and runs only for a hero who is waiting
    // for revival.
    if (hero && hero->reviveTime != 0 && revive(hero)) NC::Notify(BuildingButtonsChanged, false);
}

void Player_Hero::Server_RespHeroAutoRevive(MSG_RESP_HERO_AUTORELIVE* message) {
    if (message->result == 1) {  // in that case no answer to the attack comes
        my<Player_Attack>()->SetAttackMode(Pending_None);
        InterludeFrame::m_pThis->PlayEnd(0.3f);
    }
    // Heroes are revived only for result 0; result 1 has already ended the pending attack above.
    if (message->result != 0) return;
    for (u16 id : message->heroes())
        if (Hero* hero = GetMainPlayer()->GetHeroById(id); hero && hero->reviveTime != 0) revive(hero);
    // One notice after the loop covers all revived heroes. CheckBattle follows, so it runs when
    // their revival times are already zero.
    NC::Notify(BuildingButtonsChanged, false);
    my<Player_Battle>()->CheckBattle();
}
