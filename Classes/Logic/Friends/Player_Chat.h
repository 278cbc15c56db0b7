#pragma once
#include "Classes/Logic/Friends/MAIN_CHAT_ITEM.h"
#include "Classes/Logic/Player/My.h"
#include "Classes/Logic/Player/Player_Profile.h"
#include "Classes/Logic/Player/SocialHeroInfo.h"

enum E_VoiceChannel : u8;
struct OfflineLine;
union MSG_REQUEST_SOCIAL_CHAT;
union MSG_REQUEST_VOICECHAT;
union MSG_RESP_CHAT_STATUS;
union MSG_RESP_CONSORTIA_CHATINFO;
union MSG_RESP_GETWORLDCHAT;
union MSG_RESP_GETWORLDCHAT_HEROINFO;
union MSG_RESP_HEROINFO_SOCIAL_CHAT_OFFLINE;
union MSG_RESP_PLAYER_CHAT_INFO_LIST;
union MSG_RESP_PRIVATE_CHAT_ROLE;
union MSG_RESP_SNATCH_GIFT_BAG_INFO;
union MSG_RESP_SOCIAL_CHAT_HEROINFO;
union MSG_RESP_SOCIAL_CHAT_OFFLINE;
union MSG_RESP_VOICECHATEX;
union MSG_RESP_WORLDCHAT;

// A line of a private conversation. Screens that still have to show the line keep it, too.
struct UserChatBase {
    virtual ~UserChatBase() = default;
    static inline i32 nCurIndex = 0;

    bool isVoice = false, isMine = false;
    i64 time = 0;  // milliseconds
    i32 index = ++nCurIndex;
    HeadInfo head{};
    E_ChatLine kind = ChatLine_Text;
    std::string text;  // passed through PlainText
    SOCIAL_HEROINFO hero{};
};
using UserChatLine = std::shared_ptr<UserChatBase>;

// A voice message, in pieces until the last piece has come.
struct UserVoiceChat : UserChatBase {
    i64 user = 0;  // the speaker
    u8 seconds = 0, pieces = 0, received = 0;
    std::string sound;
    std::string GetVoiceFile() const;  // "" until all pieces have come
};

enum E_OfflineLines : u8 { Offline_Unknown, Offline_Asked, Offline_Loaded };

struct UserChatData {
    i64 user = -1;
    std::string name;
    i32 power = -1;  // -1: unknown
    u32 time = 0;    // when the last line came, in seconds; 0: there are no lines
    u8 role = 0;
    E_OfflineLines offline = Offline_Unknown;
    HeadInfo head{};
    std::vector<UserChatLine> lines;
};
using UserChats = std::vector<std::unique_ptr<UserChatData>>;

// A member who has written in the alliance's chat.
struct ChatBaseInfo {
    HeadInfo head{};
    std::string name;
};

// What the player writes and reads. Each conversation keeps its newest fifty lines, and so does each list of heroes or
// gifts from them.
class Player_Chat {
  public:
    void DoChat(int channel, const std::string& text, i64 partner);
    void GetWorldChat(int channel);
    void InitChatList();  // loads what the account that has signed in has settled
    void SaveChatList();  // saves which channels the main screen shows
    void _chatUpdate(float seconds);

    // ---- conversations, the latest first
    const UserChats& GetUserChats();
    UserChatData* GetUserChatList(i64 partner);  // null: there is no conversation with this partner
    void AddUserChatData(i64 user);              // user: a friend
    void AddUserChatData(UserChatData partner);  // partner: any player
    void DelUserChatData(i64 partner);
    void DelChat(int index);
    const ChatBaseInfo* GetChatBaseInfo(i64 user);
    void _renameChat(i64 partner, const std::string& name, i32 power);  // takes over the name from the list of contacts

