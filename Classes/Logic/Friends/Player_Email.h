#pragma once
#include "Classes/DBC/ResInfo.h"
#include "Classes/Logic/Player/Player_Profile.h"
#include "Classes/Logic/Tools/PlainText.h"
#include "Classes/Logic/Tools/Single.h"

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
    std::string Name() const { return PlainText({name, strnlen(name, sizeof name)}); }
};

union MSG_RESP_EMAILINFO {
    RECORD(968);
    AT(4, u8 page, count; u16 total);
    LIST(8, BattleMail, 8, mails, count);
};

union MSG_RESP_READEMAIL {
    RECORD(1024);
    AT(4, i32 mail);
    TEXT(8, 1016, info);
};

union MSG_RESP_NEWEMAILNOTICE {
    RECORD(8);
    AT(4, i32 count);
};

union MSG_RESP_GOODSEMAILINFO;
union MSG_RESP_LINKEMAILINFO;
union MSG_RESP_EMAILGOODS;
union MSG_RESP_AUTO_EMAILGOODS;

enum E_EmailKind : u8 { Email_Goods, Email_Link, Email_Kinds };

// A letter that brings something, or leads somewhere.
struct Letter {
    i32 id = 0;
    int type = 0;  // how it is worded; 0: in its own words
    std::string title, body;
    u32 time = 0;
    u16 hours = 0;          // until it is thrown away
    bool isOpened = false;  // its goods were taken, or its link was seen
    std::vector<TypeResInfoBig> goods{};
    std::string address{};
};

// The user's mail: what others have done to his city, and letters.
class Player_Email {
  public:
    static inline Single<Player_Email> m_pThis;
    const std::map<i32, BattleMail>& GetBattles() const { return m_battles; }
    const std::map<i32, Letter>& GetLetters(E_EmailKind kind) const { return m_letters[kind]; }
    int CountUnopened(E_EmailKind kind) const;
    int GetNewEmailCount() const { return m_new; }  // on the main screen's letters
    void SetNewEmailCount();                        // counts them anew
    // Whether so many more gifts find room in the mail; otherwise says so. Ask before a claim that is sent by mail.
    bool ChecktGoodsEmailCount(int more, int textId) const;
    void RequestEmail();              // the rest comes page by page
    void RequestReadEmail(int mail);  // its report opens
    void ClearEmail();

    void Server_RespEmailInfo(const MSG_RESP_EMAILINFO* message);
    void Server_RespReadEmail(const MSG_RESP_READEMAIL* message);
    void Server_RespNewEmailNotice(const MSG_RESP_NEWEMAILNOTICE* message);
    void Server_RespGoodsEmailInfo(const MSG_RESP_GOODSEMAILINFO* message);
    void Server_RespLinkEmail(const MSG_RESP_LINKEMAILINFO* message);
    void Server_RespGoodsEmail(const MSG_RESP_EMAILGOODS* message);
    void Server_RespAutoEmailGoods(const MSG_RESP_AUTO_EMAILGOODS* message);
    void Server_RespDeleteEmail(const MSG_RESP_AUTO_EMAILGOODS* message);

  private:
    void _setNew(int count);
    void _tellNew();
    void _keep(E_EmailKind kind, Letter letter, int total);
    void _open(E_EmailKind kind, i32 id);
    int GetMsgErrorTextID() const;

    std::map<i32, BattleMail> m_battles;  // by their ids, which grow
    std::array<std::map<i32, Letter>, Email_Kinds> m_letters;
    int m_page = 0, m_new = 0;
    int m_newBattles = 0;  // as the server counts them; once the mail has been opened, the screen knows better
};
