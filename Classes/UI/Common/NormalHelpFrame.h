/*
 * Names the plain help texts by type and declares the object that shows them, which keeps no
 * state.
 */
#pragma once
#include "Classes/Logic/Tools/Single.h"

class BaseFrame;

// The values are places in the table in NormalHelpFrame::Show, counted from 1, so both must change
// together.
enum E_NormalHelpType : int {
    NormalHelp_HeroRecruit = 2,
    NormalHelp_AllianceShop = 4,
    NormalHelp_Barracks = 5,
    NormalHelp_TowerDefence = 6,
    NormalHelp_GuildWarRank = 7,
    NormalHelp_GuildWarTask = 8,
    NormalHelp_GuildWarCity = 9,
    NormalHelp_GuildWarProcess = 10,
    NormalHelp_CashReward = 11,
    NormalHelp_SandTable = 12,
};

// Plain help texts, in the dialog for descriptions.
class NormalHelpFrame {
  public:
    static inline Single<NormalHelpFrame> m_pThis;
    void Show(BaseFrame* caller, E_NormalHelpType type);
};
