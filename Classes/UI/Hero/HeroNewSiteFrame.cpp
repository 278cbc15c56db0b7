/*
 * Draws a house's posted hero with his skills, pet and runes, and filters the list from which he
 * is chosen. _beginData opens the tab that fits the posted hero; the tab's handler sets
 * m_showsAllies and refreshes, and _isListed reads that flag. The click handlers look up the
 * posted hero at the time of the click instead of keeping a pointer, so they follow the house that
 * is shown. _fillItems and _fillRunes make an item touchable by the same tests that its click
 * handler makes, so both sides have to be changed together.
 */
#include "Classes/UI/Hero/HeroNewSiteFrame.h"

#include "Classes/DBC/StaticDB_Equipment.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_Skill.h"
#include "Classes/DBC/StaticDB_Talent.h"
#include "Classes/Logic/City/BuildingBase.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/HolyFire/BorrowedHeroes.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/Tool_Hero.h"
#include "Classes/UI/Common/Cells/D_HeroNewCanvas.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/Cells/D_PetCanvas.h"
#include "Classes/UI/Common/Cells/D_RuneCanvas.h"
#include "Classes/UI/Common/Cells/D_TalentCanvas.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Hero/HeroMainFrame.h"
#include "Classes/UI/Hero/HeroNewSiteQuickFrame.h"
#include "Classes/UI/Hero/HeroSkillInfoAlertFrame.h"
#include "Classes/UI/HeroRune/HeroRuneInfoAlertFrame.h"
#include "Classes/UI/Shop/ShopFrame.h"
#include "uitoolkit/D_Image.h"

constexpr int OwnHeroes = 1;  // tag of the tab with the player's own heroes

static u16 talentSkill(const Hero& hero) { return hero.GetTalentSkillId(); }

// The runes in both places of the hero's inscription; 0: an empty place, -1: the place isn't open yet.
static std::array<int, 2> runesOf(Hero& hero) {
    // Below this star no level is looked up, and both places count as not open.
    constexpr int LeastStar = 4;
    const T_InscriptionLvlInfo* level =
        hero.info->Star >= LeastStar ? StaticDB::GetInscriptionLvlInfo(hero.inscriptionLevel) : nullptr;
    // Each place has its own condition in the level's row. If LvlMax is set and LvlMax1 is 0, a
    // hero with rune 1203 in the first place gives {1203, -1}, whatever stands in his second
    // place.
    return {level && level->LvlMax ? hero.GetPosys()[0] : -1, level && level->LvlMax1 ? hero.GetPosys()[1] : -1};
}

void HeroNewSiteFrame::ShowAny() {
    Building* post = nullptr;
    for (const auto& [id, building] : GetMainPlayer()->GetBuildingList()) {
        const bool isPost = building->baseId == Base_HeroSite && building->level;
        // The first house found is kept until one without a hero replaces it; buildings of level 0
        // don't count. With A occupied, B empty and C occupied, the choice goes from A to B and
        // stays there. Of several empty houses the last in the list wins.
        if (isPost && (!post || !GetMainPlayer()->GetHeroById(int(building->stored)))) post = building;
    }
    if (post) return Show(post, true);
    FrameManager::m_pThis->PopToMain();
    ShopFrame::m_pThis->ShowBuilding(Base_HeroSite);
}

