#pragma once
#include <deque>

#include "Classes/Logic/Friends/Player_Chat.h"
#include "Classes/UI/Chat/ChatPanel.h"
#include "Classes/UI/Chat/TalkButton.h"
#include "uitoolkit/D_ListBox_Binder.h"

class D_Label;
class D_ScrollViewEx;
enum E_ChatSpeaker : u8;
union MSG_REQUEST_SOCIAL_CHAT_CS;
union MSG_RESP_BLOCKCHATUSER;
union MSG_RESP_CONSORTIACHATBRO;

enum E_ChatFrameTab : int {
    ChatTab_None,
    ChatTab_World,
    ChatTab_Alliance,
    ChatTab_Room,
    ChatTab_Society,  // ready-made phrases
    ChatTab_Lan,
    ChatTab_Private,
    ChatTab_PowerWar,
    ChatTab_Count
};

enum E_ChatType : int { ChatType_None, ChatType_Text, ChatType_Voice };

// A line of a chat. Its text is plain; everything else is in numbers.
struct ChatLine {
    static constexpr int NoVoice = -2, LostVoice = -1;

    i64 user = 0;
    std::string name, text;
    std::string report;  // the text as it was written, for reports of the player who wrote it
    HeadInfo head{};
    u32 time = 0;  // seconds; 0: unknown
    E_ChatLine kind = ChatLine_Text;
    E_ChatSpeaker speaker{};
    int voice = NoVoice;     // number of the clip; the text is its length
    SOCIAL_HEROINFO hero{};  // the hero whom the line shows off
    T_SnatchGiftBag gift{};

    std::string translation;
    bool isTranslating = false, showsTranslation = false;
};

// The chats. In the city the panel lies over the main screen: folded it is a strip with the last lines, elsewhere a
// handle at the edge; expanded it shows a channel.
//   ChatFrame::m_pThis->ShowQuick(ChatTab_Private, user);  // over any screen
class ChatFrame : public ChatPanel {
  public:
    static inline Single<ChatFrame> m_pThis;
    ChatFrame() : ChatPanel("chatnew.xml") {}

    void Show() override;
    void Close(bool animated) override;
    void LoadFrame() override;
    bool FallToBottom(BaseFrame* above, BaseFrame* pushed) override;
    void ScreenOffsetChanged(int left, int right) override;

    // ---- the panel
    void DoExpand(bool expands, int tab = ChatTab_None, i64 partner = -1);  // without a tab: the channel with news
    void ShowQuick(int tab, i64 partner);
    bool IsExpanded() const { return m_isExpanded; }
    bool IsQuickMode() const { return m_isQuick; }
    bool IsTabShown(E_ChatFrameTab tab) const { return m_isExpanded && m_tab == tab; }
    void ShowCanvasTip(bool show);
    void Withdraw();  // hides the panel, which opens anew over the next screen
    void Update(float seconds);
    void Clear();     // for another login
    void ResetAll();  // empties the strip
    void SetAllEditBox(bool enable);
    void ClearSocialLabelText();
    void ClearPW();

    // ---- new lines
    void RespGetWorldChat(MSG_RESP_GETWORLDCHAT* lines);
    void Server_RespChat(MSG_REQUEST_SOCIAL_CHAT* line);
    void Server_RespRoomChat(MSG_REQUEST_SOCIAL_CHAT_CS* line);
    void RespConsortiaChatInfo(const MSG_RESP_CONSORTIA_CHATINFO* line);  // null: only counts a new line
    void Server_ConsortiaChatBro(const MSG_RESP_CONSORTIACHATBRO& news);
    void ConsortiaTerritoryBro(const std::string& text);
    void AddNewPrivateChat(UserChatData* partner, const UserChatLine& line);
    void Server_RespVoiceChat(const UserVoiceChat& voice, const MSG_REQUEST_VOICECHAT& piece);
    void Server_RespSnatchGiftBag(const MSG_RESP_SNATCH_GIFT_BAG_INFO* gift);
    void RespBlockChatUser(const MSG_RESP_BLOCKCHATUSER* users);
    void HearNewLine(E_ChatFrameTab tab);  // counts a new line, unless its channel is being read
    bool IsDisableUser(i64 user) const;    // true if the player has blocked this one

    // ---- writing
    bool CheckSend();  // false: tells the player why not
    void SendWorldChat();
    void DoSendChatCompleted() { _sent(m_tab); }
    void EmojiSent();  // unlike a sent text, it leaves the input box as it is
    void RespUpdateItem(u16 item, int count);
    void TranslateResult(i64 key, const std::string& text) override;

    // ---- voices
    i64 GetPrivatePartner() const { return m_partner; }
    void SetVoiceErr(int error);  // -2: the clip is too long, others: too short
    void SetVoiceVolume(int volume);

  private:
    struct View {
        D_ScrollViewEx* view = nullptr;
        std::deque<ChatLine> waiting;  // lines until the next frame shows them
        int below = 0;                 // number of new lines below, while the player reads older ones
    };
    struct CoolDown {
        int seconds = 0;
        float elapsed = 0;
        int left() const { return seconds - int(elapsed + 0.5f); }
    };

    void _initUI() override;
    void _setText() override;
    void _initData() override;

