// Conversations with single players.
#include "Classes/DBC/StaticDB_SocialChat.h"
#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Text.h"
#include "Classes/Net/NetCenter/FriendHandler.h"
#include "Classes/UI/Chat/ChatTabs.h"
#include "Classes/UI/Common/Cells/D_AvatarCanvas.h"
#include "engine/Action.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_ScrollViewEx.h"

using namespace engine;

// Keeps the list of partners, the open private chat and the unread counts in step. Choosing a
// partner leads to _fillPrivateChat: if his old lines are loaded he becomes m_partner, otherwise
// he waits in m_awaited, with m_partner at -1, until _onOfflineChat tries again. A partner in
// m_pending is opened at the next refresh of the visible list. m_unread feeds the badges of the
// cells and of the tab, so whoever changes it must refresh both. While the private tab is shown, a
// repeating action asks who is online.
constexpr int Nobody = 38079;
constexpr Color Chosen{255, 201, 96}, Other{113, 69, 0};

void ChatFrame::_initPrivatePlayerListBox() {
    m_partners.Bind(this, "#ListBoxPrivate", &ChatFrame::_fillPartner);
    m_partners.OnClick(this, &ChatFrame::_choosePartner);
    // One maker for both highlight handlers. The colour also tells them apart, so Chosen and Other
    // must differ or the selection mark would show on the other cells too.
    const auto color = [](Color color) {
        return [color](ChatFrame*, D_Canvas& cell, i64) {
            cell.Visible("CanvasSelected", color == Chosen);
            cell.Get<D_Label>("Label")->SetColor(color);
        };
    };
    m_partners.OnHighlight(this, color(Chosen), color(Other));
    Click("#ImageDeletePrivate", &ChatFrame::_deletePrivateUser);
}

// ---- the list

void ChatFrame::_fillPartner(D_Canvas& cell, i64 user) {
    constexpr size_t Longest = 12;  // bytes: other scripts' letters are wider
    constexpr int MostUnread = 50;
    const UserChatData* partner = my<Player_Chat>()->GetUserChatList(user);
    if (!partner) return;
    auto* head = cell.Get<D_AvatarCanvas>("CanvasAvatar");
    head->SetAvatar(partner->head);
    head->SetGray(!my<Player_Friends>()->IsOnline(user));
    std::string name = partner->name.substr(0, Longest);
    // The cut counts bytes and may split a letter. Two Latin letters and four of three bytes make
    // 14 bytes; the first 12 end inside the last letter, so its lone byte is dropped and 11 remain
    // before the dots.
    CutInvalidUTF8Tail(name);
    cell.Text("Label", name == partner->name ? name : name + "...");
    _refreshRedTip(&cell, m_unread[user], MostUnread);
}

void ChatFrame::_refreshPrivateListBox(bool) {
    // Whoever is blocked vanishes with all that he has written.
    std::erase_if(m_unread, [](const auto& entry) { return !my<Player_Chat>()->GetUserChatList(entry.first); });
    // Done before the return below, because the tab's badge counts even while another tab is open.
    _refreshPrivateTotalRedTip();
    if (!IsShow() || !IsTabShown(ChatTab_Private)) return;
    Player* player = my<Player>();
    // Taken after the visibility test, so a partner set while the list is hidden is kept for the
    // next refresh.
    const i64 pending = std::exchange(m_pending, -1);
    // Must come before the list is built, or the new partner would be missing from it.
    if (pending > 0) player->AddUserChatData(pending);
    std::vector<i64> users;
    for (const auto& chat : player->GetUserChats())
        if (chat->user != -1) users.push_back(chat->user);
    // A newly requested partner goes first, then one whose lines are awaited, then the open one.
    const i64 shown = pending > 0 ? pending : m_awaited > 0 ? m_awaited : m_partner;
    const auto place = std::ranges::find(users, shown);
    // With users 7, 9 and 12, showing 9 selects 1, an unknown user selects 0, and an empty list
    // gives -1.
    const int select = users.empty() ? -1 : place == users.end() ? 0 : int(place - users.begin());
    const int before = m_partners.GetHighlighted();
    // m_partners still holds the old rows here, so this asks whether the highlighted old row is
    // the partner to show. The bounds are tested first because the index is used right after.
    const bool stays = pending <= 0 && place != users.end() && before >= 0 && before < m_partners.Count() &&
                       m_partners.GetItems()[size_t(before)] == shown;
    if (stays) {  // the player may be looking through the other chats
        // A copy goes in, since users is still needed below.
        m_partners.BindItemDatas(std::vector(users), true, 1, true);
    } else {
        m_partners.BindAndSelect(users, select);
        if (select > 0) m_partners.GetListBox()->AdjustViewAtIndex(select);
    }
    const bool mayWrite = player->GetBattlePower() >= u32(StaticDB::GetChatSettings().BattlePower1);
    // A player with too little battle power sees neither the writing bar nor the hint.
    Visible("#CanvasTop", mayWrite && !users.empty());
    if (D_Control* hint = GetControl("#PrivateHint")) hint->setVisible(mayWrite && users.empty());
    if (!users.empty()) return;
    TextId("#LabelCurPrivateName", Nobody);
    // Without this, the same partner coming back would count as already open and _fillPrivateChat
    // would leave the view empty.
    m_partner = -1;
    _emptyView(ChatTab_Private);
}

void ChatFrame::_choosePartner(i64 user) {
    // Must run before the count is set to zero: with loaded lines it reads m_unread to decide on
    // its second request.
    _fillPrivateChat(user);
    m_unread[user] = 0;
    for (int i = 0; i < m_partners.Count(); ++i)
        if (m_partners.GetItems()[i] == user) m_partners.UpdateItemCell(m_partners.GetCellByIndex(i));
    _refreshPrivateTotalRedTip();
}

