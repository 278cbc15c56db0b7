/*
 * Pictures the chats, friends, invitations and shared gifts. Lines of chat are packed into server
 * messages and passed to the player's handlers: hear does it for the public channels and write for
 * private talks. The friends are really requested from the server, so those pictures wait for its
 * lists. Frames that show a talk open it through expand, which puts the chat into a known state
 * first.
 */
#include "Classes/Logic/Friends/Player_Chat.h"
#include "Classes/Logic/Friends/Player_Frd.h"
#include "Classes/Logic/Friends/Player_Friends.h"
#include "Classes/Logic/Friends/Player_Invitations.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/Player_Profile.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Net/NetCenter/ChatHandler.h"
#include "Classes/Net/NetCenter/InvitationHandler.h"
#include "Classes/UI/Chat/ChatAcusationFrame.h"
#include "Classes/UI/Chat/ChatFrame.h"
#include "Classes/UI/Chat/ChatHeroInfoFrame.h"
#include "Classes/UI/Chat/ChatSettingFrame.h"
#include "Classes/UI/Common/MsgInfoFrame.h"
#include "Classes/UI/Friends/EmojiWorldFrame.h"
#include "Classes/UI/Friends/FightingInvitationFrame.h"
#include "Classes/UI/Friends/FrdLoveDialFrame.h"
#include "Classes/UI/Friends/FriendFrame.h"
#include "Classes/UI/Friends/InvitationNotifysFrame.h"
#include "Classes/UI/Friends/InviteFriendFrame.h"
#include "Classes/UI/Reward/SnatchGiftBagFrame.h"
#include "Classes/UI/Reward/SnatchTipFrame.h"
#include "desktop/studio/Shots.h"
#include "uitoolkit/D_ListBox.h"

// Two of the users that befriend asks for, so the people who talk here are also the player's
// friends.
static constexpr i64 Fern = 9006, Moth = 9004;

// Delivers one line as if the server had sent it. The sender decides about the portrait: the
// player's own id gets his real one, everybody else the same fixed one.
static void hear(u8 channel, i64 user, const std::string& name, const std::string& text,
                 E_ChatLine kind = ChatLine_Text, u32 value = 0) {
    MSG_RESP_GETWORLDCHAT_TEMP line{
        .sender = user,
        .time = u32(ServerNow()),
        .speaker = {},
        .kind = kind,
        .unnamed14 = 0,
        .value = value,
        .name = {},
        .text = {},
        .head = user == GetUserId() ? my<Player_Profile>()->GetHeadInfo() : HeadInfo{21, 0}};
    // Texts that are too long are cut one short of the field, so the zero at its end remains.
    name.copy(line.name.data(), line.name.size() - 1);
    text.copy(line.text.data(), line.text.size() - 1);
    MSG_RESP_GETWORLDCHAT lines{};
    lines.channel = channel;
    lines.count = 1;
    // The line starts at byte 16 and is the only one, as the count says; a second would need a
    // place of its own.
    std::memcpy(lines.bytes + 16, &line, sizeof line);
    my<Player_Chat>()->Server_RespGetWorldChat(&lines);
}

// Private talks use another message and another handler than hear. Who is speaking follows from
// the order of from and to, so a reply simply swaps them.
static void write(i64 from, i64 to, const std::string& name, const std::string& text, E_ChatLine kind = ChatLine_Text) {
    // Read once and then counted up by one for each line, through all pictures. Lines written
    // within the same second thus still have different times and keep their order.
    static i64 now = i64(ServerNow()) * 1000;
    MSG_REQUEST_SOCIAL_CHAT line{};
    line.sender = from;
    line.receiver = to;
    line.channel = Chat_Private;
    line.kind = kind;
    line.time = ++now;
    // The name may fill bytes 30 to 60 and the text starts at 62, so byte 61 stays zero and ends
    // the longest name.
    name.copy(reinterpret_cast<char*>(line.bytes) + 30, 31);
    text.copy(reinterpret_cast<char*>(line.bytes) + 62, 127);
    my<Player_Chat>()->Server_RespChat(&line);
}

// Folds the chat up before unfolding it, so that the tab and partner are set anew even if an
// earlier picture left it open. A partner of -1 stands for none.
static void expand(E_ChatFrameTab tab, i64 partner = -1) {
    ChatFrame::m_pThis->Show();
    ChatFrame::m_pThis->DoExpand(false);
    ChatFrame::m_pThis->DoExpand(true, tab, partner);
}

static const Shot s_strip("ChatFrame.strip", [] {
    // Only shown and not unfolded, so the lines appear in the narrow strip.
    ChatFrame::m_pThis->Show();
    hear(Chat_World, Fern, "Fern of Mill", "Has anyone seen the lamplighter?");
    hear(Chat_World, Moth, "Moth of Ford", "By the ford. Asleep again.");
    hear(Chat_World, Fern, "Fern of Mill", "1", ChatLine_Emoji);
    hear(Chat_World, Fern, "Fern of Mill",
         "A long line that does not fit into the strip, whatever anybody may do about it at all");
});

