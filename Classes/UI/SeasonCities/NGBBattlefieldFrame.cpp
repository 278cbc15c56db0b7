/*
 * Shows both alliances' cities with their counts of buildings and each side's best player, and
 * lets the player enter a city. Opening the screen registers _take for the server's answer and
 * then asks for the field. Names, flags and the end of the day come from the season info in
 * _refresh, while everything about the state of the cities arrives in _take. Both walk over the
 * two sides and use the side as an index into the table of control paths.
 */
#include "Classes/UI/SeasonCities/NGBBattlefieldFrame.h"

#include "Classes/DBC/StaticDB_NGB.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/SeasonCities/Player_NGB.h"
#include "Classes/Logic/Tools/PlainText.h"
#include "Classes/UI/Common/Cells/D_AvatarCanvas.h"
#include "Classes/UI/Common/FrameManager.h"

constexpr int Cities = 4;
// Indexed by E_NGBSide, so the entries must stay in the order of NGB_Own and NGB_Other.
constexpr struct {
    const char *panel, *cities, *main, *other;  // main, other: pictures of the side's cities
} Sides[] = {{"#CanvasInfo.CanvasSelf", "#SelfCity", "ui/res/NGB/tower2_3.png", "ui/res/NGB/tower2_2.png"},
             {"#CanvasInfo.CanvasEnemy", "#EnemyCity", "ui/res/NGB/tower3_3.png", "ui/res/NGB/tower3_2.png"}};

// Cities count from 1, as in the layout: the player's own city 2 is "#SelfCity.City2". Arrays of
// cities need city - 1.
static D_Canvas* cityAt(D_Paths& screen, E_NGBSide side, int city) {
    return screen.Get<D_Canvas>(FormatText("%s.City%d", {Sides[side].cities, city}));
}

void NGBBattlefieldFrame::_initUI() {
    constexpr u16 Clouds = 552;
    Get("CanvasMain.ImgBg")->ResetEffectTags({Clouds});
    for (E_NGBSide side : {NGB_Own, NGB_Other})
        for (int city = 1; city <= Cities; ++city)
            cityAt(*this, side, city)->OnClick([side, city](D_Control*) {
                my<Player_NGB>()->EnterNGBCity(side, city);
            });
}

void NGBBattlefieldFrame::_setText() {
    const std::vector<i32>& names = StaticDB::GetNGBInfo().CityNameID;
    // If the table has fewer than four names, the remaining cities keep the text of the layout.
    for (E_NGBSide side : {NGB_Own, NGB_Other})
        for (int city = 1; city <= std::min(Cities, int(names.size())); ++city)
            cityAt(*this, side, city)->TextId("CityName", names[size_t(city) - 1]);
}

void NGBBattlefieldFrame::_initData() {
    if (!IsShow()) return;
    // Registered before the request goes out, so that the answer finds its listener.
    Listen(NGBFieldCame, &NGBBattlefieldFrame::_take);
    RequestNGBBattleField();
    StepManager::m_pThis->CheckGuideByFormShow(Guide_GuildBorder);
}

// When the day is over, the battlefield closes, with all screens above it.
void NGBBattlefieldFrame::_refresh() {
    const MSG_RESP_NGB_SEASON_INFO& info = my<Player_NGB>()->GetNGBInfo();
    // Returns before the base class refreshes, since the screen is being taken down.
    if (info.secondsLeft < 0) return void(FrameManager::m_pThis->PopFrame(this, true, true));
    NGBFrame::_refresh();
    for (E_NGBSide side : {NGB_Own, NGB_Other}) {
        auto* panel = Get<D_Canvas>(Sides[side].panel);
        panel->Text("LabelAName", std::string_view(PlainText(side == NGB_Own ? info.name() : info.opponentName())));
        panel->Image("ImgFlag", "icon/Corps/%d.png", info.banners[side]);
    }
}

void NGBBattlefieldFrame::_take(const MSG_RESP_NGB_ENTER_BATTLEFIELD* field) {
    constexpr int Marked = 553;
    for (E_NGBSide side : {NGB_Own, NGB_Other}) {
        auto* panel = Get<D_Canvas>(Sides[side].panel);
        const auto best = field->BestOf(side);
        panel->Text("LabelCount", "%d", field->counts[side]);
        panel->Get<D_AvatarCanvas>("MvpAvatar")->SetAvatar(best.head);
        panel->Text("LabelMVPName", std::string_view(PlainText(TextOf(best.name))));
        panel->Text("LabelMVPCount", "%d", i32(best.count));
        for (int city = 1; city <= Cities; ++city) {
            const auto state = field->cities[side][size_t(city) - 1];
            const auto* forts = StaticDB::GetNGBAMapInfo(city);
            D_Canvas* canvas = cityAt(*this, side, city);
            // An inactive city gets the same picture on both sides. Among active ones, city 1 is
            // the main city and has a picture of its own.
            canvas->Image("ImgBuilding", !state.isActive ? "ui/res/NGB/tower0.png"
                                         : city == 1     ? Sides[side].main
                                                         : Sides[side].other);
            // The empty list matters too: it takes off a mark that an earlier answer has set. Own
            // cities don't get one.
            canvas->Get("ImgBuilding")
                ->ResetEffectTags(side == NGB_Other && state.isMarked ? std::vector<u16>{Marked} : std::vector<u16>{});
            // A city without a table entry shows a total of 0.
            canvas->Text("CityCount", "%d/%d", state.standing, forts ? int(forts->size()) : 0);
        }
    }
}
