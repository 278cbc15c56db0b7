/*
 * Shows one city of the alliance by its lot id and lets the player give stone towards its next
 * level. Showing a lot, switching to another one and news of the shown one all end in _refresh,
 * which reads the lot's current info and redraws title, progress bar, level details and amount.
 * The chosen amount lives in m_amount: the buttons go through _choose, while a drag sets it
 * directly and passes through _choose on release. _donate sends that amount for the shown lot.
 */
#include "Classes/UI/GuildWar/GVGCityLevelUpFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/GuildWar/GVGPlayer.h"
#include "Classes/Logic/GuildWar/Player_GVG.h"
#include "Classes/Logic/Tools/FormatText.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Text.h"
#include "Classes/Logic/scene/BattlePalacesBaseScene.h"
#include "Classes/UI/Common/AlertSimpleDescFrame.h"
#include "Classes/UI/Common/NormalHelpFrame.h"
#include "Classes/UI/GuildWar/CityPicture.h"
#include "Classes/UI/GuildWar/NamePlate.h"
#include "uitoolkit/D_Frame.h"
#include "uitoolkit/D_Progress.h"
#include "uitoolkit/D_ProgressEx.h"
#include "uitoolkit/Lacking.h"

// These three are macros because they are joined with neighbouring string literals at compile
// time, which the const char* names below can't be.
#define LEFT "MainCanvas.LeftCanvas."
#define RIGHT "MainCanvas.RightCanvas."
#define PRICE "LevelContentNeedLab"
constexpr const char *AreaLabel = "LevelContentMassifLab", *MadeLabel = "LevelContentResAddLab",
                     *StoredLabel = "LevelContentResMaxLab";
constexpr int TopLevel = 5, Least = 100;  // Least: stone is given in hundreds

static GVGPlayer* world() { return GetGVGPlayer(); }
static Player_GVG* war() { return Player_GVG::m_pThis; }
static int stone() { return world()->GetResNum(GVGRes_Stone); }
// Falls back to Least when the row is missing or holds no stone price, so the result is never zero
// and _showProgress can divide by it.
static int needOf(const BattlePalacesMapCity* city) {
    const int need = city ? ValueOf(city->LevelUpRes, GVGRes_Stone) : 0;
    return need > 0 ? need : Least;
}

// The id and the amount are set first because _refresh reads both. Show(true) is the base class's
// overload.
void GVGCityLevelUpFrame::Show(GVGLot& lot) {
    m_lot = lot.GetId();
    m_amount = Least;
    IsShow() ? _refresh() : Show(true);
}

void GVGCityLevelUpFrame::_initUI() {
    Click("MainCanvas.ButtonNext", [this] { _turn(1); });
    Click("MainCanvas.ButtonPre", [this] { _turn(-1); });
    const auto onQuietClick = [this](const char* path, auto act) { Click(path, act, Audio_None); };
    onQuietClick("#ButtonInfo", &GVGCityLevelUpFrame::_explain);
    onQuietClick(LEFT "AllCityBtn", [this] { _openCities(true); });
    onQuietClick("#ButtonSubClose", [this] { _openCities(false); });
    onQuietClick("CanvasShade", [this] { _openCities(false); });
    onQuietClick(RIGHT "ComfirmBtn", &GVGCityLevelUpFrame::_donate);
    onQuietClick(RIGHT "minusBtnImg", [this] {
        if (m_amount > Least) _choose(m_amount - Least);
    });
    onQuietClick(RIGHT "plusBtnImg", [this] { _choose(m_amount + Least); });
    onQuietClick(RIGHT "tomaxBtn", [this] { _choose(_most()); });
    // Touch down and move share a handler, so a tap moves the thumb at once; only the release runs
    // _choose.
    auto* slider = Get<D_Canvas>("#CanvasSlider");
    slider->SetTouchDownEventEx({this, &GVGCityLevelUpFrame::_slide});
    slider->SetTouchMoveEventEx({this, &GVGCityLevelUpFrame::_slide});
    slider->SetTouchUpEventEx({this, &GVGCityLevelUpFrame::_release});
    ForEach("#CanvasProgress.CanvasItems.CanvasItem%d", 0, TopLevel - 1,
            [this](D_Canvas& item, int n) { item.OnClick([this, n](D_Control*) { _showLevel(n + 1); }, Audio_None); });
    m_cities.OnClick(this, [](GVGCityLevelUpFrame* self, GVGLot* lot) { self->_switchTo(lot->GetId()); });
    m_cities.Bind(this, "AllCityTipCanvs.CanvasMain.AllCityListBox", &GVGCityLevelUpFrame::_fillCity);
}

