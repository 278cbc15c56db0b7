/*
 * Keeps one shared receiver for arena messages in m_This; both message types are only declared,
 * because the handlers take pointers and read nothing from them.
 */
#pragma once
#include "Classes/Logic/Tools/Single.h"
#include "engine/Log.h"

union MSG_RESP_BATTLE_OPERATION;
union MSG_RESP_BATTLE_UPLOAD;

// Between the game and arena battles.
class SceneArenaInterface {
  public:
    static inline Single<SceneArenaInterface> m_This;
    static SceneArenaInterface* Instance() { return m_This; }
    void SetBattleMode(const MSG_RESP_BATTLE_OPERATION*) { Unbuilt("SceneArenaInterface::SetBattleMode"); }
    void RespUpLoad(const MSG_RESP_BATTLE_UPLOAD*) { Unbuilt("SceneArenaInterface::RespUpLoad"); }
};
