/*
 * Runs the screen on which strikes fell waves of enemies. Opening the battle and each strike hand
 * the number of waves to EnemyGatesScene, which makes the monsters, while the base class handles
 * the rewards and the battle's state.
 */
#include "Classes/UI/Event/WorldTree/EnemyActivityFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Battle/DungePlayer.h"
#include "Classes/Logic/scene/EnemyGatesScene.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/UI/Reward/RewardViewFrame.h"
#include "uitoolkit/D_Canvas.h"

static const WorldTreeBaseFrame::For s_screen(Theme_Enemies, EnemyActivityFrame::m_pThis);

void EnemyActivityFrame::_initUI() {
    constexpr int AllOfThis = 34787;
    Click("#SpecView", [this] {
        RewardViewFrame::m_pThis->Show(StaticDB::GetThemeActivity(m_mode).prizes, GetTextInfo(Phrase::WhatThereIsToWin),
                                       GetTextInfo(AllOfThis));
    });
}

void EnemyActivityFrame::_openBattle() {
    GetDungePlayer()->CreateBattle_ThemeEnemy();
    SceneManager::GetInstance()->GetEnemyGates()->CreateMonster(_info().waves);
}

// Shows how far it is to the next goal.
void EnemyActivityFrame::_refresh() {
    constexpr int UntilGoal = 1998;
    // 0 stands for no goal left. The rows may come in any order: with 30 waterings and goals at
    // 50, 20 and 40, next becomes 50, skips 20 and ends at 40, and the label tells 10.
    int next = 0;
    for (const T_WorldTreeReward& goal : StaticDB::GetThemeActivity(m_mode).rewards[T_ThemeActivity::Goals])
        if (goal.TypeFirst > _info().waterings && (!next || goal.TypeFirst < next)) next = goal.TypeFirst;
    Visible("#LabelTip", next);
    TextId("#LabelTip", UntilGoal, next - _info().waterings);
}

void EnemyActivityFrame::Server_RespWorldTreePour(const MSG_RESP_WORLDTREE_POUR* message) {
    enum { TenTimes = 2, AgainstOne = 1, AgainstAll = 3 };
    ThemeBattleFrame::Server_RespWorldTreePour(message);
    // The base also stops when the screen is hidden, but that does not end this method, so the
    // check is repeated.
    if (!IsShow()) return;
    EnemyGatesScene* gates = SceneManager::GetInstance()->GetEnemyGates();
    gates->CreateMonster(message->progress);
    // Only the last digit of the kind counts: 2 and 12 both strike all.
    gates->PlayMagick(message->kind % 10 == TenTimes ? AgainstAll : AgainstOne);
}
