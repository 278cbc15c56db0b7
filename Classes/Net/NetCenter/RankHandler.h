// Rankings of all kinds come in one message, ten entries to a page. Each screen takes its own, by a line beside it:
//   static const RankingFor s_log({24}, &ConsortiaLogFrame::Server_RespConsortiaLog);
// What nobody takes is raised as event 4222.
#pragma once
#include "Classes/Logic/Player/Player_Profile.h"
#include "Classes/Logic/Tools/PlainText.h"
#include "Classes/Net/Message.h"

struct WIRE MSG_RANKUSERINFO {
    std::array<char, 32> name, secondName;  // a player's name may go on in the second
    i64 userId;
    i32 thirdValue;
    i32 value;
    i64 secondValue;
    HeadInfo head;
    u8 flag, unnamed93[3];

    std::string Name() const {  // over both
        const char* text = reinterpret_cast<const char*>(this);
        return PlainText({text, strnlen(text, name.size() + secondName.size())});
    }
};
static_assert(sizeof(MSG_RANKUSERINFO) == 96);

union MSG_RESP_RANKINFO {
    RECORD(1008);
    AT(4, u32 type; i64 user; i32 pageIndex, totalCount);
    AT(984, i32 ownRank);        // 0: he isn't on it
    AT(992, u32 allianceTasks);  // of this week, with the ranking of tasks
    AT(1002, u8 entryCount);
    LIST(24, MSG_RANKUSERINFO, 10, entries, entryCount);
};

// page: from 0, or -1 for the one with the user on it
void RequestPlayerRank(int page, int type, u32 selector, u8 world);

class RankingFor {
  public:
    template <class Screen>
    RankingFor(std::initializer_list<int> types, void (Screen::*take)(MSG_RESP_RANKINFO*)) {
        for (int type : types) _add(type, [take](MSG_RESP_RANKINFO* page) { (object<Screen>()->*take)(page); });
    }

  private:
    static void _add(int type, std::function<void(MSG_RESP_RANKINFO*)> take);
};
