// Writing in the chats, with its conditions and prices.
#include "Classes/Auth/AuthManager.h"
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Corps.h"
#include "Classes/DBC/StaticDB_SnatchGiftbag.h"
#include "Classes/DBC/StaticDB_SocialChat.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Friends/Player_Chat.h"
#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/Logic/Game/Configuration.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/Logic/Player/Player_Timers.h"
#include "Classes/Logic/Tools/PlainText.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Net/NetCenter/ConsortiaRecord.h"
#include "Classes/UI/Chat/ChatTabs.h"
#include "Classes/UI/Chat/ChatTexts.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Common/AlertPopFrame.h"
#include "Classes/UI/Friends/EmojiWorldFrame.h"
#include "Classes/UI/Payment/PayAlertFrame.h"
#include "Classes/UI/Payment/PayItemAlertFrame.h"
#include "Classes/UI/Payment/PayType.h"
#include "platform/Service.h"
#include "uitoolkit/D_EditBox.h"
#include "uitoolkit/D_Label.h"

// Brings what the player writes, picks or pays for into the chats. The send button passes
// CheckSend, then takes a path by tab: typed text for most, a ready-made phrase for Society, and
// SendWorldChat for World. After a line is sent, _sent starts the tab's waiting time, clears the
// input and redraws the button, while _updateSendButton moves all waiting times on. Alliance
// invitations and gift bags go through a dialog first, so their last step runs later, from a
// callback.
constexpr int Send = 4;

// ---- may the player write?

// Guests can write only if the deployment allows it.
static bool isAccountSafe() {
    const AuthManager* account = AuthManager::m_pThis;
    // One of these is enough; the account's own binding is asked last.
    return g_bAmazonLanguage || g_Lang == Lang_Chinese || Service::isEdition("guestChatEditions") ||
           account->getAllThirdAccountBindState() || account->m_bound;
}

// False means that the player has already been told why or been asked to confirm. The ban is
// tested for all tabs, the horn and the question just for World.
bool ChatFrame::CheckSend() {
    if (!isAccountSafe()) {
        AlertFrame::m_pThis->Show(Alert_ChatCheck, true);
        return false;
    }
    if (Refuse(m_isBanned, 34824)) return false;
    if (m_tab != ChatTab_World) return true;
    // Tests for a horn without taking one.
    if (Refuse(CItemMgr::m_pThis->GetItemNumByID(ItemId_Horn) == 0, 34827)) return false;
    const bool isEmoji = EmojiWorldFrame::m_pThis.Shown();
    // The flag is used up by the first try: that one shows the question and returns false, the
    // next passes until the flag is set again.
    if (!std::exchange(m_asksBeforeWorld, false)) return true;
    AlertFrame::m_pThis->Show(Alert_WorldChat, {isEmoji ? 1 : 0});
    return false;
}

// ---- lines

std::string ChatFrame::_input(E_ChatFrameTab tab) {
    // An empty edit name marks a tab without a box; such a tab yields an empty text.
    auto* box =
        *InfoOf(tab).edit ? Get<D_EditBox>(std::string("#CanvasTop.CanvasEditChat.") + InfoOf(tab).edit) : nullptr;
    return box ? PlainText(box->GetText()) : "";  // blanks alone say nothing
}

void ChatFrame::_clearInput(E_ChatFrameTab tab) {
    if (*InfoOf(tab).edit) Get<D_EditBox>(std::string("#CanvasTop.CanvasEditChat.") + InfoOf(tab).edit)->SetText("");
}

void ChatFrame::_sendBtnClick() {
    // Closed before the checks, so the emoji panel goes away even if the line is refused.
    EmojiWorldFrame::m_pThis->Close(false);
    if (!CheckSend()) return;
    if (m_tab == ChatTab_World) return SendWorldChat();
    if (m_tab == ChatTab_Society) return _sendSocietyChat();
    const std::string text = _input(m_tab);
    // In a private chat m_partner is negative until the old lines have come, so nothing is sent
    // and the typed text stays.
    if (text.empty() || (m_tab == ChatTab_Private && m_partner < 0)) return;
    my<Player_Chat>()->DoChat(ChannelOf(m_tab), text, m_tab == ChatTab_Private ? m_partner : -1);
    _sent(m_tab);
}

