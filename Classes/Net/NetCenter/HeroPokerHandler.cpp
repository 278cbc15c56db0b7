/*
 * Sends the player's moves in the hero card game and hands the server's answers to
 * Player_MiniGame. Each request has an even number and its answer the next odd one: 6700 is
 * answered by 6701, 6718 by 6719. Requests without fields give just their number and 8, the offset
 * at which the fields of the other requests begin.
 */
#include "Classes/Net/NetCenter/HeroPokerHandler.h"

#include "Classes/Logic/Event/MiniGame/Player_MiniGame.h"
#include "Classes/Net/Message.h"

void RequestMiniGameHeroCardEnter() { sendQuestion<6700, 8>(); }
void RequestMiniGameHeroCardGameStart(E_HeroPokerStart way) { send(MSG_REQUEST_MINIGAMEHEROCARDGAMESTART{.way = way}); }
void RequestMiniGameHeroCardGameSelectBlindID(u8 blind) {
    send(MSG_REQUEST_MINIGAMEHEROCARDGAMESELECTBLINDID{.blind = blind});
}
// The caller fills in the record beforehand. It has room for 5 cards, so count must not exceed 5.
void RequestMiniGameHeroCardPlay(MSG_REQUEST_HEROPOKER_CARD_PLAYDISCARD& request) { send(request); }
void RequestMiniGameHeroCardSelectShop(bool skips, u8 offer) {
    send(MSG_REQUEST_MINIGAMEHEROCARDSELECTSHOP{.skips = skips, .offer = offer});
}
void RequestMiniGameHeroCardInfo() { sendQuestion<6710, 8>(); }
// The pattern widens from u8 to the record's u32, which makes 8 + 4 = 12 bytes.
void RequestMiniGameHeroCardUpgrade(u8 pattern) { send(MSG_REQUEST_MINIGAMEHEROCARDUPGRADE{.pattern = pattern}); }
void RequestMiniGameHeroCardDeckInfo() { sendQuestion<6714, 8>(); }
void RequestMiniGameHeroCardBossReset() { send<6716, 8>(); }
void RequestMiniGameHeroCardAdjustPos(MSG_REQUEST_HEROPOKER_ADJUST_JOKERPOS& request) { send(request, freely<6719>); }

RESP(6701, MiniGameHeroCardEnter, Player_MiniGame);
RESP(6703, MiniGameHeroCardStart, Player_MiniGame);
RESP(6705, MiniGameHeroCardGameSelectBlindID, Player_MiniGame);
RESP(6707, MiniGameHeroCardPlay, Player_MiniGame);
RESP(6709, MiniGameHeroCardSelectShop, Player_MiniGame);
RESP(6711, MiniGameHeroCardInfo, Player_MiniGame);
RESP(6713, MiniGameHeroCardUpgrade, Player_MiniGame);
RESP(6715, MiniGameHeroCardDeckInfo, Player_MiniGame);
RESP(6717, MiniGameHeroCardBossReset, Player_MiniGame);
RESP(6719, MiniGameHeroCardAdjustPos, Player_MiniGame);
