// The looks of lines, and the last lines of each channel.
#include <numeric>

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_Corps.h"
#include "Classes/DBC/StaticDB_Emergency.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_SocialChat.h"
#include "Classes/Logic/Alliance/ConsortiaNews.h"
#include "Classes/Logic/Game/AudioManager.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/Tools/PlaceAfter.h"
#include "Classes/Logic/Tools/PlainText.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Logic/Tools/Tool_Text.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/UI/Chat/ChatBubble.h"
#include "Classes/UI/Chat/ChatTabs.h"
#include "Classes/UI/Chat/ChatTexts.h"
#include "Classes/UI/Common/OfUser.h"
#include "Classes/UI/Coop/TeamDefendFrame.h"
#include "Classes/UI/Coop/TeamDungeonFrame.h"
#include "platform/Service.h"
#include "uitoolkit/D_Image.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_ScrollViewEx.h"
#include "uitoolkit/KqScrollViewEx.h"

// Turns chat messages from the server into ChatLine records and those into rows of the channel's
// view. The message handlers fill a line and pass it to _say, which queues it in m_views;
// _appendLine later chooses a template for it, clones, fills and places the row. News and
// invitations have templates of their own and skip the queue, so they first empty it to keep the
// order. Counts of unread lines in m_news work apart from the rows, so that a line can be counted
// before the frame has any controls. Queue and view each hold up to Kept entries, and the oldest
// make room.
constexpr size_t Kept = KeptChatLines;
constexpr u16 NewLineSound = 1050;

// ---- new lines

static ChatLine publicLine(const MSG_RESP_GETWORLDCHAT_TEMP& line, int channel) {
    const std::string text = TextOf(line.text);
    ChatLine said = SaidBy(line.sender, TextOf(line.name), text, line.head);
    said.time = line.time;
    said.kind = line.kind;
    said.speaker = line.speaker;
    if (channel == ChannelOf(ChatTab_Society) && SocialPhraseOf(text)) said.report.clear();  // the game's own words
    // Filled for every kind of line, not just for gifts: withHero reads the channel and id from
    // here when it looks again for a hero who was still unknown at this point.
    said.gift = {line.sender, line.value, u8(channel), text.starts_with('\1')};
    const SOCIAL_HEROINFO* hero =
        line.kind == ChatLine_Hero ? my<Player_Chat>()->GetChatHeroInfo(u8(channel), i32(line.value)) : nullptr;
    if (hero) said.hero = *hero;
    return said;
}

static E_ChatFrameTab tabOf(int channel) {
    for (E_ChatFrameTab tab : {ChatTab_World, ChatTab_Society, ChatTab_Lan, ChatTab_PowerWar})
        if (ChannelOf(tab) == channel) return tab;
    // ChatTab_None is 0, so callers can test the result with a plain negation.
    return ChatTab_None;
}

// One edition shows a notice with the first lines of the world's channel, and again after every thirty lines.
static bool isNoticeDue(int newLines) {
    constexpr int Apart = 30;
    struct World {
        int lines = 0, first = 0;
    };
    static OfUser<World> s_world;
    World& world = *s_world;
    world.lines += newLines;
    // Remembers the total after the first batch that had lines. If that batch brought 3, the
    // notice is due at once and again when the total stands at 33 or 63, as these leave the same
    // remainder by 30.
    if (!world.first) world.first = world.lines;
    // An empty batch leaves the total as it was, so without the test of newLines it would repeat a
    // notice that has just been shown.
    return newLines && world.lines % Apart == world.first % Apart && Service::isEdition("editionsWithChatNotice");
}

