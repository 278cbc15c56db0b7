/*
 * Shows a rune's values beside a hero and turns the buttons into inlay requests. A rune that the
 * hero has can be taken out or exchanged through HeroRuneChooseFrame. Another rune can be put in,
 * or the window names the inscription level that it needs. The result of the window tells
 * HeroRuneChooseFrame whether to close as well.
 */
#include "Classes/UI/HeroRune/HeroRuneDetailFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/Player_HeroRune.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Net/NetCenter/RuneHandler.h"
#include "Classes/UI/Common/Cells/D_PropertyCanvas.h"
#include "Classes/UI/Common/Cells/D_RuneCanvas.h"
#include "Classes/UI/HeroRune/HeroRuneChooseFrame.h"
#include "Classes/UI/HeroRune/Inscription.h"

void HeroRuneDetailFrame::Show(Hero* hero, u16 rune, bool animated) {
    m_hero = hero;
    m_rune = rune;
    // placeOf and _isInlaid use the rune's row and the hero without a test, so the window must not
    // open when either is absent.
    if (hero && StaticDB::GetRunesInfoById(rune)) AlertSimpleFrame::Show(animated);
}

void HeroRuneDetailFrame::_initUI() {
    Get<D_PropertyCanvas>("CanvasMain.PropertyAttack")->SetPropertyIcon(Attr_Attack);
    Get<D_PropertyCanvas>("CanvasMain.PropertyHP")->SetPropertyIcon(Attr_HP);
    Click("#ButtonUnload", &HeroRuneDetailFrame::_takeOut);
    Click("#ButtonReplace", &HeroRuneDetailFrame::_replace);
}

bool HeroRuneDetailFrame::_isInlaid() const { return m_hero->HasPosysById(m_rune); }

void HeroRuneDetailFrame::_initData() {
    constexpr int Replace = 34298, PutIn = 44414;
    SetButtonOKVisible(false);
    // Without this reset an Inlaid from an earlier opening would close HeroRuneChooseFrame after a
    // mere look.
    m_returnValue = 0;
    const T_EquipmentLvlInfo& rune = *StaticDB::GetRunesLvlInfoById(m_rune);
    SetTitleId(rune.owner->NameID);
    auto& main = *Get<D_Canvas>("CanvasMain");
    main.Text("LabelAttack", "+%d", rune.Attack);
    main.Text("LabelHP", "+%d", rune.Hp);
    main.Get<D_RuneCanvas>("RuneCanvas")->SetRune(m_rune);
    ScrollText("CanvasMain.CanvasDesc.LabelDesc", GetTextInfo(rune.TxtID));
    Visible({{"#ButtonUnload", _isInlaid()}, {"#ButtonReplace", true}, {"#LabelNotReplace", false}});
    TextId("#ButtonReplace.Label", _isInlaid() ? Replace : PutIn);
    // This can replace the button with a label, so it follows the default visibility and precedes
    // the centring.
    if (!_isInlaid()) _showReason(rune);
    CentreRow(Get("#ButtonReplace")->GetCanvas(), 24);
}

void HeroRuneDetailFrame::_showReason(const T_EquipmentLvlInfo& rune) {
    constexpr int FirstOpensAt = 44374, SecondOpensAt = 2091;
    const bool isSecond = rune.owner->RunesType;
    const T_InscriptionLvlInfo* now = Inscription(*m_hero).now;
    // With a limit of 3, a rune of level 3 returns here and keeps its button, while one of level 4
    // goes on to find the inscription level that admits it.
    if (rune.level <= (!now ? 0 : isSecond ? now->LvlMax1 : now->LvlMax)) return;
    const T_InscriptionLvlInfo* opens = isSecond ? StaticDB::GetInscriptionLvlInfoByLvlMax1(rune.level)
                                                 : StaticDB::GetInscriptionLvlInfoByLvlMax(rune.level);
    // If no inscription level is found for the rune, the button stays.
    if (!opens) return;
    Visible({{"#LabelNotReplace", true}, {"#ButtonReplace", false}});
    if (isSecond) return TextId("#LabelNotReplace", SecondOpensAt, Inscription::Shown(opens->Lvl));
    TextId("#LabelNotReplace", FirstOpensAt, opens->Lvl);
}

// ---- inlaying and taking out

bool HeroRuneDetailFrame::_checkUninlay(u16 rune) {
    constexpr int NoRoom = 44378;
    const T_ItemInfo* item = StaticDB::GetItemDBInfo(rune);
    // A stack must have space for one more: if StackNum is 99, holding 98 passes and 99 is
    // refused. A rune without an item row passes.
    return !Refuse(item && CItemMgr::m_pThis->GetItemNumByID(rune) >= item->StackNum, NoRoom);
}

static int placeOf(u16 rune) { return StaticDB::GetRunesInfoById(rune)->RunesType; }

void HeroRuneDetailFrame::_takeOut() {
    if (!_checkUninlay(m_rune)) return;
    // The tables count places from 0, the request from 1.
    Player_HeroRune::m_pThis->DoRequestInlayHeroPosy(Inlay_Take, m_hero->id, m_rune, placeOf(m_rune) + 1);
    Close(true);
}

void HeroRuneDetailFrame::_replace() {
    const int place = placeOf(m_rune);
    if (_isInlaid()) {
        // The exchange will bring this rune back to the bag, so the room is tested before the
        // player chooses another.
        if (!_checkUninlay(m_rune)) return;
        Close(true);
        return HeroRuneChooseFrame::m_pThis->Show(m_hero, u32(place), true);
    }
    const u16 present = m_hero->GetPosyIdByIndex(u8(place));
    // The rune that leaves the hero needs the room, not the one that goes in. An empty place needs
    // no test.
    if (present && !_checkUninlay(present)) return;
    // This must precede Close, as HeroRuneChooseFrame reads the result when this window is popped.
    m_returnValue = Inlaid;
    Close(true);
    Player_HeroRune::m_pThis->DoRequestInlayHeroPosy(present ? Inlay_Replace : Inlay_Put, m_hero->id, m_rune,
                                                     place + 1);
}
