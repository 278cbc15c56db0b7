/*
 * Runs the forge window around one piece of equipment: its page of work, the materials chosen for
 * it and what its hero wears. Opening a tab sets the page, and the refreshes, which ask that page
 * what to list and show, do nothing before that. The piece is kept by its id and looked up when
 * needed, because the server may use it up at any time; _hasPiece then closes the window. A
 * success from the server goes through _celebrate, which holds back clicks and refreshes while it
 * glows and ends in Reflash with an empty choice.
 */
#include "Classes/UI/Smithy/EquipForgeFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_EquipBase.h"
#include "Classes/Logic/Bag/BagEvents.h"
#include "Classes/Logic/Bag/Player_Equipment.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/HeroEvents.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Net/NetCenter/EquipmentHandler.h"
#include "Classes/UI/Bag/ItemExchangeFrame.h"
#include "Classes/UI/Common/AlertSimpleDescFrame.h"
#include "Classes/UI/Common/Cells/D_EquipCanvas.h"
#include "Classes/UI/Common/Cells/D_HeroNewCanvas.h"
#include "Classes/UI/Common/Tabs.h"
#include "Classes/UI/Reward/GainRewardPopFrame.h"
#include "Classes/UI/Smithy/EquipInfoFrame.h"
#include "Classes/UI/Smithy/EquipIntensifyTipFrame.h"
#include "Classes/UI/Smithy/ForgeCastPage.h"
#include "Classes/UI/Smithy/ForgeSynthesisPage.h"
#include "engine/Action.h"

// Slots count from 1 to this number, while the cells of the hero's list count from 0.
constexpr int HeroSlots = 6;

const EquipmentDataInfo* EquipForgeFrame::GetPiece() const {
    return my<Player_Equipment>()->GetEquipmentData(m_equipId);
}

void EquipForgeFrame::Show(int equipId, Hero* hero) {
    m_equipId = equipId;
    m_hero = hero;
    // GetPiece reads m_equipId, so the id has to be set before this test. An id that the player
    // doesn't own opens nothing.
    if (GetPiece()) FormBase::Show(true);
}

void EquipForgeFrame::_initUI() {
    _bindTabClick("#TabBtn", &EquipForgeFrame::_chooseTab);
    for (D_Control* tab : Get<D_Canvas>("#TabInfoCanvs")->GetControls())
        tab->OnClick([this](D_Control* tab) {
            // A click on the list that is open already must not throw the choice away.
            if (IsEffectPlaying() || tab->getTag() == m_list) return;
            const auto list = EquipMaterialTabType(tab->getTag());
            if (!m_page->RaisesBest())
                m_chosen.clear();
            else if (list == Material_Equip)  // the piece to raise stays, and takes materials from both lists
                m_chosen.resize(1);
            _chooseList(list);
            m_page->Refresh();
        });
    constexpr const char* Lists[] = {"#HCanvas.ListEquip", "#HCanvas.ListItem", "#HCanvas.ListGift"};
    for (size_t i = 0; i < m_materials.size(); ++i) {
        m_materials[i].OnClick(this, &EquipForgeFrame::_clickMaterial);
        m_materials[i].Bind(this, Lists[i], &EquipForgeFrame::_fillMaterial);
        m_materials[i].SetIgnoreHighlightedClick(false);
        m_materials[i].GetListBox()->SetUseLazyMode(true);
    }
    m_sorter.Bind(*this, m_materials[0].GetListBox(), [this] {
        if (IsEffectPlaying()) return;  // its end lists them anew
        Reflash();
        _listMaterials(false);
    });
    for (const auto& [tab, page] : ForgePage::All()) page()->Init();
    Get<D_ListBox>("#CanvasHero.ListEquip")->Build(HeroSlots);

    Click("#CanvasHero.BtnPre", [this] { _browse(-1); });
    Click("#CanvasHero.BtnNext", [this] { _browse(1); });
    Click("#BtnHelp", [this] {
        constexpr int Forge = 160457, Refining = 180607, Casting = 181107;
        const HeroEffect work = m_page->GetSuccess();
        // Casting is the page without lists of materials; the remaining pages are told apart by
        // the success that they wait for.
        const bool isCasting = m_page->GetLists().empty();
        AlertSimpleDescFrame::m_pThis->Show(Phrase::GoodToKnow, isCasting                     ? Casting
                                                                : work == Effect_EquipRefined ? Refining
                                                                                              : Forge);
    });
}

void EquipForgeFrame::_initData() {
    if (!_hasPiece()) return;  // the piece has gone while another screen lay above
    Listen(HeroEffectTold, [this](u16 effect) { _celebrate(effect); });
    Listen(HeroChanged, [this] { _refreshPage(); });
    // These events may tell what the work has just used up, so they leave the choice alone.
    // HeroChanged goes through _refreshPage instead, which first drops lost materials.
    Listen({MoneyChanged, CrystalChanged, ItemChanged}, &EquipForgeFrame::_fillPage);
    Listen(ItemsExchanged, [this] {
        const bool isElsewhere = ItemExchangeFrame::m_pThis.Shown();  // a material has led there
        isElsewhere ? _refreshPage() : _celebrate(Effect_EquipMade);  // an essence was made, not a piece
    });
    // Sets m_page by opening the first tab; until then _fillPage and _celebrate return at once.
    _triggerTabClick(TabAt(Get<D_Canvas>("#TabBtn"), 0));
}