void ChatFrame::RespGetWorldChat(MSG_RESP_GETWORLDCHAT* lines) {
    constexpr int Most = 5;
    const E_ChatFrameTab tab = tabOf(lines->channel);
    // The count comes from the message, so it is checked to be 1 to 5 before lines() uses the
    // records.
    if (!tab || lines->count < 1 || lines->count > Most) return;
    const auto all = lines->lines();
    int said = 0;
    // Runs from the last record to the first, so the last one is queued first and stands at the
    // top. The index is unsigned, hence the decrement inside the condition: a test for i >= 0
    // would never end.
    for (size_t i = all.size(); i-- > 0;) {
        ChatLine line = publicLine(all[i], lines->channel);
        // Gifts and emergencies have templates of their own and may come without a text; any other
        // line without one would be an empty bubble.
        const bool isEmpty = line.text.empty() && line.kind != ChatLine_SnatchGift && line.kind != ChatLine_Emergency;
        const bool isNobody = line.name.empty() && !line.speaker;
        if (isEmpty || isNobody || IsDisableUser(line.user)) continue;
        // Has to follow the check for blocked players, which needs the real number: news about a
        // blocked player are dropped too. From here on the line belongs to nobody, so
        // RespBlockChatUser doesn't remove it with that player's lines.
        if (line.speaker) line.user = 0;  // news have no speaker, whatever player they are about
        _say(tab, line);
        ++said;
    }
    if (tab != ChatTab_World || !isNoticeDue(said)) return;
    ChatLine notice;
    // The notice has no text of its own; _fillContent recognises this speaker and takes the words
    // from the text table.
    notice.speaker = Speaker_Notice;
    _say(tab, notice);
}

void ChatFrame::Server_RespChat(MSG_REQUEST_SOCIAL_CHAT* line) {
    if (line->channel == Chat_Invitation) return _appendInvitation(*line);
    if (line->channel != Chat_Alliance) return;
    ChatLine said = SaidBy(line->sender, line->name(), line->text(), line->avatar);
    _say(ChatTab_Alliance, said);
    _countNew(ChatTab_Alliance);
}

void ChatFrame::Server_RespRoomChat(MSG_REQUEST_SOCIAL_CHAT_CS* line) {
    // Two screens share the room's tab. A line is taken only while the screen of its own channel
    // is shown, so talk from one doesn't turn up in the other.
    const bool isHere = line->channel == Chat_TeamDefend
                            ? !!TeamDefendFrame::m_pThis.Shown()
                            : line->channel == Chat_TeamDungeon && TeamDungeonFrame::m_pThis.Shown();
    if (!isHere) return;
    ChatLine said = SaidBy(line->sender, line->name(), line->text(), line->avatar);
    said.kind = line->kind;
    said.hero = line->hero;
    _say(ChatTab_Room, said);
    _countNew(ChatTab_Room);
}

void ChatFrame::RespConsortiaChatInfo(const MSG_RESP_CONSORTIA_CHATINFO* line) {
    if (!line) return _countNew(ChatTab_Alliance);
    const std::string text = line->text();
    ChatLine said = SaidBy(line->sender, line->name(), text, line->avatar);
    // The message has milliseconds, a ChatLine seconds. moveNewerBelow compares these times, so
    // all lines of the alliance must use the same unit.
    said.time = u32(line->time / 1000);
    said.kind = line->kind;
    said.gift = {line->sender, line->time, Chat_Alliance, text.starts_with('\1')};
    if (line->kind == ChatLine_Hero)
        if (const SOCIAL_HEROINFO* hero = my<Player_Chat>()->GetSocialChatHeroInfo(line->sender, atoi(text.c_str())))
            said.hero = *hero;
    if (line->kind == ChatLine_Voice) {
        // The text of a voice line is the number of its clip, and is replaced by the clip's
        // length: "12" becomes 8" if clip 12 lasts eight seconds. A clip that is no longer there
        // gives LostVoice and 0", which still gets the voice template, as only NoVoice means an
        // ordinary line.
        const auto voice = my<Player_Chat>()->GetVoiceChat(atoi(text.c_str()));
        said.voice = voice ? voice->index : ChatLine::LostVoice;
        said.text = FormatText("%d\"", {voice ? voice->seconds : 0});
        if (voice) said.head = voice->head;
    }
    _say(ChatTab_Alliance, said);
}

