// Shows the decisions of battle objects on the screen, and notes them in the battle's video.
#pragma once
#include "Classes/Logic/Battle/GameBattlePlayer.h"
#include "Classes/Logic/scene/ActionPlayer.h"
#include "battle/CBaseSoldier.h"

namespace show {

enum E_Command : u8 {
    Command_None = 0,
    Command_Move = 1,
    Command_Aim = 2,
    Command_Hurt = 3,
    Command_Throw = 4,
    Command_Place = 5
};
enum E_CommandFlag : u8 {
    Command_Stop = 1,
    Command_ClearPath = 2,
    Command_Resume = 4,
    Command_Revive = 8,
    Command_Dead = 16,
    Command_Halt = Command_Stop | Command_ClearPath
};

inline ActionPlayer* screen() { return ActionPlayer::GetInstance(); }

inline MSG_BATTLE_COMMAND_SINGLE* command(CBaseObject* object, E_Command kind, u8 flags = 0) {
    MSG_BATTLE_COMMAND_SINGLE* entry = GameBattlePlayer::Instance()->AddGameObjectCommand(object);
    entry->kind = kind;
    entry->flags |= flags;
    return entry;
}

void aim(CBaseObject* object, const CBaseObject* target);
void halt(CBaseObject* object);                   // stops the object, on the screen too, but not in the video
void stop(CBaseObject* object);                   // stops the object, in the video too
void resume(CBaseObject* object);                 // the object walks on
void step(CBaseObject* object, Kq_Point_ place);  // adds a place to the object's way
bool makeRoom(CBaseSoldier* walker);              // for a way of which he walks the last piece; false: there is more
void sent(CBaseObject* object, Kq_Point_ place);  // notes in the video that the object went straight to this place

}  // namespace show
