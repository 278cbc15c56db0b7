#pragma once
#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/Logic/Player/My.h"
#include "Classes/Net/NetCenter/EndlessJourneyHandler.h"

inline constexpr NC::Event<> JourneyChanged{4405};           // anything that Player_Journey holds
inline constexpr NC::Event<int> JourneyRuneRaised{4406};     // the raised rune; 0: none
inline constexpr NC::Event<bool> JourneyTalentRaised{4407};  // false: refused

// The endless journey: how far the player has come, and the heroes, runes and spells on the way.
class Player_Journey {
  public:
    static constexpr int Runes = 40;  // rune 0 is none
    using Places = decltype(MSG_REQUEST_GCS_LINE_UP::places);
    const MSG_RESP_GCS_EL_INFO& GetInfo();
    void SetPlaces(const Places& places);  // the places with which the player has set out; the next stage keeps them
    int GetRunEntrance();                  // the instance of the present run; 0: no run
    const MSG_RESP_GCS_BATTLE_DATA_EX& GetEndlessBattleEx();  // the data that the last stage began with

    // ---- server time
    i64 GetPhaseEnd();  // when the journey closes, or opens again
    i64 GetGroupEnd();  // the end of the ranking in the player's group
    i64 GetSeasonEnd();

    int GetEndlessRuneLvById(int rune);
    int GetEndlessRuneTotal();        // the sum of all runes' levels
    int GetSpellRoom(int spell);      // how many more of the spell the player may hold
    void UsrEndlessMagic(int place);  // the player has cast this place's spell

    const std::vector<ExtBattleTask>& GetTasks();
    int GetGCSTaskRedNum();       // tasks that can be claimed
    void SetGCSELTask(int task);  // marks the task as claimed
    void UpdatGCSELTaskInfo(const MSG_RESP_UPDATEBATTLETASK* m);

    bool Update(const MSG_RESP_SYS_GCS_DATA& m);  // false: a stage is on, and only the player's spells were taken over
    void Server_RespGCSELInfo(const MSG_RESP_GCS_EL_INFO* m);
    void Server_RespEndlessBattleEx(const MSG_RESP_GCS_BATTLE_DATA_EX* m);
    void Server_RespGCSRuneUp(const MSG_RESP_GCS_RUNE_UP* m);
    void Server_RespEndlessMagic(const MSG_RESP_GCS_EL_MAGIC_BUY* m);
    void Server_RespTalentUpgrade(const MSG_RESP_GCS_LEGACY_UPGRADE* m);
};
