#pragma once
#include "Classes/Logic/scene/BattleScene.h"
#include "engine/Log.h"

// A card battle.
class UnearthlyBattleScene : public BattleScene {};
