/*
 * Sorts arriving chat messages: private ones go into conversations, the others to the chat
 * screens, and those on chosen channels also to the main screen's strip through ChatLinesArrived.
 * The choice of channels is a bit mask, g_nChatChannelOpen, kept in one file per account.
 * s_savedUser tells whose choice is loaded, so it has to change together with the mask. Names and
 * texts pass through PlainText on their way to the strip.
 */
#include "Classes/Logic/Friends/Player_Chat.h"

#include "Classes/DBC/StaticDB_Corps.h"
#include "Classes/Logic/Alliance/AllianceEvents.h"
#include "Classes/Logic/Friends/FriendEvents.h"
#include "Classes/Logic/Friends/Player_Invitations.h"
#include "Classes/Logic/Game/AudioManager.h"
#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/Logic/Game/Configuration.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Player/Moments.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/Player_Role.h"
#include "Classes/Logic/Tools/PlainText.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_File.h"
#include "Classes/Logic/Tools/Tool_Text.h"
#include "Classes/Net/NetCenter/ChatHandler.h"
#include "Classes/Net/NetCenter/ConsortiaRecord.h"
#include "Classes/Net/NetCenter/FriendHandler.h"
#include "Classes/UI/Chat/ChatFrame.h"
#include "Classes/UI/GuildWar/GVGChatFrame.h"
#include "engine/Files.h"
#include "json/json.h"

template Player_Chat* my();

static i64 s_savedUser;  // the account whose settings are loaded; 0: none
static const AtLogin s_clear([] {
    constexpr int AllChannels = 255;
    // With no account set, the SaveChatList at the start of InitChatList can't write the default
    // below into the previous account's file.
    s_savedUser = 0;
    g_nChatChannelOpen = AllChannels;  // an account that has never chosen has no file
    if (ChatFrame* chat = ChatFrame::m_pThis.existing()) chat->SetChatEnabled(true);
});

void Player_Chat::DoChat(int channel, const std::string& text, i64 partner) {
    RequestChat(channel, text, partner, ChatLine_Text);
}
void Player_Chat::GetWorldChat(int channel) { RequestGetWorldChat(channel); }
void Player_Chat::_chatUpdate(float seconds) { ChatFrame::m_pThis->Update(seconds); }

// ---- settings

static std::string fileOf(i64 user) { return GetWritablePath() + std::to_string(user) + "_chat.tp"; }

// Saves first, while s_savedUser still names the account loaded before. Then the mask is settled
// in steps: all channels from the login reset, none if the role's chat is off, and last the file's
// value, which wins over both. A missing file, broken JSON or a value that isn't an integer leaves
// the mask as it is.
void Player_Chat::InitChatList() {
    SaveChatList();
    s_savedUser = GetUserId();
    RequestGetBlackList();
    my<Player_Invitations>()->InitRefuseAcceptPersonInvite();
    if (!Player_Role::GetRole().chatOpen) g_nChatChannelOpen = 0;  // until the player chooses channels himself
    const auto text = engine::Files::instance()->read(fileOf(s_savedUser));
    Json::Value saved;
    if (text && CreateJsonValue(*text, saved) && saved.isObject() && saved["ChatChannel"].isInt())
        g_nChatChannelOpen = saved["ChatChannel"].asInt();
}

void Player_Chat::SaveChatList() {
    if (s_savedUser <= 0) return;
    Json::Value saved;
    saved["ChatChannel"] = g_nChatChannelOpen;
    Json::StreamWriterBuilder compact;
    compact["indentation"] = "";
    engine::Files::instance()->write(fileOf(s_savedUser), Json::writeString(compact, saved));
}

// ---- the strip on the main screen

static bool isOnStrip(int channel) {
    // Society and invitation lines share a bit, so they are shown or hidden together. A mask of 5
    // shows world (1) and alliance (4) but not society (2) or Lan (8).
    constexpr std::pair<int, int> Bits[] = {
        {Chat_World, 1}, {Chat_Society, 2}, {Chat_Invitation, 2}, {Chat_Alliance, 4}, {Chat_Lan, 8}};
    // The test for > 0 matters because a negative mask such as -1 has all bits set and would show
    // every channel.
    for (auto [listed, bit] : Bits)
        if (listed == channel) return g_nChatChannelOpen > 0 && g_nChatChannelOpen & bit;
    // Private chat isn't in the table and ends here, which is why _tellStrip lets it through by
    // itself.
    return false;
}

static void tellStrip(const std::vector<MAIN_CHAT_ITEM>& lines, bool isAlliance) {
    NC::Notify(ChatLinesArrived, &lines, isAlliance);
}

void Player_Chat::_tellStrip(const MAIN_CHAT_ITEM& line) {
    if (line.channel == Chat_Private || isOnStrip(line.channel)) tellStrip({line}, line.channel == Chat_Alliance);
}

// The mark stands in the text's first byte.
static T_SnatchGiftBag giftOf(i64 sender, i64 id, int channel, std::string_view text) {
    // Needs the text as it came, not the result of PlainText, since the mark is a control
    // character.
    return {sender, id, u8(channel), text.starts_with('\1')};
}

// ---- messages that arrive

static void payInvitation(int alliance) {
    MSG_RESP_CONSORTIAMYSELF* own = GetMainPlayer()->GetConsortiaMySelf();
    // Only members of the alliance that sent the invitation see its wealth go down.
    if (!own->IsIn() || own->consortiaId != alliance) return;
    // Wealth is unsigned, so the cost is capped: with 30 left and a price of 50, 30 is taken and 0
    // remains instead of a huge number.
    own->wealth -= std::min(own->wealth, u32(StaticDB::GetCorpsSettings().InviteMoney));
    NC::Notify(AllianceChanged);
}

