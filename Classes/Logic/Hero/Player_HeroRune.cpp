/*
 * Passes requests about runes and inscriptions on to the network and applies the answers to the
 * player's heroes. Most requests go out as they are; only the inscription upgrade is checked
 * first. Answers change the hero or the rune money, show a message where one is due and then
 * notify the screens: HeroChanged for new data, HeroAnswered for those that only wait. The class
 * keeps no data of its own.
 */
#include "Classes/Logic/Hero/Player_HeroRune.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Equipment.h"
#include "Classes/Logic/Game/AudioManager.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/HeroEvents.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/Player_Wealth.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Net/NetCenter/RuneHandler.h"
#include "Classes/UI/HeroRune/HeroRuneUpgradeFrame.h"

// ---- requests

void Player_HeroRune::DoRequestUpgradePosy(int id, bool useItems) {
    constexpr int TooLittle = 34330;
    const Hero* hero = GetMainPlayer()->GetHeroById(id);
    // Null for an unknown hero and also when the table has no level above the present one; in both
    // cases nothing is sent or said.
    const T_InscriptionLvlInfo* next = hero ? StaticDB::GetInscriptionLvlInfo(u8(hero->inscriptionLevel + 1)) : nullptr;
    if (!next) return;
    // Paying with items skips the crystal check. The items are read from the upgrade window, so
    // the choice must have been made there before this call.
    if (useItems) return RequestUpgradePosy(id, 0, true, HeroRuneUpgradeFrame::m_pThis->GetCostItems());
    // Crystal equal to the price is enough; only less is refused, with a message.
    if (!Refuse(GetMainPlayer()->GetCrystal() < next->Crystal, TooLittle)) RequestUpgradePosy(id, 0, false, nullptr);
}

void Player_HeroRune::DoRequestInlayHeroPosy(int action, int hero, int rune, int slot) {
    RequestInlayHeroPosy(action, hero, rune, slot);
}
void Player_HeroRune::DoRequestComposeHeroPosy(int first, int second) { RequestComposeHeroPosy(first, u16(second)); }
void Player_HeroRune::DoRequestMeltingHeroPosy(int first, int second) { RequestMeltingHeroPosy(first, second); }
void Player_HeroRune::DoChangeRunes(const std::vector<ItemInfo>& runes) { RequestChangeRunes(runes); }

// ---- answers

void Player_HeroRune::Server_RespUpgradePosy(MSG_RESP_UPGRADEPOSYLEVEL* message) {
    constexpr int BrokenThrough = 2087;
    Hero* hero = GetMainPlayer()->GetHeroById(int(message->hero));
    if (!hero) return;
    const u8 before = std::exchange(hero->inscriptionLevel, u8(message->level));
    // Shown only on the step beyond the breach level: if that were 10, going from 10 to 11 shows
    // it, going from 9 to 10 doesn't. The old level is therefore kept when the new one is stored.
    if (before == StaticDB::GetInscriptionBreachLvl() && hero->inscriptionLevel > before) ShowMsg(BrokenThrough);
    NC::Notify(HeroChanged, false);
}

void Player_HeroRune::Server_RespInlayHeroPosy(MSG_RESP_INLAYHEROPOSY* message) {
    constexpr int Lessened = 44426, Heightened = 44425;
    Hero* hero = GetMainPlayer()->GetHeroById(int(message->hero));
    // After a refusal the hero stays as he was and HeroChanged isn't sent.
    if (!hero || Refuse(message->refused == 1, Phrase::LargestBag)) return;
    if (message->slot == 1 || message->slot == 2) {
        // The message counts slots from 1, the hero from 0. Any other slot changes nothing, but
        // the screens are still notified.
        const u8 slot = u8(message->slot - 1);
        // Has to be read before the runes change, for the comparison below.
        const int before = hero->HasPosys();
        if (message->action == Inlay_Put || message->action == Inlay_Replace)
            hero->InlayPosyId(slot, u16(message->rune));
        if (message->action == Inlay_Take) hero->UnInlayPosyId(slot);
        // Puts the states before and after into one number: 21 is a fall from 2 to 1, 12 a rise
        // from 1 to 2. An exchange that leaves the state alone, such as 22, isn't in the list.
        if (message->action == Inlay_Replace)
            ToastFor(before * 10 + hero->HasPosys(), {{21, Lessened}, {12, Heightened}});
    }
    NC::Notify(HeroChanged, false);
}

void Player_HeroRune::Server_RespComposeHeroPosy(MSG_RESP_COMPOSEHEROPOSY* message) {
    constexpr int Composed = 34337, BagFull = 44376;
    // Any result other than 0 is told as a full bag.
    ShowMsg(message->result ? BagFull : Composed);
}

void Player_HeroRune::Server_RespMeltingHeroPosy(MSG_RESP_SMELTHEROPOSY* message) {
    // The sound belongs to success, and the only message to result 2.
    if (!message->result) AudioManager::m_pThis->PlayEffect(8);
    ToastFor(message->result, {{2, 34409}});
}

void Player_HeroRune::Server_RespExchangeRunes(MSG_RESP_EXCHANGE_RUNES* message) {
    ShowMsg(message->result ? 34979 : 34977);
}

// The common end of both rune upgrades. HeroAnswered is sent for each result, so a screen that
// waits is released after a failure too; HeroChanged is sent only on success.
void Player_HeroRune::_tellForged(u8 result) {
    ToastFor(result, {{0, 34331}, {1, 34336}, {4, 34979}});
    if (!result) NC::Notify(HeroChanged, true);
    NC::Notify(HeroAnswered);
}

void Player_HeroRune::Server_RespUpgradeRunes(MSG_RESP_UPGRADE_RUNES* message) { _tellForged(message->result); }
void Player_HeroRune::Server_RespUpgradeRunesEx(MSG_RESP_UPGRADE_RUNES_EX* message) { _tellForged(message->result); }

void Player_HeroRune::RespChangeRunes(MSG_RESP_EXCHANGE_RUNES_MONEY* message) {
    constexpr int Changed = 2090;
    if (message->result) return NC::Notify(HeroAnswered);
    ShowMsg(Changed);
    // The money is stored before the notifications, so that screens which redraw on them read the
    // new amount.
    my<Player_Wealth>()->SetRunesMoney(message->money);
    NC::Notify(HeroChanged, true);
    NC::Notify(HeroAnswered);
}
