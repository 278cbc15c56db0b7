#include "battle/OpenFieldProcessor.h"

#include "battle/BattleShow.h"

OpenFieldProcessor::E_Step OpenFieldProcessor::beginFrame() {
    constexpr u16 LastFrame = 65535;
    if (!gameState || m_frame == LastFrame) return Step_None;
    GameBattlePlayer* video = GameBattlePlayer::Instance();
    NextRandomize();
    NextFPS();
    const bool isOver = m_stopCount, decides = !isOver && m_frame % 3 == 0;
    if (decides) listener->CheckMagicTouch();
    listener->AddFPS();
    if (isOver) return Step_Closing;
    video->ResetIndexGuid();
    video->SetCurrFPS(m_frame);
    policy.ClearDeletedNode();
    magic.UpdateCurrTime(m_time);
    magic.UpdateMagic();
    region.Walk();
    return decides ? Step_Decides : Step_Moves;
}
