/*
 * Reveals the heroes of a draw and then offers the next one. RespRecruitHero puts the recruits
 * into m_places, and _playRecruitLogic times the lanterns. SpecialPlayAdvancedHeroes then works
 * through the newcomers, and _playRecruitHero uncovers the cells one by one until _endReveal shows
 * the panel for the pool. _skip reaches the same end at once. Every delayed step runs on one clock
 * node and m_revealing guards the steps, so _clear or _skip can break off the reveal at nearly any
 * moment.
 */
#include "Classes/UI/HeroRecruit/HeroRecruitExhibitFrame.h"

#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_HeroHonor.h"
#include "Classes/Logic/Bag/BagEvents.h"
#include "Classes/Logic/Game/AudioManager.h"
#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/Logic/Hero/Player_HeroRecruit.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Task/Player_GiftTask.h"
#include "Classes/Logic/Tools/Tool_Effect.h"
#include "Classes/Logic/scene/UIEffectPlayer.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/RevealLights.h"
#include "Classes/UI/HeroRecruit/HeroRecruitHall.h"
#include "Classes/UI/HeroRecruit/HeroRecruitHeroShowFrame.h"
#include "engine/Action.h"
#include "localdata/UserSettings.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_ListBox.h"

namespace act = engine::act;
using engine::Point;

constexpr const char *Stage = "CanvasBase.CanvasMain", *Clock = "CanvasBase", *Line = "CanvasBase.CanvasMain.ImageLine";
constexpr int Rows = 2, PerRow = 5, MostInRows = Rows * PerRow, MostAlone = 3;

constexpr u16 FirstGlow = 666, AllStandThere = 1070;

static void play(u16 sound) { AudioManager::m_pThis->PlayEffect(sound); }

// ---- the screen

void HeroRecruitExhibitFrame::_initUI() {
    Click("CloseBtn", [this] { Close(false); });
    Click("CanvasBase.BtnSkip", &HeroRecruitExhibitFrame::_skip);
    Click("CanvasBase.TwoCanvas.Btn0", [this] { _recruitEvt(1); });
    Click("CanvasBase.TwoCanvas.Btn1", [this] { _recruitEvt(10); });
    // The limited pool has a single button, which repeats the size of the last draw.
    Click("CanvasBase.TenCanvas.Btn", [this] { _recruitEvt(m_isTen ? 10 : 1); });
    Click("CanvasBase.OneCanvas.Btn", [this] { _recruitEvt(1); });
    Click("CanvasBase.ThreeCanvas.Btn0", &HeroRecruitExhibitFrame::_drawInfinite);
    Click("CanvasBase.ThreeCanvas.Btn1", &HeroRecruitExhibitFrame::_takeInfinite);
    Click("CanvasBase.ThreeCanvas.Btn2", &HeroRecruitExhibitFrame::_saveInfinite);
    Click("CanvasBase.BtnRom", &HeroRecruitExhibitFrame::_showSaved);
    Click("TopNodes.Resources1.ImageAdd", [this] {
        constexpr int Starlight = 1;
        m_pool == Recruit_Credit ? my<Player_GiftTask>()->DoRequestGiftTaskInfo(Starlight)
                                 : HeroDraws::BuyMore(m_pool, this);
    });
    HeroRecruitHall::BindSkipCheck(*this);
    HideLeftovers({"LabelTip", "CanvasBase.LabelTip"});  // the panel for honour has its own
    auto* rows = Get<D_ListBox>("#HeroList");
    rows->GetTableView()->setClipping(false);  // the lanterns hang above their places
    rows->SetScrollEnabled(false);
    // The rows must exist before _cellInRows can look up their cells.
    for (int row = 0; row < Rows; ++row) rows->Append();
    // Only the keys are made here; _setText fills in the positions, which _clear later restores.
    for (int i = 0; i < MostInRows; ++i) m_cells[&_cellInRows(i)];
    for (int i = 0; i < MostAlone; ++i) m_cells[&_cellAlone(i)];
    for (const auto& [cell, place] : m_cells) cell->HideLeftovers({"HeroCanvas"});
}

// A change of language may have changed the sides.
void HeroRecruitExhibitFrame::_setText() {
    for (auto& [cell, place] : m_cells) place = cell->getPosition();
}

