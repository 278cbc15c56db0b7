/*
 * Applies the server's answers about levels, stars, awakening, skills and top levels to the
 * player's heroes. The usual path is to find the hero by id, write the new values, bind its tower
 * or artifact again, work out the promotion sign and notify the hero screens. The static s_growth
 * carries what outlives one answer: the sign, the exp gained in a defence battle, the towers still
 * to refresh and the level counts. Battle awards only mark towers there, and ReflashHeroTower
 * refreshes them later.
 */
#include "Classes/Logic/Hero/Player_HeroGrowth.h"

#include <ctime>

#include "Classes/DBC/StaticDB_Artifact.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_TopLevel.h"
#include "Classes/Logic/Dispute/Player_PT.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Hero/CHeroTeamMgr.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/HeroEffect.h"
#include "Classes/Logic/Hero/HeroEvents.h"
#include "Classes/Logic/Hero/HeroQuality.h"
#include "Classes/Logic/Hero/Player_SoulArms.h"
#include "Classes/Logic/HolyFire/Player_HolyFire.h"
#include "Classes/Logic/InfinityRealm/Player_InfinityRealm.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/Tools/FormatText.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Logic/scene/SelfScene.h"
#include "Classes/Net/NetCenter/HeroHandler.h"
#include "Classes/UI/Battle/BattleReportFrame.h"
#include "Classes/UI/CityDefence/DefensiveBattleReportFrame.h"
#include "Classes/UI/Hero/HeroPromotionFrame.h"
#include "Classes/UI/Hero/HeroUpgradeFrame.h"
#include "localdata/UserSettings.h"
#include "platform/Track.h"

template Player_HeroGrowth* my();

static struct {
    bool canPromote = false;        // true: some hero can be promoted; the Hall of Names shows it
    std::map<i32, i32> defenceExp;  // exp that heroes have gained in the present defence battle
    std::set<u32> staleTowers;      // towers whose heroes gained exp while the player watched a battle
    std::map<int, int> levels;      // heroes by level, to be sent
    // Set by the first call of _countLevels, even if that call counts nothing, and cleared only by
    // _resetGrowth.
    bool levelsCounted = false;
} s_growth;

void Player_HeroGrowth::_resetGrowth() {
    const bool canPromote = s_growth.canPromote;
    s_growth = {};
    s_growth.canPromote = canPromote;  // keeps the sign at the Hall of Names until the next heroes come
}

static void refreshTower(int tower) {
    // Tower 0 means that the hero stands in no tower, so callers can pass the hero's tower id
    // without checking it.
    Building* building = tower ? GetMainPlayer()->GetBuilding(tower) : nullptr;
    if (!building) return;
    my<Player_HeroPosts>()->_reFlashBuildingBindHeros(building);
    GetMainPlayer()->_reFlashBuildingBindHerosNode(building);
}

// Call after a change of the hero's form.
static void bindArtifact(const Hero* hero) {
    const auto& needs = StaticDB::GetArtifactRules(Artifact_Purple);
    const T_HeroInfo& info = *hero->info;
    // Awake and Star are minimums, but the quality must be exactly purple: a hero of another
    // quality binds nothing here, however many stars it has.
    if (info.Awake >= needs.Awake && info.Star >= needs.Star && info.Quality == Quality_Purple)
        GetMainPlayer()->BindArtifactToHero(GetMainPlayer()->GetArtifateDataByMark(info.Mark));
}

static void rebindToPost(Hero* hero) {
    // A hero can have a tower, a post, both or neither; an id of 0 skips that part.
    refreshTower(hero->GetHeroTowerID());
    if (const int post = hero->GetHeroSiteID())
        GetMainPlayer()->_bindHeroBase(GetMainPlayer()->GetBuilding(post), hero);
}

// Removes the consumed heroes, but never the promoted hero, whatever the server says.
template <class Ids>
static void consume(const Ids& heroes, const Hero* risen) {
    // Without a risen hero every listed id is removed. The cast lets ids of another integer type
    // be compared with the hero's int id.
    for (auto id : heroes)
        if (!risen || risen->id != static_cast<int>(id)) GetMainPlayer()->RemoveHeroByID(id);
}

// ---- answers to requests

