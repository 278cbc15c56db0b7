#pragma once
#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/Logic/Tools/Single.h"
#include "Classes/Net/NetCenter/CardBattleHandler.h"

struct T_UnearthlyCard;
struct T_UnearthlyKindInfo;

inline constexpr NC::Event<> UnearthlyChanged{4931};  // cards, boxes, or the player's progress

// A card that the player has.
struct T_Unearthly_CardData {
    UCCardInfo info;
    const T_UnearthlyCard* card;
};

// The Battle of Cards: the player's cards, boxes and stages, and the way into a battle.
class Player_Unearthly {
  public:
    static inline Single<Player_Unearthly> m_pThis;
    void Clear();

    // ---- the player's cards
    const std::vector<T_Unearthly_CardData>& GetCards() const { return m_cards; }
    const T_Unearthly_CardData* GetCard(u16 card) const;  // null: the player doesn't have the card
    static bool CanUpgrade(const T_Unearthly_CardData& card);

    // ---- the player's boxes
    const UCBoxInfo* GetBoxInfo(int slot) const;  // null: the slot is empty
    u32 GetBoxTime(int slot) const;               // seconds until the box can be opened

    // ---- the player's stages
    u32 GetProgress() const { return m_progress; }  // the highest stage that was won; 0: none
    // The kind of the next battle; null: the server hasn't told it yet.
    const T_UnearthlyKindInfo* GetKind() const { return m_selKind; }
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