// Counts through both rows: place 7 is in row 7 / 5 = 1, cell 7 % 5 + 1 = 3.
D_Canvas& HeroRecruitExhibitFrame::_cellInRows(int place) {
    D_Canvas* row = Get<D_ListBox>("#HeroList")->Data(place / PerRow);
    return *row->Get<D_Canvas>(FormatText("CanvasCell%d", {place % PerRow + 1}));
}

D_Canvas& HeroRecruitExhibitFrame::_cellAlone(int place) {
    return *Get<D_Canvas>(FormatText("#RecruitRoot.CanvasCell%d", {place}));
}

void HeroRecruitExhibitFrame::_initData() {
    Listen(SecondPassed, &HeroRecruitExhibitFrame::Update);
    Listen({ItemChanged, ResourceChanged, PrivilegesChanged, DayBegun}, &HeroRecruitExhibitFrame::_refresh);
    HeroRecruitHall::ShowSkipCheck(*this);
    _clear();
}

void HeroRecruitExhibitFrame::Close(bool animated) {
    if (IsShow()) _clear();
    BaseFrame::Close(animated);
}

// The player may have bought or spent something meanwhile.
bool HeroRecruitExhibitFrame::RiseToTop(BaseFrame* above, BaseFrame* popped) {
    const bool rises = BaseFrame2::RiseToTop(above, popped);
    _refresh();
    return rises;
}

// Returns the screen to its state before a draw. The clock is stopped first, because waiting steps
// index m_places, which is emptied below.
void HeroRecruitExhibitFrame::_clear() {
    Get(Clock)->stopAllActions();
    for (int lantern : std::exchange(m_lanterns, {})) UIEffectPlayer::GetInstance()->StopEffect(lantern);
    _stopUIEffect(Stage);
    for (const auto& [cell, place] : m_cells) {
        cell->StopUIEffect();
        cell->stopAllActions();
        // An action stopped halfway leaves its cell moved or scaled, so both are set back for the
        // next draw.
        cell->setPosition(place);
        cell->setScale(1);
        cell->setVisible(false);
    }
    m_places.clear();
    m_newcomers.clear();
    m_revealed = 0;
    m_revealing = false;
    _hidePanels();
}

// Each delay counts from this call and not from the step before, so several waiting steps run side
// by side.
void HeroRecruitExhibitFrame::_after(float seconds, std::function<void()> then) {
    Get(Clock)->runAction(act::sequence({act::delay(seconds), act::call(std::move(then))}));
}

// ---- the new heroes

void HeroRecruitExhibitFrame::RespRecruitHero(const Recruits& recruits) {
    // Show comes first: _initData ends with _clear, which would wipe what _take collects.
    Show();
    _take(recruits);
    _playRecruitLogic();
}

void HeroRecruitExhibitFrame::_take(const Recruits& recruits) {
    _clear();
    // Takes the tab that is open now. The callers for the infinite recruitment overwrite it
    // afterwards.
    m_pool = HeroRecruitHall::GetTab();
    // A draw marked as ten that brought a single hero still uses the separate cells.
    m_isTen = recruits.isTen && recruits.size() > 1;
    Visible("#HeroList", m_isTen);
    const int count = std::min(int(recruits.size()), m_isTen ? MostInRows : MostAlone);
    for (int i = 0; i < count; ++i) {
        const Recruit& recruit = recruits.all()[size_t(i)];
        const int quality = StaticDB::GetHeroInfo(recruit.hero)->Quality;
        // A lone hero stands in cell 1, the middle one of three; two or three heroes fill the
        // cells from 0.
        D_Canvas& cell = m_isTen ? _cellInRows(i) : _cellAlone(count == 1 ? 1 : i);
        m_places.push_back({&cell, recruit, quality});
        if (IsAnnounced(recruit)) m_newcomers.push_back(recruit.hero);
    }
}

// ---- the reveal

