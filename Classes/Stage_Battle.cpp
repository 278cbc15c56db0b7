/*
 * Turns the time of each frame into battle steps of a fixed length and gives them to the processor
 * that the game state calls for. _updateBattle leads: it calls the player's UpdateUI, lets
 * _stepBattle run the steps, then the AI, and at last passes the speed on to ActionPlayer.
 * m_speedUp ties these together, since it stretches the frame's time in _getAITime and is itself
 * changed by _stepMultiPve when a shared battle has to catch up.
 */
#include "Classes/Logic/Battle/DungePlayer.h"
#include "Classes/Logic/Battle/GameBattlePlayer.h"
#include "Classes/Logic/City/GameAIManager.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Game/StateView.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/Towers/EndlessTowerInterface.h"
#include "Classes/Logic/scene/ActionPlayer.h"
#include "Classes/Stage.h"
#include "Classes/UI/Battle/BattleFrame.h"
#include "Classes/UI/Common/FrameManager.h"
#include "battle/BattleMode.h"
#include "battle/SceneBattleProcessor.h"
#include "engine/UserDefaults.h"

namespace {

constexpr double StepSeconds = 0.0333;
constexpr double WalkerPeriod = 198;  // milliseconds

}  // namespace

// Without save the factor holds only for now, and GetSpeedUp(true) still gives the stored one. The
// settings are written only when the stored factor changes.
void Stage::SetSpeedUp(int factor, bool save) {
    m_speedUp = factor;
    if (!save) return;
    if (factor != m_savedSpeedUp) {
        engine::UserDefaults::instance()->setText("SpeedUp", std::to_string(factor));
        engine::UserDefaults::instance()->flush();
    }
    m_savedSpeedUp = factor;
}

int Stage::GetSpeedUp(bool load) {
    if (!load) return m_speedUp;
    // Zero means that the setting hasn't been read yet; without an entry the factor is 1.
    if (!m_savedSpeedUp) m_savedSpeedUp = atoi(engine::UserDefaults::instance()->getText("SpeedUp", "1").c_str());
    return m_savedSpeedUp;
}

bool Stage::IsSpeedUpConfig() const {
    const E_Game_State state = GameLogic::m_pThis->GetState();
    return state == State_WorldBossActivity || BattleMode::Of(state).keepsSpeed;
}

void Stage::_updateBattle(float dt, double sinceUpdate) {
    // The frame after an absence has no length, so battles go on where they stood.
    const float away = dt > 0 ? 0 : static_cast<float>((TimeNow - m_frameTime) / 1000);
    // From speed 2 on, UpdateUI runs in each frame; below that, only in frames where
    // _updateEachSecond moved the player's clock, and with those whole seconds.
    if (m_speedUp >= 2)
        my<Player>()->UpdateUI(dt + away, away);
    else if (sinceUpdate > 0)
        my<Player>()->UpdateUI(static_cast<float>(sinceUpdate / 1000), away);

    const E_Game_State state = GameLogic::m_pThis->GetState();
    _stepBattle(state, dt);
    if (!StateViews::Of(state).isReplay && TimeNow - m_aiTime >= WalkerPeriod) {
        if (m_speedUp && GetMainPlayer()->IsLogined())
            GameAIManager::Instance()->AI(static_cast<float>((TimeNow - m_aiTime) / 1000));
        m_aiTime = TimeNow;
    }
    ActionPlayer* player = ActionPlayer::GetInstance();
    if (m_speedUp && m_speedUp != player->GetSpeedUp() && state != State_BattleVideo) player->SetSpeedUp(m_speedUp);
}

// The number of steps for this frame's time, and for what was left of the last frame's.
int Stage::_getAITime(float dt) {
    // At speed 2 a frame of 0.05 seconds counts as 0.1, which gives 3 steps of 0.0333 and leaves
    // about 0.0001 for the next frame. Without the carry, frames shorter than a step would never
    // move the battle at speed 1.
    const double seconds = (m_speedUp > 1 ? dt * m_speedUp : dt) + m_battleCarry;
    const int steps = static_cast<int>(seconds / StepSeconds);
    m_battleCarry = seconds - steps * StepSeconds;
    return steps;
}

