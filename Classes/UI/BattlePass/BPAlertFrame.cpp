/*
 * Shows one of four explanations of the season pass, chosen by the kind given to Show, which
 * switches the parts of the layout and fills in the matching text. For a level-up it also offers
 * two ways forward: a tap leads to the tasks, or uses the item that gives pass exp.
 */
#include "Classes/UI/BattlePass/BPAlertFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_BattlePass.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/BattlePass/Player_BattlePass.h"
#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Net/NetCenter/ItemHandler.h"
#include "Classes/UI/Bag/ItemUsePopFrame.h"
#include "Classes/UI/BattlePass/BPSubFrame.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/Cells/ItemIn.h"

void BPAlertFrame::_initUI() {
    HideLeftovers({"#CanvasLvUp.LvUp0.Label"});
    // The shade may be absent from the layout. Where it exists, a tap on it closes the form
    // without a sound.
    if (GetControl("ImageShade"))
        Click(
            "ImageShade", [this] { Close(false); }, Audio_None);
    Click("#CanvasLvUp.LvUp0.ImageIcon", [this] {
        Close(false);
        BPSubFrame::m_pThis->Sel(BPTab_Tasks);
    });
    Click("#CanvasLvUp.LvUp1.ImageIcon", [this] {
        Close(false);
        _useItem();
    });
}

void BPAlertFrame::_closeClickEvt(D_Control*) {
    PlayClickSound();
    Close(false);
}

void BPAlertFrame::Show(E_BPAlertShowType kind, const TypeResInfoBig* reward) {
    constexpr int RaiseIt = 127016;
    FormBase::Show(true);
    // A loop box without a reward hides its canvas and shows only the text, so a null reward is
    // allowed for each kind.
    Visible({{"#CanvasLvUp", kind == BPAlert_LevelUp},
             {"#CanvasLoopBox", kind == BPAlert_LoopBox && reward},
             {"#LabelInfo", kind != BPAlert_LevelUp}});
    SetTitle(GetTextInfo(kind == BPAlert_LevelUp ? RaiseIt : Phrase::GoodToKnow));
    switch (kind) {
        case BPAlert_LoopExp:
            return ScrollText("#LabelInfo", FormatText(GetTextInfo(128036), {StaticDB::GetBPSettings().LoopExp}));
        case BPAlert_Loop:
            return ScrollText("#LabelInfo", GetTextInfo(128047));
        case BPAlert_LoopBox:
            if (reward) ItemIn(*Get<D_Canvas>("#CanvasLoopBox.CanvasItem"), true).SetTypeResInfoBig(*reward);
            return ScrollText("#LabelInfo", GetTextInfo(38006));
        case BPAlert_LevelUp:
            // The number is how many of the pass item the player has in the bag.
            return Text("#CanvasLvUp.LvUp1.Label", "%d", CItemMgr::m_pThis->GetItemNumByID(StaticDB::GetBPItem()));
    }
}

void BPAlertFrame::_useItem() {
    constexpr int LastLevel = 127039, NoItem = 127007;
    const u16 item = StaticDB::GetBPItem();
    // The level is tested before the bag, so a player at the last level reads that reason even
    // without an item. An item unknown to the database ends the attempt before the bag is looked
    // at.
    if (Refuse(Player_BattlePass::m_pThis->GetBPProgress().level >= StaticDB::GetBPSettings().LastLevel, LastLevel))
        return;
    if (!StaticDB::GetItemDBInfo(item) || Refuse(CItemMgr::m_pThis->GetItemNumByID(item) < 1, NoItem)) return;
    ItemUsePopFrame::m_pThis->UseItem(UseType_PassExp, item, 1);
}
