/*
 * Provides the shared object through which battles are recorded and replayed. Plain operations
 * hand their names to Unbuilt, while those that add an entry go through unused(), which also gives
 * the caller a blank entry to write into.
 */
#pragma once
#include "Classes/Logic/BattleVideoRecords.h"
#include "engine/Log.h"

class CBaseObject;
class CBaseSoldier;
// Declared only, which is enough because PushTotalMsg takes the union by reference and doesn't
// look inside.
union MSG_REQUEST_BATTLE_STATIC;

// Records what battles show, and plays such videos.
class GameBattlePlayer {
  public:
    static GameBattlePlayer* Instance() {
        static GameBattlePlayer object;
        return &object;
    }
    void GameVideoPlay() { Unbuilt("GameBattlePlayer::GameVideoPlay"); }
    void Reset() { Unbuilt("GameBattlePlayer::Reset"); }
    void Quit() { Unbuilt("GameBattlePlayer::Quit"); }
    void SetGameVideoPlayerX(int) { Unbuilt("GameBattlePlayer::SetGameVideoPlayerX"); }

    void GameVideoMapID(u8) { Unbuilt("GameBattlePlayer::GameVideoMapID"); }
    void GameVideoBegin(int) { Unbuilt("GameBattlePlayer::GameVideoBegin"); }
    void ResetIndexGuid() { Unbuilt("GameBattlePlayer::ResetIndexGuid"); }
    void SetCurrFPS(u16) { Unbuilt("GameBattlePlayer::SetCurrFPS"); }
    void PackageBattleMsg(int) { Unbuilt("GameBattlePlayer::PackageBattleMsg"); }  // -1: the last one
    void ClearBattleMsg() { Unbuilt("GameBattlePlayer::ClearBattleMsg"); }
    void PushTotalMsg(const MSG_REQUEST_BATTLE_STATIC&) { Unbuilt("GameBattlePlayer::PushTotalMsg"); }
    bool SetStartREC() { return Unbuilt("GameBattlePlayer::SetStartREC"); }
    // Unbuilt's result converts to the return type, here a set, just as it does to bool in
    // SetStartREC.
    std::set<u16> TakeMovedObjects() { return Unbuilt("GameBattlePlayer::TakeMovedObjects"); }

    // ---- recording: each adds an entry for the caller to fill in
    MSG_BATTLE_INIT_SINGLE* AddGameObjectData(CBaseObject*, u32 /*extra*/, u8 /*level*/, u32 /*buildingStatus*/) {
        return unused<MSG_BATTLE_INIT_SINGLE>("GameBattlePlayer::AddGameObjectData");
    }
    void AddGameObjectData(MSG_BATTLE_INIT_SINGLE*) { Unbuilt("GameBattlePlayer::AddGameObjectData"); }
    MSG_BATTLE_SECTION_SINGLE* AddGameObjectSection(CBaseObject*) {
        return unused<MSG_BATTLE_SECTION_SINGLE>("GameBattlePlayer::AddGameObjectSection");
    }
    MSG_BATTLE_SPELL_SINGLE* AddGameObjectSpell(CBaseObject*) {
        return unused<MSG_BATTLE_SPELL_SINGLE>("GameBattlePlayer::AddGameObjectSpell");
    }
    MSG_BATTLE_COMMAND_SINGLE* AddGameObjectCommand(CBaseObject*) {
        return unused<MSG_BATTLE_COMMAND_SINGLE>("GameBattlePlayer::AddGameObjectCommand");
    }
    void AddGameObjectMagicMoving(CBaseSoldier*) { Unbuilt("GameBattlePlayer::AddGameObjectMagicMoving"); }

  private:
    template <class T>
    static T* unused(const char* operation) {
        // One entry for each type T, static so that the returned pointer stays valid after the
        // call and is not null.
        static T entry;
        // The braces matter: with parentheses this would declare a variable called operation
        // instead of making an Unbuilt from the parameter.
        Unbuilt{operation};
        // Clears what the previous caller wrote and returns the same address, so an entry of type
        // T keeps its contents only until the next request for that type.
        return &(entry = {});
    }
};