    // ---- the panel
    float _foldedX();
    void _placeFolded();
    void _fold();
    void _expand(int tab, i64 partner, bool moves);
    void _onExpandEnd();
    void _showFolded();
    void _toggle();
    E_ChatFrameTab _newsTab() const;
    void _setFrameTab(E_ChatFrameTab tab);
    void _followAlliance();
    void _askAllianceLines();  // the old ones
    void _showInput(E_ChatFrameTab tab);
    void _updateTabBtn();
    void _tabChangeClick(D_Control* tab);
    void _changeChatType(E_ChatType type);
    void _changeCanvasTopWidth();
    void _hideAllPopMenu();
    void _poll(E_ChatFrameTab tab);
    void _openSettings();

    // ---- lines
    void _say(E_ChatFrameTab tab, ChatLine line);
    D_Canvas* _appendLine(E_ChatFrameTab tab, const ChatLine& line);
    D_Canvas* _appendTemplateItem(E_ChatFrameTab tab, const std::string& name);
    void _fillContent(D_Canvas& canvas, E_ChatFrameTab tab, const ChatLine& line);
    void _fillItemBaseInfo(D_Canvas& canvas, E_ChatFrameTab tab, const ChatLine& line);
    void _setLabelContentText(D_Canvas& canvas, const std::string& text, E_ChatFrameTab tab);
    void _refreshChatScrollView(E_ChatFrameTab tab, D_Canvas* added);
    void _removeLines(E_ChatFrameTab tab, const std::function<bool(const ChatLine&)>& matches);
    void _emptyView(E_ChatFrameTab tab);
    D_Canvas* _appendNews(const std::string& name, const std::string& text, int banner, u32 time);
    void _appendInvitation(const MSG_REQUEST_SOCIAL_CHAT& line);
    void _showBelow(E_ChatFrameTab tab);
    void _scrollToEnd(E_ChatFrameTab tab, bool glides = false);
    void _setNewChatNum(E_ChatFrameTab tab, int count);
    void _countNew(E_ChatFrameTab tab);
    void _showNewTotal();

    // ---- taps on lines
    void _heroInfoClick(const SOCIAL_HEROINFO& hero);
    void _reflashSnatchGiftBag(D_Canvas& line, const T_SnatchGiftBag& gift);
    void _reflashEme(D_Canvas& line, const ChatLine& share);
    void _jionClick(i32 alliance, u32 power);

    // ---- private conversations
    void _initPrivatePlayerListBox();
    void _fillPartner(D_Canvas& cell, i64 partner);
    void _choosePartner(i64 partner);
    void _refreshPrivateListBox(bool all);
    void _fillPrivateChat(i64 partner);
    void _onOfflineChat(i64 partner);
    void _queuePrivate(const UserChatData& partner, const UserChatBase& line);
    void _requestOnlineStatus();
    bool _checkPrivateOnline();
    void _deletePrivateUser();
    void _refreshPrivateTotalRedTip();
    void _enableSend(bool enable);

    // ---- writing
    void _sendBtnClick();
    void _privateSendBtnClick();
    void _sendSocietyChat();
    void _sent(E_ChatFrameTab tab);
    void _updateSendButton(float seconds);
    void _showCoolDown(int seconds);  // 0: the player can write again
    CoolDown* _coolDown(E_ChatFrameTab tab);
    std::string _input(E_ChatFrameTab tab);
    void _clearInput(E_ChatFrameTab tab);
    void _socialChatClick();
    void _msgChoosePopMenuItemClick(D_Control* item);
    void _trumpetClick(D_Control*);
    void _updateTrumpetItem();
    void _updateSnatchGiftChip();
    void _leaveGift();
    void _showEmoji();

    // ---- voices
    void _bindRecording();
    bool _beginTalking();
    void _voiceBtnPlay(D_Canvas& line);
    void _setVoicePlayBtn(D_Canvas* line, int seconds);

    // ---- the strip on the main screen
    void _initListBoxChat();
    void _pushChat(const std::vector<MAIN_CHAT_ITEM>* lines, bool all);
    void _fillStripLine(D_Canvas& cell, const MAIN_CHAT_ITEM& line);
    void _stripContent(D_Canvas& cell, const MAIN_CHAT_ITEM& line);
    bool _chooseStripLine();
    void _watchDrags(D_Control& touched);
    void _beginTouch(D_Control* touched);
    void _followTouch(int state, int x, int y, D_Control* touched);
    void _fitStrip();
    void _showStripUnseen();
    void _moveChatCenter(int kind, float seconds, int y);
    void _onClickButtonChatExpand();
    void _onClickChatCanvas();
    void _chatBeginRun();
    void _requestNewChat();

    std::array<View, ChatTab_Count> m_views;
    E_ChatFrameTab m_tab = ChatTab_None;
    bool m_isQuick = false, m_isClosing = false;
    float m_chatX = 0, m_handleY = 0;
    std::array<int, ChatTab_Count> m_news{};  // number of new lines in each channel that isn't shown
    i32 m_allianceAsked = -1;                 // the alliance for whose history the server was asked

    i64 m_partner = -1, m_awaited = -1, m_pending = -1;  // shown; awaited with the chat's old lines; to be opened
    std::map<i64, int> m_unread;
    bool m_partnersAsked = false;
    D_ListBox_Binder<i64> m_partners;

    bool m_asksBeforeWorld = true;  // the player is asked before he writes to the world, once a login
    std::string m_phrase;
    std::array<CoolDown, ChatTab_Count> m_coolDowns;

    TalkButton m_talk;
    engine::Ptr<D_Canvas> m_playing;  // the line whose voice clip is playing

    D_ListBox_Binder<MAIN_CHAT_ITEM> m_strip;
    int m_stripUnseen = 0, m_stripHeight = 0, m_stripListHeight = 0, m_stripY = 0;
    bool m_isStripSmall = false, m_isStripDragged = false;
};