static const Shot s_expanded("ChatFrame", [] { expand(ChatTab_World); });
static const Shot s_world("ChatFrame.lines", [] {
    expand(ChatTab_World);
    hear(Chat_World, Fern, "Fern of Mill", "Has anyone seen the lamplighter?");
    hear(Chat_World, Moth, "Moth of Ford",
         "By the ford. Asleep again. Somebody should wake him before it gets dark, I think.");
    hear(Chat_World, GetUserId(), "Traveller", "Then who lit the lamps?");
    // For an emoji line the text is the emoji's name, here 2_2, and not something to be read.
    hear(Chat_World, Moth, "Moth of Ford", "2_2", ChatLine_Emoji);
    hear(Chat_World, GetUserId(), "Traveller", "3", ChatLine_Emoji);
});

// Harmful texts of other players are shown as plain text, inside their line.
static const Shot s_nasty("ChatFrame.nasty", [] {
    expand(ChatTab_World);
    // Has format marks, a line break and the sign that turns the writing direction in the name,
    // and colour tags, a link and more format marks in the text. The literal is split before evil
    // because its e would otherwise count as part of the hexadecimal escape.
    hear(Chat_World, Fern,
         "%s%n\xE2\x80\xAE"
         "evil",
         "[#FF0000]red[/#] <a href='x'>link</a> %s %d %n {0}");
    // Line breaks of both kinds, a tab and two control characters, in a line that should take up
    // one place. The split before five is again due to its first letter.
    hear(Chat_World, Moth, "\n\n\nMoth",
         "one\ntwo\r\nthree\tfour\x01\x02"
         "five");
    // 127 wide letters without a space, so there is no place between words to break the line.
    hear(Chat_World, Fern, "Fern", std::string(127, 'W'));
    // Turns the writing direction and turns it back, then adds five emojis of four bytes each and
    // a Z with eleven accents piled on it.
    hear(Chat_World, Moth, "Moth",
         "a\xE2\x80\xAE"
         "olleh\xE2\x80\xAC b \xF0\x9F\x98\x80\xF0\x9F\x98\x80\xF0\x9F\x98\x80\xF0\x9F\x98\x80\xF0\x9F\x98\x80 "
         "Z\xCC\x81\xCC\x82\xCC\x83\xCC\x84\xCC\x85\xCC\x86\xCC\x87\xCC\x88\xCC\x89\xCC\x8A\xCC\x8B");
    // An emoji's name that is really a path, so no emoji fits it.
    hear(Chat_World, Moth, "Moth", "../../../etc/passwd", ChatLine_Emoji);
});

// The lines are written before the frame opens, so it finds them there. Moth's belongs to a second
// talk, while Fern's is the one opened.
static const Shot s_private("ChatFrame.private", [] {
    write(Fern, GetUserId(), "Fern of Mill", "Good to hear from you! How is the roof holding?");
    write(GetUserId(), Fern, "Traveller", "It leaks.");
    write(Moth, GetUserId(), "Moth of Ford", "Are you there?");
    expand(ChatTab_Private, Fern);
});
static const Shot s_phrases("ChatFrame.phrases", [] {
    expand(ChatTab_Society);
    hear(Chat_Society, Fern, "Fern of Mill", "#934862");
    // The click unfolds the choice of phrases, which is what this picture is about.
    shots::need(ChatFrame::m_pThis->GetControl("#CanvasTop.CanvasEditChat.CanvasSocialChatChoose.LabelText"))
        ->TriggerClick();
});
static const Shot s_quick("ChatFrame.quick", [] { ChatFrame::m_pThis->ShowQuick(ChatTab_Private, Fern); });

static const Shot s_settings("ChatSettingFrame", [] { ChatSettingFrame::m_pThis->Show(true); });
static const Shot s_report("ChatAcusationFrame", [] {
    ChatAcusationFrame::m_pThis->Show({.user = Fern, .name = "Fern of Mill", .evidence = "You mill like a marsh hen!"});
});
static const Shot s_hero("ChatHeroInfoFrame", [] {
    std::vector<SOCIAL_HEROINFO> heroes;
    for (const auto& [id, hero] : GetMainPlayer()->GetHeroList()) heroes.push_back(ToSocialHero(hero));
    ChatHeroInfoFrame::m_pThis->Show(heroes, 0);
});
static const Shot s_emojis("EmojiWorldFrame", [] {
    // The emojis are laid into a canvas of the chat's frame, so that has to be open and unfolded
    // first.
    expand(ChatTab_World);
    shots::play(0.5f);
    EmojiWorldFrame::m_pThis->Show(shots::need(ChatFrame::m_pThis->Get<D_Canvas>("#CanvasEmoji")), Chat_World, -1);
});

