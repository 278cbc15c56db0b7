/*
 * Shows a building of the alliance's Domain, either as it is or with what its next level adds and
 * costs. Show stores the building's id and the wanted view, and _initData then looks up the
 * building and the rows of its levels and fills the picture, properties, price and list of
 * buildings from them. A null next tells the helpers that there is no upgrade to show. The button
 * checks the conditions again and leads to PayAlertFrame, whose order the handler for
 * PayAlert_UpgradeInAlliance sends on.
 */
#include "Classes/UI/AllianceCity/CD_BuildingFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Building.h"
#include "Classes/Logic/Alliance/ConsortiaPlayer.h"
#include "Classes/Logic/City/Player_BuildingRules.h"
#include "Classes/Logic/Player/OpenPrivilege.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/Logic/scene/ActionPlayer.h"
#include "Classes/UI/Building/SayMissing.h"
#include "Classes/UI/Common/Cells/D_HeroPropertyListBox.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/MsgInfoFrame.h"
#include "Classes/UI/Common/NodePicture.h"
#include "Classes/UI/Payment/PayAlertFrame.h"
#include "uitoolkit/D_ListBox.h"

constexpr u8 Hall = 16;  // the kind of building that allows all others

// Kinds that IsConsortiaHomes accepts keep the time from the table, the others have it adjusted by
// the build-time privilege.
static u32 timeOf(const T_BuildInfo& info, const T_BuildLvlInfo& level) {
    const u32 time = u32(level.Upgrade_Time);
    return StaticDB::IsConsortiaHomes(info.Type, info.SubType)
               ? time
               : StaticDB::GetPrivilegeValue(Privileges_OfCity, Privilege_BuildTime, time);
}

void CD_BuildingFrame::_initUI() { Click("CanvasMain.CanvasUp.BtnUp", &CD_BuildingFrame::_clickUpgradeEvt); }

// Searched by id at each use, so that a building that has gone gives null and not a dangling
// pointer.
Building* CD_BuildingFrame::_building() const { return GetConsortiaPlayer()->GetBuilding(m_building); }

void CD_BuildingFrame::Show(Building* building, bool upgradeView) {
    m_building = building->id;
    m_upgradeView = upgradeView;
    FormBase::Show(true);
}

void CD_BuildingFrame::Reflash(u16 building) {
    if (IsShow() && m_building == building) _fillAnew();
}

void CD_BuildingFrame::_initData() {
    const Building* building = _building();
    const T_BuildInfo* info = building ? building->info : nullptr;
    // A building at level 0 is shown with the values of level 1.
    const T_BuildLvlInfo* now =
        info ? StaticDB::GetBuildLvlInfo(building->baseId, std::max<u8>(building->level, 1)) : nullptr;
    if (!now) return;
    // At the top level there is nothing to gain, so the window falls back to the plain view: with
    // 10 levels, level 9 still shows an upgrade and level 10 doesn't.
    m_upgradeView &= building->level < info->LevelCount();
    const T_BuildLvlInfo* next =
        m_upgradeView ? StaticDB::GetBuildLvlInfo(building->baseId, std::max<u8>(building->level, 1) + 1) : nullptr;
    TextId("#LabelName", info->NameId);
    TextId("CanvasMain.CanvasInfo.LabelInfo", info->TextId);
    Visible({{"CanvasMain.CanvasUp", m_upgradeView}, {"CanvasMain.CanvasInfo", !m_upgradeView}});
    _showPicture(*building);
    _showProperties(*building, *now, next);
    if (next) _showUpgrade(*building, *next);
    _showBuildings(*building, *now, next);
}

// For an upgrade, shows the look of the next level.
void CD_BuildingFrame::_showPicture(const Building& building) {
    // The flag adds 0 or 1: level 3 shows the look of 3 in the plain view and of 4 in the upgrade
    // view.
    const int level = std::max<u8>(building.level, 1) + m_upgradeView;
    ShowNode(GetControl("CanvasMain.BuildingImg"), ActionPlayer::GetNodeWithShadow(building.baseId, level), 0.5f);
}

void CD_BuildingFrame::_showProperties(const Building& building, const T_BuildLvlInfo& now,
                                       const T_BuildLvlInfo* next) {
    std::vector<T_BuildProperty> rows;
    // The pointer to a member lets one lambda serve different columns. A value of 500 now and 650
    // at the next level gives the texts "500" and "+150"; without a next level the gain stays
    // empty.
    const auto add = [&](int name, const char* icon, i32 T_BuildLvlInfo::*value) {
        const int gain = next ? next->*value - now.*value : 0;
        rows.push_back({name, FormatText("%d", {now.*value}), next ? FormatText("+%d", {gain}) : "", icon});
    };
    if (now.Defense_Hp > 0) add(1009, "ui/res/soldier/HP.png", &T_BuildLvlInfo::Defense_Hp);
    if (now.Defense_Attack > 0) add(1006, "ui/res/soldier/Attack.png", &T_BuildLvlInfo::Defense_Attack);
    const u8 type = building.info->Type, kind = building.info->SubType;
    if (type == BuildingType_City && (kind == Building_HeroPost || kind == Building_Barracks))
        add(1008, "ui/res/soldier/Alert.png", &T_BuildLvlInfo::Defense_Range);
    // Among the defences, kinds 1 to 5 except the wall get a row for the range.
    if (type == BuildingType_Defence && kind >= 1 && kind <= 5 && kind != Defence_Wall)
        add(20020, "ui/res/soldier/Range.png", &T_BuildLvlInfo::Defense_Range);
    if (building.Is(Building_HeroPost)) {
        const int gain = next ? next->HeroAddin - now.HeroAddin : 0;
        rows.push_back({34123, FormatText("+%d%%", {now.HeroAddin}), next ? FormatText("+%d%%", {gain}) : "",
                        "ui/res/soldier/Defen.png"});
    }
    if (next) {
        constexpr int AtOnce = 24;
        const u32 time = timeOf(*building.info, *next);
        rows.push_back({1004, time ? FormatTimeLeft(time) : GetTextInfo(AtOnce), "", "ui/res/soldier/UpTime.png"});
    }
    Visible("CanvasMain.CanvasProperty", !rows.empty());
    if (auto* list = Get<D_HeroPropertyListBox>("CanvasMain.CanvasProperty.HeroPropertyListBox"))
        list->SetBuildDatas(rows, {.showArrow = false});
}

