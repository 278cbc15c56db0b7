/*
 * Runs the war's folding chat panel with its tabs for news, world and alliance. RespGetGVGChat
 * drops lines that are already known and queues the others by tab, even while the panel is folded;
 * LoadFrame moves them from the queues into the lists once it is open, and _append builds the
 * controls. DoExpand opens and folds the panel and leads through _setTab to _showPage, which asks
 * the server for the lines. m_tab is None while the panel is folded, and many methods rely on
 * that. m_wait holds back the next message to the world.
 */
#include "Classes/UI/GuildWar/GVGChatFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/Logic/GuildWar/GVGPlayer.h"
#include "Classes/Logic/GuildWar/Player_GVG.h"
#include "Classes/Logic/Player/Player_Wealth.h"
#include "Classes/Logic/Tools/PlainText.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Net/NetCenter/ChatHandler.h"
#include "Classes/UI/Chat/ChatBubble.h"
#include "Classes/UI/Chat/ChatFrame.h"
#include "Classes/UI/Chat/ChatTexts.h"
#include "Classes/UI/Common/Tabs.h"
#include "Classes/UI/Friends/EmojiWorldFrame.h"
#include "Classes/UI/GuildWar/GVGAlertFrame.h"
#include "engine/Action.h"
#include "uitoolkit/D_EditBox.h"
#include "uitoolkit/D_Frame.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_ScrollViewEx.h"
#include "uitoolkit/D_UI.h"
#include "uitoolkit/KqScrollViewEx.h"

using namespace engine;

constexpr float SlideSeconds = 0.3f;
constexpr int IsBanned = 34824;

// A tab with its lines. The server sends the last lines again whenever the chat is opened, but each is shown only once.
struct GVGChatFrame::View {
    // Belongs to the layout and is looked up in _initUI; null until then.
    D_ScrollViewEx* view = nullptr;
    std::vector<GVGChatLine> parts;   // news whose last part is still to come
    std::deque<GVGChatLine> waiting;  // lines until the next frame shows them
    // Holds a key for every line received since the last Clear, including those that have left the
    // list.
    std::set<std::string> known;
    int news = 0;   // new lines while another tab is read
    int below = 0;  // new lines below, while the player reads older ones
};

// Indexed by the number of the tab. The empty entry stands for GVGChatTab_None, so loops over the
// pages begin at GVGChatTab_System.
constexpr const char* Pages[] = {"", "#CanvasChat.CanvasSystem", "#CanvasChat.CanvasWorld",
                                 "#CanvasChat.CanvasConsortia"};
constexpr const char *WorldInput = "#CanvasTop.CanvasEditChat.EditChat_1",
                     *AllianceInput = "#CanvasTop.CanvasEditChat.EditChat_2";

static Player_GVG* war() { return Player_GVG::m_pThis; }
// The gates stay closed as long as some of the waiting time is left.
static bool areGatesClosed() { return GetGVGPlayer()->GetSurplusGateTime() > 0; }

// In one kind of war the channel changes when the gates open, so it has to be asked for anew each
// time and not be remembered.
u8 GVGChatFrame::GetWorldChannel() {
    return !war()->IsGVGThorns() ? GVGChat_World : areGatesClosed() ? GVGChat_Closed : GVGChat_Open;
}
// Has to tell the same cases apart as GetWorldChannel, or the icon and the channel would disagree.
const char* GVGChatFrame::GetWorldIcon() {
    return !war()->IsGVGThorns() ? "ui/res/chatnew/chat_channel_1.png"
           : areGatesClosed()    ? "ui/res/chatnew/chat_channel_9.png"
                                 : "ui/res/chatnew/chat_channel_8.png";
}

// The views exist before the layout does, so lines can be received and cleared while there is
// nothing to show them in.
GVGChatFrame::GVGChatFrame() : ChatPanel("gvg_chatnew.xml") {
    for (auto& view : m_views) view = std::make_unique<View>();
}
// Defined here because the unique_ptrs need the complete View to delete it.
GVGChatFrame::~GVGChatFrame() = default;

