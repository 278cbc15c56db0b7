// Chat lines, and what comes with them: heroes shown off, voices and gifts.
#pragma once
#include "Classes/Logic/Friends/MAIN_CHAT_ITEM.h"
#include "Classes/Logic/Player/Player_Profile.h"
#include "Classes/Logic/Player/SocialHeroInfo.h"

enum E_ChatChannel : u8 {
    Chat_Society = 0,  // ready-made phrases
    Chat_Private = 1,
    Chat_Alliance = 2,
    Chat_Invitation = 3,  // an alliance looks for members
    Chat_TeamDungeon = 5,
    Chat_TeamDefend = 6,
    Chat_World = 7,
    Chat_Lan = 8,
    Chat_PowerWar = 10,  // and up: the group's number is added
    Chat_AskNew = 100,   // asks for new lines, and says nothing
};

// ---- lines

// An invitation has the alliance's banner as sender, the power as receiver, and its text as name.
union MSG_REQUEST_SOCIAL_CHAT {
    RECORD(204, 1121);
    AT(8, i64 sender, receiver; i32 alliance; u8 channel; E_ChatLine kind);
    TEXT(30, 32, name);
    TEXT(62, 128, text);
    AT(192, i64 time; HeadInfo avatar);
};

union MSG_REQUEST_SOCIAL_CHAT_CS {
    RECORD(276, 1123);
    AT(8, i64 sender);
    AT(28, u8 channel; E_ChatLine kind);
    TEXT(30, 32, name);
    TEXT(62, 128, text);
    AT(192, SOCIAL_HEROINFO hero);
    AT(272, HeadInfo avatar);
};

enum E_ChatSpeaker : u8 { Speaker_Player, Speaker_System, Speaker_Notice };

struct WIRE MSG_RESP_GETWORLDCHAT_TEMP {
    i64 sender;
    u32 time;
    E_ChatSpeaker speaker;
    E_ChatLine kind;
    u16 unnamed14;
    u32 value;  // a hero's index, or a gift's id
    std::array<char, 32> name;
    std::array<char, 128> text;
    HeadInfo head;
};
static_assert(sizeof(MSG_RESP_GETWORLDCHAT_TEMP) == 184);

union MSG_RESP_GETWORLDCHAT {
    RECORD(936, 1014);
    AT(4, i32 channel, count);
    LIST(16, MSG_RESP_GETWORLDCHAT_TEMP, 5, lines, count);  // the newest line first
};

union MSG_RESP_WORLDCHAT {
    RECORD(17, 1064);
    AT(4, i32 channel);
    AT(16, u8 reason);
};

union MSG_RESP_CONSORTIA_CHATINFO {
    RECORD(592, 1063);
    AT(8, i64 sender; i32 alliance, channel);
    TEXT(24, 32, name);
    TEXT(56, 512, text);
    AT(568, E_ChatLine kind);
    AT(570, HeadInfo avatar);
    AT(584, i64 time);  // time in milliseconds, or a gift's id

    void SetName(std::string_view text) { _set(24, 32, text); }
    void SetText(std::string_view text) { _set(56, 512, text); }

  private:
    void _set(int offset, int size, std::string_view text) {
        std::fill_n(bytes + offset, size, 0);
        text.copy(reinterpret_cast<char*>(bytes) + offset, size - 1);
    }
};

union MSG_RESP_CHAT_STATUS {
    RECORD(5, 1137);
    AT(4, u8 isBanned);
};

union MSG_RESP_BLOCKCHATUSER {
    RECORD(1024, 1135);
    AT(4, u16 kind; i16 count);
    LIST(8, i64, 127, users, count);
};

// ---- the player's private chats, and lines that came while he was away

struct WIRE ChatRole {
    i64 user;
    HeadInfo head;
    std::array<char, 32> name;
    u8 role, unnamed45[3];
};
static_assert(sizeof(ChatRole) == 48);

union MSG_RESP_PRIVATE_CHAT_ROLE {
    RECORD(977, 1151, 1154);
    AT(976, u8 count);
    LIST(16, ChatRole, 20, roles, count);
};
using MSG_RESP_SPECIAL_PRIVATE_CHAT_ROLE = MSG_RESP_PRIVATE_CHAT_ROLE;

union MSG_RESP_PLAYER_CHAT_INFO_LIST {
    RECORD(984, 1076);
    AT(4, u8 count);
    AT(8, i32 page);  // 2: the last page
    LIST(24, ChatRole, 20, users, count);
};

struct WIRE OfflineLine {
    i64 sender;
    i64 owner;  // the owner of the hero that is shown; in an alliance's line: the alliance
    i64 time;
    u8 channel;
    E_ChatLine kind;
    u16 unnamed26;
    std::array<char, 128> text;
    u32 unnamed156;
};
static_assert(sizeof(OfflineLine) == 160);