void Player_HeroGrowth::Server_RespUpgradeHero(MSG_RESP_UPGRADEHERO* message) {
    Hero* hero = GetMainPlayer()->GetHeroById(message->hero);
    // The pointer stays usable after this call because consume skips the hero's own id. If the
    // hero isn't found, the consumed ones are still removed.
    consume(message->consumed(), hero);
    if (hero) {
        // Read before the setters run, so that the tower is refreshed below only when the skill
        // level really differs.
        const int skillLevel = hero->skillLevel;
        hero->SetBaseID(message->baseId);
        hero->SetExp(message->exp);
        hero->SetSkillExp(message->skillExp);
        hero->topExp = message->topExp;
        hero->SetTopLevel(message->topLevel);
        hero->SetNobilityAttr(GetMainPlayer()->GetNobilityAttr().data());
        if (hero->skillLevel != skillLevel) refreshTower(hero->GetHeroTowerID());
        // Other skill exp values skip the message and HeroChanged; the promotion check and the
        // skill effect below follow in either case.
        if (message->skillExp == 0) {
            ShowMsg(2525);
            NC::Notify(HeroChanged, false);
        }
    }
    _reFlashCanPromotion();
    TellHeroEffect(Effect_Skill);
}

void Player_HeroGrowth::Server_RespUpgradeHeroStar(MSG_RESP_UPGRADEHEROSTAR* message) {
    Hero* hero = GetMainPlayer()->GetHeroById(message->hero);
    if (hero) {
        hero->SetBaseID(message->baseId);
        hero->SetExp(hero->exp);  // exp that battles gave beyond the star's highest level now counts
        refreshTower(hero->GetHeroTowerID());
    }
    consume(message->consumed(), hero);
    if (auto* frame = HeroPromotionFrame::m_pThis.Shown()) frame->RespUpgradeHeroStar(message);
    if (hero) bindArtifact(hero);
    _reFlashCanPromotion();
    NC::Notify(HeroChanged, true);
    NC::Notify(HeroAnswered);
}

void Player_HeroGrowth::Server_RespHeroAwake(MSG_RESP_HERO_AWAKE* message) {
    Hero* hero = GetMainPlayer()->GetHeroById(message->hero);
    // Fills the hero's page again, without a celebration.
    if (message->result || !hero) return NC::Notify(HeroAnswered);
    ShowMsg(34554);
    // The next form comes from the local table, looked up by the present base id, not from the
    // message. Without a table row the hero keeps its form, but exp still drops to 0 and the other
    // steps still run.
    if (const auto* awake = StaticDB::GetHeroAwarkInfo(hero->baseId)) hero->SetBaseID(awake->NextId);
    hero->SetExp(0);
    consume(message->consumed(), hero);
    // Comes after the new form and exp are set, so that the tower and the post are bound to the
    // hero as it is now.
    rebindToPost(hero);
    _reFlashCanPromotion();
    Player_SoulArms::m_pThis->CheckEquipSoulArmsToNewAwakeHero(hero->id);
    bindArtifact(hero);
    NC::Notify(HeroChanged, true);
    TellHeroEffect(Effect_Awake);
    GetMainPlayer()->InitIsNoGetSoulArms();
}

void Player_HeroGrowth::Server_RespAutoHeroUpgrade(MSG_RESP_AUTOHEROUPGRADE* message) {
    // Several codes share a text, such as 2 and 8; code 5 has no entry.
    ToastFor(message->result,
             {{0, 34331}, {1, 1508}, {2, 2480}, {3, 160422}, {4, 34521}, {6, 2481}, {7, 2030}, {8, 2480}, {9, 1508}});
    // The hero is looked up only on success, so the one null check below covers both a refusal and
    // an unknown hero.
    Hero* hero = message->result == 0 ? GetMainPlayer()->GetHeroById(message->hero) : nullptr;
    if (!hero) return;
    hero->SetBaseID(message->baseId);
    hero->SetExp(message->exp);
    rebindToPost(hero);
    _reFlashCanPromotion();
    bindArtifact(hero);
    NC::Notify(HeroChanged, true);
    TellHeroEffect(Effect_Level);
}

static bool upgradesByItself() {
    // A closed upgrade frame counts as no automatic upgrade, so refusals are then shown as usual.
    const auto* frame = HeroUpgradeFrame::m_pThis.Shown();
    return frame && frame->IsAutoUpgradeEnabled();
}

// After a refusal the automatic upgrade stops, and the hero's page can ask again.
static void stopRising() {
    if (auto* frame = HeroUpgradeFrame::m_pThis.Shown()) frame->SetAutoUpgradeEnabled(false);
    NC::Notify(HeroAnswered);
}

static void raiseTopLevel(const MSG_RESP_HEROTOPLV_UPGRADE* message) {
    // An unknown hero changes no data, but the notification and the effect below still go out.
    if (Hero* hero = GetMainPlayer()->GetHeroById(message->hero)) {
        hero->topExp = message->topExp;
        hero->SetTopLevel(message->topLevel);
    }
    NC::Notify(HeroChanged, true);
    TellHeroEffect(Effect_TopLevel);
}

