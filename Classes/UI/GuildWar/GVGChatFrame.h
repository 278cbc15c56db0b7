#pragma once
#include "Classes/Net/NetCenter/GuildWarHandler.h"
#include "Classes/UI/Chat/ChatPanel.h"

class D_EditBox;
class D_ScrollViewEx;
struct ChatLine;

enum E_GVGChatTab : int {
    GVGChatTab_None,
    GVGChatTab_System,  // what happens to the alliance's plots
    GVGChatTab_World,   // in the War of Nations: all players before the gates open, afterwards only the own side
    GVGChatTab_Alliance,
    GVGChatTab_Count
};

// The chats of a war, over its main screen. Folded, the window is a handle at the screen's edge.
class GVGChatFrame : public ChatPanel {
  public:
    static inline Single<GVGChatFrame> m_pThis;
    GVGChatFrame();
    ~GVGChatFrame() override;
    void Close(bool animated) override;
    void LoadFrame() override;
    void ScreenOffsetChanged(int left, int right) override;

    void DoExpand(bool expands, int tab = GVGChatTab_None);  // without a tab it opens the one with news
    void Update(float seconds);
    void Clear();  // for another war or player

    void SendEmoji(const std::string& name);
    void DoSendChatCompleted();
    void RespGetGVGChat(const MSG_RESP_GVG_GETCHAT& lines);
    void TranslateResult(i64 key, const std::string& text) override;

    static u8 GetWorldChannel();
    static const char* GetWorldIcon();

  private:
    struct View;
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _placeFolded();
    void _moveTo(bool expanded);
    void _showHandle();
    void _setTab(int tab);
    void _showPage();
    void _showNews();
    void _showBelow();
    void _scrollToEnd(bool glides = false);
    void _send();
    void _showEmoji();
    D_EditBox* _input();

    void _append(int tab, const GVGChatLine& line);
    bool _fillNews(D_Canvas& canvas, const GVGChatLine& line);
    void _fillLine(D_Canvas& canvas, const GVGChatLine& line, const ChatLine& said);
    void _openPlace(i32 lot);

    std::array<std::unique_ptr<View>, GVGChatTab_Count> m_views;
    int m_tab = GVGChatTab_None;
    float m_pageX = 0;  // where the open page stands
    float m_wait = 0;   // seconds until the player may write to everybody again
};
