/*
 * The entry to the journey, where the player picks a road, sets out, goes on or gives up. The
 * state comes from Player_Journey; the form itself keeps only the chosen road. Each change of the
 * journey runs _refresh, which goes through _select to set the roads and the buttons that fit
 * them. Setting out passes through _giveUp first if a journey is still running, since the old one
 * has to end before the formation opens.
 */
#include "Classes/UI/Journey/EndlessJourneyMainFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_TDInstance.h"
#include "Classes/Logic/Journey/Player_Journey.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/Logic/Towers/TowerEvents.h"
#include "Classes/UI/Common/AlertSimpleFrame.h"
#include "Classes/UI/Journey/EndlessJourneyIllustrateFrame.h"
#include "Classes/UI/Journey/EndlessJourneyMagicFrame.h"
#include "Classes/UI/Journey/EndlessJourneyRankFrame.h"
#include "Classes/UI/Journey/EndlessJourneyRuneFrame.h"
#include "Classes/UI/Journey/EndlessJourneyTaskFrame.h"
#include "Classes/UI/Towers/StrengthOffer.h"
#include "Classes/UI/Towers/TowerDefenseMainFrame.h"
#include "Classes/UI/Towers/TowerDefenseTipFrame.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/Lacking.h"

// The roads are numbered from 1 in the layout; their instances follow each other from AllJourneys,
// so road 3 is AllJourneys + 2.
constexpr int Entrances = 3;

static Player_Journey* journey() { return my<Player_Journey>(); }
static const MSG_RESP_GCS_EL_INFO& info() { return journey()->GetInfo(); }

void EndlessJourneyMainFrame::_initUI() {
    ForEach("#CanvasEntrance.Entrance%d", 1, Entrances, [this](D_Canvas& road, int number) {
        const int entrance = T_TDInstace::AllJourneys + number - 1;
        road.OnClick([=, this](D_Control*) {
            if (entrance != m_entrance) _select(entrance);
        });
        road.Click("BtnTip", [=] { EndlessJourneyIllustrateFrame::m_pThis->Show(entrance); });
    });
    Click("#BtnBattle", &EndlessJourneyMainFrame::_setOut);
    // Starting afresh only ends the running journey; with an empty continuation the form stays
    // open.
    Click("#CanvasBtnList.BtnAfresh", [this] { _giveUp({}); });
    Click("#CanvasBtnList.BtnAgain", [] {
        // The formation is opened for the running road first, and the battle is continued in it.
        TowerDefenseMainFrame::m_pThis->OpenFormation(journey()->GetRunEntrance());
        TowerDefenseMainFrame::m_pThis->ContinueBattle();
    });
    Click("#BtnRune", [] { EndlessJourneyRuneFrame::m_pThis->Open(); });
    Click("#BtnMagic", [] { EndlessJourneyMagicFrame::m_pThis->Show(0); });
    Click("#BtnTask", [] { EndlessJourneyTaskFrame::m_pThis->Show(true); });
    Click("#BtnRank", [] { EndlessJourneyRankFrame::m_pThis->Show(true); });
    Click("#BtnHelp", [] { TowerDefenseTipFrame::m_pThis->Show(182085, 182086); });
    Click("#ItemCanvas.CanvasAdd", &EndlessJourneyMainFrame::_buyStrength);
}

void EndlessJourneyMainFrame::_initData() {
    Listen(SecondPassed, &EndlessJourneyMainFrame::_showTime);
    Listen(JourneyChanged, &EndlessJourneyMainFrame::_refresh);
    Listen(JourneyTasksChanged, &EndlessJourneyMainFrame::_showNews);
    // Forgets the choice of the last visit, so that _refresh can choose the running road.
    m_entrance = 0;
    _refresh();
    // The form shows what is known already; newer info comes in through JourneyChanged.
    RequestGCSELInfo();
}

void EndlessJourneyMainFrame::_refresh() {
    Visible("#LabelTip", info().closed);
    Enable("#ItemCanvas.CanvasAdd", !info().closed);
    Text("#ItemCanvas.LabelNum", "%d", info().strength);
    Text("#BtnBattle.LabelNum", "x1");
    ShowLacking(*this, "#BtnBattle.LabelNum", !info().strength);
    // A road that the player has chosen survives a refresh. With none chosen, the running one is
    // taken, or still none if no journey runs. While the journey is closed the choice is left
    // alone.
    _select(m_entrance || info().closed ? m_entrance : journey()->GetRunEntrance());
    _showTime();
    _showNews();
}