void GVGChatFrame::_initUI() {
    constexpr const char* Views[] = {"", ".ScrollViewSystem", ".ScrollViewWorld", ".ScrollViewConsortia"};
    for (int tab = GVGChatTab_System; tab < GVGChatTab_Count; ++tab)
        m_views[size_t(tab)]->view = Get<D_ScrollViewEx>(std::string(Pages[tab]) + Views[tab]);
    m_topY = Get("#CanvasTop")->getPositionY();
    for (const char* box : {WorldInput, AllianceInput}) Get<D_EditBox>(box)->setInputMaxLength(127);
    // The tabs make no sound of their own, since _setTab plays it.
    _bindTabClick(
        "#CanvasTabs", [this](D_Control* tab) { _setTab(tab->getTag()); }, false, {}, Audio_None);
    Get("CanvasBk")->SetTouchEnable(true);
    Click("CanvasBk", [this] { DoExpand(false); });
    const auto toggle = [this] {
        // The name is checked on opening only, so folding works in any case.
        if (!m_isExpanded && !my<Player_Wealth>()->CheckName()) return;
        DoExpand(!m_isExpanded);
        PlayClickSound();
    };
    Click("CanvasTip.Tip", toggle, Audio_None);
    Click("#CanvasTop.CanvasSend", &GVGChatFrame::_send, Audio_None);
    Click("#CanvasTop.CanvasEmoji", &GVGChatFrame::_showEmoji);
    Click("#ButtonJump2BottomChat", [this] { _scrollToEnd(true); });
    // The button lies over the list and has to get the tap before the lines below it.
    Get("#ButtonJump2BottomChat")->SetEvtPriority(AboveChatLines);
}

void GVGChatFrame::_setText() {
    constexpr int WriteHere = 34725;
    for (const char* box : {WorldInput, AllianceInput}) Get<D_EditBox>(box)->SetTip(GetTextInfo(WriteHere));
    // The place where the page rests. _setTab slides the page away and back to this value, so it
    // is read before the first slide.
    m_pageX = Get("#CanvasChat")->getPositionX();
}

void GVGChatFrame::_initData() {
    if (m_lastUser && m_lastUser != GetUserId()) Clear();
    m_isExpanded = false;
    m_tab = GVGChatTab_None;
    _placeFolded();
    // While folded, the panel asks for news only; _showPage asks for the channel of each tab when
    // it is opened.
    RequestGVGChatData(GVGChat_System);  // the handle tells how much has happened meanwhile
}

void GVGChatFrame::Clear() {
    m_wait = 0;
    for (auto& view : m_views) {
        // Assigning an empty View wipes the lines, keys and counts, but the pointer with them. It
        // is put aside first, because nothing but _initUI looks it up.
        D_ScrollViewEx* lines = view->view;
        *view = {};
        view->view = lines;
        if (!lines) continue;
        lines->RemoveAll();
        ArrangeChatLines(*lines, nullptr);
    }
    // Without a layout there are no boxes and signs to reset, and the data is already clear.
    if (!GetRoot()) return;
    for (const char* box : {WorldInput, AllianceInput}) Get<D_EditBox>(box)->SetText("");
    _showNews();
}

// The argument is ignored: the panel folds at once without sliding and passes on false.
void GVGChatFrame::Close(bool) {
    if (!IsShow()) return;
    EmojiWorldFrame::m_pThis->Close(false);
    m_isExpanded = false;
    m_tab = GVGChatTab_None;
    _placeFolded();
    BaseFrame::Close(false);
}

// ---- expanding and folding

static float foldedX(D_Paths& panel, int offset) {
    // Moves the panel so far to the left that just its handle remains. With an offset of 40, the
    // handle at 500 within the panel and a scale of 1, the panel goes to -462 and the handle
    // stands at 38.
    return float(offset) - panel.Get("CanvasTip")->getPositionX() - 2 * D_UI::m_pThis->GetFixedScale();
}

void GVGChatFrame::_placeFolded() {
    m_offsetL = D_UI::m_pThis->GetScreenOffsetL();
    D_Control* panel = GetRoot()->GetRoot();
    // A slide still running would carry the panel away from the place set here.
    panel->stopAllActions();
    panel->setPositionX(foldedX(*this, m_offsetL));
    Visible({{"CanvasBk", false}, {"CanvasMain", false}});
    _showHandle();
    _showNews();
}

