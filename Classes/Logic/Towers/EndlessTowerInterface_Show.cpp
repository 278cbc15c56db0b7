// What the screen shows of a battle in the Towers of the pass. Without the screen nothing is shown.
#include "Classes/DBC/StaticDB_TDHero.h"
#include "Classes/Logic/City/GameObjectManager.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Towers/EndlessTowerInterface.h"
#include "Classes/Logic/scene/NewTDBaseScene.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/UI/Towers/TowerDefenseBoxRewardFrame.h"
#include "Classes/UI/Towers/TowerDefenseCardFrame.h"
#include "Classes/UI/Towers/TowerDefenseMainFrame.h"
#include "battle/BattleShow.h"
#include "engine/Director.h"
#include "map/INode.h"
#include "map/NormalMap.h"

// Checks that the game logic exists before asking the scene manager. Null means that there is
// nothing to draw on, so callers test for it.
static NormalMap* map() { return GameLogic::m_pThis.existing() ? SceneManager::GetInstance()->GetCurMap() : nullptr; }
// Null unless the main screen exists and its battle is running. The update methods below rely on
// this: outside a battle their calls do nothing.
static TowerBattlePanel* panel() {  // also found below a full screen, because the battle goes on there
    TowerDefenseMainFrame* screen = TowerDefenseMainFrame::m_pThis.existing();
    return screen && screen->battle.IsFighting() ? &screen->battle : nullptr;
}

// ---- units that appear and disappear

static Hero* newHero(int model, u8 level, int layer, float speed, int scale) {
    // Without a map no unit is created, and the null goes on to the battle, which then gets a
    // soldier without a drawn hero.
    Hero* hero = map() ? GameObjectManager::m_pThis->Create<Hero>(u16(model)) : nullptr;
    if (!hero) return nullptr;
    hero->level = level;
    GameLogic::m_pThis->PushNodeObjectCache(hero);
    if (INode* node = show::screen()->GetHeroNode(hero, true)) {
        show::screen()->RegisterRole(node);
        map()->AddNode(node, hero, layer, speed, 0);
        // The scale is a percentage: 80 resizes the node to 0.8.
        NewTDBaseScene::Resize(node, float(scale) / 100);
    }
    return hero;
}

// Copies position and facing from the battle's object to its node. Accepts null and objects
// without a node, so the two create methods can call it without knowing whether anything is drawn.
static void place(const CBaseSoldier* object) {
    INode* node = object ? object->GetINode() : nullptr;
    if (!node) return;
    const Kq_Point_ at = object->getPosition();
    show::screen()->SetNodePosiont(node, at.x, at.y, object->facing);
}

// The drawn hero is made first, because the battle takes it as an argument. Placing has to wait
// for the object that the battle returns, since the position is read from it. The speed is 0,
// unlike that of monsters.
CBaseSoldier* EndlessTowerInterface::CreateTowerHero(EndlessTowerProcessor& battle, const Kq_TowerHero_Data& data,
                                                     const Kq_Hero_Position& at) {
    const T_TowerHeroInfo* info = EndlessTowerConfig::GetTowerHeroInfo(data.baseId);
    if (!info) return nullptr;
    CBaseSoldier* hero =
        battle.CreateTowerHero(data, at, newHero(info->modelId, data.level, info->moveType, 0, info->scale));
    place(hero);
    if (hero) show::screen()->SetTDLvl(hero->GetINode(), 0);
    return hero;
}

// Monsters are looked up by id and kind together, and an unknown pair creates nothing. Their
// walking speed comes from the same table entry.
CBaseSoldier* EndlessTowerInterface::CreateTowerMonster(EndlessTowerProcessor& battle, const Kq_TowerHero_Data& data,
                                                        const Kq_Hero_Position& at) {
    const T_EndlessMonsterInfo* info = EndlessTowerConfig::GetTowerMonsterInfo(data.baseId, data.kind);
    if (!info) return nullptr;
    Hero* hero = newHero(info->modelId, data.level, info->moveType, info->moveSpeed, info->scale);
    CBaseSoldier* monster = battle.CreateTowerMonster(data, at, hero);
    place(monster);
    return monster;
}

// Only moves the node to (0, 0); nothing is deleted here. The monster must not be null.
void EndlessTowerInterface::RemoveMonster(CBaseSoldier* monster) {
    show::screen()->SetNodePosiont(monster->GetINode(), 0, 0, 0);
}

