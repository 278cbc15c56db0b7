#pragma once
#include "Classes/Logic/Game/AudioManager.h"

// The sound that clicks on controls make.
inline void PlayClickSound() { AudioManager::m_pThis->PlayEffect(158); }
