/*
 * Keeps the state of a timed recruiting offer and changes it with each server answer. An info
 * answer replaces the whole state, a choice narrows it to one pool and stores the heroes drawn or
 * saved, and a reward or a bought gift either starts a new round or ends the offer.
 * _updateInfinite counts the time down and closes the offer when it runs out. Screens read the
 * state through the getters and learn of changes through notifications or direct calls.
 */
#include "Classes/Logic/Hero/Player_HeroInfinite.h"

#include "Classes/DBC/Find.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Hero/HeroEvents.h"
#include "Classes/Logic/Hero/Player_Hero.h"
#include "Classes/Logic/Hero/Player_HeroRecruit.h"
#include "Classes/Logic/Hero/Recruits.h"
#include "Classes/Logic/Tools/CountDown.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Logic/scene/SelfScene.h"
#include "Classes/Net/NetCenter/HeroRecruitHandler.h"
#include "Classes/UI/HeroRecruit/HeroInfiniteSaveFrame.h"
#include "Classes/UI/HeroRecruit/HeroRecruitExhibitFrame.h"
#include "battle/BattleMode.h"

template Player_HeroInfinite* my();

static MSG_RESP_HEROINFINITE_INFO s_info;
static double s_time;
static std::map<u8, std::string> s_texts;  // by pool

void Player_HeroInfinite::_resetInfinite() {
    s_info = {};
    s_time = 0;
    s_texts.clear();
}

const MSG_RESP_HEROINFINITE_INFO& Player_HeroInfinite::GetHeroInfiniteInfo() { return s_info; }
float Player_HeroInfinite::GetHeroInfiniteTime() { return s_info.open == 1 ? s_time : 0; }

std::string Player_HeroInfinite::GetHeroInfiniteText(u8 pool) { return ValueOf(s_texts, pool); }

bool Player_HeroInfinite::_updateInfinite(float seconds) {
    // Reports the end once: with open set to 0, the next call stops at the first test.
    if (s_info.open != 1 || !CountDown(s_time, seconds)) return false;
    s_info.open = 0;
    return true;
}

static void tellAll() {
    GetSelfScene()->UpdateHeroAltar();
    NC::Notify(HeroPoolsChanged);
}

// Doesn't notify anyone itself; each caller follows it with tellAll.
static void endOffer() {
    s_info.open = 0;
    s_time = 0;
    s_texts.clear();
    HeroInfiniteSaveFrame::m_pThis->Close(false);
}

// Continues the offer after a reward was taken or a gift bought.
template <class Message>
static void goOn(const Message& message) {
    s_info.open = message.isOver != 1;
    // Leaves the remaining time as it is, but GetHeroInfiniteTime returns 0 once open is 0.
    if (!s_info.open) return s_texts.clear();
    s_info.poolCount = message.poolCount;
    // Brings back a full list of pools after choosePool had cut it to one. Clearing chosen and
    // drawState below starts the new round.
    s_info.pools = message.pools;
    s_info.chosen = 0;
    s_info.drawState = InfiniteDraw_None;
}

void Player_HeroInfinite::Server_RespHeroInfiniteInfo(MSG_RESP_HEROINFINITE_INFO* message) {
    s_info = *message;
    s_time = float(message->seconds);
    // Has to follow the two copies above, which would otherwise overwrite the time that endOffer
    // sets to 0.
    if (!s_info.open) endOffer();
    tellAll();
}

void Player_HeroInfinite::Server_RespHeroInfiniteText(MSG_RESP_HEROINFINITE_TEXT* message) {
    s_texts[message->pool] = message->text();
}

