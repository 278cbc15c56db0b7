#include "battle/OpenFieldProcessor.h"

OpenFieldProcessor::E_Step OpenFieldProcessor::beginFrame() {
    constexpr u16 LastFrame = 65535;
    if (!gameState || m_frame == LastFrame) return Step_None;
    NextRandomize();
    NextFPS();
    const bool isOver = m_stopCount, decides = !isOver && m_frame % 3 == 0;
    if (decides) listener->CheckMagicTouch();
    listener->AddFPS();
    if (isOver) return Step_Closing;
    moveObjects();
    return decides ? Step_Decides : Step_Moves;
}
