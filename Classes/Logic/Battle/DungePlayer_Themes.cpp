// Battles without a server, for the screens of events that show a boss.
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/Battle/DungePlayer.h"
#include "Classes/Logic/Battle/OpposingSide.h"
#include "Classes/Logic/Battle/SceneBattleInterface.h"
#include "Classes/Logic/City/GameObjectManager.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Game/GameStateMgr.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/scene/ActionPlayer.h"
#include "Classes/Logic/scene/BattleScene.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "map/NormalMap.h"

using engine::Point;

// Used for both hit point values of the boss and as the extra hit points of the copies that fight
// him.
constexpr int EndlessHP = 100'000'000;
// TheBoss is the boss's own id and also his key in the hero list, so ChangeBoss_ThemeHoly can find
// him again with GetHeroById.
constexpr u16 TheBoss = 1, ShownTalent = 451;

// The functions that start a battle test this before they reset anything, so a call in another
// game state leaves the running one untouched.
static bool isAtHome() { return GameLogic::m_pThis->GetState() == State_HomeCity; }

// Null when no hero can be created. The callers test the result before ResetAll, so a failure
// costs nothing. The base id is cut to 16 bits: 65537 would ask for hero 1.
static Hero* createBoss(int baseId) {
    constexpr u16 Level = 200;
    auto* hero = GameObjectManager::m_pThis->Create<Hero>(u16(baseId));
    if (!hero) return nullptr;
    hero->id = TheBoss;
    hero->level = Level;
    hero->SetSkillLvl(1);
    hero->SetTalentID(ShownTalent);
    return hero;
}

// Shows the whole ground, and hides the numbers of blows.
static void prepareStage(int map) {
    // The scene has to be set up before onGround and show are called, because both fetch it again
    // from the SceneManager.
    BattleScene* scene = SceneManager::GetInstance()->InitBattleScene(map);
    ActionPlayer::GetInstance()->SetNumberPlayEnabled(false);
    SceneBattleProcessor::Instance()->EndBattle();
    SceneBattleProcessor::Instance()->InitRegionInfo(map);
    NormalMap* ground = scene ? scene->GetMapLayer() : nullptr;
    if (!ground) return;
    const engine::Size window = engine::Director::instance()->getWinSize();
    // The smaller ratio makes the ground fit in both directions: a window of 1000 by 500 and a
    // ground of 4000 by 1000 give 0.25 and 0.5, so 0.25 is taken. The lower limit of 1 prevents a
    // division by zero.
    ground->SetZoomScale(std::min(window.width / float(std::max(ground->GetMapWidth(), 1)),
                                  window.height / float(std::max(ground->GetMapHeight(), 1))),
                         0);
}

// Converts places for a large ground: on a smaller one everybody stands closer together.
static Point onGround(Point at) {
    constexpr float Width = 4100, Height = 1750;
    const BattleScene* scene = SceneManager::GetInstance()->GetBattleScene();
    const NormalMap* ground = scene ? scene->GetMapLayer() : nullptr;
    // A ground wider than 2050 keeps the places as they are, and so does a missing one. Below that
    // both axes shrink separately: on a ground of 1025 by 875 the place (2010, 870) becomes
    // (502.5, 435).
    if (!ground || float(ground->GetMapWidth()) > Width / 2) return at;
    return {at.x * float(ground->GetMapWidth()) / Width, at.y * float(ground->GetMapHeight()) / Height};
}

static void show(Hero* hero, Point at, int facing) {
    INode* node = ActionPlayer::GetInstance()->GetHeroNode(hero, true);
    BattleScene* scene = SceneManager::GetInstance()->GetBattleScene();
    if (!node || !scene) return;
    GameLogic::m_pThis->PushNodeObjectCache(hero);
    ActionPlayer::GetInstance()->Enter(scene->GetMapLayer(), node, hero, at, facing, hero->info->Move_Type,
                                       float(hero->info->Move_Speed));
}

// The order matters: prepareStage brings the ground that onGround measures, and the converted
// place then serves both the picture on the screen and the fighter in the battle, so the two stand
// on the same spot.
void DungePlayer::_showBoss(Hero* boss, int map, Point at, int facing) {
    constexpr u8 Fights = 7;
    _repeatBattle(u32(rand()), 0);  // no server follows it
    prepareStage(map);
    at = onGround(at);
    GetHeroList()[TheBoss] = boss;
    show(boss, at, facing);
    // The fighter's place loses its fraction, so 502.5 becomes 502. Without a fighter the boss is
    // merely shown.
    if (CBaseSoldier* fighter =
            SceneBattleInterface::Instance()->PushDefenderHeroWithPos(boss, {i16(at.x), i16(at.y)}, Fights))
        MakeBoss(fighter, EndlessHP, EndlessHP);
}