    // ---- heroes shown off in a chat; null: the hero is no longer known
    const SOCIAL_HEROINFO* GetChatHeroInfo(u8 channel, int index);
    const SOCIAL_HEROINFO* GetSocialChatHeroInfo(i64 sender, int number);
    const SOCIAL_HEROINFO* GetSocialChatHeroInfoByIndexId(int index);
    const SOCIAL_HEROINFO* GetPrivateChatHeroInfo(i64 partner, int line);

    // ---- gifts left in a chat
    void SetDailyGiftSnatchNum(u32 taken);
    bool MaySnatchGift();  // true until today's limit is reached
    const MSG_RESP_SNATCH_GIFT_BAG_INFO* GetSnatchGiftBag(const T_SnatchGiftBag& gift);
    void DoGetSnatchGiftBagInfo(const T_SnatchGiftBag& gift);

    // ---- voice messages
    void AddressVoice(E_VoiceChannel channel, i64 partner);  // when the player begins to talk; partner: if private
    void SendVoiceChat(const std::vector<u8>& sound, int seconds);
    std::shared_ptr<UserVoiceChat> GetVoiceChat(int index);

    void Server_RespChat(MSG_REQUEST_SOCIAL_CHAT* line);
    void Server_RespGetWorldChat(MSG_RESP_GETWORLDCHAT* lines);
    void Server_RespWorldChat(MSG_RESP_WORLDCHAT* refusal);
    void Server_RespConsortiaChatInfo(MSG_RESP_CONSORTIA_CHATINFO* line);
    void Server_RespChatStatus(MSG_RESP_CHAT_STATUS* status);
    void Server_RespPrivateChatRole(MSG_RESP_PRIVATE_CHAT_ROLE* partners);
    void Server_RespSpecialPrivateChatRole(MSG_RESP_PRIVATE_CHAT_ROLE* partners);
    void Server_RespPlayerChatInfoList(MSG_RESP_PLAYER_CHAT_INFO_LIST* users);
    void Server_RespSocialChatOffline(MSG_RESP_SOCIAL_CHAT_OFFLINE* lines);
    void Server_RespWorldChatHeroInfo(MSG_RESP_GETWORLDCHAT_HEROINFO* heroes);
    void Server_RespSocialChatHeroInfo(MSG_RESP_SOCIAL_CHAT_HEROINFO* hero);
    void Server_RespHeroInfoSocialChatOffline(MSG_RESP_HEROINFO_SOCIAL_CHAT_OFFLINE* heroes);
    void Server_RespSnatchGiftBag(MSG_RESP_SNATCH_GIFT_BAG_INFO* gift);
    void Server_RespVoiceChat(MSG_REQUEST_VOICECHAT* piece);
    void Server_RespVoiceChatEx(MSG_RESP_VOICECHATEX* piece);

  private:
    // ---- shared by the files of this feature
    void _receivePrivate(const MSG_REQUEST_SOCIAL_CHAT& line);
    UserChatData& _openChat(i64 partner, const std::string& name, const HeadInfo* head);
    void _append(UserChatData& chat, UserChatLine line, bool tells);
    void _sortChats();
    void _chatUserChatData(UserChatData& chat);
    std::vector<i64> _fillRoles(const MSG_RESP_PRIVATE_CHAT_ROLE& partners);
    void _toAlliance(const MSG_RESP_CONSORTIA_CHATINFO& line);  // kept until the alliance's history has been loaded
    void _deliverAlliance();
    void _readAllianceOffline(const MSG_RESP_SOCIAL_CHAT_OFFLINE& page);
    void _readPrivateOffline(const MSG_RESP_SOCIAL_CHAT_OFFLINE& page);
    SOCIAL_HEROINFO _takePrivateHero(i64 owner, int number);
    i64 _firstVoiceTime();
    void _sendVoice(const std::vector<u8>& sound, int seconds);
    // Shown if the line's channel is chosen; private lines always are.
    static void _tellStrip(const MAIN_CHAT_ITEM& line);
};
