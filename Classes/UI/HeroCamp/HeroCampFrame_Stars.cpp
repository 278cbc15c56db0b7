// The seven stars of a camp. Each has a price of its own; when all are lit, the camp rises to the next level.
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Camp.h"
#include "Classes/Logic/Hero/Player_HeroCamps.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Logic/scene/UIEffectPlayer.h"
#include "Classes/Net/NetCenter/ProtectorHandler.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/Cells/ItemIn.h"
#include "Classes/UI/HeroCamp/HeroCampFrame.h"
#include "Classes/UI/Payment/PayType.h"
#include "uitoolkit/D_Image.h"
#include "uitoolkit/D_UI.h"

constexpr const char *Page = "InfoCanvs.CampStarCanvs", *Top = "InfoCanvs.CampStarCanvs.TopCanvs",
                     *Sky = "InfoCanvs.CampStarCanvs.InfoCanvas.Canvas";
constexpr const char* ActivateButton = "InfoCanvs.CampStarCanvs.InfoCanvas.Btn";
constexpr int Stars = 7;

// Needs a chosen camp whose star record exists, as the pointer is dereferenced at once.
const CampStars& HeroCampFrame::_stars() const { return *my<Player_HeroCamps>()->GetCampStarInfo(_camp()); }
const T_CampStarLvlInfo* HeroCampFrame::_nextStars() const {
    // The stars being lit belong to the level above the current one: at star level 2 they are
    // described by row 3.
    return StaticDB::GetCampStarLvlInfo(_camp(), u8(_stars().level + 1));
}

const std::vector<TypeResInfoBig>* HeroCampFrame::_starCosts() const {
    const T_CampStarLvlInfo* next = m_pCurCamp ? _nextStars() : nullptr;
    // The order matters: m_star must be known not to be -1 before it is used as an index into lit.
    const bool canLight = next && m_star >= 0 && !_stars().lit[m_star] && _level() >= StaticDB::GetCampStarOpenLevel();
    // Points into the static table, so the caller doesn't own it.
    return canLight ? &next->attributes[m_star].cost : nullptr;
}

void HeroCampFrame::_updateCampStar() {
    constexpr int Title = 125724, Shines = 125794, NoneYet = 125796;
    // Effects from an earlier state would otherwise play on over the redrawn stars.
    _stopEffect();
    const int level = _stars().level;
    // Null if the table has no row for the current level; then the text is NoneYet and the title
    // carries no level.
    const T_CampStarLvlInfo* now = StaticDB::GetCampStarLvlInfo(_camp(), u8(level));
    ScrollText("InfoCanvs.CampStarCanvs.TopCanvs.Label",
               now ? FormatText(GetTextInfo(Shines), {level}) + GetTextInfo(now->RepressText) : GetTextInfo(NoneYet));
    const std::string levelText = now ? " " + FormatText(GetTextInfo(Phrase::ShortLevel), {level}) : "";
    Text("InfoCanvs.CampStarCanvs.InfoCanvas.Title", GetTextInfo(Title) + levelText);

    // Shows the bonuses of the level being worked on or, once there is no next one, those of the
    // level reached.
    const T_CampStarLvlInfo* shown = _nextStars() ? _nextStars() : now;
    Get<D_Canvas>(Sky)->ForEach("Item_%d", 1, Stars, [&](D_Canvas& star, int n) {
        // Without a next level every star counts as lit, whatever the flags say.
        const bool isLit = !_nextStars() || _stars().lit[n - 1];
        // Selects the first unlit star if none is selected: with the first two lit, Item_3 is
        // chosen and m_star becomes 2. _fillStarCosts below depends on this choice.
        if (!isLit && m_star < 0) m_star = n - 1;
        star.SetGray(!isLit);
        star.Visible("VCanvas", isLit);
        if (shown) star.Text("VCanvas.Label", "+%d", shown->attributes[n - 1].value);
    });
    _fillStarCosts();
}

void HeroCampFrame::_starSelClick(D_Control* star) {
    m_star = star ? star->getTag() : -1;
    _fillStarCosts();
}

