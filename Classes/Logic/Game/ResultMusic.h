#pragma once
#include "Classes/Logic/Game/AudioManager.h"

// The music of a battle's report. isRated: after attacks in the race for the top
inline void PlayResultMusic(bool isWon, bool isRated = false) {
    AudioManager::m_pThis->PlayBackground(u16((isRated ? 1060 : 801) + !isWon), false);
}
