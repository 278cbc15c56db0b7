// Private chats: the last partners, and the lines of the open chat.
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/Tools/PlainText.h"
#include "Classes/Net/NetCenter/ChatHandler.h"
#include "Classes/Net/NetCenter/FriendHandler.h"
#include "Classes/UI/Chat/ChatHeroInfoFrame.h"
#include "Classes/UI/Chat/ChatTexts.h"
#include "Classes/UI/Common/AgeText.h"
#include "Classes/UI/Friends/EmojiWorldFrame.h"
#include "Classes/UI/Friends/InvitationNotifysFrame.h"
#include "engine/Action.h"
#include "platform/PlatformImpl.h"
#include "uitoolkit/D_EditBox.h"
#include "uitoolkit/D_Label.h"

using namespace engine;

constexpr Color Here{78, 56, 17}, Away{63, 63, 63};

void InvitationNotifysFrame::PrivateChat(i64 user, const std::string& name) {
    // The order matters: opening the chat shows the stored name, or none for a stranger, so the
    // given name is set last. The power is passed as -1, which hides it until _fillTab finds a
    // stored chat that has it.
    Show(true);
    if (!IsShow()) return;
    _changeTab(HubTab_Chat);
    _showUserChatlist(user);
    RequestRecentContact({user});
    _showPartner(name, -1);
}

// ---- the last partners

void InvitationNotifysFrame::_fillRecent(D_Canvas& cell, i64 user) {
    const UserChatData* chat = my<Player_Chat>()->GetUserChatList(user);
    cell.setVisible(chat);  // an empty row ends the list
    if (!chat) return;
    const bool isHere = my<Player_Friends>()->IsOnline(user);
    cell.Text("NameLabel", chat->name);
    cell.Get<D_Label>("NameLabel")->SetColor(isHere ? Here : Away);
    cell.Text("DateLabel", AgeText(ServerNow() - chat->time));
    // Reading with [] adds a 0 for a user who has no entry yet.
    cell.Visible("ImgNew", m_unread[user] > 0);
    for (const char* picture : {"Img", "Imggrab"})
        if (cell.GetControl(picture)) cell.Grey(picture, !isHere);
    // A power of 0 or less leaves the label blank, while the head of the open chat does show a 0.
    if (cell.GetControl("FightLabel")) cell.Text("FightLabel", chat->power > 0 ? std::to_string(chat->power) : "");
    cell.SetTouchEnable(true);
    cell.SetZoomEnable(false);
    // CanvasSel opens the chat, and the rest of the row opens the menu. The menu gets the cell
    // because it takes the name and its place from it.
    cell.Click("CanvasSel", [this, user] { _showUserChatlist(user); });
    cell.OnClick([this, &cell, user](D_Control*) {
        _showMenu("CanvasMenu_2", cell, user, {Menu_Visit, Menu_Befriend, Menu_Block});
    });
}

int InvitationNotifysFrame::GetNewChatNum() const {
    int all = 0;
    for (auto [user, count] : m_unread) all += count;
    // With 70 lines from one user and 40 from another the result is 99, not 110.
    return std::min(all, 99);
}

void InvitationNotifysFrame::AppendUserChat(const UserChatData& chat, const UserChatLine& line) {
    // Without a root the window hasn't been built, and m_lines has no list to append to.
    const bool isOpen = GetRoot() && chat.user == m_partner;  // the chat may be open behind another tab
    // A line counts as read on arrival if it is the player's own or if its chat is in view. For
    // the open chat behind another tab it is both appended and counted, and _changeTab clears the
    // number later.
    if (!line->isMine && !(isOpen && IsShow() && m_tab == HubTab_Chat)) ++m_unread[chat.user];
    if (isOpen) m_lines.AppendCell(line);
    _reflash();
}

void InvitationNotifysFrame::DeleteLastChat(i64 user) {
    // Erased before the refresh, so that the mark on the tab no longer includes this user.
    m_unread.erase(user);
    if (user == m_partner && GetRoot()) _showUserChatlist(-1);
    _reflash();
}