// Walking units stop, too.
bool EndlessTowerInterface::ShowUI(bool isOpen) {
    // Only opening is refused while the server drives the battle. Closing goes through in both
    // cases.
    if (isOpen && isServerDriven()) return false;
    battle()->ShowUI(isOpen);
    if (!map()) return true;
    engine::Scheduler& scheduler = engine::Director::instance()->scheduler();
    // The pause is asked for after battle()->ShowUI has run, so the map follows the state that
    // this call left behind.
    battle()->IsPaused() ? scheduler.pause(map()) : scheduler.resume(map());
    return true;
}

// ---- the lord

void EndlessTowerInterface::UpdateLordExp(int exp) {
    if (panel()) panel()->UpdateLordExp(exp, 0);
}

// Level 0 arrives at the panel as 1, which keeps it apart from the 0 that UpdateLordExp passes
// when only the experience changes.
void EndlessTowerInterface::UpdateLordLevel(int level, int exp) {
    if (panel()) panel()->UpdateLordExp(exp, level + 1);
}

void EndlessTowerInterface::UpdateLordItem(const EffectCards& cards) {
    if (panel()) TowerDefenseBoxRewardFrame::m_pThis->Show(cards);
}

void EndlessTowerInterface::UpdateAwardBox(const EffectCards& cards) {
    if (panel()) TowerDefenseCardFrame::m_pThis->Show(cards);
}

// Both coordinates must be set: (0, 0) counts as no origin, and so does (0, 5).
static bool isOnField(Kq_Point_ cell) { return cell.x && cell.y; }

void EndlessTowerInterface::UpdateAwardNum(int boxes, Kq_Point_ from) {
    if (!panel()) return;
    // With an origin the boxes fly from that cell and the number isn't passed on; without one the
    // number is set directly.
    isOnField(from) ? panel()->PlayBoxFly(from) : panel()->UpdateBattleBox(boxes);
}

void EndlessTowerInterface::UpdateAward(const std::vector<KqTowerAwardInfo>& awards, Kq_Point_ from) {
    // Awards without an origin show nothing here, as there is no direct display to fall back on.
    if (panel() && isOnField(from)) panel()->PlayItemFly(from, awards);
}

void EndlessTowerInterface::UpdateRuneAward(u8 rune, int, Kq_Point_ from) {
    if (!panel()) return;
    isOnField(from) ? panel()->PlayRuneFly(from, rune) : panel()->journey.UpdateRuneNum();
}

// ---- the monsters

void EndlessTowerInterface::UpdateWave(int wave) {
    if (panel()) panel()->UpdateWave(wave);
}

void EndlessTowerInterface::UpdateMonsterNumber(int number) {
    if (panel()) panel()->UpdateMonNum(number);
}

void EndlessTowerInterface::UpdateBossWarn(int seconds) {
    if (panel()) panel()->ShowSuperBoss(seconds);
}

void EndlessTowerInterface::UpdateMonsterIntegral(int score, Kq_Point_ from) {
    if (!panel()) return;
    isOnField(from) ? panel()->PlayScoreFly(from, score) : panel()->journey.UpdateScore(score);
}

void EndlessTowerInterface::UpdateCombination(int combination) {
    if (panel()) panel()->UpdateCombination(combination);
}

// ---- the heroes

void EndlessTowerInterface::UpdateHeroStar(CBaseSoldier* hero, eEffectCardType type, u8 star) {
    INode* node = hero->GetINode();
    const T_TDHero* info = StaticDB::GetTDHeroDatas(hero->baseId);
    // Only an awakening changes the model, and a hero without a table entry keeps the present one.
    // The star is set in either case.
    if (type == Card_Awakening && info) show::screen()->HeroShapeshift(node, info->AwakeModelID);
    // Stars count from 1 here and from 0 on the screen, so star 1 gives the 0 that CreateTowerHero
    // sets for a new hero.
    show::screen()->SetTDLvl(node, star - 1);
}

void EndlessTowerInterface::UpdateHeroRune(CBaseSoldier* hero, const std::array<u8, 3>& runes) {
    // The index is the slot and 0 means no rune: {0, 7, 0} leads to a single call, for slot 1 with
    // rune 7. A 0 doesn't take a shown rune away.
    for (size_t i = 0; i < runes.size(); ++i)
        if (runes[i]) show::screen()->AddTDFW(hero->GetINode(), int(i), runes[i]);
}

// ---- the end

void EndlessTowerInterface::UpdateReport(const KqTowerAwardInfo& report) {
    // Reports of other kinds leave the panel as it is.
    if (report.kind == KqTowerAwardInfo::Report_End && panel()) panel()->EndBattle(false);
}
