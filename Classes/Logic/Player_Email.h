#pragma once
#include "Classes/Logic/Player_Profile.h"
#include "Classes/Logic/Single.h"
#include "engine/Log.h"

enum E_MailedBattle : u8 { Mailed_Raid = 1, Mailed_Duel = 10, Mailed_Rated };

// Of a battle against the user's city, or against himself.
struct WIRE BattleMail {
    char filler0[32];
    char name[32];  // of the opponent
    i64 secondsAgo, user;
    i32 id, money, power;  // money: points in a rated battle
    char filler1[8];
    i32 crystal;
    u32 video;
    u8 kind, isRead, result, filler2;
    u32 ownPower;  // 0: unknown
    HeadInfo head;

    bool operator==(const BattleMail&) const = default;
    std::string Name() const { return {name, strnlen(name, sizeof name)}; }
};

union MSG_RESP_EMAILINFO {
    RECORD(968);
    AT(4, u8 page, count; u16 total);
    LIST(8, BattleMail, 8, mails, count);
};

union MSG_RESP_READEMAIL {
    RECORD(520);
    AT(4, i32 mail);
    TEXT(8, 512, info);
};

union MSG_RESP_NEWEMAILNOTICE {
    RECORD(8);
    AT(4, i32 count);
};

// The user's mail: what others have done to his city.
class Player_Email {
  public:
    static inline Single<Player_Email> m_pThis;
    const std::map<i32, BattleMail>& GetBattles() const { return m_battles; }
    int GetNewEmailCount() const { return m_new; }  // on the main screen's letters
    void RequestEmail();                            // the rest comes page by page
    void RequestReadEmail(int mail);                // its report opens
    void ClearEmail();
    void Server_RespEmailInfo(const MSG_RESP_EMAILINFO* message);
    void Server_RespReadEmail(const MSG_RESP_READEMAIL* message);
    void Server_RespNewEmailNotice(const MSG_RESP_NEWEMAILNOTICE* message);

    bool ChecktGoodsEmailCount(int, int) {
        return Unbuilt("Player_Email::ChecktGoodsEmailCount"), true;
    }  // there is room
    void Server_RespGoodsEmail(const char*) { Unbuilt("Player_Email::Server_RespGoodsEmail"); }
    void Server_RespGoodsEmailInfo(const char*) { Unbuilt("Player_Email::Server_RespGoodsEmailInfo"); }
    void Server_RespAutoEmailGoods(const char*) { Unbuilt("Player_Email::Server_RespAutoEmailGoods"); }
    void Server_RespLinkEmail(const char*) { Unbuilt("Player_Email::Server_RespLinkEmail"); }
    void Server_RespDeleteEmail(const char*) { Unbuilt("Player_Email::Server_RespDeleteEmail"); }

  private:
    void _setNew(int count);
    std::map<i32, BattleMail> m_battles;  // by their ids, which grow
    int m_page = 0, m_new = 0;
};
