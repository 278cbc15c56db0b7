/*
 * Shows a building's properties or, in upgrade mode, what its next level brings and costs. Show
 * picks the building and mode, _refresh reads its static data, and ReflashBuildInfo resets the
 * panels, collects rows in m_rows and hands them to the list at the end. Update then rewrites just
 * the row of the running time, found by m_timeRow. m_showsSkin keeps the building's data from
 * covering a page about a look. The upgrade itself checks its conditions again and ends in the
 * supply question or the payment dialog.
 */
#include "Classes/UI/Building/BuildUpgradeFrame.h"

#include "Classes/DBC/StaticDB_BuildSkin.h"
#include "Classes/DBC/StaticDB_Building.h"
#include "Classes/DBC/StaticDB_NewPlayer.h"
#include "Classes/DBC/StaticDB_Skill.h"
#include "Classes/Logic/City/BuildingBase.h"
#include "Classes/Logic/City/CityEvents.h"
#include "Classes/Logic/City/Player_BuildingRules.h"
#include "Classes/Logic/Event/FateDice/Player_Pandora.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Hero/Player_Pet.h"
#include "Classes/Logic/Player/OpenPrivilege.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/Logic/scene/ActionPlayer.h"
#include "Classes/Logic/scene/Bubble.h"
#include "Classes/UI/Building/SayMissing.h"
#include "Classes/UI/Codex/BuildSkinSkills.h"
#include "Classes/UI/Codex/ManualBuildSkillChangeFrame.h"
#include "Classes/UI/Codex/ManualBuildUpInfoFrame.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Common/MsgInfoFrame.h"
#include "Classes/UI/Common/NodePicture.h"
#include "Classes/UI/Payment/FirstChargeFrame.h"
#include "Classes/UI/Payment/PayAlertFrame.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_ListBox.h"

void BuildUpgradeFrame::_initUI() {
    SetCloseLastToShow(true);  // the window leads to the codex, and from there items lead to it again
    Click("CanvasMain.CanvasUp.BtnUp", &BuildUpgradeFrame::_upgrade);
    Click("CanvasMain.CanvasDefen.CanvasUp", &BuildUpgradeFrame::_upgradeForTeam);
    Click("CanvasMain.CanvasDefen.CanvasSpeed", &BuildUpgradeFrame::_speedUpForTeam);
    Click("#CanvasSkill.ButtonSkill", [] { ManualBuildSkillChangeFrame::m_pThis->Show(true); });
    for (const char* ball : {"CanvsGreen", "CanvsBlue", "CanvsPurple"})
        Click(std::string("CanvasMain.CanvasInfo.CanvasHeroBind.") + ball, &BuildUpgradeFrame::_ballClickEvt);
    Click("#BtnSkinTip", [this] {
        // Looked up at the click, because m_skin changes as the player turns the pages.
        if (const T_BuildSkinInfo* skin = StaticDB::GetBuildSkinInfo(m_skin))
            ManualBuildUpInfoFrame::m_pThis->Show(*skin);
    });
    Click("#BtnNext", [this] { _turnSkinPage(1); });
    Click("#BtnLast", [this] { _turnSkinPage(-1); });
}

// ---- showing

void BuildUpgradeFrame::Show(Building* building, bool upgrade) {
    if (!building || !building->info) return;
    m_building = building;
    // A building at its highest level is shown in the plain mode, even if an upgrade was asked
    // for.
    m_upgrade = upgrade && building->level < building->info->LevelCount();
    m_skin = -1;  // the building's own look comes first, with the data of the building
    m_showsSkin = false;
    m_picture = -1;
    m_skins.clear();
    Show(true);
    // Comes after Show(true), since _refresh does nothing while the window is hidden.
    _refresh(false);
    // Looks can be turned through only in the home city, and not during an upgrade.
    if (GameLogic::m_pThis->GetState() != State_HomeCity || m_upgrade) return;
    if (StaticDB::GetBuildSkinInfoByBuildId(building->info->Id).size() < 2) return;  // nothing to choose
    ReflashBuildSkin();
    m_picture = -1;  // the first look is chosen, but the building is shown as it stands
    ReflashBuildInfo();
}