void GVGChatFrame::ScreenOffsetChanged(int left, int right) {
    BaseFrame::ScreenOffsetChanged(left, right);
    if (!GetRoot() || left == m_offsetL) return;
    // Folding first gives the screen below its input back. The slide it starts still aims at the
    // old offset, so _placeFolded stops it and places the panel by the new one.
    DoExpand(false);
    _placeFolded();
}

// Tab 0 leaves the choice to the panel. A call that would change neither the state nor the tab
// ends early, so an open page isn't loaded again.
void GVGChatFrame::DoExpand(bool expands, int tab) {
    if (!IsShow()) return;
    if (expands != m_isExpanded) {
        m_isExpanded = expands;
        EmojiWorldFrame::m_pThis->Close(false);
        _moveTo(expands);
        // The screen below takes no input while the chat is open, so every way of folding has to
        // pass here to free it.
        if (BaseFrame* below = _screenBelow()) below->SetEnabled(!expands);
    } else if (!tab || tab == m_tab) {
        return;
    }
    // News come first: with 2 in the system tab and 5 in the alliance tab the system tab opens,
    // with 0 and 5 the alliance tab.
    const bool hasAllianceNews = !m_views[GVGChatTab_System]->news && m_views[GVGChatTab_Alliance]->news;
    if (!expands)
        m_tab = GVGChatTab_None;
    else
        _triggerTabClick(TabFor(Get<D_Canvas>("#CanvasTabs"), tab               ? tab
                                                              : hasAllianceNews ? GVGChatTab_Alliance
                                                                                : GVGChatTab_System));
    _showNews();
}

void GVGChatFrame::_moveTo(bool expanded) {
    // In the order world, open gates, closed gates. The name is set at every opening and folding,
    // since the gates may have opened in between.
    constexpr int Worlds[] = {133032, 133326, 133267};
    const u8 channel = GetWorldChannel();
    TextId("#CanvasTabs.TabWorld.CanvasTabTitle.Label", Worlds[channel == GVGChat_World  ? 0
                                                               : channel == GVGChat_Open ? 1
                                                                                         : 2]);
    Image("#CanvasTabs.TabWorld.ImgIcon", GetWorldIcon());
    Visible("CanvasBk", expanded);
    // The content must be visible before it slides in. On folding it stays until the slide has
    // ended, and the last action hides it.
    if (expanded) {
        Visible("CanvasMain");
        _showHandle();
        Get("CanvasBk.ImgBkg")->stopAllActions();
        Get("CanvasBk.ImgBkg")->setOpacity(0);
        Get("CanvasBk.ImgBkg")->runAction(act::fadeIn(0.4f));
    }
    // The text boxes of a folded panel must not take touches.
    GetRoot()->SetAllEditTouch(expanded);
    D_Control* panel = GetRoot()->GetRoot();
    panel->stopAllActions();
    const float x = expanded ? float(m_offsetL) : foldedX(*this, m_offsetL);
    // The closing step asks for the state at the end of the slide and not for the one at its
    // start.
    panel->runAction(act::sequence({act::moveTo(SlideSeconds, {x, panel->getPositionY()}), act::call([this] {
                                        Visible("CanvasMain", m_isExpanded);
                                        _showHandle();
                                    })}));
}

void GVGChatFrame::_showHandle() {
    Visible({{"CanvasTip.Tip.ImgTip", m_isExpanded}, {"CanvasTip.Tip.ImgChatIcon", !m_isExpanded}});
}

// Everything except system and world counts as alliance, even GVGChatTab_None, so callers rule
// that out first.
static u8 channelOf(int tab) {
    return tab == GVGChatTab_System  ? u8(GVGChat_System)
           : tab == GVGChatTab_World ? GVGChatFrame::GetWorldChannel()
                                     : u8(GVGChat_Alliance);
}

// The last page leaves at the side, and the new one comes from there.
void GVGChatFrame::_setTab(int tab) {
    constexpr float Seconds = 0.1f;
    PlayClickSound();
    // The new tab counts at once, though its page is shown 0.1 seconds later. Until then the old
    // page is still on its way out.
    m_tab = tab;
    D_Control* page = Get("#CanvasChat");
    // Taken from m_pageX and not from the page itself: a second tap could catch the page in the
    // middle of a slide and leave it there.
    const Point at{m_pageX, page->getPositionY()}, aside = at - Point(float(page->_width()), 0);
    page->stopAllActions();
    page->runAction(
        act::sequence({act::moveTo(Seconds, aside), act::call([this] { _showPage(); }), act::moveTo(Seconds, at)}));
}

