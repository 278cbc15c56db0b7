/*
 * Provides the one player object for the layout editor, which hands PlayerBase the kind
 * Player_Editor and so stays apart from the user's own city.
 */
#pragma once
#include "Classes/Logic/PlayerBase.h"
#include "engine/Log.h"
// The methods below take these messages by pointer only, so naming the unions is enough and their
// definitions need not be included.
union MSG_RESP_DELETEBUILDING;
union MSG_RESP_DELBUILDCOMPLETE;

// The copy of the city that the layout editor works on.
class EditPlayer : public PlayerBase {
  public:
    EditPlayer() : PlayerBase(Player_Editor) {}
    // Updates meant for players in general change nothing in the edited copy.
    void UpdatePlayerData(E_UpdatePlayerType) override {}
    void Update(float) { Unbuilt("EditPlayer::Update"); }
    void Server_RespDelBuilding(MSG_RESP_DELETEBUILDING*) { Unbuilt("EditPlayer::Server_RespDelBuilding"); }
    void Server_RespDelBuildingCompleted(MSG_RESP_DELBUILDCOMPLETE*) {
        Unbuilt("EditPlayer::Server_RespDelBuildingCompleted");
    }
    void Server_RespChangeBuildingPos(const char*) { Unbuilt("EditPlayer::Server_RespChangeBuildingPos"); }
    void Server_RespFireChangeBuildingPos(const char*) { Unbuilt("EditPlayer::Server_RespFireChangeBuildingPos"); }
    void RestBuidPos() { Unbuilt("EditPlayer::RestBuidPos"); }
    void ExitEditMode() { Unbuilt("EditPlayer::ExitEditMode"); }
    void DoExitEditMode() { Unbuilt("EditPlayer::DoExitEditMode"); }
};

// The editor's copy is created at the first call and then kept, so its state outlasts a single
// visit to the editor.
inline EditPlayer* GetEditPlayer() {
    static EditPlayer player;
    return &player;
}
