/*
 * Shows two rankings of the Holy Fire, one for members and one for alliances, on a single
 * RankingBoard. Choosing a tab binds the board to that ranking's list, adjusts the visible parts
 * and then requests its entries. The board hands each row to _fill, which adds the fires, banner
 * and name. The player's own row is shared by both rankings, so whatever one of them sets there,
 * the other has to set back.
 */
#include "Classes/UI/HolyFire/HolyFireRankFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/Logic/HolyFire/Player_HolyFire.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Tools/PlainText.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/Net/NetCenter/ConsortiaRecord.h"
#include "Classes/UI/Common/Cells/AllianceCells.h"
#include "Classes/UI/Common/WriteTexts.h"
#include "uitoolkit/D_Label.h"

#define MAIN "CanvasMain."

// Empty if the player is in no alliance.
static std::string ownAlliance() {
    const auto* alliance = GetMainPlayer()->GetConsortiaMySelf();
    return alliance ? PlainText(alliance->name()) : "";
}

void HolyFireRankFrame::_initUI() {
    WriteTexts(*this, {{MAIN "SelfInfoCanvs.TipLabel", 125653},
                       {MAIN "CanvasTab_1.Label", 133047},
                       {MAIN "CanvasTab_2.Label", 36000}});
    Get<D_Label>(MAIN "RankMssion.InfoLabel")->SetMultline(true);
    Click(MAIN "CanvasTab_1", [this] { _choose(false); });
    Click(MAIN "CanvasTab_2", [this] { _choose(true); });
    m_board.OnPage([this](const MSG_RESP_RANKINFO& page) {
        // The rest concerns an empty page of the members' ranking, in a layout that has no sign of
        // its own for this.
        if (page.entryCount || m_alliances || GetControl(MAIN "CanvasEmpty")) return;
        ShowMsg(Phrase::NotTakingPart);
        // If the very first page is empty, there is nothing to show: the screen goes back to the
        // alliances if they have been opened before, and closes otherwise. An empty later page
        // just brings the message.
        if (!page.pageIndex) m_hasAlliances ? _choose(true) : Close(false);
    });
}

void HolyFireRankFrame::_initData() {
    Listen(SecondPassed, &HolyFireRankFrame::_updateTime);
    // Needs to be reset here, because _choose can set this flag but never clears it.
    m_hasAlliances = false;
    _choose(false);
}

void HolyFireRankFrame::_closeClickEvt(D_Control*) {
    PlayClickSound();
    Close(false);
}

void HolyFireRankFrame::_choose(bool alliances) {
    constexpr int Members = 19, Alliances = 20;
    constexpr int Raised = 10;  // the name of the tab that isn't chosen stands higher
    m_alliances = alliances;
    m_hasAlliances |= alliances;
    // The board is bound anew on each change of tab, since the list and its options differ.
    // Controls that the layout doesn't have are passed as null.
    m_board.Bind(this,
                 {.list = alliances ? MAIN "RankList" : MAIN "PerRankList",
                  .pages = MAIN "PageCanvs",
                  .own = MAIN "SelfInfoCanvs",
                  .unranked = GetControl(MAIN "LabelNone") ? MAIN "LabelNone" : nullptr,
                  .loading = MAIN "LabelLoading",
                  .empty = GetControl(MAIN "CanvasEmpty") ? MAIN "CanvasEmpty" : nullptr,
                  .tellsTurning = true,
                  .hasOpenEnds = true,
                  .turnsFromShown = true,
                  .hasTail = !alliances,
                  .rank = "RankLabel",
                  .name = "UnionNameLabel"},
                 &HolyFireRankFrame::_fill);
    Visible({{MAIN "RankList", alliances},
             {MAIN "PerRankList", !alliances},
             {MAIN "PageCanvs", !alliances},
             {MAIN "SelfInfoCanvs.TipLabel", !alliances}});
    ForEach(MAIN "CanvasTab_%d", 1, 2, [=, this](D_Canvas& tab, int n) {
        // Tab 2 belongs to the alliances. With alliances false, n = 1 compares false with false
        // and is the chosen one.
        const bool isChosen = alliances == (n == 2);
        tab.Visible({{"ImgSelected", isChosen}, {"Img", !isChosen}});
        D_Control* name = tab.Get("Label");
        const int height = name->_height();
        name->setPositionY(isChosen ? GetFixedSize(height) : float(height) + GetFixedSize(Raised));
    });
    // Opened after the binding, so that the entries go to the list that was just made visible.
    m_board.Open(alliances ? Alliances : Members);
    // Called directly, so the countdown doesn't wait for the next second to appear or vanish.
    _updateTime();
}

void HolyFireRankFrame::_fill(D_Canvas& row, const Ranked& place) {
    constexpr int Fires = 14;  // the resource that a touch explains
    row.Text("FireNumLabel", "%lld", place.secondValue);
    row.Get("FireImg")->setTag(Fires);
    row.Click("FireImg", [this](D_Control* icon) { _IconClick(icon); });
    // The own row is recognised by its TipLabel.
    const bool isOwnRow = row.GetControl("TipLabel");
    if (isOwnRow) _placeFlames(row);
    if (m_alliances || isOwnRow) {
        // List rows of members are left alone, but the own row gets banner 0 and no effects there,
        // or it would keep those of the alliances' ranking.
        ShowBanner(row, "UnionImg", m_alliances ? place.banner : 0);
        row.Get("UnionImg")->ResetEffectTags(m_alliances && isOwnRow ? std::vector<u16>{22, 23} : std::vector<u16>{});
    }
    // A list row without a second name keeps the text it has; the own row falls back to the name
    // of the player's alliance.
    if (m_alliances && (isOwnRow || !place.secondName.empty()))
        row.Text("UnionNameLabel", place.secondName.empty() ? ownAlliance() : std::string(place.secondName));
    if (!m_alliances && isOwnRow) row.Text("UnionNameLabel", "");
}

// The own row serves both rankings; only alliances have a name there.
void HolyFireRankFrame::_placeFlames(D_Canvas& row) const {
    for (const auto& [part, x] :
         {std::pair("FireImg", m_alliances ? 640 : 300), {"FireNumLabel", m_alliances ? 700 : 360}}) {
        D_Control* control = row.Get(part);
        const float place = GetFixedSize(x);
        // With IsArial(), the distance counts from the right edge. Example without scaling: a
        // control 50 wide in a row of 1000, with a place of 640, goes to 1000 - 50 - 640 = 310.
        control->setPositionX(IsArial() ? float(row._width() - control->_width()) - place : place);
    }
}

// During the climbing stage, the alliances' ranking shows the time until it is final, a day after that stage.
void HolyFireRankFrame::_updateTime() {
    constexpr int EndsIn = 36263;
    constexpr i64 Day = 86'400;
    const bool isShown = m_alliances && Player_HolyFire::m_pThis->GetStage() == HolyFire_Climb;
    Visible(MAIN "RankMssion", isShown);
    // Example: with two hours left in the stage, 7,200 + 86,400 = 93,600 seconds are shown, which
    // is 26 hours.
    if (isShown)
        TextId(MAIN "RankMssion.InfoLabel", EndsIn,
               FormateTime(u32(Player_HolyFire::m_pThis->GetSecondsLeft() + Day), Time_Minutes, true));
}