void HeroNewSiteFrame::_initUI() {
    Click("#CanvasButtons.ButtonHero", [this] {
        Hero* hero = _postedHero();
        if (!hero) return;
        // If the hero screen is already among the open frames, it is taken out before it is shown
        // again for this hero.
        if (HeroMainFrame* screen = HeroMainFrame::m_pThis; FrameManager::m_pThis->GetFrameIndex(screen) != -1)
            FrameManager::m_pThis->PopFrame(screen, true, true);
        HeroMainFrame::m_pThis->Show(hero, Refresh_Skill, MainTab_Basics);
    });
    _bindTabClick("#CanvasTabs", [this](D_Control* tab) {
        // Any tag other than OwnHeroes counts as the allies' tab. The flag has to be set before
        // Refresh, because _isListed reads it.
        m_showsAllies = tab->getTag() != OwnHeroes;
        Refresh(false);
    });
    Click("#CanvasButtons.ButtonQuick", [this] { HeroNewSiteQuickFrame::m_pThis->Show(_postedHero(), true); });
    // skillOf is a plain function pointer, so the lambdas given here can't capture anything.
    // Without a hero the skill id is 0, and the window opens only if the id is found in the skill
    // table.
    const auto tell = [this](const char* cell, u16 (*skillOf)(Hero&)) {
        Click(cell, [this, skillOf] {
            Hero* hero = _postedHero();
            const u16 skill = hero ? skillOf(*hero) : 0;
            if (StaticDB::GetSkillInfo(skill)) HeroSkillInfoAlertFrame::m_pThis->ShowSkill(skill, true);
        });
    };
    tell("#CanvasItems.CanvasItem1", [](Hero& hero) { return hero.GetSkillId(); });
    tell("#CanvasItems.CanvasItem2", [](Hero& hero) { return talentSkill(hero); });
    Click("#CanvasItems.CanvasItem4", [this] {
        Hero* hero = _postedHero();
        // Without a hero both places count as closed. One real rune is enough to open the window,
        // which then also gets the 0 or -1 of the other place.
        const auto [first, second] = hero ? runesOf(*hero) : std::array{-1, -1};
        if (first > 0 || second > 0) HeroRuneInfoAlertFrame::m_pThis->Show(first, second, true);
    });
    Click("#CanvasItems.CanvasItem5", [this] {
        const Hero* hero = _postedHero();
        if (!hero || !hero->soulArmsSkill) return;
        HeroSkillInfoAlertFrame* window = HeroSkillInfoAlertFrame::m_pThis;
        // Arms that the hero has are shown by their own id; if there is only the skill, the window
        // is opened by the skill's id.
        hero->soulArms ? window->ShowSoulArmsSkill(hero->soulArms->id, true)
                       : window->ShowSoulArmsSkillById(hero->soulArmsSkill, true, false);
    });
}

void HeroNewSiteFrame::_beginData() {
    const Hero* posted = _postedHero();
    // The side is chosen before the base begins, so its work already finds the right flag. An
    // empty house starts with the player's own heroes.
    m_showsAllies = posted && IsBorrowedHero(posted->id);
    HeroPostFrame::_beginData();
    Visible({{"#CanvasButtons", GameLogic::m_pThis->GetState() == State_HomeCity},
             {"#CanvasTabs", HeroPostModes::Get().hasAllies}});
    // This comes after the base's _beginData and after the tabs' visibility is set. Without allies
    // no tab is triggered, and _isListed ignores the flag.
    if (HeroPostModes::Get().hasAllies) _triggerTabClick("#CanvasTabs", m_showsAllies);
    _placeList();
}

// The tabs may stand over the list's upper end, partly on its frame.
void HeroNewSiteFrame::_placeList() {
    constexpr float Covered = 0.75f;
    const D_Control* tabs = Get("#CanvasTabs");
    D_Control* list = Get("#ListBoxHeroes");
    // The list gives way only where the layout puts it into the same canvas as the tabs; elsewhere
    // its size is left alone.
    if (tabs->GetCanvas() != list->GetCanvas()) return;
    // The full height is remembered once. Measuring it at each opening would subtract the tabs
    // from a list that is already shortened. With a list of 400 and tabs of 80, 60 are covered and
    // the list gets 340, each time anew.
    if (!m_listHeight) m_listHeight = list->_height();
    const int covered = tabs->isVisible() ? int(Covered * float(tabs->_height())) : 0;
    list->setContentSize({float(list->_width()), float(m_listHeight - covered)});
}

void HeroNewSiteFrame::_browse(int step) {
    _turn(step, false);
    const Hero* posted = _postedHero();
    // The next house may hold a hero of the other side, so the tab follows him. At an empty house
    // the tab stays as it was.
    if (posted && HeroPostModes::Get().hasAllies) _triggerTabClick("#CanvasTabs", IsBorrowedHero(posted->id));
}