// ---- a conversation

void InvitationNotifysFrame::_showUserChatlist(i64 user) {
    // Values below 1 mean that no chat is open: both 0 and -1 are stored as -1. This comes first
    // because _changeTab and _reflash read m_partner.
    m_partner = user < 1 ? -1 : user;
    if (m_partner > 0 && m_tab != HubTab_Chat) _changeTab(HubTab_Chat);
    const UserChatData* chat = m_partner > 0 ? my<Player_Chat>()->GetUserChatList(m_partner) : nullptr;
    // Used for the name and power when there is no stored chat with this user yet.
    const FriendChatUserInfo* person = m_partner > 0 ? my<Player_Friends>()->GetFriendChatUserInfo(m_partner) : nullptr;
    _stopPulse();  // its row shows another line now
    // The list gets a copy of the stored lines, and AppendUserChat adds later ones to it. Without
    // a chat it is emptied, or the lines of the last partner would remain.
    m_lines.BindItemDatas(chat ? std::vector(chat->lines) : std::vector<UserChatLine>{});
    // Scrolls to the newest line: index 4 of 5 lines, and 0 rather than -1 when there are none.
    m_lines.GetListBox()->AdjustViewAtIndex(std::max(m_lines.Count() - 1, 0));
    if (chat)
        _showPartner(chat->name, chat->power);
    else
        _showPartner(person ? PlainText(TextOf(person->name)) : "", person ? person->power : -1);
    // With no partner this writes 0 under -1, which leaves the sum as it was.
    m_unread[m_partner] = 0;
    _hideMenus();
    _reflash();
}

void InvitationNotifysFrame::_showPartner(const std::string& name, i32 power) {
    // A text begun for one partner must not go to the next.
    Get<D_EditBox>("#CanvasTop.EditChat")->SetText("");
    Text("#SelCanvas.NameLabel", name);
    _showPower(power);
}

void InvitationNotifysFrame::_showPower(i32 power) {
    // A negative power means unknown and hides picture and number; 0 is shown.
    Visible("#SelCanvas.Imggrab", power >= 0);
    Text("#SelCanvas.FightLabel", power < 0 ? "" : std::to_string(power));
}

void InvitationNotifysFrame::_fillLine(D_Canvas& cell, const UserChatLine& line) {
    constexpr int Me = 13;
    const UserChatData* chat = my<Player_Chat>()->GetUserChatList(m_partner);
    const std::string emoji = line->kind == ChatLine_Emoji ? EmojiFile(line->text) : "";
    const std::string hero = line->kind == ChatLine_Hero ? HeroLink(line->hero) : "";
    // The cast is valid because isVoice is tested first; for other lines the pointer stays null.
    const auto* voice = line->isVoice ? static_cast<const UserVoiceChat*>(line.get()) : nullptr;
    cell.Text("LabelName", line->isMine ? GetTextInfo(Me) : chat ? chat->name : "");
    cell.Visible({{"ImgEmoji", !emoji.empty()}, {"LabelContent", emoji.empty()}, {"CanvasVoice", voice != nullptr}});
    cell.HideLeftovers({"ImgTranslate"});
    if (!emoji.empty()) cell.Image("ImgEmoji", emoji);
    // A voice of 7 seconds reads 7", a hero shows its link, and other lines show their text. An
    // emoji hides this label.
    cell.Text("LabelContent", voice ? FormatText("%d\"", {voice->seconds}) : hero.empty() ? line->text : hero);
    auto* label = cell.Get<D_Label>("LabelContent");
    label->SetUnderline(!hero.empty());
    // Rows are used again for other lines, so touch is switched off here when there is no hero;
    // the label then doesn't react to a click set for an earlier line.
    label->SetTouchEnable(!hero.empty());
    for (const char* part : {"LabelContent", "ImgHero"})
        if (!hero.empty() && cell.GetControl(part))
            cell.Click(part, [this, shown = line->hero] {
                SetPopFrame(ChatHeroInfoFrame::m_pThis);
                ChatHeroInfoFrame::m_pThis->Show(shown);
            });
    if (D_Control* sign = cell.GetControl("ImgHero")) {
        sign->setVisible(!hero.empty());
        sign->SetTouchEnable(true);
    }
    if (voice)
        cell.Click("CanvasVoice", [this, line, &cell] {
            _voiceBtnPlay(static_cast<const UserVoiceChat&>(*line), cell.Get("CanvasVoice"));
        });
    // Comes last, because the bubble is measured from the text and from the parts made visible
    // above.
    _fillBubble(cell, *line);
}