// While the player is on a road, the other roads are grey; he can still look at them.
void EndlessJourneyMainFrame::_select(int entrance) {
    constexpr u16 Chosen = 692;
    const bool isOpen = !info().closed;
    const int run = journey()->GetRunEntrance();
    m_entrance = entrance;
    ForEach("#CanvasEntrance.Entrance%d", 1, Entrances, [&](D_Canvas& road, int number) {
        const int own = T_TDInstace::AllJourneys + number - 1;
        // With road 2 running, 1 and 3 turn grey; with none running, all keep their colour. While
        // closed, all are grey and take no touches.
        road.SetGray(!isOpen || (run && own != run));
        road.SetTouchEnable(isOpen);
        // Comes after the greying of the whole road, so that its explanation does not look
        // disabled.
        road.Grey("BtnTip", false);
        road.Visible("CanvasIntegral", isOpen && own == run);
        road.Text("CanvasIntegral.Label", "%d", info().runIntegral);
        road.ResetEffectTags(isOpen && own == entrance ? std::vector{Chosen} : std::vector<u16>());
    });
    // While the journey is open exactly one of the three shows: the buttons for going on if the
    // chosen road is the running one, the battle button for another road, the hint if none is
    // chosen. While it is closed all three are hidden.
    Visible({{"#CanvasBtnList", isOpen && entrance && entrance == run},
             {"#BtnBattle", isOpen && entrance && entrance != run},
             {"#LabelNull", isOpen && !entrance}});
}

void EndlessJourneyMainFrame::_showTime() {
    constexpr int ClosesIn = 182097, OpensIn = 182098;
    // The same end of phase counts down to the closing or to the opening, so only the label
    // changes.
    TextId("#CanvasTime.Label", info().closed ? OpensIn : ClosesIn);
    Text("#CanvasTime.LabelTime", FormatTimeWith2Unit(u32(TimeLeft(journey()->GetPhaseEnd())), false));
}

void EndlessJourneyMainFrame::_showNews() { _refreshRedTip("#BtnTask", journey()->GetGCSTaskRedNum() > 0); }

// ---- journeys

void EndlessJourneyMainFrame::_setOut() {
    // Without strength no journey begins, and this is settled before the player is asked to give
    // up a running one.
    if (Refuse(!info().strength, Phrase::NoAttempts)) return;
    const auto open = [this] {
        // Copied before the form closes, so that the formation does not depend on what closing
        // does to the fields.
        const int entrance = m_entrance;
        Close(false);
        TowerDefenseMainFrame::m_pThis->OpenFormation(entrance);
    };
    // If a journey runs, open is handed on and runs only after the answer; the form stays open
    // until then.
    journey()->GetRunEntrance() ? _giveUp(open) : open();
}

void EndlessJourneyMainFrame::_giveUp(std::function<void()> then) {
    constexpr int AnotherRuns = 182126;
    AlertSimpleFrame::m_pThis->Show(Phrase::Notice, AnotherRuns, [then = std::move(then)] {
        // A line-up without heroes for the running instance is the request that gives the journey
        // up.
        MSG_REQUEST_GCS_LINE_UP nobody{};
        // The running road is read when the alert answers, not when it opens.
        nobody.instance = u32(journey()->GetRunEntrance());
        RequestTDHeroFormation(nobody);
        // The continuation comes after the request, so the old journey is given up before the next
        // formation opens.
        if (then) then();
    });
}

void EndlessJourneyMainFrame::_buyStrength() {
    enum { ForCredit = 2, ForDiamonds = 3 };
    constexpr int CreditQuestion = 182099, DiamondQuestion = 182100, Placement = 17, OfJourney = 1;
    const bool isCredit = info().strengthPriceKind;
    const auto& prices = StaticDB::GetTDSettings().Price;
    if (prices.empty()) return;
    // The last entry of the price table applies; its column 0 is the price in credit, column 1 the
    // one in diamonds.
    OfferStrength({.question = GetTextInfo(isCredit ? CreditQuestion : DiamondQuestion),
                   .price = prices.back()[isCredit ? 0 : 1],
                   .isInDiamonds = !isCredit,
                   .placement = Placement,
                   .kind = isCredit ? ForCredit : ForDiamonds,
                   .flag = OfJourney});
}
