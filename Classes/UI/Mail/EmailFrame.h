#pragma once
#include "Classes/Logic/Mail/Player_Email.h"
#include "Classes/UI/Common/FormBase2.h"
#include "uitoolkit/D_ListBox_Binder.h"

struct T_EmailInfo;

// The player's mail, on three tabs: attacks on him, which he can watch, read about and answer with an attack; letters
// with gifts; and letters with links.
class EmailFrame : public FormBase2 {
  public:
    static inline Single<EmailFrame> m_pThis;
    EmailFrame() : FormBase2("MailNewFrame.xml", Frame_Centred | Frame_Mutex) {}
    using FormBase2::Show;
    void Show(bool animated) override;
    virtual void Show4Activity(bool animated);  // opens the tab of gifts alone, over a mini-game
    void ShowFrame() override;
    void ShowBattles();
    void Close(bool animated) override;
    void ResetAll();  // before another account logs in

    E_EmailKind GetKind() const { return m_tab == Tab_Links ? Email_Link : Email_Goods; }
    int GetFightEmailCount() const;  // number of new battles
    void MailChanged();
    void LetterCame();                                     // opens the tab of unread letters
    void GoodsItemRead(i32 letter);                        // marks the letter as opened
    void SetSelectId(i32 letter) { m_selected = letter; }  // 0: selects the first letter
    void DeleteEmail(E_EmailKind kind);
    void ReplayBack(int problem);  // after a video; problem: 0 if it was seen
    int GetWatched() const { return m_watched; }

    // ---- how letters are worded
    static std::string _getActivityName(const T_EmailInfo& wording);
    static std::string _getTitleChar(const T_EmailInfo& wording);
    static std::string _getContentText(const T_EmailInfo& wording, const std::string& body);
    static std::string _getTimeStrByTime(u32 time, bool plain, bool clock);

  private:
    enum E_Tab { Tab_Battles, Tab_Goods, Tab_Links };
    void _initUI() override;
    void _initData() override;
    bool _isSeen();  // false: the news appear once no other screen covers the mail
    void SetRefreshState();
    void RefreshCanvas();
    void RefreshTip();
    void _openTab(E_Tab tab);
    void _noteBattles();
    void _countNew();

    // ---- battles
    void _initBattles();
    void _fillBattle(D_Canvas& cell, const BattleMail& mail);
    void _fightForFun(i64 user);
    void _showLoot(D_Canvas& cell, const BattleMail& mail);
    void _openMenu(bool open);
    void _choose(int filter);
    void RefreshBattles();
    void _fillFilter(D_Canvas& cell, int filter);
    bool _clickFilter(D_Canvas& cell, int filter, int position);
    void _replay(const BattleMail& mail);

    // ---- letters
    void _initLetters();
    const Letter* _find(i32 id) const;
    void ReflashGoodsItems();
    void _refreshLeftList(D_Canvas& cell, i32 id);
    template <bool On>
    void _lightLetter(D_Canvas& cell, i32 id);
    bool _leftListClick(D_Canvas& cell, i32 id, int position);
    void _refreshReardEmailCanvas(const Letter& letter);
    void _showOpened(bool isOpened);
    void _take();

    D_ListBox_Binder<BattleMail> m_battles;
    D_ListBox_Binder<int> m_filters;
    D_ListBox_Binder<i32> m_letters;  // ids of the letters
    E_Tab m_tab = Tab_Battles;
    bool m_isForActivity = false, m_hasSeenBattles = false;
    bool m_staysAtBattles = false;  // the notice of an attack led here
    bool m_hasMissedNews = false;
    int m_filter = 0, m_watched = 0;
    i32 m_selected = 0;
};
