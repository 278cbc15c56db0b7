/*
 * Shows three cards that tell which classes of city can be attacked and how long the others stay
 * protected. _initData writes the picture and texts of the cards from the Cards table, then
 * RefreshTimeAndState sets what changes with time. That method may be called again on its own
 * while the frame is open. The war of nations takes its own city types and texts from the same
 * table.
 */
#include "Classes/UI/GuildWar/GVGCityProcessFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/GuildWar/GVGPlayer.h"
#include "Classes/Logic/GuildWar/Player_GVG.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/UI/Common/AlertSimpleDescFrame.h"
#include "Classes/UI/Common/NormalHelpFrame.h"
#include "Classes/UI/GuildWar/CityPicture.h"
#include "uitoolkit/D_Canvas.h"

#define CARDS "MainCanvas.CanvasItems"

static bool isNations() { return Player_GVG::m_pThis->IsGVGThorns(); }

struct Card {
    const char* canvas;
    E_CityType city, cityOfNations;
    int heading, name, nameOfNations, attack, attackOfNations;
};
// The order counts: RefreshTimeAndState takes times[i] for Cards[i], and that array has three
// entries.
constexpr Card Cards[] = {
    {CARDS ".CityCanvs", City_Town, City_Duchy, 133163, 133166, 133271, 133169, 133273},
    {CARDS ".TownCanvs", City_Capital, City_Gate, 133164, 133167, 133272, 133174, 133274},
    {CARDS ".ImperialCanvs", City_Imperial, City_Imperial, 133165, 133168, 133168, 133180, 133180},
};

void GVGCityProcessFrame::_initUI() {
    constexpr int OfNations = 133270;
    Click("#ButtonInfo", [this] {
        isNations() ? AlertSimpleDescFrame::m_pThis->Show(Phrase::Help, OfNations)
                    : NormalHelpFrame::m_pThis->Show(this, NormalHelp_GuildWarProcess);
    });
}

void GVGCityProcessFrame::_initData() {
    for (const Card& card : Cards) {
        auto* canvas = Get<D_Canvas>(card.canvas);
        const int type = isNations() ? card.cityOfNations : card.city;
        const auto& cities = Player_GVG::m_pThis->GetDB(GVG_Present)->GetCities();
        // The first city of the wanted type stands for its whole class. If there is none, the card
        // keeps its picture.
        const auto city = std::ranges::find_if(cities, [=](const auto& each) { return each.second.CityType == type; });
        if (city != cities.end()) ShowCity(*canvas, "CityImg", city->second);
        canvas->TextId("ProcessLabel", card.heading);
        canvas->TextId("NameLabel", isNations() ? card.nameOfNations : card.name);
        canvas->TextId("AttackLabel", isNations() ? card.attackOfNations : card.attack);
    }
    RefreshTimeAndState();
}

void GVGCityProcessFrame::RefreshTimeAndState() {
    if (!IsShow()) return;
    const GVGPlayer* world = GetGVGPlayer();
    // In the war of nations just the second card, the gate, has a time.
    const std::array<float, 3> times =
        isNations() ? std::array{0.f, world->GetSurplusGateTime(), 0.f} : world->GetProtection();
    for (size_t i = 0; i < std::size(Cards); ++i) {
        auto* canvas = Get<D_Canvas>(Cards[i].canvas);
        // Rounded up, so a remainder of 0.2 gives 1 and the card stays protected until nothing is
        // left.
        const int left = int(std::ceil(times[i]));
        // The war of nations hides the third card, so the row is placed after this loop.
        canvas->setVisible(i < 2 || !isNations());
        canvas->Grey("CityImg", left > 0);
        if (D_Control* frame = canvas->GetControl("FrameBkgCanvs")) frame->SetGray(left > 0);
        if (D_Control* clock = canvas->GetControl("TimeImg")) clock->setVisible(left > 0);
        canvas->Visible(
            {{"AttackImg", left < 1}, {"AttackLabel", left < 1}, {"DefenseImg", left > 0}, {"DefenseLabel", left > 0}});
        if (left > 0) canvas->Text("DefenseLabel", FormateTimeTrim(left, 2));
    }
    PlaceRow(Get<D_Canvas>(CARDS), isNations() ? Gaps_Around : Gaps_Between);
}
