// Bonds between pets, and the contract, which strengthens heroes with great pets.
#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/Player_Pet.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/Cells/D_PetCanvas.h"
#include "Classes/UI/Common/Cells/ItemIn.h"
#include "Classes/UI/Pet/HeroNewPetAdditionFrame.h"
#include "engine/Action.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/PartAt.h"

// ---- bonds

static int levelOf(const T_PetAddInfo& bond) {
    // A bond is as strong as its weakest pet. Levels 3, 5 and 2 give 2, and one missing pet gives
    // 0, which the callers treat as an inactive bond. The start value only has to lie above real
    // levels.
    int lowest = 255;
    for (int mark : bond.Mark) {
        const Hero* pet = GetMainPlayer()->GetPetDateByMarkId(u16(mark));
        lowest = std::min(lowest, pet ? pet->level : 0);
    }
    return lowest;
}

static std::string worthOf(const T_PetAddLvl& level) {
    // The first of Number1 and Number2 that is at least 1 is shown, as a percentage and a plain
    // number respectively. If neither is, Number3 is shown as a percentage. _showTip makes the
    // same choice and has to stay in step.
    if (level.Number1 >= 1) return FormatText("(+%d%%)", {level.Number1});
    return level.Number2 >= 1 ? FormatText("(+%d)", {level.Number2}) : FormatText("(+%d%%)", {level.Number3});
}

void HeroNewPetAdditionFrame::_fillBond(D_Canvas& cell, u16 id) {
    const T_PetAddInfo* bond = StaticDB::GetPetAddInfo(id);
    if (!bond) return;
    const int level = levelOf(*bond);
    cell.Image("ImageIcon", bond->Icon);
    cell.Grey("ImageIcon", !level);
    D_Control* icon = cell.Get("ImageIcon");
    // _showTip gets nothing but the icon, so the bond's id travels in its tag.
    icon->setTag(id);
    icon->AppendEvent(Evt_Down, {this, &HeroNewPetAdditionFrame::_showTip});
    // The tip lasts as long as the touch. All three ways a touch can end must hide it, or it would
    // stay after the finger slid off the icon.
    for (D_UI_EvtType end : {Evt_Click, Evt_UpOutside, Evt_Cancel})
        icon->AppendEvent(end, {this, &HeroNewPetAdditionFrame::_hideTip});

    cell.ForEach("CanvasPet%d", 0, 3, [&](D_Canvas& place, int n) {
        // The cell has three places. A bond of two pets hides the third and leaves it unfilled.
        place.setVisible(size_t(n) < bond->Mark.size());
        if (size_t(n) >= bond->Mark.size()) return;
        const u16 mark = u16(bond->Mark[size_t(n)]);
        const Hero* pet = GetMainPlayer()->GetPetDateByMarkId(mark);
        auto* head = place.Get<D_PetCanvas>("PetCanvas");
        head->SetPet(mark, false);
        head->SetGray(!pet);
        place.TextId("LabelLevel", Phrase::Lv, pet ? pet->level : 1);
        // The corners follow the level of the whole bond, so they stay dim beside an owned pet
        // while a partner is missing.
        for (const char* corner : {"ImageLeft", "ImageRight"})
            place.Image(corner, level ? "ui/res/HeroNew/Angle01.png" : "ui/res/HeroNew/Angle03.png");
    });
    cell.TextId("LabelAddLevel", Phrase::Lv, std::max(level, 1));
    cell.Visible("ImageNumBg", IsArial());
    cell.Image("ImageLineMain", level ? "ui/res/HeroNew/box01.png" : "ui/res/HeroNew/box03.png");
    cell.TextId("CanvasTitle.LabelTitle", bond->NameId);
    // An inactive bond is labelled with level 1 but has no bonus text, because the lookup is
    // skipped at level 0.
    const T_PetAddLvl* worth = level ? StaticDB::GetPetAddLvl(id, u8(level)) : nullptr;
    cell.Text("CanvasTitle.LabelAddition", worth ? worthOf(*worth) : "");
    // Placed after both texts are set, as their widths decide where the parts go.
    PlaceRow(cell.Get<D_Canvas>("CanvasTitle"), 5);
}

void HeroNewPetAdditionFrame::_hideTip(D_Control*) { Visible("CanvasTip", false); }

void HeroNewPetAdditionFrame::_showTip(D_Control* icon) {
    constexpr int Percent = 113037, Number = 113035;
    constexpr engine::Color White{255, 255, 255}, Green{19, 255, 0};
    const T_PetAddInfo& bond = *StaticDB::GetPetAddInfo(u16(icon->getTag()));
    const T_PetAddLvl* present = StaticDB::GetPetAddLvl(bond.ID, u8(levelOf(bond)));
    auto* tip = Get<D_Canvas>("CanvasTip");
    // The icon's position is relative to its own parent, so it goes through world coordinates into
    // those of the tip's parent.
    const engine::Point corner = tip->getParent()->toNode(icon->getParent()->toWorld(icon->getPosition()));
    // Puts the tip at the icon's right edge and centres it vertically: an icon 80 high and a tip
    // 200 high shift it by -60.
    tip->setPosition({corner.x + float(icon->_width()), corner.y + float((icon->_height() - tip->_height()) / 2)});
    tip->setVisible(true);
    // The tip has eight labels, Label1 to Label8. Those past the bond's last level are hidden, and
    // levels past the eighth are not shown.
    for (size_t i = 0; i < 8; ++i) {
        const std::string path = FormatText("Label%d", {i + 1});
        tip->Visible(path, i < bond.levels.size());
        if (i >= bond.levels.size()) continue;
        const T_PetAddLvl& row = bond.levels[i];
        const bool isNumber = row.Number1 < 1 && row.Number2 >= 1;
        tip->TextId(path, isNumber ? Number : Percent, row.Lv,
                    isNumber           ? row.Number2
                    : row.Number1 >= 1 ? row.Number1
                                       : row.Number3);
        // Compares addresses, not levels, so the present row turns green only if GetPetAddLvl
        // points into this same bond.levels. The others are set to white because the labels still
        // have the colours of the last bond shown.
        tip->Get<D_Label>(path)->SetColor(&row == present ? Green : White);
    }
}