void GVGChatFrame::_showPage() {
    if (!m_tab) return;  // folded meanwhile
    // Opening the page counts as reading it.
    m_views[size_t(m_tab)]->news = 0;
    for (int each = GVGChatTab_System; each < GVGChatTab_Count; ++each) Visible(Pages[each], each == m_tab);
    Visible({{"#CanvasTop", m_tab != GVGChatTab_System},
             {WorldInput, m_tab == GVGChatTab_World},
             {AllianceInput, m_tab == GVGChatTab_Alliance}});
    EmojiWorldFrame::m_pThis->Close(false);
    // The answer may repeat lines already shown; RespGetGVGChat sorts them out by their keys.
    RequestGVGChatData(channelOf(m_tab));
    _showNews();
    _showBelow();
    // No time passes. It only brings the send button in line with the tab, as the wait concerns
    // the world chat alone.
    Update(0);
}

void GVGChatFrame::_showNews() {
    const int system = m_views[GVGChatTab_System]->news, alliance = m_views[GVGChatTab_Alliance]->news;
    // The folded handle shows the sum of both counts, an open panel leaves them to the tabs. World
    // lines raise no sign.
    _refreshRedTip("CanvasTip", m_isExpanded ? 0 : system + alliance, 0);
    _refreshRedTip("#CanvasTabs.TabSystem", system, 0);
    _refreshRedTip("#CanvasTabs.TabConsortia", alliance, 0);
}

// ---- saying something

static int secondsOf(float wait) { return int(std::ceil(wait - 0.5f)); }

D_EditBox* GVGChatFrame::_input() { return Get<D_EditBox>(m_tab == GVGChatTab_World ? WorldInput : AllianceInput); }

void GVGChatFrame::_send() {
    EmojiWorldFrame::m_pThis->Close(false);
    const std::string text = PlainText(_input()->GetText());  // blanks alone say nothing
    // Nothing can be said in the news tab. A banned player gets the reason even for an empty text.
    if (m_tab <= GVGChatTab_System || Refuse(m_isBanned, IsBanned) || text.empty()) return;
    // The wait holds for the world chat; the alliance can be written to at any time.
    if (m_tab == GVGChatTab_World && secondsOf(m_wait) > 0) return;
    RequestGVGDoChat(GVGChat_Text, channelOf(m_tab), text);
    _input()->SetText("");
    DoSendChatCompleted();
}

void GVGChatFrame::SendEmoji(const std::string& name) {
    if (m_tab <= GVGChatTab_System || Refuse(m_isBanned, IsBanned)) return;
    // The name of the emoji is sent as the text, and _append finds the picture by it.
    RequestGVGDoChat(GVGChat_Emoji, channelOf(m_tab), name);
    DoSendChatCompleted();
}

// Also called after GVGAlertFrame has shared a place, so it goes by the open tab and not by what
// was typed. Update(0) shows the countdown without waiting for the next frame.
void GVGChatFrame::DoSendChatCompleted() {
    constexpr float ToEverybody = 10;
    if (m_tab == GVGChatTab_World) m_wait = ToEverybody;
    Update(0);
    _scrollToEnd();
}

void GVGChatFrame::Update(float seconds) {
    constexpr int Send = 4;
    // Counted down before the check for the layout, so the wait also runs out while there is
    // nothing to draw.
    m_wait = std::max(m_wait - seconds, 0.f);
    if (!GetRoot()) return;
    // Rounded so that the button is free at half a second: 10 gives 10, 0.6 gives 1, and 0.5 gives
    // 0.
    const int left = m_tab == GVGChatTab_World ? secondsOf(m_wait) : 0;
    Enable("#CanvasTop.CanvasSend", !left);
    Enable("#CanvasTop.CanvasEmoji", !left);
    const std::string send = GetTextInfo(Send);
    Text("#CanvasTop.CanvasSend.LabelTime", left ? FormatText("%s\n%ds", {send, left}) : send);
}

void GVGChatFrame::_showEmoji() {
    if (Refuse(m_isBanned, IsBanned)) return;
    SetPopFrame(EmojiWorldFrame::m_pThis);
    EmojiWorldFrame::m_pThis->Show(Get<D_Canvas>("CanvasMain.CanvasEmoji"), Chat_TeamDungeon, -1);
}

