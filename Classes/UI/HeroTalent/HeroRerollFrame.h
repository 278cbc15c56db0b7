#pragma once
#include "Classes/Logic/Hero/HeroEffect.h"
#include "Classes/Net/PendingAnswer.h"
#include "Classes/UI/Bag/ItemChooseFrame.h"
#include "Classes/UI/Common/FormBase2.h"
#include "Classes/UI/Payment/PayType.h"
#include "uitoolkit/D_ListBox_Binder.h"

class HeroTalentAlertFrame;

// Base of the windows that draw a new talent or skill. The player keeps what was drawn, or draws again. He can draw
// once, start a run that stops at a result that he has ticked, or use an item that brings a certain result.
class HeroRerollFrame : public FormBase2 {
  public:
    enum Tab { Tab_None, Tab_Once, Tab_Quick, Tab_Item };
    struct Look {  // a possible result
        std::string picture;
        int name = 0, text = 0, level = 0;
    };
    void Close(bool animated) override;
    void GoTab(int tab);
    void RequestOnce();  // after the draw was paid for
    void AwaitDraw();    // after the player agreed to use an item

    // ---- a run of draws, which its pop-up shows
    void GoonTalentWithAction();  // the next draw, after a second
    void ContinueRun();
    void StopRun();
    void RespSkip(int asked, int done);  // the server has made all draws of the run at once
    int GetRemaining() const { return std::max(m_repeat, 0); }
    bool IsRunning() const { return m_isRunning; }
    bool IsWanted(u16 id) const { return m_wanted.contains(id); }
    virtual u16 GetDrawn() const = 0;  // the result that the player may keep; 0: none
    virtual std::optional<Look> GetLook(u16 id) const = 0;

  protected:
    struct Rules {
        int title, overPrecious, keep, wishFirst;  // ids of texts
        E_AlertSimpleType preciousTick;
        bool asksBeforeRun;
        bool keepsCredit;               // starlight stays chosen when there is none left
        std::array<u16, 2> items;       // items that pay for a draw; the first one unless the player chooses the other
        E_PayAlertType pay, payInVain;  // payInVain: asked when there is no room for the reputation that a draw brings
        int report;                     // the analytics' number for starlight spent here
        HeroEffect drawn, kept;
        D_UI_PlayAudioType tabSound = Audio_Click;  // of each tap on a tab; another tab sounds once more
    };
    struct Outcome {
        u16 id, item;  // item: brings this result for certain; 0: there is none
        bool isWish;   // the player may tick it
    };
    struct Run {  // a run that the server makes at once
        u16 item, count;
        u8 wishCount = 0;
        std::array<u16, 100> wishes{};
    };
    struct Book {  // an item that brings a certain result
        u16 id, item;
        int held;
        bool operator==(const Book&) const = default;
    };
    enum Request { Request_Draw, Request_Keep, Request_DrawFree };

    explicit HeroRerollFrame(const Rules& rules) : FormBase2("HeroTalentFrame.xml", Frame_Centred), m_rules(rules) {}
    void _initUI() override;
    void _beginData() override;
    bool RiseToTop(BaseFrame* above, BaseFrame* popped) override;

    // ---- what a window supplies
    virtual u16 _subject() const = 0;  // the hero or soul arm for whom the player draws
    virtual u16 _held() const = 0;     // the present talent or skill
    virtual void _browse(int step) = 0;
    virtual void _showSubject() = 0;
    virtual void _drawCell(D_Canvas& panel, u16 id, bool isHeld) = 0;
    virtual int _price() const = 0;
    virtual std::vector<Outcome> _outcomes() const = 0;
    virtual void _request(Request request) = 0;
    virtual void _requestMany(const Run& run) = 0;
    virtual HeroTalentAlertFrame* _popUp() const = 0;
    virtual bool _isFree() const { return false; }
    virtual bool _isAnswered() const { return true; }
    virtual void _showPrivilege(bool) {}  // shows that the player's rank makes draws cheaper
    virtual void _onTick();               // once a second while the window is open

    virtual void _showDetails(u16 id);  // 0: of the present result
    void _refreshAll();
    void _refreshButton();
    int m_repeat = -1;  // draws left in the run; -1: not chosen yet

  private:
    void _bindArrows(const char* panel);
    void _initPayments();
    void _setTab(Tab tab);
    void _fill(const char* panel, u16 id, bool isHeld);
    void _refreshRightNormal();
    void _mark(D_Canvas& cell, u16 id);

    // ---- paying
    void _resetItemChooseDatas();
    T_ItemChooseData& _payment();
    int _affordable();
    void _choosePayment();
    bool _isInVain() const;
    void _pay();
    void _payByItem(u16 item);
    void _send(u16 item);

    // ---- drawing
    void _onClickButtonRefresh();
    void _onClickButtonReplace();
    void _playMSGEffect(u16 effect);
    void _onAnswer();
    void _startRun();
    void _showPopUp();
    void _requestRefreshWithAction();

    // ---- lists
    void _fillWish(D_Canvas& cell, u16 id);
    void _refreshRightItem();
    void _recountBooks();
    void _fillBook(D_Canvas& cell, const Book& book);
    void _tickBook(const Book& book);
    void _refreshBookButton();
    void _useBook();

    const Rules m_rules;
    Tab m_tab = Tab_None;
    u16 m_detailed = 0;                        // the result whose details are shown; 0: the present one
    std::vector<T_ItemChooseData> m_payments;  // starlight, then the two items
    std::set<u16> m_wanted;
    bool m_skips = false, m_asksFirst = true;
    PendingAnswer m_isWaiting;
    bool m_isRunning = false;  // in the pop-up
    Book m_book{};             // the ticked item
    D_ListBox_Binder<u16> m_wishes;
    D_ListBox_Binder<Book> m_books;
};