// The list of cities lies over a window that is smaller than the screen. A change of language moves its shade back.
void GVGCityLevelUpFrame::_setText() {
    CoverWindow("CanvasShade");
    if (GetControl("CanvasShade.ShadeBg")) CoverWindow("CanvasShade.ShadeBg");
}

// Draws what is already known right after asking for the alliance's cities; ReflashAllCityInfo
// takes up the list when it comes.
void GVGCityLevelUpFrame::_initData() {
    m_cities.BindItemDatas({});  // the listed cities may belong to the player's last world
    world()->MyRequestGVGGuildLotInfo(GVGPlayer::Cities);
    _refresh();
}

// Looks the lot up again on each call, so no pointer is kept between events. It can be null:
// _showProgress and _refreshAmount don't test for that and rely on the check in _refresh.
GVGLot* GVGCityLevelUpFrame::_lot() const { return world()->GetLot(m_lot); }

// The message only serves to match the id. _refresh reads the values from the lot itself, so the
// lot must hold the news before this is called.
void GVGCityLevelUpFrame::ReflashCityInfo(const MsgGVGLotInfo& info) {
    if (IsShow() && i32(info.lot) == m_lot) _refresh();
}

// ---- the city

void GVGCityLevelUpFrame::_refresh() {
    constexpr int Cities = 133123, Capitals = 133300, Gates = 133301;
    const GVGLot* lot = _lot();
    if (!lot) return;
    // Closing the list first means that ReflashAllCityInfo below only updates the two arrow
    // buttons, because it stops at the hidden list.
    _openCities(false);
    const MsgGVGLotInfo info = lot->GetLotInfo();
    const bool isGate = lot->IsCityType(City_Gate, City_Gate2), isNational = lot->IsCityType(City_Kingdom, City_Gate2);
    // City_Gate2 is named in both tests above, so the gate title has to be chosen before the
    // national one.
    TextId("MainCanvas.LabelTitle", isGate ? Gates : isNational ? Capitals : Cities);
    Text(LEFT "BkgCanvs.CityLevelLab", "Lv.%d", info.level);
    Text(LEFT "BkgCanvs.CityNameLab", "%s-%s", war()->IsGVGThorns() ? lot->GetNationName() : lot->GetContinentName(),
         lot->GetCityName());
    FitNamePlate(*Get<D_Canvas>(LEFT "BkgCanvs"), "CityNameLab");
    Visible(LEFT "BkgCanvs.CityImg");
    ShowCity(*this, LEFT "BkgCanvs.CityImg", lot->GetCity());
    Visible(LEFT "AllCityBtn", !isNational);
    ReflashAllCityInfo();
    _showProgress(info);
    _showLevel(info.level);
    // Must stay after _showLevel, which turns the price on for levels above the first.
    Visible("#TipCanvs." PRICE, false);  // until the player asks for a level
    _refreshAmount();
}

