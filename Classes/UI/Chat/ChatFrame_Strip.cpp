// The last lines of the chosen channels, at the lower edge of the main screen.
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_Emergency.h"
#include "Classes/Logic/Friends/Player_Chat.h"
#include "Classes/Logic/Game/AudioManager.h"
#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/Logic/Game/Configuration.h"
#include "Classes/Logic/Player/Player_Role.h"
#include "Classes/Logic/Player/Player_Wealth.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Logic/Tools/Tool_Text.h"
#include "Classes/Net/Record.h"
#include "Classes/UI/Chat/ChatTabs.h"
#include "Classes/UI/Chat/ChatTexts.h"
#include "Classes/UI/Main/MainScreenEvents.h"
#include "engine/Action.h"
#include "uitoolkit/D_Frame.h"
#include "uitoolkit/D_Image.h"
#include "uitoolkit/D_Label.h"

using namespace engine;

constexpr int Kept = 50, Standing = 4;  // numbers of lines; a strip with so few doesn't scroll
// The vertical offset is 0 while the newest line is in view and falls below 0 towards older ones.
// An offset of -1 still counts as newest, -2 doesn't.
constexpr float AtNewest = -2;          // from this offset on, new lines stay in view

void ChatFrame::_initListBoxChat() {
    m_strip.Bind(this, "#ListBoxChat", &ChatFrame::_fillStripLine);
    m_strip.GetListBox()->SetUseLazyMode(true);  // a new line moves all others
    // After a drag the exchange clears the flag and the result is false without _chooseStripLine
    // being asked. Without a drag, the result is that of _chooseStripLine.
    m_strip.OnClick(this, [](ChatFrame* chat, const MAIN_CHAT_ITEM&) {
        return !std::exchange(chat->m_isStripDragged, false) && chat->_chooseStripLine();
    });
    m_strip.SetIgnoreHighlightedClick(false);
    // Both heights are taken from the layout before _fitStrip or the expand button resizes
    // anything. They are the sizes to which those two return later.
    m_stripListHeight = m_strip.GetListBox()->_height();
    m_stripHeight = Get("#ChatCenterCanvas")->_height();
    // The control's own sound is off, because the end of a drag must stay silent; the click sounds
    // only once the flag shows that the finger stayed in place.
    Click(
        "#ChatCenterCanvas",
        [this] {
            if (std::exchange(m_isStripDragged, false)) return;
            PlayClickSound();
            _onClickChatCanvas();
        },
        Audio_None);
    _watchDrags(*Get("#ChatCenterCanvas"));
    Click("#ButtonChatExpand", &ChatFrame::_onClickButtonChatExpand);
    Click("#ButtonJump2BottomChatSmall", [this] { m_strip.GetListBox()->AdjustViewOffset({}); });
    // Scrolling by hand down to the newest line clears the count of unseen lines. Below offset 0
    // the player is still among older lines, so the count stays.
    m_strip.GetListBox()->GetTableView()->SetScrollViewDidScrollCallback([this](D_TableView* lines) {
        if (!m_stripUnseen || lines->getContentOffset().y < 0) return;
        m_stripUnseen = 0;
        _showStripUnseen();
    });
    _showStripUnseen();
}

void ChatFrame::ResetAll() {
    if (GetRoot()) m_strip.BindItemDatas(std::vector<MAIN_CHAT_ITEM>{});
}

// ---- lines. If the player reads older lines, the strip doesn't scroll.

