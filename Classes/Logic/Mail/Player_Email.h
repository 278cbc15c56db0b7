#pragma once
#include "Classes/DBC/ResInfo.h"
#include "Classes/Logic/Player/Player_Profile.h"
#include "Classes/Logic/Tools/PlainText.h"
#include "Classes/Logic/Tools/Single.h"

enum E_MailedBattle : u8 { Mailed_Raid = 1, Mailed_Duel = 10, Mailed_Rated };

// The report of a battle against the player's city, or of a duel.
struct WIRE BattleMail {
    char filler0[32];
    char name[32];  // the opponent's name
    i64 secondsAgo, user;
    i32 id, money, power;  // money: in a rated battle the points
    char filler1[8];
    i32 crystal;
    u32 video;
    u8 kind, isRead, result, filler2;
    u32 ownPower;  // 0: unknown
    HeadInfo head;

    bool operator==(const BattleMail&) const = default;
    std::string Name() const { return PlainText(TextOf(name)); }
};

union MSG_RESP_EMAILINFO {
    RECORD(968, 1103);
    AT(4, u8 page, count; u16 total);
    LIST(8, BattleMail, 8, mails, count);
};

union MSG_RESP_READEMAIL {
    RECORD(1024, 1106);
    AT(4, i32 mail);
    TEXT(8, 1016, info);
};

union MSG_RESP_NEWEMAILNOTICE {
    RECORD(8, 1112);
    AT(4, i32 count);
};

union MSG_RESP_GOODSEMAILINFO;
union MSG_RESP_LINKEMAILINFO;
union MSG_RESP_EMAILGOODS;
union MSG_RESP_AUTO_EMAILGOODS;

enum E_EmailKind : u8 { Email_Goods, Email_Link, Email_Kinds };

// A letter with goods or a link.
struct Letter {
    i32 id = 0;
    int type = 0;  // the text's template; 0: the letter has a text of its own
    std::string title, body;
    u32 time = 0;
    u16 hours = 0;          // hours until the letter is deleted
    bool isOpened = false;  // the goods were taken, or the link was opened
    std::vector<TypeResInfoBig> goods{};
    std::string address{};
};

// Letters: reports of what others have done to the player's city, gifts and links.
class Player_Email {
  public:
    static inline Single<Player_Email> m_pThis;
    const std::map<i32, BattleMail>& GetBattles() const { return m_battles; }
    const std::map<i32, Letter>& GetLetters(E_EmailKind kind) const { return m_letters[kind]; }
    int CountUnopened(E_EmailKind kind) const;
    int GetNewEmailCount() const { return m_new; }  // the number on the main screen's button
    void SetNewEmailCount();                        // counts them anew
    // True if `more` gifts fit into the mailbox; otherwise shows the text. Ask before a claim that is sent by mail.
    bool ChecktGoodsEmailCount(int more, int textId) const;
    void RequestEmail();              // asks for the first page; the others follow
    void RequestReadEmail(int mail);  // opens the battle's report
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

    std::map<i32, BattleMail> m_battles;  // by id; newer battles have higher ids
    std::array<std::map<i32, Letter>, Email_Kinds> m_letters;
    int m_page = 0, m_listed = 0, m_new = 0;  // m_listed: battles on the pages so far
    int m_newBattles = 0;                     // the server's count of attacks that it hasn't listed yet
};
