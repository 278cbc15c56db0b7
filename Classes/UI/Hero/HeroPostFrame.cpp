/*
 * Runs the window in which heroes are posted at a building. Heroes, buildings, refusals and the
 * posting itself come from HeroPostModes::Get(), which is asked anew each time, so the same code
 * serves different game states. _prepareDatas chooses the ids for the list, _fillHero draws a cell
 * and _clickHero decides what a tap does. Posting changes nothing on the screen here; the
 * HeroChanged event brings the refresh.
 */
#include "Classes/UI/Hero/HeroPostFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/City/Building.h"
#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/HeroEvents.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Hero.h"
#include "Classes/Logic/scene/ActionPlayer.h"
#include "Classes/UI/Common/Cells/D_HeroNewCanvas.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Common/NodePicture.h"
#include "Classes/UI/Main/MainScreenEvents.h"
#include "uitoolkit/D_ListBox.h"

void HeroPostFrame::Show(Building* building, bool animated) {
    if (!building) return;
    // Set before the window is shown, because Refresh does nothing without a building.
    m_building = building;
    const bool wasShown = IsShow();
    HeroNewFilterListFormBase::Show(animated);
    // A window that was open already may now stand for another building, so it is filled again,
    // without keeping the list's offset.
    if (wasShown) Refresh(false);
    NC::Notify(ButtonEffectOver, m_button);
}

void HeroPostFrame::_beginUI() {
    HeroNewFilterListFormBase::_beginUI();
    auto* building = Get<D_Canvas>(m_buildingPath);
    building->Click("ButtonPre", [this] { _browse(-1); });
    building->Click("ButtonNext", [this] { _browse(1); });
}

void HeroPostFrame::_beginData() {
    HeroNewFilterListFormBase::_beginData();
    // The offset is kept, so that the list doesn't jump after each posting.
    Listen(HeroChanged, [this] { Refresh(true); });
}

void HeroPostFrame::Close(bool animated) {
    HeroNewFilterListFormBase::Close(animated);
    // The camera stays where it is during a guide, or when FrameManager has no index for this
    // window.
    if (FrameManager::m_pThis->GetFrameIndex(this) == -1 || StepManager::m_pThis->IsGuide()) return;
    _lookAtBuilding();
}

void HeroPostFrame::_lookAtBuilding() {
    const HeroPostMode& mode = HeroPostModes::Get();
    // A mode may leave lookAt null; then the camera isn't moved and the controls aren't reset.
    if (!mode.lookAt || !m_building) return;
    mode.lookAt(*m_building);
    NC::Notify(MainScreenControlsReset);
}

// ---- the building

void HeroPostFrame::Refresh(bool keepOffset) {
    if (!IsShow() || !m_building) return;
    _refreshPost();
    HeroNewFilterListFormBase::Refresh(keepOffset);
}

void HeroPostFrame::_showBuilding(float scale) {
    auto* building = Get<D_Canvas>(m_buildingPath);
    ShowNode(building->Get("CanvasBuilding"),
             ActionPlayer::GetNodeWithShadow(m_building->baseId, m_building->GetNodeLvl()), scale);
    building->TextId("LabelLv", Phrase::Lv, m_building->level);
}

bool HeroPostFrame::_isSameKind(const Building& other) { return other.baseId == m_building->baseId; }

void HeroPostFrame::_browse(int step) { _turn(step, true); }

void HeroPostFrame::_turn(int step, bool keepOffset) {
    if (!m_building) return Close(true);
    std::vector<Building*> others = HeroPostModes::Get().buildings();
    std::erase_if(others, [this](const Building* other) { return !_isSameKind(*other); });
    const auto shown = std::ranges::find(others, m_building.get());
    // The building may have left the mode's list since the window opened; then the arrows do
    // nothing.
    if (shown == others.end()) return;
    // Goes round at both ends. With 3 buildings, a step of -1 from the first gives (0 - 1 + 3) % 3
    // = 2, the last one. Adding the size first keeps the sum from being negative.
    m_building = others[(shown - others.begin() + step + others.size()) % others.size()];
    Refresh(keepOffset);
    _lookAtBuilding();
}