void EquipForgeFrame::Close(bool animated) {
    if (!IsShow()) return;
    // The end of a success may still be waiting here and would call Reflash on a closed window. As
    // it will no longer clear the playing state, the next line does.
    if (D_Control* place = GetControl("#SubNode")) place->stopAllActions();
    SetEffectPlaying(false);
    if (auto* far = EquipIntensifyTipFrame::m_pThis.Shown()) far->Close(false);  // the window works on the same piece
    // Answers that arrive late test m_page and stop there.
    m_page = nullptr;
    FormBase::Close(animated);
    NC::Notify(HeroChanged, false);  // refreshes the hero's page
}

void EquipForgeFrame::_closeClickEvt(D_Control* control) {
    if (!IsEffectPlaying()) FormBase::_closeClickEvt(control);
}

// ---- pages

void EquipForgeFrame::_chooseTab(D_Control* tab) {
    // The tag of a tab is the key of its page. An unknown tag or a lost piece leaves the open page
    // as it is.
    const auto page = ForgePage::All().find(EquipForgeTabType(tab->getTag()));
    if (page == ForgePage::All().end() || !GetPiece()) return;
    m_page = page->second();
    const std::vector<EquipMaterialTabType> lists = m_page->GetLists();
    auto* tabs = Get<D_Canvas>("#TabInfoCanvs");
    for (D_Control* each : tabs->GetControls())
        each->setVisible(std::ranges::count(lists, EquipMaterialTabType(each->getTag())));
    PlaceRow(tabs, 2);
    Visible({{"#HCanvas", !lists.empty()}, {"#Refine", false}});
    // A page without lists still needs a valid value here, because _listMaterials picks its list
    // box by it.
    m_list = lists.empty() ? Material_Equip : lists.front();
    // Has to be set before _chooseList, whose cells put a hook on whatever m_chosen holds.
    m_chosen = m_page->GetFirst();
    m_page->Open();
    m_sorter.Reset();
    _chooseList(m_list);
    _refreshHero();
}

void EquipForgeFrame::Reflash() {
    if (!IsShow() || !m_page) return;
    // _refreshPage does nothing while an effect plays, so the state must be cleared before it is
    // called below.
    SetEffectPlaying(false);
    if (auto* far = EquipIntensifyTipFrame::m_pThis.Shown()) far->Close(false);  // the window offers the old materials
    if (!_hasPiece()) return;
    m_chosen.clear();
    _refreshPage();
}

// A late answer may tell that the piece was used up for another one.
bool EquipForgeFrame::_hasPiece() {
    if (GetPiece()) return true;
    Close(true);
    return false;
}

void EquipForgeFrame::_refreshPage() {
    // Changes that come during a success aren't lost: Reflash reads everything anew at its end.
    if (IsEffectPlaying()) return;
    DropLostMaterials(m_chosen);
    _fillPage();
}

// What the work has used up is told before its success, and stays in sight until that has glowed.
void EquipForgeFrame::_fillPage() {
    // _hasPiece stands last because it closes the window when the piece is gone, which also resets
    // m_page.
    if (!IsShow() || !m_page || IsEffectPlaying() || !_hasPiece()) return;
    // Keeps the scroll position, since this runs on events that the player didn't cause in the
    // list.
    _listMaterials(true);
    _refreshHero();
    m_page->Refresh();
}

// ---- results from the server

void EquipForgeFrame::_celebrate(u16 effect, std::function<void()> done) {
    // Lets the page show its success, waits as long as the page asks for, then refreshes the
    // window and calls done. If the window is closed or another page is open, done is never
    // called.
    if (!IsShow() || !m_page || !_hasPiece()) return;
    if (m_page->GetSuccess() != effect) return _refreshPage();  // the player has opened another page meanwhile
    SetEffectPlaying(true);
    m_page->Celebrate();
    D_Control* place = Get("#SubNode");
    // A second success replaces the wait of the first one, together with its done.
    place->stopAllActions();
    place->runAction(
        engine::act::sequence({engine::act::delay(m_page->GetCelebration()), engine::act::call([this, done] {
                                   // Comes first, so that a window opened by done lies above a
                                   // forge that is up to date.
                                   Reflash();
                                   if (done) done();
                               })}));
}

void EquipForgeFrame::ShowMade(const EquipmentDataInfo& piece, const std::vector<int>& consumed, bool describes) {
    // When the worked piece was itself a material, the forge goes on with the new one: if 12 is
    // worked on and 12 and 15 are consumed for 40, the id becomes 40. This must precede
    // _celebrate, where _hasPiece would otherwise close the window over the lost piece.
    if (std::ranges::count(consumed, m_equipId)) m_equipId = piece.id;
    // Keeps only the id, because this runs after the glow, when the reference to the piece may no
    // longer hold. A piece that has gone by then isn't described.
    _celebrate(Effect_EquipMade, [id = piece.id, describes] {
        const EquipmentDataInfo* made = describes ? my<Player_Equipment>()->GetEquipmentData(id) : nullptr;
        if (made) EquipInfoFrame::m_pThis->Show(*made, nullptr, EquipInfoFrame::Button_Understood);
    });
    if (m_page == ForgeSynthesisPage::m_pThis) ForgeSynthesisPage::m_pThis->ShowMade(piece);
}