void ChatFrame::Server_RespVoiceChat(const UserVoiceChat& voice, const MSG_REQUEST_VOICECHAT& piece) {
    ChatLine said;
    said.user = piece.sender;
    said.name = PlainText(piece.name());
    said.text = FormatText("%d\"", {voice.seconds});
    said.head = voice.head;
    said.time = u32(voice.time / 1000);
    said.voice = voice.index;
    const E_ChatFrameTab tab = piece.channel == Voice_Lan ? ChatTab_Lan : ChatTab_Room;
    _say(tab, said);
    // The player's own clip appears in the chat like the others, but is neither counted as new nor
    // announced by a sound.
    if (voice.isMine) return;
    _countNew(tab);
    HearNewLine(tab);
}

// Only plays the sound. The number of new lines changes in _countNew, so a caller that wants both
// has to call both.
void ChatFrame::HearNewLine(E_ChatFrameTab tab) {
    if (!IsTabShown(tab)) AudioManager::m_pThis->PlayEffect(NewLineSound);
}

bool ChatFrame::IsDisableUser(i64 user) const { return my<Player_Friends>()->GetBlackUserInfo(user); }

// Takes the silenced players' lines out of the world's channel, both those on view and those still
// waiting, so that none of them turns up a frame later.
void ChatFrame::RespBlockChatUser(const MSG_RESP_BLOCKCHATUSER* users) {
    constexpr u16 Silenced = 7;
    if (users->kind != Silenced) return;
    for (i64 user : users->users())
        _removeLines(ChatTab_World, [=](const ChatLine& line) { return line.user == user; });
}

// Deletes a line's voice clip together with the line.
static void forgetVoice(const ChatLine* line) {
    // Clips are numbered from 0; NoVoice and LostVoice are negative and have nothing to delete.
    if (line && line->voice >= 0) my<Player_Chat>()->DelChat(line->voice);
}

// New lines wait for the next frame; if there are too many, the oldest are dropped. Private lines stay in their own
// chat.
void ChatFrame::_say(E_ChatFrameTab tab, ChatLine line) {
    std::deque<ChatLine>& waiting = m_views[tab].waiting;
    waiting.push_back(std::move(line));
    if (waiting.size() <= Kept) return;
    // A line dropped here never gets a row, so its clip has to go now; _appendTemplateItem deletes
    // clips only for rows it pushes out.
    if (tab != ChatTab_Private) forgetVoice(&waiting.front());
    waiting.pop_front();
}

// ---- counters

void ChatFrame::_countNew(E_ChatFrameTab tab) {
    if (!IsTabShown(tab)) _setNewChatNum(tab, m_news[tab] + 1);
}

void ChatFrame::_setNewChatNum(E_ChatFrameTab tab, int count) {
    // Stored before the check for the root, so that lines which come before the frame is loaded
    // are still in the count.
    m_news[tab] = count;
    if (!GetRoot()) return;
    if (tab == ChatTab_Alliance) _refreshRedTip("#CanvasTab.CanvasTab_2", count, 99);
    _showNewTotal();
}

void ChatFrame::_showNewTotal() {
    const int total = std::accumulate(m_news.begin(), m_news.end(), 0);
    Visible("#Handle.NumCanvas", total && !m_isExpanded);
    Text("#Handle.NumCanvas.NumLabel", "%d", total);
}

// ---- building a line

// Emojis have numbers: "7", or "3_7" on another page. Any other name is plain text.
std::string EmojiFile(const std::string& name) {
    // A part has one to three digits and nothing else. "3_7" gives icon/emoji/3_7.png, while "3_",
    // "1234" and "3_7_1" give an empty result. The name comes out of a chat line, so this also
    // keeps slashes and dots from leading to another file.
    const auto isNumber = [](std::string_view part) {
        return !part.empty() && part.size() <= 3 &&
               std::ranges::all_of(part, [](char c) { return c >= '0' && c <= '9'; });
    };
    const size_t page = name.find('_');
    const bool isOne = page == std::string::npos ? isNumber(name)
                                                 : isNumber(std::string_view(name).substr(0, page)) &&
                                                       isNumber(std::string_view(name).substr(page + 1));
    return isOne ? "icon/emoji/" + name + ".png" : "";
}

std::string HeroLink(const SOCIAL_HEROINFO& hero) {
    const T_HeroInfo* info = hero.hero ? StaticDB::GetHeroInfo(hero.hero) : nullptr;
    return info ? FormatText("[%s]", {GetTextInfo(info->NameID)}) : "";
}