void BuildUpgradeFrame::_initData() { Listen(BuildingSkinsChanged, &BuildUpgradeFrame::_refreshSkillInfo); }

void BuildUpgradeFrame::_refresh(bool isSame) {
    if (!m_building || !IsShow()) return;
    // Forgetting the picture's number makes _showPicture draw it even if the number is the same,
    // as it can be for another building.
    if (!isSame) m_picture = -1;
    m_info = m_building->info;
    // A building at level 0 is described by the row of level 1. m_info and m_level must both be
    // set before the two calls below, which read them.
    m_level = StaticDB::GetBuildLvlInfo(m_building->baseId, std::max<u8>(m_building->level, 1));
    _refreshSkillInfo();
    ReflashBuildInfo();
}

void BuildUpgradeFrame::Reflash(int building) {
    if (m_building && m_building->id == building) _refresh(true);
}

void BuildUpgradeFrame::ReflashByBaseId(int baseId) {
    if (!IsShow() || !m_building || m_building->baseId != baseId) return;
    _refresh(true);
    // Nothing is left to upgrade at the highest level.
    if (m_building->level >= m_info->LevelCount()) Close(true);
}

bool BuildUpgradeFrame::RiseToTop(BaseFrame* above, BaseFrame* popped) {
    const bool rises = FormBase::RiseToTop(above, popped);
    // Data may have changed while another window lay above, so it is read again once this one is
    // on top.
    if (FrameManager::m_pThis->GetTopFrame() == this) _refresh(true);
    return rises;
}

void BuildUpgradeFrame::_refreshSkillInfo() {
    if (!IsShow()) return;
    // Only the city centre has the panel for the skill.
    const bool hasSkill = m_building && m_info && m_info->SubType == Building_CityCenter;
    Visible("#CanvasSkill", hasSkill);
    if (hasSkill) ShowBuildSkinSkill(*this);
}

// ---- the building

void BuildUpgradeFrame::ReflashBuildInfo() {
    // A page about a look stays as it is; the building's data would overwrite its texts.
    if (!IsShow() || !GetRoot() || m_showsSkin) return;
    Visible("#LabelNull", !m_building);
    Visible("CanvasMain.CanvasProperty", m_building);
    Visible("CanvasMain.CanvasInfo.LabelInfo", m_building);
    if (!m_building || !m_level) return;
    // An upgrade that ends at the highest level while the window is open turns it into the plain
    // view.
    if (m_building->level >= m_info->LevelCount()) m_upgrade = false;
    _resetPanels();
    TextId("#LabelName", m_info->NameId);
    _showPicture();
    _showBindHeroes(*m_level);

    // Without an upgrade the level is compared with itself, so the same row methods serve both
    // modes.
    const T_BuildLvlInfo* next =
        m_upgrade ? StaticDB::GetBuildLvlInfo(m_building->baseId, m_building->level + 1) : m_level;
    if (!next) return;
    // Filled anew each time; m_timeRow is an index into this very list and was set back in
    // _resetPanels.
    m_rows.clear();
    _commonRows(*m_level, *next);
    _kindRows(*m_level, *next);
    if (m_upgrade)
        _showUpgrade(*next), _showTeamUpgrade();
    else
        TextId("CanvasMain.CanvasInfo.LabelInfo", m_info->TextId);
    if (auto* list = Get<D_HeroPropertyListBox>("CanvasMain.CanvasProperty.HeroPropertyListBox"))
        list->SetBuildDatas(m_rows, {.showArrow = false});
    // Has to follow SetBuildDatas, because it rewrites a cell of the list.
    Update(0);
    _showGoblin();
}

