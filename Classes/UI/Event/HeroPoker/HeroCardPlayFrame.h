#pragma once
#include "Classes/Net/NetCenter/HeroPokerHandler.h"
#include "Classes/UI/Common/BaseFrame.h"
#include "uitoolkit/D_ListBox_Binder.h"

struct T_MiniGame_HeroCardParttern;

// The table of hero card poker: the player chooses up to five cards, and plays or discards them. The server decides the
// result; until its answer the screen shows what the hand is worth by itself.
class HeroCardPlayFrame : public BaseFrame {
  public:
    static inline Single<HeroCardPlayFrame> m_pThis;
    HeroCardPlayFrame() : BaseFrame("HeroCardPlayFrame.xml", Frame_Centred | Frame_HoldsNotices) {}
    void Show() override;
    void Close(bool animated) override;
    bool Lock();                           // before a request; false: another request is unanswered
    void Unlock();                         // the server refused the request
    std::vector<u8> GetHeroCards() const;  // as the player has ordered them, also before the server's answer
    void Server_RespMiniGameHeroCardPlay(const MSG_RESP_HEROPOKER_CARD_PLAYDISCARD* answer);
    void Server_RespMiniGameHeroCardSelectShop(const MSG_RESP_HEROPOKER_SELECT_SHOP* answer);
    void Server_RespMiniGameHeroCardAdjustPos(const MSG_RESP_HEROPOKER_ADJUST_JOKERPOS* answer);

  private:
    struct Card {
        D_Canvas* canvas;
        u8 id, kind;
    };

    void _initUI() override;
    void _initData() override;
    void _leave();

    // ---- the table
    void _refresh();
    void _refreshHp();
    void _refreshCounts();
    void _refreshLibrary();
    void _refreshButtons();
    void _refreshListBox1();
    void _fillHeroCard(D_Canvas& cell, u8 id);
    bool _tellHeroCard(D_Canvas&, u8 id, int place);
    void _refreshMultsAndChips();
    void _showValues(i64 chips, double mults);
    void _describeBoss();

    // ---- cards
    Card _createCard(const HeroPokerHandCard& entry);
    Card* _find(u8 id);
    void _select(u8 id);
    engine::Point _slot(size_t place, size_t count);  // of `count` places
    void _send(E_HeroPokerMove move);
    void _orderHeroCards(int place, int by);

    // ---- movements after an answer: HeroCardPlayFrame_Moves.cpp
    std::vector<Card> _takeSelected();
    void _deal(const std::vector<Card>& kept, float wait);
    void _discard();
    void _goOn();
    void _play();
    void _countCards(const std::vector<Card>& played);
    void _lightHeroCards();
    void _strike(const std::vector<Card>& played);
    void _showHeroCardResultFrame();
    void _then(float seconds, std::function<void()> call);  // calls it later, unless the player leaves the table before

    // ---- rewards of a victory: HeroCardPlayFrame_Reward.cpp
    void _showCanvasReward();
    void _fillOffer(int place);
    void _tellOffer(int place);
    void _take(int place);
    void _skip();
    void _enableOffers(bool enable);

    std::vector<Card> m_hand;    // the highest first
    std::vector<u8> m_selected;  // in the order in which the player chose them
    u8 m_scoring = 0;            // a bit for each selected card that scores
    bool m_isLocked = false;     // cards are moving, or an answer is awaited
    bool m_isMoving = false;     // after an answer: the player can't leave
    std::vector<u8> m_order;     // of the hero cards, while their moves wait for answers
    int m_unanswered = 0;        // such moves
    int m_blind = 0, m_boss = 0;
    i64 m_chips = 0, m_mults = 0;  // as they are shown
    float m_heroX = 0, m_bossX = 0;
    std::array<float, 3> m_offerX{};
    MSG_RESP_HEROPOKER_CARD_PLAYDISCARD m_answer{};  // the last answer
    D_ListBox_Binder<u8> m_heroes;                   // 0: a free place
};