// "#933801#Tall Ships" is a phrase of the game: its number, and the words to put into it.
std::string ParseSocialChatMsg(const std::string& text) {
    const int phrase = SocialPhraseOf(text);
    if (!phrase) return text;
    // Without the leading sign the number is field 0 and the words follow: here field 1 is "Tall
    // Ships" and field 2 is missing, which fills its place with nothing.
    const auto fields = SplitStdString(std::string_view(text).substr(1), "#");
    const auto field = [&](size_t i) { return i < fields.size() ? fields[i] : ""; };
    return FillPlaces(GetTextInfo(phrase), "%s", {field(1), field(2)});
}

int SocialPhraseOf(const std::string& text) {
    if (text.size() < 2 || text[0] != '#') return 0;
    // atoi stops at the next sign, so "#933801#Tall Ships" gives 933801. Text without digits gives
    // 0, and a number that the table doesn't know is treated as plain text as well.
    const int phrase = atoi(text.c_str() + 1);
    return StaticDB::IsValidSocialChatTextId(phrase) ? phrase : 0;
}

static const char* templateOf(const ChatLine& line) {
    // The order matters. News come first, whatever their kind says, and voices are known by their
    // clip, because Server_RespVoiceChat leaves the kind at text. A hero without text or an emoji
    // with an unusable name ends as plain text. _appendLine and _fillContent both ask here and
    // must get the same answer, or the filling would look for controls that the cloned template
    // lacks.
    if (line.speaker) return "CanvasSystem";
    if (line.voice != ChatLine::NoVoice) return "CanvasVoice";
    if (line.kind == ChatLine_SnatchGift) return "CanvasSnatch";
    if (line.kind == ChatLine_Hero && !line.text.empty()) return "CanvasHero";
    if (line.kind == ChatLine_Emergency) return "CanvasEme";
    if (line.kind == ChatLine_Emoji && !EmojiFile(line.text).empty())
        return line.text.find('_') != std::string::npos ? "CanvasEmoji2" : "CanvasEmoji";
    return "CanvasText";
}

// The server may send a hero who is shown off after the line that names him.
static ChatLine withHero(ChatLine line) {
    if (line.kind != ChatLine_Hero || line.hero.hero) return line;
    const SOCIAL_HEROINFO* hero = my<Player_Chat>()->GetChatHeroInfo(line.gift.channel, i32(line.gift.id));
    if (hero) line.hero = *hero;
    return line;
}

// The alliance's older lines come when its tab first opens. What is newer goes on below them.
static void moveNewerBelow(D_ScrollViewEx& view, u32 time) {
    // A copy of the list, as Remove and Append change the view's own while the loop runs.
    const auto rows = view.GetContent()->GetControls();
    for (const auto& row : rows) {
        const ChatLine* said = row->GetData<ChatLine>();
        // Lines with an unknown time count as 0 and stay where they are. With rows of 100, 300 and
        // 500 and a new one of 200 at the end, 300 and 500 are moved in turn behind it, which
        // gives 100, 200, 300, 500.
        if (!said || said->time <= time) continue;
        const std::string name = row->GetName();
        view.Remove(row.get());
        view.GetContent()->Append(row.get(), name);
    }
}

D_Canvas* ChatFrame::_appendLine(E_ChatFrameTab tab, const ChatLine& waiting) {
    ChatLine line = withHero(waiting);
    const std::string kind = templateOf(line);
    if (kind == "CanvasText") line.kind = ChatLine_Text;  // whatever its writer calls it, a report can quote it
    D_Canvas* canvas = _appendTemplateItem(tab, kind);
    if (!canvas) return nullptr;
    // The row keeps its own copy, since the waiting line is dropped after this. Removal by player,
    // order by time and deletion of the clip all read it from the row.
    canvas->SetData(line);
    _fillContent(*canvas, tab, line);
    _fillItemBaseInfo(*canvas, tab, line);
    // Has to come before the view is arranged, so that the rows are laid out in their final order.
    if (tab == ChatTab_Alliance && line.time) moveNewerBelow(*m_views[tab].view, line.time);
    _refreshChatScrollView(tab, canvas);
    return canvas;
}