union MSG_RESP_SOCIAL_CHAT_OFFLINE {
    RECORD(994, 1147);
    AT(8, i64 first, second; i32 count);
    LIST(32, OfflineLine, 6, lines, count);
    AT(992, u8 isLast, isPrivate);
};

// ---- heroes shown off

union MSG_RESP_GETWORLDCHAT_HEROINFO {
    RECORD(349, 1124);
    AT(4, i32 count);
    LIST(8, SOCIAL_HEROINFO, 5, heroes, count);
    AT(348, u8 channel);
};

union MSG_RESP_SOCIAL_CHAT_HEROINFO {
    RECORD(96, 1122);
    AT(4, u16 index; u8 isPrivate);
    AT(8, i64 owner; SOCIAL_HEROINFO hero);  // owner: in private lines the receiver
    AT(88, i64 unnamed88);
};

struct WIRE OfflineHero {
    i64 sender, receiver;
    SOCIAL_HEROINFO hero;
    u32 unnamed84;
    i64 unnamed88;
    u16 index;
    u8 isPrivate, unnamed99[5];
};
static_assert(sizeof(OfflineHero) == 104);

union MSG_RESP_HEROINFO_SOCIAL_CHAT_OFFLINE {
    RECORD(540, 1148);
    AT(536, i32 count);
    LIST(16, OfflineHero, 5, heroes, count);
};

// ---- voices, in pieces

enum E_VoiceChannel : u8 {
    Voice_Private = 0,
    Voice_Alliance = 1,
    Voice_TeamDungeon = 2,
    Voice_TeamDefend = 3,
    Voice_Lan = 8
};

union MSG_REQUEST_VOICECHAT {
    static constexpr int Start = 32, Room = 984;  // the piece of the recording
    RECORD(1016, 1048);
    AT(8, i64 sender, target; u16 length; u8 count, number; E_VoiceChannel channel; u8 seconds);
    TEXT(32, 32, name);  // only in the first piece: the speaker's name
    AT(64, HeadInfo avatar);
};

union MSG_RESP_VOICECHATEX {
    static constexpr int Start = 64, Room = 824;
    RECORD(888, 1053);
    AT(8, i64 sender, target; u16 length; u8 count, number; E_VoiceChannel channel; u8 seconds);
    TEXT(64, 32, name);
    AT(96, HeadInfo avatar);
};

// ---- gifts

struct WIRE SnatchShare {
    i64 user;
    std::array<char, 32> name;
    u32 amount, unnamed44;
};
static_assert(sizeof(SnatchShare) == 48);

union MSG_RESP_SNATCH_GIFT_BAG_INFO {
    static constexpr u8 Shares = 10, Closed = 3;  // Closed: a value of `state`
    RECORD(568, 1156);
    AT(16, i64 sender, id);
    AT(38, u8 channel, state, count, takenToday, isTaken);
    LIST(48, SnatchShare, Shares, shares, count);
    TEXT(528, 32, name);
    AT(560, HeadInfo avatar);

    bool IsAllGone() const { return count >= Shares; }
};

void RequestChat(int channel, const std::string& text, i64 partner, u8 kind);
void RequestInvite(i32 alliance);  // tells everyone that the alliance looks for members
void RequestGetWorldChat(int channel);
void RequestGetSelectChat(int channels);  // a bit each: the world, phrases, lan
void RequestPrivateChatRole();
void RequestDelPrivateChatRole(i64 partner);
void RequestSpecialPrivateChatRole(const std::vector<i64>& users);
void RequestPlayerChatInfoList(const std::vector<i64>& users);
void RequestSocialChatOffline(u8 channel, i64 partnerOrAlliance, bool isRead);
void RequestSnatchGiftBag(const T_SnatchGiftBag& gift, bool confirmed);

union MSG_REQUEST_GETWORLDCHAT {
    RECORD(12, 1013);
    AT(8, i32 channel);
};

union MSG_REQUEST_GETSELECTCHAT {
    RECORD(12, 1068);
    AT(8, i32 channels);
};

union MSG_REQUEST_DELPRIVATECHATROLE {
    RECORD(24, 1152);
    AT(16, i64 partner);
};

union MSG_REQUEST_SPECIALPRIVATECHATROLE {
    RECORD(184, 1153);
    AT(176, u8 count);
    LIST(16, i64, 20, users, count);
};

union MSG_REQUEST_PLAYERCHATINFOLIST {
    RECORD(184, 1075);
    AT(8, u8 count, filler9[3]; i32 page);  // 2: the last page
    LIST(24, i64, 20, users, count);
};

union MSG_REQUEST_SOCIALCHATOFFLINE {
    RECORD(42, 1146);
    AT(16, i64 partner; i32 alliance; u8 filler28[12], channel, isRead);
};

union MSG_REQUEST_SNATCHGIFTBAG {
    RECORD(44, 1155);
    AT(16, i64 sender, id; u8 filler32[4], confirmed, channel);
};
