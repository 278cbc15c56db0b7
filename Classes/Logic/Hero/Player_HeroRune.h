/*
 * Declares the calls by which screens ask for changes to runes and inscriptions, and the handlers
 * for the server's answers; the shared object has no fields, so there is nothing to reset between
 * logins.
 */
#pragma once
#include "Classes/DBC/ResInfo.h"
#include "Classes/Logic/Tools/Single.h"

// Only pointers to the messages are needed here, so their names are enough. They must be declared
// as unions, as they are defined.
union MSG_RESP_COMPOSEHEROPOSY;
union MSG_RESP_EXCHANGE_RUNES;
union MSG_RESP_EXCHANGE_RUNES_MONEY;
union MSG_RESP_INLAYHEROPOSY;
union MSG_RESP_SMELTHEROPOSY;
union MSG_RESP_UPGRADEPOSYLEVEL;
union MSG_RESP_UPGRADE_RUNES;
union MSG_RESP_UPGRADE_RUNES_EX;

// The runes and the inscription levels of the player's heroes.
class Player_HeroRune {
  public:
    static inline Single<Player_HeroRune> m_pThis;
    // Without useItems the upgrade is paid in crystal, and isn't requested if there is too little.
    void DoRequestUpgradePosy(int hero, bool useItems);  // with the items that the upgrade's window has chosen
    void DoRequestInlayHeroPosy(int action, int hero, int rune, int slot);
    void DoRequestComposeHeroPosy(int first, int second);
    void DoRequestMeltingHeroPosy(int first, int second);
    void DoChangeRunes(const std::vector<ItemInfo>& runes);

    void Server_RespUpgradePosy(MSG_RESP_UPGRADEPOSYLEVEL* message);
    void Server_RespInlayHeroPosy(MSG_RESP_INLAYHEROPOSY* message);
    void Server_RespComposeHeroPosy(MSG_RESP_COMPOSEHEROPOSY* message);
    void Server_RespMeltingHeroPosy(MSG_RESP_SMELTHEROPOSY* message);
    void Server_RespExchangeRunes(MSG_RESP_EXCHANGE_RUNES* message);
    void Server_RespUpgradeRunes(MSG_RESP_UPGRADE_RUNES* message);
    void Server_RespUpgradeRunesEx(MSG_RESP_UPGRADE_RUNES_EX* message);
    void RespChangeRunes(MSG_RESP_EXCHANGE_RUNES_MONEY* message);

  private:
    // Handles the result of both kinds of rune upgrade.
    void _tellForged(u8 result);
};
