#include "Classes/Net/NetCenter/RuneHandler.h"

#include <span>

#include "Classes/Logic/Hero/Player_HeroRune.h"
#include "Classes/Net/Message.h"

void RequestUpgradePosy(int hero, int paid, bool withItems, const std::vector<TypeResInfoBig>* costs) {
    MSG_REQUEST_UPGRADEPOSY request{};
    request.hero = u32(hero);
    request.paid = u8(paid);
    request.withItems = withItems ? 2 : 0;
    for (const TypeResInfoBig& cost : costs ? *costs : std::vector<TypeResInfoBig>()) {
        if (cost.kind && request.itemCount < request.items.size())
            request.items[request.itemCount++] = {cost.id, u16(cost.amount)};
        if (cost.kind) continue;
        if (cost.id == ResourceType::Crystal) request.crystal = u32(cost.amount);
        if (cost.id == ResourceType::BlueEssence) request.blueEssence = u32(cost.amount);
        if (cost.id == ResourceType::RuneMoney) request.runeMoney = u32(cost.amount);
    }
    send<1533>(request);
}
void RequestInlayHeroPosy(int action, int hero, int rune, int slot) {
    send<1529, 24>(put<8, u32>(action), put<12, u32>(hero), put<16, u32>(rune), put<20, u32>(slot));
}
void RequestComposeHeroPosy(int first, u16 second) { send<1531, 12>(put<8, u16>(first), put<10, u16>(second)); }
void RequestMeltingHeroPosy(int first, int second) { send<1536, 12>(put<8, u16>(first), put<10, u16>(second)); }

void RequestExchangeRunes(int first, const std::vector<int>& runes, int third) {
    send<1563, 24>(put<8, u32>(first), list<12, u16, 4>(runes), put<20, u32>(third));
}
void RequestUpgradeRunes(int rune, int count) { send<1565, 16>(put<8, u32>(rune), put<12, u32>(count)); }
void RequestUpgradeRunesEx(int rune, const std::vector<ItemInfo>& runes) {
    send<1574, 56>(put<8, u16>(rune), put<10, u16>(1), list<12, ItemInfo, 10>(runes).counted<52, u8>());
}
void RequestChangeRunes(const std::vector<ItemInfo>& runes) {
    send<1567, 212>(list<12, ItemInfo, 50>(runes).counted<8, u32>());
}

void RequestHallowInfo() { send<2900, 8>(unanswered); }
void RequestHallowEquip(u8 first, u8 count, const u8* values) {
    const std::span all(values, count);
    send<2902, 16>(put<8, u8>(first), list<10, u8, 6>(all).counted<9, u8>(), unanswered);
}
void RequestHallowLevelUp(u8 hallow) { send<2904, 9>(put<8, u8>(hallow), unanswered); }
void RequestHallowUnlock(u8 hallow) { send<2906, 9>(put<8, u8>(hallow), unanswered); }
void RequestHallowEquipByHero(u8 first, u8 second, u8 third) {
    send<2908, 12>(put<8, u8>(first), put<9, u8>(second), put<10, u8>(third), unanswered);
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
