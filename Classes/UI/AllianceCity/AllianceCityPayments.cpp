// The payments from the alliance's treasury for its Domain.
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/Game/AudioManager.h"
#include "Classes/Net/NetCenter/DomainHandler.h"
#include "Classes/UI/Payment/PayType.h"

// The order holds what CD_BuildingFrame passes to DoPay: the kind less FirstKind, the building's
// id, then x and y.
static void upgrade(const T_PayOrder& order) {
    constexpr u16 Hammer = 159;
    RequestDomainCreateBuild(order[0], order[1], u16(order[2]), u16(order[3]));
    AudioManager::m_pThis->PlayEffect(Hammer);
}

static void recruit(const T_PayOrder& order) {
    // An unknown hero id sends no request.
    if (const T_HeroInfo* hero = StaticDB::GetHeroInfo(u16(order[0]))) RequestGuildHeroChange(hero->Mark);
}

static std::string nameOfHero(const T_PayOrder& order) {
    constexpr int Recruit = 115097;
    const T_HeroInfo* hero = StaticDB::GetHeroInfo(u16(order[0]));
    return hero ? FormatText(GetTextInfo(Recruit), {GetTextInfo(hero->NameID)}) : "";
}

// The number of parameters matches the highest index that the functions read: upgrade reads
// order[0] to order[3], recruit and nameOfHero just order[0].
static const PayTypes s_payments({
    {PayAlert_UpgradeInAlliance, {.parameters = 4, .pay = upgrade}},
    {PayAlert_ChangeAllianceHero,
     {.message = nameOfHero, .paidWith = Pay_ConsortiaWealth, .parameters = 1, .pay = recruit, .showsCaller = true}},
});
