/*
 * Keeps one shared opponent, reached through GetChoosePlayer, together with a flag that tells an
 * attack from a visit.
 */
#pragma once
#include "Classes/Logic/PlayerBase.h"
#include "Classes/Logic/Player_Profile.h"
#include "engine/Log.h"
union OwnedMessage;
union MSG_RESP_BUILDINFO;
union MSG_RESP_HEROINFOEX;
union MSG_RESP_EXTENDHEROINFOEX;
union MSG_RESP_SOLDIERINFO;
union MSG_RESP_SOLDIERLEVEL;

// Whoever the user visits or attacks.
class ChoosePlayer : public PlayerBase {
  public:
    ChoosePlayer() : PlayerBase(Player_Opponent) {}
    // Deliberately empty: update notices for this kind of player change nothing.
    void UpdatePlayerData(E_UpdatePlayerType) override {}
    void SetAttacked(bool attacked) { m_isAttacked = attacked; }  // false: only visited
    bool IsAttacked() const { return m_isAttacked; }
    void SetHeadInfo(HeadInfo) { Unbuilt("ChoosePlayer::SetHeadInfo"); }
    void Server_RespBuildingInfo(MSG_RESP_BUILDINFO*) { Unbuilt("ChoosePlayer::Server_RespBuildingInfo"); }
    void Server_RespHeroInfo(MSG_RESP_HEROINFOEX*) { Unbuilt("ChoosePlayer::Server_RespHeroInfo"); }
    void Server_RespExtendHeroinfo(MSG_RESP_EXTENDHEROINFOEX*) { Unbuilt("ChoosePlayer::Server_RespExtendHeroinfo"); }
    void Server_RespBuildingBindHero(OwnedMessage*) { Unbuilt("ChoosePlayer::Server_RespBuildingBindHero"); }
    void Server_RespStationedHeroInfo(OwnedMessage*) { Unbuilt("ChoosePlayer::Server_RespStationedHeroInfo"); }
    void Server_RespSoldierInfo(MSG_RESP_SOLDIERINFO*) { Unbuilt("ChoosePlayer::Server_RespSoldierInfo"); }
    void Server_RespSoldierLevel(MSG_RESP_SOLDIERLEVEL*) { Unbuilt("ChoosePlayer::Server_RespSoldierLevel"); }

  private:
    // Only SetAttacked changes this, so the value carries over to the next opponent until it is
    // set again.
    bool m_isAttacked = false;
};

inline ChoosePlayer* GetChoosePlayer() {
    // Created at the first call and kept until the program ends. All callers share this object, so
    // a pointer to it stays valid but may show another opponent later.
    static ChoosePlayer player;
    return &player;
}