static void choosePool(const MSG_RESP_HEROINFINITE_CHOOSE& message) {
    // Caps the server's count at the size of the array, so the search can't run past its end.
    const size_t count = std::min<size_t>(s_info.poolCount, s_info.pools.size());
    const auto pool = std::find_if(s_info.pools.begin(), s_info.pools.begin() + count,
                                   [&](const HeroInfinitePool& pool) { return pool.id == message.pool; });
    if (pool == s_info.pools.begin() + count) return;
    // The chosen pool moves to the front and becomes the only counted one, so a later choice finds
    // just this pool until a new list arrives. An id that isn't found changes nothing.
    s_info.pools[0] = HeroInfinitePool(*pool);
    s_info.pools[0].usedDraws = message.usedDraws;
    s_info.pools[0].totalDraws = message.totalDraws;
    s_info.poolCount = 1;
}

void Player_HeroInfinite::Server_RespHeroInfiniteChoose(MSG_RESP_HEROINFINITE_CHOOSE* message) {
    constexpr int NoDrawsLeft = 4;
    my<Player_HeroRecruit>()->_setRecruiting(false);
    // A closed offer is dealt with before the result, so it ends whatever the result says.
    if (!message->open) {
        endOffer();
        return tellAll();
    }
    ToastFor(message->result, {{NoDrawsLeft, Phrase::ThatWasAll}});
    if (message->result) return;

    const bool isSaved = message->operation == Infinite_Save;
    s_info.open = message->open;
    s_info.chosen = 1;
    // A save sets the saved state outright. A draw raises the state to at least drawn and keeps
    // any higher value already reached.
    s_info.drawState = isSaved ? u8(InfiniteDraw_Saved) : std::max<u8>(s_info.drawState, InfiniteDraw_Drawn);
    (isSaved ? s_info.saved : s_info.drawn) = message->heroes;
    choosePool(*message);

    // The player may have begun a battle since the request.
    if (!BattleMode::IsBattle(GameLogic::m_pThis->GetState()))
        HeroRecruitExhibitFrame::m_pThis->Server_RespHeroInfiniteChoose(isSaved);
    if (isSaved) HeroInfiniteSaveFrame::m_pThis->Reflash();
    GetSelfScene()->UpdateHeroAltar();
}

void Player_HeroInfinite::Server_RespHeroInfiniteGetReward(MSG_RESP_HEROINFINITE_GETREWARD* message) {
    my<Player_HeroRecruit>()->_setRecruiting(false);
    if (message->result) {
        // A refusal with tells set leaves the offer running; one without it ends the offer and
        // closes the exhibit.
        if (message->tells) {
            HeroInfiniteSaveFrame::m_pThis->Reflash();  // so that the player can ask again
            return ToastFor(message->result, {{1, 91003}, {2, Phrase::LargestBag}});
        }
        endOffer();
        HeroRecruitExhibitFrame::m_pThis->Close(false);
        return tellAll();
    }
    // Stands before any change to the offer, so if it returns, only the recruiting flag has been
    // cleared. Rewards taken as cards skip it, as they also skip the hero list below.
    if (!message->asCards && HaveJoined(message->heroes())) return;
    goOn(*message);
    if (!message->asCards)
        for (const MSG_RESP_HEROINFO_TEMPEX& hero : message->heroes()) my<Player_Hero>()->SetHeroListData(hero);
    HeroInfiniteSaveFrame::m_pThis->Server_RespHeroInfiniteGetReward();
    HeroRecruitExhibitFrame::m_pThis->Server_RespHeroInfiniteGetReward(message->asCards);
    tellAll();
}

void Player_HeroInfinite::Server_RespHeroInfiniteGemgifBuy(MSG_RESP_HEROINFINITE_GEMGIFTBUY* message) {
    constexpr int TooPoor = 1, BagIsFull = 2;
    my<Player_HeroRecruit>()->_setRecruiting(false);
    if (message->result == TooPoor) ShowMsg(message->lacksDiamonds ? 26 : Phrase::TooLittleCredit);
    if (message->result == BagIsFull) ShowMsg(Phrase::LargestBag);
    // A refused purchase leaves the offer as it was.
    if (message->result) return;
    // Two fields can end the offer: open here, and isOver inside goOn, which may still close it.
    message->open ? goOn(*message) : endOffer();
    tellAll();
    ShowMsg(Phrase::Bought);  // the hall has just said that a bought-up offer is over
}
