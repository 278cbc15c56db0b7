/*
 * Sends the requests about spells and their props and passes the answers to Player_Magic, which
 * handles them all.
 */
#include "Classes/Net/NetCenter/MagicHandler.h"

#include "Classes/Logic/City/Player_Magic.h"
#include "Classes/Net/Message.h"

void RequestUpgradeMagic(int magic, u8 paid) { send(MSG_REQUEST_UPGRADEMAGIC{.magic = magic, .paid = paid}); }
void RequestMagicInfo() { send<1603, 8>(); }
void RequestBuyMagicProps(int magic, u8 paid) { send(MSG_REQUEST_BUYMAGICPROPS{.magic = magic, .paid = paid}); }
// Names its answer because it has none of its own: a hastened upgrade is reported by 1602, as a
// completed one, while 1608 is the request to sell.
void RequestSpeedUpgradeMagic() { send<1607, 8>(answeredBy<1602>); }
void RequestSoldMagicProps(int magic) { send(MSG_REQUEST_SOLDMAGICPROPS{.magic = magic}); }

RESP(1601, UpgradeMagic, Player_Magic);
RESP(1602, UpgradeMagicCompleted, Player_Magic);
RESP(1604, MagicInfo, Player_Magic);
RESP(1606, BuyMagicProps, Player_Magic);
RESP(1609, SoldMagicProps, Player_Magic);