void ChatFrame::_refreshPrivateTotalRedTip() {
    constexpr int Most = 99;
    // Summed afresh each time, so callers just change m_unread and call this.
    int all = 0;
    for (auto [user, count] : m_unread) all += count;
    if (GetRoot()) _refreshRedTip("#CanvasTab.CanvasTab_5", all, Most);
}

// ---- a private chat. Until its old lines have come, the player can't write: not to the partner before, either.

void ChatFrame::_fillPrivateChat(i64 user) {
    UserChatData* partner = my<Player_Chat>()->GetUserChatList(user);
    if (!partner || user == m_partner) return;
    _emptyView(ChatTab_Private);
    _showBelow(ChatTab_Private);
    // From here until the lines are loaded nobody is the partner, so new lines of the previous one
    // aren't added to the emptied view.
    m_partner = -1;
    m_awaited = user;
    Text("#LabelCurPrivateName", partner->name);
    _enableSend(partner->offline == Offline_Loaded);
    // A chat that was asked for but hasn't loaded is asked for again. When the answer calls this
    // method, the state must already be Offline_Loaded, or it would ask once more.
    if (partner->offline != Offline_Loaded) {
        partner->offline = Offline_Asked;
        return RequestSocialChatOffline(Chat_Private, user, false);
    }
    m_awaited = -1;
    m_partner = user;
    for (const UserChatLine& line : partner->lines) _queuePrivate(*partner, *line);
    if (m_unread[user]) RequestSocialChatOffline(Chat_Private, user, true);
    _refreshPrivateTotalRedTip();
}

// If the player has left a partner's chat, the answer waits until he comes back to it.
void ChatFrame::_onOfflineChat(i64 user) {
    if (user == m_awaited) _fillPrivateChat(user);
}

void ChatFrame::_enableSend(bool enable) {
    D_Control* send = Get("#CanvasTop.CanvasSend");
    send->SetTouchEnable(enable);
    Grey("#CanvasTop.CanvasSend.ImgBkg", !enable);
}

void ChatFrame::_queuePrivate(const UserChatData& partner, const UserChatBase& line) {
    ChatLine said;
    said.user = line.isMine ? GetUserId() : partner.user;
    said.name = line.isMine ? GetMainPlayer()->GetName() : partner.name;
    said.text = said.report = line.text;
    said.head = line.head;
    // Divided before narrowing, as the full value doesn't fit into 32 bits: 1700000000500 becomes
    // 1700000000.
    said.time = u32(line.time / 1000);
    said.kind = line.kind;
    said.hero = line.hero;
    if (line.isVoice) {
        said.voice = line.index;
        // A voice line of 7 seconds reads 7". The report text set above keeps the original. The
        // cast relies on isVoice being set for UserVoiceChat objects alone.
        said.text = FormatText("%d\"", {static_cast<const UserVoiceChat&>(line).seconds});
    }
    _say(ChatTab_Private, said);
}

void ChatFrame::AddNewPrivateChat(UserChatData* partner, const UserChatLine& line) {
    const i64 user = partner->user;
    // Lines for other chats aren't drawn now; _fillPrivateChat draws from partner->lines when the
    // chat is opened.
    if (user == m_partner) _queuePrivate(*partner, *line);
    // With another tab in front, a line of the open partner is drawn and still counts as unread.
    const bool isRead = IsTabShown(ChatTab_Private) && user == m_partner;
    if (!isRead && !line->isMine) ++m_unread[user];
    if (!GetRoot()) return;
    if (IsShow() && IsTabShown(ChatTab_Private))
        for (int i = 0; i < m_partners.Count(); ++i)
            if (m_partners.GetItems()[i] == user) m_partners.UpdateItemCell(m_partners.GetCellByIndex(i));
    _refreshPrivateTotalRedTip();
}

void ChatFrame::_deletePrivateUser() {
    // A chat that is still loading can be deleted too.
    const i64 user = m_partner > 0 ? m_partner : m_awaited;
    if (user <= 0) return;
    PlayClickSound();  // even if the button itself is silent
    RequestDelPrivateChatRole(user);
    m_unread.erase(user);
    _refreshPrivateTotalRedTip();
    my<Player_Chat>()->DelUserChatData(user);
    my<Player_Chat>()->SaveChatList();
    _emptyView(ChatTab_Private);
    _showBelow(ChatTab_Private);
    // Reset before the refresh, which would otherwise look for the deleted partner. It now falls
    // to the first row unless another partner is pending.
    m_partner = m_awaited = -1;
    _refreshPrivateListBox(false);
}

// ---- who is online

void ChatFrame::_requestOnlineStatus() {
    constexpr size_t Most = 90;
    constexpr float Again = 10;
    D_Control* clock = Get("#LabelCurPrivateName");
    // The label serves as the timer. Stopping its actions first keeps repeated calls from running
    // several loops at once.
    clock->stopAllActions();
    // Leaving here schedules nothing, so the loop ends until this is called again.
    if (!IsShow() || !IsTabShown(ChatTab_Private)) return;
    std::vector<i64> users;
    for (const auto& chat : my<Player_Chat>()->GetUserChats())
        if (chat->time && users.size() < Most) users.push_back(chat->user);
    if (!users.empty()) RequestFriendStatus(Status_Listed, users);
    clock->runAction(act::sequence({act::delay(Again), act::call(this, &ChatFrame::_requestOnlineStatus)}));
}

bool ChatFrame::_checkPrivateOnline() {
    // True lets the caller go on, and that includes having no partner at all. False means the
    // partner is offline and the refusal has been raised.
    return m_tab != ChatTab_Private || m_partner < 0 || !Refuse(!my<Player_Friends>()->IsOnline(m_partner), 31354);
}