// The bar is filled by a quarter for each level after the first.
void GVGCityLevelUpFrame::_showProgress(const MsgGVGLotInfo& info) {
    const int need = needOf(war()->GetDB(GVG_Present)->GetCityData(_lot()->GetCity().CityId, info.level));
    const float part = info.level < TopLevel ? std::min(float(info.stone) / float(need), 1.f) : 0.f;
    Get<D_ProgressEx>("#CanvasProgress.Progress")->SetPlanValue((float(info.level) - 1 + part) / float(TopLevel - 1));
    auto* items = Get<D_Canvas>("#CanvasProgress.CanvasItems");
    for (int level = 1; level < TopLevel; ++level) {
        const std::string label = "Label" + std::to_string(level);
        items->Visible(FormatText("CanvasItem%d.Image", {level}), info.level > level);
        items->Visible(label, info.level == level);
        items->Text(label, SimplifyNumber(info.stone) + "/" + SimplifyNumber(u32(need)));
    }
}

// Kinds 1 to 3 pick their text by index. An index past the city's buffs counts as kind 0, and that
// or an unknown kind hides the label.
static void showBuff(D_Paths& at, const char* label, const BattlePalacesMapCity& city, size_t index) {
    constexpr int Texts[] = {0, 133246, 133302, 133303};
    const int kind = index < city.CountryBuff.size() ? city.CountryBuff[index].type : 0;
    const bool isKnown = kind > 0 && kind < int(std::size(Texts));
    at.Visible(label, isKnown);
    if (isKnown) at.TextId(label, Texts[kind], city.CountryBuff[index].value);
}

// Shows the gains of a level, and the price that leads to it.
void GVGCityLevelUpFrame::_showLevel(int level) {
    constexpr int Needs = 133146, Troops = 133304, Area = 133126, Makes = 133124, Stores = 133125;
    const GVGLot* lot = _lot();
    StaticDB_GVG* tables = war()->GetDB(GVG_Present);
    const BattlePalacesMapCity* city = lot ? tables->GetCityData(lot->GetCity().CityId, level) : nullptr;
    if (!city) return;
    auto* tip = Get<D_Canvas>("#TipCanvs");
    tip->TextId("LabelLv", Phrase::ShortLevel, level);
    const BattlePalacesMapCity* before = level > 1 ? tables->GetCityData(city->CityId, level - 1) : nullptr;
    // Turns all three labels on again, since an earlier call for a gate or a city with fewer buffs
    // may have hidden some; the branches below then hide what they don't need.
    tip->Visible({{PRICE, before}, {AreaLabel, true}, {MadeLabel, true}, {StoredLabel, true}});
    if (before) tip->TextId(PRICE, Needs, needOf(before));
    if (lot->IsCityType(City_Gate, City_Gate2)) {
        tip->TextId(AreaLabel, Troops, city->DefNum);
        return tip->Visible({{MadeLabel, false}, {StoredLabel, false}});
    }
    if (lot->IsCityType(City_Kingdom, City_Duchy)) {
        for (const auto& [label, index] : {std::pair(AreaLabel, 0u), {MadeLabel, 1u}, {StoredLabel, 2u}})
            showBuff(*tip, label, *city, index);
        return;
    }
    tip->TextId(AreaLabel, Area, city->CityMax);
    tip->TextId(MadeLabel, Makes, ValueOf(city->ResType, GVGRes_Food));
    tip->TextId(StoredLabel, Stores, ValueOf(city->CityResMax, GVGRes_Food));
}

// ---- giving stone

// The highest amount of stone that the player can give; never more than the last level takes.
int GVGCityLevelUpFrame::_most() const {
    const MsgGVGLotInfo info = _lot()->GetLotInfo();
    if (info.level != TopLevel - 1) return stone();
    const int need = needOf(war()->GetDB(GVG_Present)->GetCityData(_lot()->GetCity().CityId, info.level));
    return std::min(stone(), need - int(info.stone));
}

