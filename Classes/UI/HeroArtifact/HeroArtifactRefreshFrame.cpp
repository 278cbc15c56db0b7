/*
 * Draws new attributes for a hero's artifact against credit, shows them beside the present ones
 * and lets the player take them. RequestRefresh sends a draw; when RefreshArtifactCanvas shows the
 * result during a run, it sets a timer for _automaticRefrsh, which checks the goal and the credit
 * and sends the next one. m_isAutomatic is only the ticked box, while m_isRunning says that a run
 * is really under way. m_attribute and m_condition describe the result at which a run stops.
 */
#include "Classes/UI/HeroArtifact/HeroArtifactRefreshFrame.h"

#include <span>

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/Player_Artifact.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Net/NetCenter/ArtifactHandler.h"
#include "Classes/Net/SessionEvents.h"
#include "Classes/UI/Common/Cells/D_PropertyCanvas.h"
#include "Classes/UI/HeroArtifact/ArtifactSlot.h"
#include "Classes/UI/HeroArtifact/HeroArtifactSelConditionFrame.h"
#include "Classes/UI/HeroArtifact/HeroArtifactSelPropertyFrame.h"
#include "Classes/UI/HeroArtifact/HeroArtifactTipFrame.h"
#include "engine/Action.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/Lacking.h"

// Doesn't open for an unknown hero, a quality without an artifact type or a hero without an
// artifact. _initData relies on this when it reads m_hero and uses his type.
void HeroArtifactRefreshFrame::Show(int hero) {
    m_hero = GetMainPlayer()->GetHeroById(hero);
    const bool mayHaveOne = m_hero && ArtifactTypeOf(m_hero->info->Quality) != Artifact_None;
    if (mayHaveOne && m_hero->artifact) FormBase::Show(true);
}

const ArtifactData* HeroArtifactRefreshFrame::_artifact() const { return m_hero ? m_hero->artifact : nullptr; }

void HeroArtifactRefreshFrame::_initUI() {
    Click("#BtnReplace", [this] {
        constexpr int Taken = 417;
        // Stopped first, or the run's next draw could replace the attributes the player has just
        // decided to take.
        _stopRun();
        if (!_artifact()) return;
        RequestArtifactFormal(_artifact()->id);
        _playUIEffect(Taken, "#CurCanvas");
    });
    Click("#BtnRefresh", &HeroArtifactRefreshFrame::_btnRefreshTip);
    Click("#BtnStop", &HeroArtifactRefreshFrame::_stopRun);
    _bindCheckBoxClick(
        "#CheckBox",
        [this](D_Control*, bool on) {
            constexpr int ChooseFirst = 2508;
            // Ticking the box doesn't start a run; it ends a present one, and the next click on
            // the refresh button starts anew with the new setting.
            _stopRun();
            m_isAutomatic = on;
            if (on && !_hasChosen()) ShowMsg(ChooseFirst);
            _refresh();
        },
        false);
    for (const char* choose : {"#CanvasChoose.CanvasProperty", "#CanvasChoose.BtnProperty"})
        Click(choose, [this] {
            _stopRun();
            HeroArtifactSelPropertyFrame::m_pThis->Show(m_attribute);
        });
    Click("#CanvasChoose.BtnCondition", [this] {
        // A condition refers to the chosen attribute, so there is nothing to choose while that is
        // -1, which means none.
        if (m_attribute < 0) return;
        _stopRun();
        HeroArtifactSelConditionFrame::m_pThis->Show(m_condition);
    });
}

void HeroArtifactRefreshFrame::_initData() {
    Listen(CreditChanged, &HeroArtifactRefreshFrame::_showPrice);
    Listen(SessionResumed, &HeroArtifactRefreshFrame::_stopRun);  // the answer that continues it may be lost
    m_isAutomatic = false;
    m_attribute = -1;
    m_condition = ArtifactCondition_None;
    // Needed before RefreshArtifactCanvas, which looks up the drawn attributes, the pictures and
    // the price by this type.
    m_type = ArtifactTypeOf(m_hero->info->Quality);
    _setCheckBoxSelected("#CheckBox", false);
    CentreRow(Get("#CheckBox")->GetCanvas(), 0);
    _stopRun();
    RefreshArtifactCanvas(false);
    _refresh();
}

