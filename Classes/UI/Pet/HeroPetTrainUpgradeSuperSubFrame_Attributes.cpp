// The attributes of a great pet: their quality, their locks, and drawing new ones.
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_Privilege.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/Player_Pet.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/Player_Privilege.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/UI/Common/AlertSimpleFrame.h"
#include "Classes/UI/Common/Cells/D_PropertyCanvas.h"
#include "Classes/UI/Payment/PayAlertFrame.h"
#include "Classes/UI/Pet/HeroPetTrainUpgradeSuperSubFrame.h"
#include "localdata/UserLocalData.h"
#include "uitoolkit/D_TimerImage.h"
#include "uitoolkit/Lacking.h"

constexpr int Best = 5;  // the highest quality
constexpr const char *Locked = "ui/res/SoulArms/Lock.png", *Open = "ui/res/SoulArms/Open.png";

// Works out what one attribute gives at the given level: its value, its bonus and the matching
// hero attribute. On false, info is left as it was. Nothing in the success test depends on the
// level, so a pet and attribute that succeed once succeed at other levels too.
bool GetSuperPetRefineInfo(const Hero& pet, int level, SUPER_PET_ATTR_INFO::Attribute attribute,
                           T_SuperPetRefineInfo& info) {
    const SuperPetInfo* row = StaticDB::GetSuperPetInfo(pet.baseId);
    if (!row || attribute.kind >= row->growth.size()) return false;
    const T_HeroInfo& hero = *pet.info;
    // The order of this list has to match that of the attribute kinds, because attribute.kind
    // indexes both it and the growth numbers.
    const PetAttributes base{hero.HP, hero.Attack, hero.Tenacity, hero.Hit_DMG, hero.Dodge, hero.Roquet, hero.Crit};
    const int growth = row->growth[attribute.kind];
    info = {Player_Pet::CalcSuperPetAttValue(base[attribute.kind], growth, level, 0),
            Player_Pet::GetUIAttAddValue(growth, level, attribute.percent), Hero::ConvertToHeroAttr(attribute.kind)};
    return true;
}

// ---- the rows

void HeroPetTrainUpgradeSuperSubFrame::_refreshRefines() {
    // The layout has four rows, so a higher grade still shows four. With grade 2, rows 1 and 2 are
    // filled, rows 3 and 4 are hidden and the canvas for empty places appears.
    const int count = std::min<int>(GetPet()->superPetGrade, 4);
    auto* rows = Get<D_Canvas>("#CanvasProperties1");
    rows->Visible("CanvasPropertyEmpty", count < 4);
    rows->ForEach("CanvasProperty%d", 1, 4, [&](D_Canvas& row, int n) {
        row.setVisible(n <= count);
        // Rows count from 1 in the layout, while attributes and lock indices count from 0.
        if (n <= count) _refreshRefine(row, n - 1);
    });
    // The price and state of the button depend on the locks, so they are brought up to date along
    // with the rows.
    _refreshButtonRefresh();
}

void HeroPetTrainUpgradeSuperSubFrame::_refreshRefine(D_Canvas& row, int index) {
    constexpr u8 Whole = 100;
    const Hero& pet = *GetPet();
    const SUPER_PET_ATTR_INFO::Attribute attribute = pet.superPetAttributes.attributes[size_t(index)];
    T_SuperPetRefineInfo now, next;
    // Without data for the attribute, the row keeps its former contents.
    if (!GetSuperPetRefineInfo(pet, pet.level, attribute, now)) return;
    row.Get<D_PropertyCanvas>("CanvasProgress.PropertyCanvas")->SetPropertyTip(Hero_Attr(now.attr));
    const SuperPetRefine *quality = StaticDB::GetSuperPetRefine(attribute.percent),
                         *best = StaticDB::GetSuperPetRefine(Whole);
    // Measures the quality against the table's entry for 100 percent, in whole numbers: a GR of 30
    // against a best of 40 gives 3000 / 40 = 75. It is 0 if the attribute has no entry or if the
    // best GR is 0, which would otherwise be a division by zero.
    const int percent = quality && best->GR ? quality->GR * 100 / best->GR : 0;
    row.Get<D_TimerImage>("CanvasProgress.TimerImage")->setPercentage(float(percent));
    row.Text("CanvasProgress.LabelProgress", "%d%%", percent);
    row.Text("LabelNum1", "%d", now.value);
    row.Text("LabelNumPlus1", "+%d", now.bonus);
    // Without a configuration for the current level there is no further level to compare with, so
    // the right-hand numbers and the arrow are hidden. Their texts are still set below.
    const bool isRising = StaticDB::GetSuperPetLvConfig(pet.level);
    row.Visible({{"LabelNum2", isRising}, {"LabelNumPlus2", isRising}, {"ImageArrow", isRising}});
    // The result needs no check: the same pet and attribute have just succeeded at the current
    // level.
    GetSuperPetRefineInfo(pet, pet.level + 1, attribute, next);
    row.Text("LabelNum2", "%d", next.value);
    row.Text("LabelNumPlus2", "+%d", next.bonus);
    row.Image("ImageLock", _isAttributeLocked(index) ? Locked : Open);
}

// ---- locks

const std::vector<i32>& HeroPetTrainUpgradeSuperSubFrame::_locks() const {
    // Gives pets without an entry an empty list to refer to, so that this const lookup neither
    // adds to the map nor returns a reference to a temporary.
    static const std::vector<i32> none;
    const auto found = m_attrLocks.find(GetPet()->baseId);
    return found == m_attrLocks.end() ? none : found->second;
}

bool HeroPetTrainUpgradeSuperSubFrame::_isAttributeLocked(int index) const {
    return std::ranges::count(_locks(), index);
}

