/*
 * Explains a talent of nobility or a plain resource in a pop-up, and sells the talent if it is the
 * very next one. ShowNobilityTalent first hides the optional parts, then _showTalent turns on
 * either the price or the condition that bars it. _explain reads those visibilities to place the
 * description, so it has to come last. m_offered is set only along with the price, and _buy does
 * nothing without it.
 */
#include "Classes/UI/Profile/Nobility_TalentFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Resource.h"
#include "Classes/Logic/Player/NobilityTalents.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Net/NetCenter/ResourceHandler.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/Cells/ItemIn.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Frame.h"

void Nobility_TalentFrame::_initUI() {
    GetRoot()->SetEvtPriority(-3);  // gets touches before the screen below
    for (const char* way : {"#ShadeFrame", "#ButtonClose.Image"}) Click(way, [this] { Close(false); });
    Click("MainCanvas.OkBtn", &Nobility_TalentFrame::_buy);
}

void Nobility_TalentFrame::_setText() {
    TextId("CanvasCommon.TitleLabel", Phrase::Notice);
    TextId("MainCanvas.OkBtn.Label", Phrase::Activate);
}

void Nobility_TalentFrame::ShowNobilityTalent(int id, E_NobilityType nobility, bool tellsAlone) {
    const T_NobilityTalentAdd* talent = tellsAlone ? nullptr : StaticDB::GetNobilityTalentAdd(id, nobility);
    if (!talent && !tellsAlone) return;
    const PlayerResInfo* info = talent ? TalentInfo(talent->type) : StaticDB::GetPlayerResInfo(u16(id));
    // An id that leads to nothing returns before Show, so no empty pop-up appears.
    if (!info) return;
    Show();
    m_nobility = nobility;
    // Drops the offer of an earlier opening, so that _buy can't act on a talent no longer on the
    // screen.
    m_offered = nullptr;
    Visible({{"MainCanvas.TipCanvas", false}, {"MainCanvas.Items", false}, {"MainCanvas.OkBtn", false}});
    if (talent) _showTalent(*talent);
    _explain(talent, *info);
}

// The description stands beside what else is shown.
void Nobility_TalentFrame::_explain(const T_NobilityTalentAdd* talent, const PlayerResInfo& info) {
    const bool isBarred = Get("MainCanvas.TipCanvas")->isVisible(), isOffered = Get("MainCanvas.OkBtn")->isVisible();
    const std::pair<const char*, bool> places[] = {
        {"ContentLabel", !isBarred && !isOffered}, {"Label4Tip", isBarred}, {"Label4Activity", isOffered}};
    // All three places get the text, but just one is visible, because the tip and the button never
    // show together.
    for (const auto& [label, isUsed] : places) {
        ScrollText(FormatText("MainCanvas.%s", {label}), GetTextInfo(u32(info.Tip)));
        Visible(FormatText("MainCanvas.Scroll%s", {label}), isUsed);
    }
    Visible("MainCanvas.CanvasTalent", isOffered);
    // The button is visible only after _showPrice, so below this line talent is not null.
    if (!isOffered) return;
    Image("MainCanvas.CanvasTalent.Image", info.Icon);
    Text("MainCanvas.CanvasTalent.Label", TalentValue(talent->type, talent->value));
}

// The next talent can be bought; later talents tell their conditions.
void Nobility_TalentFrame::_showTalent(const T_NobilityTalentAdd& talent) {
    constexpr int InTurn = 36629, RankTooLow = 36599, OfWar = 39005;
    const int level = TalentLevel(m_nobility);
    // A talent already held shows neither price nor tip. At level 4 with the rank reached, talent
    // 5 gets its price and talent 7 the tip; if the rank is too low, talent 5 gets the tip too.
    if (level >= talent.level) return;
    const T_NobilityInfo* own = GetMainPlayer()->GetNobilibyInfo();
    const bool isRankTooLow = !own || own->index < talent.rank->index;
    if (!isRankTooLow && talent.level == level + 1) return _showPrice(talent);
    Visible("MainCanvas.TipCanvas");
    TextId("MainCanvas.TipCanvas.Tip", m_nobility != Nobility_Ordinary ? OfWar : isRankTooLow ? RankTooLow : InTurn);
}

void Nobility_TalentFrame::_showPrice(const T_NobilityTalentAdd& talent) {
    m_offered = &talent;
    Visible({{"MainCanvas.Items", true}, {"MainCanvas.OkBtn", true}});
    ForEach("MainCanvas.Items.Item_%d", 1, 3, [&](D_Canvas& cell, int n) {
        // Cells count from 1 and costs from 0; cells beyond the costs are hidden.
        const bool isThere = size_t(n) <= talent.cost.size();
        cell.setVisible(isThere);
        if (isThere) ItemIn(cell, true).SetTypeResInfoBig(talent.cost[size_t(n) - 1], true, 0, true);
    });
    CentreRow(Get<D_Canvas>("MainCanvas.Items"), 40);
    const bool isPaid = std::ranges::all_of(talent.cost, [](const auto& cost) { return IsPlayerTypeResEnough(&cost); });
    Grey("MainCanvas.OkBtn", !isPaid);
}

void Nobility_TalentFrame::_buy() {
    if (!m_offered) return;
    // Asked again at the click, as the player's stock may have changed since the price was drawn.
    // If something is short, SupplyTalents gets the costs and the pop-up stays open.
    const bool isPaid =
        std::ranges::all_of(m_offered->cost, [](const auto& cost) { return IsPlayerTypeResEnough(&cost); });
    if (!isPaid) return SupplyTalents(m_offered->cost, GetMainFrame());
    // The level is sent as one byte, so it must not exceed 255.
    RequestNobilityUpgrade(u8(m_offered->level), u8(m_nobility), 0);
    Close(false);
}