void BuildUpgradeFrame::_resetPanels() {
    constexpr int Properties = 9608;
    // No row shows a running time until _timeRow finds one.
    m_timeRow = -1;
    if (m_info->Type == BuildingType_Trap && m_info->SubType == 2)
        Text("CanvasMain.CanvasProperty.LabelSkillName", "");
    else
        TextId("CanvasMain.CanvasProperty.LabelSkillName", Properties);
    const bool hasSkins = !m_skins.empty() && !m_upgrade;
    const std::pair<const char*, bool> panels[] = {{"CanvasUp", m_upgrade},
                                                   {"CanvasInfo", !m_upgrade},
                                                   {"CanvaSkin", hasSkins},
                                                   {"CanvasDefen", false},
                                                   {"CanvasCity", false}};
    for (const auto& [panel, visible] : panels) Visible(std::string("CanvasMain.") + panel, visible);
    auto& info = *Get<D_Canvas>("CanvasMain.CanvasInfo");
    // The special panels start hidden, so each kind of building has to show only its own and none
    // remains from the building before.
    info.Visible({{"BtnList", hasSkins},
                  {"CanvasHeroBind", false},
                  {"CanvasCost", false},
                  {"CanvasPandora", false},
                  {"CanvasHero", false},
                  {"ListSoldier", false},
                  {"ListAllBuild", false}});
    for (const char* control : {"#BtnNext", "#BtnLast", "#BtnSkinTip", "CanvasMain.CanvaSkin.LabelTip"})
        Visible(control, false);
    constexpr std::array<u16, 7> WithGround{1, 3, 9, 10, 18, 26, 76};  // their pictures need the ground behind them
    Visible("#ImgTipBg", m_upgrade || std::ranges::count(WithGround, m_info->Id));
}

// For an upgrade, shows the look of the next level.
void BuildUpgradeFrame::_showPicture() {
    // Each look has a hundred numbers. With skinMark 1 and level 7 an upgrade gives 8; with
    // skinMark 2 it gives 108.
    const int picture = m_building->skinMark * 100 - 100 + m_level->Lvl + m_upgrade;
    // The new number is stored and compared in one step. An unchanged picture keeps its node
    // instead of being built again at every refresh.
    if (std::exchange(m_picture, picture) == picture) return;
    const float scale = m_building->IsOf(BuildingType_Trap, Trap_Totem) ? 0.6f : 0.5f;
    engine::Node* node = ActionPlayer::GetNodeWithShadow(m_building->baseId, picture);
    ShowNode(GetControl("CanvasMain.BuildingImg"), node, scale);
    if (node && m_building->baseId == Base_Well)  // it shows how many levels its dice have
        Bubble::ShowNumber(static_cast<INode*>(node->getChildByTag(ActionPlayer::ShadowedNode)), Base_Well,
                           Player_Pandora::m_pThis->GetLevelSum());
}

// ---- the upgrade

// By how many percent bonuses shorten the work.
int BuildUpgradeFrame::_getTimeDiscount() {
    const bool isHome = GameLogic::m_pThis->GetState() != State_TeamDefendGuard;
    const Building* center = isHome ? GetMainPlayer()->GetCityCenter() : nullptr;  // beginners get help only at home
    const T_Privilege* privilege = OpenPrivilege(Privilege_BuildTime);
    const auto* beginner = center ? StaticDB::GetNewPlayerAdditionInfoByCenterCityLevel(center->level) : nullptr;
    const T_PetAddLvl* pets = Player_Pet::m_pThis->GetCurPetAddLvl(PetAdd_BuildingTime);
    const int discount = (privilege ? privilege->Parameter : 0) + (beginner && beginner->Show ? beginner->buildUp : 0) +
                         (pets ? pets->Number1 : 0) + FirstChargeFrame::m_pThis->GetBuildTimeDiscount();
    // The bonuses add up, and the cap keeps the time from going below zero: 60, 30 and 25 make
    // 115, which counts as 100.
    return std::min(discount, 100);
}

void BuildUpgradeFrame::_timeRow(const T_BuildLvlInfo& next) {
    if (!next.Upgrade_Time) return;
    // Noted before the row is added, so the present size is the index that the row will get.
    // Without work under way the time is fixed and Update leaves it alone.
    if (m_building->spareTime > 0) m_timeRow = int(m_rows.size());
    const int discount = m_building->spareTime > 0 ? 0 : _getTimeDiscount();  // the time left has it already
    const u32 time = next.Upgrade_Time;
    m_rows.push_back(
        {1004, FormatTimeLeft(time), discount ? FormatText("-%d%%", {discount}) : "", "ui/res/soldier/UpTime.png"});
}