void ChatFrame::_privateSendBtnClick() {
    EmojiWorldFrame::m_pThis->Close(false);
    if (!CheckSend()) return;
    const std::string text = _input(m_tab);
    if (text.empty()) return;
    my<Player_Chat>()->DoChat(ChannelOf(m_tab), text, -1);
    _clearInput(m_tab);
    ClearSocialLabelText();
    _hideAllPopMenu();
}

// Also called after the player has agreed that everybody will read the line: another tab may be open by then.
void ChatFrame::SendWorldChat() {
    const std::string text = GetRoot() ? _input(ChatTab_World) : "";
    // Tested again because a call from the confirmation doesn't pass CheckSend: by then the box
    // may be empty or the waiting may have begun.
    if (text.empty() || m_coolDowns[ChatTab_World].left() > 0) return;
    my<Player_Chat>()->DoChat(Chat_World, text, -1);
    _sent(ChatTab_World);
}

void ChatFrame::_sent(E_ChatFrameTab tab) {
    // A tab without a waiting time gives null and is skipped.
    if (CoolDown* wait = _coolDown(tab)) *wait = {InfoOf(tab).coolDown, 0};
    _clearInput(tab);
    if (tab == ChatTab_Society) ClearSocialLabelText();
    _hideAllPopMenu();
    _scrollToEnd(tab);
    // Zero seconds redraws the button with the new waiting time without moving it on.
    _updateSendButton(0);
}

// Like _sent, but it leaves the input box and the menus alone.
void ChatFrame::EmojiSent() {
    if (CoolDown* wait = _coolDown(m_tab)) *wait = {InfoOf(m_tab).coolDown, 0};
    _scrollToEnd(m_tab);
    _updateSendButton(0);
}

// ---- waiting between two lines

ChatFrame::CoolDown* ChatFrame::_coolDown(E_ChatFrameTab tab) {
    return InfoOf(tab).coolDown ? &m_coolDowns[tab] : nullptr;
}

void ChatFrame::_updateSendButton(float seconds) {
    if (!GetRoot()) return;
    // Every tab's waiting runs on, also that of tabs in the background. One that has ended is
    // reset, so it isn't advanced again.
    for (CoolDown& wait : m_coolDowns) {
        if (wait.left() > 0) wait.elapsed += seconds;
        if (wait.left() <= 0) wait = {};
    }
    const CoolDown* wait = _coolDown(m_tab);
    _showCoolDown(wait ? wait->left() : 0);
    // Must follow _showCoolDown, which enables sending at zero seconds and would let the player
    // write without a partner.
    if (m_tab == ChatTab_Private && m_partner < 0) _enableSend(false);
}

void ChatFrame::_showCoolDown(int seconds) {
    _enableSend(!seconds);
    Enable("#CanvasTop.BtnEmoji", !seconds);
    Enable("#CanvasTop.BtnRed", !seconds);
    const std::string send = GetTextInfo(Send);
    // With 7 seconds left the button shows its usual text and "7s" on a second line.
    Text("#CanvasTop.CanvasSend.Label", seconds ? FormatText("%s\n%ds", {send, seconds}) : send);
}

// ---- ready-made phrases: every player reads them in his own language

void ChatFrame::ClearSocialLabelText() {
    // Cleared even if the frame isn't loaded, so an old phrase can't be sent later; the label is
    // reset if it exists.
    m_phrase.clear();
    auto* label = GetRoot() ? Get<D_Label>("#CanvasTop.CanvasEditChat.CanvasSocialChatChoose.LabelText") : nullptr;
    if (!label) return;
    label->SetColor({238, 217, 197});
    label->SetTextId(34725);
}