// Long texts go on in further lines. The result is the length of the longest.
static float fitText(D_Label& label, float widest) {
    label.setContentSize({widest, float(label._height())});  // the row may have shown a shorter line
    // Measured as a single line first, since a wrapped text wouldn't give its full length. If
    // widest is 300, a length of 450 is wrapped and yields 300, while 120 stays on one line and
    // yields 120.
    label.SetMultline(false);
    label.SetText(label.GetText(), true);
    const float length = label.getFontContentSize().width;
    label.SetMultline(length > widest);
    label.setContentSize({std::min(length, widest) + 2, float(label._height())});
    return std::min(length, widest);
}

// The bubble is as wide as its content and a margin; the player's own lines stand on the right.
void InvitationNotifysFrame::_fillBubble(D_Canvas& cell, const UserChatBase& line) {
    constexpr Color Own{75, 88, 32}, Received{113, 41, 129};
    const int gap = int(GetFixedSize(10));
    auto *label = cell.Get<D_Label>("LabelContent"), *name = cell.Get<D_Label>("LabelName");
    D_Control *bubble = cell.Get("ImgContent"), *emoji = cell.Get("ImgEmoji"), *voice = cell.Get("CanvasVoice"),
              *hero = cell.GetControl("ImgHero");
    const bool isEmoji = emoji->isVisible(), isHero = hero && hero->isVisible();
    // The margin holds everything beside the text. For a voice sign 24 wide and a gap of 10 it is
    // 40 + 20 + 24 = 84, if fixed sizes are left unscaled.
    int margin = int(GetFixedSize(40));
    if (isEmoji) margin += emoji->_width();
    if (isHero) margin += int(float(hero->_width()) + GetFixedSize(20));
    if (line.isVoice) margin += 2 * gap + voice->_width();
    const float all = float(cell._width()), length = fitText(*label, all - float(margin + gap));
    // In a row 500 wide, a plain text of 120 gives a bubble of 160. The player's own starts at 500
    // - 10 - 160 = 330, a received one at 0. A text of 10 would give 50 and is raised to 60.
    const float width = std::max(float((isEmoji ? emoji->_width() : int(length)) + margin), GetFixedSize(60));
    const float left = line.isMine ? all - 10 - width : 0, middle = left + float(margin / 2);

    cell.Image("ImgContent", "ui/res/chat/chat_content_bkg_%d.png", line.isMine ? 1 : 2);
    bubble->setContentSize({width, float(bubble->_height())});
    bubble->setPositionX(left);
    label->SetColor(line.isMine ? Own : Received);
    emoji->setPositionX(middle);
    label->setPositionX(left + (width - length) / 2);
    if (isHero) {
        // Text, gap and picture are centred together. With a picture 30 wide and a text of 100,
        // the received bubble is 190 wide, the text starts at 25 and the picture at 135, which
        // leaves 25 on both sides.
        label->setPositionX(middle - float((hero->_width() + gap) / 2));
        hero->setPositionX(label->getPositionX() + length + float(gap));
    }
    if (line.isVoice) {  // the sign stands at the speaker's side
        // Here first is the left edge of sign and text together. With the 84 from above and a text
        // of 20, it lies 25 inside a bubble of 104, and 25 remain on the right.
        const float first = middle - float(gap + voice->_width()) / 2;
        voice->setPositionX(line.isMine ? first + length + float(gap) : first);
        label->setPositionX(line.isMine ? first : first + float(voice->_width() + gap));
        cell.Get("CanvasVoice.ImgVoice")->setRotationY(line.isMine ? 180 : 0);
    }
    const float called = name->getFontContentSize().width, aside = GetFixedSize(4);
    name->setPositionX(line.isMine ? all - called - float(gap) : GetFixedSize(10));
    if (D_Control* tail = cell.GetControl("Img")) {
        tail->setRotationY(line.isMine ? 180 : 0);
        tail->setPositionX(name->getPositionX() + (line.isMine ? -float(tail->_width()) - aside : called + aside));
    }
}

