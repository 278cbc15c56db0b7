/*
 * Keeps the resource numbers of a screen in step with the main player. Money and crystal are
 * Counters, bound to the layout's controls by _take; changes reach them through
 * UpdatePlayerInfoData or UpdatePlayerData, and _update either lets the number run or sets it at
 * once. Credit, honour and diamonds are plain labels written by _amount, and further resources sit
 * in a list that ShowRes unfolds and UpdateResInfo fills. Layouts differ, so the panel may be
 * absent and the updates skip what was not found.
 */
#include "Classes/UI/Main/PlayerInfoFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/Tools/Tool_Text.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Logic/scene/SelfScene.h"
#include "Classes/UI/Main/MainUIResTipInfoPopFrame.h"
#include "Classes/UI/Shop/ShopFrame.h"
#include "engine/Action.h"
#include "platform/Track.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Image.h"
#include "uitoolkit/D_Label.h"

using namespace engine;

constexpr int MostOfOthers = 50'000'000;  // full bar of resources without a storage

// Cuts the picture to the filled part: 30 of 120 on a bar 200 wide leaves 50. A maximum of zero is
// treated as 1 to avoid dividing by zero, and an amount above the maximum gives a full bar.
static void ShowShare(D_Image* bar, int amount, int most) {
    if (!bar) return;
    const float share = std::clamp(float(amount) / std::max(most, 1), 0.f, 1.f);
    bar->SetImageRect({0, 0, share * bar->_width(), float(bar->_height())});
}

// The getters ask for the main player at each call, so a counter keeps no pointer to the player
// and no copy of the amount.
PlayerInfoFrame::PlayerInfoFrame(const std::string& layout, int traits)
    : BaseFrame2(layout, traits),
      m_money{[] { return GetMainPlayer()->GetMoney(); }, [] { return GetMainPlayer()->GetMaxMoney(); }},
      m_crystal{[] { return GetMainPlayer()->GetCrystal(); }, [] { return GetMainPlayer()->GetMaxCrystal(); }} {}

void PlayerInfoFrame::_beginUI() {
    BaseFrame2::_beginUI();
    m_panel = dynamic_cast<D_Canvas*>(GetControl("PlayerBaseInfo"));  // null in battles
    if (!m_panel) return;
    // Without AttrCanvs the counters stay unbound unless _takeCounters is called with other
    // canvases. Their null pointers are checked before use.
    if (m_panel->GetControl("AttrCanvs"))
        _takeCounters("PlayerBaseInfo.AttrCanvs.MoneyCanvs", "PlayerBaseInfo.AttrCanvs.CrystalCanvs");
    for (const auto& [icon, resource] : {std::pair("CashCanvs.Image", 3), std::pair("DiamondCanvs.Image", 142)}) {
        D_Control* control = m_panel->GetControl(icon);
        if (!control) continue;
        // The tag carries the resource's number to _IconClick, which knows only the icon that was
        // tapped.
        control->setTag(resource);
        m_panel->Click(icon, [this](D_Control* icon) { _IconClick(icon); });
    }
    // Registered without a sound, because _showResClick plays the click itself.
    if (m_panel->GetControl("AttrCanvs.ShowInfoBtnCanvs.Up"))
        m_panel->Click(
            "AttrCanvs.ShowInfoBtnCanvs.Up", [this] { _showResClick(); }, Audio_None);
    auto* list = dynamic_cast<D_Canvas*>(m_panel->GetControl("CanvasResInfo"));
    if (!list) return;
    list->setVisible(false);
    // The anchor is the point that stays in place while ShowRes scales the list, so it unfolds
    // from its edge and not from its middle.
    list->setAnchor({1, 1});
    for (const char* canvas : {"Honor", "Clip", "BlueCredit", "RedCredit", "VictoryBadge", "ActiveIntegral"})
        list->Click(std::string(canvas) + "Canvs.Image", [this](D_Control* icon) { _IconClick(icon); });
    m_panel->Click("AttrCanvs.ShowGoldBtnCanvs", [this] { _showGoldClick(); });
}

void PlayerInfoFrame::_takeCounters(const char* money, const char* crystal) {
    _take(*this, money, m_money, 1);
    _take(*this, crystal, m_crystal, 2);
}

