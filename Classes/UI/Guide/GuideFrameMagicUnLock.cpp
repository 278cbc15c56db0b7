/*
 * Opens a window about one spell, with the name from its first level and its icon from the spell's
 * table. One spell id gets a text and pictures of its own, and the others share the rest.
 */
#include "Classes/UI/Guide/GuideFrameMagicUnLock.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_Magic.h"
#include "uitoolkit/D_Canvas.h"

void GuideFrameMagicUnLock::_initUI() {
    Click("CanvasMain.StepBtn", [this] { Close(true); });
}

void GuideFrameMagicUnLock::_setText() { TextId("CanvasMain.StepBtn.Label", 1707); }

void GuideFrameMagicUnLock::Show(int id) {
    constexpr int Spells = 10012, Reinforcements = 8, OfReinforcements = 34062, OfOthers = 34061;
    const T_MagicInfo* magic = StaticDB::GetMagicInfo(u16(id));
    // Without a first level there is no name to show, so the window stays closed.
    if (!magic || magic->levels.empty()) return;
    Show(true);
    SetTitle(GetTextInfo(Spells));
    const bool brings = id == Reinforcements;
    auto& content = *Get<D_Canvas>("CanvasMain.ContentCanvs");
    content.Visible({{"ImgInfo_1", !brings}, {"ImgInfo_2", brings}, {"ImgMagic_8", brings}});
    content.TextId("TitleLabel", magic->levels.front().NameID);
    content.TextId("ContentLabel", brings ? OfReinforcements : OfOthers);
    content.Image("ImgMagic", magic->ImageIcon);
}