// ---- the contract

static const T_PetContract* contract(int ahead) {
    // With ahead 0 this is the present contract and with 1 the next, which is null after the last
    // one.
    return StaticDB::GetPetContractInfo(Player_Pet::m_pThis->GetPetGashaponInfo()->contract + ahead);
}

void HeroNewPetAdditionFrame::_refreshContract(bool effect) {
    constexpr u16 Light = 716;
    const T_PetContract *now = contract(0), *next = contract(1);
    if (!IsShow() || m_curTab != Tab_Contract || !now) return;
    Visible({{"#ContractTip", !next}, {"#BtnUpContract", next}, {"#Items", next}});
    // Consecutive contracts can share a level. A step within the level is labelled as a breach, a
    // step to a new level as an upgrade.
    TextId("#BtnUpContract.Label", !next || next->Level == now->Level ? Phrase::Breach : Phrase::Upgrade);
    if (next) _fillItems(next->Item);

    auto* list = Get<D_HeroPropertyListBox>("#ContractList");
    list->RemoveUpgradeEffect();
    // Also cancels the delayed call of an effect still running. Without this it would clear the
    // playing state and swap the rows in the middle of the new effect.
    list->stopAllActions();
    if (IsEffectPlaying() != effect) SetEffectPlaying(effect);  // the former effect may have been cut short
    if (!effect) return _resetPropertyList();
    _stopUIEffect("CanvasContract.CanvasLeft.A_2");
    _playUIEffect(Light, "CanvasContract.CanvasLeft.A_2");
    list->PlayUpgradeEffect();
    // The rows keep the former values during the effect and change after 0.9 seconds.
    // _resetPropertyList reads the contract again at that moment, so nothing has to be captured
    // but the frame.
    list->runAction(engine::act::sequence({engine::act::delay(0.9f), engine::act::call([this] {
                                               SetEffectPlaying(false);
                                               _resetPropertyList();
                                           })}));
}

// A single item stands higher, and so does the middle one of three.
void HeroNewPetAdditionFrame::_fillItems(const std::vector<TypeResInfoBig>& items) {
    auto* places = Get<D_Canvas>("#Items");
    size_t count = 0;
    for (D_Control* place : places->GetControls()) {
        place->setVisible(count < items.size());
        // Once the items run out, the remaining places have just been hidden and need no filling.
        if (count == items.size()) continue;
        // Undoes the raise from an earlier fill, in which another place may have been the middle
        // one.
        place->setPositionY(0);
        ItemIn(*PartAt<D_Canvas>(places, count)).SetTypeResInfoBig(items[count], true, 0, true);
        ++count;
    }
    PlaceRow(places, Gaps_Between);
    // Integer division finds the middle: place 0 of one item, place 1 of three. An even count has
    // no middle and stays level.
    if (count % 2) PartAt(places, count / 2)->setPositionY(float(GetFixedPos(80)));
    // Each cost must be covered. A contract without items leaves the button enabled, as all_of is
    // true for an empty list.
    Enable("#BtnUpContract", std::ranges::all_of(items, [](auto& item) { return IsPlayerTypeResEnough(&item); }));
}

void HeroNewPetAdditionFrame::_resetPropertyList() {
    const T_PetContract *now = contract(0), *next = contract(1);
    if (!now) return;
    // The member pointer picks the same column from both contracts. Without a next one the row
    // shows just its present value.
    const auto row = [&](int attribute, i32 T_PetContract::*value) {
        return T_HeroProperty{.attr = Hero_Attr(attribute),
                              .value = now->*value,
                              .next = next ? next->*value : T_HeroProperty::None,
                              .suffix = "%"};
    };
    // Within the same level the level row has no next value, while the bonus rows below still show
    // theirs.
    const bool isHigher = next && next->Level > now->Level;
    _showRows("CanvasContract.CanvasRight.ScrollSuit", *Get<D_HeroPropertyListBox>("#ContractList"),
              {{.attr = Attr_LevelIcon,
                .value = now->Level,
                .next = isHigher ? next->Level : T_HeroProperty::None,
                .prefix = "Lv"},
               row(70, &T_PetContract::Attack),
               row(75, &T_PetContract::Hit_DMG),
               row(72, &T_PetContract::Roquet),
               row(76, &T_PetContract::Crit)});
}
