// Players' names, heads and frames, the heroes they show, and their profiles.
#pragma once
#include "Classes/Logic/Player/Player_Profile.h"
#include "Classes/Logic/Player/SocialHeroInfo.h"

enum E_Rename : u8 { Rename_Name, Rename_Avatar, Rename_Frame };

union MSG_RESP_RENAME {
    RECORD(56, 1061);
    AT(4, u8 result, kind);
    AT(12, HeadInfo worn);
    TEXT(24, 32, name);
};

union MSG_RESP_HEADFRAME_LIST {
    RECORD(820, 6347);
    AT(816, u8 count);
    // An entry takes 8 bytes, so 100 of them end at 816, exactly where count lies.
    LIST(16, HeadFrameInfo, 100, frames, count);
};

union MSG_UPDATE_HEADFRAME_INFO {
    RECORD(16, 6348);
    AT(4, u32 now; HeadFrameInfo frame);
};

union MSG_RESP_BUY_HEADFRAME {
    RECORD(19, 6350);
    AT(16, u16 frame; u8 result);
};

union MSG_RESP_PLAYER_HEAD_LIST {
    RECORD(1008, 1074);
    AT(16, u8 count);
    // With 24 bytes for each head, 41 of them fill the record from 24 to 1008.
    LIST(24, PlayerHeadInfo, 41, heads, count);
};

union MSG_REQUEST_PLAYER_PROFILE_HERO {
    RECORD(32, 1080);
    AT(28, u8 count);
    // Six ids of two bytes end at 28, where count lies; a seventh would overwrite it.
    LIST(16, u16, 6, heroes, count);
};

union MSG_RESP_PLAYER_CARD {
    RECORD(516, 1079);
    AT(5, u8 isBlocked, isFriend, flag, hasAlliance, heroCount);
    AT(24, i64 user; HeadInfo avatar; u32 power);
    TEXT(40, 32, name);
    TEXT(72, 32, alliance);
    AT(104, u16 skins, heroesOwned);
    // Six heroes of 68 bytes reach the end of the record: 108 + 6 * 68 = 516.
    LIST(108, SOCIAL_HEROINFO, 6, heroes, heroCount);
};

// An int here, while the request carries kind as a byte; RequestSearchUser narrows it.
enum E_PlayerSearchFrame : int { Search_Id, Search_Name };

union MSG_REQUEST_SEARCHUSER {
    RECORD(57, 1119);
    // The fields are packed: name starts at byte 25, right after kind, and its 32 bytes end the
    // record at 57.
    AT(16, i64 user; u8 kind; std::array<char, 32> name);
};

union MSG_RESP_SEARCHUSER {
    RECORD(64, 1120);
    AT(4, i32 power);
    AT(16, i64 user);
    TEXT(24, 32, name);
    AT(56, u8 result);  // 0: found
    // Byte 57 is skipped, so avatar needs an offset of its own.
    AT(58, HeadInfo avatar);
};

void RequestShowHeroList(MSG_REQUEST_PLAYER_PROFILE_HERO& request);
void RequestSearchUser(int kind, const char* name, i64 user);
