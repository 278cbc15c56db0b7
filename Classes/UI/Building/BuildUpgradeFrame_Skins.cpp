// Looks of a building: the player gets them for items, strengthens them, and puts them on.
#include "Classes/DBC/StaticDB_BuildSkin.h"
#include "Classes/DBC/StaticDB_Building.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Logic/scene/ActionPlayer.h"
#include "Classes/Net/NetCenter/BuildingHandler.h"
#include "Classes/UI/Building/BuildSkinOffer.h"
#include "Classes/UI/Building/BuildUpgradeFrame.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/NodePicture.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_ListBox.h"

// Drives the part of the window where looks are browsed and chosen. ShowByBuildSkinInfo sets the
// building, its level and the wanted look, then ReflashBuildSkin loads the looks into m_skins,
// fills the cells and ends in _buildSkinSel. That selection decides between the look's own panel
// and the building's ordinary information, and then draws the picture and the buttons. m_skin
// carries the choice through refreshes and into the button handlers, while paging starts the whole
// path again with a look of another building.
static bool HasSeries(u8 mark) {
    // One look alone doesn't make a series: the arrows would have nowhere else to lead.
    return std::ranges::count_if(StaticDB::GetBuildSkins(),
                                 [&](const auto& entry) { return entry.second.type->TypeMark == mark; }) > 1;
}

void BuildUpgradeFrame::ShowByBuildSkinInfo(const T_BuildSkinInfo* skin) {
    if (!skin || !skin->building) return;
    // ReflashBuildSkin does nothing during an upgrade, so the mode must be left before it is
    // called.
    m_upgrade = false;
    // The player may not own such a building. Then m_building is empty, and the level data of
    // level 1 is used, as it is for a building still at level 0.
    m_building = GetMainPlayer()->GetBuildingByBaseIdMaxLvl(skin->building->Id);
    m_info = skin->building;
    m_level = StaticDB::GetBuildLvlInfo(m_info->Id, m_building ? std::max<u8>(m_building->level, 1) : 1);
    m_picture = -1;
    // ReflashBuildSkin loads the looks only into an empty list, so without this the previous
    // building's looks would remain.
    m_skins.clear();
    m_skin = skin->SkinId;
    // The state above is kept even while the window is closed; only the work on its controls is
    // skipped.
    if (!IsShow()) return;
    TextId("#LabelName", m_info->NameId);
    _refreshSkillInfo();
    ReflashBuildSkin();
}

// ---- the list

void BuildUpgradeFrame::ReflashBuildSkin() {
    enum { Used = 34797, Owned = 34793, NotOwned = 9610 };
    if (!IsShow() || !m_info || m_upgrade) return;
    if (m_skins.empty()) m_skins = StaticDB::GetBuildSkinInfoByBuildId(m_info->Id);
    auto* list = Get<D_ListBox>("CanvasMain.CanvaSkin.ListSkin");
    if (m_skins.empty() || !list) return;
    // Cells are rebuilt only when their number changes; otherwise the existing ones are filled
    // again.
    if (list->Count() != int(m_skins.size())) list->Build(int(m_skins.size()));
    for (size_t i = 0; i < m_skins.size(); ++i) {
        auto* cell = list->Data(int(i))->Get<D_Canvas>("CanvasCell");
        if (!cell) return;
        const T_BuildSkinInfo& skin = *m_skins[i];
        const bool isOwned = BuildSkinOffer(skin).owned;
        // Copies the look's id rather than holding the reference, which ends with this pass of the
        // loop.
        cell->OnClick([this, list, id = skin.SkinId](D_Control*) {
            if (list->IsClicked()) _buildSkinSel(id);
        });
        FillSkinCell(*cell, skin, m_building);
        cell->TextId("Label", m_building && IsBuildSkinWorn(skin) ? Used : isOwned ? Owned : NotOwned);
    }
    // Selects the same look again, so a refresh keeps the player's choice and also updates the
    // panel and buttons.
    _buildSkinSel(m_skin);
}

// Needs a filled m_skins and a list with as many cells, both of which ReflashBuildSkin ensures
// before it calls this or sets the handlers.
void BuildUpgradeFrame::_buildSkinSel(int skinId) {
    auto selected = std::ranges::find_if(m_skins, [&](const T_BuildSkinInfo* skin) { return skin->SkinId == skinId; });
    // An id that isn't among this building's looks, such as the initial -1, selects the first one.
    if (selected == m_skins.end()) selected = m_skins.begin();
    const T_BuildSkinInfo& skin = **selected;
    m_skin = skin.SkinId;
    const auto* list = Get<D_ListBox>("CanvasMain.CanvaSkin.ListSkin");
    for (size_t i = 0; i < m_skins.size(); ++i) list->Data(int(i))->Visible("CanvasCell.ImgSel", m_skins[i] == &skin);
    // Set before ReflashBuildInfo is called, because this flag keeps changes of the building from
    // refreshing the panel while a special look is open.
    m_showsSkin = skin.type->TypeMark != OwnLook;
    _resetPanels();
    if (m_showsSkin)
        _showSkin(skin);
    else
        ReflashBuildInfo();
    const bool isTotem = m_info->Type == BuildingType_Trap && m_info->SubType == Trap_Totem;
    const float scale = isTotem ? 0.6f : 0.5f;
    ShowNode(GetControl("CanvasMain.BuildingImg"),
             ActionPlayer::GetNodeWithShadow(m_info->Id, GetBuildSkinPicture(skin, m_building)), scale);
    // Runs after either branch, so the buttons and the cost follow the selected look whichever
    // panel was filled.
    _showSkinActions(skin);
}