void ChatFrame::_pushChat(const std::vector<MAIN_CHAT_ITEM>* lines, bool) {
    if (!lines || lines->empty()) return;
    D_ListBox* list = m_strip.GetListBox();
    // The offset has to be read before the items are bound again, because the rebuild moves the
    // view.
    const float offset = list->GetViewOffset().y;
    // With up to four lines before the push, the strip didn't scroll, so the newest line was in
    // view whatever the offset says.
    const bool readsNewest = m_strip.Count() <= Standing || offset > AtNewest;
    // The scroll callback can set m_stripUnseen to 0 during the rebuild, so the count is saved
    // here and added to at the end.
    const int unseen = m_stripUnseen;  // building the list scrolls it
    std::vector<MAIN_CHAT_ITEM> items = m_strip.GetItems();
    items.insert(items.end(), lines->begin(), lines->end());
    // The oldest lines go first: 49 kept lines and 3 new ones make 52, so the first 2 are erased.
    // A batch of more than 50 is cut in the same way.
    if (items.size() > Kept) items.erase(items.begin(), items.end() - Kept);
    m_strip.BindItemDatas(std::move(items), true);
    list->CallOnFrame();
    // This has to come before the offset is worked out, since the limit below uses the height of
    // the list that is set here.
    _fitStrip();
    const float row = float(list->GetTemplate()->_height());
    // This is the offset at which the oldest line is at the upper edge. With rows of 30, a list
    // 120 high and 50 lines it is 120 - 1500 = -1380.
    const float highest = float(list->_height()) - row * float(m_strip.Count());
    // New lines push the older ones up, so the offset falls by their height and the same lines
    // stay in view: from -60, two rows of 30 lead to -120. The result is held between the oldest
    // line and 0, as the lines being read may have been trimmed away.
    list->AdjustViewOffset(
        {0, readsNewest ? 0 : std::max(std::min(offset - row * float(lines->size()), 0.f), std::min(highest, 0.f))});
    m_stripUnseen = readsNewest ? 0 : unseen + int(lines->size());
    _showStripUnseen();
}

// Call this after each change of m_stripUnseen or m_isStripSmall. A strip of a single line keeps
// its count but doesn't show the button.
void ChatFrame::_showStripUnseen() {
    constexpr int Most = 99;
    Visible("#ButtonJump2BottomChatSmall", m_stripUnseen && !m_isStripSmall);
    // 99 is still written out, 100 becomes 99+.
    Text("#ButtonJump2BottomChatSmall.Label", m_stripUnseen > Most ? "99+" : std::to_string(m_stripUnseen));
}

// Sets the list's height and its scrolling from the number of lines and m_isStripSmall, so it has
// to run after either changes. With rows of 30, an empty strip is 30 high and three lines take 90;
// from five lines on, the list gets its layout height and scrolls. The small strip is one row high
// and never scrolls.
void ChatFrame::_fitStrip() {
    D_ListBox* list = m_strip.GetListBox();
    const int row = list->GetTemplate()->_height(),
              shown = std::clamp(m_strip.Count(), 1, m_isStripSmall ? 1 : Standing);
    const bool scrolls = m_strip.Count() > Standing && !m_isStripSmall;
    const int height = scrolls ? m_stripListHeight : row * shown;
    list->setContentSize({float(list->_width()), float(height)});
    list->SetScrollEnabled(scrolls);
    list->SetBounceable(scrolls);
}

// Makes the label as wide as its text plus 2 and keeps its height. placeInStrip relies on this
// width to work out how much of the text fits.
static void fitInStrip(D_Canvas& cell, const char* path, const std::string& text) {
    auto* label = cell.Get<D_Label>(path);
    label->SetText(text, true);  // also while the strip can't be seen: it is measured
    label->setContentSize({label->getFontContentSize().width + 2, float(label->_height())});
}

// From right to left a long line leaves the strip at the left, where texts in other scripts begin: they lose their end.
static void placeInStrip(D_Canvas& cell) {
    constexpr const char *Content = "LabelContent", *ArabicLetters = "\xd8\xd9\xda\xdb";  // their first bytes
    PlaceRow(&cell, 0);
    auto* label = cell.Get<D_Label>(Content);
    // The cut is an estimate by bytes, not by the width of single letters, so the row is placed
    // and checked again after each cut. A hidden label isn't cut.
    while (label->isVisible() && label->getPositionX() < 0) {
        const std::string text = label->GetText();
        // An empty text has nothing left to cut, and without this exit the loop could go on
        // forever. Text with Arabic letters stays whole, since its end is what leaves the strip at
        // the left.
        if (text.empty() || text.find_first_of(ArabicLetters) != std::string::npos) return;
        // At x = -50 and a width of 200 the share is 0.75, so 30 of 40 bytes are kept. A label
        // that is completely outside gets share 0.
        const float share = std::max(0.f, 1 + label->getPositionX() / float(label->_width()));
        const std::string_view kept = std::string_view(text).substr(0, size_t(share * float(text.size())));
        // The byte count may end inside a letter of several bytes, hence WholeLetters before the
        // text is shown.
        fitInStrip(cell, Content, std::string(WholeLetters(kept)));
        PlaceRow(&cell, 0);
    }
}