// ---- friends

static void befriend() {
    // Asks for six friends and waits until the list holds at least as many. Once they are there, a
    // later picture passes the wait at once.
    for (i64 user : {9003, 9004, 9005, 9006, 9009, 9012}) RequestAddfriend(0, user);
    shots::waitFor([] { return my<Player_Friends>()->GetFriends().size() >= 6; });
}
static const Shot s_friends("FriendFrame", [] {
    befriend();
    FriendFrame::m_pThis->ShowFriend();
});
static const Shot s_recommended("FriendFrame.recommended", [] {
    FriendFrame::m_pThis->ShowFriend();
    // Changing the tab makes the frame ask for the list, which is empty until the answer arrives.
    shots::need(FriendFrame::m_pThis->GetControl("MainCanvas.CanvasMenuList.CanvasTab_2"))->TriggerClick();
    shots::waitFor([] { return !my<Player_Friends>()->GetRecommended().empty(); });
});
static const Shot s_blocked("FriendFrame.blocked", [] {
    // The frame is opened without waiting for the server's answer; the wait after it makes sure
    // that Moth is listed in the picture.
    my<Player_Friends>()->AddBlackList(Moth, true);
    FriendFrame::m_pThis->ShowBlack();
    shots::waitFor([] { return !my<Player_Friends>()->GetBlackList().empty(); });
});
static const Shot s_dial("FrdLoveDialFrame", [] { FrdLoveDialFrame::m_pThis->Show(); });
static const Shot s_invite("InviteFriendFrame", [] {
    befriend();
    InviteFriendFrame::m_pThis->Show(true);
});
static const Shot s_invited("FightingInvitationFrame", [] {
    MSG_RESP_ROOM_INVITATION room{};
    room.user = Fern;
    room.room = 3;
    room.dungeon = 11;
    room.power = 1200;
    room.avatar = {21, 0};
    std::string("Fern of Mill").copy(reinterpret_cast<char*>(room.bytes) + 24, 31);
    // The invitation goes through the handler first, because the frame is given no data of its
    // own.
    my<Player_Invitations>()->Server_RespTeamDungeonInvitetation(&room);
    MsgInfoFrame::m_pThis->ShowMsg("");  // it tells the same
    FightingInvitationFrame::m_pThis->Show(true);
});

// ---- all chats in one window

static const Shot s_hub("InvitationNotifysFrame", [] {
    // The same talk as in ChatFrame.private, with an emoji added, now seen in the other window.
    // Both read what write has delivered.
    write(Fern, GetUserId(), "Fern of Mill", "Good to hear from you! How is the roof holding?");
    write(GetUserId(), Fern, "Traveller", "It leaks.");
    write(Fern, GetUserId(), "Fern of Mill", "3", ChatLine_Emoji);
    InvitationNotifysFrame::m_pThis->PrivateChat(Fern, "Fern of Mill");
});
static const Shot s_hubFriends("InvitationNotifysFrame.friends", [] {
    befriend();
    InvitationNotifysFrame::m_pThis->ShowFriend();
    auto* list = shots::need(InvitationNotifysFrame::m_pThis->Get<D_ListBox>("CanvasFriend.ListBox"));
    // The list's rows are made after the window opens, so the one to click may not exist yet. The
    // click on it then brings up its options.
    shots::waitFor([=] { return list->Data(1); });
    shots::need(shots::need(list->Data(1))->GetControl("CanvasCell1.OptCanvs"))->TriggerClick();
});

// ---- gifts for the quickest players

static const Shot s_gift("SnatchTipFrame", [] { SnatchTipFrame::m_pThis->Show([] {}); });
// Fills a gift with four shares by hand. They lie one behind the other from byte 48 on and must
// end before byte 528, where the giver's name begins.
static const Shot s_shares("SnatchGiftBagFrame", [] {
    MSG_RESP_SNATCH_GIFT_BAG_INFO gift{};
    const std::pair<const char*, u32> shares[] = {
        {"Traveller", 12}, {"Moth of Ford", 7}, {"Otter of Hill", 3}, {"Wick of Gate", 9}};
    for (auto [name, amount] : shares) {
        // While the count is still zero the share belongs to the player, so his must be first in
        // the list. The other three all carry Moth's id and differ only in name and amount.
        SnatchShare share{.user = gift.count ? Moth : GetUserId(), .name = {}, .amount = amount, .unnamed44 = 0};
        std::string(name).copy(share.name.data(), 31);
        // The count is raised only here, after the line above has used it to choose the user.
        std::memcpy(gift.bytes + 48 + sizeof share * gift.count++, &share, sizeof share);
    }
    gift.takenToday = 1;
    gift.avatar = {21, 0};
    std::string("Fern of Mill").copy(reinterpret_cast<char*>(gift.bytes) + 528, 31);
    SnatchGiftBagFrame::m_pThis->Show(gift);
});