// ---- new lines: the server sends the newest first

static int tabOf(u8 channel) {
    // The last comparison covers a whole range of channels, so the special ones are picked out
    // before it. News and unknown channels belong to no tab, and their lines are dropped.
    return channel == GVGChat_Alliance ? GVGChatTab_Alliance
           : channel == GVGChat_System ? GVGChatTab_System
           : channel == GVGChat_News   ? GVGChatTab_None
           : channel <= GVGChat_Open   ? GVGChatTab_World
                                       : GVGChatTab_None;
}

void GVGChatFrame::RespGetGVGChat(const MSG_RESP_GVG_GETCHAT& message) {
    constexpr u8 Most = 5;
    const int tab = tabOf(message.channel);
    // A message that claims more lines than it may hold is dropped whole, before its lines are
    // read.
    if (!tab || message.count > Most) return;
    View& view = *m_views[size_t(tab)];
    std::vector<GVGChatLine> lines;
    for (GVGChatLine line : message.lines()) lines.push_back(line);
    std::ranges::reverse(lines);
    for (const GVGChatLine& line : lines) {
        // The key is made of everything that tells two lines apart. The same words from the same
        // player within the same second count as one line.
        const std::string key = FormatText(
            "%lld %d %d %d %s %s", {line.user, line.time, line.kind, line.type, TextOf(line.name), TextOf(line.text)});
        if (!view.known.insert(key).second) continue;
        view.parts.push_back(line);
        const bool isRead = m_isExpanded && m_tab == tab, isOwn = line.user == GetUserId();
        // An own line never counts as new. In the alliance tab it even clears the count, also when
        // it was written before this message came.
        if (isOwn && tab == GVGChatTab_Alliance)
            view.news = 0;  // whoever answers has read the lines before
        else if (!isRead && !isOwn)
            ++view.news;
    }
    // System news may be spread over several messages and wait for the last one, while the other
    // tabs pass theirs on at once. The queue then keeps the newest lines and drops those at its
    // front.
    if (tab != GVGChatTab_System || message.isLast) {
        for (const GVGChatLine& line : std::exchange(view.parts, {})) view.waiting.push_back(line);
        // Sorts what is still waiting, not what is already shown. Being stable, it keeps the order
        // of news from the same second.
        if (tab == GVGChatTab_System) std::ranges::stable_sort(view.waiting, {}, &GVGChatLine::time);
        while (view.waiting.size() > KeptChatLines) view.waiting.pop_front();
    }
    if (GetRoot()) _showNews();
}

// Takes at most one line for each tab in a call, which spreads a long backlog over several frames.
// While the panel is folded, the lines stay in their queues.
void GVGChatFrame::LoadFrame() {
    for (int tab = GVGChatTab_System; tab < GVGChatTab_Count && m_isExpanded; ++tab) {
        auto& waiting = m_views[size_t(tab)]->waiting;
        if (waiting.empty()) continue;
        // _append gets a reference into the queue, so the line is removed afterwards.
        _append(tab, waiting.front());
        waiting.pop_front();
    }
    // The offset is 0 at the end of the list and negative further up. When the player has scrolled
    // down himself, the lines he was told about are no longer below him.
    if (m_isExpanded && m_tab && m_views[size_t(m_tab)]->below &&
        m_views[size_t(m_tab)]->view->GetViewOffset().y > -0.5f)
        _scrollToEnd();
}

// ---- lines