// The first frame of a battle takes one step.
int Stage::_stepsOf(int currentFrame, float dt) {
    if (currentFrame > 0) return _getAITime(dt);
    // Time left over from an earlier battle mustn't count in this one.
    m_battleCarry = 0;
    return 1;
}

void Stage::_stepBattle(E_Game_State state, float dt) {
    constexpr int MostOfVideo = 10;  // steps in a frame: a video that is hard to show mustn't get harder by its delay
    if (StateViews::Of(state).isReplay) {
        // What goes beyond ten steps is dropped, since m_battleCarry keeps only the part shorter
        // than a step.
        for (int steps = std::min(_getAITime(dt), MostOfVideo); steps > 0; --steps)
            GameBattlePlayer::Instance()->GameVideoPlay();
        return;
    }
    if (state == State_NewTowerDefence) {  // the server may drive it
        auto* towers = EndlessTowerInterface::Instance();
        for (int steps = _stepsOf(towers->GetCurrFPS(), dt); steps > 0; --steps) towers->Run();
        return;
    }
    const BattleRules& mode = BattleMode::Of(state);
    if (!mode.processor && !BattleMode::IsBattle(state)) return;
    IBaseProcessor* processor = mode.processor ? mode.processor() : SceneBattleProcessor::Instance();
    // The number of steps is fixed before the first one, so a speed that _stepMultiPve sets counts
    // from the next frame on.
    for (int steps = _stepsOf(processor->GetCurrFPS(), dt); steps > 0; --steps)
        mode.isShared ? _stepMultiPve(processor) : _stepSceneBattle(processor);
}

// A battle stops when its budget of steps is used up, until its screen grants more.
void Stage::_stepSceneBattle(IBaseProcessor* processor) {
    if (!_mayStepBattle()) return;
    processor->Run();
    if (processor == SceneBattleProcessor::Instance() && BattleFrame::m_pThis.existing())
        BattleFrame::m_pThis->UpdateUserPlaceInfoMgr(0);
    if (m_battleFrames > 0) --m_battleFrames;
}

// A battle with other players follows the server's frame count, faster when it lags behind.
void Stage::_stepMultiPve(IBaseProcessor* processor) {
    DungePlayer* dungeon = GetDungePlayer();
    auto endHere = [&] {
        dungeon->SetMultiPveLocalLogicEndTag(true);
        m_speedUp = 1;
    };
    if (!_mayStepBattle()) return endHere();

    if (!dungeon->GetMultiPveRoundEndTag()) {
        const int frame = processor->GetCurrFPS();
        const int lag = dungeon->GetMultiBattleCurServerFps() - frame;
        // This side doesn't run ahead of the server: it waits for a higher count, unless the
        // server has ended the battle.
        if (lag <= 0 && !dungeon->GetMultiPveServerEndTag()) return;
        dungeon->CreateHeroWithFps(frame);
        // A lag of 90 frames gives speed 4, one of 45 gives 2 and one of 10 gives 1.
        m_speedUp = lag > 60 ? 4 : lag > 30 && lag < 60 ? 2 : 1;
        return _stepSceneBattle(processor);
    }

    SceneBattleProcessor* scene = SceneBattleProcessor::Instance();
    // After the round the rest is played out at speed 4 until the defenders have neither buildings
    // nor objects or, once the server has ended or all heroes are dead, until no attacker is left.
    if (!scene->GetBuildingNum(Camp_Defender, true) && !scene->GameObjectNum(Camp_Defender)) return endHere();
    const bool isAlone = dungeon->GetMultiPveServerEndTag() || BattleFrame::m_pThis->IsMultiPveAllHeroDead();
    if (isAlone && !scene->GameObjectNum(Camp_Attacker)) return endHere();
    const bool paused =
        FrameManager::m_pThis->GetShown("MultiPveReportFrame") || FrameManager::m_pThis->GetShown("PayAlertFrame");
    m_speedUp = paused ? 1 : 4;
    if (!paused) _stepSceneBattle(processor);
}
