/*
 * Compares a pet's attack, speed and share of its hero's attack with those of the next level,
 * shows the cost in cards and crystal, and sends the upgrade. Refresh computes the figures, and
 * the list box calls _fillCell for the texts that need two lines or a percent sign. The two share
 * m_nextHolderShare, so it must be set before SetDatas hands over the rows. A missing level row
 * means that the pet can't rise further.
 */
#include "Classes/UI/Pet/HeroPetTrainUpgradeNormalSubFrame.h"

#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/Hero/Player_Pet.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/Cells/D_PetCanvas.h"
#include "Classes/UI/Common/ShowRewardPopInfo.h"
#include "Classes/UI/Payment/PayAlertFrame.h"

// Marks the row that holds a percentage; _fillCell recognises it by this value.
constexpr Hero_Attr ShareOfHero{65};

void HeroPetTrainUpgradeNormalSubFrame::_initUI() {
    Click("#ButtonUpgrade", &HeroPetTrainUpgradeNormalSubFrame::_upgrade);
    Click("#CanvasItems.CanvasPet", [this] { ShowRewardPopInfo({GoodsKind::Pet, GetPet()->baseId, 0}, m_parent, 0); });
    Get<D_HeroPropertyListBox>("CanvasMain.HeroPropertyListBox")
        ->SetCallback([this](D_Canvas& row, const T_HeroProperty& data, D_HeroPropertyListBox::TextKind kind) {
            _fillCell(row, data, kind);
        });
}

// The hero's attack with its additions, times the percentage, cut to a whole number: 1000 + 250 at
// 25 percent is 312.5 and gives 312. Without a hero the share is 0.
static int shareOf(Hero* hero, int percent) {
    return hero ? int((hero->GetAttack() + hero->GetAttackAdd(true)) * (percent * 0.01)) : 0;
}

// The pet's form at the next level, which may be the present one.
static const T_HeroInfo& nextForm(const Hero& pet) {
    // With a NeedLvl of 10, a pet of level 9 keeps its form, and one of level 10 takes the next
    // form when it rises. The result refers to the table row itself, because Refresh compares
    // addresses to see whether the form changes.
    const T_HeroInfo* next = pet.level >= pet.info->NeedLvl ? StaticDB::GetHeroInfo(u16(pet.info->NextID)) : nullptr;
    return next ? *next : *pet.info;
}

void HeroPetTrainUpgradeNormalSubFrame::Refresh(bool) {
    Hero* pet = IsShow() ? GetPet() : nullptr;
    const T_PetInfo* row = pet ? StaticDB::GetPetInfo(pet->baseId) : nullptr;
    if (!row) return;
    const T_PetLvlItem* level = StaticDB::GetPetLvlItem(u8(pet->level));
    Visible({{"#LabelMax", !level},
             {"#CanvasItems.CanvasPet", level},
             {"#CanvasItems.ItemNewCanvas2", level},
             {"#ButtonUpgrade", level}});
    TextId("#LabelDesc", row->Hero_Text);

    Hero* hero = GetMainPlayer()->GetPossessionHeroByPetId(pet->baseId);
    const i32 attack = i32(pet->GetAttack()), speed = pet->info->Move_Speed, share = row->H_Additional;
    auto* list = Get<D_HeroPropertyListBox>("CanvasMain.HeroPropertyListBox");
    // Holds the present share for now, which is what the highest level displays. If a level
    // follows, it is replaced below.
    m_nextHolderShare = shareOf(hero, share);
    // With the current column hidden, the figures go into next. The value -1 differs even from a
    // share of 0, so _fillCell still sees a change and writes the percentage.
    if (!level)
        return list->SetDatas({{.attr = Attr_Attack, .next = attack},
                               {.attr = Attr_MoveSpeed, .value = -1, .next = speed},
                               {.attr = ShareOfHero, .value = -1, .next = share}},
                              {.hideCurrent = true, .showArrow = false});

    const T_HeroInfo& next = nextForm(*pet);
    const T_PetInfo* nextRow = StaticDB::GetPetInfo(next.Id);
    const i32 nextShare = nextRow ? nextRow->H_Additional : share;
    // In the same form a level adds one growth step: 500 + 20 = 520. A new form starts from its
    // own base: at level 10, 600 + 10 * 30 = 900.
    const i32 nextAttack = &next == pet->info ? attack + next.Attack_Grow : next.Attack + pet->level * next.Attack_Grow;
    // Takes out the present share for the current column and puts in the next one for _fillCell,
    // in one step.
    const int now = std::exchange(m_nextHolderShare, shareOf(hero, nextShare));
    list->SetDatas({{.attr = Attr_Attack, .value = attack, .add = now, .next = nextAttack},
                    {.attr = Attr_MoveSpeed, .value = speed},
                    {.attr = ShareOfHero, .value = share, .next = nextShare}});

    const T_ItemCustomData cards = PetCardCost(*pet, level->cards, true);
    Get<D_PetCanvas>("#CanvasItems.CanvasPet.PetCanvas")->SetPet(pet, false);
    auto* held = Get<D_ItemNewCanvas>("#CanvasItems.CanvasPet.ItemNewCanvas");
    held->SetNone(cards.count, cards.ownedCount);
    held->Refresh(cards.count, cards.ownedCount, true);
    Get<D_ItemNewCanvas>("#CanvasItems.ItemNewCanvas2")
        ->SetRes(ResourceType::Crystal, {.count = level->Mana, .ownedCount = GetMainPlayer()->GetCrystal()});
    // Cards alone decide whether the button works. A lack of crystal is dealt with in _upgrade,
    // where the player can still get some.
    Enable("#ButtonUpgrade", cards.ownedCount >= cards.count);
}

// The hero's part of the attack stands below the pet's own.
void HeroPetTrainUpgradeNormalSubFrame::_fillCell(D_Canvas& row, const T_HeroProperty& data,
                                                  D_HeroPropertyListBox::TextKind kind) {
    using enum D_HeroPropertyListBox::TextKind;
    // An unchanged figure gets no text of its own in the next column.
    const bool isRising = kind == Text_Next && data.next != data.value;
    if (data.attr == ShareOfHero) {
        if (kind == Text_Value) row.Text("Label", "%d%%", data.value);
        if (isRising) row.Text("LabelUp", "%d%%", data.next);
    } else if (data.attr == Attr_Attack) {
        // A hero's part of 0 is left out, so the cell then keeps to a single line.
        if (kind == Text_Value && data.add > 0) row.Text("Label", "%d\n+%d", data.value, data.add);
        if (isRising && m_nextHolderShare > 0) row.Text("LabelUp", "%d\n+%d", data.next, m_nextHolderShare);
    }
}

void HeroPetTrainUpgradeNormalSubFrame::_upgrade() {
    const u16 pet = GetPet()->baseId;
    const T_PetLvlItem* level = StaticDB::GetPetLvlItem(u8(GetPet()->level));
    if (!level) return;
    // With enough crystal the request goes out at once. Otherwise supplies from items come first,
    // and payment follows if AlertSupplyWithItemToType returns false.
    if (GetMainPlayer()->GetCrystal() >= level->Mana) return RequestPetUpGrade(pet, false, PetUp_Level);
    if (!Player_Res::AlertSupplyWithItemToType({{ResourceType::Crystal, level->Mana}}, PayAlert_RaisePet, {pet},
                                               m_parent))
        PayAlertFrame::m_pThis->DoPay(Pay_Crystal, level->Mana, PayAlert_RaisePet, {pet}, m_parent);
}