void Player_HeroGrowth::Server_RespHeroTopLvUpgrade(MSG_RESP_HEROTOPLV_UPGRADE* message) {
    constexpr int LevelsOfAStar = 6;
    // Picks the text for a completed star. Top level 12 gives 12 % 6 = 0 and so text 34331, while
    // 13 gives 2037. Level 0 is ruled out first, since 0 % 6 is 0 too.
    const bool starReached = message->topLevel && message->topLevel % LevelsOfAStar == 0;
    // Refusal 2 stays silent while the automatic upgrade runs. This test must come before
    // stopRising, which switches off the very setting that upgradesByItself reads.
    if (message->result != 2 || !upgradesByItself())
        ToastFor(message->result, {{0, starReached ? 34331 : 2037}, {1, 2031}, {2, 2030}, {3, 2029}});
    message->result ? stopRising() : raiseTopLevel(message);
    // Runs after a refusal too, whereas the automatic variant below returns before its guide
    // check.
    StepManager::m_pThis->checkStep(true);
}

void Player_HeroGrowth::Server_RespHeroTopLvAutoUpgrade(MSG_RESP_HEROTOPLV_UPGRADE* message) {
    // Here code 5 is the silent refusal, and again the test has to precede stopRising.
    if (message->result != 5 || !upgradesByItself())
        ToastFor(message->result,
                 {{0, 2037}, {1, 2031}, {2, 2031}, {3, 2031}, {5, 2030}, {6, 2031}, {7, 2031}, {8, 2029}});
    if (message->result) return stopRising();
    raiseTopLevel(message);
    StepManager::m_pThis->checkStep(true);
}

// ---- exp from other sources

static bool hasRisen(const Hero& hero, int levelBefore, u32 kind) {
    constexpr u32 TopExp = 10;
    if (hero.level != levelBefore) return true;
    // For kind 10 a hero also counts as risen when its top exp equals the need of the next top
    // level. At top level 4 the row for 5 is read: if it needs 300, top exp 300 gives true.
    // Without a next row the answer is false.
    const TopLevelInfo* next = kind == TopExp ? StaticDB::GetTopLevelInfoByLvl(hero.topLevel + 1) : nullptr;
    return next && static_cast<i32>(next->NeedExp) == hero.topExp;
}

void Player_HeroGrowth::UpgradeHeroExp(const MSG_RESP_UPGRADE_HEROEXP* message) {
    Hero* hero = message ? GetMainPlayer()->GetHeroById(message->hero) : nullptr;
    if (!hero) return;
    // Must be read before SetExp, because hasRisen compares it with the level afterwards.
    const int level = hero->level;
    hero->SetExp(message->exp);
    hero->topExp = message->topExp;
    refreshTower(hero->GetHeroTowerID());
    _reFlashCanPromotion();
    _countLevels();
    // Sends either the level effect or HeroAnswered, never both; HeroChanged follows in each case.
    if (hasRisen(*hero, level, message->kind))
        TellHeroEffect(Effect_Level);
    else
        NC::Notify(HeroAnswered);
    NC::Notify(HeroChanged, true);
}

void Player_HeroGrowth::UpgradeHeroSkillExp(const MSG_RESP_UPGRADE_HEROSKILLEXP* message) {
    if (Hero* hero = GetMainPlayer()->GetHeroById(message->hero)) {
        const int level = hero->skillLevel;
        hero->SetSkillExp(message->exp);
        // The effect and the tower refresh need a changed skill level, but the two notifications
        // below go out even for an unknown hero.
        if (hero->skillLevel != level) {
            TellHeroEffect(Effect_Skill);
            refreshTower(hero->GetHeroTowerID());
        }
    }
    NC::Notify(HeroAnswered);
    NC::Notify(HeroChanged, true);
}

void Player_HeroGrowth::Server_RespMosterAwardHeroExp(MSG_RESP_MOSTERAWARDHEROEXP* message) {
    for (const HeroExpAward& award : message->awards()) {
        Hero* hero = GetMainPlayer()->GetHeroById(award.hero);
        if (!hero) continue;
        // Awards carry new totals, so the gain is the difference from the old values and must be
        // taken before the setters below. From exp 100 and top exp 50 to 160 and 80 it is 60 + 30
        // = 90. A top exp of 0 in the award adds nothing instead of subtracting the old one. The
        // 64-bit sums can't overflow.
        const i64 gain = i64{award.exp} - hero->exp + (award.topExp ? i64{award.topExp} - hero->topExp : 0);
        i32& gained = s_growth.defenceExp[award.hero];
        // The running sum starts at 0 for a new hero and is held between 0 and INT32_MAX: 90 with
        // a gain of -200 becomes 0.
        gained = i32(std::clamp<i64>(gained + gain, 0, INT32_MAX));
        hero->SetExp(award.exp);
        hero->topExp = award.topExp;
        // A set holds each tower once, however many of its heroes gained exp or messages arrived,
        // so each is refreshed once.
        if (const int tower = hero->GetHeroTowerID()) s_growth.staleTowers.insert(tower);
    }
    // Passes the sums of the battle so far, not just this message's gains.
    DefensiveBattleReportFrame::m_pThis->SetHeroAddExpMap(s_growth.defenceExp);
    _reFlashCanPromotion();
    _countLevels();
}