void GVGChatFrame::_append(int tab, const GVGChatLine& line) {
    constexpr u32 Day = 86400;
    View& view = *m_views[size_t(tab)];
    const std::string text = TextOf(line.text);
    // An emoji whose picture this client lacks is treated as text and shows its name.
    const bool isEmoji = line.kind == GVGChat_Emoji && !EmojiFile(text).empty();
    const char* kind = tab == GVGChatTab_System              ? "CanvasSystem"
                       : line.kind == GVGChat_Position       ? "CanvasPosition"
                       : !isEmoji                            ? "CanvasText"
                       : text.find('_') == std::string::npos ? "CanvasEmoji"
                                                             : "CanvasEmoji2";
    // The pattern stays in the layout, and each line is a clone of it. A layout without the
    // pattern simply shows no such line.
    D_Control* pattern = GetControl(std::string("#TemplateChats.") + kind);
    auto* canvas = pattern ? dynamic_cast<D_Canvas*>(pattern->Clone()) : nullptr;
    if (!canvas) return;
    const bool isNews = tab == GVGChatTab_System;  // news have no speaker, whatever player they are about
    ChatLine said = SaidBy(isNews ? 0 : line.user, TextOf(line.name), text, line.head);
    said.time = line.time % Day;  // a war is over within the day
    said.speaker = isNews ? Speaker_System : Speaker_Player;
    // Filled before the list is touched, so an unknown kind of news neither pushes out an old line
    // nor leaves an empty one.
    if (isNews && !_fillNews(*canvas, line)) return;
    // Removing one before adding one keeps the list at KeptChatLines + 1 lines at most.
    if (view.view->GetContent()->GetControls().size() > KeptChatLines) view.view->Remove(0);
    // The tag of the view serves as a counter that starts again after twice the number of kept
    // lines. A name comes back only when its former owner has long left the list.
    view.view->setTag((view.view->getTag() + 1) %
                      int(2 * KeptChatLines));  // names are kept for good, so they come again
    view.view->GetContent()->Append(canvas, "CanvasItem" + std::to_string(view.view->getTag()));
    // TranslateResult later finds the text and its translation through this data.
    canvas->SetData(said);
    if (!isNews) _fillLine(*canvas, line, said);
    FillChatSpeaker(*canvas, said, float(canvas->_width()));
    // If the list didn't follow to the new line, the line is counted for the button that leads
    // down.
    if (ArrangeChatLines(*view.view, canvas)) return;
    ++view.below;
    if (tab == m_tab) _showBelow();
}

void GVGChatFrame::_fillLine(D_Canvas& canvas, const GVGChatLine& line, const ChatLine& said) {
    // A pattern without a picture falls through to the end, where the name is written as text.
    if (line.kind == GVGChat_Emoji && canvas.GetControl("CanvasContent.ImgEmoji"))
        return canvas.Image("CanvasContent.ImgEmoji", EmojiFile(said.text));
    if (line.kind == GVGChat_Position) {
        // The text of a shared place is the number of the plot, as GVGAlertFrame::_share sends it.
        const i32 lot = atoi(said.text.c_str());
        const WorldGrid::Cell at = GVGRegion::GetMapXY(lot);
        FitChatBubble(canvas, FormatText("( %d , %d )", {at.x, at.y}));
        auto* link = canvas.Get<D_Label>("CanvasContent.LabelContent");
        link->SetUnderline(true);
        link->SetTouchEnable(false);  // the whole bubble takes the tap, even where the layout meant the text alone
        canvas.Get("CanvasContent")->SetTouchEnable(true);
        return canvas.Click("CanvasContent", [this, lot] { _openPlace(lot); });
    }
    FitChatBubble(canvas, said.text);
    // Nobody needs his own words translated, so the sign goes away.
    if (said.user == GetUserId()) return canvas.HideLeftovers({"ImgTranslate"});
    if (canvas.GetControl("ImgTranslate")) canvas.Click("ImgTranslate", [this, &canvas] { _translate(canvas); });
}

// A long text takes more lines. The sign that leads to the place stands behind it.
static void fitNews(D_Canvas& canvas, const std::string& text) {
    const float scale = D_UI::m_pThis->GetFixedScale(), widest = 500 * scale, gap = 10 * scale;
    auto* label = canvas.Get<D_Label>("LabelContent");
    // Text read from right to left keeps the places of the layout: the sign isn't moved behind it.
    if (IsArial()) return label->SetText(text);
    // A single line gets the full width first, so that the text can be measured against it.
    if (!label->IsMultline()) label->setContentSize({widest, float(label->_height())});
    label->SetText(text);
    if (label->getFontContentSize().width > float(label->_width())) {
        label->SetMultline(true);
        // Set a second time, because the first was laid out as a single line.
        label->SetText(text, true);
    }
    // With the label at 20, a text 200 wide and a scale of 1, the sign goes to 230.
    canvas.Get("ImgPos")->setPositionX(label->getPositionX() + label->getFontContentSize().width + gap);
}

