/*
 * Sends chat lines and the requests for old lines, private partners and gifts, and passes what
 * arrives to Player_Chat or, for room lines and blocked users, to ChatFrame. Lists of users are
 * split into pages of twenty. A spoken line waits for any of several messages, because the
 * channels echo it differently. Some messages also raise g_IsPassActive before they are handed on.
 */
#include "Classes/Net/NetCenter/ChatHandler.h"

#include "Classes/Logic/Friends/Player_Chat.h"
#include "Classes/Logic/Tools/Tool_Text.h"
#include "Classes/Net/Awaited.h"
#include "Classes/Net/Message.h"
#include "Classes/Net/NetMessage.h"
#include "Classes/UI/Chat/ChatFrame.h"

// Must match the room for users in both records that are filled page by page below.
static constexpr size_t PerPage = 20;

// Who says something hears it, too, on each channel in its own way.
static constexpr Answers Heard = answeredBy<1121, 1063, 1064, 1014, 1123>;

void RequestChat(int channel, const std::string& line, i64 partner, u8 kind) {
    constexpr size_t Longest = 127;
    // 127 bytes leave one of the field's 128 for the closing zero. If the last of them begins a
    // three-byte character, that byte goes too, and 126 are sent.
    std::string whole = line.substr(0, Longest);  // without a half character at the end
    CutInvalidUTF8Tail(whole);
    // Only a private line names a receiver, so a partner given with another channel is dropped.
    MSG_REQUEST_SOCIAL_CHAT request{.receiver = channel == Chat_Private ? partner : 0,
                                    .alliance = -1,
                                    .channel = u8(channel),
                                    .kind = E_ChatLine(kind)};
    request.text(whole);
    send(request, channel == Chat_AskNew ? unanswered : Heard);
}

void RequestInvite(i32 alliance) {
    send(MSG_REQUEST_SOCIAL_CHAT{.alliance = alliance, .channel = Chat_Invitation}, Heard);
}
void RequestGetWorldChat(int channel) { send(MSG_REQUEST_GETWORLDCHAT{.channel = channel}, unanswered); }
void RequestGetSelectChat(int channels) { send(MSG_REQUEST_GETSELECTCHAT{.channels = channels}, unanswered); }
void RequestPrivateChatRole() { sendQuestion<1150, 16>(); }
void RequestDelPrivateChatRole(i64 partner) { send(MSG_REQUEST_DELPRIVATECHATROLE{.partner = partner}, unanswered); }

void RequestSpecialPrivateChatRole(const std::vector<i64>& users) {
    // 45 users make three messages, with 20, 20 and 5. An empty list sends nothing.
    for (size_t first = 0; first < users.size(); first += PerPage) {
        MSG_REQUEST_SPECIALPRIVATECHATROLE request{};
        // Passes on all the remaining users, so the step of the loop relies on the list taking no
        // more than its 20.
        request.users(std::span(users).subspan(first));
        send(request);
    }
}

void RequestPlayerChatInfoList(const std::vector<i64>& users) {
    constexpr i32 More = 1, Last = 2;
    for (size_t first = 0; first < users.size(); first += PerPage) {
        // With 40 users, the second page starts at 20, and 20 + 20 < 40 is false, so it is marked
        // as the last and no empty page follows.
        MSG_REQUEST_PLAYERCHATINFOLIST request{.page = first + PerPage < users.size() ? More : Last};
        request.users(std::span(users).subspan(first));
        sendQuestion(request);
    }
}

void RequestSocialChatOffline(u8 channel, i64 partnerOrAlliance, bool isRead) {
    const bool isPrivate = channel == Chat_Private;
    // The meaning of partnerOrAlliance depends on the channel: a user in private chat, otherwise
    // an alliance, cut to 32 bits. The field that isn't meant gets 0 or -1.
    const MSG_REQUEST_SOCIALCHATOFFLINE request{.partner = isPrivate ? partnerOrAlliance : 0,
                                                .alliance = isPrivate ? -1 : i32(partnerOrAlliance),
                                                .channel = channel,
                                                .isRead = isRead};
    isRead ? send(request, unanswered) : sendQuestion(request, answeredBy<1147>);  // later lines mustn't count as read
}
// Old lines come in pages of up to six, and this test tells which page ends the answer.
static const Awaited::Pages s_oldLines(1147, [](const char* page) {
    return as<MSG_RESP_SOCIAL_CHAT_OFFLINE>(page)->isLast == 1;
});

void RequestSnatchGiftBag(const T_SnatchGiftBag& gift, bool confirmed) {
    send(MSG_REQUEST_SNATCHGIFTBAG{
        .sender = i64(gift.sender), .id = i64(gift.id), .confirmed = confirmed, .channel = u8(gift.channel)});
}

HANDLER(1121, RespChat, MSG_REQUEST_SOCIAL_CHAT) {
    if (m->channel == Chat_Invitation) g_IsPassActive = true;
    my<Player_Chat>()->Server_RespChat(m);
}
HANDLER(1063, RespConsortiaChatInfo, MSG_RESP_CONSORTIA_CHATINFO) {
    g_IsPassActive = true;
    my<Player_Chat>()->Server_RespConsortiaChatInfo(m);
}
HANDLER(1122, RespSocialChatHeroInfo, MSG_RESP_SOCIAL_CHAT_HEROINFO) {
    // In spite of its name, isPrivate is compared with a channel here: 2 means an alliance's line.
    if (m->isPrivate == Chat_Alliance) g_IsPassActive = true;
    my<Player_Chat>()->Server_RespSocialChatHeroInfo(m);
}
HANDLER(1123, RespRoomChat, MSG_REQUEST_SOCIAL_CHAT_CS) { ChatFrame::m_pThis->Server_RespRoomChat(m); }
HANDLER(1135, RespBlockChatUser, MSG_RESP_BLOCKCHATUSER) { ChatFrame::m_pThis->RespBlockChatUser(m); }
RESP(1014, GetWorldChat, Player_Chat);
RESP(1064, WorldChat, Player_Chat);
RESP(1137, ChatStatus, Player_Chat);
RESP(1151, PrivateChatRole, Player_Chat);
RESP(1154, SpecialPrivateChatRole, Player_Chat);
RESP(1076, PlayerChatInfoList, Player_Chat);
RESP(1147, SocialChatOffline, Player_Chat);
RESP_TO(1124, RespWorldChatHeroInfo, Player_Chat, Server_RespWorldChatHeroInfo);
RESP(1148, HeroInfoSocialChatOffline, Player_Chat);
RESP(1156, SnatchGiftBag, Player_Chat);
RESP(1048, VoiceChat, Player_Chat);
RESP(1053, VoiceChatEx, Player_Chat);
