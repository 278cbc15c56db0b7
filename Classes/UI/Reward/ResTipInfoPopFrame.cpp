/*
 * Fills one small window with the name and text of an item or a spell, and passes resources on to
 * MainUIResTipInfoPopFrame. ShowItem and ShowPveMagicInfo both show the window, call _fill and
 * then switch the item cell on or off. As they share one instance, each must set every part that
 * the other may have changed.
 */
#include "Classes/UI/Reward/ResTipInfoPopFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/DBC/StaticDB_Magic.h"
#include "Classes/Logic/City/Player_Magic.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Main/MainUIResTipInfoPopFrame.h"
#include "uitoolkit/D_Frame.h"

// Type 0 stands for no resource and opens nothing. The other window is attached to the main frame,
// if there is one, before it is shown.
void ResTipInfoPopFrame::Show(int resourceType) {
    if (!resourceType) return;
    if (GetMainFrame()) GetMainFrame()->SetPopFrame(MainUIResTipInfoPopFrame::m_pThis);
    MainUIResTipInfoPopFrame::m_pThis->Show(resourceType);
}

void ResTipInfoPopFrame::_initUI() {
    GetRoot()->SetEvtPriority(-3);
    for (const char* closes : {"ImgBkg", "#ButtonClose"}) Click(closes, [this] { Close(false); });
    HideLeftovers({"#GemInfoCanvas", "TipLabel"});
}

void ResTipInfoPopFrame::_fill(const char* name, const char* text, const std::string& picture) {
    Visible("ImgBkg");
    Text("CanvasInfo.NameLabel", name);
    ScrollText("CanvasInfo.ContentLabel", text);
    // The picture and its background go together. Without a picture both are hidden, so that none
    // remains from the spell shown before.
    Visible({{"CanvasInfo.Img", !picture.empty()}, {"CanvasInfo.ImgBg", !picture.empty()}});
    if (!picture.empty()) Image("CanvasInfo.Img", picture);
}

void ResTipInfoPopFrame::ShowItem(int id) {
    Show();
    const T_ItemInfo* item = StaticDB::GetItemDBInfo(u16(id));
    // An unknown id leaves the window open with empty texts and no cell. The picture stays empty
    // for items, as the cell shows them.
    _fill(item ? GetTextInfo(item->NameId) : "", item ? GetTextInfo(item->TextId) : "", "");
    Visible("#ItemNewCanvas", item);
    if (item) Get<D_ItemNewCanvas>("#ItemNewCanvas")->SetItem(u16(id));
}

void ResTipInfoPopFrame::ShowPveMagicInfo(int id) {
    Show();
    const T_MagicInfo* magic = StaticDB::GetMagicInfo(u16(id));
    // Level 0 is raised to 1, so a spell that the player hasn't learned is described as it would
    // be at its first level.
    const T_MagicLvlInfo* level =
        StaticDB::GetMagicLvlInfo(u16(id), u8(std::max(my<Player_Magic>()->GetMagicLevel(id), 1)));
    _fill(level ? GetTextInfo(level->NameID) : "", level ? GetTextInfo(level->TextId) : "",
          magic && level ? magic->ImageIcon : "");
    Visible("#ItemNewCanvas", false);
}
