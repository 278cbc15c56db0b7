/*
 * Keeps the talent on offer from the last draw, whether a draw has been answered, and the clock of
 * the free draw. Answers to a draw either put a talent on offer or give it to the hero; upgrades
 * and activation change the hero directly. Data is stored before screens and effects are told,
 * because they read it through the getters. The clock moves only when
 * _heroRefreshTalentTimeUpdate() is called.
 */
#include "Classes/Logic/Hero/Player_HeroTalent.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/HeroEffect.h"
#include "Classes/Logic/Hero/HeroEvents.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/CountDown.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Logic/scene/SelfScene.h"
#include "Classes/Net/NetCenter/HeroHandler.h"
#include "Classes/Net/NetMessage.h"
#include "Classes/Net/SessionEvents.h"
#include "Classes/UI/HeroTalent/HeroTalentAlertFrame.h"
#include "Classes/UI/HeroTalent/HeroTalentUpgradeFrame.h"

template Player_HeroTalent* my();

static struct {
    // 0 means that no talent is on offer.
    u16 offered = 0;
    // refreshed turns true with each answer to a draw, whatever its result; isFree tells whether
    // the next draw costs nothing.
    bool refreshed = false, isFree = false;
    float freeTime = 0;  // seconds until the next free draw
} s_talents;

// The answer may be lost, unless its request is still to be sent.
static const AtResume s_resume([] {
    constexpr std::array<u16, 3> Draws{1520, 1572, 2504};
    const auto isQueued = [](u16 request) { return NetMessage::Instance()->IsQueued(request); };
    // One of these requests still in the queue is enough to go on waiting. If none is, the flag is
    // set as if an answer had come, so that the wait ends.
    if (std::ranges::none_of(Draws, isQueued)) s_talents.refreshed = true;
});

void Player_HeroTalent::_resetTalents() {
    s_talents.refreshed = s_talents.isFree = false;
    s_talents.offered = 0;
}

u16 Player_HeroTalent::GetRefreshedTalent() { return s_talents.offered; }
void Player_HeroTalent::SetRefreshedTalent(u16 talent) { s_talents.offered = talent; }
bool Player_HeroTalent::HasRefreshHeroTalent() { return s_talents.refreshed; }
void Player_HeroTalent::SetRefreshHeroTalent(bool refreshed) { s_talents.refreshed = refreshed; }

// ---- the free draw

bool Player_HeroTalent::IsHeroRefreshTalentFree() { return s_talents.isFree; }

void Player_HeroTalent::SetIsHeroRefreshTalentFree(bool isFree) {
    // The altar is updated only when the value really changes, so repeated calls cost nothing.
    if (std::exchange(s_talents.isFree, isFree) != isFree) GetSelfScene()->UpdateHeroAltar();
}

void Player_HeroTalent::SetHeroRefreshTalentFreeTime(i32 seconds) {
    s_talents.freeTime = float(seconds);
    // 0 or less makes the draw free at once; from 1 on it has to wait for the clock.
    SetIsHeroRefreshTalentFree(seconds < 1);
}

float Player_HeroTalent::GetHeroRefreshTalentFreeTime() { return s_talents.freeTime; }

void Player_HeroTalent::_heroRefreshTalentTimeUpdate(float seconds) {
    if (CountDown(s_talents.freeTime, seconds)) SetIsHeroRefreshTalentFree(true);
}

// ---- answers

static void offer(u16 talent) {
    // Stored first, so that whoever reacts to the effect finds the new talent.
    s_talents.offered = talent;
    TellHeroEffect(Effect_TalentRefreshed);
}

void Player_HeroTalent::Server_RespFreshTalent(MSG_RESP_REFRESHHEROTALENT2* message) {
    // The kinds in the message: 0 and 2 are draws, paid and free, and 1 keeps the offered talent.
    enum { Refreshed, Kept, RefreshedFree };
    s_talents.refreshed = true;
    // An ignored free draw changes neither the clock nor the offer. The three conditions together
    // send each kind down one path: offer, only an answer, or keep.
    if (message->kind == RefreshedFree && !message->ignored) SetHeroRefreshTalentFreeTime(message->freeTime);
    if (message->kind == Refreshed || (message->kind == RefreshedFree && !message->ignored)) offer(message->talent);
    if (message->kind == RefreshedFree && message->ignored) NC::Notify(HeroAnswered);  // so that screens stop waiting
    if (message->kind != Kept) return;
    // The offer ends even if the hero isn't found; otherwise the same talent could still be shown
    // as open.
    s_talents.offered = 0;
    if (Hero* hero = GetMainPlayer()->GetHeroById(int(message->hero))) hero->SetTalentID(message->talent);
    NC::Notify(HeroChanged, false);
    TellHeroEffect(Effect_TalentKept);
}

void Player_HeroTalent::Server_RespFreshTalentSkip(MSG_RESP_REFRESHHEROTALENT2_SKIP* message) {
    constexpr int TooFewItems = 2405;
    s_talents.refreshed = true;
    // Result 3 means that the means were too small, and byItem decides whether items or credit are
    // named. Other failures are not in the list, but the HeroAnswered below still ends the wait.
    ToastFor(message->result, {{3, message->byItem ? TooFewItems : Phrase::TooLittleCredit}});
    if (message->result) return NC::Notify(HeroAnswered);
    // Set before the window gets the message, so that both agree on the talent.
    s_talents.offered = message->talent;
    HeroTalentAlertFrame::m_pThis->Server_RespFreshTalentSkip(message);
    TellHeroEffect(Effect_TalentRefreshed);
}

void Player_HeroTalent::Server_RespUpgradeTalent(MSG_RESP_HERO_TALENT_LEVEL_UP* message) {
    // A failure is treated like an unknown hero: no talent changes. The window and the screens are
    // told all the same, so that they can react to the failure.
    Hero* hero = message->result ? nullptr : GetMainPlayer()->GetHeroById(message->hero);
    if (hero) hero->SetTalentID(message->talent);
    ToastFor(message->result, {{0, 34494}, {3, 34330}});
    HeroTalentUpgradeFrame::m_pThis->RespUpgradeTalent(message);
    NC::Notify(HeroChanged, false);
}

void Player_HeroTalent::Server_RespActiveTalentSkill(MSG_RESP_ACTIVATE_TALENT2* message) {
    constexpr int HasOpened = 2004;
    if (message->result) return NC::Notify(HeroChanged, false);  // because the hero's page waits for an answer
    if (Hero* hero = GetMainPlayer()->GetHeroById(int(message->hero))) {
        hero->SetTalentID(message->talent);
        hero->talentId2 = message->other;
    }
    // silent holds back only this message; the talents are set and the screens notified in any
    // case.
    if (!message->silent) ShowMsg(HasOpened);
    NC::Notify(HeroChanged, false);
}