void HeroRecruitExhibitFrame::_playRecruitLogic() {
    constexpr u16 Begins = 1072, BeginsShort = 1073, Opening = 660, OpeningShort = 661;
    constexpr float LanternsCome = 1.5f, Gap = 0.05f, AllAreThere = 4;
    m_revealing = true;
    const bool isShort = g_ScreenMarks.heroSkip;
    play(isShort ? BeginsShort : Begins);
    _playUIEffect(isShort ? OpeningShort : Opening, Stage);
    Visible({{"CanvasBase.BtnSkip", m_places.size() > 1}, {"#CheckCanvas", isShort}});
    // The short form waits half a second and then lets _skip show all heroes, without lanterns or
    // newcomers.
    if (isShort)
        return _after(0.5f, [this] {
            PlayClickSound();
            _skip();
        });

    // The backdrops start transparent and fade in after half a second; _endReveal makes them
    // opaque if the fade is cut short.
    for (const auto& [picture, seconds] : {std::pair{"CanvasBase.ImageBg", 0.2f}, {"CanvasBase.Image", 0.5f}})
        if (D_Control* backdrop = GetControl(picture)) {
            backdrop->setOpacity(0);
            backdrop->runAction(act::sequence({act::delay(0.5f), act::fadeIn(seconds)}));
        }
    if (D_Control* line = GetControl(Line)) line->setOpacity(0);
    _after(1.4f, [this] {
        // Keyed by the number of heroes; a draw of another size, such as 2, has no sound here.
        static const std::map<size_t, u16> Sounds{{1, 1076}, {3, 1077}, {10, 1068}};
        if (const auto sound = Sounds.find(m_places.size()); sound != Sounds.end()) play(sound->second);
    });
    // The lanterns overlap: the first comes at 1.5 seconds, the tenth at 1.5 + 0.05 * 9 = 1.95.
    // The next stage waits until second 4.
    for (size_t i = 0; i < m_places.size(); ++i)
        _after(LanternsCome + Gap * float(i), [=, this] { _sendLantern(m_places[i]); });
    _after(AllAreThere, [this] { SpecialPlayAdvancedHeroes(); });
}

void HeroRecruitExhibitFrame::_sendLantern(const Place& place) {
    // Quality is the index into RevealLights; a hero above its end gets no lantern.
    if (place.quality >= int(std::size(RevealLights))) return;
    const RevealLight& light = RevealLights[place.quality];
    // The ids are kept because lanterns are stopped through the effect player and not through
    // their cells.
    m_lanterns.push_back(PlayInPlaceOf(*place.cell, light.lantern, float(light.height)));
    m_lanterns.push_back(PlayInPlaceOf(*place.cell, light.flash, 0));
}

// Shows one newcomer for each call and returns. With two of them, the first two calls open the big
// picture and the third starts on the cells. After a skip m_revealing is false, so a late call
// does nothing.
void HeroRecruitExhibitFrame::SpecialPlayAdvancedHeroes() {
    if (!m_revealing) return;
    if (m_newcomers.empty()) return _playRecruitHero();
    const u16 hero = m_newcomers.front();
    m_newcomers.pop_front();
    HeroRecruitHeroShowFrame::m_pThis->Show(StaticDB::GetHeroInfo(hero));
}

// Called again and again, until all heroes are shown. Each one's flash ends as the next comes.
void HeroRecruitExhibitFrame::_playRecruitHero() {
    constexpr u16 Finest = 1069;
    constexpr size_t Flash = 2;
    constexpr int Best = std::size(RevealLights) - 1;
    if (!m_revealing) return;
    for (int lantern : std::exchange(m_lanterns, {})) UIEffectPlayer::GetInstance()->StopEffect(lantern);
    // m_revealed already counts the hero shown last, so that hero's place is one below it.
    if (m_revealed) m_places[m_revealed - 1].cell->StopUIEffectIndex(Flash);
    if (m_revealed == m_places.size()) {
        _endReveal();
        play(AllStandThere);
        if (D_Control* line = GetControl(Line)) line->runAction(act::fadeIn(0.2f));
        return;
    }
    const Place& place = m_places[m_revealed++];
    _showHeroGetItem(place);
    if (place.quality <= Best) place.cell->PlayUIEffect(RevealLights[place.quality].flash, Flash);
    if (place.quality == Best) play(Finest);
    // Even without a delay the next step goes through the clock, so _skip and _clear can still
    // stop the chain.
    _after(0, [this] { _playRecruitHero(); });
}

void HeroRecruitExhibitFrame::_showHeroGetItem(const Place& place) {
    const auto& [cell, recruit, quality] = place;
    cell->setVisible(true);
    cell->TextId("LabelName", StaticDB::GetHeroInfo(recruit.hero)->NameID);
    if (D_Control* sign = cell->GetControl("ImageNew")) sign->setVisible(recruit.isNew);
    auto& picture = *cell->Get<D_ItemNewCanvas>("ItemCanvas");
    // A recruit with souls is shown as that many souls of the hero, one without as the hero.
    recruit.souls ? picture.SetHeroSoul(recruit.hero, {.count = recruit.souls}) : picture.SetHero(recruit.hero);
    // The glow depends on quality: quality 3 plays effect 666 + 3 = 669. It uses index 0, apart
    // from the flash at index 2.
    cell->PlayUIEffect(FirstGlow + quality, 0);
    cell->setEffectTag(Tool_setEquipEffectPlayEX(cell, quality + 2), 1);
}