// ---- the selected look

void BuildUpgradeFrame::_showSkin(const T_BuildSkinInfo& skin) {
    const bool hasSeries = HasSeries(skin.type->TypeMark);
    const bool isBasicTower = m_info->Type == BuildingType_Defence && m_info->SubType == Defence_Basic;
    Visible({{"CanvasMain.CanvasProperty", true},
             {"CanvasMain.CanvasInfo.LabelInfo", true},
             {"CanvasMain.CanvaSkin.LabelTip", isBasicTower},
             {"#ImgTipBg", true},
             {"#BtnNext", hasSeries},
             {"#BtnLast", hasSeries},
             {"#BtnSkinTip", true},
             {"#LabelNull", false}});
    TextId("CanvasMain.CanvasInfo.LabelInfo", skin.type->TypeText);
    Get<D_HeroPropertyListBox>("CanvasMain.CanvasProperty.HeroPropertyListBox")
        ->SetDatas(GetBuildSkinProperties(BuildSkinOffer(skin)));
}

void BuildUpgradeFrame::_showSkinActions(const T_BuildSkinInfo& skin) {
    auto& info = *Get<D_Canvas>("CanvasMain.CanvasInfo");
    const BuildSkinOffer offer(skin);
    const bool isSpecial = skin.type->TypeMark != OwnLook;
    // These two can't both hold, since one needs the look to be owned and the other needs it not
    // to be. A look that is owned and has no next level offers neither, and its cost is hidden.
    const bool canGrow = isSpecial && offer.owned && offer.next, canGet = isSpecial && !offer.owned;
    info.Visible({{"BtnList", true},
                  {"BtnList.CanvasExchange", canGet},
                  {"BtnList.CanvasUp", canGrow},
                  {"BtnList.CanvasUse", offer.owned && m_building && !IsBuildSkinWorn(skin)},
                  {"CanvasCost", canGrow || canGet}});
    info.Enable("BtnList.CanvasUp", offer.CanPay());
    info.Enable("BtnList.CanvasExchange", offer.CanPay());
    info.Get<D_ItemNewCanvas>("CanvasCost.Item")
        ->SetItem(offer.cost.id, {.count = offer.cost.amount, .ownedCount = offer.held});
    // The handlers read m_skin when clicked, which _buildSkinSel keeps equal to the look shown
    // here. Only the exchange asks first, through AlertFrame; the other two send their request
    // directly.
    info.Click("BtnList.CanvasExchange",
               [this] { AlertFrame::m_pThis->Show(Alert_ExchangeBuildingSkin, {m_skin}, this); });
    info.Click("BtnList.CanvasUp", [this] { RequestBuildSkinIntensify(m_skin); });
    info.Click("BtnList.CanvasUse", [this] { RequestBuildSkinSwitch(m_info->Id, m_skin); });
    CentreRow(info.Get<D_Canvas>("BtnList"), 50);
    // A layout may need the buttons' place for the list of what the building holds, while its own look is shown.
    if (D_Control* place = info.GetControl(isSpecial ? "SkinPlace" : "OwnPlace"))
        info.Get("BtnList")->setPosition(place->getPosition());
}

// After the last look of a building comes the first look of the next building.
void BuildUpgradeFrame::_turnSkinPage(int step) {
    const T_BuildSkinInfo* shown = StaticDB::GetBuildSkinInfo(m_skin);
    if (!shown) return;
    std::vector<const T_BuildSkinInfo*> series;
    // Looks without a building are left out, as ShowByBuildSkinInfo would return on them and
    // paging would get stuck.
    for (const auto& [id, skin] : StaticDB::GetBuildSkins())
        if (skin.type == shown->type && skin.building) series.push_back(&skin);
    // The position is found by building and not by the selected look, so it is that building's
    // first entry in the series.
    const auto current =
        std::ranges::find_if(series, [&](const T_BuildSkinInfo* skin) { return skin->building == m_info; });
    if (current == series.end()) return;
    const size_t place = current - series.begin();
    // Adding the size first keeps a step back from going below zero: with 4 looks, place 0 and
    // step -1 give (0 + 4 - 1) % 4 = 3, and place 3 with step 1 wraps to 0.
    ShowByBuildSkinInfo(series[(place + series.size() + step) % series.size()]);
}