// Fills a line such as "We have taken (12,40)." False: this client doesn't know the kind of news.
bool GVGChatFrame::_fillNews(D_Canvas& canvas, const GVGChatLine& line) {
    // These are the values of line.type as they come from the server, counted from 0, so their
    // order must not change.
    enum { Attacked, Lost, Built, Taken, GivenUp, CityAttacked, CityTaken };
    const i32 lot = atoi(TextOf(line.text).c_str());
    // The name field carries different things: whom the news is about, or for buildings and cities
    // a number, which is read from it below.
    const std::string about = PlainText(TextOf(line.name));
    const WorldGrid::Cell at = GVGRegion::GetMapXY(lot);
    const GVGLot* plot = GetGVGPlayer()->GetLot(lot);
    const std::string city = plot ? plot->GetCityName() : "";
    const int number = atoi(about.c_str());
    std::string text;
    switch (line.type) {
        case Attacked:
        case Lost:
            text = FormatText(GetTextInfo(line.type == Lost ? 133044 : 133043), {at.x, at.y});
            break;
        case Built:
            text = FormatText(GetTextInfo(133147), {number, at.x, at.y});
            break;
        case Taken:
        case GivenUp:
            text = FormatText(GetTextInfo(line.type == Taken ? 133046 : 133321), {about, at.x, at.y});
            break;
        // A number of 1 picks another wording, here and for a city that was taken.
        case CityAttacked:
            if (plot) text = FormatText(GetTextInfo(number == 1 ? 133278 : 133277), {city, at.x, at.y});
            break;
        case CityTaken:
            if (plot) text = FormatText(GetTextInfo(number == 1 ? 133276 : 133275), {city, at.x, at.y});
            break;
        default:
            return false;
    }
    fitNews(canvas, text);
    canvas.Visible("ImgPos", line.kind == GVGChat_Position);
    canvas.Click("ImgPos", [this, lot] { _openPlace(lot); });
    return true;
}

void GVGChatFrame::_openPlace(i32 lot) {
    // A number in a chat line need not belong to a known plot; such a tap does nothing.
    if (!GetGVGPlayer()->GetLot(lot)) return;
    // Folded first, which gives the screen below its input back before the question appears.
    DoExpand(false);
    GVGAlertFrame::m_pThis->Show(GVGAlert_GoTo, lot);
}

// ---- further up

void GVGChatFrame::_showBelow() {
    const int below = m_tab ? m_views[size_t(m_tab)]->below : 0;
    Visible("#ButtonJump2BottomChat", below);
    // Older lines are removed as new ones come, so no more than the kept ones can wait below.
    Text("#ButtonJump2BottomChat.Label", "%d", std::min(below, int(KeptChatLines)));
}

// Gliding is for the player's own tap; otherwise the list jumps. The offset of zero is the end in
// both cases.
void GVGChatFrame::_scrollToEnd(bool glides) {
    if (!m_tab) return;
    D_ScrollViewEx* view = m_views[size_t(m_tab)]->view;
    glides ? view->GetScrollView()->setContentOffsetInDuration({}, 0.1f) : view->AdjustViewOffset({});
    m_views[size_t(m_tab)]->below = 0;
    _showBelow();
}

// ---- translations

void GVGChatFrame::TranslateResult(i64 key, const std::string& text) {
    // The key is the address of the line's control. It is compared and not followed, so the answer
    // for a line that has been removed meanwhile finds nothing and is dropped.
    for (const auto& view : m_views) {
        if (!view->view) continue;
        for (const auto& control : view->view->GetContent()->GetControls()) {
            auto* said = reinterpret_cast<i64>(control.get()) == key ? control->GetData<ChatLine>() : nullptr;
            // A line that neither waits for a translation nor has one didn't ask, even if its
            // address matches.
            if (!said || (!said->isTranslating && said->translation.empty())) continue;
            said->isTranslating = false;
            if (text.empty()) return;  // the phone has failed; another tap asks again
            said->translation = PlainText(text);
            // Switches between the two texts, so an answer for a translated line brings the
            // original back.
            said->showsTranslation = !said->showsTranslation;
            FitChatBubble(static_cast<D_Canvas&>(*control), said->showsTranslation ? said->translation : said->text);
            // The other text may need a bubble of another height, so the lines are placed anew,
            // without a new one among them.
            ArrangeChatLines(*view->view, nullptr);
            return;
        }
    }
}
