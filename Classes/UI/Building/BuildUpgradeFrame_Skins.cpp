// Looks of a building: the player gets them for items, strengthens them, and puts them on.
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_BuildSkin.h"
#include "Classes/DBC/StaticDB_Building.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Logic/scene/ActionPlayer.h"
#include "Classes/Net/NetCenter/BuildingHandler.h"
#include "Classes/UI/Building/BuildUpgradeFrame.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/NodePicture.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_ListBox.h"

constexpr u16 Reward_Item = 9;

static int Held(const TypeResInfoBig& cost) {
    return cost.kind == Reward_Item ? CItemMgr::m_pThis->GetItemNumByID(cost.id) : 0;
}

static bool HasSeries(u8 mark) {
    return std::ranges::count_if(StaticDB::GetBuildSkins(),
                                 [&](const auto& entry) { return entry.second.type->TypeMark == mark; }) > 1;
}

const T_BuildSkinLvlInfo* BuildUpgradeFrame::_owned(const T_BuildSkinInfo& skin) const {
    return GetMainPlayer()->GetBuildSkinInfoBySkinID(skin.SkinId);
}

bool BuildUpgradeFrame::_isUsed(const T_BuildSkinInfo& skin) const {
    const T_BuildSkinLvlInfo* worn = GetMainPlayer()->GetBuildSkinBindInfo(skin.building ? skin.building->Id : 0);
    return worn ? worn->skin == &skin : skin.type->TypeMark == OwnLook;
}

int BuildUpgradeFrame::_pictureLevel(const T_BuildSkinInfo& skin) const {
    const bool isCenter = m_info->Type == BuildingType_Defence && m_info->SubType == 1 && m_info->DependBaseId == 0;
    const int level = m_building ? std::max<int>(m_building->level, 1) : isCenter ? m_info->LevelCount() : 1;
    return level - 100 + skin.type->TypeMark * 100;
}

void BuildUpgradeFrame::ShowByBuildSkinInfo(const T_BuildSkinInfo* skin) {
    if (!skin || !skin->building) return;
    m_upgrade = false;
    m_building = GetMainPlayer()->GetBuildingByBaseIdMaxLvl(skin->building->Id);
    m_info = skin->building;
    m_level = StaticDB::GetBuildLvlInfo(m_info->Id, m_building ? std::max<u8>(m_building->level, 1) : 1);
    m_picture = -1;
    m_skins.clear();
    m_skin = skin->SkinId;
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
    if (m_skins.size() < 2 || !list) return;
    if (list->Count() != int(m_skins.size())) list->Build(int(m_skins.size()));
    for (size_t i = 0; i < m_skins.size(); ++i) {
        auto* cell = list->Data(int(i))->Get<D_Canvas>("CanvasCell");
        if (!cell) return;
        const T_BuildSkinInfo& skin = *m_skins[i];
        const bool isOwned = _owned(skin);
        cell->OnClick([this, list, id = skin.SkinId](D_Control*) {
            if (list->IsClicked()) _buildSkinSel(id);
        });
        cell->Grey("ImgBg", !isOwned);
        cell->TextId("Label", m_building && _isUsed(skin) ? Used : isOwned ? Owned : NotOwned);
        ShowNode(cell->GetControl("CanvasBuild"), ActionPlayer::GetNodeWithShadow(m_info->Id, _pictureLevel(skin)),
                 0.25f);
    }
    _buildSkinSel(m_skin);
}

void BuildUpgradeFrame::_buildSkinSel(int skinId) {
    auto selected = std::ranges::find_if(m_skins, [&](const T_BuildSkinInfo* skin) { return skin->SkinId == skinId; });
    if (selected == m_skins.end()) selected = m_skins.begin();
    const T_BuildSkinInfo& skin = **selected;
    m_skin = skin.SkinId;
    const auto* list = Get<D_ListBox>("CanvasMain.CanvaSkin.ListSkin");
    for (size_t i = 0; i < m_skins.size(); ++i) list->Data(int(i))->Visible("CanvasCell.ImgSel", m_skins[i] == &skin);
    m_showsSkin = skin.type->TypeMark != OwnLook;
    m_picture = -1;
    _resetPanels();
    if (m_showsSkin)
        _showSkin(skin);
    else
        ReflashBuildInfo();
    if (m_showsSkin || !m_building) {
        const float scale = m_info->Type == BuildingType_Totem ? 0.6f : 0.5f;
        ShowNode(GetControl("CanvasMain.BuildingImg"), ActionPlayer::GetNodeWithShadow(m_info->Id, _pictureLevel(skin)),
                 scale);
    }
    _showSkinActions(skin);
}