// Caps the amount and redraws label, buttons and slider. With 250 held below the last step, plus
// at 200 asks for 300 and gets 250, so the amount needn't be a multiple of Least. With less than
// Least held, the limit becomes Least: the label shows 100 as lacking and the buttons are off.
void GVGCityLevelUpFrame::_choose(int amount) {
    if (!_lot()) return;
    // The lower bound of 1 keeps the division for the slider below from dividing by zero.
    const int most = std::max(stone() < Least ? Least : _most(), 1);
    const bool mayGive = stone() >= Least && _lot()->GetLotInfo().level < TopLevel;
    m_amount = std::min(amount, most);
    Text(RIGHT "haveNum", "%d", m_amount);
    ShowLacking(*this, RIGHT "haveNum", stone() < Least);
    Enable(RIGHT "minusBtnImg", mayGive && m_amount != Least);
    for (const char* button : {RIGHT "plusBtnImg", RIGHT "tomaxBtn"})
        Enable(button, mayGive && (m_amount == Least || m_amount < most));
    _showSlider(float(m_amount) / float(most), m_amount);
}

// Turns the touch into a share of the slider's width: 50 on a width of 200 gives 0.25. The clamp
// covers a finger dragged past either end.
static float partAt(int x, const D_Control& slider) {
    return std::clamp(slider.toNode({float(x), 0}).x / float(slider._width()), 0.f, 1.f);
}

// Rounds up to the next hundred and steps back if that exceeds the limit. With a limit of 250,
// half way is 125 and gives 200; the far end gives 300, then 200. The odd 50 is only reached
// through the buttons.
int GVGCityLevelUpFrame::_amountAt(float part) const {
    const int amount = (int(float(_most()) * part) + Least - 1) / Least * Least;
    return std::max(amount > _most() ? amount - Least : amount, Least);
}

// While dragging, the thumb follows the finger freely and the number moves in hundreds. _release
// then places the thumb where the chosen amount belongs.
void GVGCityLevelUpFrame::_slide(int, int x, int, D_Control* slider) {
    if (!_lot() || !stone()) return;
    const float part = partAt(x, *slider);
    m_amount = _amountAt(part);
    Text(RIGHT "haveNum", "%d", m_amount);
    _showSlider(part, m_amount);
}

void GVGCityLevelUpFrame::_release(int, int x, int, D_Control* slider) {
    if (_lot()) _choose(_amountAt(partAt(x, *slider)));
}

// The bar's maximum is the slider's width in pixels, so the same place serves bar and thumb. The
// thumb is centred on it by taking off half its width.
void GVGCityLevelUpFrame::_showSlider(float part, int amount) {
    auto* slider = Get<D_Canvas>("#CanvasSlider");
    D_Control* thumb = slider->Get("Image");
    const int place = int(part * float(slider->_width()));
    thumb->setPositionX(float(place - thumb->_width() / 2));
    const auto fill = [&](auto* bar) {
        bar->SetMaximum(slider->_width());
        bar->SetContentValue(place);
    };
    auto* plain = dynamic_cast<D_Progress*>(slider->GetControl("Progress"));  // some layouts have the other kind
    plain ? fill(plain) : fill(slider->Get<D_ProgressEx>("Progress"));
    if (slider->GetControl("LabelValue")) {
        slider->Text("LabelValue", "%d", amount);
        ShowLacking(*slider, "LabelValue", stone() < Least);
    }
    if (slider->GetControl("LabelMax")) slider->Text("LabelMax", "%d", stone());
}

// Keeps the player's choice if the stone still covers it, otherwise lowers it to full hundreds:
// 300 chosen with 250 held becomes 200. At the top level it falls back to Least.
void GVGCityLevelUpFrame::_refreshAmount() {
    constexpr int Held = 133128;
    const bool mayGive = _lot()->GetLotInfo().level < TopLevel;
    TextId(RIGHT "ResourceCanvas.ResourceNumLab", Held, stone());
    Enable(RIGHT "ComfirmBtn", mayGive);
    const int affordable = m_amount > stone() ? std::max(stone() / Least * Least, Least) : m_amount;
    _choose(mayGive ? affordable : Least);
}

