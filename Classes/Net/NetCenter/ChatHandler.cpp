#include "Classes/Net/NetCenter/ChatHandler.h"

#include "Classes/Logic/Friends/Player_Chat.h"
#include "Classes/Logic/Tools/Tool_Text.h"
#include "Classes/Net/Awaited.h"
#include "Classes/Net/Message.h"
#include "Classes/Net/NetMessage.h"
#include "Classes/UI/Chat/ChatFrame.h"

static constexpr size_t PerPage = 20;

// Who says something hears it, too, on each channel in its own way.
static constexpr auto Heard = answeredBy<1121, 1063, 1064, 1014, 1123>;

void RequestChat(int channel, const std::string& line, i64 partner, u8 kind) {
    constexpr size_t Longest = 127;
    std::string whole = line.substr(0, Longest);  // without a half character at the end
    CutInvalidUTF8Tail(whole);
    const auto say = [&](auto answer) {
        send<1121, 204>(put<16, i64>(channel == Chat_Private ? partner : 0), put<24, i32>(-1), put<28, u8>(channel),
                        put<29, u8>(kind), text<62, 128>(whole), answer);
    };
    channel == Chat_AskNew ? say(unanswered) : say(Heard);
}

void RequestInvite(i32 alliance) { send<1121, 204>(put<24, i32>(alliance), put<28, u8>(Chat_Invitation), Heard); }
void RequestGetWorldChat(int channel) { send(MSG_REQUEST_GETWORLDCHAT{.channel = u32(channel)}, unanswered); }
void RequestGetSelectChat(int channels) { send(MSG_REQUEST_GETSELECTCHAT{.channels = u32(channels)}, unanswered); }
void RequestPrivateChatRole() { sendQuestion<1150, 16>(); }
void RequestDelPrivateChatRole(i64 partner) { send(MSG_REQUEST_DELPRIVATECHATROLE{.partner = partner}, unanswered); }

void RequestSpecialPrivateChatRole(const std::vector<i64>& users) {
    for (size_t first = 0; first < users.size(); first += PerPage) {
        const std::span page(users.data() + first, std::min(PerPage, users.size() - first));
        MSG_REQUEST_SPECIALPRIVATECHATROLE request{};
        request.page(page);
        send(request);
    }
}

void RequestPlayerChatInfoList(const std::vector<i64>& users) {
    constexpr u32 More = 1, Last = 2;
    for (size_t first = 0; first < users.size(); first += PerPage) {
        const std::span page(users.data() + first, std::min(PerPage, users.size() - first));
        MSG_REQUEST_PLAYERCHATINFOLIST request{.field12 = i32(first + PerPage < users.size() ? More : Last)};
        request.page(page);
        sendQuestion(request);
    }
}

void RequestSocialChatOffline(u8 channel, i64 partnerOrAlliance, bool isRead) {
    const bool isPrivate = channel == Chat_Private;
    const auto tell = [&](Way way, auto answer) {
        sendPlain<1146, 42>(way, put<SequenceAt, u32>(nextSequence()), put<16, i64>(isPrivate ? partnerOrAlliance : 0),
                            put<24, i32>(isPrivate ? -1 : partnerOrAlliance), put<40, u8>(channel), put<41, u8>(isRead),
                            answer);
    };
    isRead ? tell(Way::Queued, unanswered)
           : tell(Way::Question, answeredBy<1147>);  // later lines mustn't count as read
}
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
