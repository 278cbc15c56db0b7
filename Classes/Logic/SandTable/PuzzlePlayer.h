#pragma once
#include "Classes/Logic/Player/PlayerBase.h"
#include "engine/Log.h"
#include "engine/Ref.h"

class INode;
union MSG_RESP_SANDTABLEINVITEFRIENDLINEUPINFO;
union MSG_RESP_SANDTABLEINVITEFRIENDLINEUPINFO_EX;
union MSG_RESP_SAND_TABLE_BATTLE_RESULT;
union MSG_RESP_SETHEROLINEUP;

// Who holds a field of the sand table.
struct SandTableOwnerInfo {
    std::string name, alliance;
};

enum E_Puzzle_OpenUI : int { OpenUI_None, OpenUI_Boss };

// The user on the sand table.
class PuzzlePlayer : public PlayerBase {
  public:
    PuzzlePlayer() : PlayerBase(Player_SandTable) {}
    void UpdatePlayerData(E_UpdatePlayerType) override {}
    void Update(float) { Unbuilt("PuzzlePlayer::Update"); }
    void OnEnterForeground() { Unbuilt("PuzzlePlayer::OnEnterForeground"); }
    void OnEnterBackground() { Unbuilt("PuzzlePlayer::OnEnterBackground"); }
    void OnExit() { Unbuilt("PuzzlePlayer::OnExit"); }
    void Server_RespSetHeroLineup(MSG_RESP_SETHEROLINEUP*) { Unbuilt("PuzzlePlayer::Server_RespSetHeroLineup"); }
    const SandTableOwnerInfo* GetSandTableOwnerInfo(i64) { return Unbuilt("PuzzlePlayer::GetSandTableOwnerInfo"); }
    void ConfirmAttackBoss(i64) { Unbuilt("PuzzlePlayer::ConfirmAttackBoss"); }
    void SetOpenUI(E_Puzzle_OpenUI screen) { m_openUI = screen; }  // once he is back on the map
    // What the user has found for his next battle, a row of the table of buffs: it is cast as that begins.
    void SetBattleSpell(int buff) { m_battleSpell = buff; }
    void AutoUseSTMagic(engine::Ptr<INode>& caster);
    void Server_RespSandTableBattleResult(const MSG_RESP_SAND_TABLE_BATTLE_RESULT*) {
        Unbuilt("PuzzlePlayer::Server_RespSandTableBattleResult");
    }
    int GetSP() { return Unbuilt("PuzzlePlayer::GetSP"); }              // its energy
    int GetBoughtSP() { return Unbuilt("PuzzlePlayer::GetBoughtSP"); }  // purchases of energy today
    void SetBoughtSP(int) { Unbuilt("PuzzlePlayer::SetBoughtSP"); }
    void ReplaceOldShop() { Unbuilt("PuzzlePlayer::ReplaceOldShop"); }

    // ---- friends against the boss; null: not asked for yet
    const MSG_RESP_SANDTABLEINVITEFRIENDLINEUPINFO* GetFrdLine(i64 user) const;
    const MSG_RESP_SANDTABLEINVITEFRIENDLINEUPINFO_EX* GetFrdLineEx(i64 user) const;
    void Server_RespBossFriendLineUp(MSG_RESP_SANDTABLEINVITEFRIENDLINEUPINFO* message);
    void Server_RespBossFriendLineUpEx(MSG_RESP_SANDTABLEINVITEFRIENDLINEUPINFO_EX* message);

  private:
    E_Puzzle_OpenUI m_openUI = OpenUI_None;
    int m_battleSpell = 0;
    std::map<i64, std::shared_ptr<const MSG_RESP_SANDTABLEINVITEFRIENDLINEUPINFO>> m_friends;
    std::map<i64, std::shared_ptr<const MSG_RESP_SANDTABLEINVITEFRIENDLINEUPINFO_EX>> m_friendsMore;
};

inline PuzzlePlayer* GetPuzzlePlayer() {
    static PuzzlePlayer player;
    return &player;
}