void ChatFrame::_socialChatClick() {
    // Indexed by the SocialChat kinds below, so the order must match their values.
    constexpr int Texts[] = {0, 34227, 34228, 36047};
    D_Control* menu = Get("#CanvasMsgChoosePopMenu");
    if (menu->isVisible()) return menu->setVisible(false);
    PlayerBase* player = GetMainPlayer();
    const MSG_RESP_CONSORTIAMYSELF* alliance = player->GetConsortiaMySelf();
    std::vector<int> kinds;
    if (alliance->Manages()) kinds.push_back(SocialChat_InvitesToAlliance);
    if (player->GetConsoritiaBuildingLevel() > 0 && !alliance->IsIn()) kinds.push_back(SocialChat_SeeksAlliance);
    // Added without a condition, so the menu has at least one entry.
    kinds.push_back(SocialChat_Greets);
    ForEach("#CanvasMsgChoosePopMenu.CanvasPopMenuItem%d", 1, 3, [&](D_Canvas& item, int n) {
        // Filled from the last item upwards, with numbers that still read downwards. With two
        // kinds, item 3 takes the first and shows "2.", item 2 takes the second and shows "1.",
        // and item 1 is hidden.
        const int place = 3 - n, count = int(kinds.size());
        item.setVisible(place < count);
        if (place >= count) return;
        // The tag carries the kind to _msgChoosePopMenuItemClick.
        item.setTag(kinds[place]);
        item.Text("Label", "%d.%s", count - place, GetTextInfo(Texts[kinds[place]]));
    });
    menu->setVisible(true);
}

void ChatFrame::_msgChoosePopMenuItemClick(D_Control* item) {
    _hideAllPopMenu();
    const int kind = item->getTag(), phrase = StaticDB::RandomGetSocialChatTextId(kind);
    // Zero means that there is no phrase for this kind; the earlier choice is dropped too.
    if (!phrase) return ClearSocialLabelText();
    const PlayerBase* player = GetMainPlayer();
    const std::string about = kind == SocialChat_SeeksAlliance       ? std::to_string(player->GetBattlePower())
                              : kind == SocialChat_InvitesToAlliance ? GetMainPlayer()->GetConsortiaMySelf()->name()
                                                                     : "";
    // Phrase 7 with battle power 5000 becomes "#7#5000", a greeting just "#7". This coded form is
    // what gets sent; the label shows the parsed text.
    m_phrase = "#" + std::to_string(phrase) + (about.empty() ? "" : "#" + about);
    auto* label = Get<D_Label>("#CanvasTop.CanvasEditChat.CanvasSocialChatChoose.LabelText");
    label->SetColor({255, 255, 255});
    label->SetText(ParseSocialChatMsg(m_phrase));
}

// Runs as the payment's action, outside any ChatFrame method, so it reaches the frame through
// m_pThis and reads the alliance at that moment.
static void inviteEveryone(const T_PayOrder&) {
    RequestInvite(GetMainPlayer()->GetConsortiaMySelf()->consortiaId);
    ChatFrame::m_pThis->ClearSocialLabelText();
}
// Ties the action to the same key that _sendSocietyChat gives to DoPay. The two must stay equal,
// or paying would not send the invitation.
static const PayTypes s_payments({{PayAlert_InviteToAlliance, {.pay = inviteEveryone}}});

void ChatFrame::_sendSocietyChat() {
    // Zero means that no phrase is chosen, and the tap does nothing.
    const int phrase = SocialPhraseOf(m_phrase);
    if (!phrase) return;
    // An invitation isn't sent as a chat line from here: it is paid from the alliance's wealth,
    // and inviteEveryone makes the request. Wealth equal to the price is enough.
    if (StaticDB::IsConsortiaInviteTextId(phrase)) {
        const int price = StaticDB::GetCorpsSettings().InviteMoney;
        if (Refuse(GetMainPlayer()->GetConsoritiaBuildingLevel() <= 0, 36159) ||
            Refuse(GetMainPlayer()->GetConsortiaMySelf()->wealth < u32(price), 36132))
            return;
        DoExpand(false);  // the dialog lies below it
        PayAlertFrame::m_pThis->DoPay(Pay_ConsortiaWealth, price, PayAlert_InviteToAlliance, {}, nullptr, true);
        // Opens the chat again on the Society tab, since it was folded for the dialog.
        return PayAlertFrame::m_pThis->setCallBack([this] { DoExpand(true, ChatTab_Society); });
    }
    // The timer for joining holds back just the phrases that seek an alliance; greetings pass.
    const bool waits = StaticDB::IsConsortiaSeekTextId(phrase) && my<Player_Timers>()->GetTimers().consortiaJoin > 0;
    if (Refuse(waits, 36164)) return;
    // Must come before _sent, which empties m_phrase.
    my<Player_Chat>()->DoChat(Chat_Society, m_phrase, -1);
    _sent(ChatTab_Society);
}