void Player_HeroGrowth::ClearDefensiveHeroAddExpMap() {
    // Both report frames hold exp maps of their own, so they are cleared along with this one. The
    // stale towers stay until ReflashHeroTower.
    s_growth.defenceExp.clear();
    BattleReportFrame::m_pThis->ClearHeroAddExpMap();
    DefensiveBattleReportFrame::m_pThis->ClearHeroAddExpMap();
}

void Player_HeroGrowth::ReflashHeroTower() {
    // Empties the set before the first refresh, so a tower marked during the loop is kept for the
    // next call.
    for (u32 tower : std::exchange(s_growth.staleTowers, {})) refreshTower(tower);
}

// ---- what the player can do next

template <class Test>
static bool anyHero(Test test) {
    // The test is a pointer to a member function of Hero, called on each hero until one returns
    // true; an empty list gives false.
    return std::ranges::any_of(GetMainPlayer()->GetHeroList(),
                               [&](const auto& entry) { return (entry.second->*test)(); });
}

void Player_HeroGrowth::_setCanPromotion(bool can) {
    // An unchanged value stops here, so frequent rechecks don't update the altar each time.
    if (can == s_growth.canPromote) return;
    s_growth.canPromote = can;
    GetSelfScene()->UpdateHeroAltar();
}

bool Player_HeroGrowth::GetCanPromotion() { return s_growth.canPromote; }

void Player_HeroGrowth::_reFlashCanPromotion() {
    _setCanPromotion(anyHero(&Hero::IsCanPromotion));
    StepManager* guide = StepManager::m_pThis;
    // Queued again on each recheck while some hero can reach a top level and the guide isn't
    // finished.
    if (IsHeroCanPeakLevel() && !guide->IsGuideFinish(Guide_HeroTopLevel))
        guide->PushGuideDelayCheck(Guide_HeroTopLevel);
}

bool Player_HeroGrowth::IsHeroCanPeakLevel() { return anyHero(&Hero::IsCanPeakLevel); }

bool Player_HeroGrowth::IsCanDevour(Hero* hero) {
    // One tie is enough to keep a hero from being consumed: a post, a lock, equipment, a team and
    // so on. The hero must not be null.
    return !hero->siteType && !Player_HolyFire::m_pThis->IsAllyHero(hero->id) && !hero->locked && !hero->HasPosys() &&
           !hero->pet && hero->stationed.empty() && !hero->HasEquipment() && !my<Player_PT>()->IsPTHero(hero->id) &&
           !CHeroTeamMgr::m_pThis->IsHeroInTeam(Team_Any, hero) && !Player_InfinityRealm::m_pThis->IsInTeam(hero->id);
}

// ---- heroes by level, for the analytics

void Player_HeroGrowth::_countLevels() {
    // Marks the count as done before the date check, so later calls return at once even when
    // today's login skipped the counting.
    if (std::exchange(s_growth.levelsCounted, true)) return;
    if (g_nLoginTime && IsToday(g_nLoginTime)) return;
    SaveLocalFile();
    s_growth.levels.clear();
    for (auto [id, hero] : GetMainPlayer()->GetHeroList()) {
        // The groups must run from high to low, because the first match wins: level 170 passes 200
        // and 180 and counts under 160. Heroes below 100 count nowhere.
        for (int group : {200, 180, 160, 130, 100}) {
            if (hero->level < group) continue;
            ++s_growth.levels[group];
            break;
        }
    }
}

void Player_HeroGrowth::_sendLevelCount() {
    if (s_growth.levels.empty()) return;
    // Copies the pair, so it outlives the erase below. The map is ordered, so the lowest group
    // goes first, one for each call.
    const auto [level, count] = *s_growth.levels.begin();
    s_growth.levels.erase(s_growth.levels.begin());
    NC::Notify(Track::FbHeroLevels, FormatText("fb_level:%d&fb_num_items:%d", {level, count}));
}