// The order matters: first the content is set, then the label is measured, then the row is placed
// by the measured widths.
void ChatFrame::_fillStripLine(D_Canvas& cell, const MAIN_CHAT_ITEM& line) {
    constexpr int Alliance = 36139;
    constexpr std::pair<int, int> Icons[] = {{Chat_Private, ChatTab_Private},
                                             {Chat_Alliance, ChatTab_Alliance},
                                             {Chat_World, ChatTab_World},
                                             {Chat_Lan, ChatTab_Lan}};
    // Channels that aren't in the table, such as Chat_Invitation, keep this icon.
    int icon = ChatTab_Society;
    for (auto [channel, tab] : Icons)
        if (line.channel == channel) icon = tab;
    cell.Image("Img", "ui/res/chatnew/chat_channel_%d.png", icon);
    // An invitation has a fixed text in place of the name; the name appears in its content
    // instead.
    fitInStrip(cell, "LabelName", line.channel == Chat_Invitation ? GetTextInfo(Alliance) : line.name);
    const bool isVoice = line.kind == ChatLine_StripVoice || line.kind == ChatLine_Voice;
    // If no file is found for an emoji, the string stays empty and the line is treated as text.
    const std::string emoji = line.kind == ChatLine_Emoji ? EmojiFile(line.text) : "";
    cell.Visible({{"ImgVoice", isVoice},
                  {"CanvasSpace3", isVoice},
                  {"ImgEmoji", !emoji.empty()},
                  {"LabelContent", emoji.empty()}});
    if (emoji.empty())
        _stripContent(cell, line);
    else
        cell.Image("ImgEmoji", emoji);
    fitInStrip(cell, "LabelContent", cell.Get<D_Label>("LabelContent")->GetText());
    placeInStrip(cell);
    _watchDrags(cell);
}

// The first matching case wins, and channels are checked before kinds: a line of Chat_Invitation
// or Chat_Society is shown in its channel's way whatever its kind.
void ChatFrame::_stripContent(D_Canvas& cell, const MAIN_CHAT_ITEM& line) {
    constexpr int LooksForMembers = 36046, Gift = 181001;
    constexpr Color Plain, Link{255, 255, 65};
    auto* label = cell.Get<D_Label>("LabelContent");
    // Underline, colour and touch are set on every call, also to switch them off, because the same
    // label may have shown a link before.
    const auto show = [&](const std::string& text, std::function<void()> tapped = {}) {
        label->SetUnderline(bool(tapped));
        label->SetColor(tapped ? Link : Plain);
        label->SetText(text);
        label->SetTouchEnable(bool(tapped));
        if (tapped) label->OnClick([tapped](D_Control*) { tapped(); });
    };
    Player_Chat* player = my<Player_Chat>();
    if (line.channel == Chat_Invitation) return show(FormatText(GetTextInfo(LooksForMembers), {line.name}));
    if (line.channel == Chat_Society) return show(ParseSocialChatMsg(line.text));
    if (line.kind == ChatLine_SnatchGift)
        return show(FormatText("[%s]", {GetTextInfo(Gift)}),
                    [player, gift = line.gift] { player->DoGetSnatchGiftBagInfo(gift); });
    if (line.kind == ChatLine_StripVoice || line.kind == ChatLine_Voice) return show(FormatText("%d\"", {line.value}));
    if (line.kind == ChatLine_Hero) {
        const SOCIAL_HEROINFO* hero =
            line.channel == Chat_Private    ? player->GetPrivateChatHeroInfo(line.user, int(line.value))
            : line.channel == Chat_Alliance ? player->GetSocialChatHeroInfoByIndexId(int(line.value))
                                            : player->GetChatHeroInfo(line.channel, int(line.value));
        // The handler gets its own copy of the hero and doesn't depend on the player's data at the
        // time of the tap. An unknown hero leaves the text empty and without a link.
        return hero ? show(HeroLink(*hero), [this, hero = *hero] { _heroInfoClick(hero); }) : show("");
    }
    if (line.kind == ChatLine_Emergency) {
        const std::vector<int> numbers = SplitStdStringInt(line.text, "_");
        // The first number is the key of the event and at least three are needed: 7_3_12 looks up
        // 7, while 7_3 shows nothing.
        const T_Emergency* event = numbers.size() > 2 ? StaticDB::GetEmergency(numbers[0]) : nullptr;
        show(event ? FormatText("[%s]", {GetTextInfo(event->TextID)}) : "");
        // This has to follow show, which sets the plain colour when there is nothing to tap.
        return label->SetColor(Link);
    }
    show(line.text);
}

// ---- touches: the strip opens the panel, unless the finger has been away meanwhile

