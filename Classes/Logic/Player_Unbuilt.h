/*
 * Collects the entry points of many features so that their callers compile and link before the
 * features exist. The class has no fields, so nothing that is set here can be read back by a
 * getter. Each method passes a name to Unbuilt, and where a value is due, its result converts to
 * the return type. The names in the texts begin with Player and not with this class, which matters
 * when searching for them.
 */
#pragma once
#include "Classes/Logic/My.h"
#include "Classes/Logic/Player_Role.h"
#include "engine/Log.h"

// Declarations are enough here, as the methods only pass pointers to these messages. Code that
// reads a field has to include the definition.
union MSG_RESP_PASSECTYPE;
union MSG_RESP_AC_MONOPOLY_INFO;
union MSG_RESP_UPDATEBATTLETASK;

// How strong the user and the heroes were that he could place.
struct AttackerPower {
    u32 user, heroes;
    i32 levels;  // of the heroes, summed up
};

// Operations of the player's features that are still to come; each moves to its feature's own class.
class Player_Unbuilt {
  public:
    AttackerPower GetRerunPower() { return Unbuilt("Player::GetRerunPower"); }  // of a battle that is run again
    u8 GetReportNobility(int) { return Unbuilt("Player::GetReportNobility"); }  // of a camp in the shown report
    void RefreshTiem(float) { Unbuilt("Player::RefreshTiem"); }
    int GetWishingWellRewardText() { return Unbuilt("Player::GetWishingWellRewardText"); }  // 0: no theme of its own
    // Player_Role declares this name as well, like SetPTDanScore, SetPTHeroGripEndTime and
    // GetTDInstance. A class derived from both would have to say which one it means, or the call
    // is ambiguous.
    void SetRacingNum(u32) { Unbuilt("Player::SetRacingNum"); }
    void SetPTDanScore(int) { Unbuilt("Player::SetPTDanScore"); }
    void SetPTHeroGripEndTime(int) { Unbuilt("Player::SetPTHeroGripEndTime"); }
    void AttackWorldBossMonster() { Unbuilt("Player::AttackWorldBossMonster"); }
    void ExitPT() { Unbuilt("Player::ExitPT"); }
    void DoRequestBattlePass(bool, int) { Unbuilt("Player::DoRequestBattlePass"); }
    int GetBattlePassWait() { return Unbuilt("Player::GetBattlePassWait"); }  // seconds until another opponent
    int GetBattlePassRating() { return Unbuilt("Player::GetBattlePassRating"); }
    int GetBattlePassOpponentRating() { return Unbuilt("Player::GetBattlePassOpponentRating"); }
    int GetBattlePassState() { return Unbuilt("Player::GetBattlePassState"); }
    int GetElixirUses() { return Unbuilt("Player::GetElixirUses"); }
    int GetTDInstance() { return Unbuilt("Player::GetTDInstance"); }  // of the new tower defence
    void SetGCSBPIntegral(int) { Unbuilt("Player::SetGCSBPIntegral"); }
    bool HasSuperPrivilege() { return Unbuilt("Player::HasSuperPrivilege"); }
    void SetTDValueA(int) { Unbuilt("Player::SetTDValueA"); }
    int GetTDValueA() { return Unbuilt("Player::GetTDValueA"); }
    void SetTDValueB(int) { Unbuilt("Player::SetTDValueB"); }
    int GetTDValueB() { return Unbuilt("Player::GetTDValueB"); }
    void _initTowerDefenseNew() { Unbuilt("Player::_initTowerDefenseNew"); }
    void AddPTHero(int) { Unbuilt("Player::AddPTHero"); }
    bool IsPTHero(int) { return Unbuilt("Player::IsPTHero"); }
    void _updatePTTime(float) { Unbuilt("Player::_updatePTTime"); }
    const MSG_RESP_AC_MONOPOLY_INFO* GetMonopolyInfo() { return Unbuilt("Player::GetMonopolyInfo"); }
    void Server_RespPassTowerDefense(MSG_RESP_PASSECTYPE*) { Unbuilt("Player::Server_RespPassTowerDefense"); }
    void _clearWishingWell() { Unbuilt("Player::_clearWishingWell"); }
    void _clearConsortiaBattleInfo() { Unbuilt("Player::_clearConsortiaBattleInfo"); }
    // Player::Update calls steps of this name and of the other timer methods here with the seconds
    // that have passed. They come at different places in its fixed order: this one before the
    // chat, _best3Update just before the heroes, _updateWishingWell after the domain.
    void _racingUpdate(float) { Unbuilt("Player::_racingUpdate"); }
    void _updateNGBTime(float) { Unbuilt("Player::_updateNGBTime"); }
    void _updateHeriFundTime(float) { Unbuilt("Player::_updateHeriFundTime"); }
    void _best3Update(float) { Unbuilt("Player::_best3Update"); }
    void ClearBest3Info() { Unbuilt("Player::ClearBest3Info"); }
    void _consortiaBattleUpdate(float) { Unbuilt("Player::_consortiaBattleUpdate"); }
    void _updateWishingWell(float) { Unbuilt("Player::_updateWishingWell"); }
    // As 0 means running, a plain test of the result reads the wrong way round: it is true when
    // the race does not run. Compare with 0 explicitly.
    int GetTopRaceState() { return Unbuilt("Player::GetTopRaceState"); }  // 0: it runs
    u32 GetTopRaceTime() { return Unbuilt("Player::GetTopRaceTime"); }
    bool IsConsortiaBattleValid() { return Unbuilt("Player::IsConsortiaBattleValid"); }
    u32 GetConsortiaBattleTime() { return Unbuilt("Player::GetConsortiaBattleTime"); }
    bool HasNGBEntry() { return Unbuilt("Player::HasNGBEntry"); }
    bool GoToBest3Racing() { return Unbuilt("Player::GoToBest3Racing"); }
    bool CanRace() { return Unbuilt("Player::CanRace"); }
    // Takes the same message type as UpdatGCSELTaskInfo, so the compiler can't tell a mix-up; the
    // caller has to choose by what it asked for.
    void UpdatGCSBPTaskInfo(MSG_RESP_UPDATEBATTLETASK*) { Unbuilt("Player::UpdatGCSBPTaskInfo"); }
    void UpdatGCSELTaskInfo(MSG_RESP_UPDATEBATTLETASK*) { Unbuilt("Player::UpdatGCSELTaskInfo"); }
    // The signature carries no length, so the data itself has to tell where it ends.
    void Server_RespBattleFpsData(const char*) { Unbuilt("Player::Server_RespBattleFpsData"); }
    float GetHeroFundTime() { return Unbuilt("Player::GetHeroFundTime"); }
    int GetTowerPropUses(int) { return Unbuilt("Player::GetTowerPropUses"); }
    bool CheckRacingTime(bool) { return Unbuilt("Player::CheckRacingTime"); }
    bool GoToPT() { return Unbuilt("Player::GoToPT"); }
};
