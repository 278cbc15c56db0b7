// What the board game pays with, as bars of resources show it.
#include "Classes/Logic/Event/Player_Monopoly.h"
#include "Classes/Net/NetCenter/MonopolyHandler.h"
#include "Classes/UI/Common/Cells/D_ResourceBarCanvas.h"

static const BarResource s_dumplings(28, {.icon = "ui/res/Monopoly/dumpling.png", .reward = 34, .amount = [] {
                                              const auto* game = Player_Monopoly::m_pThis->GetMonopolyInfo();
                                              return game ? std::optional<int>(game->dumplings) : std::nullopt;
                                          }});
