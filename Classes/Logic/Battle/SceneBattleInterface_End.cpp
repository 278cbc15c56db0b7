// Who hears of a battle's course and end.
#include "Classes/Logic/Battle/Player_Attack.h"
#include "Classes/Logic/Battle/Player_Battle.h"
#include "Classes/Logic/Battle/SceneBattleInterface.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Net/Message.h"
#include "Classes/UI/Alliance/ConsortiaBattleWatchFrame.h"
#include "Classes/UI/Battle/BattleFrame.h"
#include "Classes/UI/CityDefence/DefendsiveBattleWatchFrame.h"
#include "Classes/UI/CityDefence/HeroBattleWatchFrame.h"
#include "Classes/UI/HolyFire/HolyFireBattleFrame.h"
#include "Classes/UI/WorldBoss/WorldBossUndeadBattleFrame.h"
#include "battle/BattleMode.h"

// ---- losses

static PlayerBase* sideOf(bool isUsers) { return isUsers ? GetMainPlayer() : GameLogic::m_pThis->GetBattlePlayer(); }

void SceneBattleInterface::BattleLosingSoldier(bool isUsers, u16 soldier, u16 barrack) {
    // The user's barrack is converted to a signed number, so 65535 reaches the player as -1; on
    // the other side it stays 65535.
    sideOf(isUsers)->BattleLosingSoldier(soldier, isUsers ? i16(barrack) : barrack);
}

void SceneBattleInterface::BattleLosingHero(bool isUsers, u16 hero) { sideOf(isUsers)->BattleLosingHero(hero); }

void SceneBattleInterface::BattleLosingBuilding(bool isUsers, int building, int hp, i8 destroyed) {
    sideOf(isUsers)->BattleLosingBuilding(building, hp, destroyed);
}

void SceneBattleInterface::MonsterSoldierDead(int soldier) {
    // Both frames are told of each death, without asking which kind of battle is running; the same
    // holds for heroes below.
    DefendsiveBattleWatchFrame::m_pThis->MonsterSoldierDead(soldier);
    HeroBattleWatchFrame::m_pThis->MonsterSoldierDead(soldier);
}

void SceneBattleInterface::MonsterHeroDead(int hero) {
    DefendsiveBattleWatchFrame::m_pThis->MonsterHeroDead(hero);
    HeroBattleWatchFrame::m_pThis->MonsterHeroDead(hero);
}

void SceneBattleInterface::SetDamageStar(u8 percent, u8 stars) {
    BattleFrame::m_pThis->SetDamageStar(percent, stars);
    ConsortiaBattleWatchFrame::m_pThis->SetDamageStar(percent, stars);
}

void SceneBattleInterface::BattleTotalStatic(const BattleTotal& total) {
    // Online battles report no totals here, and neither does the state State_NgbBuildingBattle.
    if (m_isOnline || GameLogic::m_pThis->GetState() == State_NgbBuildingBattle) return;
    MSG_REQUEST_BATTLE_STATIC message = total.GetTotalMsg(0);
    // A count on one side is enough to send the message; it is dropped only when both are 0.
    if (!message.attackerCount && !message.defenderCount) return;
    message.user = GetUserId();
    send(message);
}

// ---- the recorded video

enum E_VideoState { Video_Playing = 2, Video_Ended = 3 };

static bool isVideo(E_VideoState state) {
    // A holy fire frame on show answers alone, even if BattleFrame's status would match. If it is
    // hidden or absent, BattleFrame decides, and without that one the answer is false.
    if (HolyFireBattleFrame* frame = HolyFireBattleFrame::m_pThis.existing(); frame && frame->IsShow())
        return frame->GetPlayState() == state;
    BattleFrame* frame = BattleFrame::m_pThis.existing();
    return frame && frame->GetStatus() == state;
}

bool SceneBattleInterface::IsBattleVideo() { return isVideo(Video_Playing); }
bool SceneBattleInterface::IsBattleVideoEnd() { return isVideo(Video_Ended); }

// ---- the vortex

void SceneBattleInterface::CreateVortex(int x, int y) { WorldBossUndeadBattleFrame::m_pThis->CreateVortex(x, y); }
void SceneBattleInterface::DestroyVortex() { WorldBossUndeadBattleFrame::m_pThis->DestroyVortex(); }
void SceneBattleInterface::CreateEnergyBall(u16 ball, u16 speed, u16 x, u16 y) {
    WorldBossUndeadBattleFrame::m_pThis->CreateEnergyBall(ball, speed, x, y);
}
void SceneBattleInterface::DestroyEnergyBall(u16 ball, u16 x, u16 y, u8 color, u8 reason) {
    WorldBossUndeadBattleFrame::m_pThis->DestroyEnergyBall(ball, x, y, color, reason);
}
void SceneBattleInterface::ChangeBallColor(u16 ball, u16 color) {
    WorldBossUndeadBattleFrame::m_pThis->ChangeBallColor(ball, color);
}
void SceneBattleInterface::UpdateEnergy(int energy, u8 camp) {
    WorldBossUndeadBattleFrame::m_pThis->UpdateEnergy(energy, camp);
}

// ---- the end

void SceneBattleInterface::InitFinishFlag(u8 flag) {
    // 0 stops the countdown and 1 starts it, but only from rest, so repeating 1 doesn't prolong a
    // running one. After it has run out it stays at 60, and needs a 0 before it can start again.
    if (flag == 0) m_finishCountdown = 0;
    if (flag == 1 && !m_finishCountdown) m_finishCountdown = 1;
}

void SceneBattleInterface::CheckFinishFlag() {
    constexpr u8 Last = 60;  // frames
    // Counts from 1 up to 60, so FinishAttack comes with the 59th call after the start. The value
    // then rests at 60, which fails the second test and keeps the attack from being finished
    // twice.
    if (m_finishCountdown && m_finishCountdown < Last && ++m_finishCountdown == Last) FinishAttack();
}

void SceneBattleInterface::CheckFinishAttack() { my<Player_Battle>()->CheckFinishAttack(); }

bool SceneBattleInterface::test(int frame) { return my<Player_Battle>()->BattleByFPS(frame); }

void SceneBattleInterface::EndBattle(SceneBattleProcessor& battle) {
    // Cleared before the processor ends the battle, so whatever runs inside its EndBattle already
    // finds the flag false.
    m_isFinished = false;
    battle.EndBattle();
}

void SceneBattleInterface::RequestFinishBattle() {
    // Generic because the three frames are of different types. Each one that exists is asked, not
    // just the first, and null pointers are passed over.
    const auto ask = [](auto* frame) {
        if (frame) frame->RequestFinishBattle();
    };
    ask(DefendsiveBattleWatchFrame::m_pThis.existing());
    ask(HeroBattleWatchFrame::m_pThis.existing());
    ask(BattleFrame::m_pThis.existing());
}

void SceneBattleInterface::FinishAttack() {
    const BattleRules& mode = BattleMode::Of(GameLogic::m_pThis->GetState());
    // A mode with a finish function of its own replaces the usual ending altogether; the others
    // end through Player_Attack.
    mode.finish ? mode.finish() : my<Player_Attack>()->FinishAttack(0);
}