D_Canvas* ChatFrame::_appendTemplateItem(E_ChatFrameTab tab, const std::string& name) {
    D_ScrollViewEx* view = m_views[tab].view;
    D_Control* pattern = GetControl("#TemplateChats." + name);
    auto* canvas = pattern && view ? dynamic_cast<D_Canvas*>(pattern->Clone()) : nullptr;
    if (!canvas) return nullptr;
    const auto& lines = view->GetContent()->GetControls();
    if (lines.size() >= Kept) {
        // If the oldest row is the one that is playing, the playing state is ended first, so that
        // m_playing doesn't go on pointing to a row that has left the view.
        if (m_playing && m_playing.get() == lines.front().get()) _setVoicePlayBtn(nullptr, 0);
        forgetVoice(lines.front()->GetData<ChatLine>());
        view->Remove(0);
    }
    // There are twice as many names as rows, so a name normally comes again only after its former
    // row has been pushed out. If Kept were 50, the tags would run from 0 to 99 and 99 would be
    // followed by 0.
    view->setTag((view->getTag() + 1) % int(2 * Kept));  // names are kept for good, so they come again
    view->GetContent()->Append(canvas, "CanvasItem" + std::to_string(view->getTag()));
    return canvas;
}

void ChatFrame::_fillContent(D_Canvas& canvas, E_ChatFrameTab tab, const ChatLine& line) {
    constexpr int Announcement = 127;
    const std::string kind = templateOf(line);
    if (kind == "CanvasSystem")
        return canvas.Text("LabelContent", line.speaker == Speaker_Notice ? GetTextInfo(Announcement) : line.text);
    if (kind == "CanvasVoice") {
        // The templates keep the length in one of two places, so each is filled only if it exists.
        for (const char* length : {"CanvasContent.CanvasVoice.LabelTime", "CanvasContent.LabelTime"})
            if (canvas.GetControl(length)) canvas.Text(length, line.text);
        return canvas.Click("CanvasContent", [this, &canvas] { _voiceBtnPlay(canvas); });
    }
    if (kind == "CanvasSnatch") return _reflashSnatchGiftBag(canvas, line.gift);
    if (kind == "CanvasEme") return _reflashEme(canvas, line);
    if (kind.starts_with("CanvasEmoji")) return canvas.Image("CanvasContent.ImgEmoji", EmojiFile(line.text));
    if (kind == "CanvasHero") {
        const std::string link = HeroLink(line.hero);
        if (link.empty()) return;  // the speaker has parted with him
        _setLabelContentText(canvas, link, tab);
        canvas.Get<D_Label>("CanvasContent.LabelContent")->SetUnderline(true);
        canvas.Get("CanvasContent.LabelContent")->SetTouchEnable(true);
        return canvas.Click("CanvasContent.LabelContent", [this, hero = line.hero] { _heroInfoClick(hero); });
    }
    // Only the channel of ready-made phrases turns a number into its phrase; elsewhere such a text
    // is shown as it was written.
    _setLabelContentText(canvas, tab == ChatTab_Society ? ParseSocialChatMsg(line.text) : line.text, tab);
    if (line.user == GetUserId() || tab == ChatTab_Society) return canvas.HideLeftovers({"ImgTranslate"});
    if (canvas.GetControl("ImgTranslate")) canvas.Click("ImgTranslate", [this, &canvas] { _translate(canvas); });
}

void ChatFrame::_setLabelContentText(D_Canvas& canvas, const std::string& text, E_ChatFrameTab tab) {
    // Bubbles in a private chat are narrower, as the list of partners takes up part of the width.
    constexpr int Widest = 500, BesidePartners = 375;
    FitChatBubble(canvas, text, tab == ChatTab_Private ? BesidePartners : Widest);
}

void ChatFrame::_fillItemBaseInfo(D_Canvas& canvas, E_ChatFrameTab tab, const ChatLine& line) {
    // The list of partners and a gap are taken off the row's width. With a row of 960, a list of
    // 200 and a gap scaled to 12.5, the speaker gets 960 - 212 = 748.
    const float partners = tab == ChatTab_Private ? float(Get("#ListBoxPrivate")->_width()) + GetFixedSize(10) : 0;
    FillChatSpeaker(canvas, line, float(canvas._width()) - std::floor(partners));
}

