/*
 * Lets the player cast a new effect for one slot and then keep it or cast again. The slot's
 * present effect stands beside the pending one, and both come from Player_Divinity through _held
 * at each refresh. Requests go out from the two buttons, and _divinityOperate plays an animation
 * for the answer; the new values appear when _glow runs its callback, which must end in _refresh
 * to release the effect flag.
 */
#include "Classes/UI/HeroDivinity/HeroDivinitySelFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Bag/BagEvents.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/HeroEvents.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/Logic/Tools/PlaceAfter.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Net/NetCenter/DivinityHandler.h"
#include "Classes/Net/SessionEvents.h"
#include "Classes/UI/Common/AlertSimpleFrame.h"
#include "Classes/UI/Common/Cells/D_PropertyCanvas.h"
#include "engine/Action.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_ResImage.h"

void HeroDivinitySelFrame::Show(Hero* hero, u8 tier, u8 slot) {
    m_hero = hero;
    // Tier and slot count from 1 and later index arrays after subtracting 1, so values outside the
    // range must not open the form.
    if (!hero || tier < 1 || tier > 5 || slot < 1 || slot > MsgHeroDivinityInfo::Slots) return;
    m_tier = tier;
    m_slot = slot;
    FormBase::Show(true);
}

void HeroDivinitySelFrame::_initUI() {
    Click("#Btn_1", [this] {
        if (!IsEffectPlaying()) RequestDivinityCast(m_hero->id, m_tier, m_slot);
    });
    Click("#Btn_2", &HeroDivinitySelFrame::_cast);
}

void HeroDivinitySelFrame::_initData() {
    // the answer may be lost
    Listen({ItemChanged, ResourceChanged, HeroAnswered, SessionResumed}, &HeroDivinitySelFrame::_refreshBtn);
    Listen(DivinityAnswered, &HeroDivinitySelFrame::_divinityOperate);
    _refresh();
}

// Returns an empty tier if the hero has no info, so callers can read slots and cast without a null
// check. The pending cast belongs to the tier, not to a single slot.
MsgHeroDivinityInfo::Tier HeroDivinitySelFrame::_held() const {
    const MsgHeroDivinityInfo* info = Player_Divinity::m_pThis->GetHeroDivinityInfo(m_hero->id);
    return info ? info->tiers[m_tier - 1] : MsgHeroDivinityInfo::Tier{};
}

void HeroDivinitySelFrame::_refresh() {
    if (!IsShow()) return;
    SetEffectPlaying(false);
    const MsgHeroDivinityInfo::Tier held = _held();
    _fillEffect("#A_1", held.slots[m_slot - 1]);
    _fillEffect("#A_2", held.cast);
    // Taking makes sense only while a cast effect is waiting.
    Enable("#Btn_1", held.cast.id);
    _refreshBtn();
}

void HeroDivinitySelFrame::_fillEffect(const char* path, MsgHeroDivinityInfo::Effect held) {
    const T_DivinityEffectInfo* effect = StaticDB::GetDivinityEffectInfo(held.id);
    auto* canvas = Get<D_Canvas>(path);
    canvas->Visible({{"P", effect}, {"T", effect}, {"N", effect}});
    canvas->Image("A",
                  effect ? FormatText("ui/res/Divinity/metal_%d.png", {effect->Rare}) : "ui/res/Divinity/metal.png");
    if (!effect) return;
    const Hero_Attr attribute{Player_Divinity::AttributeOf(effect->EffectID)};
    canvas->Get<D_PropertyCanvas>("P")->SetPropertyTip(attribute);
    canvas->TextId("T", Hero::GetAttrNameId(attribute, false));
    canvas->Text("N", "+%d%s", held.value, Player_Divinity::UnitOf(effect->EffectID));
}

// Also runs on changes of items and resources and when the session resumes, which sets the cast
// button again after _requestCast has turned off its touch. It may be called while the form is
// hidden, hence the IsShow test.
void HeroDivinitySelFrame::_refreshBtn() {
    constexpr float Gap = 3;
    const T_DivinityEffectDotInfo* tier = IsShow() ? StaticDB::GetDivinityEffectDotInfo(m_tier) : nullptr;
    if (!tier) return;
    const i64 held = GetResNumByRewardType(tier->Reinforce);
    Get<D_ResImage>("#Res")->SetResInfo(&tier->Reinforce);
    Get("#Res")->SetTouchEnable(true);
    HeldOf("#N_1", held, tier->Reinforce.amount);
    Text("#N_2", "/%d", tier->Reinforce.amount);
    D_Control *left = Get("#N_1"), *right = Get("#N_2");
    IsArial() ? PlaceAfter(right, left, Gap) : PlaceAfter(left, right, Gap);  // numbers run from the left everywhere
    Enable("#Btn_2", held >= tier->Reinforce.amount);
}

// ---- casting

void HeroDivinitySelFrame::_cast() {
    constexpr E_AlertSimpleType OverRare{12};
    constexpr int Question = 195725, Common = 2;
    if (IsEffectPlaying()) return;
    // A new cast would replace the pending effect, so a rare one needs the player's consent: Rare
    // 3 asks, Rare 2 or no pending effect casts at once.
    const T_DivinityEffectInfo* pending = StaticDB::GetDivinityEffectInfo(_held().cast.id);
    if (!pending || pending->Rare <= Common) return _requestCast();
    AlertSimpleFrame::m_pThis->WillUseIgnorCheckBox(OverRare, true);
    AlertSimpleFrame::m_pThis->Show(Phrase::Notice, Question, [this] { _requestCast(); });
}

void HeroDivinitySelFrame::_requestCast() {
    // Stops a second tap from sending another request before the answer; _refreshBtn sets the
    // button again.
    Get("#Btn_2")->SetTouchEnable(false);
    RequestDivinityCastPre(m_hero->id, m_tier);
}

void HeroDivinitySelFrame::_divinityOperate(MSG_RESP_DIVINITY_OPERATE* message) {
    constexpr int Cast = 781, Leaves = 780, Arrives = 782;
    // Compares the tier as well as the hero, since the pending effect shown here belongs to one
    // tier.
    if (!IsShow() || message->info.hero != m_hero->id || message->tier != m_tier) return;
    // An open question refers to the effect that was pending before this answer, so it must not
    // stay up.
    AlertSimpleFrame::m_pThis->Close(false);
    if (message->operation == DivinityOperation_Cast) {
        _playUIEffect(Cast, "#A_2");
        _glow("#A_2", [this] { _refresh(); });
    } else if (message->operation == DivinityOperation_Take) {
        _playUIEffect(Leaves, "#A_2");
        // Taking plays in two parts: the effect leaves #A_2, and half a second later it arrives at
        // #A_1 together with the new values.
        _glow("#A_1", [this] {
            _playUIEffect(Arrives, "#A_1");
            _refresh();
        });
    }
}

void HeroDivinitySelFrame::_glow(const char* path, std::function<void()> then) {
    constexpr float Seconds = 0.5f;
    SetEffectPlaying(true);
    D_Control* control = Get(path);
    // A callback still waiting on this control is dropped, so that just the latest one runs.
    control->stopAllActions();
    control->runAction(engine::act::sequence({engine::act::delay(Seconds), engine::act::call(std::move(then))}));
}