void HeroArtifactRefreshFrame::_closeClickEvt(D_Control*) {
    PlayClickSound();
    Close(false);
}

void HeroArtifactRefreshFrame::Close(bool animated) {
    if (GetRoot()) _stopRun();
    FormBase::Close(animated);
}

// ---- the present and the drawn attributes

void HeroArtifactRefreshFrame::RefreshArtifactCanvas(bool answered) {
    constexpr int Drawn = 723;
    constexpr float Pause = 0.6f;
    const ArtifactData* artifact = IsShow() ? _artifact() : nullptr;
    if (!artifact) return;
    const ArtifactPrefreshData* drawn =  // an artifact without attributes can't take new ones
        artifact->attributeCount ? GetMainPlayer()->GetArtifactPreRefreshData(m_type) : nullptr;
    _setArtifactData("#CurCanvas", artifact->GetAttributes());
    _setArtifactData("#NewCanvas", drawn ? drawn->GetAttributes() : std::span<const ArtifactAttrInfo>());
    Enable("#BtnReplace", drawn);
    if (answered) _playUIEffect(Drawn, "#NewCanvas.RefreshCanvas.ImgBg");
    _showPrice(GetMainPlayer()->GetCredit());
    D_Control* stop = Get("#BtnStop");
    // The timer hangs on the stop button, so clearing that button's actions cancels it. Without
    // this, two refreshes within the pause would leave two timers, and each would send a draw.
    stop->stopAllActions();
    if (m_isRunning)
        stop->runAction(
            engine::act::sequence({engine::act::delay(Pause), engine::act::call([this] { _automaticRefrsh(); })}));
}

void HeroArtifactRefreshFrame::_setArtifactData(const char* path, std::span<const ArtifactAttrInfo> attributes) {
    constexpr int Names[] = {2425, 2426};
    auto* canvas = Get<D_Canvas>(path);
    // m_type is the index here, so it must be 0 or 1.
    canvas->TextId("RightName", Names[m_type]);
    canvas->Image("RefreshCanvas.ImgBg", GetArtifactPicture(m_type));
    canvas->Visible({{"RefreshCanvas", !attributes.empty()}, {"BlankCanvs", attributes.empty()}});
    // With two attributes, slots 0 and 1 are filled and slot 2 is hidden. Drawn attributes are
    // shown with the stars of the hero's present artifact, as if he had already taken them.
    canvas->Get<D_Canvas>("RefreshCanvas")->ForEach("AttributeCanvs%d", 0, 2, [&](D_Canvas& slot, int n) {
        slot.setVisible(n < int(attributes.size()));
        if (slot.isVisible()) FillArtifactSlot(slot, *_artifact(), attributes[n]);
    });
}

void HeroArtifactRefreshFrame::_showPrice(int credit) {
    ShowPrice(*this, "#BtnRefresh.FreshPirce", StaticDB::GetArtifactRules(m_type).Gem, credit, {{255, 38, 38}});
}

// ---- drawing

void HeroArtifactRefreshFrame::_btnRefreshTip() {
    _stopRun();
    const ArtifactPrefreshData* drawn = GetMainPlayer()->GetArtifactPreRefreshData(m_type);
    const Player_Artifact* reminders = Player_Artifact::m_pThis;
    // Asks first if the player wants a reminder for each draw, or if a perfect result that he
    // hasn't taken would be replaced.
    if (reminders->m_remindRefresh || (drawn && drawn->HasPerfect() && reminders->m_remindPerfect))
        return HeroArtifactTipFrame::m_pThis->Show(m_hero, ArtifactTip_Confirm);
    RequestRefresh();
}

void HeroArtifactRefreshFrame::RequestRefresh() {
    // The box decides here whether this click brings a single draw or the first one of a run.
    m_isRunning = m_isAutomatic;
    Get("#BtnStop")->stopAllActions();  // a stopped run's next draw would be paid on top
    // The request counts the types from 1, m_type from 0.
    RequestArtifactPrefresh(m_type + 1);
    Visible({{"#BtnStop", m_isRunning}, {"#BtnRefresh", !m_isRunning}});
}