bool HeroNewSiteFrame::_isListed(const Hero& hero) {
    const bool isAlly = IsBorrowedHero(hero.id);
    // In modes with allies a hero must belong to the open tab's side. In other modes his side
    // doesn't matter.
    if (HeroPostModes::Get().hasAllies && isAlly != m_showsAllies) return false;
    // Heroes who already serve at a house stay in the list; those posted at another kind of site
    // are left out.
    return hero.siteType == Site_None || hero.siteType == Site_Base;
}

void HeroNewSiteFrame::_refreshPost() {
    _showBuilding(0.4f);
    Hero* hero = _postedHero();
    const T_HeroInfo* info = hero ? hero->info : nullptr;
    auto* card = Get<D_Canvas>("CanvasMain.CanvasHero");
    // Without a hero the picture isn't replaced, only greyed in the next line.
    if (info) card->Image("ImageQuality", "ui/res/HeroNew/deco%d.png", info->Quality);
    card->Grey("ImageQuality", !hero);
    card->Visible({{"HeroNewCanvas", hero}, {"LabelName", hero}, {"ImageNameBg", hero}});
    SetHeroCamp(card->Get<D_Image>("ImageCamp"), info);
    Visible({{"#CanvasItems", hero}, {"#LabelChoose", !hero}});
    // The parts that depend on a hero were hidden above, so the filling below may rely on one.
    if (!hero) return;
    card->Get<D_HeroNewCanvas>("HeroNewCanvas")->SetHero(hero);
    card->TextId("LabelName", info->NameID);
    _fillItems(*hero);
    _fillRunes(*hero);
}

// Shows the hero's skill, talent, pet and runes.
void HeroNewSiteFrame::_fillItems(Hero& hero) {
    const auto fill = [this](const std::string& item, const char* name, u16 skill) {
        // SetUnknown has to come before SetSkill, or it would undo the skill just set.
        auto* cell = Get<D_TalentCanvas>(item + name);
        cell->SetUnknown();
        cell->SetSkill(skill, false);
        // The pointer serves as a yes or no: a skill missing from the table leaves the item
        // untouchable.
        Get(item)->SetTouchEnable(StaticDB::GetSkillInfo(skill));
    };
    fill("#CanvasItems.CanvasItem1", ".SkillCanvas", hero.GetSkillId());
    fill("#CanvasItems.CanvasItem2", ".TalentCanvas", talentSkill(hero));
    Get<D_PetCanvas>("#CanvasItems.CanvasItem3.PetCanvas")->SetPet(hero.pet, true);
    auto* arms = Get<D_TalentCanvas>("#CanvasItems.CanvasItem5.SoulArmsSkillCanvas");
    hero.soulArms ? arms->SetSoulArmsSkill(&hero, true)
                  : arms->SetSoulArmsSkillById(hero.soulArmsSkill, true, false, false);
    Get("#CanvasItems.CanvasItem5")->SetTouchEnable(hero.soulArmsSkill);
}

void HeroNewSiteFrame::_fillRunes(Hero& hero) {
    const std::array<int, 2> runes = runesOf(hero);
    for (u32 slot = 0; slot < runes.size(); ++slot) {
        auto* cell = Get<D_RuneCanvas>(FormatText("#CanvasItems.CanvasItem4.RuneCanvas%d", {slot}));
        // An empty place and a closed one both get the empty picture; only -1 adds the lock.
        // {1203, -1} shows a rune, then an empty place with a lock, and the item can be touched
        // because of the first.
        runes[slot] > 0 ? cell->SetRune(u16(runes[slot])) : cell->SetEmptyRune(slot);
        Visible(FormatText("#CanvasItems.CanvasItem4.ImageLock%d", {slot}), runes[slot] < 0);
    }
    Get("#CanvasItems.CanvasItem4")->SetTouchEnable(runes[0] > 0 || runes[1] > 0);
}