void EquipForgeFrame::ShowReturned(const RecordList<EquipmentReturn>& returned) {
    std::vector<TypeResInfoBig> items;
    for (const EquipmentReturn& entry : returned) items.push_back({GoodsKind::Item, entry.item, entry.count});
    if (!items.empty()) GainRewardPopFrame::m_pThis->Show(items);
}

void EquipForgeFrame::ShowCast(int entry, int gain) {
    if (m_page == ForgeCastPage::m_pThis) ForgeCastPage::m_pThis->ShowGain(entry, gain);
}

// ---- the hero who wears the piece

void EquipForgeFrame::_refreshHero() {
    // The piece must exist here; _fillPage and _chooseTab make sure of that before they call.
    const EquipmentDataInfo& piece = *GetPiece();
    // A hero who was handed in or browsed to is kept; the wearer is looked up only when there is
    // none.
    if (!m_hero && piece.hero) m_hero = GetMainPlayer()->GetHeroById(piece.hero);
    Visible("#CanvasHero", m_hero);
    _refreshHint();
    if (!m_hero) return;
    Get<D_HeroNewCanvas>("#CanvasHero.HeoNode")->SetHero(m_hero);
    auto* list = Get<D_ListBox>("#CanvasHero.ListEquip");
    for (int slot = 1; slot <= list->Count(); ++slot) {
        _fillWorn(*list->Data(slot - 1), slot);
        const EquipmentDataInfo* worn = m_hero->GetEquipmentData(slot);
        // Scrolls to the worked piece only while it can still gain levels.
        if (worn && worn->id == m_equipId && worn->level < worn->info->LevelValue) list->AdjustViewAtIndex(slot - 1);
    }
}

// Stands in place of the hero. Some layouts have words of their own for pieces of the highest quality.
void EquipForgeFrame::_refreshHint() {
    D_Control* ofBest = GetControl("#LabelTipOrange");
    const bool isBest = ofBest && m_page->RaisesBest();
    if (ofBest) ofBest->setVisible(!m_hero && isBest);
    Visible("#LabelTip", !m_hero && !isBest);
}

bool EquipForgeFrame::_makesPieces() const { return m_page->GetSuccess() == Effect_EquipMade; }

void EquipForgeFrame::_fillWorn(D_Canvas& cell, int slot) {
    const EquipmentDataInfo* worn = m_hero->GetEquipmentData(slot);
    const int id = worn ? worn->id : 0;
    // An empty slot has id 0, which must not count as the worked piece.
    const bool isWorkedOn = id && id == m_equipId;
    // Where pieces are made, one chosen from the list takes the hook away from the worked piece; a
    // chosen item doesn't.
    const bool isOtherChosen = _makesPieces() && !m_chosen.empty() && !m_chosen.front().isItem;
    cell.Get<D_EquipCanvas>("EquipCanvas.EqiupNode")->SetEquipData(slot, worn);
    cell.Visible({{"EquipCanvas.ImgHook", isWorkedOn && !isOtherChosen}, {"ImgDel", isWorkedOn && _makesPieces()}});
    cell.SetTouchEnable(id);
    cell.OnClick([this, id](D_Control*) {
        if (!id || IsEffectPlaying()) return;
        m_sorter.Reset();
        m_equipId = id;
        ForgeSynthesisPage::m_pThis->ChoosePanel();
        Reflash();
    });
    cell.Click("ImgDel", [hero = m_hero->id, id] { RequestEquipmentPutor(hero, {id}, true); });
}

void EquipForgeFrame::_browse(int step) {
    if (IsEffectPlaying()) return;
    std::vector<Hero*> heroes;
    GetMainPlayer()->GetSortedHeroes(heroes);
    // Only heroes who wear something can be browsed, so that a piece to work on can be found
    // below. A current hero who isn't among them, or none at all, ends the browsing.
    std::erase_if(heroes, [](const Hero* hero) { return !hero->HasEquipment(); });
    const auto place = std::ranges::find(heroes, m_hero);
    if (place == heroes.end()) return;
    const int count = int(heroes.size());
    // Adding count keeps the sum from going below zero: with five heroes, a step back from place 0
    // gives (0 - 1 + 5) % 5 = 4, the last one.
    m_hero = heroes[(int(place - heroes.begin()) + step + count) % count];
    // Runs downwards so that the lowest filled slot is written last and wins: with pieces in slots
    // 2 and 5, the one in 2 is worked on.
    for (int slot = HeroSlots; slot > 0; --slot)
        if (const EquipmentDataInfo* worn = m_hero->GetEquipmentData(slot)) m_equipId = worn->id;
    Reflash();
}
