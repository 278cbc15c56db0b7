// Dumplings, the currency of The long journey, for resource bars and shops.
#include "Classes/Logic/Event/Monopoly/Player_Monopoly.h"
#include "Classes/Logic/Player/PlayerResources.h"
#include "Classes/UI/Common/Cells/D_ResourceBarCanvas.h"

// Reward 34 also stands for type 170 in the table below; the two entries must stay in step.
static const BarResource s_dumplings(
    28, {.icon = "ui/res/Monopoly/dumpling.png", .reward = 34, .amount = []() -> std::optional<int> {
             // Without an owner the bar gets no amount at all, which keeps an unknown amount apart
             // from a true 0.
             const MSG_RESP_AC_MONOPOLY_INFO& game = Player_Monopoly::m_pThis->GetMonopolyInfo();
             return game.owner ? std::optional<int>(game.dumplings) : std::nullopt;
         }});

// The amounts are read anew at each call, so they follow the player's current record. Unlike the
// bar above, they don't ask for an owner and give the field as it stands.
static const PlayerResources s_resources({
    {.type = 169, .reward = 35, .held = [] { return i64(Player_Monopoly::m_pThis->GetMonopolyInfo().challenges); }},
    {.type = 170, .reward = 34, .held = [] { return i64(Player_Monopoly::m_pThis->GetMonopolyInfo().dumplings); }},
    {.type = 171, .reward = 32, .held = [] { return i64(Player_Monopoly::m_pThis->GetMonopolyInfo().dice); }},
    {.type = 172, .reward = 33, .held = [] { return i64(Player_Monopoly::m_pThis->GetMonopolyInfo().luckyDice); }},
});
