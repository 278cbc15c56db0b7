#pragma once
#include "Classes/Net/NetCenter/HeroPokerHandler.h"
#include "Classes/UI/Common/BaseFrame.h"
#include "uitoolkit/D_ListBox_Binder.h"

struct T_MiniGame_HeroCardParttern;

// The card table: up to five cards are chosen, and played or discarded. The server says what comes of it; what is shown
// until then is what the hand is worth by itself.
class HeroCardPlayFrame : public BaseFrame {
  public:
    static inline Single<HeroCardPlayFrame> m_pThis;
    HeroCardPlayFrame() : BaseFrame("HeroCardPlayFrame.xml", Frame_Centred | Frame_HoldsNotices) {}
    void Show() override;
    void Close(bool animated) override;
    bool KeyBackClick() override;
    bool Lock();    // for a request; false: another one is unanswered
    void Unlock();  // what was asked for was refused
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

    // ---- the table
    void _refresh();
    void _refreshHp();
    void _refreshCounts();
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
    engine::Point _slot(size_t place, size_t count);  // of so many
    void _send(E_HeroPokerMove move);
    void _orderHeroCards(int place, int by);

    // ---- what an answer sets in motion: HeroCardPlayFrame_Moves.cpp
    std::vector<Card> _takeSelected();
    void _deal(const std::vector<Card>& kept, float wait);
    void _discard();
    void _play();
    void _countCards(const std::vector<Card>& played);
    void _lightHeroCards();
    void _strike(const std::vector<Card>& played);
    void _showHeroCardResultFrame();
    void _then(float seconds, std::function<void()> call);  // unless the table is left meanwhile

    // ---- what a victory brings: HeroCardPlayFrame_Reward.cpp
    void _showCanvasReward();
    void _fillOffer(int place);
    void _tellOffer(int place);
    void _take(int place);
    void _skip();
    void _enableOffers(bool enable);

    std::vector<Card> m_hand;    // the highest first
    std::vector<u8> m_selected;  // in the order of his choice
    u8 m_scoring = 0;            // of the selected ones: a bit each
    bool m_isLocked = false;     // something moves, or an answer is awaited
    int m_blind = 0, m_boss = 0;
    i64 m_chips = 0, m_mults = 0;  // that are shown
    float m_heroX = 0, m_bossX = 0;
    std::array<float, 3> m_offerX{};
    MSG_RESP_HEROPOKER_CARD_PLAYDISCARD m_answer{};  // the last one
    D_ListBox_Binder<u8> m_heroes;                   // 0: a free place
};