void ChatFrame::_watchDrags(D_Control& touched) {
    // A new touch clears the flag and a move can set it; the click handlers read and clear it when
    // the finger is lifted.
    touched.AppendEvent(Evt_Down, {this, &ChatFrame::_beginTouch});
    touched.SetTouchMoveEventEx({this, &ChatFrame::_followTouch});
}

void ChatFrame::_beginTouch(D_Control*) { m_isStripDragged = false; }

void ChatFrame::_followTouch(int, int x, int y, D_Control* touched) {
    constexpr int Drag = 6;
    const Point way = Point(float(x), float(y)) - touched->GetTouchStart();
    // The longer of the two axes counts, so with a limit of 6 a way of 4 across and 7 down is a
    // drag. Once set, the flag stays even if the finger returns to its start.
    m_isStripDragged |= std::max(std::abs(way.x), std::abs(way.y)) >= GetFixedSize(Drag);
}

bool ChatFrame::_chooseStripLine() {
    if (!m_strip.GetListBox()->IsMoved()) _onClickChatCanvas();
    return true;
}

void ChatFrame::_onClickChatCanvas() {
    if (my<Player_Wealth>()->CheckName()) DoExpand(true);
}

// Shows a single line or the whole strip. The main screen's buttons above the strip move along.
void ChatFrame::_onClickButtonChatExpand() {
    constexpr int SmallHeight = 35;
    m_isStripSmall = !m_isStripSmall;
    D_Control* strip = Get("#ChatCenterCanvas");
    // The small height is scaled by GetFixedSize, while the full one was measured from the layout
    // and is used as it is.
    const float height = m_isStripSmall ? GetFixedSize(SmallHeight) : float(m_stripHeight);
    strip->setContentSize({float(strip->_width()), height});
    if (D_Control* ground = GetControl("#ChatCenterCanvas.Ground")) ground->setContentSize(strip->getContentSize());
    Get("#ButtonChatExpand.Image")->setRotationX(m_isStripSmall ? 180 : 0);
    D_Control* toggle = Get("#ButtonChatExpand");
    // Keeps the button 8 scaled units below the strip's upper edge at either height.
    toggle->setPositionY(height - float(toggle->_height()) - GetFixedSize(8));
    // The list is fitted to the new m_isStripSmall first, then the view jumps to the newest line,
    // as an old offset wouldn't suit the new height.
    _fitStrip();
    m_strip.GetListBox()->AdjustViewOffset({});
    _showStripUnseen();
    // The sign tells the direction: 1 when the strip has shrunk, -1 when it has grown. The height
    // sent is the full one in both cases.
    NC::Notify(ChatStripMoved, 0, m_isStripSmall ? 1.f : -1.f, m_stripHeight);
}

void ChatFrame::_moveChatCenter(int kind, float seconds, int y) {
    constexpr int Strip = 1;
    // m_stripY is changed only for the strip's own kind. A repeated target ends here, so a
    // movement already under way isn't started anew.
    if (kind != Strip || std::exchange(m_stripY, y) == y) return;
    D_Control* strip = Get("#ChatCenterCanvas");
    // An earlier movement would otherwise go on pulling the strip towards its old target.
    strip->stopAllActions();
    const Point to{strip->getPositionX(), float(y)};
    seconds > 0 ? void(strip->runAction(act::moveTo(seconds, to))) : strip->setPosition(to);
}

// ---- the server is asked for new lines now and every ten seconds

void ChatFrame::_chatBeginRun() {
    if (IsShow()) _requestNewChat();
}

// Each call first removes the waiting timer, so extra calls don't add a second chain of requests.
// A hidden frame ends the chain, and _chatBeginRun starts it again.
void ChatFrame::_requestNewChat() {
    constexpr float Again = 10;
    constexpr int World = 1, Society = 2, Lan = 8, AskedLan = 4, Clock = 5210;
    Node* root = GetRoot()->GetRoot();
    root->stopActionByTag(Clock);
    if (!IsShow()) return;
    root->runAction(act::sequence({act::delay(Again), act::call(this, &ChatFrame::_requestNewChat)}))->setTag(Clock);
    // The request uses another bit for Chat_Lan than g_nChatChannelOpen does: 11, which is 1 + 2 +
    // 8, is sent as 3 + 4 = 7. With no open channel nothing is sent, but the timer goes on.
    if (g_nChatChannelOpen)
        RequestGetSelectChat((g_nChatChannelOpen & (World | Society)) | (g_nChatChannelOpen & Lan ? AskedLan : 0));
}
