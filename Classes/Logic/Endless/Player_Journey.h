#pragma once
#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/Logic/Player/My.h"
#include "Classes/Net/NetCenter/EndlessJourneyHandler.h"

inline constexpr NC::Event<> JourneyChanged{4405};           // anything that is told below
inline constexpr NC::Event<int> JourneyRuneRaised{4406};     // 0: none has
inline constexpr NC::Event<bool> JourneyTalentRaised{4407};  // false: refused

// How far the user is on the endless journey, and what he takes along.
class Player_Journey {
  public:
    static constexpr int Runes = 40, MostSpells = 200;  // rune 0 is none; so many of one spell
    using Places = decltype(MSG_REQUEST_GCS_LINE_UP::places);
    const MSG_RESP_GCS_EL_INFO& GetInfo();
    void SetPlaces(const Places& places);                     // with which he has set out: the next stage has them, too
    int GetRunEntrance();                                     // the instance of the run that is under way; 0: none is
    const MSG_RESP_GCS_BATTLE_DATA_EX& GetEndlessBattleEx();  // what the last stage began with

    // ---- server time
    i64 GetPhaseEnd();  // it closes or opens then
    i64 GetGroupEnd();  // of the ranking in his group
    i64 GetSeasonEnd();

    int GetEndlessRuneLvById(int rune);
    int GetEndlessRuneTotal();        // the levels of all his runes
    int GetSpellRoom(int spell);      // so many more of it he may hold
    void UsrEndlessMagic(int place);  // he has cast it

    const std::vector<ExtBattleTask>& GetTasks();
    int GetGCSTaskRedNum();       // to be claimed
    void SetGCSELTask(int task);  // was claimed
    void UpdatGCSELTaskInfo(const MSG_RESP_UPDATEBATTLETASK* m);

    bool Update(const MSG_RESP_SYS_GCS_DATA& m);  // false: during a stage only his spells count
    void Server_RespGCSELInfo(const MSG_RESP_GCS_EL_INFO* m);
    void Server_RespEndlessBattleEx(const MSG_RESP_GCS_BATTLE_DATA_EX* m);
    void Server_RespGCSRuneUp(const MSG_RESP_GCS_RUNE_UP* m);
    void Server_RespEndlessMagic(const MSG_RESP_GCS_EL_MAGIC_BUY* m);
    void Server_RespTalentUpgrade(const MSG_RESP_GCS_LEGACY_UPGRADE* m);
};
