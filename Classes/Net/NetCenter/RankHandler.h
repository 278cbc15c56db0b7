// Rankings of all kinds come in one message, ten entries to a page. Screens show them with a RankingBoard.
#pragma once
#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/Logic/Player/Player_Profile.h"
#include "Classes/Logic/Tools/PlayerName.h"
#include "Classes/Net/Record.h"

struct WIRE MSG_RANKUSERINFO {
    std::array<char, 32> name, secondName;  // a player's name may go on in the second
    i64 userId;
    i32 thirdValue;
    i32 value;
    i64 secondValue;
    HeadInfo head;
    u8 flag, banner, unnamed94[2];  // banner: the alliance's

    std::string Name() const {  // reads on from the first field into the second
        const char* text = reinterpret_cast<const char*>(this);
        return PlayerName(WholeLetters({text, strnlen(text, name.size() + secondName.size())}), userId < 0);
    }
    std::string SecondName() const { return PlainText(TextOf(secondName)); }
};
static_assert(sizeof(MSG_RANKUSERINFO) == 96);

union MSG_RESP_RANKINFO {
    RECORD(1008, 1011);
    AT(4, u32 type; i64 user; i32 pageIndex, totalCount);
    AT(984, i32 ownRank);                       // 0: the player isn't ranked
    AT(992, i64 ownSecondValue; u16 ownValue);  // ownValue: for tasks, those of the alliance this week
    AT(1002, u8 entryCount);
    LIST(24, MSG_RANKUSERINFO, 10, entries, entryCount);
};

inline constexpr NC::Event<MSG_RESP_RANKINFO> RankingArrived{4222};  // for rankings of all types

// page: from 0; -1: the page with the player on it
void RequestPlayerRank(int page, int type, u32 selector, u8 world);

union MSG_REQUEST_PLAYERRANK {
    RECORD(32, 1010);
    AT(8, u64 me; u32 type; i32 page; u32 selector; u8 world);
};
