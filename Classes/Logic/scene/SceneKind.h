/*
 * Numbers the kinds of scenes as indexes into SceneManager's m_scenes; Scene_Count sets that
 * array's size, so it must stay last.
 */
#pragma once
#include "engine/Std.h"

enum E_Scene : u8 {
    Scene_City,
    Scene_Arena,
    Scene_Battle,
    Scene_Edit,
    Scene_Torch,
    Scene_Puzzle,
    Scene_GuildWar,
    Scene_TowerDefence,
    Scene_NewTowerDefence,
    Scene_EnemyGates,
    Scene_CardBattle,
    Scene_Guard,
    Scene_Team,
    Scene_Territory,
    Scene_WorldBoss,
    Scene_Alliance,
    Scene_Nations,
    Scene_Dispute,
    Scene_DisputeMap,
    Scene_Count
};
