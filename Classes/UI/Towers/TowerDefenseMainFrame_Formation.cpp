// The line-up: six heroes for the sites of the field.
#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Journey/Player_Journey.h"
#include "Classes/Logic/Tools/FormatText.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Towers/Player_TowerDefence.h"
#include "Classes/Logic/scene/NewTDBaseScene.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/UI/Journey/EndlessJourneyMainFrame.h"
#include "Classes/UI/Towers/TowerDefenseMainFrame.h"
#include "Classes/UI/Towers/TowerHeroes.h"

static NewTDBaseScene* field() { return SceneManager::GetInstance()->GetTDBaseScene(); }

// Meanwhile the journey may have closed, or the player may have spent his strength elsewhere.
static bool mayTravel() {
    constexpr int Closed = 972385;
    const MSG_RESP_GCS_EL_INFO& info = my<Player_Journey>()->GetInfo();
    return !Refuse(info.closed, Closed) &&
           !Refuse(!my<Player_Journey>()->GetRunEntrance() && !info.strength, Phrase::NoAttempts);
}

void TowerDefenseMainFrame::_hearOfJourney() {
    if (m_page == Page_Formation && m_instance && m_instance->Type == T_TDInstace::Journey) mayTravel();
}

void TowerDefenseMainFrame::_initFormation() {
    Click("#CanvasArray.TopCanvas.BtnClose", [this] {
        const bool isJourney = m_instance && m_instance->Type == T_TDInstace::Journey;
        _showPage(Page_Main);
        if (isJourney) EndlessJourneyMainFrame::m_pThis->Show(true);
    });
    Click("#BtnReset", [this] {
        lineup.Clear();
        _listHeroes();
    });
    Click("#BtnStart", &TowerDefenseMainFrame::ContinueBattle);
    const auto grow = [](float scale) {
        return [scale](TowerDefenseMainFrame*, D_Canvas& cell, i32) {
            cell.SetZoomEnable(scale == 1);  // a touch would end in the usual size
            cell.setScale(scale);
        };
    };
    m_heroes.OnHighlight(this, grow(1.1f), grow(1));
    m_heroes.Bind(this, "#ListHero", &TowerDefenseMainFrame::_fillHero);
    m_heroes.OnClick(this, &TowerDefenseMainFrame::_clickHero);
}

void TowerDefenseMainFrame::OpenFormation(int instance) {
    const T_TDInstace* info = StaticDB::GetTDInstaceInfo(instance);
    if (!info) return;
    m_instance = info;
    m_touched = 0;
    _showMap(info->MapID, false);
    _showPage(Page_Formation);
    if (field()) field()->CreateArrows();
    lineup.Load(T_TDInstace::E_Type(info->Type), m_map);
    TowerGuide::SetDone(&UserXmlStrData_TDGuide::nBattleGuide);
    _listHeroes();
    StepManager::m_pThis->EndlessGuideCheck();
}

void TowerDefenseMainFrame::ContinueBattle() {
    if (!m_instance || (m_instance->Type == T_TDInstace::Journey && !mayTravel())) return;
    MSG_REQUEST_GCS_LINE_UP request{};
    request.instance = u32(m_instance->ID);
    request.begins = 1;
    lineup.Fill(request, m_map);
    m_asked = m_instance;
    RequestTDHeroFormation(request);
}

// ---- the heroes

// Empty places fill the list up to the length of its view.
void TowerDefenseMainFrame::_listHeroes() {
    std::vector<i32> heroes;
    for (const T_TDHero* hero : SortedTowerHeroes())
        if (IsTowerHeroOwn(*hero)) heroes.push_back(hero->HeroID);
    D_ListBox* list = m_heroes.GetListBox();
    const int width = list->GetTemplate()->_width();
    heroes.resize(std::max(heroes.size(), size_t(width ? list->_width() / width : 0)));
    m_heroes.HighlightItemCell(-1);
    m_heroes.BindItemDatas(heroes, true);
    Enable("#BtnStart", lineup.Count() == TowerLineup::Full);
}

void TowerDefenseMainFrame::_fillHero(D_Canvas& cell, i32 id) {
    const T_TDHero* hero = StaticDB::GetTDHeroDatas(id);
    cell.SetTouchEnable(hero);
    cell.Visible({{"HeroNode", hero}, {"ImgCamp", hero}, {"ImgHook", lineup.Has(id)}});
    cell.Text("LabelLv", hero ? FormatText("Lv%d", {GetTowerHeroLevel(*hero)}) : "");
    if (hero) ShowTowerHero(cell, *hero, {.camp = "ImgCamp"});
}

// A tap on a hero who has a site removes him from there. Another hero is selected, and waits for a site, also
// meanwhile.
bool TowerDefenseMainFrame::_clickHero(D_Canvas&, i32 hero) {
    if (!lineup.Has(hero)) return true;
    const int selected = m_heroes.GetHighlighted();
    lineup.Remove(lineup.GetCell(hero));
    _listHeroes();
    m_heroes.HighlightItemCell(selected);
    return false;
}

// Places the selected hero on the touched site. If none is selected, two sites that are touched one after the other
// exchange their heroes, and a second touch on the same site removes its hero.
void TowerDefenseMainFrame::SendHero(int cell) {
    const int chosen = m_heroes.GetHighlighted();
    if (chosen >= 0) {
        lineup.Place(m_heroes.GetItemCellData(chosen), cell);
    } else if (!lineup.GetHero(m_touched)) {
        m_touched = cell;
        return;
    } else if (m_touched == cell) {
        lineup.Remove(cell);
    } else {
        lineup.Swap(m_touched, cell);
    }
    m_touched = 0;
    if (field()) field()->ResetFloorEffect();
    _listHeroes();
}
