/*
 * Passes decisions about battle objects to the screen and to entries of the battle's video. An
 * object without a node skips the screen calls, but its own path still changes. Neither halt nor
 * step writes to the video, so makeRoom can renew a path without a trace there.
 */
#include "battle/BattleShow.h"

namespace show {

void aim(CBaseObject* object, const CBaseObject* target) {
    MSG_BATTLE_COMMAND_SINGLE* entry = command(object, Command_Aim);
    // Low byte first: id 0x1234 gives a = 0x34 and b = 0x12.
    entry->a = u8(target->primaryID);
    entry->b = u8(target->primaryID >> 8);
}

void halt(CBaseObject* object) {
    object->ClearPath();
    INode* node = object->GetINode();
    if (!node) return;
    const Kq_Point_ at = object->getPosition();
    screen()->ClearPath(node);
    screen()->Stop(node, at.x, at.y);
}

void stop(CBaseObject* object) {
    halt(object);
    command(object, Command_None, Command_Halt);
}

void resume(CBaseObject* object) {
    object->ResumeMove();
    if (INode* node = object->GetINode()) screen()->ResumeMove(node);
    command(object, Command_None, Command_Resume);
}

void step(CBaseObject* object, Kq_Point_ place) {
    object->AddMovePoint(place.x, place.y);
    if (INode* node = object->GetINode()) screen()->AddMovePoint(node, place.x, place.y, 0);
}

bool makeRoom(CBaseSoldier* walker) {
    if (!walker->IsOnLastPlace()) return false;
    // Must be read before halt clears the path.
    const Kq_Point_ last = walker->GetMoveTargetCellId();
    halt(walker);
    step(walker, last);
    return true;
}

void sent(CBaseObject* object, Kq_Point_ place) {
    MSG_BATTLE_COMMAND_SINGLE* entry = command(object, Command_Move, Command_Halt);
    // Splitting by 100 makes each part fit a byte: x = 1234 gives a = 34, c = 12.
    entry->a = u8(place.x % 100);
    entry->b = u8(place.y % 100);
    entry->c = i8(place.x / 100);
    entry->d = i8(place.y / 100);
}

}  // namespace show