// ---- an event's boss against copies of the player's strongest heroes, which all get the same level

static Hero* levelledCopy(Hero* original) {
    // Skills and talent get the values that createBoss gives the boss, and the other bonuses are
    // set to zero or to nothing, so that what the player has invested in a hero doesn't count. The
    // changes are made on the clone, not on the hero in the player's list.
    Hero* copy = original->Clone(true);
    copy->SetTalentID(ShownTalent);
    copy->SetSkillLvl(1);
    constexpr std::array<u16, 4> NoRunes{};
    copy->SetPosyInfo(0, NoRunes.data());
    copy->SetSoulSkillId_Lv(0, 0);
    copy->SetArtifactData(nullptr);
    copy->SetFateLvl(0);
    copy->SetProtectorLv(0);
    copy->SetHeroSkinLvlInfo({});
    copy->SetCampStarLv(0);
    copy->SetTopLevel(0);
    return copy;
}

void DungePlayer::CreateACBossFakeBattle(u16 baseId) {
    constexpr int Map = 15;
    constexpr u8 TowardsHim = 3;
    constexpr Point BossPlace(1610, 1199), Places[] = {{2510, 821}, {2322, 686}, {2135, 821}, {1947, 956}, {2135, 551}};
    // Places around the boss, on a small ground.
    constexpr Point AroundHim[] = {{200, -40}, {120, -110}, {0, -130}, {-130, -90}, {150, 60}};
    Hero* boss = isAtHome() ? createBoss(baseId) : nullptr;
    if (!boss) return;
    ResetAll();
    _showBoss(boss, Map, BossPlace, 7);

    std::vector<Hero*> heroes;
    for (const auto& [id, hero] : GetMainPlayer()->GetHeroList())
        if (hero->info && !hero->info->UnFight) heroes.push_back(hero);
    // Strongest first. Heroes of equal power keep the order of the player's list, because the sort
    // is stable.
    std::ranges::stable_sort(heroes, std::greater(), &Hero::GetPower);
    // At most five heroes take part, fewer if the player has fewer. The same index reads
    // AroundHim, so both tables need the same length.
    for (size_t i = 0; i < std::min(heroes.size(), std::size(Places)); ++i) {
        Hero* copy = levelledCopy(heroes[i]);
        // An unchanged middle means a large ground, where the fixed places apply. On a ground of
        // 1025 by 875 the middle is (402.5, 599.5), and the first copy stands at (602.5, 559.5).
        const Point middle = onGround(BossPlace), at = middle == BossPlace ? Places[i] : middle + AroundHim[i];
        show(copy, at, TowardsHim);
        CBaseSoldier* fighter =
            SceneBattleInterface::Instance()->PushAttackerHero(copy, {i16(at.x), i16(at.y)}, TowardsHim);
        if (fighter) fighter->extraHP = EndlessHP;  // because the battle's start counts hit points anew
    }
    // Comes last, when the stage and both sides are ready.
    GameStateMgr::m_pThis->PushGameState(State_AllianceCityBoss);
}

// ---- themes

void DungePlayer::CreateBattle_ThemeHoly(int baseId) {
    constexpr int Map = 51;
    constexpr Point Place(2010, 870);
    Hero* boss = isAtHome() ? createBoss(baseId) : nullptr;
    if (!boss) return;
    ResetAll();
    // Here the user id holds the boss's base id, not a player. ChangeBoss_ThemeHoly compares with
    // it.
    SetUserId(baseId);
    _showBoss(boss, Map, Place, 0);
    GameStateMgr::m_pThis->PushGameState(State_HolyThemeBattle);
}

void DungePlayer::ChangeBoss_ThemeHoly(int baseId) {
    // Asking for the boss who is already there does nothing, nor does a call outside this theme's
    // battle.
    if (baseId == GetUserId() || GameLogic::m_pThis->GetState() != State_HolyThemeBattle) return;
    Hero* boss = GetHeroById(TheBoss);
    if (!boss) return;
    SetUserId(baseId);
    // The hero object stays the same and keeps his id and place. Just his base id and, if he has a
    // node, his look on the screen are exchanged.
    boss->SetBaseID(u16(baseId));
    if (boss->node) ActionPlayer::GetInstance()->UpdateHeroId(boss->node, baseId);
}

// The scene itself brings the fighters.
void DungePlayer::CreateBattle_ThemeEnemy() {
    constexpr i64 Nobody = -1;
    if (!isAtHome()) return;
    ResetAll();
    SetUserId(Nobody);
    SceneBattleProcessor::Instance()->EndBattle();  // the battle of the side that was just reset
    ActionPlayer::GetInstance()->SetNumberPlayEnabled(false);
    GameStateMgr::m_pThis->PushGameState(State_EnemyThemeBattle);
}
