/*
 * Fills the battle screen according to the game state: towers get the floor and its first rewards,
 * boss battles get their bosses, which are updated in each frame. Bosses registered with AddBossId
 * before _initData runs are shown there, and closing the visible screen empties their list. When a
 * battle ends, ShowResult closes the screen and either calls the report or, if there was no fight,
 * leaves the battle at once.
 */
#include "Classes/UI/CampDungeon/CampBattleFrame.h"

#include "Classes/DBC/StaticDB_CampDungen.h"
#include "Classes/DBC/StaticDB_Magic.h"
#include "Classes/Logic/Battle/DungePlayer.h"
#include "Classes/Logic/Battle/Player_Battle.h"
#include "Classes/Logic/CampDungeon/Player_Camp.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Player/My.h"
#include "Classes/Logic/scene/BattleScene.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Net/NetCenter/PlayerHandler.h"
#include "Classes/UI/CampDungeon/CampBattleReportFrame.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/Cells/ItemIn.h"
#include "Classes/UI/Event/Emergency/EmergencyMain.h"
#include "battle/BattleMode.h"

using namespace BattleScreen;

constexpr int BossPlaces = 2;

static E_Game_State state() { return GameLogic::m_pThis->GetState(); }
// Relies on the lesson flag that towerOf sets for both tower states and the boss modes leave
// unset.
static bool isTower() { return BattleMode::Of(state()).hasLesson; }
static bool hasBosses() { return state() == State_CampBoss || state() == State_RedChallenge; }

void CampBattleFrame::_initData() {
    _initFloor();
    _initBosses();
    _initMagic();
    Visible("CanvasProtector", false);
    if (state() != State_RedChallenge) ShowProtector(*this, my<Player_Battle>()->GetBattleHeroes());
}

void CampBattleFrame::Close(bool animated) {
    // Closing a hidden screen keeps the list, so bosses already registered for a coming battle
    // aren't lost.
    if (IsShow()) m_bosses.clear();
    SendingBattleFrame::Close(animated);
}

void CampBattleFrame::_eachFrame() {
    if (hasBosses()) UpdateBosses(*this, m_bosses, false);
}

void CampBattleFrame::ShowResult(const std::function<void()>& report) {
    // Copied first, so that the choices below don't depend on what SetStatus does to the member.
    const bool hasFought = m_hasFought;
    SetStatus(Sending_Ended);
    if (hasFought) report();
    Close(true);
    if (!hasFought) _leave();
}

void CampBattleFrame::ShowResult(MSG_RESP_FINISHBATTLE* message) {
    ShowResult([=] { CampBattleReportFrame::m_pThis->Show(message); });
}

void CampBattleFrame::_leave() {
    // Read before leaving, since the state may be another one afterwards.
    const bool wasEmergency = state() == State_EmergencyBoss;
    BattleScreen::Leave();
    if (wasEmergency) EmergencyMain::m_pThis->Show(-1);
}

// ---- the opponents

void CampBattleFrame::_initFloor() {
    constexpr int Loot = 1503;
    // Every state but the plain tower selects the forbidden one here, which has no effect outside
    // towers because the floor is then null.
    const E_CampTower tower = state() == State_CampDungeon ? CampTower_Plain : CampTower_Forbidden;
    // The opponent's user id serves as the id of the floor.
    const int id = int(GetDungePlayer()->GetUserId());
    const T_CampDungeonInfo* floor = isTower() ? StaticDB::GetCampDungeonInfo(tower, id) : nullptr;
    Visible("CanvasCampDungeon", floor);
    if (!floor) return;
    Text("CanvasCampDungeon.LabelName", "%s", GetDungePlayer()->GetName());
    TextId("CanvasCampDungeon.LabelLoot", Loot);
    Visible("CanvasCampDungeon.LabelLoot");
    const bool isFirst = Player_Camp::m_pThis->IsCampDungeonFirstAttack(tower, id);
    ForEach("CanvasCampDungeon.RewardCanvs%d", 1, 3, [&](D_Canvas& cell, int n) {
        // Cells count from 1 and rewards from 0. With two first rewards, cells 1 and 2 are shown
        // and cell 3 is hidden and skipped, which keeps the index within the list. After the first
        // attack all three are hidden.
        cell.setVisible(isFirst && n <= int(floor->firstRewards.size()));
        if (cell.isVisible()) ItemIn(cell).SetRewardResInfo(floor->firstRewards[n - 1]);
    });
}

void CampBattleFrame::_initBosses() {
    Visible("CanvasBosses", hasBosses());
    // This can only shorten the list: three bosses become two, while one stays one.
    m_bosses.resize(std::min<size_t>(m_bosses.size(), BossPlaces));
    if (hasBosses()) ShowBosses(*this, m_bosses, BossPlaces);
}

// ---- the blessing that was bought

void CampBattleFrame::_initMagic() {
    // An id of 0, used for every state but the camp boss, hides the panel.
    const int id = state() == State_CampBoss ? Player_Camp::m_pThis->GetBossBattleMagic() : 0;
    const T_MagicInfo* magic = StaticDB::GetMagicInfo(u16(id));
    Visible("CanvasMagic", id);
    if (magic) Image("CanvasMagic.Magic0.ImgMagic", magic->ImageIcon);
}

void CampBattleFrame::_onFight() {
    constexpr int Spell = 6;
    const int buff = state() == State_CampBoss ? int(Player_Camp::m_pThis->GetBossSeason().buff) : 0;
    BattleScene* scene = SceneManager::GetInstance()->GetBattleScene();
    // Without a buff for the season, or without a battle scene, nothing is requested or added.
    // Otherwise the same id goes into both the request and the scene.
    if (!buff || !scene) return;
    RequesBattleLosing(Spell, buff, -1);
    scene->AddMagic(buff, 1, 0, 0);
}