// Shows at once whatever is left. The loop goes on from m_revealed: with four of ten uncovered, it
// fills only the other six. ShowInfinite uses this too, to show a draw without a reveal.
void HeroRecruitExhibitFrame::_skip() {
    if (!m_revealing) return;
    Get(Clock)->stopAllActions();
    for (int lantern : std::exchange(m_lanterns, {})) UIEffectPlayer::GetInstance()->StopEffect(lantern);
    _stopUIEffect(Stage);
    m_newcomers.clear();
    while (m_revealed < m_places.size()) _showHeroGetItem(m_places[m_revealed++]);
    _endReveal();
    if (m_pool == Recruit_Infinite) play(AllStandThere);
}

// Both the full reveal and _skip end here. The fades may still be running after a skip, so they
// are stopped and the pictures made opaque.
void HeroRecruitExhibitFrame::_endReveal() {
    m_revealing = false;
    for (const char* picture : {"CanvasBase.ImageBg", "CanvasBase.Image", Line})
        if (D_Control* backdrop = GetControl(picture)) {
            backdrop->stopAllActions();
            backdrop->setOpacity(255);
        }
    _showPanel();
}

// ---- buttons after the reveal

void HeroRecruitExhibitFrame::_hidePanels() {
    for (const char* panel : {"OneCanvas", "TwoCanvas", "ThreeCanvas", "TenCanvas", "BtnSkip", "BtnRom", "CanvasTip"})
        Visible(std::string("CanvasBase.") + panel, false);
    Visible({{"#CanvasTime", false}, {"#CheckCanvas", false}, {"CloseBtn", false}, {"TopNodes", false}});
}

static const char* panelOf(E_HeroFrameRecruitNewTab pool) {
    return pool == Recruit_Limited  ? "CanvasBase.TenCanvas"
           : pool == Recruit_Honour ? "CanvasBase.OneCanvas"
                                    : "CanvasBase.TwoCanvas";
}

void HeroRecruitExhibitFrame::_showPanel() {
    _hidePanels();
    Visible({{"#CheckCanvas", true}, {"CloseBtn", true}});
    if (m_pool == Recruit_Infinite) return _showInfinite();
    Visible({{panelOf(m_pool), true}, {"TopNodes", true}, {"CanvasBase.CanvasTip", m_pool == Recruit_Honour}});
    _updateAllResources();
}

// Must not run for the infinite pool, for which panelOf would fall through to the panel with two
// buttons. _showPanel and _refresh both rule it out before they call.
void HeroRecruitExhibitFrame::_updateAllResources() {
    constexpr int DrawsOfTheDay = 36541;
    HeroDraws::ShowHeld(*Get<D_Canvas>("TopNodes"), m_pool);
    auto& panel = *Get<D_Canvas>(panelOf(m_pool));
    if (m_pool == Recruit_Limited)
        return HeroDraws::FillButton(*panel.Get<D_Canvas>("Btn"), m_pool, m_isTen ? 10 : 1, true);
    if (m_pool == Recruit_Honour) {
        panel.TextId("LabelTip", DrawsOfTheDay, my<Player_HeroRecruit>()->GetHeroRecruitHonorNum(),
                     StaticDB::GetHeroDrawMaxHonorCount());
        return HeroDraws::FillButton(*panel.Get<D_Canvas>("Btn"), m_pool, 1, true);
    }
    HeroDraws::FillButton(*panel.Get<D_Canvas>("Btn0"), m_pool, 1, true);
    HeroDraws::FillButton(*panel.Get<D_Canvas>("Btn1"), m_pool, 10, true);
}

void HeroRecruitExhibitFrame::_refresh() {
    // During a reveal the panels are hidden, and _showPanel reads the amounts anew at its end.
    if (IsShow() && !m_revealing && m_pool != Recruit_Infinite) _updateAllResources();
}

void HeroRecruitExhibitFrame::_recruitEvt(int heroes) {
    if (!m_revealing) HeroDraws::Request(m_pool, heroes, this);
}