void CD_BuildingFrame::_showUpgrade(const Building& building, const T_BuildLvlInfo& next) {
    constexpr u16 Treasury = 18;
    auto& panel = *Get<D_Canvas>("CanvasMain.CanvasUp");
    panel.Text("CanvasLv.LabelLv1", "%d", next.Lvl - 1);
    panel.Text("CanvasLv.LabelLv2", "%d", next.Lvl);
    const PayInfo price = my<Player_BuildingRules>()->GetPayInfoBuilding(building.baseId, next.Lvl);
    // remain is what the treasury would hold after paying, so adding the price gives the present
    // stock: 700 left after a price of 300 means 1000 owned. It may be negative, as
    // _clickUpgradeEvt tests.
    if (auto* cost = panel.Get<D_ItemNewCanvas>("Item"))
        cost->SetRes(Treasury, {.count = price.amount, .ownedCount = price.remain + price.amount});
    const BuildingLevel* missing = GetConsortiaPlayer()->CheckBuildingDepend(&next);
    panel.Visible("UpgradeLabelTip", missing);
    if (missing) panel.Text("UpgradeLabelTip", SayMissing(*missing));
    // Lack of wealth doesn't disable the button; the click answers that with a message.
    panel.Enable("BtnUp", !missing);
}

// ---- the buildings that the hall allows, or that its next level adds

void CD_BuildingFrame::_showBuildings(const Building& building, const T_BuildLvlInfo& now, const T_BuildLvlInfo* next) {
    const bool isHall = building.IsOf(BuildingType_City, Hall);
    Visible({{"#ImgTipBg", isHall || m_upgradeView},
             {"CanvasMain.CanvasCity", isHall && m_upgradeView},
             {"CanvasMain.CanvasInfo.ListAllBuild", isHall && !m_upgradeView}});
    if (!isHall) return;
    std::map<u16, int> counts;
    // In the plain view these are the full numbers. For an upgrade they are the differences: 3 now
    // and 5 at the next level lists 2, a new kind lists its whole number, and an unchanged one is
    // left out.
    for (const auto& [id, count] : (next ? *next : now).Number_Of_Buildings) {
        const auto before = now.Number_Of_Buildings.find(id);
        const int added = count - (next && before != now.Number_Of_Buildings.end() ? before->second : 0);
        if (added) counts[id] = added;
    }
    _updateLockBuildingList(next ? "CanvasMain.CanvasCity.ListBuild" : "CanvasMain.CanvasInfo.ListAllBuild", counts);
}

void CD_BuildingFrame::_updateLockBuildingList(const char* path, const std::map<u16, int>& counts) {
    auto* list = Get<D_ListBox>(path);
    list->RemoveAll();
    for (const auto& [id, count] : counts) {
        engine::Node* picture = GetBuildingPicture(id, 1);
        if (!picture) continue;
        auto& cell = *list->Append()->Get<D_Canvas>("CanvasCell1");
        cell.Text("LabelNum", "%d", count);
        ShowNode(cell.GetControl("BuildImg"), picture, 0.25f);
    }
}

// ---- the upgrade

void CD_BuildingFrame::_clickUpgradeEvt() {
    constexpr int AnotherIsBuilt = 115098;
    // The state may have changed since the window was filled, so building, requirement and price
    // are looked up anew.
    const Building* building = _building();
    const T_BuildLvlInfo* next = building ? StaticDB::GetBuildLvlInfo(building->baseId, building->level + 1) : nullptr;
    if (!next) return;
    if (const BuildingLevel* missing = GetConsortiaPlayer()->CheckBuildingDepend(next))
        return MsgInfoFrame::m_pThis->ShowMsg(SayMissing(*missing));
    const auto isBusy = [](const auto& entry) { return entry.second->spareTime > 0; };
    // One building with time left blocks an upgrade that takes time, but not one that is done at
    // once.
    if (timeOf(*building->info, *next) && std::ranges::any_of(GetConsortiaPlayer()->GetBuildingList(), isBusy))
        return ShowMsg(AnotherIsBuilt);
    const PayInfo price = my<Player_BuildingRules>()->GetPayInfoBuilding(building->baseId, next->Lvl);
    if (price.remain < 0) return ShowMsg(Phrase::AllianceTooPoor);
    if (price.amount < 1) return;
    // The order carries the kind relative to FirstKind, the same form that the shop's table uses
    // before buildingsOf adds FirstKind.
    const int kind = building->baseId - MSG_RESP_DOMAIN_BUILDINFO_TEMP::FirstKind;
    PayAlertFrame::m_pThis->DoPay(price.type, price.amount, PayAlert_UpgradeInAlliance,
                                  {kind, building->id, building->x, building->y}, nullptr, true);
}