void HeroCampFrame::_fillStarCosts() {
    constexpr int NeedsLevel = 125728, IsLit = 127045, AllShine = 125726;
    Get<D_Canvas>(Sky)->ForEach("Item_%d", 1, Stars, [this](D_Canvas& star, int n) {
        star.Visible("s", n - 1 == m_star);
        // An unlit star is grey as a whole, so its selection mark is given its colour back.
        star.Grey("s", false);
    });
    const std::vector<TypeResInfoBig>* costs = _starCosts();
    auto* cells = Get<D_Canvas>("#CostCanvs");
    cells->setVisible(_nextStars());
    cells->ForEach("Item_%d", 1, 4, [&](D_Canvas& cell, int n) {
        cell.setVisible(costs && n <= int(costs->size()));
        if (cell.isVisible()) ItemIn(cell, true).SetTypeResInfoBig(PayableCost((*costs)[n - 1]), true, 0, true);
    });
    // Comes after the cells are shown or hidden, since their number depends on the price.
    CentreRow(cells, 45);

    D_Canvas& around = *cells->GetCanvas();
    const int needed = StaticDB::GetCampStarOpenLevel();
    // The label explains why no price is shown. When there is one, the label is hidden, so the
    // text that the last branch still sets is not seen.
    around.Visible("Label", !costs);
    if (!_nextStars())
        around.TextId("Label", AllShine);
    else if (_level() < needed)
        around.TextId("Label", NeedsLevel, needed);
    else
        around.TextId("Label", IsLit);
    Get(ActivateButton)->SetTouchEnable(costs || !_nextStars());  // at the highest level a tap tells so
    // At the highest level the button looks grey although it still takes taps.
    _enableBtn(ActivateButton, costs ? getUpgradeCostStatus(*costs) : CampCost_Short);
}

// ---- lighting a star

void HeroCampFrame::_activateStar() {
    constexpr int TooLittle = 36598;
    // Tested first, because _starCosts also gives null at the highest level and the tap would then
    // go unanswered.
    if (!_nextStars()) return ShowMsg(Phrase::HighestLevel);
    const std::vector<TypeResInfoBig>* costs = _starCosts();
    if (costs && _canPay(*costs, PayAlert_LightCampStar, TooLittle)) DoReqStarActivate(0);
}

void HeroCampFrame::DoReqStarActivate(u8 paid) {
    // Sends the star that is selected at this moment, also when the call comes from the payment
    // callback.
    if (m_pCurCamp && m_star >= 0) RequestCampStarActivate(_camp(), u8(m_star), paid);
}

void HeroCampFrame::CampStarActivate(int camp, int star, bool levelUp) {
    constexpr int Kindled = 328;
    // An answer for another camp or another view needs no drawing; that view is filled anew when
    // it is opened.
    if (!IsShow() || m_curTab != CampTab_Stars || camp != _camp()) return;
    // Makes the refresh select the next star that is still dark.
    m_star = -1;
    // Must come before the effects are started, because _updateCampStar stops all of them.
    Refresh();
    if (levelUp) return _flyToStars();
    // The star counts from 0 and the items from 1, so star 2 plays its effect on Item_3.
    if (star >= 0) _playUIEffect(Kindled, FormatText("%s.Item_%d", {Sky, star + 1}));
}

// The stars fly up to the camp's star level, which then lights up.
void HeroCampFrame::_flyToStars() {
    constexpr int Flight = 172;
    for (int n = 1; n <= Stars; ++n) {
        const engine::Handler<void(int)> done{this, &HeroCampFrame::_playEnd};
        auto& star = *Get<D_Canvas>(FormatText("%s.Item_%d", {Sky, n}));
        // Only the first flight carries the handler, so _playEnd runs for one star and not for all
        // seven.
        const int flight = Get(Page)->PlayUIEffect(Flight, n - 1, &star, n == 1 ? done : engine::Handler<void(int)>(),
                                                   0, GetControl(Top));
        // Gives each flight the picture of the star it starts from.
        UIEffectPlayer::GetInstance()->AddTexture(flight, star.Get<D_Image>("Img")->GetImageName(),
                                                  0.18f * D_UI::m_pThis->GetFixedScale());
    }
}

void HeroCampFrame::_playEnd(int) {
    constexpr int Risen = 329;
    // The flight ends some time after it began, and by then the frame may be closed or show
    // another tab.
    if (IsShow() && m_curTab == CampTab_Stars) _playUIEffect(Risen, Top);
}

// Covers the places where effects are played: the flights on Page, the final one on Top, and the
// kindling on each single star.
void HeroCampFrame::_stopEffect() {
    constexpr int Silently = 1;
    _stopUIEffect(Page, Silently);
    _stopUIEffect(Top);
    for (int n = 1; n <= Stars; ++n) _stopUIEffect(FormatText("%s.Item_%d", {Sky, n}));
}