Hero* HeroPostFrame::_find(int id) {
    const std::vector<Hero*> heroes = HeroPostModes::Get().heroes();
    const auto found = std::ranges::find(heroes, id, &Hero::id);
    // An id of 0 stands for no hero, as in post, and gives null just as an unknown id does.
    return id > 0 && found != heroes.end() ? *found : nullptr;
}

Hero* HeroPostFrame::_postedHero() const { return m_building ? _find(int(m_building->stored)) : nullptr; }

void HeroPostFrame::_release() {
    // Hero 0 calls back whoever serves; without a hero found there, no request is made.
    if (_postedHero()) HeroPostModes::Get().post(*m_building, m_post, 0);
}

// ---- the heroes

void HeroPostFrame::_initListBox() {
    m_list.OnClick(this, [](HeroPostFrame* self, u32 id) {
        PlayClickSound();
        // The list holds ids, not pointers. Each use looks the hero up again, so a tap on one who
        // has gone since is ignored.
        if (Hero* hero = _find(int(id))) self->_clickHero(*hero);
        return false;
    });
    m_list.Bind(this, m_heroesPath, [](HeroPostFrame* self, D_Canvas& cell, u32 id) {
        if (Hero* hero = _find(int(id))) self->_fillHero(cell, *hero);
    });
    // A tap on the highlighted cell has to get through, because a second tap calls the hero back.
    m_list.SetIgnoreHighlightedClick(false);
    m_list.GetListBox()->SetUseLazyMode(true);
}

void HeroPostFrame::_prepareDatas(std::vector<u32>& ids) {
    std::vector<Hero*> heroes = HeroPostModes::Get().heroes();
    std::erase_if(heroes, [this](Hero* hero) {
        // The checks for null come first, since the later ones read the hero and his info.
        return !hero || hero->isPet || !hero->info || hero->info->UnFight || !_isListed(*hero) ||
               !_matches(hero, {FilterGroup_Quality, FilterGroup_Camp});
    });
    // Stable, so heroes whom SortHero ranks equal keep the order of the mode's list.
    std::ranges::stable_sort(heroes, SortHero);
    for (const Hero* hero : heroes) ids.push_back(u32(hero->id));
}

// The hero who serves now is passed along, so that the rules can take into account whom the
// newcomer would replace.
int HeroPostFrame::_refusal(Hero& hero) const { return HeroPostModes::Get().refusal(hero, m_post, _postedHero()); }

D_Canvas* HeroPostFrame::GetFirstFree() {
    const auto& ids = m_list.GetItems();
    const auto first =
        std::ranges::find_if(ids, [this](u32 id) { return _find(int(id)) && !_refusal(*_find(int(id))); });
    // The position among the ids is also the index of the cell.
    return first == ids.end() ? nullptr : m_list.GetCellByIndex(int(first - ids.begin()));
}

void HeroPostFrame::_fillHero(D_Canvas& cell, Hero& hero) {
    auto* head = cell.Get<D_HeroNewCanvas>("HeroNewCanvas");
    head->SetHero(&hero);
    head->ShowTalent(true);
    head->SetGray(_refusal(hero));
    // Not each layout has this sign, so it is looked up in the way that allows for its absence.
    if (D_Control* sign = cell.GetControl("ImageHere")) sign->setVisible(&hero == _postedHero());
}

void HeroPostFrame::_clickHero(Hero& hero) {
    if (!m_building) return Close(true);
    // Comes before the check for a refusal, so that the hero who serves here can be called back
    // whatever the rules say about him.
    if (&hero == _postedHero()) return _release();
    if (const int reason = _refusal(hero)) return ShowMsg(reason);
    HeroPostModes::Get().post(*m_building, m_post, hero.id);
    _posting();
}
