#pragma once
#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/Logic/Tools/Single.h"
#include "Classes/Net/NetCenter/CardBattleHandler.h"

struct T_UnearthlyCard;
struct T_UnearthlyKindInfo;

inline constexpr NC::Event<> UnearthlyChanged{4931};  // cards, boxes, or how far the user has come

// A card that the user has.
struct T_Unearthly_CardData {
    UCCardInfo info;
    const T_UnearthlyCard* card;
};

// What the user has of the battle of cards, and how he begins one.
class Player_Unearthly {
  public:
    static inline Single<Player_Unearthly> m_pThis;
    void Clear();

    // ---- his cards
    const std::vector<T_Unearthly_CardData>& GetCards() const { return m_cards; }
    const T_Unearthly_CardData* GetCard(u16 card) const;  // null: he hasn't got it
    static bool CanUpgrade(const T_Unearthly_CardData& card);

    // ---- his boxes
    const UCBoxInfo* GetBoxInfo(int slot) const;  // null: there is none
    u32 GetBoxTime(int slot) const;               // seconds until it can be opened

    // ---- his stages
    u32 GetProgress() const { return m_progress; }                    // the highest that he has won; 0: none
    const T_UnearthlyKindInfo* GetKind() const { return m_selKind; }  // for the next battle; null: nothing was told yet
    void SetKind(const T_UnearthlyKindInfo* kind) { m_selKind = kind; }
    bool IsCanAtkKind(const T_UnearthlyKindInfo* kind) const;
    bool IsCanAtkChapter(u16 chapter) const;
    void UnearthlyBattle(u32 kind, const std::vector<i32>& cards);

    // ---- answers
    void Server_RespUnearthlyInfo(MSG_RESP_UNEARTHLY_VRELL_INFO* m);
    void Server_RespUnearthlyOpenBox(MSG_RESP_UNEARTHLY_VRELL_OPEN_BOX* m);
    void Server_RespUnearthlyUpgrade(MSG_RESP_UNEARTHLY_VRELL_Upgrade* m);
    void Server_RespUnearthlyBattle(MSG_RESP_UNEARTHLY_VRELL_BATTLE* m);

  private:
    void _chooseNext(u32 before);

    u32 m_progress = 0;
    std::vector<UCBoxInfo> m_boxes;
    std::vector<T_Unearthly_CardData> m_cards;
    std::map<u16, i64> m_boxEnds;  // by slot
    const T_UnearthlyKindInfo* m_selKind = nullptr;
};
