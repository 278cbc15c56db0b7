// Notices that open by themselves in the city, and have no screen of their own.
#include "Classes/Auth/AuthManager.h"
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/Game/PublishedInfo.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/Player/Player_Power.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Common/AlertSimpleFrame.h"
#include "Classes/UI/Event/ActivityExNewFrame.h"
#include "Classes/UI/Login/NoticeVersionFrame.h"
#include "Classes/UI/Main/NewSettingConfirmFrame.h"
#include "Classes/UI/System/GuardianVerificationFrame.h"
#include "platform/Service.h"

static bool isOpen(GameFeatureUIType feature) { return Player_Power::m_pThis->CheckFeatureUIOpen(feature, false); }

// The notice answers whether a window really opened. It asks the window itself, because Show can
// decline, as the guardian window does once the platform has reported that all is done.
static const HomeNotice s_terms{HomeNotice::Version, [] {
                                    // The value is only read here. For the guardian window it is
                                    // cleared when the player submits his agreement, so until then
                                    // the notice can come again.
                                    if (!my<Player_Role>()->GetRole().versionNotice || !isOpen(Entry_Terms))
                                        return false;
                                    if (Service::isEdition("guardianEditions")) {
                                        GuardianVerificationFrame::m_pThis->Show(true);
                                        return GuardianVerificationFrame::m_pThis->IsShow();
                                    }
                                    NoticeVersionFrame::m_pThis->Show();
                                    return NoticeVersionFrame::m_pThis->IsShow();
                                }};

// Who has bound his account on this device is its guest, so nothing has changed for him.
static const HomeNotice s_signedOut{
    HomeNotice::Version, [] {
        constexpr int HasRunOut = 900311;
        AuthManager* account = AuthManager::m_pThis;
        // Takes the text and empties it in one step, so the player hears of a lost sign-in once.
        // It is used up even if the account is bound and nothing is shown.
        const std::string signIn = std::exchange(account->m_lostSignIn, "");
        if (signIn.empty() || account->m_bound) return false;
        const auto change = [] { NewSettingConfirmFrame::m_pThis->Show(Account_Change); };
        const std::string question = FormatText(GetTextInfo(HasRunOut), {signIn});
        // Without a text for the question there is nothing to ask, so the window for changing the
        // account opens directly.
        question.empty() ? change() : AlertSimpleFrame::m_pThis->Show(Phrase::Notice, question, change);
        return true;
    }};

static const HomeNotice s_webEvent{HomeNotice::WebEvent, [] {
                                       EventUrlData& event = g_bEventUrlData;
                                       if (!event.open || !isOpen(Entry_Events)) return false;
                                       // Both ends get the same offset before they are compared
                                       // with the server's time.
                                       const i64 start = event.start + event.offset(), end = event.end + event.offset();
                                       const i64 now = ServerNow();
                                       // The period limits the event only if both ends are at
                                       // least 1; otherwise it counts as open at all times. The
                                       // ends belong to it: with 1000 to 2000, the event shows at
                                       // 2000 and no longer at 2001.
                                       if (start >= 1 && end >= 1 && (now < start || now > end)) return false;
                                       ActivityExNewFrame::m_pThis->Show(0, 0, false);
                                       // The event is used up only if its window opened. Otherwise
                                       // it stays open, and the next check tries again.
                                       event.open = !ActivityExNewFrame::m_pThis->IsShow();
                                       return !event.open;
                                   }};

// ---- presents from the operators or the game

static std::deque<MSG_RESP_PRESENTATIONNOTIFY> s_presents;

// Keeps a copy of the message in a queue and asks for a check of the notices. Several presents in
// a row are thus shown one after another and don't replace each other. The kind Untold and values
// below 1 never reach the queue.
void Player_Notify::Server_RespPresentationNotify(MSG_RESP_PRESENTATIONNOTIFY* present) {
    constexpr int Untold = 24;
    if (present->kind == Untold || present->value < 1) return;
    s_presents.push_back(*present);
    CheckNotify();
}

void Player_Notify::ClearPresents() { s_presents.clear(); }

// Connects a kind of present with its text. tells says what fills the text: the value, the name of
// a hero whose number is in value, or the name of a hero whose number is in hero together with the
// value.
struct PresentText {
    int kind, text;
    enum { Amount, Hero, HeroAndAmount } tells = Amount;
};

static const PresentText s_texts[] = {
    {0, 31343},
    {1, 31344},
    {2, 31345},
    {3, 31346},
    {4, 31347},
    {5, 31348, PresentText::Hero},
    {6, 31349},
    {8, 34293},
    {15, 34543},
    {16, 34541},
    {17, 34542},
    {21, 34749, PresentText::HeroAndAmount},
    {22, 34753, PresentText::HeroAndAmount},
    {23, 579},
    {25, 581},
    {26, 583},
    {27, 582},
    {1000, 1912},
};

// The text for a present. None: the message names an unknown hero.
static std::optional<std::string> textOf(const MSG_RESP_PRESENTATIONNOTIFY& present) {
    const auto* known = std::ranges::find(s_texts, int(present.kind), &PresentText::kind);
    // A kind without an entry gives an empty text and not none, so s_present doesn't skip it.
    if (known == std::end(s_texts)) return "";
    const char* text = GetTextInfo(known->text);
    if (known->tells == PresentText::Amount) return FormatText(text, {present.value});
    const T_HeroInfo* hero =
        StaticDB::GetHeroInfo(u16(known->tells == PresentText::Hero ? present.value : present.hero));
    if (!hero) return {};
    const char* name = GetTextInfo(hero->NameID);
    return known->tells == PresentText::Hero ? FormatText(text, {name}) : FormatText(text, {name, present.value});
}

static const HomeNotice s_present{HomeNotice::Presentation, [] {
                                      // Shows one present per call and leaves the others in the
                                      // queue for later calls. Those that name an unknown hero are
                                      // dropped on the way, so they can't block the ones behind
                                      // them.
                                      while (!s_presents.empty()) {
                                          const std::optional<std::string> text = textOf(s_presents.front());
                                          // Removed only after the text is made, because textOf
                                          // reads the front element by reference, and before the
                                          // test, so that a dropped present doesn't come up again.
                                          s_presents.pop_front();
                                          if (!text) continue;
                                          AlertFrame::m_pThis->Show(Alert_PlayerNotice, true);
                                          AlertFrame::m_pThis->SetTip(*text);
                                          return true;
                                      }
                                      return false;
                                  }};