void PlayerInfoFrame::_take(D_Paths& panel, const std::string& canvas, Counter& counter, int resource) {
    counter.label = panel.Get<D_Label>(canvas + ".Label");
    counter.bar = panel.Get<D_Image>(canvas + ".ProImg");
    counter.icon = panel.GetControl(canvas + ".Image");
    // The label and bar stay bound even without an icon; only the tag and the click are left out.
    if (!counter.icon) return;
    counter.icon->setTag(resource);
    panel.Click(canvas + ".Image", [this](D_Control* icon) { _IconClick(icon); });
}

void PlayerInfoFrame::_beginData() {
    BaseFrame2::_beginData();
    for (Counter* counter : {&m_money, &m_crystal}) counter->number.Stop();
}

// ---- changes

void PlayerInfoFrame::UpdatePlayerInfoData(E_UpdatePlayerType kind, bool animate) {
    const PlayerBase* player = GetMainPlayer();
    switch (kind) {
        case Update_Money:
            _update(m_money, animate);
            break;
        case Update_MaxMoney:
            // A new maximum redraws the bar alone. The label, its tag and a number that is running
            // stay as they are.
            ShowShare(m_money.bar, player->GetMoney(), player->GetMaxMoney());
            break;
        case Update_Crystal:
            _update(m_crystal, animate);
            break;
        case Update_MaxCrystal:
            ShowShare(m_crystal.bar, player->GetCrystal(), player->GetMaxCrystal());
            break;
        case Update_Credit:
            _amount("CashCanvs", player->GetCredit(), true);
            break;
        case Update_HonorPoint:
            _amount("HonorCanvs", player->GetHonorPoint(), false);
            break;
        case Update_Diamond:
            _amount("DiamondCanvs", player->GetDiamond(), true);
            break;
        default:
            break;
    }
    // Done for every kind of change, since both the amounts and the maxima of money and crystal
    // decide whether the button is shown.
    SetShowGoldVisible();
}

void PlayerInfoFrame::UpdatePlayerData() {
    // The tag tells which number is on the label, so only a difference asks for a run. With equal
    // numbers the counter is still redrawn at once, which brings the bar in line with a changed
    // maximum.
    for (Counter* counter : {&m_money, &m_crystal})
        if (counter->label) _update(*counter, counter->label->getTag() != counter->amount());
    _amount("CashCanvs", GetMainPlayer()->GetCredit(), false);
    SetShowGoldVisible();
}

void PlayerInfoFrame::_amount(const char* canvas, int amount, bool canBeUnknown) {
    auto* label = m_panel ? dynamic_cast<D_Label*>(m_panel->GetControl(std::string(canvas) + ".Label")) : nullptr;
    if (!label) return;
    constexpr int Unknown = 37055;
    // Where the caller allows it, a negative amount such as -1 shows the text for an unknown
    // value; otherwise it is formatted like any other number.
    label->SetText(canBeUnknown && amount < 0 ? GetTextInfo(Unknown) : FormatThousandsSeparator(amount));
}

void PlayerInfoFrame::SetShowGoldVisible() {
    D_Control* button = m_panel ? m_panel->GetControl("AttrCanvs.ShowGoldBtnCanvs") : nullptr;
    if (!button) return;
    // Strictly less than half: with a capacity of 1000, 499 is low and 500 is not. One low
    // resource is enough to show the button.
    const auto isLow = [](const Counter& counter) { return counter.amount() < counter.capacity() * 0.5; };
    button->setVisible(isLow(m_crystal) || isLow(m_money));
}

// ---- numbers that run

void PlayerInfoFrame::_show(Counter& counter, int amount) {
    if (!counter.label) return;
    counter.label->SetText(FormatThousandsSeparator(amount));
    // The next run starts from this tag and UpdatePlayerData compares with it, so text and tag
    // must change together.
    counter.label->setTag(amount);
    ShowShare(counter.bar, amount, counter.capacity());
}

void PlayerInfoFrame::_update(Counter& counter, bool animate) {
    D_Control* canvas = counter.label ? counter.label->GetCanvas() : nullptr;
    // The number runs only where the player can see it; on a hidden screen or canvas the final
    // amount is set directly.
    if (animate && IsShow() && canvas && canvas->IsVisibleEx()) return _run(counter);
    // A run still in progress would otherwise write its intermediate numbers over the amount set
    // below.
    counter.number.Stop();
    _show(counter, counter.amount());
}