void BuildUpgradeFrame::Update(float) {
    // There is nothing to do without a running row, which also covers the time before the list is
    // filled.
    auto* list = IsShow() && m_building && m_timeRow >= 0
                     ? Get<D_HeroPropertyListBox>("CanvasMain.CanvasProperty.HeroPropertyListBox")
                     : nullptr;
    if (!list) return;
    const float time = std::max(m_building->spareTime, 0.f);
    // Rounded up, so that 0.4 seconds still show as 1 and zero appears only at the end. One cell
    // is replaced and the rest of the list is left alone.
    list->RefreshCellData(m_timeRow, {1004, FormatTimeLeft(u32(std::ceil(time))), "", "ui/res/soldier/UpTime.png"});
    if (time > 0) _showTeamUpgrade();  // the price for finishing the work falls with the time
}

void BuildUpgradeFrame::_showUpgrade(const T_BuildLvlInfo& next) {
    auto& panel = *Get<D_Canvas>("CanvasMain.CanvasUp");
    panel.Text("CanvasLv.LabelLv1", "Lv %d", m_building->level);
    panel.Text("CanvasLv.LabelLv2", "Lv %d", m_building->level + 1);
    // Adds its row to m_rows, so this method must run before the list gets them.
    _timeRow(next);
    const BuildingLevel* missing = my<Player_BuildingRules>()->CheckBuildingDepend(&next);
    panel.Visible("UpgradeLabelTip", missing);
    if (missing) panel.Text("UpgradeLabelTip", SayMissing(*missing));
    panel.Visible("BtnUp");
    // An unmet condition keeps the button visible but disabled, with the reason in the tip.
    panel.Enable("BtnUp", !missing);
    const PayInfo price = my<Player_BuildingRules>()->GetPayInfoBuilding(m_building->baseId, m_building->level + 1);
    const bool isMoney = price.type == Pay_Money;
    // What is left after paying and the price together make the amount owned: 200 and 300 give
    // 500.
    if (auto* cost = panel.Get<D_ItemNewCanvas>("Item"))
        cost->SetRes(isMoney ? 1 : 2, {.count = price.amount, .ownedCount = price.remain + price.amount});
}

void BuildUpgradeFrame::_upgrade() {
    if (!m_building) return Close(false);  // the player was in another city meanwhile
    const T_BuildLvlInfo* next = StaticDB::GetBuildLvlInfo(m_building->baseId, m_building->level + 1);
    if (!next) return;
    // Checked again here, since the state behind the button may be older than the click.
    if (const BuildingLevel* missing = my<Player_BuildingRules>()->CheckBuildingDepend(next))
        return MsgInfoFrame::m_pThis->ShowMsg(SayMissing(*missing));
    u32 time = next->Upgrade_Time;
    // Consortia homes keep the full time; for other buildings the city privilege is applied before
    // the time goes into the order.
    if (!StaticDB::IsConsortiaHomes(m_info->Type, m_info->SubType))
        time = StaticDB::GetPrivilegeValue(Privileges_OfCity, Privilege_BuildTime, time);
    const std::vector<int> parameters{m_building->id, int(time)};
    const PayInfo price = my<Player_BuildingRules>()->GetPayInfoBuilding(m_building->baseId, m_building->level + 1);
    // Without a price there is no order to place.
    if (price.amount < 1) return;
    // Types other than these two are looked up as money for the supply question. The payment below
    // still gets the type of the price itself.
    const int resource = price.type == Pay_Crystal || price.type == Pay_HeroClip ? price.type : Pay_Money;
    // If the player is offered supplies, the order goes with that question and no second dialog
    // opens.
    if (!Player_Res::AlertSupplyWithItemToType({{resource, price.amount}}, PayAlert_UpgradeBuilding, parameters))
        PayAlertFrame::m_pThis->DoPay(price.type, price.amount, PayAlert_UpgradeBuilding, parameters);
}