// The confirm button depends on the level alone, so it can be pressed with too little stone; this
// test keeps such a request from being sent.
void GVGCityLevelUpFrame::_donate() {
    constexpr int TooLittle = 34330;
    if (!Refuse(stone() < Least || m_amount > stone(), TooLittle)) RequestGVGCityLevelUp(m_lot, m_amount);
}

void GVGCityLevelUpFrame::_explain() {
    constexpr int Gates = 133306, Capitals = 133305;
    const GVGLot* lot = _lot();
    if (!lot) return;
    if (!lot->IsCityType(City_Kingdom, City_Gate2))
        return NormalHelpFrame::m_pThis->Show(this, NormalHelp_GuildWarCity);
    AlertSimpleDescFrame::m_pThis->Show(Phrase::Help, lot->IsCityType(City_Gate, City_Gate2) ? Gates : Capitals);
}

// ---- the other cities

std::vector<GVGLot*> GVGCityLevelUpFrame::_cities() const {
    std::vector<GVGLot*> cities = world()->GetGuildLotInfoByType(GVGPlayer::Cities);
    std::erase_if(cities, [](const GVGLot* lot) { return lot->GetCityType() == City_Imperial; });
    return cities;
}

void GVGCityLevelUpFrame::ReflashAllCityInfo() {
    if (!IsShow()) return;
    std::vector<GVGLot*> cities = _cities();
    const auto own = std::ranges::find(cities, _lot());
    const bool canTurn = cities.size() > 1 && own != cities.end();
    Visible({{"MainCanvas.ButtonNext", canTurn}, {"MainCanvas.ButtonPre", canTurn}});
    if (!Get("AllCityTipCanvs")->isVisible()) return;
    const int place = own == cities.end() ? -1 : int(own - cities.begin());
    m_cities.BindItemDatas(cities);
    m_cities.HighlightItemCell(place);
}

// The panel has to be visible before ReflashAllCityInfo runs, or that would skip filling it. The
// known cities show at once while the request is under way.
void GVGCityLevelUpFrame::_openCities(bool open) {
    Visible({{"AllCityTipCanvs", open}, {"CanvasShade", open}});
    if (!open) return;
    world()->MyRequestGVGGuildLotInfo(GVGPlayer::Cities);
    ReflashAllCityInfo();
}

void GVGCityLevelUpFrame::_turn(int by) {
    const std::vector<GVGLot*> cities = _cities();
    const auto own = std::ranges::find(cities, _lot());
    if (own == cities.end()) return;
    const size_t count = cities.size(), place = size_t(own - cities.begin());
    // Adding the count first lets a step of -1 wrap: from place 0 of 3 cities, (0 + 3 - 1) % 3 is
    // 2, the last one.
    _switchTo(cities[(place + count + size_t(by)) % count]->GetId());
}

// Draws the new city from what is known, then asks for its current info; the redraw through
// ReflashCityInfo needs m_lot to be set already. The map moves only if a world scene exists.
void GVGCityLevelUpFrame::_switchTo(i32 lot) {
    if (lot == m_lot) return;
    _openCities(false);
    m_lot = lot;
    m_amount = Least;
    _refresh();
    RequestGVGLotInfo(lot, 0, war()->GetGVGType());
    if (auto* scene = world()->GetWorldScene()) scene->LocationFloorId(lot, true);
}

void GVGCityLevelUpFrame::_fillCity(D_Canvas& cell, GVGLot* lot) {
    ShowCity(cell, "CityImg", lot->GetCity());
    cell.Text("Label", "Lv %d (%d,%d)", lot->GetLotInfo().level, lot->GetXY().x, lot->GetXY().y);
    cell.Text("NameLabel", war()->IsGVGThorns() ? lot->GetNationName() : lot->GetContinentName());
    cell.Text("ContentNameLabel", lot->GetCityName());
}
