/*
 * Exchanges chips and soul stones for heroes: it sends the requests for chips and handles the
 * server's answers for both. The soul stones lie in one map by hero, which the codex answers fill
 * and CanExchangeHero compares with the prices. Two of the chip answers carry heroes, which join()
 * passes to Player_Hero; the others only report a result. Listeners learn of changes through
 * HeroChipsChanged.
 */
#include "Classes/Logic/Hero/Player_HeroChips.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_HeroManual.h"
#include "Classes/DBC/Table.h"
#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/Logic/Hero/HeroEvents.h"
#include "Classes/Logic/Hero/HeroQuality.h"
#include "Classes/Logic/Hero/Player_Hero.h"
#include "Classes/Logic/Hero/SoulStones.h"
#include "Classes/Logic/Tools/FormatText.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Net/NetCenter/HeroRecruitHandler.h"
#include "Classes/UI/Common/MsgInfoFrame.h"
#include "localdata/UserSettings.h"

template Player_HeroChips* my();

constexpr int BagIsFull = 2, IsExchanged = 34565;

static std::map<u16, u16> s_soulStones;  // by hero of the codex

void Player_HeroChips::_resetHeroChips() { s_soulStones.clear(); }

void SayCardsAreFull() {
    constexpr int NoRoom = 42064, HeroCards = 924646;  // general name, because the server doesn't tell the hero
    MsgInfoFrame::m_pThis->ShowMsg(FormatText(GetTextInfo(NoRoom), {GetTextInfo(HeroCards)}));
}

// ---- heroes for chips

void Player_HeroChips::CreateHeroByHeroClip(i32 hero) {
    // heroMethod picks one of two requests here, whereas the batch request below takes it as an
    // argument.
    g_ScreenMarks.heroMethod ? RequestExchangeHeroChipEx(hero) : RequestExchangeHeroChip(hero);
}

void Player_HeroChips::CreateBatchHeroByHeroClip(i32 hero, i32 count) {
    RequestBatchExchangeHeroChip(g_ScreenMarks.heroMethod, hero, count);
}

static void join(u32 hero, u32 baseId, u32 talent) {
    // Value-initialised, so that the fields not set below hold defaults and not stray bytes. The
    // id passes through u8 and has to be below 256.
    MSG_RESP_HEROINFO_TEMPEX record{};
    record.talent = u16(talent);
    record.baseId = u16(baseId);
    record.id = u8(hero);
    my<Player_Hero>()->SetHeroListData(record);
}

void Player_HeroChips::Server_RespHeroClipExchange(MSG_RESP_EXCHANGEHEROCHIP* message) {
    join(message->hero, message->baseId, message->talent);
    NC::Notify(HeroChipsChanged, 1);
}

void Player_HeroChips::Server_RespHeroClipExchangeEx(MSG_RESP_EXCHANGEHEROCHIPEX* message) {
    if (message->result == BagIsFull) SayCardsAreFull();
    ToastFor(message->result, {{0, IsExchanged}});
    // Sent whatever the result was, unlike in the batch answer.
    NC::Notify(HeroChipsChanged, 1);
}

void Player_HeroChips::Server_RespHeroClipBatchExchange(MSG_RESP_EXCHANGEHEROCHIPEX2* message) {
    // The heroes listed join before the result is looked at, so they are kept even if the answer
    // doesn't report success.
    for (const ExchangedHero& hero : message->heroes()) join(hero.hero, hero.baseId, hero.talent);
    // Here 1 stands for success, while in the answers with a result code it is 0.
    if (message->succeeded != 1) return;
    ShowMsg(IsExchanged);
    if (message->count > 0) NC::Notify(HeroChipsChanged, 1);
}

// ---- heroes for soul stones

static void keep(const HeroManualChips& chips) {
    constexpr u16 Most = 50000;
    // The new count replaces the old one and is capped: 60000 is kept as 50000.
    s_soulStones[chips.id] = std::min(u16(chips.count), Most);
}

void Player_HeroChips::Server_RespHeroManualInfo(MSG_RESP_HEROMANUALINFO* message) {
    // The map isn't emptied first, so a hero that the message leaves out keeps the earlier count.
    for (const HeroManualChips& chips : message->chips()) keep(chips);
}

void Player_HeroChips::Server_RespUpdateHeroManual(MSG_RESP_UPDATE_HEROMANUAL* message) {
    keep({message->id, message->count});
}

void Player_HeroChips::Server_RespHeroManualExchange(MSG_RESP_HEROMANUAL_EXCHANGE* message) {
    enum { Success, TooFew };
    if (message->result == Success) return NC::Notify(HeroChipsChanged, 1);
    if (message->result == BagIsFull) return SayCardsAreFull();
    ShowMsg(message->result == TooFew ? Phrase::BagFull : Phrase::CantBeDone);
}

u16 Player_HeroChips::GetHeroManualChip(u16 hero) { return ValueOf(s_soulStones, hero); }

void Player_HeroChips::GetHeroManualChip(u16 hero, u16& have, u16& need) {
    constexpr u16 Unlisted = 200;
    const T_HeroManualInfo* codex = StaticDB::GetHeroManualInfo(hero);
    have = GetHeroManualChip(hero);
    // A hero without a page in the codex still gets a price to show, 200.
    need = codex ? codex->ExchangeNum : Unlisted;
}

bool IsForSoulStones(const T_HeroInfo& hero, const T_HeroManualInfo& page) {
    // A price of 0 means that the hero can't be had for soul stones. Without this check,
    // CanExchangeHero would find 0 stones enough for a price of 0 and return true.
    return hero.Quality >= Quality_Purple && page.ExchangeNum;
}

bool Player_HeroChips::CanExchangeHero() {
    return std::ranges::any_of(StaticDB::GetHeroManual(), [this](const auto& entry) {
        // The codex may list a hero that the static data lack; such an entry is passed over.
        const T_HeroInfo* hero = StaticDB::GetHeroInfo(entry.first);
        return hero && IsForSoulStones(*hero, entry.second) &&
               GetHeroManualChip(entry.first) >= entry.second.ExchangeNum;
    });
}