void Player_Chat::Server_RespChat(MSG_REQUEST_SOCIAL_CHAT* line) {
    if (line->channel == Chat_Private) return _receivePrivate(*line);
    ChatFrame::m_pThis->Server_RespChat(line);
    if (line->channel == Chat_Invitation) payInvitation(line->alliance);
    _tellStrip({.user = line->sender,
                .channel = line->channel,
                .kind = line->kind,
                .name = PlainText(line->name()),
                .text = PlainText(line->text()),
                .gift = {}});
}

void Player_Chat::_receivePrivate(const MSG_REQUEST_SOCIAL_CHAT& line) {
    if (ChatFrame::m_pThis->IsDisableUser(line.sender)) return;
    const bool isMine = line.sender == GetUserId();
    // The player's own lines arrive here too. Their conversation is the one with the receiver, not
    // with the sender.
    const i64 partner = isMine ? line.receiver : line.sender;
    auto said = std::make_shared<UserChatBase>();
    said->isMine = isMine;
    said->time = line.time;
    said->head = line.avatar;
    said->kind = line.kind;
    said->text = PlainText(line.text());
    // The text of a hero line is the hero's number. Private cards are filed under the receiver,
    // and taking one removes it, so this may happen only once for a line.
    if (line.kind == ChatLine_Hero) said->hero = _takePrivateHero(line.receiver, atoi(said->text.c_str()));
    const std::string name = PlainText(line.name());
    const HeadInfo head = line.avatar;
    // In an own line, name and avatar are the player's, not the partner's, so neither is handed
    // on.
    UserChatData& chat = _openChat(partner, isMine ? "" : name, isMine ? nullptr : &head);
    if (!isMine && !name.empty()) chat.name = name;  // the partner may have a new name
    _append(chat, said, !isMine);
    if (isMine) return;
    // A hero's value is the index of the conversation line here, because the hero has moved from
    // the cards into that line.
    _tellStrip({.user = line.sender,
                .value = line.kind == ChatLine_Hero ? said->index : 0,
                .channel = line.channel,
                .kind = line.kind,
                .name = name,
                .text = said->text,
                .gift = {}});
}

void Player_Chat::Server_RespGetWorldChat(MSG_RESP_GETWORLDCHAT* lines) {
    ChatFrame* chat = ChatFrame::m_pThis;
    chat->RespGetWorldChat(lines);
    // History of the invitation and alliance channels goes to the chat screen but not to the
    // strip.
    if (lines->channel == Chat_Invitation || lines->channel == Chat_Alliance || !isOnStrip(lines->channel)) return;
    std::vector<MAIN_CHAT_ITEM> items;
    const auto all = lines->lines();
    // Runs from the last line to the first. The test comes before the decrement, so the unsigned
    // index ends after 0 without wrapping into the loop.
    for (size_t i = all.size(); i-- > 0;) {
        const MSG_RESP_GETWORLDCHAT_TEMP line = all[i];
        if (chat->IsDisableUser(line.sender)) continue;
        // Kept raw for giftOf, which looks for the mark; only the copy for display is made plain.
        const std::string text = TextOf(line.text);
        items.push_back({line.sender, line.value, u8(lines->channel), line.kind, PlainText(TextOf(line.name)),
                         PlainText(text), giftOf(line.sender, line.value, lines->channel, text)});
    }
    tellStrip(items, false);
}

void Player_Chat::Server_RespWorldChat(MSG_RESP_WORLDCHAT* refusal) {
    if (refusal->channel == Chat_World) ToastFor(refusal->reason, {{1, 34827}, {2, 34823}, {3, 34824}});
}

void Player_Chat::Server_RespConsortiaChatInfo(MSG_RESP_CONSORTIA_CHATINFO* line) {
    if (ChatFrame::m_pThis->IsDisableUser(line->sender)) return;
    // Has to come before _toAlliance and before the text is read below, so that both get the
    // replaced number.
    if (line->kind == ChatLine_Voice) line->SetText("-1");  // voices have numbers of this device's own
    _toAlliance(*line);
    ChatFrame::m_pThis->RespConsortiaChatInfo(nullptr);
    const std::string text = line->text();
    MAIN_CHAT_ITEM item{.user = line->sender,
                        .channel = u8(line->channel),
                        .kind = line->kind,
                        .name = PlainText(line->name()),
                        .text = PlainText(text),
                        .gift = giftOf(line->sender, line->time, Chat_Alliance, text)};
    // In a gift line the time field carries the gift's id, as in the call of giftOf above.
    if (line->kind == ChatLine_SnatchGift) item.value = line->time;
    if (line->kind == ChatLine_Hero) {
        const SOCIAL_HEROINFO* hero = GetSocialChatHeroInfo(line->sender, atoi(text.c_str()));
        // By now the chat screen has the line; only the strip goes without it when the hero's card
        // is unknown. The card therefore has to arrive before the line.
        if (!hero) return;
        item.value = hero->index;
    }
    _tellStrip(item);
}

void Player_Chat::Server_RespChatStatus(MSG_RESP_CHAT_STATUS* status) {
    // Any value other than 1 counts as not banned and enables both chat screens again.
    const bool isBanned = status->isBanned == 1;
    ChatFrame::m_pThis->SetChatEnabled(!isBanned);
    GVGChatFrame::m_pThis->SetChatEnabled(!isBanned);
}
