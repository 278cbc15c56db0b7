/*
 * Lets the player choose one of four resources and an amount of it, and sends both to the server.
 * A refresh or a change of kind runs _measure, which derives the bounds of the amount, and then
 * _showAmount, which draws it. The step buttons move m_amount only between these bounds, so
 * _measure has to run before _change.
 */
#include "Classes/UI/WorldBoss/WorldBossActivityDonateFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_WorldBoss.h"
#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "uitoolkit/D_Canvas.h"

constexpr const char *Minus = "InfoCanvas.PushCanvas.minusBtn", *Plus = "InfoCanvas.PushCanvas.plusBtn",
                     *Give = "#BtnDonate";
constexpr int FirstPace = 5, LastPace = 200, Kinds = 4;

struct Resource {
    const char* icon;
    i64 (*held)(PlayerBase& player);
};
// The index is m_kind - 1, which also picks the entry of donatedRes, so the order must stay. The
// icon numbers do not follow it: kind 3 shows type_4.
constexpr Resource Resources[] = {{"type_1", [](PlayerBase& player) -> i64 { return player.GetMoney(); }},
                                  {"type_2", [](PlayerBase& player) -> i64 { return player.GetCrystal(); }},
                                  {"type_4", [](PlayerBase& player) -> i64 { return player.GetHeroClip(); }},
                                  {"type_3", [](PlayerBase& player) -> i64 { return player.GetHonorPoint(); }}};

void WorldBossActivityDonateFrame::_initUI() {
    for (const auto& [arrow, direction] : {std::pair("BtnLeft", -1), std::pair("BtnRight", 1)})
        Click(
            std::string("InfoCanvas.SelectCanvas.") + arrow, [this, d = direction] { _select(d); }, Audio_None);
    for (const auto& [path, direction] : {std::pair(Minus, -1), std::pair(Plus, 1)}) {
        Click(path, [this, d = direction] { _change(d); });
        // _hold receives only the button, so the tag tells it the direction: -1 or 1.
        Get(path)->setTag(direction);
        Get(path)->AppendEvent(Evt_Down, {this, &WorldBossActivityDonateFrame::_press});
        Get(path)->AppendEvent(Evt_Keep, {this, &WorldBossActivityDonateFrame::_hold});
    }
    Click(Give, &WorldBossActivityDonateFrame::_donate);
}

void WorldBossActivityDonateFrame::_beginData() {
    // Reset before the base call, whose Refresh leads to _fill; there the 0 is raised to one step
    // if the player can give.
    m_amount = 0;
    WorldBossActivityFrame::_beginData();
}

void WorldBossActivityDonateFrame::_fill() {
    const Resource& resource = Resources[m_kind - 1];
    _measure();
    Image("InfoCanvas.SelectCanvas.ImgRes", "ui/res/giftbag/%s.png", resource.icon);
    Text("InfoCanvas.SelectCanvas.NumLabel", WorldBossMgr::FormatThousandsSeparator(m_held));
    _showAmount();
}

void WorldBossActivityDonateFrame::_select(int direction) {
    // Adding Kinds keeps the remainder from being negative: left of kind 1 is (0 - 1 + 4) % 4 + 1
    // = 4, and right of kind 4 is kind 1 again.
    m_kind = u8((m_kind - 1 + direction + Kinds) % Kinds + 1);
    m_amount = 0;
    _fill();
}

// The player gives whole steps of what he has, or all that the boss still takes, but never less than one step.
void WorldBossActivityDonateFrame::_measure() {
    const auto& [step, limit, rate] = StaticDB::GetWorldBossDonateRes(m_kind);
    m_held = int(std::min<i64>(Resources[m_kind - 1].held(*GetMainPlayer()), INT32_MAX));
    m_room = limit - int(event()->GetSelf().donatedRes[m_kind - 1]);
    const bool canGive = step > 0 && m_room > 0 && m_held >= step;
    m_least = canGive ? step : 0;
    // With a step of 100 and 950 held, room for 730 gives min(730, 900) = 730, and room for 60 is
    // lifted to 100. If nothing can be given, both bounds are 0 and the clamp makes the amount 0
    // too.
    m_most = canGive ? std::max(std::min(m_room, m_held / step * step), m_least) : 0;
    m_amount = std::clamp(m_amount, m_least, m_most);
}

void WorldBossActivityDonateFrame::_change(int steps) {
    // Computed in 64 bits, since a pace of 200 times a large step may not fit an int before the
    // clamp.
    const i64 wanted = i64{m_amount} + i64{steps} * StaticDB::GetWorldBossDonateRes(m_kind).step;
    m_amount = int(std::clamp<i64>(wanted, m_least, m_most));
    _showAmount();
}

void WorldBossActivityDonateFrame::_press(D_Control*) { m_pace = FirstPace; }

void WorldBossActivityDonateFrame::_hold(D_Control* button) {
    if (!button->IsTouchEnable()) return;
    PlayClickSound();
    _change(button->getTag() * m_pace);
    // The pace grows by the factor FirstPace with each hold event: 5, 25, 125, then 200, because
    // 625 is cut to LastPace.
    m_pace = std::clamp(m_pace * FirstPace, FirstPace, LastPace);
}

void WorldBossActivityDonateFrame::_showAmount() {
    const auto& [step, limit, rate] = StaticDB::GetWorldBossDonateRes(m_kind);
    Text("InfoCanvas.DonateCanvas.LeftResLabel", WorldBossMgr::FormatThousandsSeparator(m_room));
    Price("InfoCanvas.PushCanvas.haveNum", std::max(m_amount, step), m_amount);
    Text("InfoCanvas.GetCanvas.ScoreLabel", "%d", int(float(m_amount) * rate));
    Text("InfoCanvas.TotleCanvas.TotleScore", "%u", event()->GetSelf().donateScore);
    for (const char* row : {"InfoCanvas.DonateCanvas", "InfoCanvas.GetCanvas"}) CentreRow(Get<D_Canvas>(row), 0);
    Enable(Minus, m_least < m_amount);
    Enable(Plus, m_amount < m_most);
    // A grey button still takes taps while there is an amount, so that _donate can tell why it
    // refuses.
    Get(Give)->SetTouchEnable(m_amount > 0);
    Grey(Give, !m_amount || !event()->IsOpen() || event()->IsBeaten(WB_Donate));
}

void WorldBossActivityDonateFrame::_donate() {
    constexpr int Beaten = 110082;
    if (Refuse(!event()->IsOpen(), Phrase::NothingGoesOn) || Refuse(event()->IsBeaten(WB_Donate), Beaten) || !m_amount)
        return;
    RequestDonateres(m_kind, u32(m_amount));
    Enable(Give, false);  // until the server answers
}