void HeroArtifactRefreshFrame::_stopRun() {
    // A timer that is already set keeps going, but _automaticRefrsh finds this flag off and sends
    // nothing.
    m_isRunning = false;
    Visible({{"#BtnStop", false}, {"#BtnRefresh", true}});
}

void HeroArtifactRefreshFrame::_automaticRefrsh() {
    // _checkStop comes last because it shows a message, which makes no sense for a closed window
    // or a run already stopped.
    if (IsShow() && m_isRunning && !_checkStop()) RequestArtifactPrefresh(m_type + 1);
}

bool HeroArtifactRefreshFrame::_checkStop() {
    constexpr int Reached = 2507;
    const bool canPay = GetMainPlayer()->GetCredit() >= StaticDB::GetArtifactRules(m_type).Gem;
    // The run ends when the goal is reached or the credit is below the price of one draw. If both
    // are true, the player is told about the credit.
    if (canPay && !_isReached()) return false;
    ShowMsg(canPay ? Reached : Phrase::TooLittleCredit);
    _stopRun();
    return true;
}

static int percentOf(std::span<const ArtifactAttrInfo> attributes, int attribute) {
    // An attribute can fill several slots, and their percentages add up: 40 and 35 give 75.
    int sum = 0;
    for (ArtifactAttrInfo one : attributes) sum += one.attribute == attribute ? one.percent : 0;
    return sum;
}

int HeroArtifactRefreshFrame::GetHeldPercent() const {
    const ArtifactData* artifact = _artifact();
    return artifact ? percentOf(artifact->GetAttributes(), m_attribute) : 0;
}

bool HeroArtifactRefreshFrame::_isReached() const {
    const ArtifactPrefreshData* drawn = GetMainPlayer()->GetArtifactPreRefreshData(m_type);
    if (!drawn) return false;
    const auto attributes = drawn->GetAttributes();
    // Better means more in total than the present artifact has: against 60, a draw of 30 + 35 = 65
    // stops the run, and one of exactly 60 doesn't.
    if (m_condition == ArtifactCondition_Better) return percentOf(attributes, m_attribute) > GetHeldPercent();
    const int count = int(std::ranges::count(attributes, m_attribute, &ArtifactAttrInfo::attribute));
    // Here only the number of slots with the attribute counts, not their percentages: two for
    // ArtifactCondition_Twice, otherwise three.
    return count >= (m_condition == ArtifactCondition_Twice ? 2 : 3);
}

// ---- conditions of automatic drawing

void HeroArtifactRefreshFrame::SelCallBack(int value, bool isAttribute) {
    if (isAttribute)
        m_attribute = value;
    else
        m_condition = ArtifactCondition(value);
    // The choice is stored even if the window is closed, though the next opening resets it in
    // _initData.
    if (IsShow()) _refresh();
}

void HeroArtifactRefreshFrame::_refresh() {
    constexpr int ChooseCondition = 2499;
    const bool hasAttribute = m_attribute >= 0;
    Visible({{"#CanvasChoose.BtnProperty", !hasAttribute},
             {"#CanvasChoose.PropertTip", !hasAttribute},
             {"#CanvasChoose.CanvasProperty", hasAttribute}});
    if (hasAttribute) {
        // m_attribute uses the artifact's own numbering, the same that _isReached compares; the
        // icon and the name need the hero's.
        const Hero_Attr attribute = Hero::ConvertToHeroAttr(u8(m_attribute));
        Get<D_PropertyCanvas>("#CanvasChoose.CanvasProperty.Property")->SetPropertyIcon(attribute);
        TextId("#CanvasChoose.CanvasProperty.Label", Hero::GetAttrNameId(attribute, false));
    }
    Enable("#CanvasChoose.BtnCondition", hasAttribute);
    // The value of a condition is at the same time the id of its text.
    TextId("#CanvasChoose.BtnCondition.LabelCondition",
           m_condition == ArtifactCondition_None ? ChooseCondition : m_condition);
    // The same rule as in RefreshArtifactCanvas: an artifact without attributes can't take new
    // ones. With the box ticked, the button also waits until the choice is made, as a run needs a
    // goal to stop at.
    const bool canTake = _artifact() && _artifact()->attributeCount;
    Enable("#BtnRefresh", canTake && (!m_isAutomatic || _hasChosen()));
}
