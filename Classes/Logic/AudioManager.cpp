/*
 * Hands each PlayEffect call to Unbuilt and returns its result.
 */
#include "Classes/Logic/AudioManager.h"

#include "engine/Log.h"

u32 AudioManager::PlayEffect(u16, bool) { return Unbuilt("AudioManager::PlayEffect"); }
