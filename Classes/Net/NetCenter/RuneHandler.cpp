/*
 * Fills the requests for runes, inscriptions and hallows from the caller's values and sends them,
 * and passes the rune answers on to Player_HeroRune. The functions keep no state between calls.
 * Where a field is narrower than its argument, the value is cast to the width of the field, so
 * only its lower bits travel.
 */
#include "Classes/Net/NetCenter/RuneHandler.h"

#include <span>

#include "Classes/Logic/Hero/Player_HeroRune.h"
#include "Classes/Net/Message.h"

void RequestUpgradePosy(int hero, int paid, bool withItems, const std::vector<TypeResInfoBig>* costs) {
    // withItems travels as 2 or 0, never as 1.
    MSG_REQUEST_UPGRADEPOSY request{.hero = hero, .paid = u8(paid), .withItems = u8(withItems ? 2 : 0)};
    // Null costs make the loop run over an empty list, which leaves the cost fields as they were
    // initialized.
    for (const TypeResInfoBig& cost : costs ? *costs : std::vector<TypeResInfoBig>()) {
        // A kind other than 0 marks an item, kind 0 a resource, which its id tells apart. Of two
        // entries for one resource the later amount stays, since the fields are assigned and not
        // added up. A resource with any other id is left out.
        if (cost.kind)
            request.items({cost.id, u16(cost.amount)});
        else if (cost.id == ResourceType::Crystal)
            request.crystal = cost.amount;
        else if (cost.id == ResourceType::BlueEssence)
            request.blueEssence = cost.amount;
        else if (cost.id == ResourceType::RuneMoney)
            request.runeMoney = cost.amount;
    }
    send(request);
}
void RequestInlayHeroPosy(int action, int hero, int rune, int slot) {
    send(MSG_REQUEST_INLAYHEROPOSY{.action = action, .hero = hero, .rune = rune, .slot = slot});
}
void RequestComposeHeroPosy(int first, u16 second) {
    send(MSG_REQUEST_COMPOSEHEROPOSY{.first = u16(first), .second = second});
}
void RequestMeltingHeroPosy(int first, int second) {
    send(MSG_REQUEST_MELTINGHEROPOSY{.first = u16(first), .second = u16(second)});
}

void RequestExchangeRunes(int first, const std::vector<int>& runes, int third) {
    MSG_REQUEST_EXCHANGERUNES request{.first = first, .third = third};
    request.runes(runes);
    send(request);
}
void RequestUpgradeRunes(int rune, int count) { send(MSG_REQUEST_UPGRADERUNES{.rune = rune, .count = count}); }
void RequestUpgradeRunesEx(int rune, const std::vector<ItemInfo>& runes) {
    MSG_REQUEST_UPGRADERUNESEX request{.rune = u16(rune), .count = 1};
    request.runes(runes);
    send(request);
}
void RequestChangeRunes(const std::vector<ItemInfo>& runes) {
    MSG_REQUEST_CHANGERUNES request{};
    request.runes(runes);
    send(request);
}

void RequestHallowInfo() { send<2900, 8>(unanswered); }
// values must point to at least count bytes; the message has room for six.
void RequestHallowEquip(u8 first, u8 count, const u8* values) {
    MSG_REQUEST_HALLOWEQUIP request{.first = first};
    request.all(std::span(values, count));
    send(request, unanswered);
}
void RequestHallowLevelUp(u8 hallow) { send(MSG_REQUEST_HALLOWLEVELUP{.hallow = hallow}, unanswered); }
void RequestHallowUnlock(u8 hallow) { send(MSG_REQUEST_HALLOWUNLOCK{.hallow = hallow}, unanswered); }
void RequestHallowEquipByHero(u8 first, u8 second, u8 third) {
    send(MSG_REQUEST_HALLOWEQUIPBYHERO{.first = first, .second = second, .third = third}, unanswered);
}
void RequestHallowResRecycle() { send<2910, 8>(unanswered); }

RESP(1534, UpgradePosy, Player_HeroRune);
RESP(1530, InlayHeroPosy, Player_HeroRune);
RESP(1532, ComposeHeroPosy, Player_HeroRune);
RESP(1537, MeltingHeroPosy, Player_HeroRune);
RESP(1564, ExchangeRunes, Player_HeroRune);
RESP(1566, UpgradeRunes, Player_HeroRune);
RESP(1575, UpgradeRunesEx, Player_HeroRune);
RESP_TO(1568, RespChangeRunes, Player_HeroRune, RespChangeRunes);