// ---- the selected look

void BuildUpgradeFrame::_showSkin(const T_BuildSkinInfo& skin) {
    constexpr Hero_Attr Level{60}, Health{1};
    const bool hasSeries = HasSeries(skin.type->TypeMark);
    Visible({{"CanvasMain.CanvasProperty", true},
             {"CanvasMain.CanvasInfo.LabelInfo", true},
             {"CanvasMain.CanvaSkin.LabelTip", m_info->Type == BuildingType_Defence && m_info->SubType == 1},
             {"#ImgTipBg", true},
             {"#BtnNext", hasSeries},
             {"#BtnLast", hasSeries},
             {"#BtnSkinTip", true},
             {"#LabelNull", false}});
    TextId("CanvasMain.CanvasInfo.LabelInfo", skin.type->TypeText);

    const T_BuildSkinLvlInfo* owned = _owned(skin);
    const T_BuildSkinLvlInfo* next =
        owned ? StaticDB::GetBuildSkinLvlInfoBySkinLvId(owned->NextLvId) : skin.GetLvlInfo(1);
    const auto row = [&](Hero_Attr attribute, int value, int nextValue) {
        T_HeroProperty row;
        row.attr = attribute;
        row.value = value;
        row.next = next ? nextValue : T_HeroProperty::Maximum;
        return row;
    };
    T_HeroProperty health = row(Health, owned ? owned->Hp : 0, next ? next->Hp : 0);
    health.prefix = "+";
    health.suffix = "%";
    if (auto* list = Get<D_HeroPropertyListBox>("CanvasMain.CanvasProperty.HeroPropertyListBox"))
        list->SetDatas(std::vector{row(Level, owned ? owned->Lv : 0, next ? next->Lv : 0), health}, {});
}

void BuildUpgradeFrame::_showSkinActions(const T_BuildSkinInfo& skin) {
    auto& info = *Get<D_Canvas>("CanvasMain.CanvasInfo");
    const T_BuildSkinLvlInfo* owned = _owned(skin);
    const bool isSpecial = skin.type->TypeMark != OwnLook;
    const T_BuildSkinLvlInfo* next =
        owned && isSpecial ? StaticDB::GetBuildSkinLvlInfoBySkinLvId(owned->NextLvId) : nullptr;
    const bool canGrow = next && next->Lv > 1, canGet = !owned && isSpecial;
    const TypeResInfoBig& cost = owned ? owned->Resources : skin.ChangeRes;
    const bool canPay = Held(cost) >= cost.amount;
    info.Visible({{"BtnList", true},
                  {"BtnList.CanvasExchange", canGet},
                  {"BtnList.CanvasUp", canGrow},
                  {"BtnList.CanvasUse", owned && m_building && !_isUsed(skin)},
                  {"CanvasCost", canGrow || canGet}});
    info.Enable("BtnList.CanvasUp", canPay);
    info.Enable("BtnList.CanvasExchange", canPay);
    if (auto* item = info.Get<D_ItemNewCanvas>("CanvasCost.Item"))
        item->SetItem(cost.id, {.count = cost.amount, .ownedCount = Held(cost)});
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
    for (const auto& [id, skin] : StaticDB::GetBuildSkins())
        if (skin.type == shown->type && skin.building) series.push_back(&skin);
    const auto current =
        std::ranges::find_if(series, [&](const T_BuildSkinInfo* skin) { return skin->building == m_info; });
    if (current == series.end()) return;
    const size_t place = current - series.begin();
    ShowByBuildSkinInfo(series[(place + series.size() + step) % series.size()]);
}