// ---- horns: the player pays one for each line to the whole world

void ChatFrame::_updateTrumpetItem() {
    if (IsShow()) Text("#CanvasTop.CanvasTrumpet.LabelNum", "%d", CItemMgr::m_pThis->GetItemNumByID(ItemId_Horn));
}
void ChatFrame::RespUpdateItem(u16 item, int) {
    if (item == ItemId_Horn) _updateTrumpetItem();
}
void ChatFrame::_trumpetClick(D_Control*) {
    PlayClickSound();
    // With a daily limit of 20 and 20 bought, 0 are left and the dialog doesn't open.
    const int left = PayItemAlertFrame::GetDailyLimit(ItemId_Horn) - CItemMgr::m_pThis->GetCashGoodBought(ItemId_Horn);
    if (!Refuse(left <= 0, Phrase::NoneLeft)) PayItemAlertFrame::m_pThis->DoPay(PayItem_Trumpet, nullptr);
}

// ---- gifts for the quickest players

static const T_SnatchGiftbagItem* firstGift() {
    // The price chip and _leaveGift both take the first gift from here, so they agree on the
    // price. Null means that none is configured.
    const auto& gifts = StaticDB::GetSnatchSettings().gifts;
    return gifts.empty() ? nullptr : &gifts.front();
}

void ChatFrame::_updateSnatchGiftChip() {
    const T_SnatchGiftbagItem* gift = firstGift();
    if (!IsShow() || !gift) return;
    const int price = gift->Consume.amount;
    // How many gifts the player can pay for, rounded down: 250 held at a price of 100 gives 2. A
    // price of zero shows 0 instead of dividing by it.
    Text("#Snatch", "%d", price ? GetResNumByRewardType(gift->Consume) / price : 0);
}

void ChatFrame::_leaveGift() {
    constexpr int Question = 181005;
    const T_SnatchGiftbagItem* gift = firstGift();
    if (!gift || Refuse(m_isBanned, 34824)) return;
    // The price is captured by value, because the click comes after this method has returned.
    const auto leave = [this, price = gift->Consume](D_Control*) {
        AlertPopFrame::m_pThis->Close(false);
        // Tested at the click and not at opening, so it counts what the player holds at that
        // moment.
        if (!IsPlayerTypeResEnough(&price)) return ShowMsg(Phrase::TooLittleCredit);
        // Alliance and Lan keep the gift in their own channel; from other tabs, private chats
        // included, it goes to World.
        const E_ChatFrameTab tab = m_tab == ChatTab_Alliance || m_tab == ChatTab_Lan ? m_tab : ChatTab_World;
        // The text is empty; the kind alone marks the line as a gift.
        RequestChat(ChannelOf(tab), "", -1, ChatLine_SnatchGift);
        EmojiSent();  // a line begun here stays
    };
    AlertPopFrame::m_pThis->Show(Phrase::Notice, FormatText(GetTextInfo(Question), {gift->Consume.amount}),
                                 {{.cost = gift->Consume, .click = leave}});
}

// ---- little pictures

void ChatFrame::_showEmoji() {
    if (Refuse(m_isBanned, 34824)) return;
    _hideAllPopMenu();
    // In a private chat without an open partner there is nobody to receive the picture.
    if (m_tab == ChatTab_Private && m_partner < 0) return;
    EmojiWorldFrame* emoji = EmojiWorldFrame::m_pThis;
    SetPopFrame(emoji);
    const bool isPrivate = m_tab == ChatTab_Private;
    // Private chats have their own canvas for the panel and pass the partner on; the other
    // channels pass -1.
    emoji->Show(Get<D_Canvas>(isPrivate ? "#CanvasEmojiPrivate" : "#CanvasEmoji"), ChannelOf(m_tab),
                isPrivate ? m_partner : -1);
}

void ChatFrame::ClearPW() { _emptyView(ChatTab_PowerWar); }