// ---- the view

void ChatFrame::_refreshChatScrollView(E_ChatFrameTab tab, D_Canvas* added) {
    View& view = m_views[tab];
    // A line is counted as below only if arranging returned false and a row was really added;
    // removals pass null and so never raise the number. The count goes on for a tab that isn't
    // open, but the button shows that of the open one.
    if (ArrangeChatLines(*view.view, added) || !added || tab == ChatTab_Private) return;
    ++view.below;
    if (tab == m_tab) _showBelow(tab);
}

void ChatFrame::_showBelow(E_ChatFrameTab tab) {
    constexpr int Most = 50;
    const int below = m_views[tab].below;
    Visible("#ButtonJump2BottomChat", below);
    // Only the number on the button stops at 50; the count itself goes on.
    Text("#ButtonJump2BottomChat.Label", "%d", std::min(below, Most));
}

void ChatFrame::_scrollToEnd(E_ChatFrameTab tab, bool glides) {
    // ChatTab_None has no view, so going on would use a null pointer.
    if (!tab) return;
    D_ScrollViewEx* view = m_views[tab].view;
    glides ? view->GetScrollView()->setContentOffsetInDuration({}, 0.1f) : view->AdjustViewOffset({});
    m_views[tab].below = 0;
    _showBelow(tab);
}

void ChatFrame::_removeLines(E_ChatFrameTab tab, const std::function<bool(const ChatLine&)>& matches) {
    View& view = m_views[tab];
    // The waiting lines are searched even if the view doesn't exist yet, or they would appear once
    // it does.
    std::erase_if(view.waiting, matches);
    if (!view.view) return;
    const auto lines = view.view->GetContent()->GetControls();
    for (const auto& line : lines)
        if (const ChatLine* said = line->GetData<ChatLine>(); said && matches(*said)) view.view->Remove(line.get());
    _refreshChatScrollView(tab, nullptr);
}

void ChatFrame::_emptyView(E_ChatFrameTab tab) {
    View& view = m_views[tab];
    // The queue and the count are cleared before the check for a view, so this also works while
    // the frame isn't loaded.
    view.waiting.clear();
    view.below = 0;
    if (!view.view) return;
    if (m_playing) _setVoicePlayBtn(nullptr, 0);
    view.view->RemoveAll();
    _refreshChatScrollView(tab, nullptr);
}

// ---- news of the alliance

static const OnConsortiaNews s_news({News_Any},
                                    [](const auto& news) { ChatFrame::m_pThis->Server_ConsortiaChatBro(news); });

void ChatFrame::Server_ConsortiaChatBro(const MSG_RESP_CONSORTIACHATBRO& news) {
    constexpr std::pair<int, int> Texts[] = {{0, 36042}, {1, 36043},  {2, 36131},  {4, 36045},
                                             {7, 36183}, {12, 34633}, {13, 101031}};
    constexpr int Alliance = 36139;
    if (news.kind == News_Left && news.user == GetUserId()) {
        // Forgets for which alliance the history was asked, so that it can be asked for again,
        // even after a return to the same alliance. This stands before the check for the root
        // because the state has to be reset without a loaded frame too.
        m_allianceAsked = -1;
        _setNewChatNum(ChatTab_Alliance, 0);
        _emptyView(ChatTab_Alliance);
        return _followAlliance();
    }
    if (!GetRoot()) return;
    const auto text = std::ranges::find(Texts, int(news.kind), &std::pair<int, int>::first);
    // Kinds without an entry in the table, such as 3, show nothing.
    if (text == std::end(Texts)) return;
    const std::string name = PlainText(news.name());
    _appendNews(GetTextInfo(Alliance), FormatText(GetTextInfo(text->second), {name, news.amount}), news.bannerId, 0);
    if (news.kind == News_BossOpens || news.kind == 12) _setNewChatNum(ChatTab_Alliance, m_news[ChatTab_Alliance] + 1);
}