// Looks just at the attributes that the pet's grade has opened. The answer decides whether a new
// draw needs a warning first.
bool HeroPetTrainUpgradeSuperSubFrame::_isAttrHighQualityNotLock() const {
    const Hero& pet = *GetPet();
    for (int i = 0; i < std::min<int>(pet.superPetGrade, 4); ++i) {
        const SuperPetRefine* quality =
            StaticDB::GetSuperPetRefine(pet.superPetAttributes.attributes[size_t(i)].percent);
        if (quality && quality->GRQuality == Best && !_isAttributeLocked(i)) return true;
    }
    return false;
}

void HeroPetTrainUpgradeSuperSubFrame::_onClickButtonLock(D_Control* lock) {
    constexpr int Unlocked = 117758, NowLocked = 113107;
    // The tag of the lock has to hold the index of its attribute, counted from 0: tag 2 is the
    // third row.
    const int index = lock->getTag();
    // Read before the list changes, since both the toggle and the message depend on the former
    // state.
    const bool wasLocked = _isAttributeLocked(index);
    // Creates the entry at a pet's first lock. After its last lock is removed, an empty list stays
    // in the map, which _locks treats like a missing one.
    std::vector<i32>& locks = m_attrLocks[GetPet()->baseId];
    wasLocked ? void(std::erase(locks, index)) : locks.push_back(index);
    ShowMsg(wasLocked ? Unlocked : NowLocked);
    Refresh(false);
}

void HeroPetTrainUpgradeSuperSubFrame::_loadLockData() {
    constexpr size_t Most = 4;
    m_attrLocks.clear();
    UserLocalData* local = UserLocalData::s_pInstance;
    local->LoadUserLocalData(ULD_SUPER_PET_LOCK);
    // Stored locks are taken over only if they fit the present state: one to four indices, each
    // from 0 to 3, for a pet that the player has. A list of 0 and 3 is kept, while one of 1 and 4
    // is dropped as a whole.
    for (const auto& [pet, locks] : local->superPetLocks.values) {
        const bool isSound = !locks.empty() && locks.size() <= Most &&
                             std::ranges::all_of(locks, [](int index) { return index >= 0 && index < int(Most); });
        if (isSound && GetMainPlayer()->GetPetDateById(u16(pet))) m_attrLocks[pet] = locks;
    }
}

void HeroPetTrainUpgradeSuperSubFrame::_saveLockData() {
    // The complete map is handed over before the flush, so that the flush finds the current locks.
    UserLocalData::s_pInstance->UpdateSuperPetLock({m_attrLocks});
    UserLocalData::s_pInstance->FlushData(ULD_SUPER_PET_LOCK);
}

// ---- drawing the attributes that aren't locked

void HeroPetTrainUpgradeSuperSubFrame::_refreshButtonRefresh() {
    const SuperPetInfo* row = IsShow() && GetPet() ? StaticDB::GetSuperPetInfo(GetPet()->baseId) : nullptr;
    if (!row) return;
    // The number of locks is capped at the pet's limit before the price is looked up. With a limit
    // of 3, four locks are priced like three.
    const int locks = std::min<int>(int(_locks().size()), row->LimitNum),
              price = StaticDB::GetSuperPetRefreshCash(locks);
    auto* button = Get<D_Canvas>("#ButtonRefresh");
    // At the limit no further draw is offered: with LimitNum 3, two locks leave the button on and
    // three turn it off. A pet of grade 0 has no attributes to draw.
    Enable("#ButtonRefresh", locks < row->LimitNum && GetPet()->superPetGrade);
    button->Text("Canvas.Label", "%d", price);
    ShowLacking(*button, "Canvas.Label", price > GetMainPlayer()->GetCredit());
    button->Visible("ImagePrivilege", my<Player_Privilege>()->ChkPrivilegeIsOpen());
    button->Grey("ImagePrivilege", !my<Player_Privilege>()->ChkPrivilegeOpen(Privilege_PetPrice));
}

void HeroPetTrainUpgradeSuperSubFrame::_onClickButtonRefresh(D_Control* button) {
    constexpr int Pause = 1500, WouldBeLost = 113110;
    // The button's tag keeps the time of the last draw. If that was 10000, a click at 11000 is
    // ignored and one at 11500 counts. A negative difference means that the clock has restarted,
    // and the click counts as well.
    const int since = i32(Tool_GetTime()) - button->getTag();
    if (since >= 0 && since < Pause) return;  // the clock starts again at 0 from time to time
    // The pause starts with the draw, not with the click, so a player who cancels the warning can
    // click again at once.
    const auto draw = [this, button] {
        button->setTag(i32(Tool_GetTime()));
        _pay();
    };
    if (!_isAttrHighQualityNotLock()) return draw();
    AlertSimpleFrame::m_pThis->Show(Phrase::Notice, WouldBeLost, draw);
    AlertSimpleFrame::m_pThis->IgnorShadeBgClick(true);
}

void HeroPetTrainUpgradeSuperSubFrame::_pay() {
    PayAlertFrame* dialog = PayAlertFrame::m_pThis;
    dialog->DoPay(Pay_Credit, StaticDB::GetSuperPetRefreshCash(int(_locks().size())), PayAlert_RefinePet, {}, m_parent);
    // The request goes out only after a positive answer from the dialog. Pet and locks are read at
    // that moment, not when the dialog opens, so the pet has to be tested again.
    dialog->setCallBack([this, dialog] {
        if (dialog->GetReturnValue() > 0 && GetPet()) RequestSuperPetRefreshAttr(GetPet()->baseId, _locks());
    });
}
