/*
 * Keeps the user's avatar, frame and time of registration in file statics.
 */
#include "Classes/Logic/Player_Profile.h"

#include "Classes/DBC/StaticDB_Avatar.h"

static HeadInfo s_head{};
static u32 s_registerTime;

void Player_Profile::SetHeadInfo(HeadInfo head) { s_head = head; }

HeadInfo Player_Profile::GetHeadInfo() {
    // 0 means not chosen; the default is filled in at each reading and never stored, separately
    // for avatar and frame.
    return {s_head.avatar ? s_head.avatar : StaticDB::GetDefaultAvatarHeroID(),
            s_head.frame ? s_head.frame : StaticDB::GetDefaultAvatarFrameID()};
}

void Player_Profile::SetRegisterTime(u32 time) { s_registerTime = time; }
u32 Player_Profile::GetRegisterTime() { return s_registerTime; }