void ChatFrame::ConsortiaTerritoryBro(const std::string& text) {
    constexpr int Territory = 101010;
    const MSG_RESP_CONSORTIAMYSELF* own = GetMainPlayer()->GetConsortiaMySelf();
    if (!GetRoot() || own->consortiaId <= 0) return;
    _appendNews(GetTextInfo(Territory), text, own->bannerId, u32(my<Player>()->GetServerClock()));
    _countNew(ChatTab_Alliance);
    HearNewLine(ChatTab_Alliance);
}

D_Canvas* ChatFrame::_appendNews(const std::string& name, const std::string& text, int banner, u32 time) {
    // Older lines come before those that wait.
    for (auto& said = m_views[ChatTab_Alliance].waiting; !said.empty(); said.pop_front())
        _appendLine(ChatTab_Alliance, said.front());
    D_Canvas* canvas = _appendTemplateItem(ChatTab_Alliance, "CanvasChatBro");
    if (!canvas) return nullptr;
    ChatLine place;
    // The row gets the present time even if its label shows none. With a time of 0 moveNewerBelow
    // would leave it in place, and older lines that arrive later would end up below the news.
    place.time = u32(EventNow());
    canvas->SetData(place);
    canvas->Text("LabelName", name);
    canvas->Text("LabelContent", text);
    const auto* flag = StaticDB::GetCorpsBannerInfo(banner);
    canvas->Visible({{"ImageFlag", flag != nullptr}, {"LabelTime", time != 0}});
    if (flag) canvas->Image("ImageFlag", flag->ImageIcon);
    if (time) {
        canvas->Text("LabelTime", FormateDateTime(int(time), false));
        // Needs the name's text to be set already, since the time is placed behind it.
        PlaceAfter(canvas->Get("LabelName"), canvas->Get("LabelTime"), 4);
    }
    _refreshChatScrollView(ChatTab_Alliance, canvas);
    return canvas;
}

// Shows an alliance that looks for members as if it was a player.
void ChatFrame::_appendInvitation(const MSG_REQUEST_SOCIAL_CHAT& line) {
    constexpr int Join = 36006, Alliance = 36139;
    if (!GetRoot()) return;
    for (auto& said = m_views[ChatTab_Society].waiting; !said.empty(); said.pop_front())  // they would push it out
        _appendLine(ChatTab_Society, said.front());
    D_Canvas* canvas = _appendTemplateItem(ChatTab_Society, "CanvasInvite");
    if (!canvas) return;
    // An invitation uses the fields of an ordinary chat message in its own way: the sender is the
    // number of the banner, the receiver is the battle power and the name is that of the alliance.
    const auto* flag = StaticDB::GetCorpsBannerInfo(i32(line.sender));
    canvas->Text("CanvasContent.CanvasTip.Label", PlainText(line.name()));
    canvas->Visible("CanvasContent.ImageFlag", flag);
    if (flag) canvas->Image("CanvasContent.ImageFlag", flag->ImageIcon);
    canvas->Text("CanvasContent.CanvasBattlePower.LabelNum", "%d", line.receiver);
    canvas->Visible("CanvasContent.CanvasBattlePower");
    PlaceRow(canvas->Get<D_Canvas>("CanvasContent.CanvasBattlePower"), 10);
    if (canvas->GetControl("LabelName")) {
        ChatLine speaker;
        // Stands for no player; the name above the line is the general word from the text table,
        // as the alliance's own name is already in the bubble.
        speaker.user = -1;
        speaker.name = GetTextInfo(Alliance);
        FillChatSpeaker(*canvas, speaker, 0);
    }
    // Members of the alliance see its invitation too, but without the button.
    canvas->Visible("ButtonJoin", line.alliance != GetMainPlayer()->GetConsortiaMySelf()->consortiaId);
    canvas->TextId("ButtonJoin.Label", Join);
    // The handler copies both values, because the message may be gone by the time the player taps.
    canvas->Click("ButtonJoin",
                  [this, alliance = line.alliance, power = u32(line.receiver)] { _jionClick(alliance, power); });
    _refreshChatScrollView(ChatTab_Society, canvas);
}