void PlayerInfoFrame::_run(Counter& counter) {
    // The callbacks hold a reference to the counter and outlive this call, so it must be a member
    // of the frame, never a local copy. The target is a function, so the amount can be read afresh
    // during the run.
    counter.number.Run(counter.label->getTag(), {.target = [&] { return counter.amount(); },
                                                 .show = [&](int amount) { _show(counter, amount); },
                                                 .icon = counter.icon});
}

// ---- the list of further resources

void PlayerInfoFrame::ShowRes(bool show) {
    D_Control* list = m_panel ? m_panel->GetControl("CanvasResInfo") : nullptr;
    if (!IsShow() || !list || list->isVisible() == show) return;
    // An unfinished movement must not go on scaling the list beside the new one. The scale is then
    // set to the start of the new movement: 0 for unfolding, 1 for folding.
    list->stopAllActions();
    list->setVisible(true);
    list->setScaleY(show ? 0 : 1);
    m_panel->Image("AttrCanvs.ShowInfoBtnCanvs.Up",
                   show ? "ui/res/mainnew/kq_zjm_shang.png" : "ui/res/mainnew/kq_zjm_xia.png");
    if (!show) {
        // The list has to stay visible while it folds, so it is hidden by the callback at the end
        // of the sequence and not here.
        list->runAction(act::sequence({act::scaleTo(0.1f, 1, 0), act::call(this, &PlayerInfoFrame::ShowCallback)}));
        return;
    }
    list->runAction(act::scaleTo(0.15f, 1, 1));
    UpdateResInfo();
}

void PlayerInfoFrame::ShowCallback() { m_panel->Visible("CanvasResInfo", false); }

void PlayerInfoFrame::UpdateResInfo() {
    Player* player = my<Player>();
    // The last field tells whether the bar is used: 25,000,000 honour points fill half of it,
    // measured against MostOfOthers, while the bar of ClipCanvs stays empty whatever the amount.
    const std::tuple<const char*, i64, bool> rows[] = {
        {"HonorCanvs", player->GetHonorPoint(), true},          {"ClipCanvs", player->GetHeroClip(), false},
        {"BlueCreditCanvs", player->GetBlueEssence(), true},    {"RedCreditCanvs", player->GetRedEssence(), true},
        {"VictoryBadgeCanvs", player->GetVictoryBadge(), true}, {"ActiveIntegralCanvs", player->GetReputation(), true},
    };
    auto* list = m_panel ? dynamic_cast<D_Canvas*>(m_panel->GetControl("CanvasResInfo")) : nullptr;
    if (!list) return;
    for (const auto& [canvas, amount, hasBar] : rows) {
        list->Text(std::string(canvas) + ".Label", FormatThousandsSeparator(int(amount)));
        ShowShare(dynamic_cast<D_Image*>(list->GetControl(std::string(canvas) + ".ProImg")), hasBar ? int(amount) : 0,
                  MostOfOthers);
    }
}

// ---- clicks

void PlayerInfoFrame::_IconClick(D_Control* icon) {
    if (GameLogic::m_pThis->GetState() == State_HomeCity)
        GetSelfScene()->LetGo(true);
    else
        GetMainPlayer()->PickUpGameObject(nullptr, false);
    SetPopFrame(MainUIResTipInfoPopFrame::m_pThis);
    MainUIResTipInfoPopFrame::m_pThis->Show(icon->getTag());
    // 1 and 2 are the tags that _takeCounters gives to money and crystal; taps on other icons are
    // not reported.
    if (icon->getTag() == 1) NC::Notify(Track::TouchedMoney);
    if (icon->getTag() == 2) NC::Notify(Track::TouchedCrystal);
}

void PlayerInfoFrame::_showResClick() {
    PlayClickSound();
    // m_panel needs no check, as this handler is registered only on a control inside it.
    ShowRes(!m_panel->Get("CanvasResInfo")->isVisible());
    NC::Notify(Track::TouchedResourceList);
}

void PlayerInfoFrame::_showGoldClick() {
    ShopFrame::m_pThis->Show(Shop_Resources);
    NC::Notify(Track::TouchedMoreResources);
}