// ---- saying something

bool InvitationNotifysFrame::IsSendVoice() {
    // Despite its name this decides about typed texts and emojis too, through _reflashSendBtn.
    return IsShow() && m_partner > 0 && my<Player_Friends>()->IsOnline(m_partner);
}

void InvitationNotifysFrame::_reflashSendBtn() {
    const bool isHere = IsSendVoice();
    for (const char* path : {"#CanvasTop.CanvasSend", "#CanvasTop.BtnEmoji", "#CanvasTop.CanvasRecord"})
        Enable(path, isHere);
    if (!isHere) m_talk.Stop();  // a disabled button doesn't hear that the finger is lifted
}

void InvitationNotifysFrame::_sendBtnClick() {
    auto* input = Get<D_EditBox>("#CanvasTop.EditChat");
    const std::string text = PlainText(input->GetText());  // blanks alone say nothing
    // If nothing is sent, the box keeps its content.
    if (text.empty() || m_partner < 0) return;
    my<Player_Chat>()->DoChat(Chat_Private, text, m_partner);
    input->SetText("");
    _hideMenus();
}

void InvitationNotifysFrame::_showEmoji() {
    if (m_tab != HubTab_Chat || m_partner < 0) return;
    SetPopFrame(EmojiWorldFrame::m_pThis);
    // The partner is fixed when the emojis open. Opening another chat calls _hideMenus, which
    // closes them, so a choice can't reach the former partner.
    EmojiWorldFrame::m_pThis->Show(Get<D_Canvas>("CanvasEmoji"), Chat_Private, m_partner);
}

void InvitationNotifysFrame::_changeChatType(bool voice) {
    // The button in view is the one that leads to the other type: while talking, the one for text.
    Visible({{"#CanvasTop.CanvasTypeText", voice},
             {"#CanvasTop.CanvasTypeVoice", !voice},
             {"#CanvasTop.CanvasRecord", voice},
             {"#CanvasTop.EditChat", !voice}});
    Enable("#CanvasTop.CanvasTypeVoice");
    if (voice) PlatformImpl::checkVoicePermission();
    _hideMenus();
}

void InvitationNotifysFrame::_stopPulse() {
    if (!m_playing) return;
    m_playing->stopAllActions();
    // An action stopped halfway would leave the sign larger than normal, up to 1.1.
    m_playing->setScale(1);
    m_playing = nullptr;
}

// The sign pulses while the clip plays.
void InvitationNotifysFrame::_voiceBtnPlay(const UserVoiceChat& voice, D_Control* button) {
    constexpr float HalfPulse = 0.25f;
    _hideMenus();
    // Stops the former sign before m_playing is replaced; afterwards there would be no pointer
    // left to reset it. This also happens when the new line has no file to play.
    _stopPulse();
    const std::string file = voice.GetVoiceFile();
    if (file.empty()) return;
    SilenceForVoice();
    PlatformImpl::Play_VoiceFile(file);
    m_playing = button;
    // A pulse takes 0.25 + 0.25 seconds, so two are needed for a second: a clip of 3 seconds gets
    // 6 pulses.
    button->runAction(
        act::repeat(act::sequence({act::scaleTo(HalfPulse, 1.1f), act::scaleTo(HalfPulse, 1)}), 2 * voice.seconds));
}
