#pragma once
#include "xml/XmlRow.h"

// A frame around a player's head.
struct T_AvatarFrameInfo {
    u16 Id = xml("Id");
    std::array<char, 16> Icon = xml("Icon");
    i32 Name = xml("Name");
    u8 Access = xml("Access");  // how a player gets the frame
    i32 AccessTextID = xml("AccessTextID");
    i32 PARM1 = xml("PARM1");
    i32 PARM2 = xml("PARM2");
    u16 EffectiveTime = xml("EffectiveTime");
    std::vector<i32> EffectId = xml("EffectId");          // effects over the frame
    std::vector<i32> EffectLockId = xml("EffectLockId");  // effects while the frame is locked
    i32 ResTip = xml("ResTip");
};

namespace StaticDB {

const T_AvatarFrameInfo* GetAvatarFrameInfo(u16 id);
const std::map<u16, T_AvatarFrameInfo>& GetAvatarFrameInfos();
const std::vector<i32>& GetAvatarConfigHeroIDs();  // the heads that every player may use
u16 GetDefaultAvatarHeroID();
const std::vector<u16>& GetAvatarSkinHeroIDs();  // the heads that skins bring, a hero for each skin
u16 GetAvatarSkinIDByHeroID(u16 hero);           // 0: none
inline constexpr u16 GetDefaultAvatarFrameID() { return 1; }

}  // namespace StaticDB
